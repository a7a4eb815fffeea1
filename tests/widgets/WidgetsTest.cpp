/*
 * Drives the controls and dialogs with real Qt events and compares what they show, return and
 * report as a fault. Each test builds its own controls, but clipboard, available languages, locale
 * and error handler belong to the whole process: whoever changes the languages or the locale puts
 * them back, and whoever pastes fills the clipboard first. Tests that depend on the keyboard focus
 * of a window show it and wait until it is active. Modal dialogs take their answers from a
 * ScriptedUser in the order in which they were scripted. Fields show numbers the German way, so
 * 1234.57 reads "1.234,57".
 */
#include "tests/ScriptedUser.h"

#include "Sarvelin/model/Formeln.h"
#include "host/base/Z_LanguageSettings.h"
#include "host/exchange/Z_XMLDOMDocument.h"
#include "host/screen/InputDialogs.h"
#include "host/screen/Panel.h"

#include <QBoxLayout>
#include <QClipboard>
#include <QHeaderView>
#include <QMimeData>
#include <QProcess>
#include <QScrollBar>
#include <QTemporaryDir>
#include <QTextEdit>
#include <QTextTable>
#include <gtest/gtest.h>

#include <clocale>
#include <thread>

namespace {

// Static, because a list column is given the address of the format and not a format of its own.
const Z_NumberFormat &Millimetres() {
    static const Z_NumberFormat format{u"mm"_s, 2};
    return format;
}

// The field shows two decimals but keeps the number it was given, so opening and storing a record
// doesn't round it.
TEST(Edit, AnUntouchedNumberComesBackAsItWas) {
    Z_Edit edit;
    edit.SetValidator(std::make_unique<Z_NumberValidator>(Millimetres()));
    edit.SetDouble(2.0 / 3.0);
    EXPECT_EQ(edit.text(), u"0,67"_s);
    EXPECT_EQ(edit.GetDouble(), 2.0 / 3.0);
    // The cursor stands at the front, so the text becomes "10,67". From the first key on the text
    // counts and the hidden decimals are gone.
    QTest::keyClicks(&edit, u"1"_s);
    EXPECT_EQ(edit.GetDouble(), 10.67);
    edit.clear();
    // An emptied field is read as 0, not as the number before.
    EXPECT_EQ(edit.GetDouble(), 0.0);
}

// There are two kinds of validators. One drops keys that don't fit and so needs no fault; the
// other keeps all keys and marks the text instead, because a number that silently lost a key would
// be a different number.
TEST(Edit, TheKeyboardIsJudgedAndTheDataAreNot) {
    struct Case {
        const char *name;
        // A function and not a validator, since the field takes ownership and each case needs a
        // new one.
        std::function<std::unique_ptr<IValidator>()> create;
        QString given, typed, expected;
    };
    const auto number = [](double lowest, double highest) {
        return [=] { return std::make_unique<Z_NumberValidator>(Millimetres(), lowest, highest); };
    };
    const auto key = [] { return std::make_unique<Z_KeyValidator>(4); };
    const auto formula = [] { return Z_FormelnLamellenVariabel{}.CreateValidator(); };
    for (const auto &[name, create, given, typed, expected] :
         {Case{"too long", key, u""_s, u"ABCDE"_s, u"ABCD"_s}, Case{"forbidden", key, u""_s, u"A|B\\C"_s, u"ABC"_s},
          Case{"long data stand and do not grow", key, u"ABCDEF"_s, u"G"_s, u"ABCDEF"_s},
          // Without one of its keys it would be another number.
          Case{"letters in a number", number(-9, 9), u""_s, u"-1x5"_s, u"-1x5"_s},
          Case{"a third decimal", number(0, 99), u""_s, u"1,234"_s, u"1,234"_s},
          Case{"beyond the range", number(0, 99), u""_s, u"123"_s, u"123"_s},
          Case{"a formula without its end", formula, u""_s, u"RPH/37*100"_s, u"RPH/37*100"_s}}) {
        Z_Edit edit;
        // The limit of 8 is looser than the key validator's 4, so there the validator decides. The
        // formula has 10 characters and still stands in full: where all keys are kept, the limit
        // cuts nothing either.
        edit.SetTextLimit(8);
        edit.SetValidator(create());
        edit.SetText(given);
        // Without this the keys would go in front of the given text.
        edit.end(false);
        QTest::keyClicks(&edit, typed);
        EXPECT_EQ(edit.text(), expected) << name;
        // A fault has to appear exactly where the validator keeps all keys. "ABCDEF" is longer
        // than 4 but came as data, so it is no fault.
        EXPECT_EQ(edit.GetFault().isEmpty(), !edit.GetValidator()->KeepsAllKeys()) << name;
        // The red text and the fault must go together, or the user would see a mark without a
        // reason, or the other way round.
        const bool isRed = edit.palette().color(QPalette::Text) != QGuiApplication::palette().color(QPalette::Text);
        EXPECT_EQ(isRed, !edit.GetFault().isEmpty()) << name;
    }
}

TEST(Edit, WhoIsBeyondTheLimitsIsToldThem) {
    Z_Edit edit;
    edit.SetValidator(std::make_unique<Z_NumberValidator>(Millimetres(), 0.5, 1999));
    QTest::keyClicks(&edit, u"2000"_s);
    // The limits are written in the field's own format: 0.5 as "0,50" and 1999 as "1.999,00".
    EXPECT_TRUE(edit.GetFault().contains(u"0,50 bis 1.999,00"_s)) << edit.GetFault().toStdString();
}

// The field has two forms: with thousands separators while it is idle, and without them while it
// has the focus. Changing between the two must neither touch the number nor count as a change.
TEST(Edit, ANumberStandsInFullOnceItsFieldIsLeft) {
    QWidget window;
    QHBoxLayout layout{&window};
    Z_Edit edit, next;
    layout.addWidget(&edit);
    layout.addWidget(&next);
    edit.SetValidator(std::make_unique<Z_NumberValidator>(Millimetres()));
    int left = 0;
    // Called when the field is left after a change, so the counter stays at 0 as long as the user
    // only passes by.
    edit.OnLeft([&] { ++left; });
    edit.SetDouble(1234.5678);
    EXPECT_EQ(edit.text(), u"1.234,57"_s);

    // Passing by changes nothing.
    window.show();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&window));
    // The first field in the window gets the focus when the window becomes active, so the
    // separators are gone.
    EXPECT_EQ(edit.text(), u"1234,57"_s);
    next.setFocus();
    EXPECT_EQ(edit.text(), u"1.234,57"_s);
    EXPECT_EQ(edit.GetDouble(), 1234.5678);
    EXPECT_EQ(left, 0);

    // Arriving with Tab selects the whole text, so the keys typed next replace it.
    edit.setFocus(Qt::TabFocusReason);
    QTest::keyClicks(&edit, u"1.500"_s);
    EXPECT_EQ(edit.text(), u"1.500"_s);
    next.setFocus();
    EXPECT_EQ(edit.text(), u"1.500,00"_s);
    // The point before three digits is a thousands separator: "1.500" is 1500 and not 1.5.
    EXPECT_EQ(edit.GetDouble(), 1500);
    EXPECT_EQ(left, 1);

    // Then the number before it comes back at once.
    edit.setFocus(Qt::TabFocusReason);
    QTest::keySequence(&edit, QKeySequence::Undo);
    // Undo brings back the text "1234,57", and that is what is read now. The 1234.5678 it once
    // came from ended with the first key.
    EXPECT_EQ(edit.GetDouble(), 1234.57);
    next.setFocus();
    EXPECT_EQ(left, 2);

    // A button that its Alt key has pressed gives the keyboard back.
    edit.setFocus();
    // setFocus() without a reason has to select the text just as Tab does, or "25" would be added
    // to the old number.
    QTest::keyClicks(&edit, u"25"_s);
    EXPECT_EQ(edit.text(), u"25"_s);
    next.setFocus();

    // What is no number stays for the user to mend.
    edit.setFocus(Qt::TabFocusReason);
    QTest::keyClicks(&edit, u"1.2.3"_s);
    next.setFocus();
    EXPECT_EQ(edit.text(), u"1.2.3"_s);
}

