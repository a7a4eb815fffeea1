// The dialog of a curtain: how large it may be, and the profiles that it is made of.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"

class Z_Pac_Panzer : public ElementDialog<Z_Uc_PanzerSystem, Z_PanzerListe> {
public:
    Z_Pac_Panzer(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor);
};
