#include "Z_Pac_Basis.h"

#include "Z_Dialog.h"
#include "Z_MainPanel.h"
#include "Z_MessageBox.h"
#include "Z_UserScript.h"
#include "module/Z_Resource.h"
#include "module/Z_Settings.h"

namespace {

Z_Pac_Basis *mainPac = nullptr;

QString Key(const char *key) { return QString::fromLatin1(key); }

} // namespace

// ---- View

Z_View_Basis::Z_View_Basis(Z_Model_Basis &model) : model_{model} { model.AddObserver(this); }

Z_View_Basis::~Z_View_Basis() { model_.RemoveObserver(this); }

std::vector<Z_ListView *> Z_View_Basis::GetLists() const {
    std::vector<Z_ListView *> lists;
    for (Z_Widget *const widget : panel_->GetOrder())
        if (auto *const list = dynamic_cast<Z_ListView *>(widget)) lists.push_back(list);
    return lists;
}

void Z_View_Basis::LoadUserSettings() {
    const auto &settings = ZGetSettings().GetUserSetting();
    const QString section = Key(settings_.section);
    Z_Archive archive;
    if (*settings_.window) {
        if (!settings.Read(section, Key(settings_.window), archive)) return;
        QRect place;
        archive.Load(place);
        if (auto *const dialog = dynamic_cast<Z_Dialog *>(panel_->window()); dialog && !archive.HasFailed()) ZSetVisibleRect(*dialog, place);
    }
    if (!*settings_.lists || !settings.Read(section, GetSizeKey(), archive)) return;
    const int size = archive.LoadInt32();
    if (!settings.Read(section, Key(settings_.lists), archive) || archive.GetBufferSize() != size) return;
    for (Z_ListView *const list : GetLists()) list->LoadLayout(archive);
}

void Z_View_Basis::SaveUserSettings() {
    auto &settings = ZGetSettings().GetUserSetting();
    const QString section = Key(settings_.section);
    if (auto *const dialog = dynamic_cast<Z_Dialog *>(panel_->window()); dialog && *settings_.window) {
        Z_Archive archive;
        archive.Store(dialog->geometry());
        settings.Write(section, Key(settings_.window), archive);
    }
    if (!*settings_.lists) return;
    Z_Archive layouts, size;
    for (const Z_ListView *const list : GetLists()) list->StoreLayout(layouts);
    size.StoreInt32(layouts.GetBufferSize());
    settings.Write(section, GetSizeKey(), size);
    settings.Write(section, Key(settings_.lists), layouts);
}

QString Z_View_Basis::GetSizeKey() const {
    return *settings_.listsSize ? Key(settings_.listsSize) : u"SIZEOF_"_s + Key(settings_.lists);
}

void Z_View_Basis::InitFocus() {
    for (Z_Widget *const widget : panel_->GetOrder()) {
        QWidget &qWidget = widget->GetQWidget();
        const bool takesInput = qWidget.focusPolicy() & Qt::TabFocus || qWidget.focusProxy();
        const bool holdsOthers = dynamic_cast<Z_TabContainer *>(widget) || dynamic_cast<Z_PushButton *>(widget);
        if (takesInput && !holdsOthers && qWidget.isEnabled()) return widget->SetFocus();
    }
}

// ---- Controller

Z_Ctrl_Basis::Z_Ctrl_Basis(Z_View_Basis &view, Z_Pac_Basis &pac) : view_{view}, pac_{pac} { view.model_.AddObserver(this); }

Z_Ctrl_Basis::~Z_Ctrl_Basis() { view_.model_.RemoveObserver(this); }

void Z_Ctrl_Basis::AddCommand(int id, std::function<void()> run, std::function<std::optional<bool>()> enabled) {
    commands_.push_back({id, std::move(enabled), std::move(run)});
}

std::optional<bool> Z_Ctrl_Basis::UpdateCommand(int id) const {
    const auto found = std::ranges::find(commands_, id, &Command::id);
    if (found == commands_.end()) return {};
    return found->enabled ? found->enabled() : true;
}

bool Z_Ctrl_Basis::RunCommand(int id) {
    const auto found = std::ranges::find(commands_, id, &Command::id);
    if (found == commands_.end()) return RunGenericCommand(id);
    if (!UpdateCommand(id)) return false;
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
    return command != 0;
}

