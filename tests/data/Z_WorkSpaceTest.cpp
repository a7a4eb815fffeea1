#include "Farbe.h"
#include "TestWorkSpace.h"

#include <QFile>
#include <QFileInfo>

#include <gtest/gtest.h>
#include <sqlite3.h>
#include <unistd.h>

#include <condition_variable>
#include <thread>

namespace {

class WorkSpace : public testing::Test {
protected:
    WorkSpace() { workspace->GetStatementExecutor().RegisterTableDef(Z_Farbe::GetStaticDataContainerDef()); }

    static Z_Farbe Farbe(qint64 zid, const QString &kurzbez = u"ROT"_s, Z_ID hersteller = Z_ID{7}) {
        Z_Farbe farbe;
        farbe.SetZid(Z_ID{zid});
        farbe.SetKurzbez(kurzbez);
        farbe.SetHersteller(hersteller);
        return farbe;
    }
    // The record ids of all matches.
    QList<qint64> Found(const Z_Farbe &key) {
        const auto farben = workspace->LoadObjects(key);
        QList<qint64> found;
        for (const Z_Farbe &farbe : *farben) found << farbe.GetZid().ToInt64();
        return found;
    }
    // SQL texts of some other program, which has the file open until the action ends.
    static void Execute(
        const QString &path, const char *sql, const std::function<void()> &action = [] {}) {
        sqlite3 *database = nullptr;
        sqlite3_open(path.toUtf8().constData(), &database);
        EXPECT_EQ(sqlite3_exec(database, sql, nullptr, nullptr, nullptr), SQLITE_OK) << sqlite3_errmsg(database);
        action();
        sqlite3_close(database);
    }
    bool Execute(const char *sql) { return workspace->GetStatementExecutor().ExecuteStatement(QString::fromUtf8(sql)); }

    TestWorkSpace workspace;
    // Takes the reports of what is meant to fail.
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
};

} // namespace

TEST_F(WorkSpace, FindsByEveryColumnThatWasSet) {
    for (const Z_Farbe &farbe : {Farbe(3), Farbe(1, u"rot"_s), Farbe(2, {}, {}), Farbe(5, u"ROT"_s, Z_ID{8})})
        ASSERT_TRUE(workspace->Insert(farbe));
    Z_Farbe withoutManufacturer;
    withoutManufacturer.SetZid(Z_ID{4});
    ASSERT_TRUE(workspace->Insert(withoutManufacturer));

    Z_Farbe key;
    EXPECT_EQ(workspace->LoadObject(key), nullptr);
    EXPECT_EQ(Found(key), (QList<qint64>{1, 2, 3, 4, 5}));
    key.SetKurzbez(u"ROT"_s);
    EXPECT_EQ(Found(key), (QList<qint64>{3, 5}));
    EXPECT_EQ(workspace->LoadObject(key)->GetZid(), Z_ID{3});
    key.SetHersteller(Z_ID{8});
    EXPECT_EQ(Found(key), (QList<qint64>{5}));
    key.SetAktiv(0);
    EXPECT_EQ(Found(key), (QList<qint64>{}));
    key.SetZid(Z_ID{1});
    EXPECT_EQ(Found(key), (QList<qint64>{1}));

    // An unknown manufacturer or an empty name finds nothing foreign.
    Z_Farbe unknown;
    unknown.SetHersteller({});
    EXPECT_EQ(Found(unknown), (QList<qint64>{2, 4}));
    unknown.SetKurzbez(u""_s);
    EXPECT_EQ(Found(unknown), (QList<qint64>{2}));
}

