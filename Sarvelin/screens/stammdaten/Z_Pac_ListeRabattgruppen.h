// The discount groups of a manufacturer, and the dialog of one.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/screens/Stammliste.h"
#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"

class Z_Pac_RabattgruppeEdit : public StammdatenDialog<Z_Uc_Rabattgruppen> {
public:
    Z_Pac_RabattgruppeEdit(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};

class Z_Pac_ListeRabattgruppen : public StammlistePac<Z_Uc_Rabattgruppen> {
public:
    Z_Pac_ListeRabattgruppen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
