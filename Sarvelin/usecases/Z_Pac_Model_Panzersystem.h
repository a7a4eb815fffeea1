// The curtain system that the screens list and edit, with its curtains and the profiles that they are made of.
#pragma once

#include "SystemModel.h"

#include "model/Z_Sarvel_PanzerSystem.h"

class Z_Uc_PanzerSystem;

class Z_Pac_Model_Panzersystem : public SystemModel<Z_Uc_PanzerSystem, Z_Sarvel_PanzerSystem> {
public:
    using SystemModel::SystemModel;

    // Of the edited curtain. The first is its end bar.
    EntryCursor<Z_PanzerProfilListe> &GetPanzerProfile() { return panzerProfile_; }

    // The unit in which an own profile is counted decides which formulas fit; metres for any other profile.
    int GetMengeneinheit(int profilart, const QString &kurzbez) const;

    // Short name, designation, active, weight, greatest width, height and area, B-modi.
    // Pick lists begin with "*" for all curtains of the system.
    void FillPanzerItems(Z_ListItemList &rows, bool withAll = false) const;
    // Kind, short name, designation, usage, formula, length correction.
    void FillPanzerProfilItems(Z_ListItemList &rows) const;
    // What the entry with this number can be used for: only the first can be the end bar.
    static void FillVerwendungItems(Z_ListItemList &rows, int nummer);

private:
    EntryCursor<Z_PanzerProfilListe> panzerProfile_{GetElemente(), &Z_Panzer::panzerprofilliste};
};
