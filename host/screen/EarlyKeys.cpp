/*
 * Holds back typed keys while the focus passes from window to window, and hands them on one at a
 * time. ZKeepEarlyKeys blocks in Await until the focus has moved or a second is over. From the
 * closing of a dialog on, eventFilter puts keys into keys_, and Give sends the first one to the
 * focused window whenever the event loop gets to it.
 */
#include "host/screen/EarlyKeys.h"

#include "host/screen/Z_Dialog.h"

#include <QApplication>
#include <QScopedValueRollback>
#include <QTimer>
#include <QWindow>

#include <deque>

namespace {

class EarlyKeys : public QObject {
public:
    EarlyKeys() {
        qApp->installEventFilter(this);
        connect(qApp, &QGuiApplication::focusWindowChanged, this, &EarlyKeys::GiveSoon);
        // Longer than what follows a dialog keeps its keys waiting.
        constexpr int catchingUp = 3000;
        isAhead_.setInterval(catchingUp);
        isAhead_.setSingleShot(true);
    }

    void Await(const QDialog &dialog) {
        const bool opens = dialog.isVisible();
        if (!opens) isAhead_.start();
        const QScopedValueRollback waits{waits_, true};
        QEventLoop loop;
        // A dialog that opens must have the focus; one that closes must have lost it.
        const auto isOver = [&] { return (QGuiApplication::focusWindow() == dialog.windowHandle()) == opens; };
        connect(qApp, &QGuiApplication::focusWindowChanged, &loop, [&] {
            if (isOver()) loop.quit();
        });
        constexpr int patience = 1000;
        // The focus may not come at all, for example while another program has it; then the caller
        // goes on.
        QTimer::singleShot(patience, &loop, &QEventLoop::quit);
        // While a dialog opens, input stays in Qt's own queue. While one closes, input must come
        // through, so that the filter can store keys and swallow clicks.
        if (!isOver()) loop.exec(opens ? QEventLoop::ExcludeUserInputEvents : QEventLoop::AllEvents);
        // The call is queued, so Give runs when waits_ has been rolled back.
        GiveSoon();
    }

private:
    bool eventFilter(QObject *target, QEvent *event) override {
        // Even after the three seconds a new key queues up behind those still waiting, or it would
        // overtake them.
        if (!isAhead_.isActive() && keys_.empty()) return false;
        // What Give sends is not spontaneous, so it passes here instead of being stored again.
        if (!target->isWindowType() || !event->spontaneous() || IsAsked()) return false;
        switch (event->type()) {
        case QEvent::KeyPress:
        case QEvent::KeyRelease:
            keys_.emplace_back(event->clone());
            GiveSoon();
            return true;
        // Its shortcut waits, too.
        case QEvent::ShortcutOverride: event->accept(); return true;
        // Too late for the dialog that closes, and not meant for the next window.
        case QEvent::MouseButtonPress:
        case QEvent::MouseButtonDblClick:
        case QEvent::MouseButtonRelease: return waits_;
        default: return false;
        }
    }

    // What was typed before a question could be read is no answer to it.
    bool IsAsked() {
        const QWidget *const modal = QApplication::activeModalWidget();
        const bool isAsked = modal && !dynamic_cast<const Z_EntryWindow *>(modal);
        if (isAsked) keys_.clear(), isAhead_.stop();
        return isAsked;
    }

    void GiveSoon() { QMetaObject::invokeMethod(this, &EarlyKeys::Give, Qt::QueuedConnection); }

    void Give() {
        const QWidget *const modal = QApplication::activeModalWidget();
        QWindow *const window = QGuiApplication::focusWindow();
        // Keys that stay are tried again at the next change of focus, the next key or the end of
        // an Await.
        if (waits_ || keys_.empty() || IsAsked() || !window || (modal && modal->windowHandle() != window)) return;
        const auto key = std::move(keys_.front());
        keys_.pop_front();
        // Comes before sendEvent, as the key may open a dialog that returns only when it closes;
        // its event loop then hands out the next key.
        GiveSoon();
        QCoreApplication::sendEvent(window, key.get());
    }

    std::deque<std::unique_ptr<QEvent>> keys_;
    // Runs since the last dialog has closed.
    QTimer isAhead_;
    bool waits_ = false;
};

} // namespace

void ZKeepEarlyKeys(const QDialog &dialog) {
    static EarlyKeys keys;
    keys.Await(dialog);
}
