/*
 * Shows the top and bottom connections of a system as two lists on one page. Each list works on
 * its own cursor in the model, through which its rows are filled and its edit dialog finds the
 * entry.
 */
#include "Sarvelin/screens/rollladen/Z_Pac_ListeRollladenSystemAnschluesse.h"

#include "Sarvelin/screens/rollladen/Z_Pac_RollladenAnschluss.h"

using namespace Panels;

namespace {

// The list ids 2 and 12 and the command sets return in MakeLists and must agree with it; separate
// sets keep the buttons of the two lists apart.
const PanelTable panel{"ROLLLADENSYSTEM_ANSCHLUSSLISTE",
                       {group("ROLL_ANSCHLUESSE_OBEN"), list(2, Befehl::liste1, {3, 5, 6}), group("ROLL_ANSCHLUESSE_UNTEN"),
                        list(12, Befehl::liste2, {9, 10, 11})}};

// The cursor is captured by reference and asked for its list at each filling, so it must outlive
// the screen. A local copy would dangle.
template <class List> Z_ScreenList Anschluesse(int id, const EntryCursor<List> &cursor, const QString &titleKey) {
    return {
        .id = id,
        .columns = {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 250}},
        .fill = [&cursor](Z_ListItemList &rows) { Z_Pac_Model_Rollladensystem::FillAnschlussItems(*cursor.GetListe(), rows); },
        .titleKey = titleKey,
        .remove = {.questionKey = "ROLL_QST_DELETE_ANSCHLUESSE"}};
}

std::vector<Z_ScreenList> MakeLists(Z_Pac_Model_Rollladensystem &model, Z_Pac_Basis &pac) {
    auto &oben = model.GetAnschluesseOben();
    auto &unten = model.GetAnschluesseUnten();
    return {ElementList<Z_Pac_RollladenAnschlussOben>(pac, oben, Befehl::liste1, "ROLL_ANSCHLUSSOBEN",
                                                      Anschluesse(2, oben, u"ROLL_ANSCHLUESSE_OBEN"_s)),
            ElementList<Z_Pac_RollladenAnschlussUnten>(pac, unten, Befehl::liste2, "ROLL_ANSCHLUSSUNTEN",
                                                       Anschluesse(12, unten, u"ROLL_ANSCHLUESSE_UNTEN"_s))};
}

} // namespace

Z_Pac_ListeRollladenSystemAnschluesse::Z_Pac_ListeRollladenSystemAnschluesse(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : ListenSeite{runMode, parent, {panel, {.lists = "LISTE_ROLLADENSYSTME_ANSCHLUESSE"}, MakeLists}} {}
