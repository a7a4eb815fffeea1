// What a user can have done: commands have a text, a picture and a key everywhere the same, while the screen they come
// from decides whether they may run and what they do. Ids are fixed.
//
//     ZGetActiveCommandManager().Register({{1200, "ROLL_BEFEHL_NEU", "NEW", Commands::create}});
#pragma once

#include "host/base/Z_LStringW.h"

#include <QKeySequence>
#include <QPointer>

#include <functional>
#include <map>
#include <optional>
#include <vector>

class QAction;
class QPoint;
class Z_Pac_Basis;

struct Z_Command {
    int id = 0;
    const char *textKey = "";
    const char *picture = "";
    // The generic command that screens pass on to this one: menus show its key.
    int generic = 0;
    enum Trait {
        // Runs without being asked for; of all others the screens decide.
        Always = 1,
        // Only shows something, so that read-only dialogs run it.
        Looks = 2
    };
    int traits = 0;
    // Set for commands that show a state.
    std::optional<bool> checked;

    QString GetText() const;
    void SetCheck(bool on) { checked = on; }
};

namespace Commands {
// Passed on by each screen to its own commands.
inline constexpr int remove = 50040, create = 50041, edit = 50042, duplicate = 50043;
inline constexpr int refresh = 50044, print = 50450, emptyPick = 50312, takeRow = 52563, closeWindow = 52510, help = 32;
} // namespace Commands

class Z_CommandManager {
public:
    Z_CommandManager();

    // The same ones may come again, as when a module is loaded anew.
    void Register(std::initializer_list<Z_Command> commands);
    // Null when nobody registered it.
    Z_Command *Find(int id);

    // The screen a command comes from is asked first, then its parents, then the other visible ones of its window;
    // null stands for the screen with the focus. Nobody is asked twice, and the first that answers ends the round.
    bool IsEnabled(int id, Z_Pac_Basis *origin) const;
    // Runs an enabled command; false when it was not or nobody answered.
    bool Emit(int id, Z_Pac_Basis *origin = nullptr);

    // Whether data may be changed; by default this user holds the edit mode.
    bool IsEditMode() const { return isEditMode_(); }
    void SetEditModeTest(std::function<bool()> isEditMode) { isEditMode_ = std::move(isEditMode); }

    // Buttons, menus and tool bars follow the state: the update runs whenever the program waits for its user.
    void Follow(QObject *target, std::function<void()> update);
    // For menus and tool bars; the screen with the focus is asked first unless an origin is given.
    QAction *CreateAction(int id, QObject *parent, Z_Pac_Basis *origin = nullptr);
    void UpdateStates();

private:
    // Who is asked, in this order.
    std::vector<Z_Pac_Basis *> GetRound(int id, Z_Pac_Basis *origin) const;

    struct Follower {
        QPointer<QObject> target;
        std::function<void()> update;
    };

    std::map<int, Z_Command> commands_;
    std::vector<Follower> followers_;
    std::function<bool()> isEditMode_;
};

Z_CommandManager &ZGetActiveCommandManager();

class QKeyEvent;

// The keys of lists and trees: Del, Ins, F2, F5, Ctrl+D and Ctrl+P. False for any other.
bool ZEmitForKey(const QKeyEvent &event, Z_Pac_Basis *origin);

// A context menu of commands, with 0 for a line. Unknown ones are left out.
void ZShowMenu(const std::vector<int> &commands, Z_Pac_Basis *origin, const QPoint &place);
