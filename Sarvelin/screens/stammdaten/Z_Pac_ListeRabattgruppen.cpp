/*
 * Sets up the list of discount groups and the dialog for one of them, almost entirely through
 * tables. The list opens the same dialog for creating and for editing, with different titles, and
 * the base classes do the rest.
 */
#include "Sarvelin/screens/stammdaten/Z_Pac_ListeRabattgruppen.h"

using namespace Panels;

namespace {

using Gruppe = Z_Sarvel_Rabattgruppe;

// The percentage stays below 100, so a discount cannot take away the whole price. Negative values
// are allowed: -10 lies in the range, 100 does not.
const Panel<Gruppe> panel{"ROLLLADEN_RABATTGRUPPE_EDIT",
                          {edit(3, "ROLL_KURZBEZEICHNUNG", &Gruppe::kurzbez, key(20)),
                           edit(4, "ROLL_BEZEICHNUNG", &Gruppe::bezeichnung),
                           edit(6, "ROLL_WERT", &Gruppe::prozentsatz, percent(-100000.0, 99.99))}};

} // namespace

Z_Pac_RabattgruppeEdit::Z_Pac_RabattgruppeEdit(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammdatenDialog{runMode, parent, {.panel = panel, .settings = {.section = "SARVEL", .window = "RABATTGRUPPE_EDIT"}}} {}

// The third column is given the percent format; the two texts need none. The model fills the rows
// through the function in fill.
Z_Pac_ListeRabattgruppen::Z_Pac_ListeRabattgruppen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammlistePac{runMode,
                    parent,
                    {.titel = "ROLL_RABATTGRUPPEN",
                     .message = "M4",
                     .layout = {.lists = "LISTE_RABATTGRUPPEN"},
                     .columns = {{"ROLL_KURZBEZEICHNUNG", 150},
                                 {"ROLL_BEZEICHNUNG", 250},
                                 {"ROLL_WERT", 100, &Formats().GetPercentFormat()}},
                     .fill = [](auto &model, auto &rows) { model.FillRabattgruppeItems(rows); },
                     .create = Opens<Z_Pac_RabattgruppeEdit>("ROLL_RABATTGRUPPE_ANLEGEN"),
                     .edit = Opens<Z_Pac_RabattgruppeEdit>("ROLL_RABATTGRUPPE_BEARBEITEN"),
                     .question = "ROLL_QST_DELETE_RABATTGRUPPEN",
                     .menu = {Befehl::neu, Befehl::bearbeiten, Befehl::loeschen, 0, Commands::print}}} {}