TEST_F(WorkSpace, SortsByAColumnAsTheLanguageDoesAndThenById) {
    for (const Z_Farbe &farbe :
         {Farbe(4, u"alpha"_s), Farbe(3, u"Beta"_s), Farbe(2, u"alpha"_s), Farbe(1, u"Ärmel"_s), Farbe(5, u"A"_s, Z_ID{8})})
        ASSERT_TRUE(workspace->Insert(farbe));
    Z_Farbe key;
    key.SetHersteller(Z_ID{7});
    QList<qint64> sorted;
    const auto farben = workspace->LoadObjects(key, "KURZBEZEICHNUNG");
    for (const Z_Farbe &farbe : *farben) sorted << farbe.GetZid().ToInt64();
    EXPECT_EQ(sorted, (QList<qint64>{2, 4, 1, 3}));
}

TEST_F(WorkSpace, RefusesWhatItCannotStoreWhole) {
    ASSERT_TRUE(workspace->Insert(Farbe(1, u"12345"_s)));
    EXPECT_FALSE(log.HasErrors());

    EXPECT_FALSE(workspace->Insert(Farbe(2, u"123456"_s)));
    EXPECT_TRUE(log.GetLines().back().text.contains(u"FA_KURZBEZEICHNUNG"_s));
    EXPECT_FALSE(workspace->Update(Farbe(1, u"123456"_s)));
    EXPECT_FALSE(workspace->Insert(Farbe(1)));
    EXPECT_FALSE(workspace->Update(Farbe(2)));
    EXPECT_FALSE(workspace->Insert(Farbe(0)));
    EXPECT_EQ(log.GetLines().size(), 5u);

    EXPECT_EQ(Found({}), QList<qint64>{1});
    EXPECT_EQ(workspace->LoadObject<Z_Farbe>(Z_ID{1})->GetKurzbez(), u"12345"_s);
}

TEST_F(WorkSpace, TellsWhyItCannotOpenAFile) {
    QFile file{workspace.GetPath() + u".txt"_s};
    ASSERT_TRUE(file.open(QIODevice::WriteOnly) && file.write(QByteArray{5000, 'x'}) == 5000);
    file.close();
    Z_Error error;
    EXPECT_EQ(Z_WorkSpace::Open(file.fileName(), error), nullptr);
    EXPECT_TRUE(error.GetDetails().join(QString{}).contains(u"not a database"_s));
}

TEST_F(WorkSpace, WritesTimeAndUserOfAChange) {
    workspace->SetUser(Z_ID{99});
    ASSERT_TRUE(workspace->Insert(Farbe(1)));
    const auto farbe = workspace->LoadObject<Z_Farbe>(Z_ID{1});
    EXPECT_EQ(farbe->GetModUser(), Z_ID{99});
    EXPECT_LT(std::abs(farbe->GetModDate().secsTo(QDateTime::currentDateTime())), 60);
}

TEST_F(WorkSpace, TransactionsNest) {
    {
        Z_Transaction outer{*workspace};
        ASSERT_TRUE(workspace->Insert(Farbe(1)));
        {
            Z_Transaction given_up{*workspace};
            ASSERT_TRUE(workspace->Insert(Farbe(2)));
        }
        {
            Z_Transaction kept{*workspace};
            ASSERT_TRUE(workspace->Insert(Farbe(3)));
            ASSERT_TRUE(kept.Commit());
        }
        EXPECT_FALSE(workspace->Insert(Farbe(3)));
        EXPECT_EQ(Found({}), (QList<qint64>{1, 3}));
        ASSERT_TRUE(outer.Commit());
    }
    {
        Z_Transaction outer{*workspace};
        Z_Transaction inner{*workspace};
        ASSERT_TRUE(workspace->Insert(Farbe(4)));
        ASSERT_TRUE(inner.Commit());
    }
    EXPECT_EQ(Found({}), (QList<qint64>{1, 3}));
    EXPECT_FALSE(workspace->Commit());
    workspace->Rollback();
}

