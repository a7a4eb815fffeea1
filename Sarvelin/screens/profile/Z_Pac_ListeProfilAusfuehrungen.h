// The variants of a profile, and the dialog with the price and order data of one. They come and go with the variant tables
// and with the profile's colour code.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

class Z_Pac_ProfilAusfuehrung : public ElementDialog<Z_Uc_Profile, Z_Sarvel_ProfileAusfuehrungListe> {
public:
    Z_Pac_ProfilAusfuehrung(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor);
};

class Z_Pac_ListeProfilAusfuehrungen : public ListenSeite<Z_Uc_Profile> {
public:
    Z_Pac_ListeProfilAusfuehrungen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};
