// The dialog of a box: its measures, the profiles that it is built from, and the way to its insert heights.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"

class Z_Pac_Kasten : public ElementDialog<Z_Uc_KastenSystem, Z_KastenListe> {
public:
    Z_Pac_Kasten(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor);
};
