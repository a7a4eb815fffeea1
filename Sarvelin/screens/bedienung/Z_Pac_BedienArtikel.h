// The dialog of an article that an operation needs.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"

class Z_Pac_BedienArtikel : public ElementDialog<Z_Uc_BedienSystem, Z_BedienArtikelListe> {
public:
    Z_Pac_BedienArtikel(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor);
};
