#include "Sarvelin/choosers/Z_Pac_ChooseExtern.h"

#include "Sarvelin/frame/Befehle.h"

using namespace Panels;

namespace {

using Model = Z_Pac_Model_ChooserExtern;

const PanelTable basisPanel{"ROLLLADEN_CHOOSEREXTERN_BASISPAC", {split(100000, Qt::Vertical, {{2000}}, {{2100}})}};
const PanelTable selectionPanel{"ROLLLADEN_CHOOSEREXTERN_SELECTION",
                                {combo(5, "ROLL_HERSTELLER"), combo(7, "ROLL_ROLLLADENSYSTEM"), edit(3, "ROLL_FILTER"),
                                 button(2, "", command(Befehl::filtern))}};
const PanelTable listePanel{"ROLLLADEN_CHOOSEREXTERN_LISTE", {list(1)}};

class SelectionView : public ScreenView<Model> {
public:
    explicit SelectionView(Model &model) : ScreenView{model, selectionPanel} {}

    void InitWidgets() override {
        Z_ListItemList hersteller;
        GetModel().FillHerstellerItems(hersteller);
        GetComboBox(5)->SetItems(hersteller);
        if (GetModel().GetHersteller().isEmpty() && !hersteller.IsEmpty())
            GetModel().SetHersteller(hersteller.pElement(0)->GetColumnText(0));
        GetComboBox(5)->SelectText(GetModel().GetHersteller());
        GetComboBox(5)->SetReadOnly(!GetModel().IsHerstellerFree());
        const QString system = GetModel().GetSystemCaption();
        GetComboBox(7)->SetCaption(system);
        GetComboBox(7)->Show(!system.isEmpty());
        GetComboBox(7)->SetReadOnly(!GetModel().IsSystemFree());
        FillSysteme(GetModel().GetSystem());
    }
    void RegisterEvents() override {
        GetComboBox(5)->OnSelected([this] {
            GetModel().SetHersteller(GetComboBox(5)->GetSelectedText());
            FillSysteme({});
            ShowAll();
        });
        GetComboBox(7)->OnSelected([this] {
            GetModel().SetSystem(GetComboBox(7)->GetSelectedText());
            ShowAll();
        });
    }
    void InitFocus() override { GetEdit(3)->SetFocus(); }

    void Filter() {
        GetModel().SetFilter(GetEdit(3)->GetText().trimmed());
        GetModel().SetChanged(u"CHOEXT1"_s);
    }

private:
    // Without a wish the first one counts.
    void FillSysteme(QString wanted) {
        if (GetModel().GetSystemCaption().isEmpty()) return;
        Z_ListItemList systeme;
        GetModel().FillSystemItems(systeme);
        GetComboBox(7)->SetItems(systeme);
        if (wanted.isEmpty() && !systeme.IsEmpty()) wanted = systeme.pElement(0)->GetColumnText(0);
        GetModel().SetSystem(wanted);
        GetComboBox(7)->SelectText(wanted);
    }
    void ShowAll() {
        GetEdit(3)->SetText({});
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
    explicit ListeView(Model &model)
        : ScreenView{model,
                     listePanel,
                     {.lists = model.HasDrucktext() ? "CHOOSEREXTERN_LISTE_WITH_DRUCKTEXT" : "CHOOSEREXTERN_LISTE"}} {}
    void InitWidgets() override {
        GetListView(1)->SetMultiSelection(GetModel().IsMultiselection());
        GetListView(1)->SetRowsShown(18);
    }
};

class ListeCtrl : public ScreenCtrl<Z_Uc_ChooserExtern, ListeView> {
public:
    ListeCtrl(UseCase &useCase, View &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        Z_ScreenList &list = AddList({.id = 1, .columns = {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 400}}});
        if (GetModel().HasDrucktext()) list.columns.push_back({"ZST_DRUCKTEXT", 400});
        list.fill = [this](Z_ListItemList &rows) { GetModel().FillListItems(rows); };
        list.titleKey = GetModel().GetCaption();
        // Connections have an order of their own.
        constexpr int anschluesseOben = 14, anschluesseUnten = 15;
        list.sorted = GetModel().GetListenart() != anschluesseOben && GetModel().GetListenart() != anschluesseUnten;
        list.picks = true;
    }
    void DoAfterStart() override { GetView().GetListView(1)->SelectIndex(0); }

private:
    void Update(const IMvcMsg &message) override {
        Z_ListView &rows = *GetView().GetListView(1);
        if (message.Find(u"CHOEXT1"_s)) FillList(1), rows.SelectIndex(0);
        else if (message.Find(u"CHOEXT2"_s)) GetModel().Choose(rows.GetSelectedItems());
        else if (message.Find(u"CHOEXT3"_s)) rows.SetFocus();
    }
};

class Z_Pac_ChooseExtern_Selection : public ScreenPac<SelectionCtrl> {
public:
    using ScreenPac::ScreenPac;
};
class Z_Pac_ChooserExtern_Liste : public ScreenPac<ListeCtrl> {
public:
    using ScreenPac::ScreenPac;
};

} // namespace

Z_Pac_View_ChooseExtern_PacBasis::Z_Pac_View_ChooseExtern_PacBasis(Model &model)
    : ScreenView{model, basisPanel, {.window = "SPLITCHOOS_DLG", .lists = "SPLITCHOOS"}} {}

void Z_Pac_ChooseExtern_PacBasis::InitSubPacs() {
    AddSubPac<Z_Pac_ChooseExtern_Selection>(2000, Z_PacRunAsSubPac{});
    AddSubPac<Z_Pac_ChooserExtern_Liste>(2100, Z_PacRunAsSubPac{});
}
