// The dialog that multiplies the prices of some profiles' variants by a factor: all of them, or none.
#pragma once

#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "host/screen/Screen.h"

void ShowPreiseUmrechnen(Z_Pac_Basis &list, const Z_ListItemList &profile);
