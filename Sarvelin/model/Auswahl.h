// The fixed choices of the master data: each stored value with the key of its display text.
#pragma once

#include "host/base/Z_Resource.h"

#include <span>

namespace Auswahl {

struct Eintrag {
    int wert;
    const char *key;
};
using Liste = std::span<const Eintrag>;

// Empty for a value that the list does not have.
inline const char *GetKey(Liste liste, int wert) {
    for (const Eintrag &eintrag : liste)
        if (eintrag.wert == wert) return eintrag.key;
    return "";
}
inline QString GetText(Liste liste, int wert) {
    const QString key = QString::fromLatin1(GetKey(liste, wert));
    return key.isEmpty() ? key : ZGetText(key);
}

// Where the profiles of a system come from: this module, the aluminium or the plastic profile module.
// clang-format off
inline constexpr Eintrag materialbezug[]{
    {0, "ROLL_MATERIALBEZUG_ROLLLADEN"},
    {1, "ROLL_MATERIALBEZUG_ALUPLUS"},
    {2, "ROLL_MATERIALBEZUG_KUNST"}};

// The kind of a general profile, and the colour family that its variants follow.
enum Profilart { Rollladenprofil = 1, Kastenprofil, Panzerprofil, Zusatzprofil, Verstaerkungsprofil };
inline constexpr Eintrag profilart[]{
    {1, "ROLL_ROLLLADENPROFIL"},
    {2, "ROLL_KASTENPROFIL"},
    {3, "ROLL_PANZERPROFIL"},
    {4, "ROLL_ZUSATZPROFIL"},
    {5, "ROLL_VERSTAERKUNGSPROFIL"}};
// All of a kind.
inline constexpr Eintrag profile[]{{1, "ROLL_ROLLLADENPROFILE"},
                                   {2, "ROLL_KASTENPROFILE"},
                                   {3, "ROLL_PANZERPROFILE"},
                                   {4, "ROLL_ZUSATZPROFILE"},
                                   {5, "ROLL_VERSTAERKUNGEN"}};
inline constexpr Eintrag farbkennzeichen[]{
    {0, "ROLL_FARBKZ_AUSF_FARBNEUTRAL"},
    {1, "ROLL_FARBKZ_AUSF_ROLLLADENPROFIL"},
    {2, "ROLL_FARBKZ_AUSF_KASTEN"},
    {3, "ROLL_FARBKZ_AUSF_PANZER"},
    {4, "ROLL_FARBKZ_AUSF_ENDSTAEBE"},
    {5, "ROLL_FARBKZ_AUSF_ZUSATZPROFIL"}};

// The manufacturer's variant tables.
inline constexpr Eintrag ausfuehrungsart[]{{0, "ROLL_AUSF_ROLLLADENPROFILE"}, {1, "ROLL_AUSF_KASTENPROFILE"},
                                           {2, "ROLL_AUSF_PANZERPROFILE"},    {3, "ROLL_AUSF_PANZERENDSTAEBE"},
                                           {4, "ROLL_AUSF_ZUSATZPROFILE"},    {5, "ROLL_AUSFUEHRUNG"}};

inline constexpr Eintrag zulbedienseite[]{
    {0, "ROLL_BEDIENSEITE_BEIDSEITIG"},
    {1, "ROLL_BEDIENSEITE_LINKS"},
    {2, "ROLL_BEDIENSEITE_RECHTS"}};

inline constexpr Eintrag panzerprofilArt[]{{3, "ROLL_PANZERPROFILE"}, {5, "ROLL_VERSTAERKUNGEN"}, {4, "ROLL_ZUSATZPROFILE"}};
// What a profile does in its curtain.
namespace Panzerverwendung {
enum { Keine, Endstab, LamelleFix, LamelleVariabel, Verstaerkung, Zubehoer };
}
inline constexpr Eintrag panzerprofilVerwendung[]{
    {Panzerverwendung::Keine, "ROLL_PANZERPROFIL_VW_KEINEINTRAG"},
    {Panzerverwendung::Endstab, "ROLL_PANZERPROFIL_VW_ENDSTAB"},
    {Panzerverwendung::LamelleFix, "ROLL_PANZERPROFIL_VW_LAMELLEFIX"},
    {Panzerverwendung::LamelleVariabel, "ROLL_PANZERPROFIL_VW_LAMELLEVARIABEL"},
    {Panzerverwendung::Verstaerkung, "ROLL_PANZERPROFIL_VW_VERSTAERKUNG"},
    {Panzerverwendung::Zubehoer, "ROLL_PANZERPROFIL_VW_ZUBEHOER"}};

// The first two for the module's own profiles, the others for those of the profile modules.
inline constexpr Eintrag kastenprofilArt[]{
    {2, "ROLL_KASTENPROFILE"},
    {4, "ROLL_ZUSATZPROFILE"},
    {6, "ALU_PROFILBAUGRUPPE"},
    {7, "ROLL_ROLLLADENPROFILE"}};
inline constexpr Eintrag kastenprofilVerwendung[]{
    {0, "ROLL_KASTENPROFIL_VW_KEINEINTRAG"},
    {1, "ROLL_KASTENPROFIL_VW_NURWELLENTEILUNG"},
    {2, "ROLL_KASTENPROFIL_VW_NURBEDIENSEITELINKS"},
    {3, "ROLL_KASTENPROFIL_VW_NURBEDIENSEITERECHTS"},
    {4, "ROLL_KASTENPROFIL_VW_NICHTBEDIENSEITELINKS"},
    {5, "ROLL_KASTENPROFIL_VW_NICHTBEDIENSEITERECHTS"}};

inline constexpr Eintrag bezugkastenlaenge[]{
    {0, "ROLL_BEZUGKASTENLAENGE_AUSSENKANTEFENSTER"},
    {1, "ROLL_BEZUGKASTENLAENGE_AUSSENKANTEFUEHRUNG"}};
inline constexpr Eintrag bezuggrenzmass[]{
    {0, "ROLL_BEZUGGRENZMASSE_VALUE1"},
    {1, "ROLL_BEZUGGRENZMASSE_VALUE2"},
    {2, "ROLL_BEZUGGRENZMASSE_VALUE3"},
    {3, "ROLL_BEZUGGRENZMASSE_VALUE4"}};

inline constexpr Eintrag kastenvermassung[]{
    {0, "ROLL_VERMASSUNGSBEZUGKASTEN_AUSSERHALB"},
    {1, "ROLL_VERMASSUNGSBEZUGKASTEN_INNERHALB"}};
inline constexpr Eintrag kastenpanzerteilung[]{
    {0, "ROLL_TEILUNGKOPPLUNG_KEINE"},
    {1, "ROLL_TEILUNGKOPPLUNG_NURPANZER"},
    {2, "ROLL_TEILUNGKOPPLUNG_KASTENPANZER"}};
inline constexpr Eintrag preistabellenbezug[]{
    {0, "ROLL_PREISTABELLENBEZUG_PANZERGROESSE"},
    {1, "ROLL_PREISTABELLENBEZUG_ROLLLADENGROESSE"},
    {2, "ROLL_PREISTABELLENBEZUG_POSIT_EXKL_KASTEN"},
    {3, "ROLL_PREISTABELLENBEZUG_POSIT_INKL_KASTEN"},
    {4, "ROLL_PREISTABELLENBEZUG_ACHSMASS_INKL_KASTEN"},
    {5, "ROLL_PREISTABELLENBEZUG_ACHSMASS_EXKL_KASTEN"}};

// What the rails of the guides and the profiles of a top connection refer to.
inline constexpr Eintrag materialbezugFuehrungen[]{
    {0, "ROLL_MATERIALBEZUGFUEHRUNGEN_STAMMDATEN_LEISTEN"},
    {1, "ROLL_MATERIALBEZUGFUEHRUNGEN_STAMMDATEN_PROFILE"},
    {2, "ROLL_MATERIALBEZUGFUEHRUNGEN_PROFILGRUPPE"}};
inline constexpr Eintrag ausrichtungeinzelleiste[]{
    {0, "ROLL_PFOSTENBEREICHAUSREINZELLEISTE_GLEICHELICHTE"},
    {1, "ROLL_PFOSTENBEREICHAUSREINZELLEISTE_OHNELUFT"},
    {2, "ROLL_PFOSTENBEREICHAUSREINZELLEISTE_AUSSENBUENDIG"}};
// clang-format on

inline constexpr Eintrag formelfuehrungOben[]{{0, "KEINEINTRAG"}, {1, "HAM1"}, {2, "HAM2"}, {3, "HAM4"}};
inline constexpr Eintrag formelfuehrungUnten[]{{0, "KEINEINTRAG"}, {1, "HAM1"}, {2, "HAM2"}, {3, "HAM3"}};
// For the unroll profile and the flutter slat.
inline constexpr Eintrag formelabroll[]{{0, "KEINEINTRAG"}, {1, "BLM3"}, {2, "BAM1"}, {3, "BAM2"}};

} // namespace Auswahl