TEST(Edit, APastedCellOfATableIsItsTextAlone) {
    Z_Edit edit;
    int changes = 0;
    // Counts what the user does. The paste is one change however many characters it brings, and
    // SetText is none.
    edit.OnChanged([&] { ++changes; });
    QGuiApplication::clipboard()->setText(u"Kasten\t200\r\n"_s);
    edit.paste();
    // The tab between the cells becomes a space and the line break at the end is dropped.
    EXPECT_EQ(edit.GetText(), u"Kasten 200"_s);
    EXPECT_EQ(changes, 1);
    edit.SetText({});
    EXPECT_EQ(changes, 1);

    // What looks alike is alike: characters without a width, an umlaut in two parts, a special space, hyphen and minus.
    QGuiApplication::clipboard()->setText(u"BU\u0308RO\u200B\u00AD\u00A0A\u20111"_s);
    edit.paste();
    QTest::keyClicks(&edit, u"x"_s);
    // U and the combining dots become one Ü, the characters without a width vanish, the no-break
    // space becomes a space and the no-break hyphen a plain one.
    EXPECT_EQ(edit.GetText(), u"B\u00DCRO A-1x"_s);

    edit.SetText({});
    edit.SetValidator(std::make_unique<Z_NumberValidator>(Millimetres()));
    // The same for a number: a real minus sign, a narrow no-break space, the unit and a line break
    // still give -12.5.
    QGuiApplication::clipboard()->setText(u"\u221212,5\u202Fmm\n"_s);
    edit.paste();
    EXPECT_EQ(edit.GetDouble(), -12.5);
}

// Typed keys that don't fit are dropped by this validator, but a pasted text is kept whole and
// marked, since a silently shortened one could go unnoticed.
TEST(Edit, WhatIsPastedAndDoesNotFitStandsAndIsTold) {
    Z_Edit edit;
    edit.SetTextLimit(4);
    edit.SetValidator(std::make_unique<Z_KeyValidator>(4));
    edit.SetText(u"ABCD"_s);
    for (const auto &[pasted, told] : {std::pair{u"ABCDE"_s, u"4"_s}, {u"A|B"_s, u"|"_s}}) {
        QGuiApplication::clipboard()->setText(pasted);
        // The paste has to replace the old text, or it would be added to it and the comparison
        // below would fail.
        edit.selectAll();
        edit.paste();
        EXPECT_EQ(edit.text(), pasted);
        // The fault names the cause: the limit of 4 for "ABCDE" and the forbidden character for
        // "A|B".
        EXPECT_TRUE(edit.GetFault().contains(told)) << edit.GetFault().toStdString();
        EXPECT_NE(edit.palette().color(QPalette::Text), QGuiApplication::palette().color(QPalette::Text));
    }
}

