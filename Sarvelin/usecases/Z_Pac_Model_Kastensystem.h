// The box system that the screens list and edit, with its boxes, their profiles and the curtains that fit into them.
#pragma once

#include "Sarvelin/usecases/SystemModel.h"

#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"

class Z_Uc_KastenSystem;

class Z_Pac_Model_Kastensystem : public SystemModel<Z_Uc_KastenSystem, Z_Sarvel_KastenSystem> {
public:
    using SystemModel::SystemModel;

    // Of the edited box.
    EntryCursor<Z_KastenProfilListe> &GetKastenProfile() { return kastenProfile_; }
    EntryCursor<Z_EinsatzHoehenListe> &GetEinsatzHoehen() { return einsatzHoehen_; }

    // The curtains that fit depend on the material as well.
    void ResetProfile() override;

    // Kind, short name, designation, count, length correction, usage, operation code, continuous, variant of the cover.
    void FillKastenProfilItems(Z_ListItemList &rows) const;
    // The kinds of profile that the system's boxes can have.
    void FillKastenProfilArtItems(Z_ListItemList &rows) const;
    // Curtain system, curtain, its designation, greatest height.
    void FillEinsatzHoehenItems(Z_ListItemList &rows) const;

private:
    EntryCursor<Z_KastenProfilListe> kastenProfile_{GetElemente(), &Z_Kasten::kastenprofilliste};
    EntryCursor<Z_EinsatzHoehenListe> einsatzHoehen_{GetElemente(), &Z_Kasten::panzerhoehenliste};
};
