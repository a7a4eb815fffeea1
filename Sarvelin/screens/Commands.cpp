#include "Sarvelin/screens/Commands.h"

#include "host/screen/Z_Command.h"

void RegisterModuleCommands() {
    ZGetActiveCommandManager().Register({
        {1200, "ROLL_BEFEHL_NEU", "NEW", Commands::create},
        {1202, "ROLL_BEFEHL_BEARBEITEN", "EDIT", Commands::edit, Z_Command::Looks},
        {1201, "ROLL_BEFEHL_LOESCHEN", "DELETE", Commands::remove},
        {1888, "ROLL_BEFEHL_DUPLIZIEREN", "DUPLICATE", Commands::duplicate},
        // The lists of dialogs and pages, one after the other.
        {1870, "ROLL_BEFEHL_NEU", "NEW", Commands::create},
        {1871, "ROLL_BEFEHL_BEARBEITEN", "EDIT", Commands::edit, Z_Command::Looks},
        {1872, "ROLL_BEFEHL_LOESCHEN", "DELETE", Commands::remove},
        {1873, "ROLL_BEFEHL_NEU", "NEW", Commands::create},
        {1874, "ROLL_BEFEHL_BEARBEITEN", "EDIT", Commands::edit, Z_Command::Looks},
        {1875, "ROLL_BEFEHL_LOESCHEN", "DELETE", Commands::remove},
        {1876, "ROLL_BEFEHL_NEU", "NEW", Commands::create},
        {1877, "ROLL_BEFEHL_BEARBEITEN", "EDIT", Commands::edit, Z_Command::Looks},
        {1878, "ROLL_BEFEHL_LOESCHEN", "DELETE", Commands::remove},
        {1879, "ROLL_BEFEHL_EINSATZHOEHEN", "VIEW", 0, Z_Command::Looks},

        {1214, "ROLL_BEFEHL_EDITMODUS", "EDITMODE"},
        {1251, "ROLL_BEFEHL_XML_IMPORT"},
        {1252, "ROLL_BEFEHL_XML_EXPORT"},
        {1274, "ROLL_BEFEHL_DATENPAKET_ALLE"},
        {1275, "ROLL_BEFEHL_DATENPAKET_EINSPIELEN"},
        {1276, "ROLL_BEFEHL_DATENPAKET_HERSTELLER"},
        {1322, "ROLL_BEFEHL_DRUCKTEXTE_EXPORT"},
        {1323, "ROLL_BEFEHL_DRUCKTEXTE_IMPORT"},
        {1361, "ROLL_BEFEHL_PREISE_EXPORT"},
        {1362, "ROLL_BEFEHL_PREISE_IMPORT"},
        {1392, "ROLL_BEFEHL_HOLZLEISTEN"},
        {1889, "ROLL_BEFEHL_REFERENZEN_PRUEFEN"},
        {1891, "ROLL_BEFEHL_DEBUG_CHOOSER"},
        {1892, "ROLL_BEFEHL_DEBUG_SERVICES"},

        {1209, "ROLL_BEFEHL_DATEN_UEBERNEHMEN"},
        {1299, "ROLL_BEFEHL_MASSENAENDERUNG"},
        {1890, "ROLL_BEFEHL_PREISE_UMRECHNEN"},
        {1897, "ROLL_BEFEHL_AUSFDATEN_UEBERNEHMEN"},

        {1284, "ROLL_BEFEHL_FILTERN", "FILTER"},
        {1934, "ROLL_BEFEHL_DETAILS", "SYSTREE_LEAF"},
        {1935, "ROLL_BEFEHL_DETAILS", "SYSTREE_LEAF"},
        {1936, "ROLL_BEFEHL_DETAILS", "SYSTREE_LEAF"},
        {1937, "ROLL_BEFEHL_DETAILS", "SYSTREE_LEAF"},
        {1938, "ROLL_BEFEHL_DETAILS", "SYSTREE_LEAF"},
        {2001, "ROLL_BEFEHL_DATEI_WAEHLEN", "OPEN"},
        {2002, "ROLL_BEFEHL_VORSCHAU", "VIEW"},
    });
}

const std::vector<Z_MainPanel::Menu> &GetModuleMenus() {
    static const std::vector<Z_MainPanel::Menu> menus{
        {"ROLL_MENUE_DATEI", {1214, 0, Commands::print, 0, Commands::closeWindow}},
        {"ROLL_MENUE_BEARBEITEN", {1200, 1202, 1201, 1888, 0, 1392}},
        {"ROLL_MENUE_DATENAUSTAUSCH", {1251, 1252, 0, 1322, 1323, 0, 1361, 1362, 0, 1274, 1275}},
        {"ROLL_MENUE_EXTRAS", {1889}},
        {"ROLL_MENUE_ENTWICKLER", {1891, 1892}},
        {"ROLL_MENUE_HILFE", {Commands::help}}};
    return menus;
}
