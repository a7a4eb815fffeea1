/*
 * Lists the reinforcement tables of a profile and edits one of them. Each table has a number and a
 * fixed set of rows, each with a length limit and the reinforcement up to it. The dialog's panel
 * is generated from the size of that row array, and the number is checked before a table is
 * accepted.
 */
#include "Sarvelin/screens/profile/Z_Pac_ListeProfilVstTabellen.h"

#include "Sarvelin/screens/Picks.h"

using namespace Panels;

namespace {

using Tabelle = Z_VstTabellen;
using View = Dialog<Z_Uc_Profile, Tabelle>::View;

// Limits both the number of a table and how many there can be: unique numbers from 1 to 9 leave
// room for nine. The variant dialog has its own limit of 9 for the same number.
constexpr int hoechsteNr = 9;
constexpr size_t anzahlZeilen = std::tuple_size_v<decltype(Tabelle::zeilen)>;

// The field of a row's length; the profile stands beside it.
constexpr int GetGrenze(size_t zeile) { return 9 + 2 * int(zeile); }

const PanelTable listenPanel{"ROLLLADEN_PROFIL_VERSTTABELLENLISTE", {list(2, Befehl::liste1, {5, 4, 6})}};

std::vector<Panel<Tabelle>::Item> MakeLines() {
    std::vector<Panel<Tabelle>::Item> lines{edit(4, "ROLL_VERSTTABELLENNR", &Tabelle::nr, whole(1, hoechsteNr)),
                                            edit(3, "ROLL_BEZEICHNUNG", &Tabelle::bezeichnung, limit(100)),
                                            heads({"ROLL_BIS_LAENGE", "ROLL_VERSTAERKUNGSPROFIL"})};
    for (size_t zeile = 0; zeile < anzahlZeilen; ++zeile) {
        // Each row takes two widget numbers: row 0 has 9 and 10, row 1 has 11 and 12. The numbers
        // 3 and 4 above stay clear of them.
        const int id = GetGrenze(zeile);
        // The accessor must return a reference, so that the field can write to the row as well as
        // read it. The row index is captured by value, since the loop variable changes.
        lines.push_back(edit(
            id, "", [zeile](auto &tabelle) -> auto & { return tabelle.zeilen[zeile].bis; }, millimetre()));
        lines.push_back(pick(
            id + 1, "", [zeile](auto &tabelle) -> auto & { return tabelle.zeilen[zeile].verstaerkung; },
            profil(Z_Pac_ListeProfilChooser::Verstaerkungsprofile), beside));
    }
    return lines;
}

const Panel<Tabelle> panel{"ROLLLADEN_PROFIL_VERSTTABELLE", MakeLines()};

// A new table is empty.
void ShowNeue(View &view) {
    // Only the widgets are emptied, to hide the zeros of a new entry; the entry itself is not
    // changed.
    if (!view.GetModel().GetVstTabellen().IsNew()) return;
    view.GetEdit(4)->SetText({});
    for (size_t zeile = 0; zeile < anzahlZeilen; ++zeile) view.GetEdit(GetGrenze(zeile))->SetText({});
}

const char *FindFault(View &view) {
    // A missing number is reported first, so the test for uniqueness sees only numbers from 1 up.
    if (view.GetObject().nr < 1) return "ZST_MSG_LEEREINGABENICHTERLAUBT";
    return view.GetModel().IsVstTabelleNrUnique() ? "" : "ROLL_MSG_VSTTABELLENNR_VORHANDEN";
}

std::vector<Z_ScreenList> MakeLists(Z_Pac_Model_Profile &model, Z_Pac_Basis &pac) {
    // The cursor is captured by the rule that blocks the command for a new table: with eight
    // tables it is open, with nine it is closed.
    auto &cursor = model.GetVstTabellen();
    return {ElementList<Z_Pac_VstTabelleEdit>(
        pac, cursor, Befehl::liste1, "ROLL_PROFIL_VSTTABELLE",
        {.id = 2,
         .columns = {{"ROLL_VERSTTABELLENNR", 150}, {"ROLL_BEZEICHNUNG", 250}},
         .fill = [&model](Z_ListItemList &rows) { model.FillVstTabelleItems(rows); },
         .titleKey = u"ROLL_VSTTABELLEN"_s,
         .sorted = true,
         .remove = {.questionKey = "ROLL_QST_DELETE_VSTTABELLE"},
         .allows = [&cursor](int command,
                             auto &) { return command != Befehl::liste1.neu || cursor.GetListe()->Anzahl() < hoechsteNr; }})};
}

} // namespace

Z_Pac_VstTabelleEdit::Z_Pac_VstTabelleEdit(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
    : ElementDialog{runMode,
                    parent,
                    cursor,
                    {.panel = panel,
                     .settings = {.section = "SARVEL", .window = "VSTTABELLE_EDIT"},
                     .show = ShowNeue,
                     .fault = FindFault}} {}

Z_Pac_ListeProfilVstTabellen::Z_Pac_ListeProfilVstTabellen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : ListenSeite{runMode, parent, {listenPanel, {.lists = "LISTE_PROFILVSTTABELLEN"}, MakeLists}} {}
