/*
 * Carries a screen from its opening to an accepted OK. Start moves to the screen thread and runs a
 * main window or a modal dialog; both give their container to Open, which fills it step by step
 * and opens the screens in parts_ the same way. A dialog keeps the text of GetEntries from its
 * opening, and a later one that differs means changes. Confirm leads the pages and the screen
 * itself through the checks before OnOK, and commands come in through UpdateCommand and OnCommand,
 * both bound by Allows.
 */
#include "host/screen/Z_Pac_Basis.h"

#include "host/base/Z_MessageBox.h"
#include "host/base/Z_Resource.h"
#include "host/screen/Z_Dialog.h"
#include "host/screen/Z_MainPanel.h"
#include "host/screen/Z_UserScript.h"
#include "host/widgets/AltKeys.h"
#include "host/widgets/Z_Choose.h"

#include <QScreen>

namespace {
Z_Pac_Basis *mainPac = nullptr;
}

Z_Pac_Basis::Z_Pac_Basis(Z_PacRunMode runMode, Z_Pac_Basis *parent) : runMode_{std::move(runMode)}, parent_{parent} {
    if (!parent && runMode_.kind == Z_PacRunMode::Main) mainPac = this;
    // A page speaks under the caption of its dialog.
    if (parent && runMode_.kind == Z_PacRunMode::Page) runMode_.captionKey = parent->runMode_.captionKey;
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

// A page or part has no say of its own: the question climbs to the first screen of another kind,
// and without a parent the answer is no.
bool Z_Pac_Basis::IsReadOnly() const {
    if (runMode_.kind == Z_PacRunMode::Page || runMode_.kind == Z_PacRunMode::Part) return parent_ && parent_->IsReadOnly();
    return runMode_.kind == Z_PacRunMode::ReadOnlyDialog;
}

bool Z_Pac_Basis::Start() {
    if (!ZHasScreen() || !view_) return false;
    bool started = false;
    // The lambda writes a local variable that is returned right after, so this relies on
    // ZOnScreenThread coming back only when it has run. The comparison also relies on the order of
    // the kinds: Dialog and those after it are modal.
    ZOnScreenThread([&] { started = runMode_.kind >= Z_PacRunMode::Dialog ? RunDialog() : RunMainWindow(); });
    return started;
}

bool Z_Pac_Basis::RunMainWindow() {
    auto window = std::make_unique<Z_MainPanel>(*this);
    Z_MainPanel &panel = *window;
    window_ = std::move(window);
    if (!Open(panel.GetContainer())) return false;
    ZGiveAltKeys(panel.GetContainer(), panel.GetMenuKeys());
    panel.show();
    return true;
}

bool Z_Pac_Basis::RunDialog() {
    auto window = std::make_unique<Z_Dialog>(*this);
    Z_Dialog &dialog = *window;
    window_ = std::move(window);
    if (!Open(dialog.GetContainer())) return false;
    ZGiveAltKeys(dialog.GetContainer());
    // Its key is Escape, which asks first. A letter that was meant for a field must not throw all of them away.
    if (auto *const cancel = dialog.GetContainer().Get<Z_PushButton>(Z_Dialog::cancel))
        cancel->setText(ZGetText(u"ZST_ABBRECHEN"_s));
    // Taken only after Open has filled widgets and lists, or that filling would count as a change
    // by the user.
    opened_ = GetEntries();
    // Before it is shown, a splitter doesn't hear of what has filled its halves.
    for (QWidget *const widget : dialog.findChildren<QWidget *>()) widget->updateGeometry();
    // By itself a window leaves some of the screen free.
    constexpr double share = 0.9;
    // WA_Resized is set once the dialog has been given a size, which is then kept. Otherwise the
    // hint is limited: where 1920 x 1080 are available, to 1728 x 972.
    if (!dialog.testAttribute(Qt::WA_Resized))
        dialog.resize(dialog.sizeHint().boundedTo(dialog.screen()->availableSize() * share));
    dialog.FitScreen();
    return ZRunModal(dialog);
}

// The order matters. The view needs its panel before it loads widgets, and the sub-screens need
// the places that LoadPanel has made. They are opened completely, one after the other, before this
// screen writes its model to the view. A false from any step ends the opening.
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
    // In Main mode a list that names a message is not filled here; in the other modes each list
    // is.
    for (const Z_ScreenList &list : ctrl_->lists_)
        if (list.message.isEmpty() || runMode_.kind != Z_PacRunMode::Main) ctrl_->Fill(list);
    // Ids from Z_Dialog::ok (9001) upwards are spared, so the dialog's own buttons keep working.
    if (IsReadOnly())
        for (Z_Widget *const widget : panel.GetOrder())
            if (widget->GetId() < Z_Dialog::ok) widget->SetReadOnly(true);
    WatchPages();
    // Pages that are not on top know where they begin, and leave the focus to the one that is.
    QWidget *const focused = panel.window()->focusWidget();
    view_->InitFocus();
    // InitFocus has just moved the focus into a panel that is hidden within its window, so the
    // widget that had it before gets it back.
    if (focused && !panel.isVisibleTo(panel.window())) focused->setFocus();
    ctrl_->DoAfterStart();
    return true;
}