// The first click into a number field selects all of it; a later click places the cursor. Fields
// without a number place the cursor at once.
TEST(Edit, ANumberThatIsClickedIsWrittenAnew) {
    QWidget window;
    QHBoxLayout layout{&window};
    Z_Edit edit, text;
    layout.addWidget(&text);
    layout.addWidget(&edit);
    edit.SetValidator(std::make_unique<Z_NumberValidator>(Millimetres()));
    window.show();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&window));
    // Before the second character.
    const auto place = [&](Z_Edit &field) {
        field.setCursorPosition(1);
        // QLineEdit works out how far its text is scrolled when it paints, so the cursor's
        // rectangle is right only after that.
        field.repaint();
        return field.mapTo(&window, field.inputMethodQuery(Qt::ImCursorRectangle).toRect().center());
    };
    // The click goes to the window and not to the field, so that Qt moves the focus as it does for
    // a real mouse.
    const auto click = [&](Z_Edit &field) { QTest::mouseClick(window.windowHandle(), Qt::LeftButton, {}, place(field)); };
    text.SetText(u"AB"_s);
    edit.SetDouble(12.5);
    click(edit);
    QTest::keyClicks(&edit, u"66"_s);
    EXPECT_EQ(edit.text(), u"66"_s);
    // Whoever is there already places the cursor.
    click(edit);
    QTest::keyClicks(&edit, u"0"_s);
    // The second click put the cursor after the first 6, and the 0 went in there.
    EXPECT_EQ(edit.text(), u"606"_s);
    // However he has come there.
    const QPoint second = place(edit);
    text.setFocus();
    QTest::keyClick(&text, Qt::Key_Tab);
    QTest::mouseClick(window.windowHandle(), Qt::LeftButton, {}, second);
    QTest::keyClicks(&edit, u"7"_s);
    // Tab brought the focus and this is the first click after it, so the whole number is still
    // replaced.
    EXPECT_EQ(edit.text(), u"7"_s);
    edit.setText(u"12,50"_s);
    // A double click takes the whole number with comma and decimals, not just the digits on one
    // side.
    QTest::mouseDClick(window.windowHandle(), Qt::LeftButton, {}, place(edit));
    QTest::keyClicks(&edit, u"15"_s);
    EXPECT_EQ(edit.text(), u"15"_s);
    click(text);
    QTest::keyClicks(&text, u"x"_s);
    EXPECT_EQ(text.text(), u"AxB"_s);
}

// Data beyond the limit are accepted as they came. Once the user edits them, each shorter text is
// allowed and marked until it fits: "ABCDE" has a fault, "ABC" has none.
TEST(Edit, TooLongDataCanBeShortenedStepByStep) {
    Z_Edit edit;
    edit.SetTextLimit(3);
    edit.SetText(u"ABCDEF"_s);
    EXPECT_EQ(edit.GetFault(), QString{});
    edit.end(false);
    QTest::keyClick(&edit, Qt::Key_Backspace);
    EXPECT_EQ(edit.text(), u"ABCDE"_s);
    EXPECT_NE(edit.GetFault(), QString{});
    QTest::keyClick(&edit, Qt::Key_Backspace);
    QTest::keyClick(&edit, Qt::Key_Backspace);
    EXPECT_EQ(edit.GetFault(), QString{});
}

// After SetItems no row is selected, so a user can't store a first row that he never chose.
TEST(ComboBox, WithoutAMatchNothingIsSelected) {
    Z_ListItemList rows;
    rows.Add({u"one"_s}, 1);
    rows.Add({u"two"_s}, Z_ID{2});
    Z_ComboBox combo;
    combo.SetItems(rows);
    EXPECT_EQ(combo.GetSelectedData(), nullptr);
    // The number 2 finds the row whose data are Z_ID{2}: the value is compared, not the type.
    combo.SelectData(2);
    EXPECT_EQ(combo.GetSelectedText(), u"two"_s);
    combo.SelectData(3);
    // An unknown value clears the selection instead of leaving "two" from before.
    EXPECT_EQ(combo.GetSelectedData(), nullptr);
}

TEST(ComboBox, ScrollingPastChangesNothing) {
    Z_ListItemList rows;
    rows.Add({u"one"_s}, 1);
    rows.Add({u"two"_s}, 2);
    Z_ComboBox combo;
    combo.SetItems(rows);
    combo.SelectIndex(0);
    combo.show();
    combo.setFocus();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&combo));
    // One notch of the wheel downwards. A plain QComboBox would go on to "two", and scrolling
    // through a form would change its data.
    QWheelEvent down{{}, {}, {}, {0, -120}, Qt::NoButton, Qt::NoModifier, Qt::NoScrollPhase, false};
    QApplication::sendEvent(&combo, &down);
    EXPECT_EQ(combo.currentText(), u"one"_s);
}

TEST(ComboBox, GrowsWithRowsThatComeLater) {
    Z_ComboBox combo;
    const auto fill = [&](const QString &text) {
        Z_ListItemList rows;
        rows.Add({text});
        combo.SetItems(rows);
        return combo.sizeHint().width();
    };
    // Shown before it has rows, because by default Qt fits a combo box to its contents only up to
    // the first show.
    combo.show();
    const int width = fill(u"short"_s);
    EXPECT_GT(fill(u"a text that needs much more room"_s), width);
}

