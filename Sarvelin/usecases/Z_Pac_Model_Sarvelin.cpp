/*
 * Lists the manufacturers and creates new ones through the use case.
 */
#include "Sarvelin/usecases/Z_Pac_Model_Sarvelin.h"

#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

void Z_Pac_Model_Sarvelin::FillHerstellerListItems(Z_ListItemList &rows) const {
    rows.RemoveAll();
    FillKurzbezItems(rows, GetUseCase()->GetHerstellerListe());
}

void Z_Pac_Model_Sarvelin::InitLanguages() { GetUseCase()->InitSprachen(true); }

bool Z_Pac_Model_Sarvelin::Create() {
    Z_ID id;
    if (!GetUseCase()->CreateHersteller(GetObject(), id)) return false;
    // The edited object needs the new id so that later calls refer to the stored manufacturer.
    GetObject().SetZid(id);
    return true;
}