std::vector<Z_Pac_Basis *> Z_Pac_Basis::GetConfirming() {
    std::vector<Z_Pac_Basis *> screens;
    for (const SubPac &part : parts_)
        if (part.pac->runMode_.kind == Z_PacRunMode::Page) screens.push_back(part.pac.get());
    screens.push_back(this);
    return screens;
}

// Each step runs over all screens before the next step begins, and the first refusal ends
// everything and brings its page to the front. If the second page fails in ValidateData, no OnOK
// has run yet, though ViewToModel has already written to the models.
bool Z_Pac_Basis::Confirm() {
    const auto screens = GetConfirming();
    const auto all = [&](auto step) {
        const auto refusing = std::ranges::find_if_not(screens, step);
        if (refusing != screens.end()) ShowPage(**refusing);
        return refusing == screens.end();
    };
    using enum IValidator::State;
    // No screen has to do with what is no number; of what is unfinished it may say more.
    return all([](Z_Pac_Basis *pac) { return pac->CheckEntries(Unfinished); }) &&
           all([](Z_Pac_Basis *pac) { return pac->view_->ViewToModel(); }) &&
           all([](Z_Pac_Basis *pac) { return pac->ctrl_->ValidateData(); }) &&
           all([](Z_Pac_Basis *pac) { return pac->CheckEntries(Valid); }) &&
           all([](Z_Pac_Basis *pac) { return pac->ctrl_->OnOK(); });
}

// Climbs from the screen's panel to the nearest tab container; a screen that stands on none is
// left as it is. Pages are counted from 1 there, but indexOf counts from 0: the third page has
// index 2 and is shown with 3.
void Z_Pac_Basis::ShowPage(Z_Pac_Basis &page) {
    QWidget &place = page.view_->GetBaseWidget();
    for (QWidget *parent = place.parentWidget(); parent; parent = parent->parentWidget())
        if (auto *const tabs = dynamic_cast<Z_TabContainer *>(parent)) return tabs->SetCurrentPage(tabs->indexOf(&place) + 1);
}

void Z_Pac_Basis::WatchPages() {
    for (Z_Widget *const widget : view_->GetBaseWidget().GetOrder()) {
        auto *const tabs = dynamic_cast<Z_TabContainer *>(widget);
        if (tabs)
            tabs->OnLeaving([](QWidget &page) {
                Z_Pac_Basis *const pac = dynamic_cast<Z_WidgetContainer &>(page).GetPac();
                // A page without a screen, or a read-only one, may always be left. Unfinished
                // entries don't hold the user back here; they are refused in Confirm, which checks
                // again with Valid.
                return !pac || pac->IsReadOnly() ||
                       (pac->CheckEntries(IValidator::State::Unfinished) && pac->view_->ViewToModel());
            });
    }
}