void Z_Ctrl_Basis::DelegateCommandTo(int id) {
    if (pac_.Allows(id) && UpdateCommand(id).value_or(false)) RunCommand(id);
}

void Z_Ctrl_Basis::InitLists() {
    for (const Z_ScreenList &list : lists_) {
        auto *const widget = view_.GetListView(list.id);
        if (!widget) continue;
        for (const auto &[key, width, format] : list.columns) widget->AddColumn(ZGetText(Key(key)), width, format);
        if (list.sorted) widget->Sort(0);
        widget->OnContextMenu([this, &list](const QPoint &place) { ShowMenu(list, place); });
        if (const int activate = list.picks ? Commands::takeRow : list.edit.command)
            widget->OnActivated([this, activate] { ZGetActiveCommandManager().Emit(activate, &pac_); });
        AddListCommands(list);
    }
    if (!lists_.empty())
        AddCommand(Commands::print, [this] { Print(*GetActiveList()); }, [this] { return GetActiveList()->printable; });
}

void Z_Ctrl_Basis::AddListCommands(const Z_ScreenList &list) {
    Z_ListView *const widget = view_.GetListView(list.id);
    const auto rule = [widget](Z_Rows rows, bool editMode) {
        return [widget, rows, editMode] {
            if (editMode && !ZGetActiveCommandManager().IsEditMode()) return false;
            const int selected = rows == Z_Rows::Any ? 0 : widget->GetSelectedCount();
            return rows == Z_Rows::Any || (rows == Z_Rows::One ? selected == 1 : selected > 0);
        };
    };
    const auto onSelected = [this, &list, widget](const Z_ScreenList::Edit &command) {
        return [this, &list, widget, &command] {
            if (command.run(*widget->GetSelectedItems().pElement(0))) FillAndSelectCurrent(list);
        };
    };
    if (list.create.command)
        AddCommand(list.create.command, [this, &list] { if (list.create.run()) FillAndSelectCurrent(list); },
                   rule(Z_Rows::Any, list.editMode));
    // Outside the edit mode the dialog opens to look at only.
    if (list.edit.command) AddCommand(list.edit.command, onSelected(list.edit), rule(Z_Rows::One, false));
    if (list.duplicate.command) AddCommand(list.duplicate.command, onSelected(list.duplicate), rule(Z_Rows::One, list.editMode));
    if (list.remove.command) AddCommand(list.remove.command, [this, &list] { Remove(list); }, rule(Z_Rows::Some, list.editMode));
    for (const auto &other : list.others) {
        const auto run = [this, &list, &other, widget] {
            const Z_ListItemList selected = widget->GetSelectedItems();
            if (!other.run(selected)) return;
            Fill(list);
            widget->SelectItems(selected);
        };
        AddCommand(other.command, run, rule(other.rows, list.editMode && !other.always));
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
        if (!list.message.isEmpty() && message.Find(list.message)) Fill(list);
}

void Z_Ctrl_Basis::FillList(int id) {
    const auto found = std::ranges::find(lists_, id, &Z_ScreenList::id);
    if (found != lists_.end()) Fill(*found);
}

void Z_Ctrl_Basis::Fill(const Z_ScreenList &list) {
    auto *const widget = view_.GetListView(list.id);
    if (!widget || !list.fill) return;
    Z_ListItemList rows;
    list.fill(rows);
    widget->SetItems(rows);
}

void Z_Ctrl_Basis::FillAndSelectCurrent(const Z_ScreenList &list) {
    Fill(list);
    if (list.current) view_.GetListView(list.id)->SelectData(list.current());
}

void Z_Ctrl_Basis::Remove(const Z_ScreenList &list) {
    const Z_ListItemList rows = view_.GetListView(list.id)->GetSelectedItems();
    if (!ZAsk(Key(list.remove.questionKey), list.titleKey)) return;
    list.remove.run(rows);
    Fill(list);
}

void Z_Ctrl_Basis::Print(const Z_ScreenList &list) {
    Z_Report report;
    view_.GetListView(list.id)->WriteReport(report);
    Z_ReportViewer::ViewReport(report, ZGetText(list.titleKey));
}

void Z_Ctrl_Basis::ShowMenu(const Z_ScreenList &list, const QPoint &place) {
    std::vector<int> commands = list.menu;
    if (commands.empty()) {
        commands = {list.create.command, list.edit.command, list.remove.command, list.duplicate.command};
        std::erase(commands, 0);
        for (const auto &other : list.others) commands.push_back(other.command);
        if (list.printable) commands.insert(commands.end(), {0, Commands::print});
    }
    ZShowMenu(commands, &pac_, place);
}

// ---- Agent

Z_Pac_Basis::Z_Pac_Basis(Z_PacRunMode runMode, Z_Pac_Basis *parent) : runMode_{std::move(runMode)}, parent_{parent} {
    if (!parent && runMode_.kind == Z_PacRunMode::Main) mainPac = this;
}

Z_Pac_Basis::~Z_Pac_Basis() {
    // Widgets call their screens: they go first.
    if (window_) ZOnScreenThread([this] { window_.reset(); });
    parts_.clear();
    if (mainPac == this) mainPac = nullptr;
}

Z_Pac_Basis *Z_Pac_Basis::GetMainPac() { return mainPac; }

void Z_Pac_Basis::SetParts(std::unique_ptr<Z_View_Basis> view, std::unique_ptr<Z_Ctrl_Basis> ctrl) {
    view_ = std::move(view);
    ctrl_ = std::move(ctrl);
}

bool Z_Pac_Basis::IsReadOnly() const {
    if (runMode_.kind == Z_PacRunMode::Page || runMode_.kind == Z_PacRunMode::Part) return parent_ && parent_->IsReadOnly();
    return runMode_.kind == Z_PacRunMode::ReadOnlyDialog;
}

bool Z_Pac_Basis::Start() {
    if (!ZHasScreen() || !view_) return false;
    bool started = false;
    ZOnScreenThread([&] { started = runMode_.kind >= Z_PacRunMode::Dialog ? RunDialog() : RunMainWindow(); });
    return started;
}

bool Z_Pac_Basis::RunMainWindow() {
    auto window = std::make_unique<Z_MainPanel>(*this);
    Z_MainPanel &panel = *window;
    window_ = std::move(window);
    if (!Open(panel.GetContainer())) return false;
    panel.show();
    return true;
}

bool Z_Pac_Basis::RunDialog() {
    auto window = std::make_unique<Z_Dialog>(*this);
    Z_Dialog &dialog = *window;
    window_ = std::move(window);
    return Open(dialog.GetContainer()) && ZRunModal(dialog);
}

bool Z_Pac_Basis::Open(Z_WidgetContainer &panel) {
    if (!view_) return false;
    panel.SetPac(this);
    view_->panel_ = &panel;
    if (!view_->LoadPanel(panel)) return false;
    view_->InitWidgets();
    ctrl_->InitLists();
    view_->RegisterEvents();
    InitSubPacs();
    for (const SubPac &part : parts_) {
        auto *const place = panel.GetPanel(part.panel);
        if (!place || !part.pac->Open(*place)) return false;
    }
    view_->LoadUserSettings();
    view_->Update(IMvcMsg{});
    view_->ModelToView();
    for (const Z_ScreenList &list : ctrl_->lists_)
        if (list.message.isEmpty()) ctrl_->Fill(list);
    if (IsReadOnly())
        for (Z_Widget *const widget : panel.GetOrder())
            if (widget->GetId() < Z_Dialog::ok) widget->SetReadOnly(true);
    WatchPages();
    // Pages that are not on top leave the focus to the one that is.
    if (panel.isVisibleTo(panel.window())) view_->InitFocus();
    ctrl_->DoAfterStart();
    return true;
}

bool Z_Pac_Basis::IsPageOn(const SubPac &part) const {
    const auto *const place = view_->GetBaseWidget().GetPanel(part.panel);
    for (const QWidget *parent = place; parent; parent = parent->parentWidget())
        if (const auto *const tabs = dynamic_cast<const QTabWidget *>(parent)) return tabs->isTabVisible(tabs->indexOf(place));
    return true;
}

std::vector<Z_Pac_Basis *> Z_Pac_Basis::GetConfirming() {
    std::vector<Z_Pac_Basis *> screens;
    for (const SubPac &part : parts_)
        if (part.pac->runMode_.kind == Z_PacRunMode::Page && IsPageOn(part)) screens.push_back(part.pac.get());
    screens.push_back(this);
    return screens;
}

bool Z_Pac_Basis::Confirm() {
    const auto screens = GetConfirming();
    const auto all = [&](auto step) {
        const auto refusing = std::ranges::find_if_not(screens, step);
        if (refusing != screens.end()) ShowPage(**refusing);
        return refusing == screens.end();
    };
    return all([](Z_Pac_Basis *pac) { return pac->view_->ViewToModel(); }) &&
           all([](Z_Pac_Basis *pac) { return pac->ctrl_->ValidateData(); }) && all([](Z_Pac_Basis *pac) { return pac->IsComplete(); }) &&
           all([](Z_Pac_Basis *pac) { return pac->ctrl_->OnOK(); });
}

void Z_Pac_Basis::ShowPage(Z_Pac_Basis &page) {
    QWidget &place = page.view_->GetBaseWidget();
    for (QWidget *parent = place.parentWidget(); parent; parent = parent->parentWidget())
        if (auto *const tabs = dynamic_cast<Z_TabContainer *>(parent)) return tabs->SetCurrentPage(tabs->indexOf(&place) + 1);
}

void Z_Pac_Basis::WatchPages() {
    for (Z_Widget *const widget : view_->GetBaseWidget().GetOrder()) {
        auto *const tabs = dynamic_cast<Z_TabContainer *>(widget);
        if (tabs) tabs->OnLeaving([](QWidget &page) {
            Z_Pac_Basis *const pac = dynamic_cast<Z_WidgetContainer &>(page).GetPac();
            return !pac || pac->IsReadOnly() || pac->view_->ViewToModel();
        });
    }
}

bool Z_Pac_Basis::IsComplete() {
    for (Z_Widget *const widget : view_->GetBaseWidget().GetOrder()) {
        auto *const edit = dynamic_cast<Z_Edit *>(widget);
        if (!edit || edit->IsComplete()) continue;
        ZRefuse(u"ZST_MSG_EINGABE_UNVOLLSTAENDIG"_s, runMode_.captionKey);
        edit->SetFocus();
        edit->selectAll();
        return false;
    }
    return true;
}

bool Z_Pac_Basis::PressOK() {
    auto *const dialog = dynamic_cast<Z_Dialog *>(window_.get());
    if (dialog) dialog->accept();
    return dialog;
}

bool Z_Pac_Basis::MayClose() { return ctrl_->DoBeforeStop(); }

void Z_Pac_Basis::SaveUserSettings() {
    for (const SubPac &part : parts_) part.pac->SaveUserSettings();
    view_->SaveUserSettings();
}

void Z_Pac_Basis::ForEachInWindow(const std::function<void(Z_Pac_Basis &)> &visit) {
    if (!view_ || !view_->panel_ || !view_->panel_->isVisible()) return;
    visit(*this);
    for (const SubPac &part : parts_) part.pac->ForEachInWindow(visit);
}

bool Z_Pac_Basis::Allows(int command) const {
    constexpr int looking[]{1202, 1871, 1874, 1877, 1879, Commands::edit, Commands::print, Commands::help, Commands::closeWindow};
    return !IsReadOnly() || std::ranges::find(looking, command) != std::end(looking);
}

std::optional<bool> Z_Pac_Basis::UpdateCommand(int id) {
    if (const auto enabled = ctrl_->UpdateCommand(id)) return *enabled && Allows(id);
    if (id != Commands::emptyPick) return {};
    const auto *const pick = dynamic_cast<Z_ChooseButton *>(Z_WidgetContainer::GetWidgetWithFocusFromFocusManager());
    if (!pick || pick->GetPanel() != view_->panel_) return {};
    return pick->isEnabled() && !pick->IsReadOnly();
}

bool Z_Pac_Basis::OnCommand(int id) {
    if (!Allows(id)) return false;
    if (id == Commands::closeWindow) return Z_MainPanel::Close(), true;
    if (ctrl_->RunCommand(id)) return true;
    if (id != Commands::emptyPick) return false;
    dynamic_cast<Z_ChooseButton &>(*Z_WidgetContainer::GetWidgetWithFocusFromFocusManager()).Empty();
    return true;
}
