/*
 * Sends keys and clicks to the windows themselves instead of to single widgets, so that they take
 * the way of real input through the application and its focus. The tests check where input goes
 * when a window closes, when clicks and keys follow each other quickly, and when Alt, Del or a
 * double-click is involved. Those after the first keep a Z_Screens alive while they run. Since
 * input may be handled later than it is sent, results are mostly awaited with WaitFor before they
 * are compared.
 */
#include "host/screen/Z_Dialog.h"
#include "host/screen/Z_Screens.h"
#include "host/widgets/Z_Choose.h"
#include "host/widgets/Z_ListView.h"

#include <QAction>
#include <QBoxLayout>
#include <QFileDialog>
#include <QLabel>
#include <QLineEdit>
#include <QMenuBar>
#include <QMessageBox>
#include <QToolButton>
#include <QWindow>
#include <QtTest>
#include <gtest/gtest.h>

namespace {

class Entry : public Z_EntryWindow {
public:
    explicit Entry(QWidget &next) : next_{next} {}
    QLineEdit field{this};

private:
    // Without changes it closes on Escape with no question in between.
    bool HasChanges() override { return false; }
    // As a desktop does it.
    void hideEvent(QHideEvent *) override {
        // Queued, so the next window is activated only after this one is hidden and the event loop
        // runs again. Keys sent in that gap have no active window yet.
        QMetaObject::invokeMethod(
            &next_, [this] { next_.activateWindow(); }, Qt::QueuedConnection);
    }

    QWidget &next_;
};

// F2 opens a dialog, Del asks.
class Main : public QLineEdit {
public:
    Entry opened{*this};
    // Empty until the question has been closed, which is what the test waits for.
    std::optional<int> answer;

private:
    void keyPressEvent(QKeyEvent *event) override {
        if (event->key() == Qt::Key_F2) {
            // exec holds this handler until the dialog closes, so keys behind F2 belong to the
            // dialog and later ones to this field again.
            opened.exec();
        } else if (event->key() == Qt::Key_Delete) {
            QMessageBox question{QMessageBox::Question, {}, {}, QMessageBox::Yes | QMessageBox::No};
            question.setDefaultButton(QMessageBox::Yes);
            // Ends the question if no key does. If the Return sent earlier were let through, it
            // would press Yes before these 100 ms are over.
            QTimer::singleShot(100, &question, &QDialog::reject);
            answer = question.exec();
        } else {
            QLineEdit::keyPressEvent(event);
        }
    }
};

// As the program does it: only then it asks for what comes next.
void WaitFor(const std::function<bool()> &isDone) {
    // Waiting for events could block for good when none come; the tick wakes the loop every 10 ms,
    // so the condition and the limit of 5 seconds are looked at again. Running out of time is not
    // reported here but shows in the checks that follow.
    QTimer tick;
    tick.start(10);
    for (const QDeadlineTimer patience{5000}; !isDone() && !patience.hasExpired();)
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

// The desktop still sends them to the dialog that closes, and what it was opened for goes on after that.
TEST(UserInput, KeysWaitForTheWindowThatComesNext) {
    Main main;
    main.show();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&main));
    Entry closing{main};
    const auto typeWhileItCloses = [&](const std::vector<int> &keys) {
        // Fires inside the exec below. The keys are only queued at that point, so accept comes
        // first and they reach a dialog that is already closing.
        QTimer::singleShot(0, &closing, [&] {
            ASSERT_TRUE(QTest::qWaitForWindowActive(&closing));
            QMetaObject::invokeMethod(
                &main,
                [&, keys] {
                    for (const int key : keys) QTest::keyClick(closing.windowHandle(), Qt::Key(key));
                },
                Qt::QueuedConnection);
            closing.accept();
        });
        EXPECT_EQ(closing.exec(), QDialog::Accepted);
    };
    // 1 goes to the main field, F2 opens its dialog, 2 is typed there, Escape closes it, and 3 is
    // back in the main field: 13 in one, 2 in the other. Right after exec none of them has
    // arrived.
    typeWhileItCloses({Qt::Key_1, Qt::Key_F2, Qt::Key_2, Qt::Key_Escape, Qt::Key_3});
    EXPECT_EQ(main.text(), QString{});
    WaitFor([&] { return main.text().size() == 2; });
    EXPECT_EQ(main.text(), u"13"_s);
    EXPECT_EQ(main.opened.field.text(), u"2"_s);
    EXPECT_EQ(closing.field.text(), QString{});

