/*
 * Turns a command id from a key, a menu or a button into a call on the screen that should act on
 * it. GetRound builds the order in which screens are asked, and both IsEnabled and Emit walk it,
 * so what is shown and what is run follow the same order. Actions made by CreateAction register
 * themselves as followers, and UpdateStates renews them when the event loop is about to wait. A
 * command must be registered before an action can be made for it.
 */
#include "host/screen/Z_Command.h"

#include "host/base/Z_Resource.h"
#include "host/module/Z_Settings.h"
#include "host/screen/Z_Dialog.h"
#include "host/screen/Z_MainPanel.h"
#include "host/screen/Z_Pac_Basis.h"
#include "host/widgets/AltKeys.h"
#include "host/widgets/Z_Picture.h"

#include <QAbstractEventDispatcher>
#include <QAction>
#include <QApplication>
#include <QKeyEvent>
#include <QMenu>

namespace {

struct Key {
    int command;
    QKeySequence keys;
};

// Read both ways: ZEmitForKey finds the command of a key, CreateAction the key of a command. A
// screen's own command has no entry here and gets its key through its generic field.
const std::vector<Key> &Keys() {
    // clang-format off
    static const std::vector<Key> keys{{Commands::remove, Qt::Key_Delete},
                                       {Commands::create, Qt::Key_Insert},
                                       {Commands::edit, Qt::Key_F2},
                                       {Commands::refresh, Qt::Key_F5},
                                       {Commands::duplicate, Qt::CTRL | Qt::Key_D},
                                       {Commands::print, Qt::CTRL | Qt::Key_P}};
    // clang-format on
    return keys;
}

// The screen that the user works in.
Z_Pac_Basis *FocusedPac() {
    // When the focus is in no panel, the active modal dialog stands in for it. Null is left when
    // there is none; GetRound then starts from the main screen, except for the generic commands.
    const auto *const widget = Z_WidgetContainer::GetWidgetWithFocusFromFocusManager();
    if (widget && widget->GetPanel()) return widget->GetPanel()->GetPac();
    auto *const dialog = dynamic_cast<Z_Dialog *>(QApplication::activeModalWidget());
    return dialog ? &dialog->GetPac() : nullptr;
}

} // namespace

QString Z_Command::GetText() const { return ZGetText(textKey); }

// The function is kept, not its answer: the edit mode can end while a dialog is open, and each
// call has to notice.
Z_CommandManager::Z_CommandManager() : isEditMode_{[] { return ZGetVeskUserManager().IsEditMode(); }} {
    Register({{Commands::help, "ZST_HILFE", "HELP", 0, Z_Command::Always | Z_Command::Looks},
              {Commands::closeWindow, "ZST_SCHLIESSEN", "", 0, Z_Command::Always | Z_Command::Looks},
              {Commands::remove, "ZST_LOESCHEN", "DELETE", 0, Z_Command::Always},
              {Commands::create, "ZST_NEU", "NEW", 0, Z_Command::Always},
              {Commands::edit, "ZST_BEARBEITEN", "EDIT", 0, Z_Command::Always | Z_Command::Looks},
              {Commands::duplicate, "ZST_DUPLIZIEREN", "DUPLICATE", 0, Z_Command::Always},
              {Commands::refresh, "ZST_AKTUALISIEREN", "", 0, Z_Command::Looks},
              {Commands::print, "ZST_DRUCKEN", "PRINT", 0, Z_Command::Looks},
              {Commands::emptyPick, "ZST_LEEREN"},
              {Commands::takeRow, "ZST_UEBERNEHMEN", "", 0, Z_Command::Always}});
}

Z_CommandManager &ZGetActiveCommandManager() {
    static Z_CommandManager manager;
    return manager;
}

void Z_CommandManager::Register(std::initializer_list<Z_Command> commands) {
    for (const Z_Command &command : commands) {
        // An entry that is already there stays, so place is the old command or the new one.
        // Registering 1200 again with the same text key overwrites the rest, the checked state
        // included; with another text key it throws before the old entry is touched.
        Z_Command &place = commands_.try_emplace(command.id, command).first->second;
        if (qstrcmp(place.textKey, command.textKey) != 0)
            throw std::logic_error{"two commands have the id " + std::to_string(command.id)};
        place = command;
    }
}

Z_Command *Z_CommandManager::Find(int id) {
    const auto found = commands_.find(id);
    return found == commands_.end() ? nullptr : &found->second;
}

std::vector<Z_Pac_Basis *> Z_CommandManager::GetRound(int id, Z_Pac_Basis *origin) const {
    std::vector<Z_Pac_Basis *> round;
    Z_Pac_Basis *pac = origin ? origin : FocusedPac();
    Z_Pac_Basis *window = pac;
    // Stops at the first screen that is a window, so a command from a dialog does not climb to the
    // screen that opened it.
    for (; pac; pac = pac->IsWindow() ? nullptr : pac->GetParent()) {
        round.push_back(pac);
        window = pac;
    }
    // A key pressed in the tree never reaches a list.
    constexpr int generic[]{Commands::remove, Commands::create, Commands::edit, Commands::duplicate, Commands::takeRow};
    if (std::ranges::count(generic, id)) return round;
    if (!window) window = Z_Pac_Basis::GetMainPac();
    if (window)
        window->ForEachInWindow([&](Z_Pac_Basis &other) {
            if (std::ranges::find(round, &other) == round.end()) round.push_back(&other);
        });
    return round;
}