// Sorting moves rows, so the selection must follow its row and not its index; it goes when new
// rows are set, while the sort order stays.
TEST(ListView, SortingFollowsTheSelectionAndStaysForNewRows) {
    Z_ListView list;
    list.AddColumn(u"name"_s, 100);
    list.AddColumn(u"size"_s, 100, &Millimetres());
    Z_ListItemList rows;
    rows.Add({u"a"_s, 10}, 1);
    rows.Add({u"b"_s, 9}, 2);
    list.SetItems(rows);
    list.SelectData(1);
    list.Sort(1);
    EXPECT_EQ(list.GetSelectedItems().pElement(0)->GetColumnText(0), u"a"_s);
    // Sizes are compared as numbers, so 9 comes before 10; as texts "10" would come first.
    EXPECT_EQ(list.GetItems().pElement(0)->GetColumnText(0), u"b"_s);
    rows.Add({u"c"_s, 9.5}, 3);
    list.SetItems(rows);
    EXPECT_EQ(list.GetSelectedCount(), 0);
    // The new 9.5 is sorted in between 9 and 10 without another call of Sort.
    EXPECT_EQ(list.GetItems().pElement(1)->GetColumnText(0), u"c"_s);

    Z_Report report;
    list.ShowColumn(0, false);
    list.WriteReport(report);
    // The report has the visible columns only, in the sorted order and in the column's number
    // format.
    EXPECT_EQ(report.ToPlainText(), u"size\n9,00 mm\n9,50 mm\n10,00 mm\n"_s);
}

TEST(ListView, TheFirstKeySelectsTheFramedRow) {
    Z_ListView list;
    list.AddColumn(u"name"_s, 100);
    Z_ListItemList rows;
    for (const auto key : {Qt::Key_Down, Qt::Key_Home, Qt::Key_Space}) {
        rows.Add({u"a"_s});
        list.SetItems(rows);
        QTest::keyClick(&list, key);
        // Down, Home and Space each have to select the first row while none is selected. Only the
        // next Down goes on to the second.
        EXPECT_EQ(list.GetSelectedIndex(), 0);
    }
    QTest::keyClick(&list, Qt::Key_Down);
    EXPECT_EQ(list.GetSelectedIndex(), 1);
}

TEST(ListView, TheSortingComesBackWithTheLayout) {
    Z_Archive layout;
    const auto create = [] {
        auto list = std::make_unique<Z_ListView>();
        list->AddColumn(u"name"_s, 100);
        list->AddColumn(u"size"_s, 100);
        return list;
    };
    const auto before = create(), after = create();
    before->Sort(1, false);
    before->StoreLayout(layout);
    // Sorted differently on purpose, so that the layout has to replace an order and not just fill
    // a gap.
    after->Sort(0);
    after->LoadLayout(layout);
    Z_ListItemList rows;
    rows.Add({u"a"_s, 1});
    rows.Add({u"b"_s, 2});
    // The rows come after the layout: the restored order, descending by size, must apply to them
    // and puts b with 2 in front of a with 1.
    after->SetItems(rows);
    EXPECT_EQ(after->GetItems().pElement(0)->GetColumnText(0), u"b"_s);
    EXPECT_EQ(after->header()->sortIndicatorSection(), 1);
}

// Also behind a layout that was stored when it didn't.
TEST(ListView, TheThirdClickOnATitleBringsTheOwnOrderBack) {
    for (const bool isSorted : {false, true}) {
        Z_ListView list;
        list.AddColumn(u"name"_s, 100);
        list.AddColumn(u"size"_s, 100);
        Z_ListItemList rows;
        for (const auto &[name, size] : {std::pair{u"b"_s, 2}, {u"c"_s, 3}, {u"a"_s, 1}}) rows.Add({name, size});
        if (isSorted) list.Sort(0);
        list.SetItems(rows);
        // Gives the stored layout the state in which a third click doesn't clear the sorting.
        // Loading it must not bring that state back.
        list.header()->setSortIndicatorClearable(false);
        Z_Archive layout;
        list.StoreLayout(layout);
        list.LoadLayout(layout);
        list.show();
        QStringList orders;
        for (int click = 0; click < 3; ++click) {
            // 20 pixels into the title, away from its edge, where a press would resize the column.
            const QPoint title{list.header()->sectionViewportPosition(1) + 20, 5};
            QTest::mouseClick(list.header()->viewport(), Qt::LeftButton, {}, title);
            QString &order = orders.emplace_back();
            for (const Z_ListItem &row : list.GetItems()) order += row.GetColumnText(0);
        }
        // By size the rows read "abc", then "cba" backwards. The third click returns to the order
        // before: "bca" as the rows were added, or "abc" if Sort(0) had set one by name.
        EXPECT_EQ(orders, (QStringList{u"abc"_s, u"cba"_s, isSorted ? u"abc"_s : u"bca"_s}));
        EXPECT_EQ(list.header()->sortIndicatorSection(), isSorted ? 0 : -1);
    }
}

// A layout that doesn't fit must be ignored as a whole. Applying part of it could leave columns
// hidden or in a wrong place.
TEST(ListView, ALayoutOfOtherColumnsOrOfAnOldFormChangesNothing) {
    const auto addColumns = [](Z_ListView &list, int count) {
        for (int i = 0; i < count; ++i) list.AddColumn(u"name"_s, 100);
    };
    Z_ListView three;
    addColumns(three, 3);
    // Makes the stored layout differ from a new list, so that taking it over would show.
    three.header()->moveSection(0, 2);
    Z_Archive other, old;
    three.StoreLayout(other);
    // The number of columns, then place and width of each.
    for (const int number : {2, 1, 222, 0, 333}) old.StoreInt32(number);
    for (Z_Archive *const layout : {&other, &old}) {
        Z_ListView list;
        addColumns(list, 2);
        const QByteArray before = list.header()->saveState();
        list.LoadLayout(*layout);
        EXPECT_EQ(list.header()->saveState(), before);
    }
}

