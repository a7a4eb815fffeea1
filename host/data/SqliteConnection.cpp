// A database in a SQLite file. It is attached as "dbo", so that the module's SQL statements run as they are.
#include "host/data/Z_Connection.h"

#include "host/base/Z_Resource.h"
#include "host/data/FileLocks.h"

#include <QElapsedTimer>
#include <QFile>
#include <QFileInfo>
#include <QUrl>

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

namespace {

// Marks a file as one of this program; "ROLL" in letters.
constexpr qint64 applicationId = 0x524f4c4c;
// Of how this program writes down its data. A file with a higher one comes from a later program.
constexpr qint64 layoutVersion = 1;

// A row that is being changed elsewhere is there again in a moment. Who writes for longer is waited for by the workspace.
constexpr int briefWait = 100;
constexpr int longestRead = 10'000;

// Who has locked this byte of the file has the edit mode. SQLite's own locks lie just before it.
constexpr long editing = 0x40000400;

class SqliteStatement final : public Z_Statement {
public:
    SqliteStatement(sqlite3 *database, const QString &sql) : database_{database} {
        const QByteArray utf8 = sql.toUtf8();
        sqlite3_stmt *handle = nullptr;
        const char *rest = nullptr;
        if (sqlite3_prepare_v2(database, utf8.constData(), int(utf8.size()), &handle, &rest) != SQLITE_OK) Fail(database);
        handle_.reset(handle);
        if (!handle || !QByteArray{rest}.trimmed().isEmpty()) throw DatabaseError{u"exactly one statement expected"_s};
    }

    [[noreturn]] static void Fail(sqlite3 *database) {
        // The first look at the file makes room for the log, whose failure has no number of its own.
        const int reason = sqlite3_errcode(database);
        const bool isFull = reason == SQLITE_FULL || (reason == SQLITE_IOERR && sqlite3_system_errno(database) == ENOSPC);
        throw DatabaseError{isFull ? ZGetText(u"ZST_MSG_KEIN_PLATZ"_s) : QString::fromUtf8(sqlite3_errmsg(database))};
    }

    void Bind(int place, const Z_ColumnValue &value) override {
        sqlite3_stmt *const handle = handle_.get();
        if (const auto *whole = std::get_if<qint64>(&value)) {
            sqlite3_bind_int64(handle, place, *whole);
        } else if (const auto *number = std::get_if<double>(&value)) {
            sqlite3_bind_double(handle, place, *number);
        } else if (const auto *text = std::get_if<QString>(&value)) {
            const QByteArray utf8 = text->toUtf8();
            sqlite3_bind_text(handle, place, utf8.constData(), int(utf8.size()), SQLITE_TRANSIENT);
        } else if (const auto *bytes = std::get_if<QByteArray>(&value)) {
            sqlite3_bind_blob(handle, place, bytes->isEmpty() ? "" : bytes->constData(), int(bytes->size()), SQLITE_STATIC);
        } else {
            sqlite3_bind_null(handle, place);
        }
    }

private:
    bool Step() override {
        if (!isRunning_) changesBefore_ = sqlite3_total_changes(database_);
        isRunning_ = true;
        const int result = sqlite3_step(handle_.get());
        if (result != SQLITE_ROW && result != SQLITE_DONE) Fail(database_);
        return result == SQLITE_ROW;
    }
    void Rewind() override {
        isRunning_ = false;
        sqlite3_reset(handle_.get());
    }

    Z_ColumnValue Read(int place) const override {
        sqlite3_stmt *const handle = handle_.get();
        switch (sqlite3_column_type(handle, place)) {
        case SQLITE_INTEGER: return qint64{sqlite3_column_int64(handle, place)};
        case SQLITE_FLOAT: return sqlite3_column_double(handle, place);
        case SQLITE_TEXT: {
            const auto *const text = reinterpret_cast<const char *>(sqlite3_column_text(handle, place));
            return QString::fromUtf8(text, sqlite3_column_bytes(handle, place));
        }
        case SQLITE_BLOB: {
            const auto *const bytes = static_cast<const char *>(sqlite3_column_blob(handle, place));
            return QByteArray{bytes, sqlite3_column_bytes(handle, place)};
        }
        default: return {};
        }
    }
    int GetChangedRows() const override { return sqlite3_total_changes(database_) - changesBefore_; }

    QStringList GetColumnNames() const override {
        QStringList names;
        for (int i = 0; i < sqlite3_column_count(handle_.get()); ++i)
            names << QString::fromUtf8(sqlite3_column_name(handle_.get(), i));
        return names;
    }
    // They move only when the database prepares the statement anew, because somebody has changed the table.
    int GetLayoutNumber() const override { return sqlite3_stmt_status(handle_.get(), SQLITE_STMTSTATUS_REPREPARE, 0); }

