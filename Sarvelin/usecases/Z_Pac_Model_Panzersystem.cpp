#include "Z_Pac_Model_Panzersystem.h"

#include "Z_Uc_PanzerSystem.h"

namespace {

// In a row one profile is meant, in the choice of kinds many.
QString GetProfilArtText(int profilart) {
    return profilart == Auswahl::Verstaerkungsprofil ? ZGetText(u"ROLL_VERSTAERKUNGSPROFIL"_s)
                                                     : Auswahl::GetText(Auswahl::panzerprofilArt, profilart);
}

} // namespace

int Z_Pac_Model_Panzersystem::GetMengeneinheit(int profilart, const QString &kurzbez) const {
    const auto profil = GetUseCase()->GetProfil(kurzbez, profilart);
    return profil ? profil->GetMengeneinheit() : 0;
}

void Z_Pac_Model_Panzersystem::FillPanzerItems(Z_ListItemList &rows, bool withAll) const {
    if (withAll) rows.Add({u"*"_s, ZGetText(u"ROLL_ALLE_PANZER_DES_SYSTEMS"_s)}, -1);
    for (const Z_Panzer &panzer : *GetElemente().GetListe())
        rows.Add({panzer.kurzbez, panzer.bezeichnung, JaNein(panzer.aktiv == 1), panzer.gewicht, panzer.maxpanzerbreite,
                  panzer.maxpanzerhoehe, panzer.maxpanzerflaeche, JaNein(panzer.bmodipanzer == 1)},
                 panzer.nummer);
}

void Z_Pac_Model_Panzersystem::FillPanzerProfilItems(Z_ListItemList &rows) const {
    for (const Z_PanzerProfil &profil : *panzerProfile_.GetListe()) {
        const auto [kurzbez, bezeichnung] = GetProfilTexte(profil);
        rows.Add({GetProfilArtText(profil.profilart), kurzbez, bezeichnung,
                  Auswahl::GetText(Auswahl::panzerprofilVerwendung, profil.verwendung), profil.formel,
                  profil.laengenkorrektur},
                 profil.nummer);
    }
}

void Z_Pac_Model_Panzersystem::FillVerwendungItems(Z_ListItemList &rows, int nummer) {
    FillAuswahlItems(rows, Auswahl::Liste{Auswahl::panzerprofilVerwendung}.subspan(nummer == 0 ? 1 : 2));
}
