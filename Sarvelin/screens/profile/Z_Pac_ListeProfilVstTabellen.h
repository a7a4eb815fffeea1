// The reinforcement tables of a box profile, and the dialog of one: which reinforcement a profile has up to which length.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

class Z_Pac_VstTabelleEdit : public ElementDialog<Z_Uc_Profile, Z_VstTabellenListe> {
public:
    Z_Pac_VstTabelleEdit(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor);
};

class Z_Pac_ListeProfilVstTabellen : public ListenSeite<Z_Uc_Profile> {
public:
    Z_Pac_ListeProfilVstTabellen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