    sqlite3 *database_;
    std::unique_ptr<sqlite3_stmt, Release<sqlite3_finalize>> handle_;
    bool isRunning_ = false;
    int changesBefore_ = 0;
};

class SqliteConnection final : public Z_Connection {
public:
    explicit SqliteConnection(const QString &path) : file_{path}, path_{QFile::encodeName(path)} {
        ZKeepLocksOfSqlite();
        sqlite3 *database = nullptr;
        const int flags = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX | SQLITE_OPEN_URI;
        const int opened = sqlite3_open_v2(":memory:", &database, flags, nullptr);
        database_.reset(database);
        if (opened != SQLITE_OK) SqliteStatement::Fail(database);
        sqlite3_busy_timeout(database, longestRead);
        LockForComputer(false);
        Attach(path);
        // A new file is there only now, and whether there is a log is known.
        LockForComputer(!seen_.isValid());
        const auto run = [&](const QString &sql) {
            return sqlite3_exec(database, sql.toUtf8().constData(), nullptr, nullptr, nullptr) == SQLITE_OK;
        };
        // With a log beside the file, readers and writers don't wait for each other. A file that is read-only, or that another
        // program is just opening for the first time, refuses the change and works without it.
        sqlite3_busy_timeout(database, briefWait);
        run(u"PRAGMA dbo.journal_mode=WAL"_s) &&
            (isMarked_ ||
             run(u"PRAGMA dbo.application_id=%1; PRAGMA dbo.user_version=%2"_s.arg(applicationId).arg(layoutVersion)));
        sqlite3_busy_timeout(database, longestRead);
        for (const QString &sql :
             {u"PRAGMA dbo.synchronous=NORMAL"_s, u"PRAGMA dbo.cache_size=-65536"_s, u"PRAGMA dbo.wal_autocheckpoint=0"_s,
              u"CREATE TEMP VIEW SYSOBJECTS AS SELECT name AS NAME, 'U' AS TYPE FROM dbo.sqlite_master WHERE type='table'"_s})
            Prepare(sql)->Run();
    }
    ~SqliteConnection() override {
        ForgetPrepared();
        if (editFile_ >= 0) close(editFile_);
    }

    std::unique_ptr<Z_Statement> Prepare(const QString &sql) override {
        return std::make_unique<SqliteStatement>(database_.get(), sql);
    }

    bool BeginWriting() override {
        // Somebody has put a copy back, for example. What is stored in a file without a name would go with this program.
        int hasMoved = 0;
        sqlite3_file_control(database_.get(), "dbo", SQLITE_FCNTL_HAS_MOVED, &hasMoved);
        if (hasMoved) throw DatabaseError{ZGetText(u"ZST_MSG_DATEI_ERSETZT"_s)};
        sqlite3_busy_timeout(database_.get(), briefWait);
        const int result = sqlite3_exec(database_.get(), "BEGIN IMMEDIATE", nullptr, nullptr, nullptr);
        sqlite3_busy_timeout(database_.get(), longestRead);
        if (result != SQLITE_OK && result != SQLITE_BUSY) SqliteStatement::Fail(database_.get());
        isReading_ = false;
        return result == SQLITE_OK;
    }
    void BeginReading() override {
        Prepared(u"BEGIN"_s).Run();
        isReading_ = true;
        duration_.start();
    }
    void Commit() override {
        Prepared(u"COMMIT"_s).Run();
        if (!isReading_) EmptyLog();
    }
    void Rollback() override {
        if (IsInTransaction()) Prepared(u"ROLLBACK"_s).Run();
        // Somebody may have stored meanwhile, who did not wait so long for this reader.
        if (isReading_ && duration_.hasExpired(briefWait)) EmptyLog();
    }
    bool IsInTransaction() const override { return !sqlite3_get_autocommit(database_.get()); }
    bool IsWritable() const override { return sqlite3_db_readonly(database_.get(), "dbo") == 0; }
    bool IsOutdated() const override {
        return seen_.isValid() && !IsInTransaction() && sqlite3_txn_state(database_.get(), "dbo") == SQLITE_TXN_NONE &&
               seen_ != GetFileTime();
    }

    // On the database itself, whatever it is called here. It ends with the process, however that ends.
    bool TakeEditMode() override {
        editFile_ = IsWritable() ? open(path_.constData(), O_RDWR | O_CLOEXEC) : -1;
        if (editFile_ < 0) throw DatabaseError{ZGetText(u"ZST_MSG_NUR_LESBAR"_s)};
        if (ZLockByte(editFile_, editing)) return true;
        close(std::exchange(editFile_, -1));
        return false;
    }
    bool HasEditMode() override { return editFile_ >= 0; }

