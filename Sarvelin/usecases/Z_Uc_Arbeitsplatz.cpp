/*
 * Requests the workplaces from another module and makes a row of each record, with an index from 0
 * in the order received and the workplace number behind it.
 */
#include "Sarvelin/usecases/Z_Uc_Arbeitsplatz.h"

#include "Sarvelin/frame/Auswaehler.h"

void Z_Uc_Arbeitsplatz::FillArbeitsplatzItems(Z_ListItemList &rows) {
    const auto answer = Ask(u"ZCS32"_s, u"$GRIVA_GET_ARBEITSPLATZLISTE"_s, u"request"_s);
    if (!answer) return;
    int index = 0;
    for (const Z_ExchangeItemClass *const platz : answer->GetRecords(u"arbeitsplatzbelegungsliste")) {
        QString nummer, bezeichnung;
        platz->Read(u"platznummer", nummer);
        platz->Read(u"bezeichnung", bezeichnung);
        rows.Add({nummer, bezeichnung}, nummer).SetIndex(index++);
    }
}
