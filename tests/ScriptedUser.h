// A user for tests: works in the dialogs that open, one step each, and answers message boxes. With the environment
// variable SCREENSHOTS=folder it saves a picture of every window that it meets.
//
//     ScriptedUser user;
//     user.Does([](Window window) {
//         window.Type(8, "K1");
//         window.Press(Z_Dialog::ok);
//     });
//     user.Answers(Z_MessageBox::Yes);
#pragma once

#include "host/base/Z_MessageBox.h"
#include "host/screen/Z_Dialog.h"
#include "host/screen/Z_Pac_Basis.h"
#include "host/screen/Z_Screens.h"
#include "host/screen/Z_UserScript.h"
#include "host/widgets/Z_Choose.h"
#include "host/widgets/Z_ListView.h"

#include <QPlainTextEdit>
#include <QtTest>

#include <deque>
#include <gtest/gtest.h>

// An open window, or one of its panels, as a user handles it.
class Window {
public:
    explicit Window(Z_WidgetContainer &panel) : panel_{panel} {}

    template <class Widget> Widget &Get(int id) const {
        auto *const widget = panel_.Get<Widget>(id);
        if (!widget) throw std::runtime_error{"no such widget: " + std::to_string(id)};
        return *widget;
    }
    // A page, or a part of the window.
    Window Panel(int id) const { return Window{*panel_.GetPanel(id)}; }

    QString Text(int id) const { return Get<Z_Edit>(id).text(); }
    // In place of what stands there, key by key.
    void Type(int id, const QString &text) const {
        Focus(id);
        Get<Z_Edit>(id).selectAll();
        QTest::keyClick(&Get<Z_Edit>(id), Qt::Key_Delete);
        QTest::keyClicks(&Get<Z_Edit>(id), text);
    }
    void Choose(int combo, int index) const {
        Focus(combo);
        auto &box = Get<Z_ComboBox>(combo);
        while (box.currentIndex() != index) QTest::keyClick(&box, box.currentIndex() < index ? Qt::Key_Down : Qt::Key_Up);
    }
    // Buttons, check boxes and picks; what is disabled does nothing.
    void Press(int id) const {
        ZGetActiveCommandManager().UpdateStates();
        dynamic_cast<QAbstractButton &>(Get<Z_Widget>(id).GetQWidget()).click();
    }
    bool IsEnabled(int id) const {
        ZGetActiveCommandManager().UpdateStates();
        return Get<Z_Widget>(id).IsEnabled();
    }
    void Focus(int id) const {
        Get<Z_Widget>(id).SetFocus();
        QCoreApplication::processEvents();
    }
    void Key(int id, Qt::Key key) const {
        Focus(id);
        QTest::keyClick(&Get<Z_Widget>(id).GetQWidget(), key);
    }

    // Where the focus is.
    void Key(Qt::Key key, Qt::KeyboardModifiers modifiers = {}) const {
        QCoreApplication::processEvents();
        QTest::keyClick(panel_.window()->focusWidget(), key, modifiers);
    }
    void Write(const QString &text) const {
        QCoreApplication::processEvents();
        QTest::keyClicks(panel_.window()->focusWidget(), text);
    }
    // Goes to a field, or presses a button, by the letter that is underlined in its caption.
    void PressAlt(int id) const {
        const QString letter = Get<Z_Widget>(id).GetCaption().section(u'&', 1).left(1);
        ASSERT_FALSE(letter.isEmpty()) << id;
        Key(Qt::Key(letter.toUpper()[0].unicode()), Qt::AltModifier);
    }
    // Key by key, as far as the keyboard gets there.
    void TabTo(int id) const {
        for (int i = 0; i < 50 && !Get<Z_Widget>(id).HasFocus(); ++i) Key(Qt::Key_Tab);
        EXPECT_TRUE(Get<Z_Widget>(id).HasFocus()) << id;
    }

