/*
 * Describes the list of roller-shutter systems to StammlistePac, which runs it: the model fills
 * the rows, a single dialog creates a system, and a container with tabs edits one. Mass changes
 * and the takeover of data are added to the standard commands.
 */
#include "Sarvelin/screens/rollladen/Z_Pac_ListeRollladenSystem.h"

#include "Sarvelin/jobs/Z_Pac_RollladensystemDatenUebernehmen.h"
#include "Sarvelin/massdata/MassData.h"
#include "Sarvelin/screens/rollladen/Z_Pac_RollladenSystem.h"
#include "Sarvelin/screens/rollladen/Z_Pac_RollladenSystemTabContainer.h"

// A command of its own needs two entries: .others says what it does, .menu gives it a place. A
// command missing from .menu would have no place there.
Z_Pac_ListeRollladenSystem::Z_Pac_ListeRollladenSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammlistePac{runMode,
                    parent,
                    {.titel = "ROLL_ROLLLADENSYSTEME",
                     .message = "M12",
                     .layout = {.lists = "LISTE_ROLLLADENSYSTEME"},
                     .fill = [](auto &model, auto &rows) { model.FillRollladenSystemItems(rows, true); },
                     .create = Opens<Z_Pac_RollladenSystem>("ROLL_ROLLLADENSYSTEM_ANLEGEN"),
                     .edit = Opens<Z_Pac_RollladenSystemTabContainer>("ROLL_ROLLLADENSYSTEM_BEARBEITEN"),
                     .question = "ROLL_QST_DELETE_SYSTEME",
                     .duplicates = true,
                     .others = {MassData::Massenaenderung<Z_Sarvel_RollladenSystem>(),
                                {.command = Befehl::datenUebernehmen,
                                 .run =
                                     [this](const Z_ListItemList &rows) {
                                         // The dialog gets the record ids, not the rows
                                         // themselves, and its result becomes the result of the
                                         // command.
                                         return ShowDialog<Z_Pac_RollladensystemDatenUebernehmen>(u"ZST_DATENUEBERNEHMEN"_s, this,
                                                                                                  rows.GetZids());
                                     }}},
                     .menu = {Befehl::neu, Befehl::bearbeiten, Befehl::loeschen, Befehl::duplizieren, 0, Befehl::massenaenderung,
                              Befehl::datenUebernehmen, 0, Commands::print}}} {}
