/*
 * Turns the lists that a screen describes in tables into working commands, and runs them along
 * with those added by hand. InitLists sets up each list widget and, through AddListCommands,
 * stores a handler and a rule for each command in its table. RunCommand looks an id up among them;
 * a generic one that was not added goes to the active list's own command. After a change the
 * handlers raise listChanges_ and fill the list anew. They hold references into the tables, so a
 * table must stay as it is once InitLists has run.
 */
#include "host/screen/Z_Pac_Basis.h"

#include "host/base/Z_Resource.h"
#include "host/screen/StandardDialogs.h"

namespace {

QString Key(const char *key) { return QString::fromLatin1(key); }

// One row by its texts, more of them by their number.
QString Name(const Z_ListItemList &rows) {
    if (rows.Anzahl() != 1) return EvaluateString(ZGetText(u"ZST_ANZAHL_EINTRAEGE"_s), QString::number(rows.Anzahl()));
    // Empty texts are dropped, so "A" and an empty second column give "A" without a comma.
    QStringList texts{rows.pElement(0)->GetColumnText(0), rows.pElement(0)->GetColumnText(1)};
    texts.removeAll(QString{});
    return texts.join(u", "_s);
}

} // namespace

Z_Ctrl_Basis::Z_Ctrl_Basis(Z_View_Basis &view, Z_Pac_Basis &pac) : view_{view}, pac_{pac} { view.model_.AddObserver(this); }

// The view has to outlive its controller, which still reaches the model through it here.
Z_Ctrl_Basis::~Z_Ctrl_Basis() { view_.model_.RemoveObserver(this); }

void Z_Ctrl_Basis::AddCommand(int id, std::function<void()> run, std::function<std::optional<bool>()> enabled) {
    // Ids are not compared: when one is added twice, the lookups find the first and the second is
    // never run.
    commands_.push_back({id, std::move(enabled), std::move(run)});
}

std::optional<bool> Z_Ctrl_Basis::UpdateCommand(int id) const {
    const auto found = std::ranges::find(commands_, id, &Command::id);
    // A generic id that was not added gets no answer here. It still reaches RunCommand, because
    // remove, create, edit and duplicate are registered as Always and need no screen to enable
    // them.
    if (found == commands_.end()) return {};
    return found->enabled ? found->enabled() : true;
}

bool Z_Ctrl_Basis::RunCommand(int id) {
    const auto found = std::ranges::find(commands_, id, &Command::id);
    if (found == commands_.end()) return RunGenericCommand(id);
    if (!UpdateCommand(id).has_value()) return false;
    // A copy, for a handler may close the screen.
    const auto run = found->run;
    run();
    return true;
}

bool Z_Ctrl_Basis::RunGenericCommand(int id) {
    const Z_ScreenList *const list = GetActiveList();
    if (!list) return false;
    const int command = id == Commands::remove      ? list->remove.command
                        : id == Commands::create    ? list->create.command
                        : id == Commands::edit      ? list->edit.command
                        : id == Commands::duplicate ? list->duplicate.command
                                                    : 0;
    if (command) DelegateCommandTo(command);
    // True even when the rule refused: Del in a list with nothing selected ends here and is not
    // passed on to the list of a parent screen.
    return command != 0;
}

const QString &Z_Ctrl_Basis::GetMessageCaption() const {
    return messageCaption_.isEmpty() ? pac_.GetRunMode().captionKey : messageCaption_;
}

bool Z_Ctrl_Basis::Refuse(const QString &textKey, int field) const {
    // Without a widget for the field only the message comes. The fixed false lets a check end with
    // return Refuse(...).
    if (auto *const widget = view_.Get<Z_Widget>(field)) pac_.GoTo(*widget);
    ZRefuse(textKey, GetMessageCaption());
    return false;
}

void Z_Ctrl_Basis::DelegateCommandTo(int id) {
    // An id that was not added counts as refused, as with a list whose widget is missing. The rule
    // has to be tested here, for RunCommand does not stop at one that says false.
    if (pac_.Allows(id) && UpdateCommand(id).value_or(false)) RunCommand(id);
}

