// The editor of a box system, with the list of its boxes.
#pragma once

#include "Sarvelin/screens/Systemeditor.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"

class Z_Pac_KastenSystem : public Systemeditor<Z_Uc_KastenSystem> {
public:
    Z_Pac_KastenSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
