// The editor of a roller-shutter system: four pages that are stored together.
#pragma once

#include "Sarvelin/screens/PagesView.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

// The view lists the tabs with the numbers of their pages, and the pac creates a page for each
// number in InitSubPacs. The pages work on one system, which the controller stores as a whole on
// OK.
class Z_Pac_View_RollladenSystemTabContainer : public PagesView<Z_Pac_Model_Rollladensystem> {
public:
    explicit Z_Pac_View_RollladenSystemTabContainer(Model &model)
        : PagesView{model,
                    {.window = "ROLLLADENSYSTEMBASIS"},
                    5000,
                    {{5100, "ZST_FALZKZALLGEMEIN"},
                     {5200, "ROLL_FUEHRUNGSDATEN"},
                     {5300, "ROLL_ANSCHLUESSE"},
                     {5400, "ROLL_SYSTEMZUORDNUNG"}}} {}
};

class Z_Pac_Ctrl_RollladenSystemTabContainer : public ScreenCtrl<Z_Uc_RollladenSystem, Z_Pac_View_RollladenSystemTabContainer> {
public:
    using ScreenCtrl::ScreenCtrl;
    // A single Update of the model covers the changes of all pages, and its result is the answer
    // to OK.
    bool OnOK() override { return GetModel().Update(); }
};

class Z_Pac_RollladenSystemTabContainer : public ScreenPac<Z_Pac_Ctrl_RollladenSystemTabContainer> {
    using ScreenPac::ScreenPac;

    void InitSubPacs() override;
};
