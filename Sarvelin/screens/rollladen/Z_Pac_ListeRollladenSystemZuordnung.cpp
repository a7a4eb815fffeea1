/*
 * Shows three lists of assigned systems on one page, for boxes, curtains and operation. They
 * differ only in the values of a table, from which MakeLists builds them in a loop; the kind of
 * assignment selects the cursor in the model and goes along to the edit dialog.
 */
#include "Sarvelin/screens/rollladen/Z_Pac_ListeRollladenSystemZuordnung.h"

#include "Sarvelin/screens/rollladen/Z_Pac_RollladenSystemZuordnung.h"

using namespace Panels;

namespace {

const PanelTable panel{"ROLLLADENSYSTEM_ZUORDNUNGLISTE",
                       {group("ROLL_KASTENSYSTEME"), list(2, Befehl::liste1, {3, 5, 6}), group("ROLL_PANZERSYSTEME"),
                        list(12, Befehl::liste2, {9, 10, 11}), group("ROLL_BEDIENSYSTEME"),
                        list(18, Befehl::liste3, {15, 16, 17})}};

// Id and command set must match a list line in the panel above: 12 goes with Befehl::liste2, for
// example.
struct Liste {
    Zuordnungsart art;
    int id;
    Befehl::Liste befehle;
    QString titleKey;
};
const Liste listen[]{{KastenSysteme, 2, Befehl::liste1, u"ROLL_KASTENSYSTEME"_s},
                     {PanzerSysteme, 12, Befehl::liste2, u"ROLL_PANZERSYSTEME"_s},
                     {BedienSysteme, 18, Befehl::liste3, u"ROLL_BEDIENSYSTEME"_s}};

// Another material reference empties the lists.
std::vector<Z_ScreenList> MakeLists(Z_Pac_Model_Rollladensystem &model, Z_Pac_Basis &pac) {
    std::vector<Z_ScreenList> lists;
    for (const auto &[art, id, befehle, titleKey] : listen) {
        // A reference to the model's cursor. The lambda below captures it by reference and so
        // refers to that cursor itself, which remains valid after this pass of the loop; a copy
        // made here would not.
        auto &cursor = model.GetZuordnungen(art);
        lists.push_back(ElementList<Z_Pac_RollladenSystemZuordnung>(
            pac, cursor, befehle, "ROLL_SYSTEMZUORDNUNG",
            {.id = id,
             .columns = {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 250}, {"ZST_STANDARD", 100}},
             .fill = [&model, art, &cursor](Z_ListItemList &rows) { model.FillZuordnungItems(art, *cursor.GetListe(), rows); },
             .titleKey = titleKey,
             .message = u"RESET_SYS"_s,
             .remove = {.questionKey = "ROLL_QST_DELETE_SYSTEME"}},
            art));
    }
    return lists;
}

} // namespace

Z_Pac_ListeRollladenSystemZuordnung::Z_Pac_ListeRollladenSystemZuordnung(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : ListenSeite{runMode, parent, {panel, {.lists = "LISTE_ROLLADENSYSTME_SYSTEMZUORDNUNG"}, MakeLists}} {}
