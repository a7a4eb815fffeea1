// The main window over a database on a server that can't be reached for a while.
#include "host/module/Z_Settings.h"
#include "tests/ServerProxy.h"
#include "tests/screens/MainScreen.h"

#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"

using namespace std::chrono_literals;

namespace {

// MainScreen's constructor has already filled the database and opened a window directly on it.
// SetUp replaces that window by one whose work space goes through a proxy, which the test can cut,
// slow down or break. `database` doesn't go through the proxy, so a test uses it to act as a
// colleague or to look at what is really stored.
class LostConnection : public MainScreen {
protected:
    void SetUp() override {
        // GTEST_SKIP leaves SetUp and the test body is not run, but TearDown still is. It
        // therefore has to cope with `proxy` and `remote` being null.
        if (TestWorkSpace::GetPlace() != TestWorkSpace::Server) GTEST_SKIP() << "there is no server";
        // Window and use cases were set up over `database`. They go first, so that nothing keeps
        // working on it directly once the application has the remote work space.
        pac.reset();
        ZGetUcServer().ReleaseAll();
        proxy = std::make_unique<ServerProxy>(database.GetPath());
        Z_Error error;
        remote = Z_WorkSpace::Open(proxy->GetAddress(), error);
        ASSERT_TRUE(remote) << error.GetDetails().join(u' ').toStdString();
        ZGetVeskApplication().SetWorkSpace(remote.get());
        RegisterUseCases(remote.get());
        Start();
        // The edit mode is taken over the remote connection, so cutting the proxy ends it. Each
        // test begins in edit mode with the list of node 19 in front.
        Run(Befehl::editmodus);
        Select(19, hersteller);
    }
    void TearDown() override {
        // `remote` is destroyed before the destructor of MainScreen runs, and that one still
        // closes the edit mode and releases the use cases. So everything that uses `remote` is
        // taken down here, and the application gets `database` back instead of a dangling pointer.
        pac.reset();
        ZGetVeskUserManager().CloseEditMode();
        ZGetUcServer().ReleaseAll();
        ZGetVeskApplication().SetWorkSpace(&*database);
    }

    // The screens and the connection of the edit mode notice it at once.
    void SetReachable(bool isReachable) {
        proxy->SetReachable(isReachable);
        // qWait keeps the event loop running, so whatever the change sets off gets its turn. The
        // states of the commands are then refreshed by hand.
        QTest::qWait(200);
        ZGetActiveCommandManager().UpdateStates();
    }
    static Window GetSystems() { return GetWindow().Panel(Hauptfenster::kastensysteme); }

    // Declared before `remote` and so destroyed after it: the connection never outlives its proxy
    // the other way round.
    std::unique_ptr<ServerProxy> proxy;
    std::unique_ptr<Z_WorkSpace> remote;
};

} // namespace

// Steps are used up in order, one whenever a dialog waits for the user. OK fails in the first, so
// the second goes on in the same dialog; the third serves the dialog that Press(4) opens in the
// middle of the second.
TEST_F(LostConnection, WhatWasTypedStaysInItsDialogAndIsStoredLater) {
    const QString unreachable = ZGetText(u"ZST_MSG_KEINE_VERBINDUNG"_s);
    user.Does([&](Window system) {
        system.Type(8, u"GETIPPT"_s);
        SetReachable(false);
        system.Press(Z_Dialog::ok);
    });
    user.Does([&](Window system) {
        // An ASSERT in a step leaves only that step, not the test.
        ASSERT_EQ(user.GetMessages().size(), 1);
        EXPECT_TRUE(user.GetMessages()[0].contains(unreachable + u'\n')) << user.GetMessages()[0].toStdString();
        EXPECT_EQ(system.Text(8), u"GETIPPT"_s);
        SetReachable(true);
        system.Get<Z_ListView>(6).SelectIndex(0);
        system.Press(4);
        system.Press(Z_Dialog::ok);
    });
    // The dialogs that it opens can still be edited, too.
    user.Does([](Window box) {
        EXPECT_FALSE(box.Get<Z_Edit>(25).isReadOnly());
        box.Press(Z_Dialog::cancel);
    });
    GetSystems().Get<Z_ListView>(5).SelectIndex(0);
    GetSystems().Press(1);
    EXPECT_TRUE(user.IsDone());
    // Still the one message from the failed attempt: the second OK went through without another.
    EXPECT_EQ(user.GetMessages().size(), 1);
    EXPECT_TRUE(UseCase<Z_Uc_KastenSystem>()->Load(hersteller, u"GETIPPT"_s));
}

