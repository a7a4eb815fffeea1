#include "host/screen/UserInput.h"

#include "host/screen/Z_Dialog.h"

#include <QAbstractEventDispatcher>
#include <QAction>
#include <QApplication>
#include <QDeadlineTimer>
#include <QFileDialog>
#include <QLabel>
#include <QPointer>
#include <QScopedValueRollback>
#include <QShortcut>
#include <QThread>
#include <QToolButton>
#include <QWindow>

#include <deque>

namespace {

using namespace std::chrono_literals;

class UserInput : public QObject {
public:
    UserInput() {
        qApp->installEventFilter(this);
        // All is done, and the program waits for its user.
        connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::aboutToBlock, this, &UserInput::Give);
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
        if (event->type() == QEvent::Show) KeepFiles(*target);
        if (!target->isWindowType()) return IsStray(*target, *event) || IsPressed(*target, *event);
        if (!event->spontaneous()) return false;
        auto *const window = static_cast<QWindow *>(target);
        // Qt gives a click beside an open list to the list. What counts is the window under the mouse.
        if (event->type() == QEvent::MouseButtonPress) {
            const QPoint place = static_cast<QMouseEvent *>(event)->globalPosition().toPoint();
            QWindow *const meant = QApplication::activePopupWidget() ? QGuiApplication::topLevelAt(place) : window;
            isElsewhere_ = std::exchange(pressed_, meant) != meant;
        }
        // The second click on what opens or closes a window would reach the next one.
        if (event->type() == QEvent::MouseButtonDblClick && isElsewhere_) return true;
        if (IsAsked()) return false;
        switch (event->type()) {
        case QEvent::KeyPress:
        case QEvent::KeyRelease: return IsRunningOn(static_cast<const QKeyEvent &>(*event)) || Keep(*event);
        // Its shortcut waits, too. Alt alone has none: it leads to the menu.
        case QEvent::ShortcutOverride:
            if (static_cast<const QKeyEvent &>(*event).key() == Qt::Key_Alt) return false;
            return event->accept(), true;
        // What was typed before it comes first.
        case QEvent::MouseButtonPress:
        case QEvent::MouseButtonDblClick:
        case QEvent::MouseButtonRelease: return (closes_ || !input_.empty()) && Keep(*event, window);
        default: return false;
        }
    }

    // Whoever is to choose a file doesn't expect that Del deletes it, or a whole folder. Qt opens such dialogs by itself, too, as
    // when it prints into a file.
    static void KeepFiles(const QObject &shown) {
        if (!qobject_cast<const QFileDialog *>(&shown)) return;
        for (QAction *const action : shown.findChildren<QAction *>(u"qt_delete_action"_s)) action->setVisible(false);
        for (QShortcut *const shortcut : shown.findChildren<QShortcut *>())
            if (shortcut->key() == QKeySequence::Delete) shortcut->setEnabled(false);
    }

    // An Alt key that no caption has would write its letter into the field, and a double-click would switch off again what its
    // first half has switched on.
    static bool IsStray(const QObject &target, const QEvent &event) {
        if (event.type() == QEvent::MouseButtonDblClick) {
            const auto *const button = qobject_cast<const QToolButton *>(&target);
            return button && button->isCheckable();
        }
        if (event.type() != QEvent::KeyPress) return false;
        const auto &key = static_cast<const QKeyEvent &>(event);
        return key.modifiers() == Qt::AltModifier && !key.text().isEmpty() && key.text()[0].isPrint();
    }

    // By its own key, or that of its caption. Qt would do it a moment later, behind the next keys, and also when it is locked by
    // then.
    static bool IsPressed(QObject &target, const QEvent &event) {
        if (event.type() != QEvent::Shortcut || static_cast<const QShortcutEvent &>(event).isAmbiguous()) return false;
        const auto *const caption = qobject_cast<QLabel *>(&target);
        auto *const button = qobject_cast<QAbstractButton *>(caption ? caption->buddy() : &target);
        if (!button) return false;
        // It leaves the field, as the mouse does, and the keyboard stays there, but for what is a field itself.
        const QPointer focused{QApplication::focusWidget()};
        if (button->focusPolicy() & Qt::ClickFocus) button->setFocus();
        if (focused && !caption && !button->isCheckable()) focused->setFocus();
        button->click();
        return true;
    }

    // Who holds an arrow down means to stop where he lets it go, also where each row takes a while.
    bool IsRunningOn(const QKeyEvent &key) const {
        return key.isAutoRepeat() && key.text().isEmpty() && (key.type() == QEvent::KeyRelease || !input_.empty());
    }

    bool Keep(const QEvent &event, QWindow *clicked = nullptr) {
        input_.push_back({std::unique_ptr<QEvent>{event.clone()}, clicked});
        return true;
    }

    // What was typed before a question could be read is no answer to it.
    bool IsAsked() {
        const QWidget *const modal = QApplication::activeModalWidget();
        const bool isAsked = modal && !dynamic_cast<const Z_EntryWindow *>(modal);
        if (isAsked) input_.clear();
        return isAsked;
    }

    void Give() {
        QWindow *const focused = QGuiApplication::focusWindow();
        if (input_.empty() || IsAsked() || !focused) return;
        const Input next = std::move(input_.front());
        input_.pop_front();
        QWindow *const window = next.event->isPointerEvent() ? next.clicked.get() : focused;
        // Nobody means the next window with a click on one that has closed.
        if (window && window->isVisible()) QCoreApplication::sendEvent(window, next.event.get());
        QAbstractEventDispatcher::instance()->wakeUp();
    }

    // A click is meant for its window, a key for the one that has the focus then.
    struct Input {
        std::unique_ptr<QEvent> event;
        QPointer<QWindow> clicked;
    };
    std::deque<Input> input_;
    // A dialog is closing.
    bool closes_ = false;
    // Where the last click began, and whether the one before it did so in another window.
    QPointer<QWindow> pressed_;
    bool isElsewhere_ = false;
};

UserInput &Get() {
    static UserInput input;
    return input;
}

} // namespace

void ZWatchInput() { Get(); }
void ZAwaitFocus(const QDialog &dialog) { Get().AwaitFocus(dialog); }
