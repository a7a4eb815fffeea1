// A view shows a model on a panel.
#pragma once

#include "host/module/Z_Model_Basis.h"
#include "host/screen/Panel.h"

class Z_Ctrl_Basis;
class Z_Dialog;
class Z_Pac_Basis;

// Where a screen keeps its looks, by user. Empty keys keep nothing.
struct Z_ScreenSettings {
    const char *section = "SARVELIN";
    const char *window = "";
    // The layouts of lists and grids.
    const char *lists = "";
    // Of the entry that holds their size; "SIZEOF_" and the key of the lists unless given.
    const char *listsSize = "";
};

class Z_View_Basis : public IObject, public Z_Observer {
public:
    explicit Z_View_Basis(Z_Model_Basis &model);
    ~Z_View_Basis() override;

    // Called in this order when the screen opens: its parts open before LoadUserSettings, and the unnamed message comes
    // after it. False shows nothing.
    virtual bool LoadPanel(Z_WidgetContainer &panel) = 0;
    virtual void InitWidgets() {}
    virtual void RegisterEvents() {}
    virtual void LoadUserSettings();
    virtual void ModelToView() {}
    virtual void InitFocus();

    // False keeps the dialog open, or the page on top.
    virtual bool ViewToModel() { return true; }
    virtual void SaveUserSettings();
    void Update(const IMvcMsg &) override {}

    Z_WidgetContainer &GetBaseWidget() const { return *panel_; }
    // Null when the panel has no such widget.
    template <class Widget> Widget *Get(int id) const { return panel_ ? panel_->Get<Widget>(id) : nullptr; }
    Z_Edit *GetEdit(int id) const { return Get<Z_Edit>(id); }
    Z_CheckBox *GetCheckBox(int id) const { return Get<Z_CheckBox>(id); }
    Z_ComboBox *GetComboBox(int id) const { return Get<Z_ComboBox>(id); }
    Z_Label *GetLabel(int id) const { return Get<Z_Label>(id); }
    Z_ChooseButton *GetChooseButton(int id) const { return Get<Z_ChooseButton>(id); }
    Z_ChooseEdit *GetChooseEdit(int id) const { return Get<Z_ChooseEdit>(id); }
    Z_PushButton *GetPushButton(int id) const { return Get<Z_PushButton>(id); }
    Z_PictureViewer *GetPictureViewer(int id) const { return Get<Z_PictureViewer>(id); }
    Z_TabContainer *GetTabContainer(int id) const { return Get<Z_TabContainer>(id); }
    Z_Grid *GetGrid(int id) const { return Get<Z_Grid>(id); }
    Z_ListView *GetListView(int id) const { return Get<Z_ListView>(id); }
    Z_TreeView *GetTreeView(int id) const { return Get<Z_TreeView>(id); }

protected:
    void SetSettings(const Z_ScreenSettings &settings) { settings_ = settings; }

private:
    friend Z_Ctrl_Basis;
    friend Z_Pac_Basis;
    QString GetSizeKey() const;
    // Null unless the view fills a dialog of its own.
    Z_Dialog *GetDialog() const;

    Z_Model_Basis &model_;
    Z_WidgetContainer *panel_ = nullptr;
    Z_ScreenSettings settings_;
};
