// One of a manufacturer's variant tables, and the dialog of an entry.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/screens/Stammliste.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"

class Z_Pac_AusfuehrungstabelleEdit : public StammdatenDialog<Z_Uc_Ausfuehrungstabellen> {
public:
    Z_Pac_AusfuehrungstabelleEdit(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};

class Z_Pac_ListeAusfuehrungstabellen : public StammlistePac<Z_Uc_Ausfuehrungstabellen> {
public:
    Z_Pac_ListeAusfuehrungstabellen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
