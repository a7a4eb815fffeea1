// The editor of an operation system, with the list of its operations.
#pragma once

#include "Sarvelin/screens/Systemeditor.h"
#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"

class Z_Pac_BedienSystem : public Systemeditor<Z_Uc_BedienSystem> {
public:
    Z_Pac_BedienSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