TEST(SplitBar, ALayoutOfAnOldFormChangesNothing) {
    Z_SplitBar bar;
    for (int i = 0; i < 2; ++i) bar.addWidget(new QWidget);
    bar.resize(600, 100);
    bar.show();
    const QList<int> before = bar.sizes();
    Z_Archive old;
    // The number of parts, then the size of each.
    for (const int number : {2, 100, 495}) old.StoreInt32(number);
    bar.LoadLayout(old);
    EXPECT_EQ(bar.sizes(), before);
    Z_Archive layout;
    bar.setSizes({100, 495});
    // Read back instead of using 100 and 495, because the bar may adjust the sizes it is given.
    const QList<int> set = bar.sizes();
    bar.StoreLayout(layout);
    // Other sizes in between, so that equal ones afterwards can only come from the layout.
    bar.setSizes({300, 295});
    bar.LoadLayout(layout);
    EXPECT_EQ(bar.sizes(), set);
}

TEST(ListView, EveryPrintedPageHasTheTitlesOfTheColumns) {
    Z_ListView list;
    list.AddColumn(u"Nr."_s, 100);
    list.AddColumn(u"Name"_s, 100);
    Z_ListItemList rows;
    for (int i = 0; i < 3; ++i) rows.Add({QString::number(i), u"x"_s});
    list.SetItems(rows);
    Z_Report report;
    list.WriteReport(report);
    QTextDocument document;
    document.setHtml(report.ToHtml());
    // The cast gives null if the first frame is no table, which the ASSERT catches before the
    // table is used.
    const auto *const table = dynamic_cast<const QTextTable *>(document.rootFrame()->childFrames().value(0));
    ASSERT_TRUE(table);
    EXPECT_EQ(table->rows(), 4);
    // Qt repeats the header rows of a text table at the top of each page. The fourth row is this
    // header, the other three are the data.
    EXPECT_EQ(table->format().headerRowCount(), 1);
}

// Copying nothing must not wipe out what the user copied elsewhere.
TEST(ListView, WithoutARowThereIsNothingToCopy) {
    Z_ListView list;
    list.AddColumn(u"name"_s, 100);
    QGuiApplication::clipboard()->setText(u"before"_s);
    QTest::keySequence(&list, QKeySequence::Copy);
    EXPECT_EQ(QGuiApplication::clipboard()->text(), u"before"_s);
}

// Widths that follow only from the room available must not come back as fixed ones. A list stored
// at 700 and reopened at 1200 has to look like one that was never stored.
TEST(ListView, ColumnsThatNobodySetShareTheRoomAlsoAfterARestart) {
    const auto widthOf = [](int room, Z_Archive *stored, Z_Archive *store) {
        Z_ListView list;
        for (const int width : {100, 300, 100}) list.AddColumn(u"name"_s, width);
        if (stored) list.LoadLayout(*stored);
        list.resize(room, 200);
        list.show();
        if (store) list.StoreLayout(*store);
        return list.columnWidth(1);
    };
    Z_Archive layout;
    // Called for the layout it stores; the width itself doesn't matter here.
    widthOf(700, nullptr, &layout);
    EXPECT_EQ(widthOf(1200, &layout, nullptr), widthOf(1200, nullptr, nullptr));
}

TEST(ListView, KeepsItsPlaceWhenItIsReadAgain) {
    Z_ListView list;
    list.AddColumn(u"Nummer"_s, 100);
    const auto fill = [&](int first, int last) {
        Z_ListItemList rows;
        for (int number = first; number <= last; ++number) rows.Add({number}, number);
        list.SetItems(rows);
        // Lets the view lay out its rows first; before that its scroll bar may still have the old
        // range.
        QCoreApplication::processEvents();
        return list.verticalScrollBar()->value();
    };
    list.show();
    EXPECT_EQ(fill(1, 300), 0);
    // The scroll bar counts pixels: counted in rows, 300 of them couldn't reach 2000.
    list.verticalScrollBar()->setValue(2000);
    EXPECT_EQ(fill(1, 300), 2000);
    // Without the row that was the first, or the last.
    EXPECT_EQ(fill(2, 300), 2000);
    EXPECT_EQ(fill(2, 299), 2000);
    // None of the old rows is left, so there is no place to keep and the list starts at the top.
    EXPECT_EQ(fill(301, 600), 0);
}

// Compares a picture of the title before and after sorting: the arrow may push the text aside but
// must not be drawn over it.
TEST(ListView, TheArrowCoversNoTitle) {
    const ScriptedUser user;
    const Z_NumberFormat format{u"mm"_s, 2};
    // With a number format the title stands on the right, without one on the left, so both sides
    // are tried.
    for (const auto *const kind : {&format, static_cast<const Z_NumberFormat *>(nullptr)}) {
        Z_ListView list;
        list.AddColumn(u"Breite"_s, 0, kind);
        list.AddColumn(u"Name"_s, 100);
        list.show();
        const int text = list.header()->fontMetrics().horizontalAdvance(u"Breite"_s);
        QRect title{kind ? list.columnWidth(0) - text - 4 : 4, 0, text, list.header()->height()};
        const auto grab = [&] { return list.header()->grab(title).toImage(); };
        const QImage before = grab();
        list.Sort(0);
        // It may make room for the arrow.
        while (title.left() > 0 && grab() != before) title.translate(-1, 0);
        EXPECT_EQ(grab(), before) << bool(kind);
    }
}

TEST(ListView, AShadedRowIsSeen) {
    Z_ListView list;
    list.AddColumn(u"name"_s, 100);
    Z_ListItemList rows;
    rows.Add({u"a"_s}).SetShaded(true);
    rows.Add({u"b"_s});
    list.SetItems(rows);
    list.show();
    const QImage picture = list.viewport()->grab().toImage();
    // The bottom right corner of the cell shows the background, as the short text doesn't reach
    // it.
    const auto colourOf = [&](int row) { return picture.pixelColor(list.visualRect(list.model()->index(row, 0)).bottomRight()); };
    EXPECT_EQ(colourOf(0), QColor(210, 210, 210));
    EXPECT_NE(colourOf(1), QColor(210, 210, 210));
}

