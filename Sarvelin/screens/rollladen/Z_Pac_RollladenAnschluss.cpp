/*
 * Lays out the dialogs for a top and a bottom connection. The top one has rails whose meaning
 * hangs on a material reference, so it has a view of its own based on LeistenView; the bottom one
 * has none and gets by with a panel and ElementDialog.
 */
#include "Sarvelin/screens/rollladen/Z_Pac_RollladenAnschluss.h"

using namespace Panels;

namespace {

using Oben = Z_AnschlussOben;
using Unten = Z_AnschlussUnten;

// clang-format off
const Panel<Oben> panelOben{
    "ROLLLADENSYSTEM_ANSCHLUSS_OBEN",
    {group("ROLL_ALLGEMEIN"),
     edit(4, "ROLL_KURZBEZEICHNUNG", &Oben::kurzbez, key(20)),
     edit(6, "ROLL_BEZEICHNUNG", &Oben::bezeichnung, freeText),
     text(25, &Oben::drucktext),
     column(),
     group("ROLL_PROFILDATEN"),
     combo(30, "ROLL_MATERIALBEZUGFUEHRUNGEN", &Oben::materialbezug, choice(Auswahl::materialbezugFuehrungen)),
     heads({"ZST_FORMEL", "ROLL_KORREKTUR", "ZST_PROFIL"}),
     combo(16, "ROLL_FUEHRUNG", &Oben::formelfuehrung, choice(Auswahl::formelfuehrungOben)),
     edit(21, "", &Oben::korrekturfuehrung, millimetre(), beside),
     combo(17, "ROLL_ABROLLPROFIL", &Oben::formelabroll, choice(Auswahl::formelabroll)),
     edit(22, "", &Oben::korrekturabroll, millimetre(), beside),
     leiste<Oben>(8, "", &Oben::abrollprofil, beside),
     combo(18, "ROLL_FLATTERLEISTE", &Oben::formelflatter, choice(Auswahl::formelabroll)),
     edit(23, "", &Oben::korrektflatter, millimetre(), beside),
     leiste<Oben>(11, "", &Oben::flatterleiste, beside),
     edit(15, "ROLL_ABSETZMASS", &Oben::absetzmass, millimetre())}};

// The ids belong to another window than those above: 11 is a correction here, but a rail in
// panelOben.
const Panel<Unten> panelUnten{
    "ROLLLADENSYSTEM_ANSCHLUSS_UNTEN",
    {edit(3, "ROLL_KURZBEZEICHNUNG", &Unten::kurzbez, key(20)),
     edit(5, "ROLL_BEZEICHNUNG", &Unten::bezeichnung, freeText),
     combo(9, "ROLL_FUEHRUNG", &Unten::formelfuehrung, choice(Auswahl::formelfuehrungUnten)),
     edit(11, "ROLL_KORREKTUR", &Unten::korrekturfuehrung, millimetre()),
     edit(13, "ROLL_SCHNITTWINKEL", &Unten::schnittwinkel, degree()),
     text(17, &Unten::drucktext)}};
// clang-format on

} // namespace

// Widget 30 is the material reference, 8 and 11 are the rails; they must agree with panelOben,
// where 30 stands first because a rail reads the reference when it is taken over. The cursor must
// stand on an entry, as it is dereferenced here. KeepsLeisten sees the newly chosen reference: a
// change to the group keeps the rails without a question, while a change away from it asks and
// then clears them, if one is filled.
Z_Pac_View_RollladenAnschlussOben::Z_Pac_View_RollladenAnschlussOben(Model &model, EntryCursor<Z_AnschlussObenListe> &cursor)
    : LeistenView{model, panelOben, {.window = "ROLLLADEN_ROLLLADENANSCHLUSSOBEN"}, 30, {8, 11}},
      anschluss_{*cursor.GetCurrent()} {}

// The system's group may have a profile of the same name.
bool Z_Pac_View_RollladenAnschlussOben::KeepsLeisten() const { return GetMaterialbezug() == Z_FuehrungsDaten::Profilgruppe; }

Z_Pac_RollladenAnschlussUnten::Z_Pac_RollladenAnschlussUnten(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
    : ElementDialog{runMode, parent, cursor, {.panel = panelUnten, .settings = {.window = "ROLLLADEN_ROLLLADENANSCHLUSSUNTEN"}}} {
}
