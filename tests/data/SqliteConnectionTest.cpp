// What is special about a database in a file.
#include "tests/data/WorkSpaceTest.h"

#include "host/base/Z_Resource.h"
#include "host/data/FileLocks.h"

#include <QFile>
#include <QFileInfo>

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <latch>
#include <thread>

namespace {

class SqliteFile : public WorkSpaceTest {
protected:
    SqliteFile() : WorkSpaceTest{TestWorkSpace::File} {}

    // SQL statements of some other program, which has the file open until the action ends.
    static void Run(
        const QString &path, const char *sql, const std::function<void()> &action = [] {}) {
        sqlite3 *database = nullptr;
        sqlite3_open(path.toUtf8().constData(), &database);
        EXPECT_EQ(sqlite3_exec(database, sql, nullptr, nullptr, nullptr), SQLITE_OK) << sqlite3_errmsg(database);
        action();
        sqlite3_close(database);
    }

    // As other computers see it.
    bool IsInUse() const {
        QFile file{workspace.GetPath()};
        struct flock lock = {F_WRLCK, SEEK_SET, computersByte, 0};
        EXPECT_TRUE(file.open(QIODevice::ReadOnly) && fcntl(file.handle(), F_OFD_GETLK, &lock) == 0);
        return lock.l_type != F_UNLCK;
    }
};

} // namespace

TEST_F(SqliteFile, TellsWhyItCannotOpenAFile) {
    QFile file{workspace.GetPath() + u".txt"_s};
    ASSERT_TRUE(file.open(QIODevice::WriteOnly) && file.write(QByteArray{5000, 'x'}) == 5000);
    file.close();
    Z_Error error;
    EXPECT_EQ(Z_WorkSpace::Open(file.fileName(), error), nullptr);
    EXPECT_TRUE(error.GetDetails().join(QString{}).contains(u"not a database"_s));
}

// Two programs open a new file at once, or a copy comes without its log.
TEST_F(SqliteFile, OpensAFileThatIsBeingWrittenWithoutALog) {
    workspace.Close();
    Run(workspace.GetPath(), "PRAGMA journal_mode=DELETE; BEGIN IMMEDIATE", [&] {
        workspace.Reopen();
        EXPECT_NE(workspace->LoadObjects(Z_Farbe{}), nullptr);
    });
}

TEST_F(SqliteFile, ACopyOfTheFileHoldsAllThatWasStored) {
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
    // Somebody who still reads what was before delays it, but not for longer than that. Another one, who has just come, keeps
    // the log from being emptied.
    std::latch hasBegun{1};
    std::jthread other;
    {
        const Z_Snapshot snapshot{*workspace};
        EXPECT_EQ(Found({}).size(), 1);
        std::thread{[&] { EXPECT_TRUE(workspace->Insert(Farbe(2))); }}.join();
        other = std::jthread{[&] {
            const Z_Snapshot next{*workspace};
            EXPECT_EQ(Found({}).size(), 2);
            hasBegun.count_down();
            std::this_thread::sleep_for(std::chrono::milliseconds{20});
        }};
        hasBegun.wait();
    }
    other.join();
    expectInCopy(2);
    EXPECT_EQ(QFileInfo{workspace.GetPath() + u"-wal"_s}.size(), 0);
}

TEST_F(SqliteFile, HasOneEditModeUnderAllItsNames) {
    const QString link = workspace.GetPath() + u".link"_s;
    ASSERT_TRUE(QFile::link(workspace.GetPath(), link));
    Z_Error error;
    const auto linked = Z_WorkSpace::Open(link, error);
    ASSERT_TRUE(linked);
    QStringList others;
    auto erika = workspace->TakeEditMode(u"erika"_s, others);
    ASSERT_TRUE(erika);
    EXPECT_FALSE(linked->TakeEditMode(u"otto"_s, others));
    EXPECT_EQ(others, QStringList{u"erika"_s});
    erika.reset();
    EXPECT_TRUE(linked->TakeEditMode(u"otto"_s, others));
}

