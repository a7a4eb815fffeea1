/*
 * Lets another module's user pick entries in a dialog of two parts, a selection above and a list
 * below. The parts don't call each other: they share the model of the use case and send messages
 * through it. CHOEXT1 makes the list fill itself again, CHOEXT2 makes it hand its selected rows to
 * the model, and CHOEXT3 gives it the focus. The outer pac sends the last two, the selection sends
 * the first.
 */
#include "Sarvelin/choosers/Z_Pac_ChooseExtern.h"

#include "Sarvelin/frame/Befehle.h"

using namespace Panels;

namespace {

using Model = Z_Pac_Model_ChooserExtern;

namespace Id {
// Numbers of the controls within their panels. Views and controllers must look them up by the same
// numbers as the panel tables.
constexpr int hersteller = 5, system = 7, filter = 3, liste = 1;
}

// 2000 and 2100 are the places for the two parts; InitSubPacs has to use the same numbers.
const PanelTable basisPanel{"ROLLLADEN_CHOOSEREXTERN_BASISPAC", {split(100000, Qt::Vertical, {{2000}}, {{2100}})}};
const PanelTable selectionPanel{"ROLLLADEN_CHOOSEREXTERN_SELECTION",
                                {combo(Id::hersteller, "ROLL_HERSTELLER"), combo(Id::system, "ROLL_ROLLLADENSYSTEM"),
                                 edit(Id::filter, "ROLL_FILTER"), button(2, "", command(Befehl::filtern))}};
const PanelTable listePanel{"ROLLLADEN_CHOOSEREXTERN_LISTE", {list(Id::liste)}};

class SelectionView : public ScreenView<Model> {
public:
    explicit SelectionView(Model &model) : ScreenView{model, selectionPanel} {}

    // Fills the boxes from the model, and fills gaps in the model from the boxes, so that
    // manufacturer and system are set when there is anything to choose from.
    void InitWidgets() override {
        Z_ListItemList hersteller;
        GetModel().FillHerstellerItems(hersteller);
        GetComboBox(Id::hersteller)->SetItems(hersteller);
        // Before SelectText, so that the box shows the same manufacturer as the model holds. One
        // that the caller named is kept.
        if (GetModel().GetHersteller().isEmpty() && !hersteller.IsEmpty())
            GetModel().SetHersteller(hersteller.pElement(0)->GetColumnText(0));
        GetComboBox(Id::hersteller)->SelectText(GetModel().GetHersteller());
        GetComboBox(Id::hersteller)->SetReadOnly(!GetModel().IsHerstellerFree());
        const QString system = GetModel().GetSystemCaption();
        GetComboBox(Id::system)->SetCaption(system);
        // An empty caption means that these entries don't depend on a system: the box is hidden,
        // and FillSysteme then leaves the model alone.
        GetComboBox(Id::system)->Show(!system.isEmpty());
        GetComboBox(Id::system)->SetReadOnly(!GetModel().IsSystemFree());
        FillSysteme(GetModel().GetSystem());
    }
    void RegisterEvents() override {
        GetComboBox(Id::hersteller)->OnSelected([this] {
            // The model needs the new manufacturer before FillSysteme asks it for the systems.
            GetModel().SetHersteller(GetComboBox(Id::hersteller)->GetSelectedText());
            // What the caller named stays, though this one may not have it.
            FillSysteme(GetModel().IsSystemFree() ? QString{} : GetModel().GetSystem());
            ShowAll();
        });
        GetComboBox(Id::system)->OnSelected([this] {
            GetModel().SetSystem(GetComboBox(Id::system)->GetSelectedText());
            ShowAll();
        });
    }
    void InitFocus() override { GetEdit(Id::filter)->SetFocus(); }

