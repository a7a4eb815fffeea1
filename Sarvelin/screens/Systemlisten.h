// The lists of a manufacturer's box, curtain and operation systems.
#pragma once

#include "Sarvelin/screens/Stammliste.h"
#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"

// The base class fixes the use case, and with it the model and the object type. Which editor opens
// is said only in the constructor's definition, so whoever includes this header doesn't get the
// editors' headers too.
class Z_Pac_ListeKastenSystem : public StammlistePac<Z_Uc_KastenSystem> {
public:
    Z_Pac_ListeKastenSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};

class Z_Pac_ListePanzerSystem : public StammlistePac<Z_Uc_PanzerSystem> {
public:
    Z_Pac_ListePanzerSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};

class Z_Pac_ListeBedienSystem : public StammlistePac<Z_Uc_BedienSystem> {
public:
    Z_Pac_ListeBedienSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
