// The curtain system that the screens list and edit, with its curtains and the profiles that they are made of.
#pragma once

#include "Sarvelin/usecases/SystemModel.h"

#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "host/formula/Z_Formel.h"

class Z_Uc_PanzerSystem;

class Z_Pac_Model_Panzersystem : public SystemModel<Z_Uc_PanzerSystem, Z_Sarvel_PanzerSystem> {
public:
    using SystemModel::SystemModel;

    // Of the edited curtain. The first is its end bar.
    EntryCursor<Z_PanzerProfilListe> &GetPanzerProfile() { return panzerProfile_; }

    // With the box systems that name its curtains.
    bool Update() override;

    // To pick from: "*" for all curtains of the system, then each.
    void FillPanzerItems(Z_ListItemList &rows) const;
    // Kind, short name, designation, usage, formula, length correction.
    void FillPanzerProfilItems(Z_ListItemList &rows) const;
    // The formulas that a profile's quantity can have, by its usage and the unit that it is counted in. What is used in
    // fixed quantities has a whole number instead.
    static std::optional<Z_Formel> GetFormelart(int verwendung, int mengeneinheit);
    // What the entry with this number can be used for: only the first can be the end bar.
    static void FillVerwendungItems(Z_ListItemList &rows, int nummer);

protected:
    bool Store() override;

private:
    EntryCursor<Z_PanzerProfilListe> panzerProfile_{GetElemente(), &Z_Panzer::panzerprofilliste};
};
