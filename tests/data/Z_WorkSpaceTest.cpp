/*
 * Checks what a workspace promises to its callers, using the small table TEST_FARBE: searching by
 * key objects, refusing bad rows, nesting transactions, taking turns between threads, running raw
 * SQL and adding missing columns. Most tests insert rows with Farbe(), act on them through the
 * workspace and read the ids back with Found(). Writes report failure by returning false, and
 * where the tests look at the log, it has a line about it; failed reads throw Z_ReadError. The
 * threads in the concurrent tests share one workspace object and are joined before the final
 * checks.
 */
#include "tests/data/WorkSpaceTest.h"

#include "host/base/Z_Resource.h"
#include "host/data/Z_Connection.h"

#include <condition_variable>
#include <thread>

namespace {

// Adds nothing to the fixture; it only gives the tests below their suite name.
class WorkSpace : public WorkSpaceTest {};

} // namespace

TEST_F(WorkSpace, FindsByEveryColumnThatWasSet) {
    // The names differ in case and row 5 has another manufacturer, so that each column set on the
    // key later removes a different part of the rows.
    for (const Z_Farbe &farbe : {Farbe(3), Farbe(1, u"rot"_s), Farbe(2, {}, {}), Farbe(5, u"ROT"_s, Z_ID{8})})
        ASSERT_TRUE(workspace->Insert(farbe));
    Z_Farbe withoutManufacturer;
    withoutManufacturer.SetZid(Z_ID{4});
    ASSERT_TRUE(workspace->Insert(withoutManufacturer));

    Z_Farbe key;
    // A key without any column set matches all five rows as a list, but asking it for a single
    // object gives null instead of an arbitrary row.
    EXPECT_EQ(workspace->LoadObject(key), nullptr);
    EXPECT_EQ(Found(key), (QList<qint64>{1, 2, 3, 4, 5}));
    // Names match exactly: row 1 is called "rot" and drops out, while rows 3 and 5 stay. When a
    // single object is asked for, row 3 comes, the lower id of the two.
    key.SetKurzbez(u"ROT"_s);
    EXPECT_EQ(Found(key), (QList<qint64>{3, 5}));
    EXPECT_EQ(workspace->LoadObject(key)->GetZid(), Z_ID{3});
    key.SetHersteller(Z_ID{8});
    EXPECT_EQ(Found(key), (QList<qint64>{5}));
    // Zero counts as a set value, so this looks for inactive rows and finds none.
    key.SetAktiv(0);
    EXPECT_EQ(Found(key), (QList<qint64>{}));
    // An id overrules the other columns. The key still says "ROT", manufacturer 8 and inactive,
    // none of which fits row 1, yet row 1 is found.
    key.SetZid(Z_ID{1});
    EXPECT_EQ(Found(key), (QList<qint64>{1}));

    // An unknown manufacturer or an empty name finds nothing foreign.
    Z_Farbe unknown;
    unknown.SetHersteller({});
    EXPECT_EQ(Found(unknown), (QList<qint64>{2, 4}));
    // Row 2 was inserted with an empty name, row 4 without setting one. The empty name matches
    // only row 2, so the two states have to stay distinct in the table.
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
    // Plain code order would put "Beta" before "alpha" and "Ärmel" last. Here the order is alpha
    // (2), alpha (4), Ärmel (1), Beta (3), with the id deciding between equal names. Row 5 would
    // come first, but belongs to manufacturer 8.
    const auto farben = workspace->LoadObjects(key, "KURZBEZEICHNUNG");
    for (const Z_Farbe &farbe : *farben) sorted << farbe.GetZid().ToInt64();
    EXPECT_EQ(sorted, (QList<qint64>{2, 4, 1, 3}));
}

