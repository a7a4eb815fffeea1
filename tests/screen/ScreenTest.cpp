/*
 * Runs whole dialogs modally and plays their user: a test queues scripts with `user.Does` and
 * answers with `user.Answers`, then starts a pac, and the scripts are taken in turn by whichever
 * dialog waits for input. A dialog that comes back after a nested one closed, or after a refused
 * Ok, takes the next script. Scripts and answers therefore have to be queued in the order in which
 * they will be needed, before the action that needs them. The tests then compare the result of
 * Start, the messages and the model, which is shared between tests and set back by the fixture.
 */
#include "host/data/IWorkSpace.h"
#include "host/module/Z_Settings.h"
#include "tests/ScriptedUser.h"
#include "tests/screen/ExampleScreen.h"

#include <QDialogButtonBox>
#include <QTextEdit>
#include <gtest/gtest.h>

using namespace Example;

namespace {

// A list with a locked row, of at most three.
class LockedCtrl : public ScreenCtrl<ExampleUseCase, Example::ListView> {
public:
    // Uses the optional parts of a list: the second column is shown only while `material` is 0,
    // and `allows` decides on each command from the selected rows. Both depend on the model, so a
    // test changes it and sends M11 to have them judged anew.
    LockedCtrl(ExampleUseCase &useCase, Example::ListView &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        AddList({.id = 5,
                 .columns = {{"ROLL_KURZBEZEICHNUNG"},
                             {"ROLL_BEZEICHNUNG", 100, nullptr, [this] { return GetModel().edited.material == 0; }}},
                 .pictures = {u"UNLOCK"_s, u"LOCK"_s},
                 .fill =
                     [this](Z_ListItemList &rows) {
                         // Add is evaluated before the argument of SetPictureID, so the count
                         // includes the new row: it is 1 for the first row, which gets picture 1
                         // (LOCK), and 2 or more for later rows, which get picture 0 (UNLOCK).
                         for (const System &system : GetModel().systems)
                             rows.Add({system.name, system.title}, system.id).SetPictureID(rows.Anzahl() == 1);
                     },
                 .message = u"M11"_s,
                 .create = {1200, [] { return true; }},
                 .remove = {1201, "ROLL_QST_DELETE_SYSTEME", [](const Z_ListItemList &) {}},
                 .allows =
                     [this](int command, const Z_ListItemList &selected) {
                         // Creating depends on the number of systems alone: with 2 it is allowed,
                         // with 3 it is not.
                         if (command == 1200) return GetModel().systems.size() < 3;
                         // The picture doubles as the lock state. One locked row among several
                         // selected is enough to refuse, while an empty selection passes this
                         // test.
                         return std::ranges::none_of(selected, [](const Z_ListItem &row) { return row.GetPictureID() == 1; });
                     }});
    }
};

// Nothing that it needs can be read.
class FailingCtrl : public ScreenCtrl<ExampleUseCase, Example::ListView> {
public:
    // Each callback fails with a text of its own, so the order of the reports shows which of them
    // ran and when.
    FailingCtrl(ExampleUseCase &useCase, Example::ListView &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        AddList({.id = 5,
                 .columns = {{"ROLL_KURZBEZEICHNUNG"}},
                 .fill =
                     [](Z_ListItemList &rows) {
                         // A row is added before the failure to show that a list filled halfway is
                         // not displayed; the test expects 0 rows.
                         rows.Add({u"half"_s});
                         Fail(u"list"_s);
                     },
                 .create = {1200, [] { return Fail(u"command"_s); }},
                 .remove = {1201, "", [](const Z_ListItemList &) {}},
                 .allows = [](int command, const Z_ListItemList &) { return command == 1200 || Fail(u"rule"_s); }});
    }
    bool OnOK() override { return Fail(u"ok"_s); }
    // It does not return. The bool lets the call stand where a result is needed: in OnOK, as a
    // create command and behind `||` in the rule, where command 1200 is let through before the
    // failure.
    static bool Fail(const QString &text) { throw Z_ReadError{text}; }
};

// Assigns columns of a file.
inline const PanelTable gridPanel{"EXAMPLE_GRID", {grid(4)}};
class GridView : public ScreenView<Model> {
public:
    explicit GridView(Model &model) : ScreenView{model, gridPanel, {.lists = "EXAMPLE_GRID"}} {}
};

// Larger than any screen.
class LargeView : public BoxView {
    using BoxView::BoxView;
    // Field 3 lies between fields 1 and 4, so its size keeps those two from being in sight
    // together.
    void InitWidgets() override { GetEdit(3)->setMinimumSize(3000, 3000); }
};

class Screens : public testing::Test {
protected:
    Screens() {
        // This runs for each test against the same manager, which accepts an id again when its
        // entry is the same. The edit commands carry Looks, which keeps them usable without the
        // edit mode.
        commands.Register({{1200, "ROLL_BEFEHL_NEU", "NEW"},
                           {1201, "ROLL_BEFEHL_LOESCHEN", "DELETE"},
                           {1202, "ROLL_BEFEHL_BEARBEITEN", "EDIT", 0, Z_Command::Looks},
                           {1873, "ROLL_BEFEHL_NEU", "NEW"},
                           {1874, "ROLL_BEFEHL_BEARBEITEN", "EDIT", 0, Z_Command::Looks},
                           {1875, "ROLL_BEFEHL_LOESCHEN", "DELETE"}});
        // The test reads `editMode` through `this` whenever it is asked, so a script can rely on a
        // value set after construction. For the same reason the destructor has to replace it
        // before the fixture is gone.
        commands.SetEditModeTest([this] { return editMode; });
        model.systems = Model{}.systems;
        // `edited` is a copy of the first system, K200, so changes to it reach `systems` only when
        // a dialog stores.
        model.edited = model.systems[0];
        model.canStore = true;
    }
    // The manager outlives the test.
    ~Screens() override {
        commands.SetEditModeTest([] { return ZGetVeskUserManager().IsEditMode(); });
    }

