// The profiles of a manufacturer, one kind at a time.
#pragma once

#include "Sarvelin/screens/Stammliste.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

class Z_Pac_ListeProfile : public StammlistePac<Z_Uc_Profile> {
public:
    Z_Pac_ListeProfile(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
