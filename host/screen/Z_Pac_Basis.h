// The agent of a screen: it owns the view and the controller and opens them in a window, or on the panel of another
// screen. How to write a screen stands in Screen.h.
#pragma once

#include "host/module/Z_PacRunMode.h"
#include "host/screen/Z_Command.h"
#include "host/screen/Z_Ctrl_Basis.h"

class Z_MainPanel;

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
    // Takes the user to a field of this screen, ready to be written anew.
    void GoTo(Z_Widget &field);
    // To that of the short name.
    void GoToKey();

protected:
    // Of the main window: whose data are printed now.
    virtual QString GetPrintSubject() const { return {}; }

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
    // Since the dialog has opened, in its widgets or by the commands of its lists.
    bool HasChanges() const { return GetEntries() != opened_; }
    QString GetEntries() const;
    bool MayClose();
    void SaveUserSettings();

    // The pages that take part in OK, in their order, and then this screen.
    std::vector<Z_Pac_Basis *> GetConfirming();
    static void ShowPage(Z_Pac_Basis &page);
    // The user may leave a page when its widgets have been written to the model.
    void WatchPages();
    // False with an entry that is worse; the user is told and taken there.
    bool CheckEntries(IValidator::State worst);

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
    QString opened_;
    // What the lists have changed so far.
    int listChanges_ = 0;
};