    QSet<QString> GetLayout() override {
        const QStringList names =
            Prepared(
                u"SELECT upper(CASE type WHEN 'table' THEN name ELSE tbl_name || '/' || name END) FROM dbo.sqlite_master UNION "
                "ALL SELECT upper(t.name || '/' || c.name) FROM dbo.sqlite_master t, pragma_table_info(t.name, 'dbo') c WHERE "
                "t.type='table'"_s)
                .FetchTexts();
        return {names.begin(), names.end()};
    }
    QString GetTypeName(Z_ColumnDef::Kind kind) const override {
        switch (kind) {
        case Z_ColumnDef::Kind::Double: return u"REAL"_s;
        case Z_ColumnDef::Kind::String: return u"TEXT"_s;
        case Z_ColumnDef::Kind::Blob: return u"BLOB"_s;
        default: return u"INTEGER"_s;
        }
    }
    QString GetIndexText(const QString &name, const QString &tableName, const QString &columns) const override {
        return u"CREATE INDEX IF NOT EXISTS \"dbo\".\"%1\" ON \"%2\" (%3)"_s.arg(name, tableName, columns);
    }

private:
    // The log beside the file needs memory that all who use it share, which computers don't: the file would be damaged. Who may
    // only read, and does so without a log, is in nobody's way.
    void LockForComputer(bool hasLog) {
        const bool isThere =
            file_.isOpen() || file_.open(QIODevice::ReadWrite | QIODevice::ExistingOnly) || file_.open(QIODevice::ReadOnly);
        if (isThere && !ZIsForThisComputer(file_.handle(), hasLog || file_.isWritable()))
            throw DatabaseError{ZGetText(u"ZST_MSG_ANDERER_RECHNER"_s)};
    }

    void Attach(const QString &path) {
        const auto attach = [&](const QString &name) {
            const auto statement = Prepare(u"ATTACH DATABASE ?1 AS dbo"_s);
            statement->Bind(1, name);
            statement->Run();
            CheckOwner();
        };
        try {
            attach(path);
        } catch (const DatabaseError &) {
            const int reason = sqlite3_errcode(database_.get());
            if (reason != SQLITE_CANTOPEN && reason != SQLITE_READONLY) throw;
            // There may be no place for the log: then nobody can be writing either. The time tells of later ones.
            sqlite3_exec(database_.get(), "DETACH DATABASE dbo", nullptr, nullptr, nullptr);
            seen_ = GetFileTime();
            attach(QString::fromLatin1(QUrl::fromLocalFile(QFileInfo{path}.absoluteFilePath()).toEncoded()) + u"?immutable=1"_s);
        }
    }

    QDateTime GetFileTime() const { return QFileInfo{QFile::decodeName(path_)}.lastModified(); }

    // Files of other programs, and of later ones than this, stay as they are.
    void CheckOwner() {
        const auto number = [this](const QString &sql) { return std::get<qint64>(Prepare(sql)->FetchValues().at(0)); };
        const qint64 owner = number(u"PRAGMA dbo.application_id"_s);
        isMarked_ = owner == applicationId;
        const QString isOwnFile = u"SELECT TOTAL(%1)=0 OR TOTAL(name='ZST_DBCONFIG')>0 FROM dbo.sqlite_master "
                                  "WHERE name NOT LIKE 'sqlite^_%' ESCAPE '^'"_s.arg(isForeignTable.arg(u"tbl_name"_s));
        const bool isOwn = isMarked_ || (owner == 0 && number(isOwnFile));
        if (!isOwn) throw DatabaseError{ZGetText(u"ZST_MSG_FREMDE_DATENBANK"_s)};
        if (number(u"PRAGMA dbo.user_version"_s) > layoutVersion) throw DatabaseError{ZGetText(u"ZST_MSG_NEUERE_DATENBANK"_s)};
    }

    // Brings what was stored into the file itself, for whoever copies it. What stayed in the log would be taken for the newest of
    // any file that somebody puts into this place. Readers of an older state are in the way for a moment.
    void EmptyLog() {
        const auto isEmptied = [this](int patience) {
            sqlite3_busy_timeout(database_.get(), patience);
            const int result = sqlite3_wal_checkpoint_v2(database_.get(), "dbo", SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
            sqlite3_busy_timeout(database_.get(), longestRead);
            return result == SQLITE_OK;
        };
        // Who reads for long would hold up each store.
        hasWaitedInVain_ = !isEmptied(0) && (hasWaitedInVain_ || !isEmptied(briefWait));
    }

    // Its lock ends when the database is closed.
    QFile file_;
    std::unique_ptr<sqlite3, Release<sqlite3_close>> database_;
    // The file says whose it is; older ones don't.
    bool isMarked_ = false;
    bool isReading_ = false;
    bool hasWaitedInVain_ = false;
    QElapsedTimer duration_;
    const QByteArray path_;
    // Of a file that is read without locks.
    QDateTime seen_;
    int editFile_ = -1;
};

} // namespace

std::unique_ptr<Z_Connection> ZOpenSqlite(const QString &path) { return std::make_unique<SqliteConnection>(path); }
