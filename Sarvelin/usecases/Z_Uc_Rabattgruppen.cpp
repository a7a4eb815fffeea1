/*
 * Finds the profile variants that refer to discount groups, and turns the groups into rows for a
 * list. The search begins with a manufacturer's variants and names a hit after its profile and its
 * variant table entry. The rows carry the id of their group.
 */
#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"

#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAusfuehrung.h"
#include "host/data/ObjectCache.h"

void Z_Uc_Rabattgruppen::CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const {
    auto owners = OfHersteller<Z_Sarvel_ProfileAusfuehrung>(hersteller);
    // A report on a single group narrows the search to it; without a valid id the whole
    // manufacturer is looked through.
    if (const Z_ID gruppe = report.GetOnlyId(); gruppe.IsValid()) owners.SetRabattgruppe(gruppe);
    ObjectCache benannt{GetWorkSpace()};
    report.Search(GetWorkSpace(), owners, [&](const Z_Sarvel_ProfileAusfuehrung &ausfuehrung) {
        QString name;
        // A profile that is gone leaves this part of the name empty and does not end the search.
        if (const auto *const profil = benannt.Find<Z_Sarvel_ProfileAllg>(ausfuehrung.GetProfil()))
            name = Benannt(Auswahl::GetKey(Auswahl::profilart, profil->GetProfilart()), profil->GetKurzbez());
        if (const auto *const eintrag = benannt.Find<Z_Sarvel_AusfTabelle>(ausfuehrung.GetAusfuehrung()))
            name += u" / "_s + Benannt("ROLL_AUSFUEHRUNG", eintrag->GetAusfNr());
        return name;
    });
}

void Z_Pac_Model_Rabattgruppen::FillRabattgruppeItems(Z_ListItemList &rows) const {
    const auto liste = GetUseCase()->GetRabattgruppeListe();
    for (const Z_Sarvel_Rabattgruppe &gruppe : *liste)
        rows.Add({gruppe.GetKurzbez(), gruppe.GetBezeichnung(), gruppe.GetProzentsatz()}, gruppe.GetZid());
}
