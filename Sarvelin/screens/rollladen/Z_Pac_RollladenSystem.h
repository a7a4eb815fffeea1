// The general data of a roller-shutter system: a page of its editor, and a dialog of its own for a new system.
#pragma once

#include "Sarvelin/screens/MaterialbezugView.h"
#include "Sarvelin/screens/StammdatenCtrl.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

class Z_Pac_View_RollladenSystem : public MaterialbezugView<Z_Pac_Model_Rollladensystem> {
public:
    explicit Z_Pac_View_RollladenSystem(Model &model);
    void RegisterEvents() override;

private:
    void ChooseSerie();
    // Every group has series of its own.
    void Reset(int materialbezug, const QString &profilgruppe) override;
    void ShowMaterialbezug() override;
};

class Z_Pac_Ctrl_RollladenSystem : public StammdatenCtrl<Z_Uc_RollladenSystem, Z_Pac_View_RollladenSystem> {
public:
    using StammdatenCtrl::StammdatenCtrl;
    bool ValidateData() override;
};

class Z_Pac_RollladenSystem : public ScreenPac<Z_Pac_Ctrl_RollladenSystem> {
    using ScreenPac::ScreenPac;
};