void Z_Ctrl_Basis::InitLists() {
    for (const Z_ScreenList &list : lists_) {
        auto *const widget = view_.GetListView(list.id);
        if (!widget) continue;
        for (const auto &column : list.columns) widget->AddColumn(ZGetText(column.key), column.width, column.format);
        widget->SetPictures(list.pictures);
        if (list.sorted) widget->Sort(0);
        widget->OnContextMenu([this, &list](const QPoint &place) { ShowMenu(list, place); });
        if (const int activate = list.picks ? Commands::takeRow : list.edit.command)
            widget->OnActivated([this, activate] { ZGetActiveCommandManager().Emit(activate, &pac_); });
        AddListCommands(list);
    }
    // One print command serves all lists, and the focus decides at each call which is meant. With
    // at least one list GetActiveList is never null, so both handlers may dereference it.
    if (!lists_.empty())
        AddCommand(
            Commands::print, [this] { Print(*GetActiveList()); }, [this] { return GetActiveList()->printable; });
    // In the main window everything is read anew.
    if (!lists_.empty() && pac_.IsWindow())
        AddCommand(Commands::refresh, [this] {
            for (const Z_ScreenList &list : lists_) Refill(list);
        });
}

void Z_Ctrl_Basis::AddListCommands(const Z_ScreenList &list) {
    Z_ListView *const widget = view_.GetListView(list.id);
    const auto add = [this, &list, widget](int id, Z_Rows rows, bool editMode, std::function<void()> run) {
        if (!id) return;
        AddCommand(id, std::move(run), [&list, widget, id, rows, editMode] {
            if (editMode && !ZGetActiveCommandManager().IsEditMode()) return false;
            const int selected = rows == Z_Rows::Any ? 0 : widget->GetSelectedCount();
            // With three rows selected, Some fits and One does not. The list's own rule is asked
            // only when the number fits, so for One and Some it can count on a row.
            const bool fits = rows == Z_Rows::Any || (rows == Z_Rows::One ? selected == 1 : selected > 0);
            return fits && (!list.allows || list.allows(id, widget->GetSelectedItems()));
        });
    };
    const auto onSelected = [this, &list, widget](const Z_ScreenList::Edit &command) {
        // Element 0 exists because these commands are added with Z_Rows::One; with another setting
        // the selection could be empty.
        return [this, &list, widget, &command] {
            const bool editMode = ZGetActiveCommandManager().IsEditMode();
            if (command.run(*widget->GetSelectedItems().pElement(0))) FillAndSelectCurrent(list);
            // It has ended under the dialog: somebody else may have been faster.
            else if (editMode != ZGetActiveCommandManager().IsEditMode()) Refill(list);
        };
    };
    add(list.create.command, Z_Rows::Any, list.editMode, [this, &list] {
        if (list.create.run()) FillAndSelectCurrent(list);
    });
    // Outside the edit mode the dialog opens to look at only.
    add(list.edit.command, Z_Rows::One, false, onSelected(list.edit));
    add(list.duplicate.command, Z_Rows::One, list.editMode, onSelected(list.duplicate));
    add(list.remove.command, Z_Rows::Some, list.editMode, [this, &list] { Remove(list); });
    for (const auto &other : list.others) {
        add(other.command, other.rows, list.editMode && !other.always, [this, &list, &other, widget] {
            if (!other.run(widget->GetSelectedItems())) return;
            ++pac_.listChanges_;
            Refill(list);
        });
    }
}

const Z_ScreenList *Z_Ctrl_Basis::GetActiveList() const {
    const auto focused = std::ranges::find_if(lists_, [this](const Z_ScreenList &list) {
        auto *const widget = view_.GetListView(list.id);
        return widget && widget->HasFocus();
    });
    if (focused != lists_.end()) return &*focused;
    return lists_.empty() ? nullptr : &lists_.front();
}

void Z_Ctrl_Basis::Update(const IMvcMsg &message) {
    for (const Z_ScreenList &list : lists_)
        if (!list.message.isEmpty() && message.Find(list.message)) Refill(list);
}

void Z_Ctrl_Basis::FillList(int id) {
    const auto found = std::ranges::find(lists_, id, &Z_ScreenList::id);
    if (found != lists_.end()) Fill(*found);
}

