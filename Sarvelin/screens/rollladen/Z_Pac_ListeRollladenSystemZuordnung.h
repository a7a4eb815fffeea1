// The page with the box, curtain and operation systems that are assigned to a roller-shutter system.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

class Z_Pac_ListeRollladenSystemZuordnung : public ListenSeite<Z_Uc_RollladenSystem> {
public:
    Z_Pac_ListeRollladenSystemZuordnung(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