// Somebody else may have it by now.
TEST_F(LostConnection, TheWindowShowsThatTheEditModeHasEnded) {
    EXPECT_TRUE(ZGetActiveCommandManager().Find(Befehl::editmodus)->checked.value());
    SetReachable(false);
    EXPECT_FALSE(ZGetActiveCommandManager().Find(Befehl::editmodus)->checked.value());
    SetReachable(true);
    QStringList others;
    // The edit mode is free although the connection is back, so the window hasn't silently taken
    // it again. Otto holds it for as long as the pointer lives.
    auto otto = database->TakeEditMode(u"otto"_s, others);
    ASSERT_TRUE(otto);
    user.Does([](Window system) {
        EXPECT_TRUE(system.Get<Z_Edit>(8).isReadOnly());
        system.Press(Z_Dialog::cancel);
    });
    GetSystems().Get<Z_ListView>(5).SelectIndex(0);
    GetSystems().Press(1);
    EXPECT_TRUE(user.IsDone());
    // Without this the command below would find the edit mode taken.
    otto.reset();
    Run(Befehl::editmodus);
    EXPECT_TRUE(ZGetActiveCommandManager().Find(Befehl::editmodus)->checked.value());
}

TEST_F(LostConnection, AColleagueWhoWasFasterKeepsHisWork) {
    // Lives outside the steps, so that Otto still holds the edit mode when the second step looks
    // at the refusal.
    std::shared_ptr<Z_Connection> otto;
    const auto hasEnded = [](Window system) {
        const auto labels = system.Get<Z_Edit>(8).window()->findChildren<QLabel *>();
        return std::ranges::any_of(labels, [](const QLabel *label) {
            return label->isVisible() && label->text() == ZGetText(u"ZST_EDITMODUS_BEENDET"_s);
        });
    };
    // Empty while the steps are queued. The first step reads it by reference, after the selected
    // row has supplied it below.
    Z_ID id;
    user.Does([&](Window system) {
        system.Type(10, u"Erikas"_s);
        EXPECT_FALSE(hasEnded(system));
        SetReachable(false);
        SetReachable(true);
        EXPECT_TRUE(hasEnded(system));
        QStringList others;
        otto = database->TakeEditMode(u"otto"_s, others);
        ASSERT_TRUE(otto);
        // The change is to be stored under Otto's name, since the message to the slower user must
        // name him.
        database->SetUser(Z_VeskStartUpInfo{u"otto"_s}.GetUserId());
        const auto ottos = database->LoadObject<Z_Sarvel_KastenSystem>(id);
        ottos->SetBezeichnung(u"Ottos"_s);
        ASSERT_TRUE(database->Update(*ottos));
        system.Press(Z_Dialog::ok);
    });
    user.Does([&](Window system) {
        ASSERT_EQ(user.GetMessages().size(), 1);
        EXPECT_TRUE(user.GetMessages()[0].contains(u"otto"_s)) << user.GetMessages()[0].toStdString();
        EXPECT_EQ(system.Text(10), u"Erikas"_s);
        system.Press(Z_Dialog::cancel);
    });
    GetSystems().Get<Z_ListView>(5).SelectIndex(0);
    id = GetSystems().Get<Z_ListView>(5).GetSelectedItems().pElement(0)->GetZid();
    GetSystems().Press(1);
    EXPECT_TRUE(user.IsDone());
    // Otto's text has survived in the database, and the list shows it too, although the dialog was
    // cancelled.
    EXPECT_EQ(UseCase<Z_Uc_KastenSystem>()->Load(id)->GetBezeichnung(), u"Ottos"_s);
    EXPECT_EQ(GetSystems().Get<Z_ListView>(5).GetSelectedItems().pElement(0)->GetColumnText(1), u"Ottos"_s);
}

