/*
 * Builds the main window around one widget container and keeps windows on a screen that exists.
 * The constructor stores the window in mainPanel and the destructor clears it, so ZGetMainPanel
 * and the queued part of Close can tell whether it is still there. A place given to
 * ZSetVisibleRect passes through Fit twice: at once, and again through FitsWithFrame at the next
 * activation. A close ends in closeEvent, where the Z_Pac_Basis decides.
 */
#include "host/screen/Z_MainPanel.h"

#include "host/base/Z_Resource.h"
#include "host/screen/Z_Dialog.h"
#include "host/screen/Z_Pac_Basis.h"
#include "host/widgets/AltKeys.h"

#include <QApplication>
#include <QCloseEvent>
#include <QKeyEvent>
#include <QMenuBar>
#include <QPushButton>
#include <QScreen>
#include <QSessionManager>
#include <QStatusBar>
#include <QToolBar>
#include <QWindow>

namespace {

Z_MainPanel *mainPanel = nullptr;

// Takes the screen that holds the middle of rect, or the primary one if there is none. The frame's
// margins come off the free area because setGeometry places a window without its frame; before the
// native window exists they count as zero.
void Fit(QWidget &window, const QRect &rect) {
    const auto screens = QGuiApplication::screens();
    const auto found =
        std::ranges::find_if(screens, [&](const QScreen *screen) { return screen->geometry().contains(rect.center()); });
    const QMargins frame = window.windowHandle() ? window.windowHandle()->frameMargins() : QMargins{};
    const QRect area =
        (found == screens.end() ? QGuiApplication::primaryScreen() : *found)->availableGeometry().marginsRemoved(frame);
    QRect place{rect.topLeft(), rect.size().boundedTo(area.size())};
    // The size was cut to the area first, so the lower bound can't exceed the upper, as std::clamp
    // demands. QRect::right() is left + width - 1, hence the + 1: in an area from 0 with a width
    // of 1920, a window of 1180 may start at 1919 - 1180 + 1 = 740 at most.
    place.moveLeft(std::clamp(place.left(), area.left(), area.right() - place.width() + 1));
    place.moveTop(std::clamp(place.top(), area.top(), area.bottom() - place.height() + 1));
    window.setGeometry(place);
}

// The desktop draws the frame of a window when it shows it: only then the window can be fitted with it.
class FitsWithFrame : public QObject {
public:
    explicit FitsWithFrame(QWidget &window) : QObject{&window} { window.installEventFilter(this); }

private:
    bool eventFilter(QObject *, QEvent *event) override {
        if (event->type() != QEvent::WindowActivate) return false;
        auto &window = dynamic_cast<QWidget &>(*parent());
        // Works once, so that later activations don't move the window again.
        window.removeEventFilter(this);
        Fit(window, window.geometry());
        return false;
    }
};

} // namespace

Z_MainPanel *ZGetMainPanel() { return mainPanel; }

Z_MainPanel::Z_MainPanel(Z_Pac_Basis &pac) : pac_{pac}, container_{new Z_WidgetContainer}, status_{new QLabel} {
    mainPanel = this;
    setCentralWidget(container_);
    container_->setContentsMargins(8, 4, 8, 4);
    status_->setIndent(6);
    statusBar()->addWidget(status_);
    resize(1180, 720);
    new FitsWithFrame{*this};
    // Once the session ends, the desktop is gone and nobody can answer.
    connect(qApp, &QGuiApplication::commitDataRequest, this, [](QSessionManager &session) {
        if (QApplication::activeModalWidget() && session.allowsInteraction() && !Z_EntryWindow::CloseAll()) session.cancel();
    });
}

Z_MainPanel::~Z_MainPanel() { mainPanel = nullptr; }

void Z_MainPanel::SetMenuBar(const std::vector<Menu> &menus) {
    for (const Menu &menu : menus) {
        auto *const entries = menuBar()->addMenu(ZGetText(menu.captionKey));
        for (const int command : menu.commands) {
            if (command == 0) entries->addSeparator();
            else if (auto *const action = ZGetActiveCommandManager().CreateAction(command, entries)) entries->addAction(action);
        }
        ZGiveAltKeys(*entries);
    }
}

// Takes the character after the first & of a caption: "&Datei" gives "D", and a caption without &
// adds nothing.
QString Z_MainPanel::GetMenuKeys() const {
    QString keys;
    for (const QAction *const menu : menuBar()->actions()) keys += menu->text().section(u'&', 1).left(1);
    return keys;
}

void Z_MainPanel::SetToolBar(const QString &title, const std::vector<int> &commands) {
    auto *const bar = addToolBar(title);
    bar->setObjectName(u"toolbar"_s);
    bar->setMovable(false);
    bar->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
    bar->setIconSize({18, 18});
    for (const int command : commands)
        if (auto *const action = ZGetActiveCommandManager().CreateAction(command, bar)) bar->addAction(action);
}

void Z_MainPanel::SetStatus(const QString &text) { status_->setText(text); }

void Z_MainPanel::SetRect(const QRect &rect) { ZSetVisibleRect(*this, rect); }

void Z_MainPanel::ShowPanel(int id, bool on) {
    if (auto *const panel = container_->GetPanel(id)) panel->setVisible(on);
}

void Z_MainPanel::Close() {
    // The window is looked up when the queued call runs, as a dialog may have ended or the main
    // window may be gone by then.
    QMetaObject::invokeMethod(
        qApp,
        [] {
            if (auto *const dialog = QApplication::activeModalWidget()) dialog->close();
            else if (mainPanel) mainPanel->close();
        },
        Qt::QueuedConnection);
}

void Z_MainPanel::closeEvent(QCloseEvent *event) {
    // Settings are saved only after MayClose has agreed.
    if (!ZGuarded([this] { return pac_.MayClose(); })) return event->ignore();
    pac_.SaveUserSettings();
    event->accept();
}

void Z_MainPanel::keyPressEvent(QKeyEvent *event) {
    const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    if (event->key() == Qt::Key_F1) ZGetActiveCommandManager().Emit(Commands::help);
    else if (event->key() == Qt::Key_F5) ZGetActiveCommandManager().Emit(Commands::refresh);
    // As in a dialog.
    else if (auto *const button = dynamic_cast<QPushButton *>(focusWidget()); button && isEnter) button->click();
    else QMainWindow::keyPressEvent(event);
}

void ZSetVisibleRect(QWidget &window, const QRect &rect) {
    // An empty rect leaves the window where it is.
    if (rect.isEmpty()) return;
    Fit(window, rect);
    new FitsWithFrame{window};
}