TEST_F(SqliteFile, LeavesTheFilesOfOthersAsTheyAre) {
    const QString path = workspace.GetPath() + u".other"_s;
    const auto expectRefused = [&](const char *sql) {
        QFile::remove(path);
        Run(path, sql);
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
    expectRefused("CREATE TABLE \"BTR_STD.XH0_U\" (BTR_DATEN); CREATE TABLE HOLIDAYS (DAY)");
    expectRefused("CREATE TABLE ZST_DBCONFIG (CFG_ID); PRAGMA user_version=1000");

    // A later version of one table.
    ASSERT_TRUE(workspace->SetConfig(u"TABLE_VERSION_TEST_FARBE"_s, u"2"_s));
    EXPECT_FALSE(workspace->GetStatementExecutor().RegisterTableDefs({&Z_Farbe::GetStaticDataContainerDef()}));
}

TEST_F(SqliteFile, TakesOneThatHoldsNothingButThePredecessorsData) {
    const QString path = workspace.GetPath() + u".old"_s;
    Run(path, "CREATE TABLE \"BTR_STD.XH0_U\" (NR INTEGER PRIMARY KEY AUTOINCREMENT, BTR_DATEN)");
    Z_Error error;
    EXPECT_NE(Z_WorkSpace::Open(path, error), nullptr) << error.GetDetails().join(u' ').toStdString();
}

TEST_F(SqliteFile, ReadsWhatItMayNotChange) {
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
    EXPECT_TRUE(workspace->GetStatementExecutor().RegisterTableDefs({&Z_Farbe::GetStaticDataContainerDef()}));
    EXPECT_EQ(Found({}), QList<qint64>{1});
    // Any number of computers may read.
    EXPECT_FALSE(IsInUse());
    EXPECT_FALSE(log.HasErrors());
    EXPECT_FALSE(workspace->Insert(Farbe(2)));
    EXPECT_TRUE(log.HasErrors());

    // Whoever may change it comes later.
    const auto asOwner = [&](const std::function<void()> &action) {
        ASSERT_EQ(seteuid(user), 0);
        for (const QString &path : {folder, workspace.GetPath()}) QFile::setPermissions(path, mode | QFileDevice::WriteOwner);
        action();
    };
    asOwner([&] {
        Z_Error error;
        EXPECT_TRUE(Z_WorkSpace::Open(workspace.GetPath(), error)->Insert(Farbe(2)));
        ASSERT_TRUE(user != 0 || seteuid(nobody) == 0);
    });
    EXPECT_EQ(Found({}), (QList<qint64>{1, 2}));
    workspace.Close();
    asOwner([] {});
}

// What it stored would be lost with the old one.
TEST_F(SqliteFile, StoresNothingWhenAnotherFileHasTakenItsPlace) {
    const QString path = workspace.GetPath(), away = path + u".away"_s;
    ASSERT_TRUE(workspace->Insert(Farbe(1)));
    ASSERT_TRUE(QFile::rename(path, away) && QFile::copy(away, path));
    EXPECT_FALSE(workspace->Insert(Farbe(2)));
    ASSERT_EQ(log.GetLines().size(), 1u);
    EXPECT_EQ(log.GetLines()[0].text, ZGetText(u"ZST_MSG_DATEI_ERSETZT"_s));
    ASSERT_TRUE(QFile::remove(path) && QFile::rename(away, path));
    EXPECT_TRUE(workspace->Insert(Farbe(2)));
}

// The program was killed, and somebody puts back the file alone.
TEST_F(SqliteFile, ACopyIsNotMixedWithTheLogOfTheFileBeforeIt) {
    const QString path = workspace.GetPath(), copy = path + u".copy"_s, ending = u"-wal"_s;
    ASSERT_TRUE(workspace->Insert(Farbe(1, u"ALT"_s)) && QFile::copy(path, copy));
    ASSERT_TRUE(workspace->Update(Farbe(1, u"NEU"_s)) && QFile::copy(path + ending, copy + ending));
    workspace.Close();
    ASSERT_TRUE(QFile::remove(path) && QFile::rename(copy, path) && QFile::rename(copy + ending, path + ending));
    workspace.Reopen();
    EXPECT_EQ(workspace->LoadObject<Z_Farbe>(Z_ID{1})->GetKurzbez(), u"ALT"_s);
}

// In a folder on the network.
TEST_F(SqliteFile, IsOpenOnOneComputerAtATime) {
    EXPECT_TRUE(IsInUse());
    workspace.Close();
    EXPECT_FALSE(IsInUse());
    // The first byte is never this computer's.
    QFile file{workspace.GetPath()};
    ASSERT_TRUE(file.open(QIODevice::ReadWrite) && ZLockByte(file.handle(), computersByte));
    Z_Error error;
    EXPECT_EQ(Z_WorkSpace::Open(workspace.GetPath(), error), nullptr);
    EXPECT_TRUE(error.GetDetails().join(QString{}).contains(ZGetText(u"ZST_MSG_ANDERER_RECHNER"_s)));
    file.close();
    workspace.Reopen();
}

// When the disk is full the database gives up the whole transaction by itself.
TEST_F(SqliteFile, NothingOfAFailedTransactionStays) {
    ASSERT_TRUE(Execute("PRAGMA dbo.max_page_count=40"));
    Z_Farbe large = Farbe(2);
    large.GetTonListe().AddNew()->text = QString{500'000, u'x'};
    {
        Z_Transaction transaction{*workspace};
        ASSERT_TRUE(workspace->Insert(Farbe(1)));
        EXPECT_FALSE(workspace->Insert(large));
        EXPECT_EQ(log.GetLines().back().text, ZGetText(u"ZST_MSG_KEIN_PLATZ"_s));
        EXPECT_FALSE(workspace->Insert(Farbe(3)));
        EXPECT_FALSE(transaction.Commit());
    }
    EXPECT_TRUE(Found({}).isEmpty());
    Z_Transaction next{*workspace};
    EXPECT_TRUE(workspace->Insert(Farbe(4)) && next.Commit());
}
