/*
 * Describes the dialog for one article of an operation and passes the caller's cursor on to its
 * base class.
 */
#include "Sarvelin/screens/bedienung/Z_Pac_BedienArtikel.h"

#include "Sarvelin/screens/Picks.h"

using namespace Panels;

namespace {

// The pick gets the ids 3 and 9 for description and price. Both fields are read-only and bound to
// no member.
const Panel<Z_BedienArtikel> panel{
    "ROLLLADEN_BEDIENUNG_ARTIKEL",
    {pick(2, "ROLL_ARTIKEL", &Z_BedienArtikel::artnr, basisartikel({.bezeichnung = 3, .preis = 9})),
     edit(3, "ROLL_BEZEICHNUNG", readOnly), edit(9, "ROLL_EKPREIS", price(), readOnly),
     edit(7, "ROLL_ARTIKELMENGE", &Z_BedienArtikel::menge, piece()),
     combo(11, "ROLL_BEDIENSEITE", &Z_BedienArtikel::zulbedienseite, choice(Auswahl::zulbedienseite))}};

} // namespace

Z_Pac_BedienArtikel::Z_Pac_BedienArtikel(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
    : ElementDialog{runMode, parent, cursor, {.panel = panel, .settings = {.window = "ROLLLADEN_BEDIENARTIKEL"}}} {}
