// The page with the top and the bottom connections of a roller-shutter system.
#pragma once

#include "screen/Screen.h"
#include "usecases/Z_Uc_RollladenSystem.h"

class Z_Pac_View_ListeRollladenSystemAnschluesse : public ScreenView<Z_Pac_Model_Rollladensystem> {
public:
    explicit Z_Pac_View_ListeRollladenSystemAnschluesse(Model &model);
};

class Z_Pac_Ctrl_ListeRollladenSystemAnschluesse : public ScreenCtrl<Z_Uc_RollladenSystem, Z_Pac_View_ListeRollladenSystemAnschluesse> {
public:
    Z_Pac_Ctrl_ListeRollladenSystemAnschluesse(UseCase &useCase, View &view, Z_Pac_Basis &pac);
};

class Z_Pac_ListeRollladenSystemAnschluesse : public ScreenPac<Z_Pac_Ctrl_ListeRollladenSystemAnschluesse> {
public:
    using ScreenPac::ScreenPac;
};
