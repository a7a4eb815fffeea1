/*
 * Lets the user assign one system of a given kind to the roller-shutter system. The kind, art,
 * selects the caption, the rows of the chooser and the lookup of the texts. Picking, emptying and
 * loading all end in ShowSystem, so that id, short name and description change together.
 */
#include "Sarvelin/screens/rollladen/Z_Pac_RollladenSystemZuordnung.h"

#include "Sarvelin/choosers/Choosers.h"

using namespace Panels;

namespace {

namespace Id {
constexpr int system = 2, bezeichnung = 4;
}

// The description is bound to no member: it belongs to the assigned system, and ShowSystem fills
// it.
const Panel<Z_SystemZuordnung> panel{"ROLLLADENSYSTEM_ZUORDNUNG",
                                     {pick(Id::system, "ROLL_KASTENSYSTEM", &Z_SystemZuordnung::system),
                                      edit(Id::bezeichnung, "ROLL_BEZEICHNUNG", readOnly),
                                      check(6, "ZST_STANDARD", &Z_SystemZuordnung::standard)}};

} // namespace

// The cursor must stand on an entry, since the view takes a reference to it for its whole life.
Z_Pac_View_RollladenSystemZuordnung::Z_Pac_View_RollladenSystemZuordnung(Model &model,
                                                                         EntryCursor<Z_SystemZuordnungListe> &cursor,
                                                                         Zuordnungsart systeme)
    : EditView{model, panel, {.window = "ROLLLADEN_SYSTEMZUORDNUNG"}}, art{systeme}, zuordnung_{*cursor.GetCurrent()} {}

void Z_Pac_View_RollladenSystemZuordnung::InitWidgets() {
    // Indexed by art, so the order must be that of Zuordnungsart. The caption in the panel is
    // replaced by the one found here.
    static const QString arten[]{u"ROLL_KASTENSYSTEM"_s, u"ROLL_PANZERSYSTEM"_s, u"ROLL_BEDIENSYSTEM"_s};
    GetChooseButton(Id::system)->SetCaption(ZGetText(arten[art]));
}

void Z_Pac_View_RollladenSystemZuordnung::RegisterEvents() {
    GetChooseButton(Id::system)->OnPicked([this] {
        const auto row = Choose<Z_Pac_ChooserSysteme>(u"ROLL_CHOOSE_SYSTEM"_s, GetBaseWidget().GetPac(), int(art));
        if (row) ShowSystem(row->GetZid());
    });
    // Emptying takes the same way with an empty id, so the description is looked up anew, too.
    GetChooseButton(Id::system)->OnEmptied([this] { ShowSystem({}); });
}

void Z_Pac_View_RollladenSystemZuordnung::ModelToView() {
    EditView::ModelToView();
    // The base class knows only the bound members; the texts of the system have to be looked up
    // afterwards.
    ShowSystem(GetObject().system);
}

void Z_Pac_View_RollladenSystemZuordnung::ShowSystem(Z_ID system) {
    QString kurzbez, bezeichnung;
    GetModel().GetZuordnungSystemTexte(system, art, kurzbez, bezeichnung);
    // The function ignores the id and returns the name just found, so it must be replaced with
    // every new system, and before SetData sets the id.
    GetChooseButton(Id::system)->SetNames([kurzbez](Z_ID) { return kurzbez; });
    GetChooseButton(Id::system)->SetData(system);
    GetEdit(Id::bezeichnung)->SetText(bezeichnung);
}

// An assigned system may be gone.
bool Z_Pac_Ctrl_RollladenSystemZuordnung::ValidateData() {
    // The texts are not used here. Only the result counts, which tells whether the system can
    // still be found.
    QString kurzbez, bezeichnung;
    return GetModel().GetZuordnungSystemTexte(GetView().GetObject().system, GetView().art, kurzbez, bezeichnung) ||
           Refuse(u"ROLL_MSG_SELECT_SYSTEM_FIRST"_s);
}
