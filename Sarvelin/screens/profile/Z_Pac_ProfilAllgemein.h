// The general data of a profile: a page of its editor, and a dialog of its own for a new profile. What it shows depends on
// the kind of profile; additional profiles have their labour times here.
#pragma once

#include "Sarvelin/screens/StammdatenCtrl.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

class Z_Pac_View_ProfilAllgemein : public EditView<Z_Pac_Model_Profile, Z_Sarvel_ProfileAllg> {
public:
    explicit Z_Pac_View_ProfilAllgemein(Model &model);
    Z_Sarvel_ProfileAllg &GetObject() override { return GetModel().GetObject(); }
    void InitWidgets() override;
    void RegisterEvents() override;

private:
    // The variants of a stored profile start anew with another colour code: the user is asked, and it happens at once.
    void ChangeFarbkennzeichen();
    Z_ComboBox &GetFarbkennzeichen() const;
};

class Z_Pac_Ctrl_ProfilAllgemein : public StammdatenCtrl<Z_Uc_Profile, Z_Pac_View_ProfilAllgemein> {
public:
    Z_Pac_Ctrl_ProfilAllgemein(UseCase &useCase, View &view, Z_Pac_Basis &pac);
    // The first labour time is selected.
    void DoAfterStart() override;
};

class Z_Pac_ProfilAllgemein : public ScreenPac<Z_Pac_Ctrl_ProfilAllgemein> {
    using ScreenPac::ScreenPac;
};