TEST_F(WorkSpace, RefusesWhatItCannotStoreWhole) {
    ASSERT_TRUE(workspace->Insert(Farbe(1, u"12345"_s)));
    EXPECT_FALSE(log.HasErrors());

    // Six characters are one too many for the column. The text has to be refused, not cut, and the
    // message quotes it.
    EXPECT_FALSE(workspace->Insert(Farbe(2, u"123456"_s)));
    EXPECT_EQ(log.GetLines().back().text, u"\"123456\": Hier passen höchstens 5 Zeichen hinein."_s);
    EXPECT_FALSE(workspace->Update(Farbe(1, u"123456"_s)));
    // Id 1 is taken, id 2 doesn't exist, and 0 is no id. With the two long names above that makes
    // five failures and five log lines.
    EXPECT_FALSE(workspace->Insert(Farbe(1)));
    EXPECT_FALSE(workspace->Update(Farbe(2)));
    EXPECT_FALSE(workspace->Insert(Farbe(0)));
    EXPECT_EQ(log.GetLines().size(), 5u);

    EXPECT_EQ(Found({}), QList<qint64>{1});
    EXPECT_EQ(workspace->LoadObject<Z_Farbe>(Z_ID{1})->GetKurzbez(), u"12345"_s);
}

TEST_F(WorkSpace, WritesTimeAndUserOfAChange) {
    workspace->SetUser(Z_ID{99});
    ASSERT_TRUE(workspace->Insert(Farbe(1)));
    const auto farbe = workspace->LoadObject<Z_Farbe>(Z_ID{1});
    EXPECT_EQ(farbe->GetModUser(), Z_ID{99});
    // The time is set while inserting, so it can only be near the present; a minute leaves room
    // for slow machines.
    EXPECT_LT(std::abs(farbe->GetModDate().secsTo(QDateTime::currentDateTime())), 60);
}

TEST_F(WorkSpace, TransactionsNest) {
    {
        Z_Transaction outer{*workspace};
        ASSERT_TRUE(workspace->Insert(Farbe(1)));
        {
            // Leaves its scope without Commit, so row 2 is undone while row 1 of the outer
            // transaction stays.
            Z_Transaction given_up{*workspace};
            ASSERT_TRUE(workspace->Insert(Farbe(2)));
        }
        {
            Z_Transaction kept{*workspace};
            ASSERT_TRUE(workspace->Insert(Farbe(3)));
            ASSERT_TRUE(kept.Commit());
        }
        // A failed statement must not spoil the transaction around it: rows 1 and 3 are still
        // there and can be committed.
        EXPECT_FALSE(workspace->Insert(Farbe(3)));
        EXPECT_EQ(Found({}), (QList<qint64>{1, 3}));
        ASSERT_TRUE(outer.Commit());
    }
    {
        Z_Transaction outer{*workspace};
        Z_Transaction inner{*workspace};
        ASSERT_TRUE(workspace->Insert(Farbe(4)));
        // Committing the inner one only hands row 4 to the outer one. That one ends without
        // Commit, so row 4 is lost as well.
        ASSERT_TRUE(inner.Commit());
    }
    EXPECT_EQ(Found({}), (QList<qint64>{1, 3}));
    // No transaction is open any more, so Commit reports false, and Rollback has to cope with that
    // too.
    EXPECT_FALSE(workspace->Commit());
    workspace->Rollback();
}

TEST_F(WorkSpace, SnapshotIsOfOneMomentAndLocksNobodyOut) {
    ASSERT_TRUE(workspace->Insert(Farbe(1)));
    {
        const Z_Snapshot snapshot{*workspace};
        EXPECT_EQ(Found({}), QList<qint64>{1});
        // Writes from a second thread, since the snapshot is held by this one. The join makes sure
        // that row 2 is stored before the next read, which still must not see it.
        std::thread{[&] { EXPECT_TRUE(workspace->Insert(Farbe(2))); }}.join();
        EXPECT_EQ(Found({}), QList<qint64>{1});
    }
    EXPECT_EQ(Found({}), (QList<qint64>{1, 2}));
}