bool Z_Pac_Basis::CheckEntries(IValidator::State worst) {
    for (Z_Widget *const widget : view_->GetBaseWidget().GetOrder()) {
        auto *const edit = dynamic_cast<Z_Edit *>(widget);
        // States are compared by rank: with Unfinished as the worst, a valid or unfinished entry
        // passes, with Valid only a valid one. Widgets that are no Z_Edit are not checked.
        if (!edit || edit->GetState() <= worst) continue;
        GoTo(*edit);
        ZNotify(edit->GetFault(), runMode_.captionKey);
        // Tabs that were on their way to another page take the focus once more.
        QMetaObject::invokeMethod(
            edit, [this, edit] { GoTo(*edit); }, Qt::QueuedConnection);
        return false;
    }
    return true;
}

void Z_Pac_Basis::GoTo(Z_Widget &field) {
    ShowPage(*this);
    field.SetFocus();
    if (auto *const edit = dynamic_cast<Z_Edit *>(&field)) edit->selectAll();
}

// Goes to the first edit with a Z_KeyValidator; if there is none, the focus stays.
void Z_Pac_Basis::GoToKey() {
    for (Z_Widget *const widget : view_->GetBaseWidget().GetOrder())
        if (auto *const edit = dynamic_cast<Z_Edit *>(widget); edit && dynamic_cast<const Z_KeyValidator *>(edit->GetValidator()))
            return GoTo(*edit);
}

// Tells whether there was a dialog to press OK in, not whether OK was accepted.
bool Z_Pac_Basis::PressOK() {
    auto *const dialog = dynamic_cast<Z_Dialog *>(window_.get());
    if (dialog) dialog->accept();
    return dialog;
}

// The separator keeps neighbours apart: "1" and "23" must not look like "12" and "3". The count of
// list changes goes in as well, so a list command counts even if each widget reads as before.
// Pages add their own entries, nested.
QString Z_Pac_Basis::GetEntries() const {
    QStringList entries{QString::number(listChanges_)};
    for (const Z_Widget *const widget : view_->GetBaseWidget().GetOrder()) entries << widget->GetEntry();
    for (const SubPac &part : parts_)
        if (part.pac->runMode_.kind == Z_PacRunMode::Page) entries << part.pac->GetEntries();
    return entries.join(QChar::ParagraphSeparator);
}

bool Z_Pac_Basis::MayClose() { return ctrl_->DoBeforeStop(); }

void Z_Pac_Basis::SaveUserSettings() {
    for (const SubPac &part : parts_) part.pac->SaveUserSettings();
    view_->SaveUserSettings();
}

void Z_Pac_Basis::ForEachInWindow(const std::function<void(Z_Pac_Basis &)> &visit) {
    // A hidden screen is skipped together with its parts, such as a page behind another tab.
    if (!view_ || !view_->panel_ || !view_->panel_->isVisible()) return;
    visit(*this);
    for (const SubPac &part : parts_) part.pac->ForEachInWindow(visit);
}

bool Z_Pac_Basis::Allows(int command) const {
    if (!IsReadOnly()) return true;
    const auto *const known = ZGetActiveCommandManager().Find(command);
    return known && known->traits & Z_Command::Looks;
}

std::optional<bool> Z_Pac_Basis::UpdateCommand(int id) {
    // An empty result means that this screen has no answer for the command. A yes from the
    // controller still has to pass Allows, so it becomes a no where a read-only screen may not run
    // it.
    if (const auto enabled = ctrl_->UpdateCommand(id)) return *enabled && Allows(id);
    if (id != Commands::emptyPick) return {};
    const auto *const pick = dynamic_cast<Z_ChooseButton *>(Z_WidgetContainer::GetWidgetWithFocusFromFocusManager());
    // Only the screen on whose own panel the focused button stands answers for it.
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