    // Nobody has read the question yet.
    typeWhileItCloses({Qt::Key_4, Qt::Key_Delete, Qt::Key_Return});
    WaitFor([&] { return main.answer.has_value(); });
    EXPECT_TRUE(main.answer && main.answer != QMessageBox::Yes);
    EXPECT_EQ(main.text(), u"134"_s);
}

TEST(UserInput, AButtonIsPressedBetweenTheKeysAroundIt) {
    const Z_Screens screens;
    QWidget window;
    QVBoxLayout layout{&window};
    QLineEdit field;
    QPushButton button{u"&OK"_s};
    // Clicking must not take the focus, or the next key would miss the field.
    button.setFocusPolicy(Qt::NoFocus);
    layout.addWidget(&field);
    layout.addWidget(&button);
    QStringList stored;
    QObject::connect(&button, &QPushButton::clicked, [&] {
        // The field is emptied at each press, so an entry holds just the keys typed since the one
        // before: 12 by click, 3 by Alt+O, 4 by click.
        stored << field.text();
        field.clear();
    });
    window.show();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&window));
    const auto type = [&](char key, Qt::KeyboardModifiers modifiers = {}) {
        QTest::keyClick(window.windowHandle(), key, modifiers);
    };
    const auto click = [&] { QTest::mouseClick(window.windowHandle(), Qt::LeftButton, {}, button.geometry().center()); };
    type('1');
    type('2');
    click();
    type('3');
    type('o', Qt::AltModifier);
    type('4');
    click();
    WaitFor([&] { return stored.size() == 3; });
    EXPECT_EQ(stored, (QStringList{u"12"_s, u"3"_s, u"4"_s}));
}

TEST(UserInput, TheKeyOfACaptionLeadsToItsPickAndPressesItAtOnce) {
    const Z_Screens screens;
    QWidget window;
    QVBoxLayout layout{&window};
    QLineEdit field;
    QLabel caption{u"&Choice"_s};
    Z_ChooseButton pick;
    caption.setBuddy(&pick);
    for (QWidget *const widget : std::initializer_list<QWidget *>{&field, &caption, &pick}) layout.addWidget(widget);
    pick.SetText(u"A"_s);
    QStringList done;
    pick.OnPicked([&] { done << u"picked"_s; });
    pick.OnEmptied([&] { done << u"emptied"_s; });
    window.show();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&window));
    QTest::keyClick(window.windowHandle(), 'c', Qt::AltModifier);
    // Sent without waiting: the pick must have been pressed and have the focus by the time Del is
    // handled, so "picked" comes before "emptied".
    QTest::keyPress(window.windowHandle(), Qt::Key_Delete);
    WaitFor([&] { return done.size() == 2; });
    EXPECT_EQ(done, (QStringList{u"picked"_s, u"emptied"_s}));
}

TEST(UserInput, AltAloneLeadsToTheMenu) {
    const Z_Screens screens;
    QWidget window;
    QVBoxLayout layout{&window};
    QMenuBar bar;
    layout.setMenuBar(&bar);
    QMenu &menu = *bar.addMenu(u"&Edit"_s);
    menu.addAction(u"New"_s);
    window.show();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&window));
    // Alt is pressed and released alone, then e follows without a modifier; it opens the menu only
    // if the bar has taken over the keys.
    QTest::keyClick(window.windowHandle(), Qt::Key_Alt);
    QTest::keyPress(window.windowHandle(), 'e');
    WaitFor([&] { return menu.isVisible(); });
    EXPECT_TRUE(menu.isVisible());
    menu.close();
}

