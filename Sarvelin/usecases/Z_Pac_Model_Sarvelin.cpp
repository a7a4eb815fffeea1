#include "Z_Pac_Model_Sarvelin.h"

#include "Z_Uc_Sarvelin.h"

Z_ID Z_Pac_Model_Sarvelin::GetHerstellerIdByKurzbez(const QString &kurzbez) const {
    return kurzbez.isEmpty() ? Z_ID{} : GetUseCase()->GetHerstellerID(kurzbez);
}

void Z_Pac_Model_Sarvelin::FillHerstellerListItems(Z_ListItemList &rows) const {
    rows.RemoveAll();
    FillKurzbezItems(rows, GetUseCase()->GetHerstellerListe());
}

void Z_Pac_Model_Sarvelin::FillHerstellerListItemsWithEmpty(Z_ListItemList &rows) const {
    rows.RemoveAll();
    rows.Add({ZGetText(u"KEINEINTRAG"_s), QString{}});
    FillKurzbezItems(rows, GetUseCase()->GetHerstellerListe());
}

void Z_Pac_Model_Sarvelin::InitLanguages() { GetUseCase()->InitSprachen(true); }

bool Z_Pac_Model_Sarvelin::Create() {
    Z_ID id;
    if (!GetUseCase()->CreateHersteller(GetObject(), id)) return false;
    GetObject().SetZid(id);
    return true;
}

bool Z_Pac_Model_Sarvelin::DeleteHersteller() { return GetUseCase()->DeleteHersteller(GetHerstellerId()); }
