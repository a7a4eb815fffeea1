/*
 * Builds the three system lists from one recipe. Each constructor passes its use case, its editor
 * and five strings to Systemliste, which makes the description that goes on to StammlistePac. The
 * list's controller copies that description, so the temporary made here may end with the
 * constructor.
 */
#include "Sarvelin/screens/Systemlisten.h"

#include "Sarvelin/massdata/MassData.h"
#include "Sarvelin/screens/bedienung/Z_Pac_BedienSystem.h"
#include "Sarvelin/screens/kasten/Z_Pac_KastenSystem.h"
#include "Sarvelin/screens/panzer/Z_Pac_PanzerSystem.h"

namespace {

// Filled by position in the constructors below. All five have the same type, so the compiler won't
// notice two that are swapped. The dialog openers keep the bare pointers, so pass string literals.
struct Texte {
    const char *titel, *message, *layout, *anlegen, *bearbeiten;
};

// Columns stay at the default of Stammliste: short name 150, name 250, active 100. With duplicates
// set, the panel gets its duplicate button, and the controller the command behind it if the object
// has SetKurzbez.
template <class U, class Editor> Stammliste<ModelOf<U>> Systemliste(const Texte &texte) {
    return {.titel = texte.titel,
            .message = texte.message,
            .layout = {.lists = texte.layout},
            .fill = [](const auto &model, auto &rows) { model.FillSystemItems(rows); },
            .create = Opens<Editor>(texte.anlegen),
            .edit = Opens<Editor>(texte.bearbeiten),
            .question = "ROLL_QST_DELETE_SYSTEME",
            .duplicates = true,
            .others = {MassData::Massenaenderung<typename U::Object>()},
            .menu = {Befehl::neu, Befehl::bearbeiten, Befehl::loeschen, Befehl::duplizieren, 0, Befehl::massenaenderung, 0,
                     Commands::print}};
}

} // namespace

Z_Pac_ListeKastenSystem::Z_Pac_ListeKastenSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammlistePac{
          runMode, parent,
          Systemliste<Z_Uc_KastenSystem, Z_Pac_KastenSystem>({"ROLL_KASTENSYSTEME", "M11", "LISTE_KASTENSYSTEME",
                                                              "ROLL_KASTENSYSTEM_ANLEGEN", "ROLL_KASTENSYSTEM_BEARBEITEN"})} {}

Z_Pac_ListePanzerSystem::Z_Pac_ListePanzerSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammlistePac{
          runMode, parent,
          Systemliste<Z_Uc_PanzerSystem, Z_Pac_PanzerSystem>({"ROLL_PANZERSYSTEME", "M10", "LISTE_PANZERSYSTEME",
                                                              "ROLL_PANZERSYSTEM_ANLEGEN", "ROLL_PANZERSYSTEM_BEARBEITEN"})} {}

Z_Pac_ListeBedienSystem::Z_Pac_ListeBedienSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammlistePac{
          runMode, parent,
          Systemliste<Z_Uc_BedienSystem, Z_Pac_BedienSystem>({"ROLL_BEDIENSYSTEME", "M9", "LISTE_BEDIENSYSTEME",
                                                              "ROLL_BEDIENSYSTEM_ANLEGEN", "ROLL_BEDIENSYSTEM_BEARBEITEN"})} {}
