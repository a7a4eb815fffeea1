// What is special about a database on a server: the way to it can break.
#include "tests/ServerProxy.h"
#include "tests/data/WorkSpaceTest.h"

#include "host/base/Z_Resource.h"
#include "host/data/Z_Connection.h"

#include <thread>

namespace {

class PostgresServer : public WorkSpaceTest {
protected:
    void SetUp() override {
        if (TestWorkSpace::GetPlace() != TestWorkSpace::Server) GTEST_SKIP() << "there is no server";
    }

    // As when the server starts anew.
    void BreakConnections() {
        Z_Connection::Open(workspace.GetPath())->Prepare(
            u"SELECT pg_terminate_backend(pid, 5000) FROM pg_stat_activity WHERE datname=current_database() AND pid<>pg_backend_pid()"_s)->FetchValues();
    }
};

} // namespace

TEST_F(PostgresServer, AfterALostConnectionTheNextTryConnectsAgain) {
    ASSERT_TRUE(workspace->Insert(Farbe(1)));
    BreakConnections();
    EXPECT_EQ(Found({}), QList<qint64>{1});
    BreakConnections();
    EXPECT_TRUE(workspace->Insert(Farbe(2)));
    EXPECT_FALSE(log.HasErrors());

    // Half of a transaction is never stored, and half of a snapshot never read.
    {
        Z_Transaction transaction{*workspace};
        ASSERT_TRUE(workspace->Insert(Farbe(3)));
        BreakConnections();
        EXPECT_FALSE(workspace->Insert(Farbe(4)));
        EXPECT_EQ(log.GetLines().back().text, ZGetText(u"ZST_MSG_VERBINDUNG_VERLOREN"_s));
        EXPECT_FALSE(workspace->Insert(Farbe(5)));
        EXPECT_FALSE(transaction.Commit());
    }
    {
        const Z_Snapshot snapshot{*workspace};
        EXPECT_EQ(Found({}).size(), 2);
        BreakConnections();
        EXPECT_THROW(Found({}), Z_ReadError);
        EXPECT_THROW(Found({}), Z_ReadError);
    }
    EXPECT_EQ(Found({}), (QList<qint64>{1, 2}));
}

TEST_F(PostgresServer, ACommitWithoutAnAnswerIsLookedUp) {
    ServerProxy proxy{workspace.GetPath()};
    Z_Error error;
    const auto remote = Z_WorkSpace::Open(proxy.GetAddress(), error);
    ASSERT_TRUE(remote) << error.GetDetails().join(u' ').toStdString();
    proxy.BreakNextCommit(ServerProxy::LosesAnswer);
    EXPECT_TRUE(remote->Insert(Farbe(1)));
    EXPECT_FALSE(log.HasErrors());
    proxy.BreakNextCommit(ServerProxy::LosesCommit);
    EXPECT_FALSE(remote->Insert(Farbe(2)));
    EXPECT_EQ(Found({}), QList<qint64>{1});
    EXPECT_TRUE(remote->Insert(Farbe(2)));
}

TEST_F(PostgresServer, AWriteThatFindsNoServerLeavesNoTransactionOpen) {
    ServerProxy proxy{workspace.GetPath()};
    Z_Error error;
    const auto remote = Z_WorkSpace::Open(proxy.GetAddress(), error);
    ASSERT_TRUE(remote) << error.GetDetails().join(u' ').toStdString();
    proxy.SetReachable(false);
    EXPECT_FALSE(remote->Insert(Farbe(1)));
    proxy.SetReachable(true);
    EXPECT_NO_THROW(remote->LoadObjects(Z_Farbe{}));
    // In a transaction this would be the end of it, instead of another try.
    BreakConnections();
    EXPECT_NO_THROW(remote->LoadObjects(Z_Farbe{}));
}

// Whoever carries whole tables waits once for many rows.
TEST_F(PostgresServer, RowsThatFailAreNoticedBeforeTheTransactionEnds) {
    const auto store = [&](qint64 zid) {
        Z_DataContainer row{Z_Farbe::GetStaticDataContainerDef()};
        Farbe(zid).ToDataContainer(row);
        row.GetValues()[2] = qint64{0};
        return workspace->StoreRow(std::move(row));
    };
    const auto storeAll = [&] {
        Z_Transaction transaction{*workspace};
        bool stored = true;
        for (qint64 zid = 1; zid <= 1000; ++zid) stored = stored && store(zid);
        return stored && transaction.Commit();
    };
    ASSERT_TRUE(workspace.LetFail(u"INSERT ON TEST_FARBE WHEN NEW.FA_ID=990"_s));
    EXPECT_FALSE(storeAll());
    EXPECT_TRUE(log.GetLines().back().text.contains(u"wanted"_s));
    EXPECT_TRUE(Found({}).isEmpty());
    ASSERT_TRUE(workspace.LetSucceed());
    EXPECT_TRUE(storeAll());
    EXPECT_EQ(Found({}).size(), 1000);
}

TEST_F(PostgresServer, TheEditModeEndsWithItsConnection) {
    QStringList others;
    const auto erika = workspace->TakeEditMode(u"erika"_s, others);
    ASSERT_TRUE(erika && erika->HasEditMode());
    EXPECT_EQ(workspace->TakeEditMode(u"otto"_s, others), nullptr);
    EXPECT_EQ(others, QStringList{u"erika"_s});
    BreakConnections();
    EXPECT_FALSE(erika->HasEditMode());
    EXPECT_TRUE(workspace->TakeEditMode(u"otto"_s, others));
}

TEST_F(PostgresServer, APasswordIsRefusedWhereOthersCanReadIt) {
    Z_Error error;
    EXPECT_EQ(Z_WorkSpace::Open(u"postgresql://erika:geheim@server/roll"_s, error), nullptr);
    EXPECT_EQ(Z_WorkSpace::Open(u"postgres://server/roll?password=geheim"_s, error), nullptr);
    EXPECT_EQ(error.GetDetails().size(), 2);
    EXPECT_FALSE(error.GetDetails().join(u' ').contains(u"geheim"_s));
}
