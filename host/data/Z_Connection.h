// What the workspace needs of a database: statements that are prepared, bound and stepped through, transactions, and how it
// writes down a table. Each kind of database is one file that fills this in; everything else is the workspace's.
#pragma once

#include "host/data/Z_DataContainer.h"

#include <QSet>

#include <atomic>
#include <memory>
#include <span>
#include <stdexcept>
#include <unordered_map>

class DatabaseError : public std::runtime_error {
public:
    explicit DatabaseError(const QString &text) : std::runtime_error{text.toStdString()} {}
};

// Frees what a driver has made: std::unique_ptr<sqlite3, Release<sqlite3_close>>.
template <auto function> struct Release {
    void operator()(auto *object) const { function(object); }
};

// A prepared SQL statement. Its values stand in it as "?1", "?2" and so on.
class Z_Statement {
public:
    virtual ~Z_Statement() = default;

    // Bytes are not copied: they must outlive the run.
    virtual void Bind(int place, const Z_ColumnValue &value) = 0;
    void BindAll(std::span<const Z_ColumnValue> values) {
        for (size_t i = 0; i < values.size(); ++i) Bind(int(i) + 1, values[i]);
    }

    // The number of changed rows.
    int Run();
    // The same for what is sure to change one row, in a transaction. On a server nobody waits for the answer: a failure
    // shows with one of the next statements, at the latest with the end of the transaction, of which nothing stays then.
    virtual int RunSoon() { return Run(); }
    // The first value of each row.
    std::vector<Z_ColumnValue> FetchValues();
    // The same of a column of texts.
    QStringList FetchTexts();
    // Reads all rows and gives each to the caller; columns are matched by name. The number of rows.
    template <class Take> int Fetch(const Z_DataContainerDef &def, Take take) {
        const Rewinder rewinder{*this};
        Z_DataContainer row{def};
        int count = 0;
        for (; Step(); ++count) {
            const std::vector<int> &places = GetPlaces(def);
            for (size_t i = 0; i < places.size(); ++i) row.GetValues()[i] = places[i] < 0 ? Z_ColumnValue{} : Read(places[i]);
            take(std::as_const(row));
        }
        return count;
    }

protected:
    // True for a row, false at the end.
    virtual bool Step() = 0;
    // Ready for the next run, however far this one came.
    virtual void Rewind() = 0;
    virtual Z_ColumnValue Read(int place) const = 0;
    virtual int GetChangedRows() const = 0;
    // Those of the answer, and a number that changes when they may have moved.
    virtual QStringList GetColumnNames() const = 0;
    virtual int GetLayoutNumber() const = 0;

private:
    struct Rewinder {
        Z_Statement &statement;
        ~Rewinder() { statement.Rewind(); }
    };
    // Where the table's columns stand among those of the answer, -1 for a missing one.
    const std::vector<int> &GetPlaces(const Z_DataContainerDef &def);

    std::vector<int> places_;
    int layoutNumber_ = 0;
};

// One thread's connection.
class Z_Connection {
public:
    // A file, which is made when it is missing, but not its folder; or "postgresql://server/name". Throws for what is neither,
    // and for what is no database of this program.
    static std::unique_ptr<Z_Connection> Open(const QString &database);
    // Without a password.
    static QString GetDisplayName(const QString &database);
    static bool IsOnServer(const QString &database) {
        // The server's own tools take both.
        return database.startsWith(u"postgresql://") || database.startsWith(u"postgres://");
    }
    virtual ~Z_Connection() = default;

    virtual std::unique_ptr<Z_Statement> Prepare(const QString &sql) = 0;
    // Statements that come again and again are prepared once.
    Z_Statement &Prepared(const QString &sql);

    // Takes the lock that only one writer has; false while it is somebody else's.
    virtual bool BeginWriting() = 0;
    // What is read until the end is all of one moment.
    virtual void BeginReading() = 0;
    virtual void Commit() = 0;
    // Also after the database has given up the transaction.
    virtual void Rollback() = 0;
    // After a full disk or a failing one a database gives up the whole transaction by itself.
    virtual bool IsInTransaction() const = 0;
    virtual bool IsWritable() const = 0;
    // Others have changed the data, which only a new connection will see.
    virtual bool IsOutdated() const { return false; }
    // Each statement is a round trip to a server.
    virtual bool IsFar() const { return false; }
    // How often somebody has waited for a server, over all connections.
    static inline std::atomic<int> ways = 0;
    // In bytes, of a table on a server.
    virtual qint64 GetSize(const QString &) { return 0; }

    // The edit mode: one connection has it until it closes. Throws where nobody may change anything.
    virtual bool TakeEditMode() = 0;
    // As far as is known here. The other one asks the server, too.
    virtual bool HasEditMode() = 0;
    virtual bool ConfirmEditMode() { return HasEditMode(); }
    // Who else is in the program, as far as the database knows.
    virtual QStringList GetOtherUsers() { return {}; }

    // The names of all tables, and "TABLE/NAME" for each of their columns and indexes; in capitals.
    virtual QSet<QString> GetLayout() = 0;
    virtual QString GetTypeName(Z_ColumnDef::Kind kind) const = 0;
    // The statement that makes an index.
    virtual QString GetIndexText(const QString &name, const QString &tableName, const QString &columns) const = 0;

protected:
    // They go before the database that they belong to.
    void ForgetPrepared() { prepared_.clear(); }

private:
    std::unordered_map<QString, std::unique_ptr<Z_Statement>> prepared_;
};

std::unique_ptr<Z_Connection> ZOpenSqlite(const QString &path);
std::unique_ptr<Z_Connection> ZOpenPostgres(const QString &address);

// The condition for what another program has made. The predecessor's tables are welcome, also where there are no others yet.
inline const QString isForeignTable = u"upper(%1) NOT LIKE 'BTR^_%' ESCAPE '^'"_s;

// A table as SQL statements name it.
inline QString QualifiedName(const QString &tableName) { return u"\"dbo\".\"%1\""_s.arg(tableName); }