void Z_Ctrl_Basis::Fill(const Z_ScreenList &list) {
    auto *const widget = view_.GetListView(list.id);
    if (!widget || !list.fill) return;
    // Without its rows the screen is still of use.
    const auto rows = ZGuarded([&] {
        // Filled from the start, so that an empty optional means a failed read and not a list
        // without rows.
        std::optional<Z_ListItemList> all{std::in_place};
        list.fill(*all);
        return all;
    });
    widget->SetReadable(rows.has_value());
    widget->SetItems(rows ? *rows : Z_ListItemList{});
    // The place in the table is also the column's number in the widget, since InitLists adds them
    // in this order.
    for (int i = 0; i < int(list.columns.size()); ++i)
        if (const auto &shown = list.columns[size_t(i)].shown) widget->ShowColumn(i, shown());
}

void Z_Ctrl_Basis::Refill(const Z_ScreenList &list) {
    auto *const widget = view_.GetListView(list.id);
    if (!widget) return;
    // Has to be read before Fill, which replaces the items.
    const Z_ListItemList selected = widget->GetSelectedItems();
    Fill(list);
    widget->SelectItems(selected);
}

void Z_Ctrl_Basis::FillAndSelectCurrent(const Z_ScreenList &list) {
    // Z_Dialog::done adds this count to the parent screen's when a dialog without OK closes.
    ++pac_.listChanges_;
    Fill(list);
    auto &widget = *view_.GetListView(list.id);
    if (list.current) widget.SelectData(list.current());
    // The keyboard goes on there, with the next new one too.
    widget.SetFocus();
}

void Z_Ctrl_Basis::Remove(const Z_ScreenList &list) {
    auto &widget = *view_.GetListView(list.id);
    // Rows and place are taken before anything is deleted, for after Fill the selection no longer
    // tells them.
    const Z_ListItemList rows = widget.GetSelectedItems();
    const int place = widget.GetSelectedIndex();
    const QString &captionKey = list.remove.captionKey.isEmpty() ? list.titleKey : list.remove.captionKey;
    if (*list.remove.questionKey) {
        QStringList subject{Name(rows), list.remove.consequence ? list.remove.consequence(rows) : QString{}};
        subject.removeAll(QString{});
        if (!ZAsk(Key(list.remove.questionKey), captionKey, subject.join(u'\n'))) return;
    }
    list.remove.run(rows);
    ++pac_.listChanges_;
    Fill(list);
    // The keyboard goes on where it was, also behind a click on a button that is grey now.
    widget.SetFocus();
    // With five rows and the last one deleted, min(4, 3) selects the new last row; from the
    // middle, the row that moved up is selected. An empty list gives -1.
    widget.SelectIndex(std::min(place, widget.GetItemCount() - 1));
}

void Z_Ctrl_Basis::Print(const Z_ScreenList &list) {
    Z_Report report;
    const Z_Pac_Basis *const mainPac = Z_Pac_Basis::GetMainPac();
    QStringList heading{mainPac ? mainPac->GetPrintSubject() : QString{},
                        QLocale{}.toString(QDate::currentDate(), QLocale::ShortFormat)};
    heading.removeAll(QString{});
    report.AddLine(heading.join(u", "_s));
    view_.GetListView(list.id)->WriteReport(report);
    Z_ReportViewer::ViewReport(report, ZGetText(list.titleKey));
}

void Z_Ctrl_Basis::ShowMenu(const Z_ScreenList &list, const QPoint &place) {
    std::vector<int> commands = list.menu;
    if (commands.empty()) {
        commands = {list.create.command, list.edit.command, list.remove.command, list.duplicate.command};
        // Must come before print is added, whose 0 is meant as a line. With only 1200 to create
        // and 1201 to edit, {1200, 1201, 0, 0} shrinks to {1200, 1201}, and a printable list then
        // adds 0 and print.
        std::erase(commands, 0);
        for (const auto &other : list.others) commands.push_back(other.command);
        if (list.printable) commands.insert(commands.end(), {0, Commands::print});
    }
    ZShowMenu(commands, &pac_, place);
}
