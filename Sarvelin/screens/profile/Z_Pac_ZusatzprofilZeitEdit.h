// A labour time of an additional profile, and the list of workplaces to choose from.
#pragma once

#include "Sarvelin/choosers/Chooser.h"
#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

// Number and name of each.
class Z_Pac_Arbeitsplatz : public Chooser {
public:
    Z_Pac_Arbeitsplatz(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};

class Z_Pac_ZusatzprofilZeitEdit : public ElementDialog<Z_Uc_Profile, Z_ZeitenListe> {
public:
    Z_Pac_ZusatzprofilZeitEdit(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor);
};