TEST_F(WorkSpace, SnapshotIsOfOneMomentAndLocksNobodyOut) {
    ASSERT_TRUE(workspace->Insert(Farbe(1)));
    {
        const Z_Snapshot snapshot{*workspace};
        EXPECT_EQ(Found({}), QList<qint64>{1});
        std::thread{[&] { EXPECT_TRUE(workspace->Insert(Farbe(2))); }}.join();
        EXPECT_EQ(Found({}), QList<qint64>{1});
    }
    EXPECT_EQ(Found({}), (QList<qint64>{1, 2}));
}

// Two programs open a new file at once, or a copy comes without its log.
TEST_F(WorkSpace, OpensAFileThatIsBeingWrittenWithoutALog) {
    workspace.Close();
    Execute(workspace.GetPath(), "PRAGMA journal_mode=DELETE; BEGIN IMMEDIATE", [&] {
        workspace.Reopen();
        EXPECT_NE(workspace->LoadObjects(Z_Farbe{}), nullptr);
    });
}

TEST_F(WorkSpace, ACopyOfTheFileHoldsAllThatWasStored) {
    int copies = 0;
    const auto expectInCopy = [&](int count) {
        const QString copy = workspace.GetPath() + QString::number(++copies);
        ASSERT_TRUE(QFile::copy(workspace.GetPath(), copy));
        Z_Error error;
        const auto opened = Z_WorkSpace::Open(copy, error);
        ASSERT_TRUE(opened);
        EXPECT_EQ(opened->LoadObjects(Z_Farbe{})->GetAnzahl(), count);
    };
    ASSERT_TRUE(workspace->Insert(Farbe(1)));
    expectInCopy(1);
    // Somebody who still reads what was before delays it, but not for longer than that.
    {
        const Z_Snapshot snapshot{*workspace};
        EXPECT_EQ(Found({}).size(), 1);
        std::thread{[&] { EXPECT_TRUE(workspace->Insert(Farbe(2))); }}.join();
    }
    expectInCopy(2);
}

TEST_F(WorkSpace, LeavesTheFilesOfOthersAsTheyAre) {
    const QString path = workspace.GetPath() + u".other"_s;
    const auto expectRefused = [&](const char *sql) {
        QFile::remove(path);
        Execute(path, sql);
        const auto content = [&] {
            QFile file{path};
            return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray{};
        };
        const QByteArray before = content();
        Z_Error error;
        EXPECT_EQ(Z_WorkSpace::Open(path, error), nullptr);
        EXPECT_FALSE(error.IsEmpty());
        EXPECT_EQ(content(), before) << sql;
        EXPECT_FALSE(QFile::exists(path + u"-wal"_s));
    };
    expectRefused("CREATE TABLE HOLIDAYS (DAY)");
    expectRefused("CREATE TABLE ZST_DBCONFIG (CFG_ID); PRAGMA user_version=1000");

    // A later version of one table.
    ASSERT_TRUE(workspace->SetConfig(u"TABLE_VERSION_TEST_FARBE"_s, u"2"_s));
    EXPECT_FALSE(workspace->GetStatementExecutor().RegisterTableDef(Z_Farbe::GetStaticDataContainerDef()));
}

TEST_F(WorkSpace, ReadsWhatItMayNotChange) {
    ASSERT_TRUE(workspace->Insert(Farbe(1)));
    workspace.Close();
    const QString folder = QFileInfo{workspace.GetPath()}.path();
    const QFileDevice::Permissions mode{0x5555};
    ASSERT_TRUE(QFile::setPermissions(workspace.GetPath(), mode) && QFile::setPermissions(folder, mode));
    // No permission stops the superuser.
    constexpr uid_t nobody = 65534;
    const uid_t user = geteuid();
    ASSERT_TRUE(user != 0 || seteuid(nobody) == 0);
    workspace.Reopen();
    EXPECT_TRUE(workspace->GetStatementExecutor().RegisterTableDef(Z_Farbe::GetStaticDataContainerDef()));
    EXPECT_EQ(Found({}), QList<qint64>{1});
    EXPECT_FALSE(log.HasErrors());
    EXPECT_FALSE(workspace->Insert(Farbe(2)));
    EXPECT_TRUE(log.HasErrors());
    workspace.Close();
    ASSERT_EQ(seteuid(user), 0);
    QFile::setPermissions(folder, mode | QFileDevice::WriteOwner);
}

