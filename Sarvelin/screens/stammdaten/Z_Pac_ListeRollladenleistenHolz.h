// The wooden slats, which belong to no manufacturer, and the dialog of one with its measures and its drawing.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/screens/Stammliste.h"
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"

class Z_Pac_RollladenleistenHolz : public StammdatenDialog<Z_Uc_RollladenleistenHolz> {
public:
    Z_Pac_RollladenleistenHolz(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};

class Z_Pac_ListeRollladenleistenHolz : public StammlistePac<Z_Uc_RollladenleistenHolz> {
public:
    Z_Pac_ListeRollladenleistenHolz(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