    // Static because it initialises the member `model`, before the body of the constructor runs.
    // The use case has to be registered before it is looked up.
    static Model &GetModel() {
        ZGetUcServer().RegisterUseCase<ExampleUseCase>(nullptr);
        return *UseCase<ExampleUseCase>()->GetModel();
    }

    bool RunSystem(const Z_PacRunMode &mode = Z_PacRunAsDlg{u"ROLL_KASTENSYSTEM_BEARBEITEN"_s}) {
        return SystemPac{mode, nullptr}.Start();
    }
    bool RunList() { return ListPac{Z_PacRunAsCloseDlg{u"ROLL_KASTENSYSTEME"_s}, nullptr}.Start(); }

    Z_CommandManager &commands = ZGetActiveCommandManager();
    Model &model = GetModel();
    bool editMode = true;
    ScriptedUser user;
};

// Four scripts for three dialogs: the list, the system, its new box, and the system again once the
// box has closed.
TEST_F(Screens, AListIsEditedThroughItsDialogs) {
    user.Does([&](Window list) {
        // M11 has the list filled again; the count of 3 shows that the rows are replaced and not
        // added to.
        model.SetChanged(u"M11"_s);
        EXPECT_EQ(list.Get<Z_ListView>(5).GetItemCount(), 3);
        list.Get<Z_ListView>(5).clearSelection();
        EXPECT_FALSE(list.IsEnabled(1));
        list.Get<Z_ListView>(5).SelectIndex(0);
        // Press returns only after the system dialog has closed, so the next three scripts run
        // inside this call and the line below already sees their result.
        list.Press(1);
        // The edited row is still the selected one, although its name went from K165 to K999 and
        // its place may have changed.
        EXPECT_EQ(list.Get<Z_ListView>(5).GetSelectedItems().pElement(0)->GetColumnText(0), u"K999"_s);
    });
    user.Does([](Window system) {
        EXPECT_EQ(system.Text(8), u"K165"_s);
        system.Type(8, u"K999"_s);
        system.Press(3);
        EXPECT_EQ(system.Get<Z_ListView>(6).GetItemCount(), 3);
    });
    user.Does([](Window box) {
        box.Type(1, u"C"_s);
        // Typed with a decimal comma, and stored as 12.5.
        box.Type(3, u"12,5"_s);
        box.SavePicture(u"BoxWithSketch"_s);
        box.Press(Z_Dialog::ok);
    });
    user.Does([](Window system) { system.Press(Z_Dialog::ok); });
    RunList();

    const auto stored = std::ranges::find(model.systems, u"K999"_s, &System::name);
    ASSERT_NE(stored, model.systems.end());
    EXPECT_EQ(stored->boxes.back().height, 12.5);
    // Shown with two decimals, kept with all.
    EXPECT_EQ(stored->correction, 12.3456);
}

TEST_F(Screens, CancelLeavesEverythingAsItWas) {
    user.Does([](Window system) {
        system.Type(8, u"X"_s);
        // Only who presses the button means it.
        system.Key(Qt::Key_A, Qt::AltModifier);
        EXPECT_EQ(system.Text(8), u"X"_s);
        // Without an ampersand Qt gives the button no mnemonic, so Alt with a letter of its
        // caption cannot cancel by accident.
        EXPECT_FALSE(system.Get<Z_PushButton>(Z_Dialog::cancel).text().contains(u'&'));
        system.Press(Z_Dialog::cancel);
    });
    EXPECT_FALSE(RunSystem());
    EXPECT_EQ(model.edited.name, u"K200"_s);
}

// Five runs: nothing changed, a change taken back, a change in a text field, a deleted box, and a
// change that is kept. The message count grows over the runs, so each expected size includes the
// earlier questions.
TEST_F(Screens, EscapeAndTheCloseBoxAskBeforeChangesAreLost) {
    const auto escape = [](Window system) { system.Key(Qt::Key_Escape); };
    user.Does(escape);
    EXPECT_FALSE(RunSystem());
    EXPECT_EQ(user.GetMessages().size(), 0);

    user.Does([&](Window system) {
        system.Type(8, u"X"_s);
        // This answer leaves the dialog open with X in it, which is why the script can go on.
        user.Answers(Z_MessageBox::Cancelled);
        escape(system);
        EXPECT_TRUE(system.Get<Z_Edit>(8).isVisible());
        // As it was before.
        system.Type(8, u"K200"_s);
        escape(system);
    });
    EXPECT_FALSE(RunSystem());
    EXPECT_EQ(user.GetMessages().size(), 1);

    user.Does([&](Window system) {
        QTest::keyClicks(system.Get<Z_PrintTextEdit>(16).findChild<QTextEdit *>(), u"text"_s);
        user.Answers(Z_MessageBox::No);
        escape(system);
    });
    EXPECT_FALSE(RunSystem());
    EXPECT_EQ(user.GetMessages().size(), 2);

    // No field tells of a deleted box.
    user.Does([&](Window system) {
        system.Get<Z_ListView>(6).SelectIndex(0);
        // The first answer is for the question about deleting, the second for the one that Escape
        // brings.
        user.Answers(Z_MessageBox::Yes);
        system.Press(5);
        user.Answers(Z_MessageBox::No);
        escape(system);
    });
    EXPECT_FALSE(RunSystem());

    user.Does([&](Window system) {
        system.Type(8, u"KEPT"_s);
        user.Answers(Z_MessageBox::Yes);
        // Closing the window goes the same way as Escape, and Yes stores the system, so Start
        // returns true.
        system.Get<Z_Edit>(8).window()->close();
    });
    EXPECT_TRUE(RunSystem());
    EXPECT_EQ(model.systems[0].name, u"KEPT"_s);
    EXPECT_TRUE(user.IsDone());
}

// Logging out happens with two dialogs open, and the inner one, the box, is asked before the
// system.
TEST_F(Screens, WhoeverLogsOutIsAskedForTheChangesOfEveryDialog) {
    const auto logOut = [&](std::initializer_list<int> answers, bool ends) {
        user.Does([](Window system) {
            system.Type(8, u"X"_s);
            system.Press(3);
        });
        // `ends` is captured by copy because the script runs only after logOut has returned.
        user.Does([ends](Window box) {
            box.Type(1, u"C"_s);
            EXPECT_EQ(Z_EntryWindow::CloseAll(), ends);
        });
        for (const int answer : answers) user.Answers(answer);
    };
    // With No twice both dialogs close without storing, and CloseAll reports true.
    logOut({Z_MessageBox::No, Z_MessageBox::No}, true);
    EXPECT_FALSE(RunSystem());
    // The box is given up, but the system is kept open by the second answer. CloseAll reports
    // false and the system needs one more script to end.
    logOut({Z_MessageBox::No, Z_MessageBox::Cancelled}, false);
    user.Does([](Window system) { system.Press(Z_Dialog::cancel); });
    EXPECT_FALSE(RunSystem());
    // The system does not have the box yet.
    logOut({Z_MessageBox::Yes}, false);
    user.Does([](Window system) { system.Press(Z_Dialog::ok); });
    EXPECT_TRUE(RunSystem());
    EXPECT_EQ(model.systems[0].boxes.back().name, u"C"_s);
    EXPECT_TRUE(user.IsDone());
}

// The first run leaves the name alone and edits only the title, so the blanks around OLD survive.
// The second types the name, and its blanks are cut off at both ends.
TEST_F(Screens, BlanksAroundAShortNameAreNoneUnlessItWasStoredSo) {
    model.edited.name = u" OLD "_s;
    user.Does([](Window system) {
        system.Type(10, u"title"_s);
        system.Press(Z_Dialog::ok);
    });
    EXPECT_TRUE(RunSystem());
    EXPECT_EQ(model.systems[0].name, u" OLD "_s);
    user.Does([](Window system) {
        system.Type(8, u"  NEW "_s);
        system.Press(Z_Dialog::ok);
    });
    EXPECT_TRUE(RunSystem());
    EXPECT_EQ(model.systems[0].name, u"NEW"_s);
}

TEST_F(Screens, ARefusedOkKeepsTheDialogOpen) {
    model.canStore = false;
    user.Does([](Window system) { system.Press(Z_Dialog::ok); });
    // The first Ok was refused, so this script meets the same dialog and not a new one.
    user.Does([&](Window system) {
        model.canStore = true;
        system.Press(Z_Dialog::ok);
    });
    EXPECT_TRUE(RunSystem());
    EXPECT_TRUE(user.IsDone());
}

TEST_F(Screens, ARefusalIsToldAndTheDialogStays) {
    user.Does([](Window system) { system.Press(3); });
    // The box is confirmed with an empty short name. Exactly one message is expected.
    user.Does([](Window box) { box.Press(Z_Dialog::ok); });
    RunSystem();
    EXPECT_EQ(user.GetMessages(), QStringList{ZGetText(u"ROLL_MSG_KURZBEZEICHNUNG_EMPTY"_s)});
}

TEST_F(Screens, ReadOnlyDialogsShowEverythingAndWriteNothing) {
    user.Does([&](Window system) {
        system.Type(8, u"X"_s);
        EXPECT_EQ(system.Text(8), u"K200"_s);
        // The pick can be pressed but takes nothing over, so its text stays empty.
        system.Press(31);
        EXPECT_EQ(system.Get<Z_ChooseButton>(31).GetText(), QString{});
        system.Get<Z_ListView>(6).SelectIndex(0);
        EXPECT_FALSE(system.IsEnabled(3));
        // Editing a box stays possible because it can be opened just to look at it, while creating
        // and deleting are locked.
        EXPECT_TRUE(system.IsEnabled(4));
        EXPECT_FALSE(system.IsEnabled(5));
        // The key has to obey the same lock as the button. No answer is queued, and both boxes are
        // still there at the end.
        system.Key(6, Qt::Key_Delete);
        system.Press(Z_Dialog::close);
    });
    EXPECT_FALSE(RunSystem(Z_PacRunAsReadOnlyDlg{u"ROLL_KASTENSYSTEM_BEARBEITEN"_s}));
    EXPECT_EQ(model.edited.boxes.size(), 2u);
}

TEST_F(Screens, KeysOfAListRunItsCommandsByTheirOwnRules) {
    user.Does([&](Window system) {
        auto &boxes = system.Get<Z_ListView>(6);
        // Nothing is selected yet, so the key must not even bring the question.
        system.Key(6, Qt::Key_Delete);
        EXPECT_TRUE(user.GetMessages().isEmpty());
        boxes.SelectIndex(0);
        user.Answers(Z_MessageBox::No);
        system.Key(6, Qt::Key_Delete);
        EXPECT_EQ(boxes.GetItemCount(), 2);
        user.Answers(Z_MessageBox::Yes);
        system.Key(6, Qt::Key_Delete);
        EXPECT_EQ(boxes.GetItemCount(), 1);
        // Two boxes less the deleted one leave a single row, which is B. Return then opens it as
        // the edit button would.
        boxes.SelectIndex(0);
        system.Key(6, Qt::Key_Return);
    });
    user.Does([](Window box) { EXPECT_EQ(box.Text(1), u"B"_s); });
    RunSystem();
}

TEST_F(Screens, CreatingNeedsTheEditModeAndEditingOpensToLookAt) {
    editMode = false;
    user.Does([&](Window list) {
        model.SetChanged(u"M11"_s);
        list.Get<Z_ListView>(5).SelectIndex(0);
        EXPECT_FALSE(list.IsEnabled(3));
        EXPECT_FALSE(list.IsEnabled(2));
        // Without the edit mode creating and deleting are off, but this button still opens the
        // system, with its fields read-only.
        list.Press(1);
    });
    user.Does([](Window system) { EXPECT_TRUE(system.Get<Z_Edit>(8).isReadOnly()); });
    RunList();
    EXPECT_TRUE(user.IsDone());
}

TEST_F(Screens, PicksTakeRecordsAndAreEmptiedWithDel) {
    user.Does([](Window system) {
        // The pick shows the text of the record and stores its id: Blende 7 ends as Z_ID 7 in
        // `cover`.
        system.Press(33);
        EXPECT_EQ(system.Get<Z_ChooseButton>(33).GetText(), u"Blende 7"_s);
        system.Press(31);
        system.Key(31, Qt::Key_Delete);
        EXPECT_EQ(system.Get<Z_ChooseButton>(31).GetText(), QString{});
        system.SavePicture(u"SystemWithPick"_s);
        system.Press(Z_Dialog::ok);
    });
    EXPECT_TRUE(RunSystem());
    EXPECT_EQ(model.edited.cover, Z_ID{7});
}

TEST_F(Screens, HandlersHearTheUserAndNotTheCode) {
    model.edited.group = u"PG 1"_s;
    user.Does([](Window system) {
        // A selection made by code must not run the handler of the combo box, so the group stays
        // at PG 1. Choose acts as the user, and then the handler empties the group.
        system.Get<Z_ComboBox>(12).SelectIndex(1);
        EXPECT_EQ(system.Get<Z_ChooseButton>(31).GetText(), u"PG 1"_s);
        system.Choose(12, 2);
        EXPECT_EQ(system.Get<Z_ChooseButton>(31).GetText(), QString{});
        system.Press(Z_Dialog::ok);
    });
    RunSystem();
    EXPECT_EQ(model.edited.material, 2);
}

TEST_F(Screens, EnterInAnEditPressesOk) {
    user.Does([](Window system) { system.Key(8, Qt::Key_Return); });
    EXPECT_TRUE(RunSystem());
}

TEST_F(Screens, ByTheKeyboardAFieldIsLeftBeforeAButtonIsPressed) {
    user.Does([](Window system) {
        QString heard;
        // Neither Alt nor Enter moves the focus by itself as a mouse click may, so the field has
        // to be told that it is left before the button acts. Otherwise a handler would still hold
        // the old text.
        system.Get<Z_Edit>(10).OnLeft([&] { heard = system.Text(10); });
        system.Type(10, u"by Alt"_s);
        system.PressAlt(3);
        EXPECT_EQ(heard, u"by Alt"_s);
        EXPECT_TRUE(system.Get<Z_Edit>(10).HasFocus());
        // No caption has this letter.
        system.Key(Qt::Key_Y, Qt::AltModifier);
        EXPECT_EQ(system.Text(10), u"by Alt"_s);
        system.Type(10, u"by Enter"_s);
        system.Key(10, Qt::Key_Return);
        EXPECT_EQ(heard, u"by Enter"_s);
    });
    RunSystem();
}

TEST_F(Screens, TabComesToRowsBeforeTheirButtonsAndF4OpensAPick) {
    user.Does([](Window system) {
        system.Key(31, Qt::Key_F4);
        EXPECT_EQ(system.Get<Z_ChooseButton>(31).GetText(), u"PG 40"_s);
        // From field 16 the focus goes to the rows of list 6 first, and from there to button 3.
        system.Focus(16);
        system.Key(Qt::Key_Tab);
        EXPECT_TRUE(system.Get<Z_ListView>(6).HasFocus());
        system.Key(Qt::Key_Tab);
        EXPECT_TRUE(system.Get<Z_PushButton>(3).HasFocus());
    });
    RunSystem();
}

TEST_F(Screens, PlaceAndColumnsComeBackAndDamagedEntriesAreHarmless) {
    // Overwrites the stored columns, their size entry and the stored place with unusable bytes.
    // The lengths are given because a plain C string would end at its first zero byte.
    const auto damage = [&settings = ZGetSettings().GetUserSetting()] {
        settings.Write(u"SARVELIN"_s, u"EXAMPLE_SYSTEM_LISTS"_s, Z_Archive{QByteArray(7, '\x7f')});
        settings.Write(u"SARVELIN"_s, u"SIZEOF_EXAMPLE_SYSTEM_LISTS"_s, Z_Archive{QByteArray("\x07\0\0\0", 4)});
        settings.Write(u"SARVELIN"_s, u"EXAMPLE_SYSTEM"_s, Z_Archive{QByteArray("\xff\xff", 2)});
    };
    damage();
    int width = 0;
    user.Does([&](Window system) {
        // Read while the entries are damaged, so this is the width that a list has without stored
        // columns. The third run compares with it after the damage is repeated.
        width = system.Get<Z_ListView>(6).columnWidth(0);
        // The geometry and the column width of 222 are kept when this run ends, and the second run
        // has to open with them.
        system.Get<Z_ListView>(6).window()->setGeometry(40, 50, 760, 640);
        system.Get<Z_ListView>(6).setColumnWidth(0, 222);
    });
    RunSystem();
    user.Does([](Window system) {
        EXPECT_EQ(system.Get<Z_ListView>(6).window()->size(), QSize(760, 640));
        EXPECT_EQ(system.Get<Z_ListView>(6).columnWidth(0), 222);
    });
    RunSystem();

    damage();
    user.Does([&](Window system) { EXPECT_EQ(system.Get<Z_ListView>(6).columnWidth(0), width); });
    RunSystem();
    EXPECT_TRUE(user.IsDone());
}

TEST_F(Screens, AWindowFromALargerScreenFitsWithItsFrame) {
    user.Does([](Window system) { system.Get<Z_ListView>(6).window()->setGeometry(400, 50, 1200, 700); });
    RunSystem();
    user.Does([](Window system) {
        const QWidget &window = *system.Get<Z_ListView>(6).window();
        // Where windows get no frame both rectangles are equal, and the check below would prove
        // nothing about the frame.
        ASSERT_NE(window.frameGeometry(), window.geometry());
        EXPECT_TRUE(window.screen()->availableGeometry().contains(window.frameGeometry()));
    });
    RunSystem();
}

TEST_F(Screens, APanelLargerThanTheScreenScrollsToTheFieldThatIsWorkedIn) {
    class : public ScriptedUser {
        bool Use(QDialog &dialog) override {
            const Window window{dynamic_cast<Z_Dialog &>(dialog).GetContainer()};
            // A widget scrolled out of view still counts as visible for isVisible; its
            // visibleRegion is empty, so that is what is asked.
            const auto isSeen = [&](int id) { return !window.Get<Z_Widget>(id).GetQWidget().visibleRegion().isEmpty(); };
            EXPECT_TRUE(dialog.screen()->availableGeometry().contains(dialog.frameGeometry()));
            EXPECT_TRUE(window.Get<Z_Edit>(1).HasFocus());
            // Ok is in sight at both ends of the panel, so the buttons do not scroll with the
            // fields.
            EXPECT_TRUE(isSeen(1) && !isSeen(4) && isSeen(Z_Dialog::ok));
            window.Focus(4);
            EXPECT_TRUE(!isSeen(1) && isSeen(4) && isSeen(Z_Dialog::ok));
            window.Focus(Z_Dialog::cancel);
            // Tab goes round from Cancel to field 1, and the panel has to scroll back up with the
            // focus.
            window.Key(Qt::Key_Tab);
            EXPECT_TRUE(isSeen(1));
            return false;
        }
    } smallScreen;
    ScreenPac<ScreenCtrl<ExampleUseCase, LargeView>>{Z_PacRunAsDlg{u"ROLL_KASTEN_ANLEGEN"_s}, nullptr}.Start();
}

TEST_F(Screens, TheColumnsOfAGridComeBack) {
    using GridPac = ScreenPac<ScreenCtrl<ExampleUseCase, GridView>>;
    user.Does([](Window window) { window.Get<Z_Grid>(4).setColumnWidth(0, 133); });
    // The two runs use separate pacs and windows, so 133 can reach the second only through what
    // the first has stored.
    GridPac{Z_PacRunAsCloseDlg{u"VORSCHAU"_s}, nullptr}.Start();
    user.Does([](Window window) { EXPECT_EQ(window.Get<Z_Grid>(4).columnWidth(0), 133); });
    GridPac{Z_PacRunAsCloseDlg{u"VORSCHAU"_s}, nullptr}.Start();
    EXPECT_TRUE(user.IsDone());
}

TEST_F(Screens, NoCommandTakesTheIdOfAnother) {
    EXPECT_NO_THROW(commands.Register({{1200, "ROLL_BEFEHL_NEU", "NEW"}}));
    // The same id with a different text is a mistake in the program, hence a logic_error. The line
    // above shows that repeating an equal entry is allowed.
    EXPECT_THROW(commands.Register({{1200, "ROLL_BEFEHL_FILTERN"}}), std::logic_error);
}

TEST_F(Screens, AListHasItsOwnSayInItsCommandsAndColumns) {
    user.Does([&](Window window) {
        auto &list = window.Get<Z_ListView>(5);
        model.SetChanged(u"M11"_s);
        EXPECT_FALSE(list.isColumnHidden(1));
        EXPECT_FALSE(list.model()->index(0, 0).data(Qt::DecorationRole).value<QIcon>().isNull());
        EXPECT_FALSE(window.IsEnabled(3));
        list.SelectIndex(0);
        EXPECT_FALSE(window.IsEnabled(2));
        list.SelectIndex(1);
        EXPECT_TRUE(window.IsEnabled(2));
        // The selection now holds the locked row 0 together with free ones, and that refuses the
        // deletion of them all.
        list.selectAll();
        EXPECT_FALSE(window.IsEnabled(2));

        model.systems.pop_back();
        model.edited.material = 1;
        // Changing the model is not enough: the message makes the list judge its columns and
        // commands again. Two systems are left, so creating is allowed, and `material` 1 hides the
        // second column.
        model.SetChanged(u"M11"_s);
        EXPECT_TRUE(list.isColumnHidden(1));
        EXPECT_TRUE(window.IsEnabled(3));
    });
    ScreenPac<LockedCtrl>{Z_PacRunAsCloseDlg{u"ROLL_KASTENSYSTEME"_s}, nullptr}.Start();
    EXPECT_TRUE(user.IsDone());
}

TEST_F(Screens, AFailureEndsWithAReportAndTheScreenStays) {
    // Declared before the cookie that refers to it, so it is destroyed after it.
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    const auto reports = [&] {
        QStringList texts;
        for (const auto &line : log.GetLines()) texts << line.text;
        return texts.join(u' ');
    };
    user.Does([&](Window window) {
        EXPECT_EQ(window.Get<Z_ListView>(5).GetItemCount(), 0);
        window.Press(3);
        window.Get<Z_ListView>(5).OnActivated([] { FailingCtrl::Fail(u"event"_s); });
        // The failed fill left the list empty, so a row is set by hand for Return to act on.
        Z_ListItemList rows;
        rows.Add({u"A"_s});
        window.Get<Z_ListView>(5).SetItems(rows);
        window.Get<Z_ListView>(5).SelectIndex(0);
        window.Key(5, Qt::Key_Return);
        // A rule is asked all the time: only who presses the button is told.
        EXPECT_TRUE(window.IsEnabled(2));
        // Opening gave "list", the create button "command" and Return "event". The failing rule
        // was asked for IsEnabled without leaving a report.
        EXPECT_EQ(reports(), u"list command event"_s);
        window.Press(2);
        window.Press(Z_Dialog::ok);
    });
    // This script gets its turn only if the dialog is still open after Ok has failed.
    user.Does([&](Window) { EXPECT_EQ(reports(), u"list command event rule ok"_s); });
    const bool done = ScreenPac<FailingCtrl>{Z_PacRunAsDlg{u"ROLL_KASTENSYSTEME"_s}, nullptr}.Start();
    EXPECT_FALSE(done);
    EXPECT_TRUE(user.IsDone());
}

TEST_F(Screens, ALongListIsPrintedAsItStands) {
    // Prints into a file, which comes last behind the printers.
    struct PrintingUser : ScriptedUser {
        bool Use(QDialog &dialog) override {
            // A button box is what tells the dialog used for printing from the others.
            if (const auto *const buttons = dialog.findChild<QDialogButtonBox *>()) {
                // Queued before the click because click returns only when the printer dialog has
                // closed; the timer fires inside that dialog's event loop and fills it in.
                QTimer::singleShot(0, &dialog, [this] {
                    auto &choice = dynamic_cast<QDialog &>(*QApplication::activeModalWidget());
                    auto &printers = *choice.findChild<QComboBox *>(u"printers"_s);
                    printers.setCurrentIndex(printers.count() - 1);
                    choice.findChild<QLineEdit *>(u"filename"_s)->setText(path);
                    choice.accept();
                });
                buttons->buttons().last()->click();
            }
            return ScriptedUser::Use(dialog);
        }
        // Declared before `path`, which is built from it. The folder and the printed file are
        // removed when `printing` ends.
        const QTemporaryDir folder;
        const QString path = folder.filePath(u"list.pdf"_s);
    } printing;
    QStringList names;
    model.edited.boxes.clear();
    for (int i = 100; i < 200; ++i) {
        // Prepending turns 100 to 199 into K199 down to K100, the order that the descending sort
        // below should print.
        names.prepend(u"K%1"_s.arg(i));
        model.edited.boxes.push_back({.name = names.front()});
    }
    printing.Does([](Window system) {
        system.Get<Z_ListView>(6).Sort(0, false);
        system.Focus(6);
        QTest::keyClick(&system.Get<Z_ListView>(6), Qt::Key_P, Qt::ControlModifier);
    });
    RunSystem();
    EXPECT_EQ(printing.GetMessages(), QStringList{ZGetText(u"ROLL_KASTEN"_s)});
    QProcess reader;
    // Needs pdftotext on the machine; if it cannot be started, waiting fails and the test stops
    // there.
    reader.start(u"pdftotext"_s, {printing.path, u"-"_s});
    ASSERT_TRUE(reader.waitForFinished());
    const QString text = QString::fromUtf8(reader.readAll());
    // pdftotext ends each page with a form feed, so more than one means at least two pages.
    EXPECT_GT(text.count(u'\f'), 1);
    static const QRegularExpression name{u"^K\\d+$"_s};
    // Keeps only the lines that are a name and nothing else, which drops titles and headings, and
    // compares them in order.
    EXPECT_EQ(text.split(u'\n').filter(name), names);
}

TEST_F(Screens, TheRightMouseButtonOpensTheCommandsOfAList) {
    QStringList offered;
    user.Does([&](Window list) {
        // An open menu runs its own event loop, in which this timer fires. It reads the entries,
        // without the ampersands of their mnemonics, and closes the menu so that sendEvent can
        // return.
        QTimer::singleShot(0, [&] {
            QWidget *const menu = QApplication::activePopupWidget();
            if (!menu) return;
            for (const QAction *const action : menu->actions()) offered << action->text().remove(u'&');
            menu->close();
        });
        QContextMenuEvent click{QContextMenuEvent::Mouse, {}, {}};
        QCoreApplication::sendEvent(list.Get<Z_ListView>(5).viewport(), &click);
    });
    RunList();
    EXPECT_EQ(offered, (QStringList{u"Neu"_s, u"Bearbeiten"_s, u"Löschen"_s, QString{}, u"Drucken …"_s}));
}

} // namespace
