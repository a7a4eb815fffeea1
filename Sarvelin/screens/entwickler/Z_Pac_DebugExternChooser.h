// The developer's screen that opens the choosers of other modules by hand. What they answer is dropped.
#pragma once

#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/screen/Screen.h"

class Z_Pac_View_DebugExternChooser : public ScreenView<Z_Pac_Model_Sarvelin> {
public:
    explicit Z_Pac_View_DebugExternChooser(Model &model);
    void InitWidgets() override;
    void RegisterEvents() override;
    void ModelToView() override;

private:
    void ShowSysteme();
};

class Z_Pac_Ctrl_DebugExternChooser : public ScreenCtrl<Z_Uc_Sarvelin, Z_Pac_View_DebugExternChooser> {
public:
    using ScreenCtrl::ScreenCtrl;
    bool OnOK() override;
};

class Z_Pac_DebugExternChooser : public ScreenPac<Z_Pac_Ctrl_DebugExternChooser> {
    using ScreenPac::ScreenPac;
};
