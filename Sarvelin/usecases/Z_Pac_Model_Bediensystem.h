// The operation system that the screens list and edit, with its operations and the articles that they need.
#pragma once

#include "Sarvelin/usecases/SystemModel.h"

#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"

class Z_Uc_BedienSystem;

class Z_Pac_Model_Bediensystem : public SystemModel<Z_Uc_BedienSystem, Z_Sarvel_BedienSystem> {
public:
    using SystemModel::SystemModel;

    // Of the edited operation.
    EntryCursor<Z_BedienArtikelListe> &GetBedienArtikel() { return bedienArtikel_; }

    // Article number, designation, quantity, permitted side.
    void FillBedienArtikelItems(Z_ListItemList &rows) const;

private:
    EntryCursor<Z_BedienArtikelListe> bedienArtikel_{GetElemente(), &Z_Bedienung::artikelliste};
};
