/*
 * Describes the editor of a box system to the generic Systemeditor, which gets its fields and its
 * list from one settings object. The measure fields are bound to members of Z_Sarvel_KastenSystem.
 * The list comes from a callback that takes the model and the owning screen, so it works on the
 * boxes of the system being edited and opens Z_Pac_Kasten for one of them.
 */
#include "Sarvelin/screens/kasten/Z_Pac_KastenSystem.h"

#include "Sarvelin/screens/Picks.h"
#include "Sarvelin/screens/kasten/Z_Pac_Kasten.h"

using namespace Panels;
using System = Z_Sarvel_KastenSystem;

Z_Pac_KastenSystem::Z_Pac_KastenSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : Systemeditor{
          runMode,
          parent,
          {.panel = "ROLLLADEN_KASTENSYSTEM_ALLGEMEIN",
           .settings = {.window = "DLG_EDIT_KASTENSYSTEM", .lists = "KASTENSYSTEM"},
           .profilgruppe = 31,
           .duplicate = 32,
           .sorted = false,
           .felder = {group("ROLL_MASSE"),
                      combo(21, "ROLL_BEZUGKASTENLAENGE", &System::bezugkastenlaenge, choice(Auswahl::bezugkastenlaenge)),
                      combo(23, "ROLL_BEZUGGRENZMASS", &System::bezuggrenzmass, choice(Auswahl::bezuggrenzmass)),
                      edit(25, "ROLL_KASTENKORREKTUR", &System::kastenkorrektur, millimetre()),
                      edit(27, "ROLL_ABZUGVERSTAERKUNG", &System::abzugverstaerkung, millimetre()),
                      pick(29, "ROLL_SKIZZENNUMMER", &System::skizzennummer, skizze("FF"))},
           .elemente = [](Z_Pac_Model_Kastensystem &model, Z_Pac_Basis &pac) {
               // The columns are bound to members of Z_Kasten, so no fill callback is needed; a
               // further column only needs its text key, width and member.
               return ElementList<Z_Pac_Kasten>(
                   pac, model.GetElemente(), Befehl::liste2, "ROLL_KASTEN",
                   {{"ROLL_PANZERZUGABE", 100, &Z_Kasten::panzerzugabe, &Formats().GetMillimeterFormat()},
                    {"ROLL_BLDR_AUSSENPROFIL", 150, &Z_Kasten::aussenprofil}},
                   {.id = 6,
                    .titleKey = u"ROLL_KASTEN"_s,
                    .duplicate = {Befehl::duplizieren},
                    .remove = {.questionKey = "ROLL_QST_DELETE_KASTEN"}});
           }}} {}
