/*
 * Stores a curtain system along with the box systems that it affects, and fills the lists of its
 * curtains, their profiles and the choices for them.
 */
#include "Sarvelin/usecases/Z_Pac_Model_Panzersystem.h"

#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"

#include "Sarvelin/model/Formeln.h"

namespace {

// In a row one profile is meant, in the choice of kinds many.
QString GetProfilArtText(int profilart) {
    return profilart == Auswahl::Verstaerkungsprofil ? ZGetText(u"ROLL_VERSTAERKUNGSPROFIL"_s)
                                                     : Auswahl::GetText(Auswahl::panzerprofilArt, profilart);
}

} // namespace

bool Z_Pac_Model_Panzersystem::Store() {
    // Worked out before the store, while the database still holds the former state of the system.
    const auto folgen = GetUseCase()->GetFolgen(GetObject());
    const auto update = [this](const Z_Sarvel_KastenSystem &system) { return GetUseCase()->GetWorkSpace().Update(system); };
    // The box systems are written only once the curtain system is stored. The first update that
    // fails ends the loop and makes the result false.
    return SystemModel::Store() && std::ranges::all_of(*folgen.kastensysteme, update);
}

bool Z_Pac_Model_Panzersystem::Update() {
    if (!SystemModel::Update()) return false;
    // Reached only after a successful update; a failed one leaves the curtains in the object
    // untouched.
    for (Z_Panzer &panzer : GetObject().GetPanzerListe()) panzer.AfterLoad();
    return true;
}

void Z_Pac_Model_Panzersystem::FillPanzerItems(Z_ListItemList &rows) const {
    // The row for all curtains comes first and has -1 where the others have the curtain's number.
    rows.Add({u"*"_s, ZGetText(u"ROLL_ALLE_PANZER_DES_SYSTEMS"_s)}, -1);
    for (const Z_Panzer &panzer : *GetElemente().GetListe()) rows.Add({panzer.kurzbez, panzer.bezeichnung}, panzer.nummer);
}

void Z_Pac_Model_Panzersystem::FillPanzerProfilItems(Z_ListItemList &rows) const {
    for (const Z_PanzerProfil &profil : *panzerProfile_.GetListe()) {
        const auto [kurzbez, bezeichnung] = GetProfilTexte(profil);
        rows.Add({GetProfilArtText(profil.profilart), kurzbez, bezeichnung,
                  Auswahl::GetText(Auswahl::panzerprofilVerwendung, profil.verwendung), profil.formel, profil.laengenkorrektur},
                 profil.nummer)
            .SetShaded(profil.IsEndstab());
    }
}

std::optional<Z_Formel> Z_Pac_Model_Panzersystem::GetFormelart(int verwendung, int mengeneinheit) {
    using namespace Auswahl::Panzerverwendung;
    constexpr int stueck = 1;
    switch (verwendung) {
    case LamelleVariabel: return Z_FormelnLamellenVariabel{};
    case Verstaerkung: return Z_FormelnVerstaerkung{};
    // Only accessories depend on the unit: 1 selects the formulas by piece, any other value those
    // by running metre. Usages not listed here have no formula kind.
    case Zubehoer:
        if (mengeneinheit == stueck) return Z_FormelnZubehoerStck{};
        return Z_FormelnZubehoerLfm{};
    default: return {};
    }
}

void Z_Pac_Model_Panzersystem::FillVerwendungItems(Z_ListItemList &rows, int nummer) {
    // Number 0 drops the first usage and any other number the first two: from A, B, C, D they
    // leave B, C, D and C, D.
    FillAuswahlItems(rows, Auswahl::Liste{Auswahl::panzerprofilVerwendung}.subspan(nummer == 0 ? 1 : 2));
}
