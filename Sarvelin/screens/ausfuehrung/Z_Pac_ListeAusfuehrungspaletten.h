// The variant palettes of a manufacturer, and the dialog of one with its colour.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/screens/Stammliste.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"

class Z_Pac_AusfuehrungsPalette : public StammdatenDialog<Z_Uc_Ausfuehrungspaletten> {
public:
    Z_Pac_AusfuehrungsPalette(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};

class Z_Pac_ListeAusfuehrungspaletten : public StammlistePac<Z_Uc_Ausfuehrungspaletten> {
public:
    Z_Pac_ListeAusfuehrungspaletten(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
