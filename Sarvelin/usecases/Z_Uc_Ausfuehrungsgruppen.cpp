/*
 * Finds the variant table entries that name a group through their ausfgruppe column, and fills the
 * list screen from the manufacturer's sorted groups.
 */
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungsgruppen.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"

void Z_Uc_Ausfuehrungsgruppen::CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const {
    SearchEintraege(GetWorkSpace(), hersteller, &Z_Sarvel_AusfTabelle::ausfgruppe, report);
}

void Z_Pac_Model_Ausfuehrungsgruppen::FillAusfGruppeListItems(Z_ListItemList &rows) const {
    FillKurzbezItems(rows, GetUseCase()->LoadListeSorted(GetHersteller()));
}
