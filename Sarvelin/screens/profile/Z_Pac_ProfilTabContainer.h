// The editor of a profile, with the pages that its kind has. They are stored together, with all variants.
#pragma once

#include "Sarvelin/screens/PagesView.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

class Z_Pac_View_ProfilTabContainer : public PagesView<Z_Pac_Model_Profile> {
public:
    explicit Z_Pac_View_ProfilTabContainer(Model &model);
};

class Z_Pac_Ctrl_ProfilTabContainer : public ScreenCtrl<Z_Uc_Profile, Z_Pac_View_ProfilTabContainer> {
public:
    using ScreenCtrl::ScreenCtrl;
    // Variants do without a reinforcement table that has been deleted.
    bool ValidateData() override;
    bool OnOK() override { return GetModel().Update(); }
};

class Z_Pac_ProfilTabContainer : public ScreenPac<Z_Pac_Ctrl_ProfilTabContainer> {
    using ScreenPac::ScreenPac;

    void InitSubPacs() override;
};