TEST(UserInput, AFileDialogDeletesNothing) {
    const Z_Screens screens;
    const QTemporaryDir home;
    QDir{home.path()}.mkdir(u"folder"_s);
    QFileDialog dialog{nullptr, {}, home.path()};
    dialog.selectFile(u"folder"_s);
    dialog.show();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&dialog));
    EXPECT_FALSE(dialog.findChild<QAction *>(u"qt_delete_action"_s)->isVisible());
    auto &rows = *dialog.findChild<QTreeView *>();
    // The dialog reads its folder in the background, so the row has to be awaited before it can be
    // made current.
    WaitFor([&] { return rows.model()->rowCount(rows.rootIndex()) == 1; });
    rows.setFocus();
    rows.setCurrentIndex(rows.model()->index(0, 0, rows.rootIndex()));
    bool isAsked = false;
    QTimer answer;
    // A question would run its own loop and wait for an answer, so a timer looks for one, rejects
    // it and remembers it. If none comes, Escape closes the dialog and that ends the wait.
    answer.callOnTimeout([&] {
        auto *const question = qobject_cast<QMessageBox *>(QApplication::activeModalWidget());
        if (question) question->reject(), isAsked = true;
    });
    answer.start(10);
    QTest::keyClick(dialog.windowHandle(), Qt::Key_Delete);
    QTest::keyPress(dialog.windowHandle(), Qt::Key_Escape);
    WaitFor([&] { return isAsked || !dialog.isVisible(); });
    EXPECT_FALSE(isAsked);
}

TEST(UserInput, ADoubleClickCountsWhereItBegan) {
    const Z_Screens screens;
    Z_ListView list;
    int opened = 0;
    list.OnActivated([&] { ++opened; });
    list.AddColumn(u"A"_s, 100);
    Z_ListItemList rows;
    rows.Add({u"1"_s});
    list.SetItems(rows);
    list.show();
    // Counted from the list's corner and not the viewport's. The other windows get the same
    // geometry, so the point is the same place on the screen in each.
    const QPoint row = list.viewport()->mapTo(&list, list.visualRect(list.model()->index(0, 0)).center());
    // As the desktop tells it: what follows soon is a double-click, wherever it is.
    int time = 1000;
    // The events carry their own time, 100 ms after the last click, so what counts as a
    // double-click does not depend on how fast the test runs.
    const auto click = [&](QWidget &window) {
        const QPointF place = window.mapToGlobal(row);
        time += 100;
        for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease})
            qt_handleMouseEvent(window.windowHandle(), row, place,
                                type == QEvent::MouseButtonPress ? Qt::LeftButton : Qt::NoButton, Qt::LeftButton, type, {}, time);
        QCoreApplication::processEvents();
    };
    auto dialog = std::make_unique<QPushButton>();
    dialog->setGeometry(list.geometry());
    dialog->show();
    click(*dialog);
    dialog.reset();
    // Soon after the first click and at the same place, but that one began on a window now gone,
    // so no row may open.
    click(list);
    EXPECT_EQ(opened, 0);
    // The pause of 1000 ms parts the next click from the earlier ones; the two that follow are a
    // double-click within the list and open once.
    time += 1000;
    click(list);
    click(list);
    EXPECT_EQ(opened, 1);
    // What it switches on stays on.
    QToolButton mode;
    mode.setCheckable(true);
    mode.setGeometry(list.geometry());
    mode.show();
    time += 1000;
    click(mode);
    // The second click of the pair must not switch the button off again.
    click(mode);
    EXPECT_TRUE(mode.isChecked());
}

} // namespace
