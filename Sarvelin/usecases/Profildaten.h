// A profile as the lists and dialogs of a system show it: one of this module, which is named by its record id, or one of
// a sibling profile module, of which only the number is known.
#pragma once

#include "host/base/Z_ID.h"
#include "host/base/Z_LStringW.h"

class IWorkSpace;
class ProfilAuswaehler;

struct Profildaten {
    Z_ID id;
    QString kurzbez, bezeichnung;
    // Counted in pieces for 1, else in metres, and the symbol of that unit.
    int mengeneinheit = 0;
    QString einheit;
    // Of the groove, for sibling profiles the inner width.
    double nutbreite = 0.0;
    // Of the whole profile, for sibling profiles their thickness.
    double profilbreite = 0.0;
};

// All empty for an id that names no profile.
Profildaten LoadProfildaten(IWorkSpace &workspace, Z_ID id);
// The number stays when the module does not answer.
Profildaten AskProfildaten(const ProfilAuswaehler &module, const QString &profilgruppe, const QString &profilnummer);