    // It fits a small screen, no text of it is missing or cut off, and no Alt key means two things.
    void CheckLayout() const {
        QCoreApplication::processEvents();
        const QWidget &window = *panel_.window();
        EXPECT_LE(window.width(), 1280) << panel_.objectName().toStdString();
        EXPECT_LE(window.height(), 760) << panel_.objectName().toStdString();
        QString keys;
        const auto addKey = [&](const QString &caption) {
            const QString key = caption.section(u'&', 1).left(1).toUpper();
            EXPECT_TRUE(key.isEmpty() || !keys.contains(key))
                << panel_.objectName().toStdString() << ": " << caption.toStdString();
            keys += key;
        };
        // What has no text shows its key.
        static const QRegularExpression key{QStringLiteral("^(ZST|ROLL|TRUV|DORVA|WENDA|TORVIK|MERDAL)_[A-Z0-9_]+$")};
        const auto checkText = [&](QString text) {
            EXPECT_FALSE(key.match(text.remove(u'&')).hasMatch())
                << panel_.objectName().toStdString() << ": " << text.toStdString();
        };
        checkText(window.windowTitle());
        for (const QWidget *const widget : window.findChildren<QWidget *>()) {
            if (!widget->isVisible()) continue;
            checkText(widget->property("text").toString());
            if (const auto *const list = dynamic_cast<const QTreeView *>(widget))
                for (int i = 0; i < list->model()->columnCount(); ++i)
                    checkText(list->model()->headerData(i, Qt::Horizontal).toString());
            if (const auto *const tabs = dynamic_cast<const QTabBar *>(widget))
                for (int i = 0; i < tabs->count(); ++i) addKey(tabs->tabText(i));
            else addKey(widget->property("text").toString());
            const bool hasText = dynamic_cast<const QLabel *>(widget) || dynamic_cast<const QAbstractButton *>(widget) ||
                                 dynamic_cast<const QComboBox *>(widget);
            // A pick shortens what it holds; a button inside an edit has a picture only.
            if (!hasText || !widget->isVisible() || dynamic_cast<const Z_ChooseButton *>(widget) ||
                dynamic_cast<const QLineEdit *>(widget->parentWidget()))
                continue;
            EXPECT_GE(widget->width(), GetTextWidth(*widget))
                << panel_.objectName().toStdString() << ": " << widget->property("text").toString().toStdString();
        }
    }

    void SavePicture(const QString &name) const { SavePicture(*panel_.window(), name); }
    static void SavePicture(QWidget &window, QString name) {
        const QString folder = qEnvironmentVariable("SCREENSHOTS");
        if (folder.isEmpty()) return;
        QDir{}.mkpath(folder);
        ZGetActiveCommandManager().UpdateStates();
        QCoreApplication::processEvents();
        const QString path = folder + u'/' + name.replace(u'/', u'_');
        int number = 1;
        while (QFile::exists(u"%1-%2.png"_s.arg(path).arg(number))) ++number;
        window.grab().save(u"%1-%2.png"_s.arg(path).arg(number));
    }

private:
    // What is underlined is drawn by itself, as wide as it is alone.
    static int GetTextWidth(const QWidget &widget) {
        int width = 0;
        if (const auto *const label = dynamic_cast<const QLabel *>(&widget); label && label->buddy())
            for (const QString &part : {label->text().section(u'&', 0, 0), label->text().section(u'&', 1).left(1),
                                        label->text().section(u'&', 1).mid(1)})
                width += label->fontMetrics().horizontalAdvance(part);
        return std::max(width, widget.sizeHint().width());
    }

    Z_WidgetContainer &panel_;
};

class ScriptedUser : public Z_UserScript {
public:
    ScriptedUser() : before_{Get()} { Install(this); }
    ~ScriptedUser() override { Install(before_); }

    // In the next dialog that waits; a step that leaves it open is followed by the next one.
    void Does(std::function<void(Window)> step) { steps_.push_back(std::move(step)); }
    // To the next message box, file or colour dialog; to an input dialog its text or the place of a row, -1 for none.
    void Answers(const QVariant &answer) { answers_.push_back(answer); }

    // The texts of all messages so far.
    const QStringList &GetMessages() const { return messages_; }
    // Of the last one.
    const QString &GetCaption() const { return caption_; }
    // Nothing that was prepared is left.
    bool IsDone() const { return steps_.empty() && answers_.empty(); }

protected:
    QVariant Answer(const QString &title, const QString &text) override {
        messages_ << text;
        caption_ = title;
        return Take(answers_);
    }
    bool Use(QDialog &dialog) override {
        auto *const screen = dynamic_cast<Z_Dialog *>(&dialog);
        Window::SavePicture(dialog, screen ? screen->GetPac().ClassName() : dialog.windowTitle());
        if (!screen) return AnswerInput(dialog);
        const Window window{screen->GetContainer()};
        window.CheckLayout();
        const auto step = Take(steps_);
        if (step) step(window);
        return bool(step);
    }

private:
    // Chooses a row, enters a text, or has just read a report.
    bool AnswerInput(QDialog &dialog) {
        messages_ << dialog.windowTitle();
        const QVariant answer = Take(answers_);
        if (!answer.isValid()) return false;
        if (auto *const text = dialog.findChild<QPlainTextEdit *>()) text->setPlainText(answer.toString());
        else if (dialog.findChild<QTreeView *>()) {
            if (answer.toInt() >= 0) QTest::keyClick(dialog.focusWidget(), Qt::Key_Home);
            for (int row = 0; row < answer.toInt(); ++row) QTest::keyClick(dialog.focusWidget(), Qt::Key_Down);
        } else QTest::keyClicks(dialog.focusWidget(), answer.toString());
        dialog.accept();
        return true;
    }
    template <class T> static T Take(std::deque<T> &queue) {
        if (queue.empty()) return {};
        T first = std::move(queue.front());
        queue.pop_front();
        return first;
    }

    Z_Screens screens_;
    Z_UserScript *before_;
    std::deque<std::function<void(Window)>> steps_;
    std::deque<QVariant> answers_;
    QStringList messages_;
    QString caption_;
};
