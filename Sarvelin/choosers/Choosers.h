// The module's pick dialogs: manufacturers, systems, curtains, discount groups, reinforcement tables, profiles and slats.
#pragma once

#include "Sarvelin/choosers/Chooser.h"

class Z_Pac_ChooserHersteller : public Chooser {
public:
    Z_Pac_ChooserHersteller(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};

// Of the current manufacturer: 0 box, 1 curtain and 2 operation systems that go with the edited roller-shutter system,
// 3 roller-shutter systems.
class Z_Pac_ChooserSysteme : public Chooser {
public:
    Z_Pac_ChooserSysteme(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, int art);
};

// The curtain systems of a manufacturer that go with a material reference and its profile group, or the curtains of one
// of them, behind "*" for all.
class Z_Pac_ChooserPanzerSystem : public Chooser {
public:
    enum Listenart { Systeme, Panzer };
    Z_Pac_ChooserPanzerSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Z_ID hersteller, int listenart, int materialbezug,
                              const QString &profilgruppe, Z_ID panzersystem);
};

class Z_Pac_ChooserRabattgruppe : public Chooser {
public:
    Z_Pac_ChooserRabattgruppe(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};

// Of the edited profile.
class Z_Pac_ChooserVstTabelle : public Chooser {
public:
    Z_Pac_ChooserVstTabelle(const Z_PacRunMode &runMode, Z_Pac_Basis *parent);
};

// Active profiles of the current manufacturer, or the active wooden slats of all.
class Z_Pac_ListeProfilChooser : public Chooser {
public:
    enum Listenart {
        Zusatzprofile = 1,
        Verstaerkungsprofile,
        Kastenprofile,
        Panzerprofile,
        Rollladenprofile,
        RollladenleistenHolz
    };
    Z_Pac_ListeProfilChooser(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, int listenart);
};

// The row of a profile or slat, under the caption of its kind; nothing when the user took none.
std::optional<Z_ListItem> ChooseProfil(Z_Pac_Basis *parent, Z_Pac_ListeProfilChooser::Listenart listenart);
