// The kinds of nodes in the selection tree. The selected one is kept in the user's settings by its number.
#pragma once

namespace Knotenart {

enum : int {
    Alle,
    Hersteller,
    Rabattgruppen,
    Ausfuehrungsdaten,
    Ausfuehrungsgruppen,
    Ausfuehrungspaletten,
    // The variant tables and the kinds of profiles stand in the order of their own numbers.
    AusfRollladenprofile,
    AusfKastenprofile,
    AusfPanzerprofile,
    AusfPanzerendstaebe,
    AusfZusatzprofile,
    Profilarten,
    // No node: what counts as selected while their window is open.
    RollladenleistenHolz,
    Rollladenprofile,
    Kastenprofile,
    Panzerprofile,
    Zusatzprofile,
    Verstaerkungen,
    Systemdaten,
    Kastensysteme,
    Panzersysteme,
    Bediensysteme,
    Rollladensysteme
};

} // namespace Knotenart
