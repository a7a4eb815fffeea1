/*
 * Gives a program with windows its look and connects the layers below to the screen. The
 * constructor sets the style, watches input, loads Qt's translations and then hands over the
 * functions that show messages, offer rows, show progress and wait. The destructor replaces these
 * functions with empty ones in the opposite order. The QApplication has to exist before, since
 * style, palette and translator are set on it.
 */
#include "host/screen/Z_Screens.h"

#include "host/base/Z_Resource.h"
#include "host/data/Z_WorkSpace.h"
#include "host/module/Z_NeighbourStandIns.h"
#include "host/screen/InputDialogs.h"
#include "host/screen/StandardDialogs.h"
#include "host/screen/UserInput.h"
#include "host/screen/Z_ProgressDialog.h"

#include <QApplication>
#include <QElapsedTimer>
#include <QLibraryInfo>
#include <QPalette>
#include <QProgressDialog>
#include <QStyleFactory>
#include <QThread>

namespace {

// The rules with # go by object name: a label gets such a look when it is named heading, title or
// unit. Button layout 0 is the order of Windows, whatever the desktop.
constexpr auto styleSheet = R"(
    QLabel#heading { font-weight: bold; color: #2b5a8c; border-bottom: 1px solid #cfd7df; padding-bottom: 3px; }
    QLabel#title { font-weight: bold; font-size: 13pt; color: #2b5a8c; padding: 2px 0 4px 0; }
    QLabel#unit { color: #66727f; }
    QTreeView { border: 1px solid #c3ccd5; }
    QTreeView::item { min-height: 22px; }
    QHeaderView::section { background: #e9edf1; border: none; border-right: 1px solid #cfd7df; border-bottom: 1px solid #c3ccd5; padding: 5px 3px; }
    QToolBar { border: none; border-bottom: 1px solid #cfd7df; spacing: 4px; padding: 3px; }
    QSplitter::handle { background: #e2e7ec; }
    QDialogButtonBox { button-layout: 0; }
)";

void SetStyle() {
    QApplication::setStyle(QStyleFactory::create(u"Fusion"_s));

    // Qt makes all other colours of the first two. Otherwise they would be the desktop's, which may be dark.
    const QColor button{0xf0f3f6}, window{0xf4f6f8}, text{0x1f2a36}, faint{0x98a3ae};
    QPalette palette{button, window};
    palette.setColor(QPalette::WindowText, text);
    palette.setColor(QPalette::Base, Qt::white);
    palette.setColor(QPalette::AlternateBase, 0xf7f9fb);
    palette.setColor(QPalette::Text, text);
    palette.setColor(QPalette::ButtonText, text);
    palette.setColor(QPalette::Highlight, 0x2f6fb2);
    palette.setColor(QPalette::HighlightedText, Qt::white);
    palette.setColor(QPalette::PlaceholderText, faint);
    // The calls above set a colour for all groups, the disabled one included, so these have to
    // come after them.
    for (const auto role : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        palette.setColor(QPalette::Disabled, role, faint);
    palette.setColor(QPalette::Disabled, QPalette::Base, 0xf4f6f8);
    QApplication::setPalette(palette);
    qApp->setStyleSheet(QString::fromLatin1(styleSheet));
}

// A moment is over before anybody could read about it. Then the window says what it waits for, and goes on painting.
void WaitOnScreen(const std::function<bool()> &isOver) {
    constexpr int moment = 1000, pause = 10;
    std::unique_ptr<QProgressDialog> notice;
    QElapsedTimer waiting;
    // Asks before the first pause, so a wait that is already over costs no time. Then it asks
    // about every 10 ms, up to some 100 times before the notice may appear.
    for (waiting.start(); !isOver(); QThread::msleep(pause)) {
        // Widgets belong to the application's thread; a wait on another one just sleeps and asks
        // again.
        if (QThread::currentThread() != qApp->thread() || !waiting.hasExpired(moment)) continue;
        if (!notice) {
            notice = std::make_unique<QProgressDialog>(ZGetText(u"ZST_MSG_DATENBANK_WARTET"_s), QString{}, 0, 0, ZGetTopWindow());
            notice->setWindowModality(Qt::ApplicationModal);
            notice->show();
        }
        // Clicks and keys stay in the queue meanwhile, so the user can't start other work in the
        // midst of the one that waits.
        QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents);
    }
}

} // namespace

Z_Screens::Z_Screens() {
    SetStyle();
    ZWatchInput();
    // Keys in menus, and the dialogs that are Qt's own.
    if (translator_.load(QLocale{}, u"qtbase"_s, u"_"_s, QLibraryInfo::path(QLibraryInfo::TranslationsPath)))
        QCoreApplication::installTranslator(&translator_);
    ZSetMessageScreen({&ZShowMessage, &ZShowText});
    ZSetRowChooser(&ZChooseRow);
    Z_ThreadProgressDlg::SetShow(&ZShowProgress);
    Z_WorkSpace::SetPatience(&WaitOnScreen);
}

// The members go after this body: errors_ outlives the hooks, and translator_ takes itself out of
// the application when it is destroyed.
Z_Screens::~Z_Screens() {
    Z_WorkSpace::SetPatience({});
    Z_ThreadProgressDlg::SetShow({});
    ZSetRowChooser({});
    ZSetMessageScreen({});
}
