// What is special about a database on a server: the way to it can break.
#include "tests/ServerProxy.h"
#include "tests/data/WorkSpaceTest.h"

#include "host/base/Z_Resource.h"
#include "host/data/Z_Connection.h"

#include <QUrl>
#include <QUrlQuery>

#include <thread>

using namespace std::chrono_literals;

namespace {

class PostgresServer : public WorkSpaceTest {
protected:
    void SetUp() override {
        if (TestWorkSpace::GetPlace() != TestWorkSpace::Server) GTEST_SKIP() << "there is no server";
    }

    // As when the server starts anew.
    void BreakConnections() {
        Z_Connection::Open(workspace.GetPath())
            ->Prepare(
                u"SELECT pg_terminate_backend(pid, 5000) FROM pg_stat_activity WHERE datname=current_database() AND pid<>pg_backend_pid()"_s)
            ->FetchValues();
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

// Tables that are asked for again and again are copied, which nobody may notice but by the time.
TEST_F(PostgresServer, WhoGoesThroughAllRecordsWaitsForFewAnswers) {
    constexpr int count = 300;
    const auto change = [&](qint64 zid, const QString &kurzbez) {
        const auto farbe = workspace->LoadObject<Z_Farbe>(Z_ID{zid});
        farbe->SetKurzbez(kurzbez);
        return workspace->Update(*farbe);
    };
    Z_Farbe changed;
    changed.SetKurzbez(u"NEU"_s);
    const int before = Z_Connection::ways;
    {
        Z_Transaction transaction{*workspace};
        for (qint64 zid = 1; zid <= count; ++zid) ASSERT_TRUE(workspace->Insert(Farbe(zid)));
        for (qint64 zid = 1; zid <= count; ++zid) ASSERT_TRUE(change(zid, u"NEU"_s));
        EXPECT_EQ(Found(changed).size(), count);
        // Only the server knows what is written like this.
        const QString other = uR"(SELECT * FROM "dbo"."TEST_FARBE" WHERE FA_ID=?1 AND EXISTS (SELECT 1 FROM dbo.ZST_DBCONFIG))"_s;
        EXPECT_EQ(workspace->LoadObjectsBySql<Z_Farbe>(other, {qint64{8}})->Anzahl(), 1);
        EXPECT_FALSE(workspace->Insert(Farbe(7)) || workspace->Update(Farbe(count + 1)) || workspace->Delete(Farbe(count + 1)));
        EXPECT_TRUE(workspace->Delete(Farbe(7)));
        EXPECT_FALSE(workspace->LoadObject<Z_Farbe>(Z_ID{7}));
        {
            Z_Transaction given_up{*workspace};
            EXPECT_TRUE(change(8, u"ALT"_s));
        }
        EXPECT_EQ(workspace->LoadObject<Z_Farbe>(Z_ID{8})->GetKurzbez(), u"NEU"_s);
        EXPECT_TRUE(Execute("UPDATE \"dbo\".\"TEST_FARBE\" SET FA_KURZBEZEICHNUNG='SQL' WHERE FA_ID=8"));
        EXPECT_EQ(workspace->LoadObject<Z_Farbe>(Z_ID{8})->GetKurzbez(), u"SQL"_s);
        ASSERT_TRUE(transaction.Commit());
    }
    EXPECT_LT(Z_Connection::ways - before, 60);
    EXPECT_EQ(Found(changed).size(), count - 2);
}

// Its failure shows when the transaction ends, of which nothing stays.
TEST_F(PostgresServer, AChangeThatNobodyHasWaitedForIsNeverLost) {
    const auto storeAll = [&](qint64 updated) {
        Z_Transaction transaction{*workspace};
        for (qint64 zid = 1; zid <= 50; ++zid) EXPECT_TRUE(workspace->Insert(Farbe(zid)));
        workspace->Update(Farbe(updated));
        return transaction.Commit();
    };
    EXPECT_FALSE(storeAll(51));
    EXPECT_EQ(log.GetLines().back().text, ZGetText(u"ZDI32_COMMIT_ERROR"_s));
    EXPECT_TRUE(Found({}).isEmpty());
    EXPECT_TRUE(storeAll(50));
    EXPECT_EQ(Found({}).size(), 50);
}

TEST_F(PostgresServer, NobodyWaitsForeverForALockedTable) {
    const auto setting =
        Z_Connection::Open(workspace.GetPath())->Prepare(u"SELECT current_setting('lock_timeout')"_s)->FetchValues();
    EXPECT_NE(setting.at(0), Z_ColumnValue{u"0"_s});
    ASSERT_TRUE(Execute("SET lock_timeout=50"));
    const auto other = Z_Connection::Open(workspace.GetPath());
    other->BeginWriting();
    other->Prepare(uR"(LOCK TABLE "dbo"."TEST_FARBE")"_s)->Run();
    try {
        Found({});
        FAIL();
    } catch (const Z_ReadError &error) {
        EXPECT_TRUE(QString::fromUtf8(error.what()).endsWith(ZGetText(u"ZST_MSG_DATENBANK_BESETZT"_s))) << error.what();
    }
}

TEST_F(PostgresServer, WhoMayOnlyReadLearnsThatBeforeHeTypes) {
    ASSERT_TRUE(workspace->Insert(Farbe(1)));
    ASSERT_TRUE(Execute("GRANT USAGE ON SCHEMA dbo TO pg_monitor") &&
                Execute("GRANT SELECT ON ALL TABLES IN SCHEMA dbo TO pg_monitor"));
    QUrl address{workspace.GetPath()};
    QUrlQuery query{address};
    query.addQueryItem(u"options"_s, u"-c search_path=dbo -c role=pg_monitor"_s);
    address.setQuery(query);
    Z_Error error;
    const auto reader = Z_WorkSpace::Open(address.toString(QUrl::FullyEncoded), error);
    ASSERT_TRUE(reader) << error.GetDetails().join(u' ').toStdString();
    EXPECT_TRUE(reader->GetStatementExecutor().RegisterTableDefs({&Z_Farbe::GetStaticDataContainerDef()}));
    EXPECT_TRUE(reader->LoadObject<Z_Farbe>(Z_ID{1}));
    EXPECT_FALSE(log.HasErrors());
    QStringList others;
    EXPECT_FALSE(reader->TakeEditMode(u"erika"_s, others));
    EXPECT_FALSE(reader->Insert(Farbe(2)));
    ASSERT_EQ(log.GetLines().size(), 2u);
    for (const auto &line : log.GetLines()) EXPECT_EQ(line.text, ZGetText(u"ZST_MSG_NUR_LESBAR"_s));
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

    // Also while the server is asked for it.
    ServerProxy proxy{workspace.GetPath()};
    Z_Error error;
    const auto remote = Z_WorkSpace::Open(proxy.GetAddress(), error);
    ASSERT_TRUE(remote) << error.GetDetails().join(u' ').toStdString();
    const auto otto = remote->TakeEditMode(u"otto"_s, others);
    ASSERT_TRUE(otto && otto->ConfirmEditMode());
    proxy.SetDelay(500ms);
    const std::jthread network{[&] {
        std::this_thread::sleep_for(100ms);
        proxy.SetReachable(false);
    }};
    EXPECT_FALSE(otto->ConfirmEditMode());
}

TEST_F(PostgresServer, APasswordIsRefusedWhereOthersCanReadIt) {
    Z_Error error;
    EXPECT_EQ(Z_WorkSpace::Open(u"postgresql://erika:geheim@server/roll"_s, error), nullptr);
    EXPECT_EQ(Z_WorkSpace::Open(u"postgres://server/roll?password=geheim"_s, error), nullptr);
    // The parser of addresses would repeat what it stumbles over.
    EXPECT_EQ(Z_WorkSpace::Open(u"postgresql://erika:50%geheim@server/roll"_s, error), nullptr);
    EXPECT_EQ(error.GetDetails().size(), 3);
    EXPECT_FALSE(error.GetDetails().join(u' ').contains(u"geheim"_s));
}
