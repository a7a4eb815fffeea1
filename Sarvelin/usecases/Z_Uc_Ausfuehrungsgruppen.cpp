#include "Sarvelin/usecases/Z_Uc_Ausfuehrungsgruppen.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"

void Z_Uc_Ausfuehrungsgruppen::CheckReferenzen(const Z_Sarvel_AusfGruppe &gruppe, ReferenzReport &report) const {
    SearchEintraege(GetWorkSpace(), gruppe, &Z_Sarvel_AusfTabelle::ausfgruppe, report);
}

void Z_Pac_Model_Ausfuehrungsgruppen::FillAusfGruppeListItems(Z_ListItemList &rows) const {
    FillKurzbezItems(rows, GetUseCase()->LoadListeSorted(GetHersteller()));
}