TEST(TreeView, TicksAreTheUsersOwn) {
    Z_TreeItem root{u"all"_s, 0};
    root.AddChild({u"first"_s, 1}).SetCheck(true);
    root.AddChild({u"second"_s, 2});
    Z_TreeView tree{true};
    tree.InsertItem(root);
    const auto items = tree.GetItems();
    ASSERT_EQ(items.front().GetChildren().size(), 2u);
    // The root stays without a tick though its first child has one: no tick is derived from
    // another.
    EXPECT_FALSE(items.front().GetCheck());
    EXPECT_TRUE(items.front().GetChildren().front().GetCheck());
    EXPECT_TRUE(*items.front().GetChildren().back().GetData() == 2);
}

// Reading without a change must return the very same texts with their markup, and editing one
// language must leave the other as it was.
TEST(PrintText, LanguagesThatNobodyTouchedStay) {
    Z_MultiLanguageText text;
    text.SetEntry({u"de"_s, u"Kasten"_s, {}});
    text.SetEntry({u"fr"_s, u"caisson"_s, u"<b>caisson</b>"_s});
    Z_PrintTextEdit edit;
    edit.SetValue(text);
    EXPECT_EQ(edit.GetValue(), text);

    auto &field = *edit.findChild<QTextEdit *>();
    field.selectAll();
    field.setFontWeight(QFont::Bold);
    // Drops the selection, so that the keys follow the bold word and don't replace it; they become
    // bold too.
    QTest::keyClick(&field, Qt::Key_End);
    QTest::keyClicks(&field, u" <2>"_s);
    const Z_MultiLanguageText changed = edit.GetValue();
    EXPECT_EQ(changed.GetEntries()[0].text, u"Kasten <2>"_s);
    // In the markup < and > are escaped, or the typed "<2>" would be taken for a tag. The plain
    // text keeps them as typed.
    EXPECT_EQ(changed.GetEntries()[0].markup, u"<b>Kasten &lt;2&gt;</b>"_s);
    EXPECT_EQ(changed.GetEntries()[1], text.GetEntries()[1]);
}

TEST(PrintText, WhoClicksALanguageWritesInIt) {
    Z_MultilanguageRTF::SetAvailableLanguages({u"de"_s, u"en"_s}, {u"Deutsch"_s, u"Englisch"_s});
    Z_PrintTextEdit edit;
    edit.show();
    auto &languages = *edit.findChild<QTabBar *>();
    QTest::mouseClick(&languages, Qt::LeftButton, {}, languages.tabRect(1).center());
    // The keys go to whatever has the focus, so this works only if the click on the tab has passed
    // it on to the text.
    QTest::keyClicks(edit.focusWidget(), u"box"_s);
    EXPECT_EQ(edit.GetValue().GetText(u"en"_s), u"box"_s);
    Z_MultilanguageRTF::SetAvailableLanguages({u"de"_s}, {u"Deutsch"_s});
}

// HTML would fold line breaks and repeated spaces. The second round starts from the result of the
// first, so a loss that adds up with every change would show as well.
TEST(PrintText, LinesAndSpacesOfFormattedTextsSurviveChanges) {
    Z_MultiLanguageText text;
    text.SetEntry({u"de"_s, u"Kasten\n  Breite   120\n\nEnde"_s, u"<b>Kasten</b><br>  Breite   120<br><br>Ende"_s});
    Z_PrintTextEdit edit;
    for (const QString &typed : {u"1"_s, u"2"_s}) {
        edit.SetValue(text);
        auto &field = *edit.findChild<QTextEdit *>();
        field.moveCursor(QTextCursor::End);
        QTest::keyClicks(&field, typed);
        text = edit.GetValue();
    }
    EXPECT_EQ(text.GetEntries()[0].text, u"Kasten\n  Breite   120\n\nEnde12"_s);
    EXPECT_EQ(text.GetEntries()[0].markup, u"<b>Kasten</b><br>  Breite   120<br><br>Ende12"_s);
}

// The cursor stood in bold text. That format must not survive SetValue, or the next key would turn
// a plain text into a formatted one.
TEST(PrintText, APlainTextAfterAFormattedOneStaysPlain) {
    Z_PrintTextEdit edit;
    Z_MultiLanguageText text;
    text.SetEntry({u"de"_s, u"Kasten"_s, u"<b>Kasten</b>"_s});
    edit.SetValue(text);
    auto &field = *edit.findChild<QTextEdit *>();
    field.moveCursor(QTextCursor::End);
    text.SetText(u"de"_s, u"Panzer"_s);
    edit.SetValue(text);
    QTest::keyClicks(&field, u"1"_s);
    EXPECT_EQ(edit.GetValue().GetEntries()[0].markup, QString{});
}

