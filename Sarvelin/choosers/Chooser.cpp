/*
 * Builds the dialog that the pick lists share: a panel with one list, from which a single row is
 * taken. The controller fills in what such lists have in common, and on OK the view copies the
 * selected row into the Chooser, where the caller reads it after the dialog has closed.
 */
#include "Sarvelin/choosers/Chooser.h"

#include "host/screen/Screen.h"

namespace {

constexpr int liste = 1;

const PanelTable panel{"ROLLLADEN_CHOOSER_PROFILE", {Panels::list(liste)}};

class ChooserView : public ScreenView<Z_Model_Basis> {
public:
    ChooserView(Z_Model_Basis &model, const Z_ScreenSettings &settings, Z_ListItem &selected)
        : ScreenView{model, panel, settings}, selected_{selected} {}
    void InitWidgets() override {
        GetListView(liste)->SetMultiSelection(false);
        GetListView(liste)->SetRowsShown(18);
    }
    bool ViewToModel() override {
        const Z_ListItemList rows = GetListView(liste)->GetSelectedItems();
        // A copy, so that the row outlives the list. With no row selected an empty item replaces
        // whatever was there before.
        selected_ = rows.Anzahl() == 1 ? *rows.pElement(0) : Z_ListItem{};
        return true;
    }

private:
    Z_ListItem &selected_;
};

class ChooserCtrl : public Z_Ctrl_Basis {
public:
    ChooserCtrl(Z_View_Basis &view, Z_Pac_Basis &pac, Z_ScreenList list, bool sorted) : Z_Ctrl_Basis{view, pac}, view_{view} {
        list.id = liste;
        list.picks = true;
        list.sorted = sorted;
        // A list without a title can't be printed; of the choosers, those that want it set
        // titleKey.
        list.printable = !list.titleKey.isEmpty();
        AddList(std::move(list));
    }
    void DoAfterStart() override {
        if (ZGetPickedValue()) view_.GetListView(liste)->SelectPicked();
        // Another module asks.
        else view_.GetListView(liste)->SelectIndex(0);
    }

private:
    Z_View_Basis &view_;
};

} // namespace

Chooser::Chooser(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Z_Model_Basis &model, const Z_ScreenSettings &settings,
                 Z_ScreenList list, bool sorted)
    : Z_Pac_Basis{runMode, parent} {
    // The view holds a reference to selected_, and the controller one to the view, so the view is
    // made first.
    auto view = std::make_unique<ChooserView>(model, settings, selected_);
    auto ctrl = std::make_unique<ChooserCtrl>(*view, *this, std::move(list), sorted);
    SetParts(std::move(view), std::move(ctrl));
}