bool Z_CommandManager::IsEnabled(int id, Z_Pac_Basis *origin) const {
    const auto found = commands_.find(id);
    if (found == commands_.end()) return false;
    const auto round = GetRound(id, origin);
    // Comes before the Always trait, so a screen can forbid even those commands. Only the first of
    // the round is asked for this.
    if (!round.empty() && !round.front()->Allows(id)) return false;
    if (found->second.traits & Z_Command::Always) return true;
    try {
        // An empty answer passes the question on; a plain false ends it, even if a later screen
        // would say yes.
        for (Z_Pac_Basis *const pac : round)
            if (const auto enabled = pac->UpdateCommand(id)) return *enabled;
        return false;
    } catch (...) {
        // This is asked all the time, so it reports nothing: whoever tries the command is told.
        return true;
    }
}

bool Z_CommandManager::Emit(int id, Z_Pac_Basis *origin) {
    return ZGuarded([&] {
        if (!IsEnabled(id, origin)) return false;
        const auto round = GetRound(id, origin);
        for (Z_Pac_Basis *const pac : round)
            if (pac->OnCommand(id)) return true;
        // The round of takeRow holds just the screen and its parents, so back() is the outermost
        // one reached, whose OK is pressed when none of them took the command.
        return id == Commands::takeRow && !round.empty() && round.back()->PressOK();
    });
}

void Z_CommandManager::Follow(QObject *target, std::function<void()> update) {
    if (followers_.empty())
        QObject::connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::aboutToBlock, qApp,
                         [this] { UpdateStates(); });
    followers_.push_back({target, std::move(update)});
}

// A null origin stays null, so the focus is looked up at each update and press. A given one is
// held as a plain pointer, so that screen has to outlive the action.
QAction *Z_CommandManager::CreateAction(int id, QObject *parent, Z_Pac_Basis *origin) {
    const Z_Command *const command = Find(id);
    if (!command) return nullptr;
    auto *const action = new QAction{ZGetIcon(QString::fromLatin1(command->picture)), command->GetText(), parent};
    // Shown only: the list or tree with the focus takes the key.
    const int generic = command->generic ? command->generic : id;
    // Command 1200 with the generic command create is looked up as 50041 and shows Ins.
    const auto key = std::ranges::find(Keys(), generic, &Key::command);
    if (key != Keys().end() && qobject_cast<QMenu *>(parent)) action->setShortcut(key->keys);
    action->setShortcutContext(Qt::WidgetShortcut);
    const auto update = [this, id, origin, action] {
        const Z_Command &state = commands_[id];
        action->setEnabled(IsEnabled(id, origin));
        action->setCheckable(state.checked.has_value());
        action->setChecked(state.checked.value_or(false));
    };
    update();
    QObject::connect(action, &QAction::triggered, action, [this, id, origin, update] {
        // A press changes the state only when the command does.
        update();
        Emit(id, origin);
    });
    Follow(action, update);
    return action;
}

void Z_CommandManager::UpdateStates() {
    std::erase_if(followers_, [](const Follower &follower) { return !follower.target; });
    // What lies under a modal window, also that of a running job, is left alone.
    const QWidget *const modal = QApplication::activeModalWidget();
    // Walks a copy, for an update may add followers and move the elements of the original. The
    // target is tested again below, since an earlier update may have deleted it.
    for (const Follower &follower : std::vector{followers_}) {
        const auto *const widget = qobject_cast<QWidget *>(follower.target);
        const QWidget *const window = widget ? widget->window() : ZGetMainPanel();
        if (follower.target && (!modal || modal == window)) follower.update();
    }
}

bool ZEmitForKey(const QKeyEvent &event, Z_Pac_Basis *origin) {
    // Without the keypad flag, Del on the number pad equals the Del of the table.
    const QKeySequence pressed{event.keyCombination().key() | (event.modifiers() & ~Qt::KeypadModifier)};
    const auto found = std::ranges::find(Keys(), pressed, &Key::keys);
    if (found == Keys().end()) return false;
    // The key counts as taken even when the command was refused, so the caller does not use it for
    // something else.
    ZGetActiveCommandManager().Emit(found->command, origin);
    return true;
}

void ZShowMenu(const std::vector<int> &commands, Z_Pac_Basis *origin, const QPoint &place) {
    QMenu menu;
    for (const int command : commands) {
        if (command == 0) menu.addSeparator();
        else if (auto *const action = ZGetActiveCommandManager().CreateAction(command, &menu, origin)) menu.addAction(action);
    }
    ZGiveAltKeys(menu);
    menu.exec(place);
}
