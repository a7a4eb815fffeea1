// The dialog of a profile that a box is built from.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"

class Z_Pac_KastenProfil : public ElementDialog<Z_Uc_KastenSystem, Z_KastenProfilListe> {
public:
    Z_Pac_KastenProfil(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor);
};