TEST_F(WorkSpace, EveryChangeMovesTheTimeOfTheLastOne) {
    EXPECT_FALSE(workspace->GetMaxModDate().isValid());
    ASSERT_TRUE(workspace->Insert(Farbe(1)) && workspace->Insert(Farbe(2)));
    QDateTime before = workspace->GetMaxModDate();
    const auto expectMoved = [&](bool done) {
        const QDateTime now = workspace->GetMaxModDate();
        // The comparison is strict. Changes that follow each other within one tick of the clock
        // still need different times.
        EXPECT_TRUE(done && now > before);
        before = now;
    };
    for (int i = 0; i < 3; ++i) expectMoved(workspace->Update(Farbe(1)));
    // Raw SQL bypasses the objects, but has to move the time too.
    expectMoved(Execute("UPDATE \"dbo\".\"TEST_FARBE\" SET FA_AKTIV=1"));
    expectMoved(workspace->Delete(Farbe(1)));
    // Settings of the host are no data.
    ASSERT_TRUE(workspace->SetConfig(u"A"_s, u"1"_s));
    EXPECT_EQ(workspace->GetMaxModDate(), before);
    // With the last row gone there is no time left, just as before the first insert.
    ASSERT_TRUE(workspace->Delete(Farbe(2)));
    EXPECT_FALSE(workspace->GetMaxModDate().isValid());
}

TEST_F(WorkSpace, SaysThatItWaitsWhileSomebodyElseWrites) {
    std::mutex mutex;
    std::condition_variable changed;
    bool isWriting = false, mayEnd = false;
    const auto wait = [&](bool &flag) {
        std::unique_lock lock{mutex};
        // The condition is tested before sleeping, so a flag that was set earlier isn't missed.
        changed.wait(lock, [&] { return flag; });
    };
    const auto set = [&](bool &flag) {
        const std::lock_guard lock{mutex};
        flag = true;
        changed.notify_all();
    };
    std::thread writer{[&] {
        // The transaction writes nothing, but merely holding it open makes the insert below wait.
        Z_Transaction transaction{*workspace};
        set(isWriting);
        wait(mayEnd);
        EXPECT_TRUE(transaction.Commit());
    }};
    wait(isWriting);
    // Called while the insert waits. It first sees that the wait isn't over, then lets the writer
    // finish and spins until the lock is free.
    Z_WorkSpace::SetPatience([&](const std::function<bool()> &isOver) {
        EXPECT_FALSE(isOver());
        set(mayEnd);
        while (!isOver()) std::this_thread::yield();
    });
    EXPECT_TRUE(workspace->Insert(Farbe(1)));
    // The callback is static and refers to local variables of this test, so it must be gone before
    // they are.
    Z_WorkSpace::SetPatience({});
    writer.join();
    EXPECT_TRUE(mayEnd);
}

TEST_F(WorkSpace, ThreadsWaitForEachOther) {
    constexpr int count = 50;
    const auto write = [&](int from) {
        for (int i = 0; i < count; ++i) {
            Z_Transaction transaction{*workspace};
            // The count is read inside the transaction. It may only grow by this thread's own row,
            // which fails if the other thread can write between reading and inserting.
            const int before = workspace->LoadObjects(Z_Farbe{})->GetAnzahl();
            EXPECT_TRUE(workspace->Insert(Farbe(from + i)));
            EXPECT_EQ(workspace->LoadObjects(Z_Farbe{})->GetAnzahl(), before + 1);
            EXPECT_TRUE(transaction.Commit());
        }
    };
    // The ids 1 to 50 and 1000 to 1049 don't overlap, so 100 rows must remain.
    std::thread other{write, 1000};
    write(1);
    other.join();
    EXPECT_EQ(workspace->LoadObjects(Z_Farbe{})->GetAnzahl(), 2 * count);
}