TEST_F(WorkSpace, EveryChangeMovesTheTimeOfTheLastOne) {
    EXPECT_FALSE(workspace->GetMaxModDate().isValid());
    ASSERT_TRUE(workspace->Insert(Farbe(1)) && workspace->Insert(Farbe(2)));
    QDateTime before = workspace->GetMaxModDate();
    const auto expectMoved = [&](bool done) {
        const QDateTime now = workspace->GetMaxModDate();
        EXPECT_TRUE(done && now > before);
        before = now;
    };
    for (int i = 0; i < 3; ++i) expectMoved(workspace->Update(Farbe(1)));
    expectMoved(Execute("UPDATE \"dbo\".\"TEST_FARBE\" SET FA_AKTIV=1"));
    expectMoved(workspace->Delete(Farbe(1)));
    // Settings of the host are no data.
    ASSERT_TRUE(workspace->SetConfig(u"A"_s, u"1"_s));
    EXPECT_EQ(workspace->GetMaxModDate(), before);
    ASSERT_TRUE(workspace->Delete(Farbe(2)));
    EXPECT_FALSE(workspace->GetMaxModDate().isValid());
}

TEST_F(WorkSpace, SaysThatItWaitsWhileSomebodyElseWrites) {
    std::mutex mutex;
    std::condition_variable changed;
    bool isWriting = false, mayEnd = false;
    const auto wait = [&](bool &flag) {
        std::unique_lock lock{mutex};
        changed.wait(lock, [&] { return flag; });
    };
    const auto set = [&](bool &flag) {
        const std::lock_guard lock{mutex};
        flag = true;
        changed.notify_all();
    };
    std::thread writer{[&] {
        Z_Transaction transaction{*workspace};
        set(isWriting);
        wait(mayEnd);
        EXPECT_TRUE(transaction.Commit());
    }};
    wait(isWriting);
    Z_WorkSpace::SetPatience([&](const std::function<bool()> &isOver) {
        EXPECT_FALSE(isOver());
        set(mayEnd);
        while (!isOver()) std::this_thread::yield();
    });
    EXPECT_TRUE(workspace->Insert(Farbe(1)));
    Z_WorkSpace::SetPatience({});
    writer.join();
    EXPECT_TRUE(mayEnd);
}

