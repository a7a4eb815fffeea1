// The page with the box, curtain and operation systems that are assigned to a roller-shutter system.
#pragma once

#include "screen/Screen.h"
#include "usecases/Z_Uc_RollladenSystem.h"

class Z_Pac_View_ListeRollladenSystemZuordnung : public ScreenView<Z_Pac_Model_Rollladensystem> {
public:
    explicit Z_Pac_View_ListeRollladenSystemZuordnung(Model &model);
};

class Z_Pac_Ctrl_ListeRollladenSystemZuordnung : public ScreenCtrl<Z_Uc_RollladenSystem, Z_Pac_View_ListeRollladenSystemZuordnung> {
public:
    Z_Pac_Ctrl_ListeRollladenSystemZuordnung(UseCase &useCase, View &view, Z_Pac_Basis &pac);

private:
    // Another material reference has emptied the lists.
    void Update(const IMvcMsg &message) override;
};

class Z_Pac_ListeRollladenSystemZuordnung : public ScreenPac<Z_Pac_Ctrl_ListeRollladenSystemZuordnung> {
public:
    using ScreenPac::ScreenPac;
};
