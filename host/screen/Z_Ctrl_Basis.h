// A controller says what is wrong with the entries of its screen, stores them and runs the screen's commands, those of
// its lists as a table tells it.
#pragma once

#include "host/screen/Z_View_Basis.h"

// Which rows of a list a command needs.
enum class Z_Rows { Any, One, Some };

// A list with what a user can do with its rows. After a change it is filled anew, and the row that the model calls
// current is selected. What is left out is not offered.
struct Z_ScreenList {
    struct Column {
        const char *key;
        int width = 100;
        const Z_NumberFormat *format = nullptr;
        // For a column that comes and goes: asked whenever the list is filled.
        std::function<bool()> shown = {};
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
        // Without one the rows go at once.
        const char *questionKey = "";
        std::function<void(const Z_ListItemList &rows)> run;
        // Caption of the question; by default the list's title.
        QString captionKey = {};
        // What else goes with the rows, in a sentence.
        std::function<QString(const Z_ListItemList &rows)> consequence = {};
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
    // Keys of the pictures that rows name by their place.
    QStringList pictures;
    std::function<void(Z_ListItemList &rows)> fill;
    // Title of the printed list, and caption of the question before rows are deleted.
    QString titleKey;
    // Fills the list anew when it comes. In the main window the selection tree sends the first one; every other list is
    // filled when its screen opens.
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
    // What else a command needs, besides enough selected rows.
    std::function<bool(int command, const Z_ListItemList &selected)> allows;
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
    // Of what is said about the entries; by default the caption of the dialog.
    void SetMessageCaption(const char *key) { messageCaption_ = QString::fromLatin1(key); }
    const QString &GetMessageCaption() const;
    // Tells what is wrong, by its key and under that caption, and answers false. The user stands in the field that it is
    // about.
    bool Refuse(const QString &textKey, int field = 0) const;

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
    // The rows that are still there stay selected.
    void Refill(const Z_ScreenList &list);
    void Remove(const Z_ScreenList &list);
    void Print(const Z_ScreenList &list);
    void ShowMenu(const Z_ScreenList &list, const QPoint &place);

    Z_View_Basis &view_;
    Z_Pac_Basis &pac_;
    std::vector<Command> commands_;
    std::list<Z_ScreenList> lists_;
    QString messageCaption_;
};
