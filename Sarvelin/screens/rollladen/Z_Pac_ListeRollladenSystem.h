// The roller-shutter systems of a manufacturer.
#pragma once

#include "Sarvelin/screens/Stammliste.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

class Z_Pac_ListeRollladenSystem : public StammlistePac<Z_Uc_RollladenSystem> {
public:
    Z_Pac_ListeRollladenSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