// A question stays open, and a colleague goes on.
TEST_F(LostConnection, WhatIsDecidedTooLateIsNotDone) {
    // Does something else before each answer and each dialog, as if time passed while the question
    // stood open. Constructing it is enough to have it asked instead of `user`.
    struct SlowUser : ScriptedUser {
        QVariant Answer(const QString &title, const QString &text) override {
            return meanwhile(), ScriptedUser::Answer(title, text);
        }
        bool Use(QDialog &dialog) override { return meanwhile(), ScriptedUser::Use(dialog); }
        std::function<void()> meanwhile = [] {};
    } slow;
    // The imports below need files to read. They are exported first, while `meanwhile` still does
    // nothing.
    const QTemporaryDir folder;
    const QString package = folder.filePath(u"roll_datenpaket.cab"_s), prices = folder.filePath(u"preise.txt"_s);
    slow.Answers(folder.path());
    Run(Befehl::datenpaketAlle);
    // Captures by value, because the step runs after this call has returned. It also serves for
    // other single fields further down, such as the name of a copy.
    const auto writeTo = [](int file, const QString &path) {
        return [=](Window dialog) {
            dialog.Type(file, path);
            dialog.Key(file, Qt::Key_Tab);
            dialog.Press(Z_Dialog::ok);
        };
    };
    slow.Does(writeTo(1, folder.path()));
    Run(Befehl::xmlExport);
    slow.Does(writeTo(6, prices));
    Run(Befehl::preiseExport);

    std::shared_ptr<Z_Connection> otto;
    slow.meanwhile = [&] {
        // Only the first question of a command costs the edit mode. expectUndone resets `otto`,
        // which arms this again for the next command.
        if (otto) return;
        SetReachable(false);
        SetReachable(true);
        QStringList others;
        otto = database->TakeEditMode(u"otto"_s, others);
        ASSERT_TRUE(otto);
    };
    const struct {
        int node, command;
        std::vector<QVariant> answers;
        std::function<void(Window)> step = {};
    } decisions[]{{Knotenart::Hersteller, Befehl::loeschen, {Z_MessageBox::Yes}},
                  {Knotenart::Hersteller, Befehl::duplizieren, {}, writeTo(7, u"KOPIE"_s)},
                  {Knotenart::Hersteller, Befehl::datenpaketEinspielen, {package, Z_MessageBox::Yes}},
                  {Knotenart::Hersteller, Befehl::xmlImport, {}, writeTo(1, folder.path())},
                  {Knotenart::Hersteller,
                   Befehl::preiseImport,
                   {},
                   [&](Window dialog) {
                       dialog.Type(3, prices);
                       dialog.Key(3, Qt::Key_Tab);
                       // Row 0 gets entry 1 of its box and row 4 entry 5. The cast to a reference
                       // throws if a cell holds no combo box.
                       for (const int row : {0, 4})
                           dynamic_cast<QComboBox &>(*dialog.Get<Z_Grid>(4).cellWidget(row, 1)).setCurrentIndex(row + 1);
                       dialog.Press(Z_Dialog::ok);
                   }},
                  {Knotenart::Rollladenprofile, Befehl::loeschen, {Z_MessageBox::Yes}},
                  {Knotenart::Rollladenprofile, Befehl::massenaenderung, {0, Z_MessageBox::No}},
                  {Knotenart::Rollladenprofile, Befehl::preiseUmrechnen, {}, writeTo(2, u"2"_s)}};
    const auto expectUndone = [&](const auto &decision) {
        Select(decision.node, hersteller);
        GetWindow().Panel(Hauptfenster::profile).Get<Z_ListView>(5).SelectIndex(0);
        const QDateTime before = database->GetMaxModDate();
        // Only messages from here on count, so the one from an earlier decision can't make a later
        // one pass.
        const qsizetype messages = slow.GetMessages().size();
        for (const QVariant &answer : decision.answers) slow.Answers(answer);
        if (decision.step) slow.Does(decision.step);
        EXPECT_TRUE(Run(decision.command));
        EXPECT_TRUE(slow.GetMessages().mid(messages).endsWith(ZGetText(u"ZST_MSG_EDITMODUS_BEENDET"_s))) << decision.command;
        EXPECT_EQ(database->GetMaxModDate(), before) << decision.command;
        EXPECT_TRUE(slow.IsDone()) << decision.command;
        // Otto gives the edit mode back and the window takes it again, as the next decision has to
        // start with it.
        otto.reset();
        Run(Befehl::editmodus);
    };
    for (const auto &decision : decisions) expectUndone(decision);

    // No answer is no yes.
    std::chrono::seconds delay = 6s;
    // The first question sets a delay of 6 s and leaves 0 s in `delay`, so the next one makes the
    // server quick again. The connection is never cut here; the late reply alone must stop the
    // deletion.
    slow.meanwhile = [&] { proxy->SetDelay(std::exchange(delay, 0s)); };
    expectUndone(decisions[0]);
}

TEST_F(LostConnection, AMassChangeThatIsNotCommittedHasFailed) {
    GetSystems().Get<Z_ListView>(5).selectAll();
    const QDateTime before = database->GetMaxModDate();
    for (const int answer : {0, int(Z_MessageBox::No)}) user.Answers(answer);
    // The changes are made and only their commit gets lost. The user must then be told that
    // nothing was changed, and the date must agree.
    proxy->BreakNextCommit(ServerProxy::LosesCommit);
    EXPECT_TRUE(Run(Befehl::massenaenderung));
    EXPECT_TRUE(user.IsDone());
    EXPECT_EQ(database->GetMaxModDate(), before);
    EXPECT_TRUE(user.GetMessages().join(u'\n').endsWith(ZGetText(u"ROLL_MASSDATA_NICHTS_GEAENDERT"_s)));
}

TEST_F(LostConnection, AListThatCantBeReadIsNoEmptyList) {
    const auto &rows = GetWindow().Panel(Hauptfenster::panzersysteme).Get<Z_ListView>(5);
    SetReachable(false);
    Select(20, hersteller);
    QCoreApplication::processEvents();
    EXPECT_EQ(user.GetMessages().size(), 1);
    EXPECT_EQ(rows.GetItemCount(), 0);
    EXPECT_EQ(rows.GetEmptyText(), ZGetText(u"ZST_LISTE_UNGELESEN"_s));
    SetReachable(true);
    // Node 20 is still the current one, so the way leads over node 19 to have its list read anew.
    Select(19, hersteller);
    Select(20, hersteller);
    EXPECT_GT(rows.GetItemCount(), 0);
    EXPECT_EQ(rows.GetEmptyText(), ZGetText(u"ZST_LISTE_LEER"_s));
}
