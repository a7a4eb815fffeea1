/*
 * Builds the dialog of a curtain: limits and weight are bound to members of Z_Panzer, and below
 * them stands the list of its profiles. The list is made by Profile from the model's profile
 * cursor, and its entries open Z_Pac_PanzerProfil. An end slat belongs to the curtain for good, so
 * a rule added to the list keeps it from being removed.
 */
#include "Sarvelin/screens/panzer/Z_Pac_Panzer.h"

#include "Sarvelin/screens/Systemeditor.h"
#include "Sarvelin/screens/panzer/Z_Pac_PanzerProfil.h"

using namespace Panels;

namespace {

// List 6 is the widget that Profile fills; its number and the command set Befehl::liste2 must stay
// the same in both places.
const Panel<Z_Panzer> panel = elementPanel<Z_Panzer>(
    "ROLLLADEN_PANZER_ALLGEMEIN",
    {column(), group("ROLL_GRENZMASSE"), edit(24, "ROLL_MAX_PANZERBREITE", &Z_Panzer::maxpanzerbreite, millimetre()),
     edit(22, "ROLL_MAX_PANZERHOEHE", &Z_Panzer::maxpanzerhoehe, millimetre()),
     edit(26, "ROLL_MAX_PANZERFLÄCHE", &Z_Panzer::maxpanzerflaeche, squareMetre()),
     edit(21, "ROLL_GEWICHT_JEM2", &Z_Panzer::gewicht, kilogram()), check(23, "ROLL_BMODI_PANZER", &Z_Panzer::bmodipanzer)},
    list(6, Befehl::liste2, {3, 4, 5}));

std::vector<Z_ScreenList> Profile(Z_Pac_Model_Panzersystem &model, Z_Pac_Basis &pac) {
    // A row's data is the key for Find, so FillPanzerProfilItems has to put that key in each row.
    // A key that is not found counts as no end slat.
    const auto isEndstab = [&model](const Z_ListItem &row) {
        const Z_PanzerProfil *const profil = model.GetPanzerProfile().Find(row.GetData()->GetInt32Data());
        return profil && profil->IsEndstab();
    };
    Z_ScreenList list =
        ElementList<Z_Pac_PanzerProfil>(pac, model.GetPanzerProfile(), Befehl::liste2, "ROLL_PANZERPROFIL",
                                        {.id = 6,
                                         .columns = {{"ROLL_PROFILART", 150},
                                                     {"ROLL_KURZBEZEICHNUNG", 150},
                                                     {"ROLL_BEZEICHNUNG", 250},
                                                     {"ZST_VERWENDUNG", 150},
                                                     {"ROLL_MENGE_FORMEL", 250},
                                                     {"ROLL_LAENGENKORREKTUR", 100, &Formats().GetMillimeterFormat()}},
                                         .fill = [&model](Z_ListItemList &rows) { model.FillPanzerProfilItems(rows); },
                                         .titleKey = u"ROLL_PANZERPROFILE"_s,
                                         .remove = {.questionKey = "ROLL_QST_DELETE_PANZERPROFIL"}});
    // Removal is refused for the whole selection as soon as one row is an end slat: of three
    // selected rows with one end slat, none can go. Other commands pass. The command number is
    // copied into the callback, because the local list ends with this method.
    list.allows = [isEndstab, remove = list.remove.command](int command, const Z_ListItemList &selected) {
        return command != remove || std::ranges::none_of(selected, isEndstab);
    };
    return {list};
}

} // namespace

Z_Pac_Panzer::Z_Pac_Panzer(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
    : ElementDialog{runMode,
                    parent,
                    cursor,
                    {.panel = panel, .settings = {.window = "DLG_EDIT_PANZER", .lists = "PANZER"}, .lists = Profile}} {}