TEST_F(WorkSpace, RunsTheModulesTextsAsTheyStand) {
    ASSERT_TRUE(Execute("CREATE TABLE \"dbo\".\"BTR_STD.XH0_U\" (BTR_DATEN INTEGER)"));
    // The third name looks like an N'...' literal. It is data and must come back unchanged.
    for (const Z_Farbe &farbe : {Farbe(1, u"B"_s), Farbe(2, u"A"_s), Farbe(3, u"N'x'"_s)}) ASSERT_TRUE(workspace->Insert(farbe));

    const auto found = workspace->LoadObjectsBySql<Z_Farbe>(
        u"SELECT * FROM  \"dbo\".\"TEST_FARBE\"  as a,  [dbo].[BTR_STD.XH0_U]  as b  WHERE a.FA_ID=1"_s);
    ASSERT_TRUE(found);
    // The joined table is empty, so the product has no rows. That is an empty list, not a failure.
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
    // Two statements in one text are refused.
    EXPECT_FALSE(Execute("DELETE FROM dbo.TEST_FARBE; DELETE FROM dbo.ZST_DBCONFIG"));
}

TEST_F(WorkSpace, AReadThatFailsIsNeverAnAnswer) {
    Z_Farbe farbe;
    farbe.SetKurzbez(u"ROT"_s);
    EXPECT_THROW(workspace->LoadObjectsBySql<Z_Farbe>(u"SELECT * FROM dbo.NOTHING"_s), Z_ReadError);
    ASSERT_TRUE(Execute("DROP TABLE \"dbo\".\"TEST_FARBE\""));
    EXPECT_THROW(workspace->LoadObject<Z_Farbe>(Z_ID{1}), Z_ReadError);
    EXPECT_THROW(workspace->LoadObject(farbe), Z_ReadError);
    EXPECT_THROW(workspace->GetMaxModDate(), Z_ReadError);
    // Written out instead of using EXPECT_THROW because the message has to name the table as well.
    try {
        workspace->LoadObjects(farbe);
        FAIL();
    } catch (const Z_ReadError &error) {
        EXPECT_TRUE(QString::fromUtf8(error.what()).contains(u"TEST_FARBE"_s));
    }
    // A write that has to read first fails like any other.
    ASSERT_TRUE(Execute("DROP TABLE \"dbo\".\"ZST_DBCONFIG\""));
    EXPECT_FALSE(workspace->SetConfig(u"A"_s, u"1"_s));
}

TEST_F(WorkSpace, AddsTheColumnsThatAnOldTableLacks) {
    const Z_DataContainerDef &def = Z_Farbe::GetStaticDataContainerDef();
    Z_StatementExecutor &executor = workspace->GetStatementExecutor();
    Z_Farbe farbe = Farbe(1);
    farbe.SetPreis(2.5);
    ASSERT_TRUE(workspace->Insert(farbe));
    ASSERT_TRUE(Execute(R"(ALTER TABLE "dbo"."TEST_FARBE" DROP COLUMN FA_PREIS)"));
    // The object still has a price, but the table has no column for it, so the update fails as a
    // whole.
    EXPECT_FALSE(workspace->Update(farbe));

    // Registering adds the missing column. The old row survives with a null price, and the second
    // registration must leave the price of 2.5 alone.
    EXPECT_TRUE(executor.RegisterTableDefs({&def}));
    const auto old = workspace->LoadObject<Z_Farbe>(Z_ID{1});
    EXPECT_TRUE(old->GetKurzbez() == u"ROT"_s && old->preis.IsNull());
    EXPECT_TRUE(workspace->Update(farbe));
    EXPECT_TRUE(executor.RegisterTableDefs({&def}));
    EXPECT_EQ(workspace->LoadObject<Z_Farbe>(Z_ID{1})->GetPreis(), 2.5);
}

TEST_F(WorkSpace, NobodyEditsWhatALaterProgramHasChanged) {
    QStringList others;
    EXPECT_TRUE(workspace->TakeEditMode(u"erika"_s, others));
    // Pretends that a later program has raised the table's version. Taking the edit mode worked
    // before, and now fails with a single message.
    ASSERT_TRUE(workspace->GetStatementExecutor().SetTableVersion(u"TEST_FARBE"_s, 2));
    EXPECT_FALSE(workspace->TakeEditMode(u"erika"_s, others));
    ASSERT_EQ(log.GetLines().size(), 1u);
    EXPECT_EQ(log.GetLines()[0].text, ZGetText(u"ZST_MSG_NEUERE_DATENBANK"_s));
}
