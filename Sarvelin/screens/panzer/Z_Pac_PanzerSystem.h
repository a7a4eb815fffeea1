// The editor of a curtain system, with the list of its curtains.
#pragma once

#include "Sarvelin/screens/Systemeditor.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"

class Z_Pac_Ctrl_PanzerSystem : public SystemCtrl<Z_Uc_PanzerSystem> {
public:
    using SystemCtrl::SystemCtrl;
    // Boxes lose their insert heights for curtains that are gone.
    bool ValidateData() override;
};

class Z_Pac_PanzerSystem : public Systemeditor<Z_Uc_PanzerSystem, Z_Pac_Ctrl_PanzerSystem> {
public:
    Z_Pac_PanzerSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
