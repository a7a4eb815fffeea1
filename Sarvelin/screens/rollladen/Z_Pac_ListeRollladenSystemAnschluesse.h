// The page with the top and the bottom connections of a roller-shutter system.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

class Z_Pac_ListeRollladenSystemAnschluesse : public ListenSeite<Z_Uc_RollladenSystem> {
public:
    Z_Pac_ListeRollladenSystemAnschluesse(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
