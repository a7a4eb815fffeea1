/*
 * Lists the profiles and the fitting curtains of the edited box, and empties the choices that
 * depend on the system's material.
 */
#include "Sarvelin/usecases/Z_Pac_Model_Kastensystem.h"

#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"

void Z_Pac_Model_Kastensystem::ResetProfile() {
    SystemModel::ResetProfile();
    // The material belongs to the system, so all its boxes are reset, not only the edited one.
    for (Z_Kasten &kasten : GetObject().GetKastenListe()) {
        kasten.aussenprofil.clear();
        kasten.panzerhoehenliste.RemoveAll();
    }
}

void Z_Pac_Model_Kastensystem::FillKastenProfilItems(Z_ListItemList &rows) const {
    for (const Z_KastenProfil &profil : *kastenProfile_.GetListe()) {
        const auto [kurzbez, bezeichnung] = GetProfilTexte(profil);
        rows.Add({Auswahl::GetText(Auswahl::kastenprofilArt, profil.profilart), kurzbez, bezeichnung, profil.anzahl,
                  profil.laengenkorrektur, Auswahl::GetText(Auswahl::kastenprofilVerwendung, profil.verwendung), profil.bedienkz,
                  JaNein(profil.durchgehendbeiteilung == 1), JaNein(profil.ausfblende == 1)},
                 profil.nummer);
    }
}

void Z_Pac_Model_Kastensystem::FillKastenProfilArtItems(Z_ListItemList &rows) const {
    const Auswahl::Liste arten{Auswahl::kastenprofilArt};
    // The split goes by position: material references 1 and 2 get the last two kinds, 0 the first
    // two. Reordering kastenprofilArt would change what is offered.
    FillAuswahlItems(rows, HasProfilgruppe(GetObject().GetMaterialbezug()) ? arten.last(2) : arten.first(2));
}

void Z_Pac_Model_Kastensystem::FillEinsatzHoehenItems(Z_ListItemList &rows) const {
    // A curtain is looked up within its system, so its designation needs both values.
    for (const Z_EinsatzHoehen &hoehe : *einsatzHoehen_.GetListe())
        rows.Add({GetUseCase()->GetPanzerSystemKurzbez(hoehe.panzersystem), hoehe.panzer,
                  GetUseCase()->GetPanzerBezeichnung(hoehe.panzersystem, hoehe.panzer), hoehe.maxpanzerhoehe},
                 hoehe.nummer);
}
