// The screen pattern: an agent owns a view, which shows a model on a panel, and a controller, which checks, stores and
// runs commands. How to write a screen stands in Screen.h.
#pragma once

#include "Panel.h"
#include "Z_Command.h"
#include "Z_Model_Basis.h"

class Z_Ctrl_Basis;
class Z_Dialog;
class Z_MainPanel;
class Z_Pac_Basis;

// Where a screen runs. The key is that of the dialog's caption.
struct Z_PacRunMode {
    enum Kind { Main, Part, Page, Dialog, ReadOnlyDialog, CloseDialog };
    Kind kind = Main;
    QString captionKey;
};
// The main window itself, or a screen in one of its panels.
struct Z_PacRunAsMainPac : Z_PacRunMode {
    Z_PacRunAsMainPac() : Z_PacRunMode{Main, {}} {}
};
// A part of another screen that takes no part in its OK.
struct Z_PacRunAsSubPac : Z_PacRunMode {
    Z_PacRunAsSubPac() : Z_PacRunMode{Part, {}} {}
};
// A page of a dialog: it takes part in OK.
struct Z_PacRunAsDlgSubPac : Z_PacRunMode {
    Z_PacRunAsDlgSubPac() : Z_PacRunMode{Page, {}} {}
};
// Modal, with OK and Cancel.
struct Z_PacRunAsDlg : Z_PacRunMode {
    explicit Z_PacRunAsDlg(QString key) : Z_PacRunMode{Dialog, std::move(key)} {}
};
// Only to look at: nothing can be written, and of all commands those run that show something.
struct Z_PacRunAsReadOnlyDlg : Z_PacRunMode {
    explicit Z_PacRunAsReadOnlyDlg(QString key) : Z_PacRunMode{ReadOnlyDialog, std::move(key)} {}
};
// Everything works, and there is nothing to confirm.
struct Z_PacRunAsCloseDlg : Z_PacRunMode {
    explicit Z_PacRunAsCloseDlg(QString key) : Z_PacRunMode{CloseDialog, std::move(key)} {}
};

// Where a screen keeps its looks, by user. Empty keys keep nothing.
struct Z_ScreenSettings {
    const char *section = "SARVELIN";
    const char *window = "";
    const char *lists = "";
    // Of the entry that holds the size of the lists' layouts; "SIZEOF_" and the key of the lists unless given.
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
    Z_PrintTextEdit *GetMultilanguageRTF(int id) const { return Get<Z_PrintTextEdit>(id); }
    Z_ProgressBar *GetProgressBar(int id) const { return Get<Z_ProgressBar>(id); }
    Z_TabContainer *GetTabContainer(int id) const { return Get<Z_TabContainer>(id); }
    Z_Grid *GetGrid(int id) const { return Get<Z_Grid>(id); }
    Z_ListView *GetListView(int id) const { return Get<Z_ListView>(id); }
    Z_TreeView *GetTreeView(int id) const { return Get<Z_TreeView>(id); }

protected:
    void SetSettings(const Z_ScreenSettings &settings) { settings_ = settings; }

private:
    friend Z_Ctrl_Basis;
    friend Z_Pac_Basis;
    std::vector<Z_ListView *> GetLists() const;
    QString GetSizeKey() const;

    Z_Model_Basis &model_;
    Z_WidgetContainer *panel_ = nullptr;
    Z_ScreenSettings settings_;
};

// Which rows of a list a command needs.
enum class Z_Rows { Any, One, Some };

// A list with what a user can do with its rows. After a change it is filled anew, and the row that the model calls
// current is selected. What is left out is not offered.
struct Z_ScreenList {
    struct Column {
        const char *key;
        int width = 100;
        const Z_NumberFormat *format = nullptr;
    };
    // Answers whether something has changed.
    struct Create {
        int command = 0;
        std::function<bool()> run;
    };
    struct Edit {
        int command = 0;
        std::function<bool(const Z_ListItem &row)> run;
    };
    struct Remove {
        int command = 0;
        const char *questionKey = "";
        std::function<void(const Z_ListItemList &rows)> run;
    };
    // Further commands; true fills the list anew and keeps the selection.
    struct Other {
        int command = 0;
        Z_Rows rows = Z_Rows::Some;
        std::function<bool(const Z_ListItemList &rows)> run;
        // Also outside the edit mode.
        bool always = false;
    };

    int id = 0;
    std::vector<Column> columns;
    std::function<void(Z_ListItemList &rows)> fill;
    // Caption of the question before rows are deleted, and title of the printed list.
    QString titleKey;
    // Fills the list when it comes; without one the list is filled when the screen opens.
    QString message;
    // By the first column.
    bool sorted = false;
    // Creating, deleting, duplicating and the other commands need the edit mode.
    bool editMode = false;
    std::function<Z_ListItemData()> current;

