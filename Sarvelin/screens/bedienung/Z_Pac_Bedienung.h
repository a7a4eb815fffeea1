// The dialog of an operation: what it can move, the box profile that goes with it, and the articles that it needs.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"

class Z_Pac_Bedienung : public ElementDialog<Z_Uc_BedienSystem, Z_BedienungListe> {
public:
    Z_Pac_Bedienung(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor);
};
