#include "Z_Pac_ListeRollladenSystemZuordnung.h"

#include "Z_Pac_RollladenSystemZuordnung.h"

using namespace Panels;

namespace {

const PanelTable panel{"ROLLLADENSYSTEM_ZUORDNUNGLISTE",
                       {group("ROLL_KASTENSYSTEME"), list(2, {{3, 1870}, {5, 1871}, {6, 1872}}),
                        group("ROLL_PANZERSYSTEME"), list(12, {{9, 1873}, {10, 1874}, {11, 1875}}),
                        group("ROLL_BEDIENSYSTEME"), list(18, {{15, 1876}, {16, 1877}, {17, 1878}})}};

struct Liste {
    Zuordnungsart art;
    int id, command;
    QString titleKey;
};
const Liste listen[]{{KastenSysteme, 2, 1870, u"ROLL_KASTENSYSTEME"_s},
                     {PanzerSysteme, 12, 1873, u"ROLL_PANZERSYSTEME"_s},
                     {BedienSysteme, 18, 1876, u"ROLL_BEDIENSYSTEME"_s}};

} // namespace

Z_Pac_View_ListeRollladenSystemZuordnung::Z_Pac_View_ListeRollladenSystemZuordnung(Model &model)
    : ScreenView{model, panel, {.lists = "LISTE_ROLLADENSYSTME_SYSTEMZUORDNUNG"}} {}

Z_Pac_Ctrl_ListeRollladenSystemZuordnung::Z_Pac_Ctrl_ListeRollladenSystemZuordnung(UseCase &useCase, View &view, Z_Pac_Basis &pac)
    : ScreenCtrl{useCase, view, pac} {
    for (const auto &[art, id, command, titleKey] : listen) {
        auto &cursor = GetModel().GetZuordnungen(art);
        AddList(ElementList<Z_Pac_RollladenSystemZuordnung>(
            pac, cursor, command, "ROLL_SYSTEMZUORDNUNG",
            {.id = id,
             .columns = {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 250}, {"ZST_STANDARD", 100}},
             .fill = [this, art, &cursor](Z_ListItemList &rows) { GetModel().FillZuordnungItems(art, *cursor.GetListe(), rows); },
             .titleKey = titleKey,
             .remove = {.questionKey = "ROLL_QST_DELETE_SYSTEME"}},
            art));
    }
}

void Z_Pac_Ctrl_ListeRollladenSystemZuordnung::Update(const IMvcMsg &) {
    for (const Liste &liste : listen) FillList(liste.id);
}
