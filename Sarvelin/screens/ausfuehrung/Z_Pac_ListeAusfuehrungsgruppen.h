// The variant groups of a manufacturer, and the dialog of one.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/screens/Stammliste.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungsgruppen.h"

class Z_Pac_AusfuehrungsgruppeEdit : public StammdatenDialog<Z_Uc_Ausfuehrungsgruppen> {
public:
    Z_Pac_AusfuehrungsgruppeEdit(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};

class Z_Pac_ListeAusfuehrungsgruppen : public StammlistePac<Z_Uc_Ausfuehrungsgruppen> {
public:
    Z_Pac_ListeAusfuehrungsgruppen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
