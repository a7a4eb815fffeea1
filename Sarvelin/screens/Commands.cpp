/*
 * Registers the module's commands with the active command manager and lays out the menus that
 * offer them. Both halves meet only in the command ids: registration gives an id its text, icon
 * and standard command, while a menu merely lists ids. A new menu command therefore needs an entry
 * in each half. Several commands, such as those for filtering, preview and details, are registered
 * but appear in no menu here.
 */
#include "Sarvelin/screens/Commands.h"

#include "Sarvelin/frame/Befehle.h"
#include "host/screen/Z_Command.h"

void RegisterModuleCommands() {
    Z_CommandManager &manager = ZGetActiveCommandManager();
    // The main list and the three further lists get separate ids for new, edit and delete, twelve
    // in all, but share texts and icons. Pairing each id with create, edit or remove ties it to
    // the standard command of that kind, while the separate ids still tell which list is meant.
    for (const Befehl::Liste &liste : {Befehl::hauptliste, Befehl::liste1, Befehl::liste2, Befehl::liste3})
        manager.Register({{liste.neu, "ROLL_BEFEHL_NEU", "NEW", Commands::create},
                          {liste.bearbeiten, "ROLL_BEFEHL_BEARBEITEN", "EDIT", Commands::edit, Z_Command::Looks},
                          {liste.loeschen, "ROLL_BEFEHL_LOESCHEN", "DELETE", Commands::remove}});
    // Of these, only duplicating is paired with a standard command. The 0 for einsatzhoehen just
    // fills that place, so that Looks can follow it. The five details commands look alike, but
    // their ids differ, so that each can open the details of its own list.
    manager.Register({
        {Befehl::duplizieren, "ROLL_BEFEHL_DUPLIZIEREN", "DUPLICATE", Commands::duplicate},
        {Befehl::einsatzhoehen, "ROLL_BEFEHL_EINSATZHOEHEN", "VIEW", 0, Z_Command::Looks},

        {Befehl::editmodus, "ROLL_BEFEHL_EDITMODUS", "EDITMODE"},
        {Befehl::xmlImport, "ROLL_BEFEHL_XML_IMPORT"},
        {Befehl::xmlExport, "ROLL_BEFEHL_XML_EXPORT"},
        {Befehl::datenpaketAlle, "ROLL_BEFEHL_DATENPAKET_ALLE"},
        {Befehl::datenpaketEinspielen, "ROLL_BEFEHL_DATENPAKET_EINSPIELEN"},
        {Befehl::datenpaketHersteller, "ROLL_BEFEHL_DATENPAKET_HERSTELLER"},
        {Befehl::drucktexteExport, "ROLL_BEFEHL_DRUCKTEXTE_EXPORT"},
        {Befehl::drucktexteImport, "ROLL_BEFEHL_DRUCKTEXTE_IMPORT"},
        {Befehl::preiseExport, "ROLL_BEFEHL_PREISE_EXPORT"},
        {Befehl::preiseImport, "ROLL_BEFEHL_PREISE_IMPORT"},
        {Befehl::holzleisten, "ROLL_BEFEHL_HOLZLEISTEN"},
        {Befehl::referenzenPruefen, "ROLL_BEFEHL_REFERENZEN_PRUEFEN"},
        {Befehl::debugChooser, "ROLL_BEFEHL_DEBUG_CHOOSER"},
        {Befehl::debugServices, "ROLL_BEFEHL_DEBUG_SERVICES"},

        {Befehl::datenUebernehmen, "ROLL_BEFEHL_DATEN_UEBERNEHMEN"},
        {Befehl::massenaenderung, "ROLL_BEFEHL_MASSENAENDERUNG"},
        {Befehl::preiseUmrechnen, "ROLL_BEFEHL_PREISE_UMRECHNEN"},
        {Befehl::ausfdatenUebernehmen, "ROLL_BEFEHL_AUSFDATEN_UEBERNEHMEN"},

        {Befehl::filtern, "ROLL_BEFEHL_FILTERN", "FILTER"},
        {Befehl::detailsAnschluesseOben, "ROLL_BEFEHL_DETAILS", "SYSTREE_LEAF"},
        {Befehl::detailsAnschluesseUnten, "ROLL_BEFEHL_DETAILS", "SYSTREE_LEAF"},
        {Befehl::detailsKastensysteme, "ROLL_BEFEHL_DETAILS", "SYSTREE_LEAF"},
        {Befehl::detailsPanzersysteme, "ROLL_BEFEHL_DETAILS", "SYSTREE_LEAF"},
        {Befehl::detailsBediensysteme, "ROLL_BEFEHL_DETAILS", "SYSTREE_LEAF"},
        {Befehl::dateiWaehlen, "ROLL_BEFEHL_DATEI_WAEHLEN", "OPEN"},
        {Befehl::vorschau, "ROLL_BEFEHL_VORSCHAU", "VIEW"},
    });
}

const std::vector<Z_MainPanel::Menu> &GetModuleMenus() {
    // Built on the first call and kept until the program ends, so the returned reference stays
    // valid. A 0 is no command but parts the groups within a menu. The ids from Commands, such as
    // refresh, print and help, are used here without an entry of their own in the registration
    // above.
    static const std::vector<Z_MainPanel::Menu> menus{
        {"ROLL_MENUE_DATEI", {Befehl::editmodus, Commands::refresh, 0, Commands::print, 0, Commands::closeWindow}},
        {"ROLL_MENUE_BEARBEITEN",
         {Befehl::neu, Befehl::bearbeiten, Befehl::loeschen, Befehl::duplizieren, 0, Befehl::massenaenderung,
          Befehl::preiseUmrechnen, Befehl::datenUebernehmen, Befehl::ausfdatenUebernehmen, 0, Befehl::holzleisten}},
        {"ROLL_MENUE_DATENAUSTAUSCH",
         {Befehl::xmlImport, Befehl::xmlExport, 0, Befehl::drucktexteExport, Befehl::drucktexteImport, 0, Befehl::preiseExport,
          Befehl::preiseImport, 0, Befehl::datenpaketAlle, Befehl::datenpaketEinspielen}},
        {"ROLL_MENUE_EXTRAS", {Befehl::referenzenPruefen}},
        {"ROLL_MENUE_ENTWICKLER", {Befehl::debugChooser, Befehl::debugServices}},
        {"ROLL_MENUE_HILFE", {Commands::help}}};
    return menus;
}
