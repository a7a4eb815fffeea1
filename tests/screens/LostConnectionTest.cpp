// The main window over a database on a server that can't be reached for a while.
#include "host/module/Z_Settings.h"
#include "tests/ServerProxy.h"
#include "tests/screens/MainScreen.h"

#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"

namespace {

class LostConnection : public MainScreen {
protected:
    void SetUp() override {
        if (TestWorkSpace::GetPlace() != TestWorkSpace::Server) GTEST_SKIP() << "there is no server";
        pac.reset();
        ZGetUcServer().ReleaseAll();
        proxy = std::make_unique<ServerProxy>(database.GetPath());
        Z_Error error;
        remote = Z_WorkSpace::Open(proxy->GetAddress(), error);
        ASSERT_TRUE(remote) << error.GetDetails().join(u' ').toStdString();
        ZGetVeskApplication().SetWorkSpace(remote.get());
        RegisterUseCases(remote.get());
        Start();
        Run(Befehl::editmodus);
        Select(19, hersteller);
    }
    void TearDown() override {
        pac.reset();
        ZGetVeskUserManager().CloseEditMode();
        ZGetUcServer().ReleaseAll();
        ZGetVeskApplication().SetWorkSpace(&*database);
    }

    // The screens and the connection of the edit mode notice it at once.
    void SetReachable(bool isReachable) {
        proxy->SetReachable(isReachable);
        QTest::qWait(200);
        ZGetActiveCommandManager().UpdateStates();
    }
    static Window GetSystems() { return GetWindow().Panel(Hauptfenster::kastensysteme); }

    std::unique_ptr<ServerProxy> proxy;
    std::unique_ptr<Z_WorkSpace> remote;
};

} // namespace

TEST_F(LostConnection, WhatWasTypedStaysInItsDialogAndIsStoredLater) {
    const QString unreachable = ZGetText(u"ZST_MSG_KEINE_VERBINDUNG"_s);
    user.Does([&](Window system) {
        system.Type(8, u"GETIPPT"_s);
        SetReachable(false);
        system.Press(Z_Dialog::ok);
    });
    user.Does([&](Window system) {
        ASSERT_EQ(user.GetMessages().size(), 1);
        EXPECT_TRUE(user.GetMessages()[0].contains(unreachable + u'\n')) << user.GetMessages()[0].toStdString();
        EXPECT_EQ(system.Text(8), u"GETIPPT"_s);
        SetReachable(true);
        system.Press(Z_Dialog::ok);
    });
    GetSystems().Get<Z_ListView>(5).SelectIndex(0);
    GetSystems().Press(1);
    EXPECT_TRUE(user.IsDone());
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
    auto otto = database->TakeEditMode(u"otto"_s, others);
    ASSERT_TRUE(otto);
    user.Does([](Window system) {
        EXPECT_TRUE(system.Get<Z_Edit>(8).isReadOnly());
        system.Press(Z_Dialog::cancel);
    });
    GetSystems().Get<Z_ListView>(5).SelectIndex(0);
    GetSystems().Press(1);
    EXPECT_TRUE(user.IsDone());
    otto.reset();
    Run(Befehl::editmodus);
    EXPECT_TRUE(ZGetActiveCommandManager().Find(Befehl::editmodus)->checked.value());
}

TEST_F(LostConnection, AColleagueWhoWasFasterKeepsHisWork) {
    std::shared_ptr<Z_Connection> otto;
    const auto hasEnded = [](Window system) {
        const auto labels = system.Get<Z_Edit>(8).window()->findChildren<QLabel *>();
        return std::ranges::any_of(labels, [](const QLabel *label) {
            return label->isVisible() && label->text() == ZGetText(u"ZST_EDITMODUS_BEENDET"_s);
        });
    };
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
    EXPECT_EQ(UseCase<Z_Uc_KastenSystem>()->Load(id)->GetBezeichnung(), u"Ottos"_s);
    EXPECT_EQ(GetSystems().Get<Z_ListView>(5).GetSelectedItems().pElement(0)->GetColumnText(1), u"Ottos"_s);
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
    Select(19, hersteller);
    Select(20, hersteller);
    EXPECT_GT(rows.GetItemCount(), 0);
    EXPECT_EQ(rows.GetEmptyText(), ZGetText(u"ZST_LISTE_LEER"_s));
}