    Create create;
    Edit edit;
    Edit duplicate;
    Remove remove;
    std::vector<Other> others;
    bool printable = true;
    // Double click and Enter take the row and close the dialog.
    bool picks = false;
    // The context menu: commands, and 0 for a line. By default all of them, as they stand here.
    std::vector<int> menu;
};

class Z_Ctrl_Basis : public IObject, private Z_Observer {
public:
    Z_Ctrl_Basis(Z_View_Basis &view, Z_Pac_Basis &pac);
    ~Z_Ctrl_Basis() override;

    // Reads the model only; the widgets have been written to it. Says what is wrong and answers false.
    virtual bool ValidateData() { return true; }
    // Stores; false keeps the dialog open.
    virtual bool OnOK() { return true; }
    virtual void DoAfterStart() {}
    // Before the main window closes; false keeps it open.
    virtual bool DoBeforeStop() { return true; }

    // Runs another command of this screen, by that command's own rule.
    void DelegateCommandTo(int id);
    void FillList(int id);

protected:
    // Without a rule it can always run. A rule that answers nothing leaves the command to the other screens.
    void AddCommand(int id, std::function<void()> run, std::function<std::optional<bool>()> enabled = {});
    Z_ScreenList &AddList(Z_ScreenList list) { return lists_.emplace_back(std::move(list)); }
    Z_Pac_Basis &GetPac() const { return pac_; }

private:
    friend Z_Pac_Basis;
    struct Command {
        int id;
        std::function<std::optional<bool>()> enabled;
        std::function<void()> run;
    };

    void InitLists();
    std::optional<bool> UpdateCommand(int id) const;
    bool RunCommand(int id);
    // Passes a generic command on to the list that it means.
    bool RunGenericCommand(int id);
    void Update(const IMvcMsg &message) override;

    // The focused one, else the first; null without lists.
    const Z_ScreenList *GetActiveList() const;
    void AddListCommands(const Z_ScreenList &list);
    void Fill(const Z_ScreenList &list);
    void FillAndSelectCurrent(const Z_ScreenList &list);
    void Remove(const Z_ScreenList &list);
    void Print(const Z_ScreenList &list);
    void ShowMenu(const Z_ScreenList &list, const QPoint &place);

    Z_View_Basis &view_;
    Z_Pac_Basis &pac_;
    std::vector<Command> commands_;
    std::list<Z_ScreenList> lists_;
};

class Z_Pac_Basis : public IObject {
public:
    Z_Pac_Basis(Z_PacRunMode runMode, Z_Pac_Basis *parent);
    ~Z_Pac_Basis() override;
    Z_Pac_Basis(const Z_Pac_Basis &) = delete;

    // Opens the screen. A dialog is modal and answers true only after an accepted OK; until the agent goes, its view can
    // still be asked. The main window answers at once.
    bool Start();

    const Z_PacRunMode &GetRunMode() const { return runMode_; }
    bool IsReadOnly() const;
    Z_Pac_Basis *GetParent() const { return parent_; }

protected:
    // Makes the screens that stand on this one's panel.
    virtual void InitSubPacs() {}
    template <class Pac, class... Args> void AddSubPac(int panel, const Z_PacRunMode &runMode, Args &&...args) {
        parts_.push_back({panel, std::make_unique<Pac>(runMode, this, std::forward<Args>(args)...)});
    }

    void SetParts(std::unique_ptr<Z_View_Basis> view, std::unique_ptr<Z_Ctrl_Basis> ctrl);

private:
    friend Z_CommandManager;
    friend Z_Ctrl_Basis;
    friend Z_Dialog;
    friend Z_MainPanel;
    struct SubPac {
        int panel;
        std::unique_ptr<Z_Pac_Basis> pac;
    };

    bool Open(Z_WidgetContainer &panel);
    bool RunDialog();
    bool RunMainWindow();
    // What OK does; false keeps the dialog open.
    bool Confirm();
    bool PressOK();
    bool MayClose();
    void SaveUserSettings();

    // The pages that take part in OK, in their order, and then this screen.
    std::vector<Z_Pac_Basis *> GetConfirming();
    static void ShowPage(Z_Pac_Basis &page);
    // The user may leave a page when its widgets have been written to the model.
    void WatchPages();
    bool IsPageOn(const SubPac &part) const;
    bool IsComplete();

    static Z_Pac_Basis *GetMainPac();
    bool IsWindow() const { return !parent_ || runMode_.kind >= Z_PacRunMode::Dialog; }
    void ForEachInWindow(const std::function<void(Z_Pac_Basis &)> &visit);
    // Read-only dialogs run only what shows something.
    bool Allows(int command) const;
    std::optional<bool> UpdateCommand(int id);
    bool OnCommand(int id);

    Z_PacRunMode runMode_;
    Z_Pac_Basis *parent_;
    std::unique_ptr<Z_View_Basis> view_;
    std::unique_ptr<Z_Ctrl_Basis> ctrl_;
    std::vector<SubPac> parts_;
    std::unique_ptr<QWidget> window_;
};