// When the disk is full the database gives up the whole transaction by itself.
TEST_F(WorkSpace, NothingOfAFailedTransactionStays) {
    ASSERT_TRUE(Execute("PRAGMA dbo.max_page_count=40"));
    Z_Farbe large = Farbe(2);
    large.GetTonListe().AddNew()->text = QString{500'000, u'x'};
    {
        Z_Transaction transaction{*workspace};
        ASSERT_TRUE(workspace->Insert(Farbe(1)));
        EXPECT_FALSE(workspace->Insert(large));
        EXPECT_FALSE(workspace->Insert(Farbe(3)));
        EXPECT_FALSE(transaction.Commit());
    }
    EXPECT_TRUE(Found({}).isEmpty());
    Z_Transaction next{*workspace};
    EXPECT_TRUE(workspace->Insert(Farbe(4)) && next.Commit());
}

TEST_F(WorkSpace, ThreadsWaitForEachOther) {
    constexpr int count = 50;
    const auto write = [&](int from) {
        for (int i = 0; i < count; ++i) {
            Z_Transaction transaction{*workspace};
            const int before = workspace->LoadObjects(Z_Farbe{})->GetAnzahl();
            EXPECT_TRUE(workspace->Insert(Farbe(from + i)));
            EXPECT_EQ(workspace->LoadObjects(Z_Farbe{})->GetAnzahl(), before + 1);
            EXPECT_TRUE(transaction.Commit());
        }
    };
    std::thread other{write, 1000};
    write(1);
    other.join();
    EXPECT_EQ(workspace->LoadObjects(Z_Farbe{})->GetAnzahl(), 2 * count);
}

TEST_F(WorkSpace, RunsTheModulesTextsAsTheyStand) {
    ASSERT_TRUE(Execute("CREATE TABLE \"dbo\".\"BTR_STD.XH0_U\" (BTR_DATEN)"));
    for (const Z_Farbe &farbe : {Farbe(1, u"B"_s), Farbe(2, u"A"_s), Farbe(3, u"N'x'"_s)}) ASSERT_TRUE(workspace->Insert(farbe));

    const auto found = workspace->LoadObjectsBySql<Z_Farbe>(
        u"SELECT * FROM  \"dbo\".\"TEST_FARBE\"  as a,  [dbo].[BTR_STD.XH0_U]  as b  WHERE a.FA_ID=1"_s);
    ASSERT_TRUE(found);
    EXPECT_EQ(found->GetAnzahl(), 0);
    const auto sorted = workspace->LoadObjectsBySql<Z_Farbe>(
        u"SELECT * FROM  \"dbo\".\"TEST_FARBE\"  WHERE FA_HERSTELLER='7' ORDER BY FA_KURZBEZEICHNUNG"_s);
    ASSERT_TRUE(sorted && sorted->GetAnzahl() == 3);
    EXPECT_EQ(sorted->GetAt(0)->GetZid(), Z_ID{2});
    EXPECT_EQ(sorted->GetAt(2)->GetKurzbez(), u"N'x'"_s);

    EXPECT_TRUE(Execute("UPDATE  \"dbo\".\"TEST_FARBE\"  SET FA_HERSTELLER = '0' WHERE FA_ID = '1'"));
    EXPECT_TRUE(Execute("DELETE FROM \"dbo\".\"TEST_FARBE\"  WHERE FA_HERSTELLER='7'"));
    EXPECT_EQ(Found({}), QList<qint64>{1});
    EXPECT_TRUE(Execute("SELECT * FROM SYSOBJECTS WHERE TYPE='U' AND NAME=N'BTR_STD.XH0_U' "));
    EXPECT_TRUE(Execute("TRUNCATE TABLE \"dbo\".\"TEST_FARBE\" "));
    EXPECT_TRUE(Found({}).isEmpty());
    EXPECT_FALSE(Execute("DELETE FROM dbo.TEST_FARBE; DELETE FROM dbo.ZST_DBCONFIG"));
}

TEST_F(WorkSpace, AReadThatFailsIsNeverAnAnswer) {
    Z_Farbe farbe;
    farbe.SetKurzbez(u"ROT"_s);
    EXPECT_THROW(workspace->LoadObjectsBySql<Z_Farbe>(u"SELECT * FROM dbo.NOTHING"_s), Z_ReadError);
    ASSERT_TRUE(Execute("DROP TABLE dbo.TEST_FARBE"));
    EXPECT_THROW(workspace->LoadObject<Z_Farbe>(Z_ID{1}), Z_ReadError);
    EXPECT_THROW(workspace->LoadObject(farbe), Z_ReadError);
    EXPECT_THROW(workspace->GetMaxModDate(), Z_ReadError);
    try {
        workspace->LoadObjects(farbe);
        FAIL();
    } catch (const Z_ReadError &error) {
        EXPECT_TRUE(QString::fromUtf8(error.what()).contains(u"TEST_FARBE"_s));
    }
    // A write that has to read first fails like any other.
    ASSERT_TRUE(Execute("DROP TABLE dbo.ZST_DBCONFIG"));
    EXPECT_FALSE(workspace->SetConfig(u"A"_s, u"1"_s));
}