    void Filter() {
        // Blanks around the text don't count, so a filter of nothing but blanks is an empty one.
        GetModel().SetFilter(GetEdit(Id::filter)->GetText().trimmed());
        GetModel().SetChanged(u"CHOEXT1"_s);
    }

private:
    // Without a wish the first one counts.
    void FillSysteme(QString wanted) {
        if (GetModel().GetSystemCaption().isEmpty()) return;
        Z_ListItemList systeme;
        GetModel().FillSystemItems(systeme);
        GetComboBox(Id::system)->SetItems(systeme);
        // With the systems "A" and "B" and no wish, "A" is taken. A wish for "C" stays "C"
        // although it is not in the list. Without a wish and without systems the text stays empty.
        if (wanted.isEmpty() && !systeme.IsEmpty()) wanted = systeme.pElement(0)->GetColumnText(0);
        // Also needed when the user has touched nothing, as the list is filled by what the model
        // holds.
        GetModel().SetSystem(wanted);
        GetComboBox(Id::system)->SelectText(wanted);
    }
    void ShowAll() {
        GetEdit(Id::filter)->SetText({});
        GetModel().SetChanged(u"CHOEXT1"_s);
    }
};

class SelectionCtrl : public ScreenCtrl<Z_Uc_ChooserExtern, SelectionView> {
public:
    SelectionCtrl(UseCase &useCase, View &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        // Enter in the filter filters.
        for (const int id : {Befehl::filtern, Commands::takeRow}) AddCommand(id, [this] { GetView().Filter(); });
    }
};

class ListeView : public ScreenView<Model> {
public:
    // The list has one column more when there are print texts, so the two forms keep separate
    // layouts. ListeCtrl adds the column on the same condition, and the two must agree.
    explicit ListeView(Model &model)
        : ScreenView{model,
                     listePanel,
                     {.lists = model.HasDrucktext() ? "CHOOSEREXTERN_LISTE_WITH_DRUCKTEXT" : "CHOOSEREXTERN_LISTE"}} {}
    void InitWidgets() override {
        GetListView(Id::liste)->SetMultiSelection(GetModel().IsMultiselection());
        GetListView(Id::liste)->SetRowsShown(18);
    }
    // However the user had it in another list.
    void ModelToView() override {
        // Column 0 is the short name; -1 leaves the rows in the order in which the model fills
        // them.
        constexpr int ownOrder = -1, byKurzbez = 0;
        GetListView(Id::liste)->Sort(GetModel().HasOwnOrder() ? ownOrder : byKurzbez);
    }
};

class ListeCtrl : public ScreenCtrl<Z_Uc_ChooserExtern, ListeView> {
public:
    ListeCtrl(UseCase &useCase, View &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        // AddList returns the stored list, so what is set through the reference below still takes
        // effect on it.
        Z_ScreenList &list = AddList({.id = Id::liste, .columns = {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 400}}});
        if (GetModel().HasDrucktext()) list.columns.push_back({"ZST_DRUCKTEXT", 400});
        list.fill = [this](Z_ListItemList &rows) { GetModel().FillListItems(rows); };
        list.titleKey = GetModel().GetCaption();
        list.picks = true;
    }
    void DoAfterStart() override { GetView().GetListView(Id::liste)->SelectIndex(0); }

private:
    // Receives what the selection and the outer pac set as changed in the model. A message is
    // handled for the first of the three names it carries.
    void Update(const IMvcMsg &message) override {
        Z_ListView &rows = *GetView().GetListView(Id::liste);
        // After filling, the first row is selected again, so that OK has a row to take.
        if (message.Find(u"CHOEXT1"_s)) FillList(Id::liste), rows.SelectIndex(0);
        else if (message.Find(u"CHOEXT2"_s)) GetModel().Choose(rows.GetSelectedItems());
        else if (message.Find(u"CHOEXT3"_s)) rows.SetFocus();
    }
};

class Z_Pac_ChooseExtern_Selection : public ScreenPac<SelectionCtrl> {
    using ScreenPac::ScreenPac;
};
class Z_Pac_ChooserExtern_Liste : public ScreenPac<ListeCtrl> {
    using ScreenPac::ScreenPac;
};

} // namespace

// The window and the division between the parts are stored under keys of their own, apart from the
// layout of the list.
Z_Pac_View_ChooseExtern_PacBasis::Z_Pac_View_ChooseExtern_PacBasis(Model &model)
    : ScreenView{model, basisPanel, {.window = "SPLITCHOOS_DLG", .lists = "SPLITCHOOS"}} {}

void Z_Pac_ChooseExtern_PacBasis::InitSubPacs() {
    AddSubPac<Z_Pac_ChooseExtern_Selection>(2000, Z_PacRunAsSubPac{});
    AddSubPac<Z_Pac_ChooserExtern_Liste>(2100, Z_PacRunAsSubPac{});
}
