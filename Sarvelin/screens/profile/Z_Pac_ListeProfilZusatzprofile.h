// The additional profiles that go with a profile, and the dialog that attaches one.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

class Z_Pac_ProfilZusatzprofilAllgemein : public ElementDialog<Z_Uc_Profile, Z_ZusatzprofileListe> {
public:
    Z_Pac_ProfilZusatzprofilAllgemein(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor);
};

class Z_Pac_ListeProfilZusatzprofile : public ListenSeite<Z_Uc_Profile> {
public:
    Z_Pac_ListeProfilZusatzprofile(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
