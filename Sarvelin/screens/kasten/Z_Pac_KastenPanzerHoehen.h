// The dialog of an insert height: up to which height a curtain, or every curtain of a system, fits into the box.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"

class Z_Pac_KastenPanzerHoehen : public ElementDialog<Z_Uc_KastenSystem, Z_EinsatzHoehenListe> {
public:
    Z_Pac_KastenPanzerHoehen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor);
};