// What a text names shall not be opened: a pipe would be waited for without end.
TEST(PrintText, OnlyWhatTheEditorWritesIsShown) {
    Z_MultiLanguageText text;
    // Has an entity that is escaped twice, an image, a table, a lone < and a tag that is never
    // closed. The image and the table's tags vanish, the cell's text and its italics stay.
    const QString markup =
        u"<b>Kasten</b> &lt;2&gt; &amp;amp;<br><img src='/dev/zero'><table><tr><td><i>A</i></td></tr></table>< 3 <u>m"_s;
    text.SetEntry({u"de"_s, u"Kasten"_s, markup});
    Z_PrintTextEdit edit;
    edit.SetValue(text);
    auto &field = *edit.findChild<QTextEdit *>();
    EXPECT_EQ(field.toPlainText(), u"Kasten <2> &amp;\nA< 3 m"_s);
    EXPECT_FALSE(field.toHtml().contains(u"<img") || field.toHtml().contains(u"<table"));
    // Showing it in a simpler form is no change: until a key is typed, the original markup is
    // returned.
    EXPECT_EQ(edit.GetValue(), text);
    QTest::keyClicks(&field, u"1"_s);
    // After a key the markup is written anew: the image and table are gone, the lone < is escaped
    // and the open tag is closed.
    EXPECT_EQ(edit.GetValue().GetEntries()[0].markup, u"<b>1Kasten</b> &lt;2&gt; &amp;amp;<br><i>A</i>&lt; 3 <u>m</u>"_s);
    // Taking back ends with what was there.
    field.undo();
    // One undo more than there were keys must not go back beyond the loaded text and leave the
    // field empty.
    field.undo();
    EXPECT_EQ(field.toPlainText(), u"Kasten <2> &amp;\nA< 3 m"_s);

    Z_ChooseButton name;
    name.SetText(u"<img src='/dev/zero'>"_s);
    // Qt shows tool tips that look like HTML as rich text, so a name with a tag has to be escaped.
    EXPECT_FALSE(name.toolTip().contains(u"<img"));
}

TEST(PrintText, AnEmptyClipboardHasNothingToPaste) {
    Z_PrintTextEdit edit;
    auto &field = *edit.findChild<QTextEdit *>();
    field.setPlainText(u"Kasten"_s);
    // Data without any format, which is different from an empty text. The clipboard takes
    // ownership.
    QGuiApplication::clipboard()->setMimeData(new QMimeData);
    field.paste();
    EXPECT_EQ(field.toPlainText(), u"Kasten"_s);
    QGuiApplication::clipboard()->setText(u"200 "_s);
    field.paste();
    // The cursor is still at the front, and the space at the end of the pasted text is kept.
    EXPECT_EQ(field.toPlainText(), u"200 Kasten"_s);
}

TEST(Pictures, WhatIsNoMetafileIsRefused) {
    Z_EnhancedMetaFile picture;
    EXPECT_FALSE(picture.LoadFromArchiveRaw(Z_Archive{QByteArray(200, 'x')}));
    QByteArray damaged(200, '\0');
    // The signature is in its place and the first byte is 1, but everything else is zero. Checking
    // the signature alone would let this through.
    damaged.replace(40, 4, " EMF");
    damaged[0] = 1;
    EXPECT_FALSE(picture.LoadFromArchiveRaw(Z_Archive{damaged}));
}

// With a German LC_NUMERIC the C functions read and write a decimal comma, which can spoil a
// drawing that passes its numbers through text. Both pictures must be equal pixel by pixel.
TEST(Pictures, ADrawingIsTheSameInAGermanSystem) {
    Z_XMLDOMDocument samples;
    Z_Error error;
    ASSERT_TRUE(samples.Load(u":/neighbours/nachbarn.xml"_s, error));
    const auto neighbours = CreateFromXML(samples, error);
    QByteArray metafile;
    neighbours->GetExchangeItemClass()->GetRecord(u"PLANIXSRV")->GetRecords(u"zeichnungen").at(0)->Read(u"OutputData", metafile);
    const auto draw = [&] {
        Z_EnhancedMetaFile drawing;
        EXPECT_TRUE(drawing.LoadFromArchiveRaw(Z_Archive{metafile}));
        Z_PictureViewer viewer;
        viewer.SetMetaFile(&drawing);
        return viewer.grab().toImage();
    };
    const QImage expected = draw();

    const QTemporaryDir folder;
    const QString german = folder.filePath(u"de_DE.UTF-8"_s);
    // Builds the locale in a temporary folder, so that the test doesn't depend on what the system
    // has installed; LOCPATH then leads setlocale there.
    ASSERT_EQ(QProcess::execute(u"localedef"_s, {u"-i"_s, u"de_DE"_s, u"-f"_s, u"UTF-8"_s, german}), 0);
    qputenv("LOCPATH", folder.path().toLocal8Bit());
    ASSERT_TRUE(setlocale(LC_NUMERIC, "de_DE.UTF-8"));
    const QImage drawn = draw();
    // Set back before the comparison, so that later tests run with a decimal point whatever the
    // result.
    setlocale(LC_NUMERIC, "C");
    qunsetenv("LOCPATH");
    EXPECT_EQ(drawn, expected);
}

TEST(MessageBox, AskedOnAnotherThreadTheScreenThreadAnswers) {
    ScriptedUser user;
    user.Answers(Z_MessageBox::Yes);
    std::atomic<int> answer = 0;
    std::thread asker{[&] { answer = Z_MessageBox{u"?"_s, {}, Z_MessageBox::Question, Z_MessageBox::YesNo}.RunModal(); }};
    // Keeps the events of this thread running, because the box has to appear here. Joining first
    // would leave both threads waiting for each other.
    EXPECT_TRUE(QTest::qWaitFor([&] { return answer != 0; }));
    asker.join();
    EXPECT_EQ(answer, Z_MessageBox::Yes);
}

// The exception must travel back to the calling thread. If it stayed on the screen thread, it
// would end in the event loop and the asker would know nothing.
TEST(ScreenThread, AFailureOnItBelongsToWhoeverAsked) {
    std::atomic<bool> caught = false;
    std::thread asker{[&] {
        try {
            ZOnScreenThread([] { throw std::runtime_error{"wanted"}; });
        } catch (const std::runtime_error &) {
            caught = true;
        }
    }};
    EXPECT_TRUE(QTest::qWaitFor([&] { return bool{caught}; }));
    asker.join();
}

