/*
 * Describes the list of variant groups and the dialog for one group, almost wholly as data for
 * their base classes. The list opens the same dialog for creating and for editing, with only the
 * caption differing. What is entered goes to the record through the member pointers in the panel.
 */
#include "Sarvelin/screens/ausfuehrung/Z_Pac_ListeAusfuehrungsgruppen.h"

using namespace Panels;

namespace {

using Gruppe = Z_Sarvel_AusfGruppe;

const Panel<Gruppe> panel{
    "ROLLLADEN_AUSFUEHRUNGSGRUPPEN",
    {edit(3, "ROLL_KURZBEZEICHNUNG", &Gruppe::kurzbez, key(20)), edit(4, "ROLL_BEZEICHNUNG", &Gruppe::bezeichnung)}};

} // namespace

Z_Pac_AusfuehrungsgruppeEdit::Z_Pac_AusfuehrungsgruppeEdit(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammdatenDialog{
          runMode, parent, {.panel = panel, .settings = {.section = "SARVEL", .window = "AUSFUEHRUNGSGRUPPE_EDIT"}}} {}

// The selection tree sends M5 for the node of the groups, so the text here has to match its table.
Z_Pac_ListeAusfuehrungsgruppen::Z_Pac_ListeAusfuehrungsgruppen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammlistePac{runMode,
                    parent,
                    {.titel = "ROLL_AUSFUEHRUNGSGRUPPEN",
                     .message = "M5",
                     .layout = {.lists = "LISTE_AUSFGRUPPEN"},
                     .columns = {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 250}},
                     .fill = [](auto &model, auto &rows) { model.FillAusfGruppeListItems(rows); },
                     .create = Opens<Z_Pac_AusfuehrungsgruppeEdit>("ROLL_AUSFUEHRUNGSGRUPPE_ANLEGEN"),
                     .edit = Opens<Z_Pac_AusfuehrungsgruppeEdit>("ROLL_AUSFUEHRUNGSGRUPPE_BEARBEITEN"),
                     .question = "ROLL_QST_DELETE_AUSFUEHRUNGSGRUPPEN",
                     .menu = {Befehl::neu, Befehl::bearbeiten, Befehl::loeschen, 0, Commands::print}}} {}
