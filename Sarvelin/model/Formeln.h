// The kinds of formulas in the master data, each with its variables.
#pragma once

#include "host/formula/Z_Formel.h"

// Quantities of a curtain's profiles.
struct Z_FormelnLamellenVariabel : Z_Formel {
    Z_FormelnLamellenVariabel() : Z_Formel{{u"RPH"_s}} {}
};
struct Z_FormelnVerstaerkung : Z_Formel {
    Z_FormelnVerstaerkung() : Z_Formel{{u"LGSTK"_s, u"LFSTK"_s, u"LVSTK"_s}} {}
};
struct Z_FormelnZubehoerStck : Z_Formel {
    Z_FormelnZubehoerStck() : Z_Formel{{u"ESSTK"_s, u"VSSTK"_s, u"LVSTK"_s, u"LGSTK"_s, u"LFSTK"_s}} {}
};
struct Z_FormelnZubehoerLfm : Z_Formel {
    Z_FormelnZubehoerLfm() : Z_Formel{{u"ESLFM"_s, u"VSLFM"_s, u"LVLFM"_s, u"LGLFM"_s, u"LFLFM"_s}} {}
};

// An additional profile attached to a profile of the given kind.
struct Z_FormelnZusatzprofilZumProfil : Z_Formel {
    explicit Z_FormelnZusatzprofilZumProfil(int profilart)
        : Z_Formel{profilart == 2 ? QStringList{u"PAM"_s, u"PLM"_s, u"ST"_s, u"KT"_s, u"WT"_s}
                                  : QStringList{u"PAM"_s, u"PLM"_s, u"ST"_s}} {}
};

// A labour time of a profile.
struct Z_ZeitenFormel : Z_Formel {
    Z_ZeitenFormel() : Z_Formel{{u"E"_s}} {}
};
