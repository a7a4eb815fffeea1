/*
 * Describes the editor of an operating system: its general panel, the fields for sketch and
 * measures, and the list of its operations. The fields are bound to the record by member pointers.
 * The operations come from the model's elements, and Z_Pac_Bedienung is the dialog for one of
 * them.
 */
#include "Sarvelin/screens/bedienung/Z_Pac_BedienSystem.h"

#include "Sarvelin/screens/Picks.h"
#include "Sarvelin/screens/bedienung/Z_Pac_Bedienung.h"

using namespace Panels;
using System = Z_Sarvel_BedienSystem;

// The ids 32 and 33 share the panel with those in felder, so a new field needs a number that
// neither uses.
Z_Pac_BedienSystem::Z_Pac_BedienSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : Systemeditor{runMode,
                   parent,
                   {.panel = "ROLLLADEN_BEDIENSYSTEM_ALLGEMEIN",
                    .settings = {.window = "DLG_EDIT_BEDIENSYSTEM", .lists = "BEDIENSYSTEM"},
                    .profilgruppe = 32,
                    .duplicate = 33,
                    .felder = {group("ROLL_SKIZZE"), pick(26, "ROLL_SKIZZENNUMMER", &System::skizzennummer, skizze("FF")),
                               edit(24, "ROLL_SKIZZENBREITE", &System::skizzenbreite, millimetre()),
                               edit(29, "ROLL_SKIZZENHOEHE", &System::skizzenhoehe, millimetre()),
                               edit(22, "ROLL_VERSTAERKUNGSKUERZUNG", &System::vstkuerzung, millimetre()),
                               check(28, "ROLL_BEIDSEITIG", &System::beidseitig)},
                    .elemente = [](Z_Pac_Model_Bediensystem &model, Z_Pac_Basis &pac) {
                        // Built in a function because the list needs the model and the pac of the
                        // editor that is open. The limits for weight, width, height and area are
                        // bound to members and shown with the format of their unit, which is
                        // passed by address. The flag bmodibedienung goes through JaNein instead
                        // of a format.
                        return ElementList<Z_Pac_Bedienung>(
                            pac, model.GetElemente(), Befehl::liste2, "ROLL_BEDIENUNG",
                            {{"ROLL_BEDIENUNG_GEWICHT", 100, &Z_Bedienung::maxgewicht, &Formats().GetKilogramFormat()},
                             {"ZST_MAX_BREITE", 100, &Z_Bedienung::maxbreite, &Formats().GetMillimeterFormat()},
                             {"ZST_MAX_HOEHE", 100, &Z_Bedienung::maxhoehe, &Formats().GetMillimeterFormat()},
                             {"ROLL_BEDIENUNG_FLAECHE", 100, &Z_Bedienung::maxflaeche, &Formats().GetSquareMeterFormat()},
                             {"ROLL_BEDIENUNG_BMODI", 100, JaNein(&Z_Bedienung::bmodibedienung)},
                             {"ROLL_BEDIENKENNZEICHEN", 100, &Z_Bedienung::bedienkz}},
                            {.id = 6,
                             .titleKey = u"ROLL_BEDIENUNG"_s,
                             .duplicate = {Befehl::duplizieren},
                             .remove = {.questionKey = "ROLL_QST_DELETE_BEDIENUNGEN"}});
                    }}} {}