// Nobody is scripted here, so the result is Cancelled and not a Yes that nobody gave.
TEST(MessageBox, WithoutAnAnswerItIsCancelled) {
    EXPECT_EQ(Z_MessageBox(u"?"_s, {}, Z_MessageBox::Question, Z_MessageBox::YesNo).RunModal(), Z_MessageBox::Cancelled);
}

TEST(InputDialogs, AskForOneThing) {
    ScriptedUser user;
    // Without a row it stays.
    user.Answers(-1);
    user.Answers(Z_MessageBox::Ok);
    user.Answers(1);
    Z_ListItemList rows;
    rows.Add({u"A"_s, u"first"_s});
    rows.Add({u"B"_s, u"second"_s});
    const auto choose = [&] { return ZChooseRow(u"ZST_PROFIL_WAEHLEN"_s, {u"ZST_KURZBEZ"_s, u"ZST_BEZEICHNUNG"_s}, rows); };
    EXPECT_EQ(choose(), 1);
    // No number is none, but no text is one.
    user.Answers(QString{u""_s});
    user.Answers(Z_MessageBox::Ok);
    user.Answers(u"12.5 mm"_s);
    // Here the point is a decimal one, since no three digits follow it, and the unit is skipped.
    EXPECT_EQ(ZEnterNumber(u"ZST_PREIS"_s, std::make_unique<Z_NumberValidator>(Millimetres())), 12.5);
    user.Answers(QString{u""_s});
    EXPECT_EQ(ZEnterText(u"ZST_PREIS"_s, 10), QString{u""_s});
    user.Answers(u"2 *\n rph"_s);
    // The line break and the space after it become a single space.
    EXPECT_EQ(ZEditFormula(Z_FormelnLamellenVariabel{}, {}), u"2 * rph"_s);
    // No answer is left for this call, so it ends as cancelled with -1.
    EXPECT_EQ(choose(), -1);

    // Where there is nothing to choose, OK takes nothing.
    rows.RemoveAll();
    user.Answers(0);
    const auto asked = user.GetMessages().size();
    EXPECT_EQ(choose(), -1);
    // Exactly one entry more: with an empty list the user isn't sent back to choose a row.
    EXPECT_EQ(user.GetMessages().size(), asked + 1);

    // What is no formula is told, and the dialog stays.
    user.Answers(u"2 * xyz"_s);
    user.Answers({});
    // The refused text isn't handed out. nullopt tells the caller that nothing was entered, which
    // an empty text wouldn't.
    EXPECT_EQ(ZEditFormula(Z_FormelnLamellenVariabel{}, {}), std::nullopt);
}

// Errors are collected until the events are processed and then shown in one message, in order and
// without repeats.
TEST(Errors, WhatComesTogetherIsShownTogether) {
    ScriptedUser user;
    ZGetActiveErrorHandler().AddError(u"one"_s);
    ZGetActiveErrorHandler().AddError(u"two"_s);
    ZGetActiveErrorHandler().AddError(u"one"_s);
    QCoreApplication::processEvents();
    EXPECT_EQ(user.GetMessages(), QStringList{u"one\ntwo"_s});
}

// A key that only one language has would leave the other without a text. The key is the first word
// of a line, compared without regard to case.
TEST(Texts, BothLanguagesHaveTheSameKeys) {
    const auto keys = [](const QString &language) {
        QFile file{u":/texts/%1.txt"_s.arg(language)};
        EXPECT_TRUE(file.open(QIODevice::ReadOnly));
        QStringList found;
        for (const QString &line : QString::fromUtf8(file.readAll()).split(u'\n', Qt::SkipEmptyParts))
            if (!line.startsWith(u'#')) found << line.section(u' ', 0, 0).toUpper();
        found.sort();
        // removeDuplicates returns how many it took out, so this also finds a key that is defined
        // twice in one language.
        EXPECT_EQ(found.removeDuplicates(), 0);
        return found;
    };
    EXPECT_EQ(keys(u"de"_s), keys(u"en"_s));
}

TEST(WidgetContainer, HasEachIdOnce) {
    Z_WidgetContainer panel;
    Z_Label first, second;
    panel.Add(1, &first);
    // A second control under the same id would make it unclear which one the id means, so it is
    // refused with an exception.
    EXPECT_THROW(panel.Add(1, &second), std::logic_error);
}

} // namespace

TEST(PrintText, EveryLanguageIsReachedWithTheKeyboard) {
    Z_MultilanguageRTF::SetAvailableLanguages({u"de"_s, u"en"_s}, {u"Deutsch"_s, u"Englisch"_s});
    Z_PrintTextEdit edit;
    // The control took its languages when it was made, so the shared list can go back at once and
    // the two tabs stay.
    Z_MultilanguageRTF::SetAvailableLanguages({u"de"_s}, {u"Deutsch"_s});
    edit.show();
    edit.SetFocus();
    QTest::keyClick(edit.window()->focusWidget(), Qt::Key_Tab);
    // Tab must leave the text instead of being written into it.
    EXPECT_EQ(edit.window()->focusWidget(), edit.findChild<QTabBar *>());
    edit.SetFocus();
    QTest::keyClicks(edit.window()->focusWidget(), u"Kasten"_s);
    // Also backwards the tabs are next to the text. Right then selects the second language and Tab
    // leads back into the text.
    QTest::keyClick(edit.window()->focusWidget(), Qt::Key_Backtab);
    QTest::keyClick(edit.window()->focusWidget(), Qt::Key_Right);
    QTest::keyClick(edit.window()->focusWidget(), Qt::Key_Tab);
    QTest::keyClicks(edit.window()->focusWidget(), u"box"_s);
    EXPECT_EQ(edit.GetValue().GetText(u"de"_s), u"Kasten"_s);
    EXPECT_EQ(edit.GetValue().GetText(u"en"_s), u"box"_s);
}
