#include "host/screen/UserInput.h"

#include "host/screen/Z_Dialog.h"

#include <QAbstractEventDispatcher>
#include <QApplication>
#include <QDeadlineTimer>
#include <QPointer>
#include <QScopedValueRollback>
#include <QThread>
#include <QWindow>

#include <deque>

namespace {

using namespace std::chrono_literals;

class UserInput : public QObject {
public:
    UserInput() {
        qApp->installEventFilter(this);
        // All is done, and the program waits for its user.
        connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::aboutToBlock, this, &UserInput::GiveKey);
    }

    void AwaitFocus(const QDialog &dialog) {
        const bool opens = dialog.isVisible();
        const auto isOver = [&] {
            return dialog.isVisible() != opens || (QGuiApplication::focusWindow() == dialog.windowHandle()) == opens;
        };
        for (const QDeadlineTimer patience{1s}; !isOver() && !patience.hasExpired(); QThread::msleep(1))
            QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents);
        if (opens) return;
        // What is on its way to a closed window would go with it.
        const QScopedValueRollback closes{closes_, true};
        QCoreApplication::processEvents();
    }

private:
    bool eventFilter(QObject *target, QEvent *event) override {
        if (const auto *const widget = qobject_cast<QWidget *>(target)) return IsStray(*widget, *event);
        if (!target->isWindowType() || !event->spontaneous() || IsAsked()) return false;
        switch (event->type()) {
        case QEvent::KeyPress:
        case QEvent::KeyRelease: return keys_.emplace_back(event->clone()), true;
        // Its shortcut waits, too.
        case QEvent::ShortcutOverride: return event->accept(), true;
        case QEvent::MouseButtonPress:
        case QEvent::MouseButtonDblClick:
        case QEvent::MouseButtonRelease: return closes_;
        default: return false;
        }
    }

    // An Alt key that no caption has would write its letter into the field. The second click on what opens or closes a window
    // would reach the next one.
    bool IsStray(const QWidget &widget, const QEvent &event) {
        if (event.type() == QEvent::MouseButtonPress) pressed_ = widget.window();
        if (event.type() == QEvent::MouseButtonDblClick) return widget.window() != pressed_;
        if (event.type() != QEvent::KeyPress) return false;
        const auto &key = static_cast<const QKeyEvent &>(event);
        return key.modifiers() == Qt::AltModifier && !key.text().isEmpty() && key.text()[0].isPrint();
    }

    // What was typed before a question could be read is no answer to it.
    bool IsAsked() {
        const QWidget *const modal = QApplication::activeModalWidget();
        const bool isAsked = modal && !dynamic_cast<const Z_EntryWindow *>(modal);
        if (isAsked) keys_.clear();
        return isAsked;
    }

    void GiveKey() {
        QWindow *const window = QGuiApplication::focusWindow();
        if (keys_.empty() || IsAsked() || !window) return;
        const auto key = std::move(keys_.front());
        keys_.pop_front();
        QCoreApplication::sendEvent(window, key.get());
        QAbstractEventDispatcher::instance()->wakeUp();
    }

    std::deque<std::unique_ptr<QEvent>> keys_;
    // A dialog is closing: clicks are too late for it, and not meant for the next window.
    bool closes_ = false;
    QPointer<const QWidget> pressed_;
};

UserInput &Get() {
    static UserInput input;
    return input;
}

} // namespace

void ZWatchInput() { Get(); }
void ZAwaitFocus(const QDialog &dialog) { Get().AwaitFocus(dialog); }
