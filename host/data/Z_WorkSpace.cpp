#include "Z_WorkSpace.h"

#include "Z_DBConfig.h"
#include "base/Z_Error.h"

#include <sqlite3.h>

#include <QRegularExpression>

#include <atomic>
#include <stdexcept>
#include <unordered_map>

namespace {

constexpr int waitForLockMilliseconds = 60'000;

struct Finalize {
    void operator()(sqlite3_stmt *statement) const { sqlite3_finalize(statement); }
};
using StatementPointer = std::unique_ptr<sqlite3_stmt, Finalize>;

// Inside the host a failed call ends as false and a report; between these functions it travels as an exception.
class DatabaseError : public std::runtime_error {
public:
    explicit DatabaseError(sqlite3 *database) : std::runtime_error{sqlite3_errmsg(database)} {}
    explicit DatabaseError(const QString &text) : std::runtime_error{text.toStdString()} {}
};

template <class Action> bool Reported(Action action) {
    try {
        return action();
    } catch (const DatabaseError &error) {
        ZGetActiveErrorHandler().AddError(QString::fromUtf8(error.what()));
        return false;
    }
}

void Bind(sqlite3_stmt *statement, int place, const Z_ColumnValue &value) {
    if (const auto *whole = std::get_if<qint64>(&value)) {
        sqlite3_bind_int64(statement, place, *whole);
    } else if (const auto *number = std::get_if<double>(&value)) {
        sqlite3_bind_double(statement, place, *number);
    } else if (const auto *text = std::get_if<QString>(&value)) {
        const QByteArray utf8 = text->toUtf8();
        sqlite3_bind_text(statement, place, utf8.constData(), int(utf8.size()), SQLITE_TRANSIENT);
    } else if (const auto *bytes = std::get_if<QByteArray>(&value)) {
        // The caller's object outlives the call that runs the statement.
        sqlite3_bind_blob(statement, place, bytes->isEmpty() ? "" : bytes->constData(), int(bytes->size()), SQLITE_STATIC);
    } else {
        sqlite3_bind_null(statement, place);
    }
}

Z_ColumnValue Read(sqlite3_stmt *statement, int place) {
    switch (sqlite3_column_type(statement, place)) {
    case SQLITE_INTEGER: return qint64{sqlite3_column_int64(statement, place)};
    case SQLITE_FLOAT: return sqlite3_column_double(statement, place);
    case SQLITE_TEXT: {
        const auto *const text = reinterpret_cast<const char *>(sqlite3_column_text(statement, place));
        return QString::fromUtf8(text, sqlite3_column_bytes(statement, place));
    }
    case SQLITE_BLOB: {
        const auto *const bytes = static_cast<const char *>(sqlite3_column_blob(statement, place));
        return QByteArray{bytes, sqlite3_column_bytes(statement, place)};
    }
    default: return {};
    }
}

QString Quoted(const QString &name) { return u"\"%1\""_s.arg(name); }
QString Qualified(const Z_DataContainerDef &def) { return u"\"dbo\"."_s + Quoted(def.GetTableName()); }

const char *TypeOf(Z_ColumnDef::Kind kind) {
    switch (kind) {
    case Z_ColumnDef::Kind::Double: return "REAL";
    case Z_ColumnDef::Kind::String: return "TEXT";
    case Z_ColumnDef::Kind::Blob: return "BLOB";
    default: return "INTEGER";
    }
}

// The two forms that SQLite does not know.
QString Translated(QString sql) {
    static const QRegularExpression truncate{u"^\\s*TRUNCATE\\s+TABLE\\b"_s, QRegularExpression::CaseInsensitiveOption};
    static const QRegularExpression wideText{u"(?<=[=\\s(,])N(?=')"_s};
    return sql.replace(truncate, u"DELETE FROM"_s).replace(wideText, QString{});
}

} // namespace

class Z_WorkSpace::Connection {
public:
    explicit Connection(const QString &path) {
        sqlite3 *database = nullptr;
        const int opened = sqlite3_open_v2(":memory:", &database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX, nullptr);
        database_.reset(database);
        if (opened != SQLITE_OK) throw DatabaseError{database};
        sqlite3_busy_timeout(database, waitForLockMilliseconds);
        auto attach = Prepare(u"ATTACH DATABASE ? AS dbo"_s);
        Bind(attach.get(), 1, path);
        Run(attach.get());
        for (const char *sql : {"PRAGMA dbo.journal_mode=WAL", "PRAGMA dbo.synchronous=NORMAL", "PRAGMA dbo.cache_size=-65536",
                                "CREATE TEMP VIEW SYSOBJECTS AS SELECT name AS NAME, 'U' AS TYPE FROM dbo.sqlite_master WHERE type='table'"})
            Run(Prepare(QString::fromLatin1(sql)).get());
    }

    StatementPointer Prepare(const QString &sql) {
        const QByteArray utf8 = sql.toUtf8();
        sqlite3_stmt *statement = nullptr;
        const char *rest = nullptr;
        if (sqlite3_prepare_v2(database_.get(), utf8.constData(), int(utf8.size()), &statement, &rest) != SQLITE_OK)
            throw DatabaseError{database_.get()};
        StatementPointer prepared{statement};
        if (!prepared || !QByteArray{rest}.trimmed().isEmpty()) throw DatabaseError{u"exactly one statement expected"_s};
        return prepared;
    }

    // Texts that come again and again are prepared once.
    sqlite3_stmt *Prepared(const QString &sql) {
        StatementPointer &statement = prepared_[sql];
        if (!statement) statement = Prepare(sql);
        return statement.get();
    }

    // True for a row, false at the end.
    bool Step(sqlite3_stmt *statement) {
        const int result = sqlite3_step(statement);
        if (result != SQLITE_ROW && result != SQLITE_DONE) throw DatabaseError{database_.get()};
        return result == SQLITE_ROW;
    }
    int Run(sqlite3_stmt *statement) {
        struct Reset {
            sqlite3_stmt *statement;
            ~Reset() { sqlite3_reset(statement); }
        } reset{statement};
        while (Step(statement)) {}
        return sqlite3_changes(database_.get());
    }

    // Reads all rows into the objects that the caller hands out; columns are matched by name.
    int Fetch(sqlite3_stmt *statement, const Z_DataContainerDef &def, const std::function<IStorable &()> &next) {
        struct Reset {
            sqlite3_stmt *statement;
            ~Reset() { sqlite3_reset(statement); }
        } reset{statement};
        std::vector<int> places(def.GetColumns().size(), -1);
        for (int i = sqlite3_column_count(statement) - 1; i >= 0; --i)
            if (const int column = def.FindColumn(QString::fromUtf8(sqlite3_column_name(statement, i))); column >= 0)
                places[size_t(column)] = i;
        Z_DataContainer row{def};
        int count = 0;
        for (; Step(statement); ++count) {
            for (size_t i = 0; i < places.size(); ++i)
                row.GetValues()[i] = places[i] < 0 ? Z_ColumnValue{} : Read(statement, places[i]);
            next().FromDataContainer(row);
        }
        return count;
    }

    int openTransactions = 0;

private:
    struct Close {
        void operator()(sqlite3 *database) const { sqlite3_close(database); }
    };
    std::unique_ptr<sqlite3, Close> database_;
    std::unordered_map<QString, StatementPointer> prepared_;
};

namespace {
std::atomic<int> nextNumber{0};
}

Z_WorkSpace::Z_WorkSpace(QString path) : path_{std::move(path)}, number_{nextNumber++} {}

// Other threads' connections close with their threads.
Z_WorkSpace::~Z_WorkSpace() { Connections().erase(number_); }

std::unordered_map<int, std::unique_ptr<Z_WorkSpace::Connection>> &Z_WorkSpace::Connections() {
    thread_local std::unordered_map<int, std::unique_ptr<Connection>> connections;
    return connections;
}

Z_WorkSpace::Connection &Z_WorkSpace::Current() {
    auto &connection = Connections()[number_];
    if (!connection) connection = std::make_unique<Connection>(path_);
    return *connection;
}

std::unique_ptr<Z_WorkSpace> Z_WorkSpace::Open(const QString &path, Z_Error &error) {
    std::unique_ptr<Z_WorkSpace> workspace{new Z_WorkSpace{path}};
    try {
        workspace->Current();
    } catch (const DatabaseError &failure) {
        error.AddTailDetailError(u"%1: %2"_s.arg(path, QString::fromUtf8(failure.what())));
        return nullptr;
    }
    return workspace->RegisterTableDef(Z_DBConfig::GetStaticDataContainerDef()) ? std::move(workspace) : nullptr;
}

bool Z_WorkSpace::Load(const IStorable &key, IStorable &object) {
    int count = 0;
    return Select(key, 1, [&]() -> IStorable & { return object; }, count) && count > 0;
}

bool Z_WorkSpace::LoadAll(const IStorable &key, IStorableSequenz &list) {
    int count = 0;
    return Select(key, -1, [&]() -> IStorable & { return list.AppendNew(); }, count);
}

bool Z_WorkSpace::Select(const IStorable &key, int limit, const std::function<IStorable &()> &next, int &count) {
    return Reported([&] {
        const Z_DataContainerDef &def = key.GetDataContainerDef();
        Z_DataContainer row{def};
        key.ToDataContainer(row);

        QStringList conditions;
        std::vector<const Z_ColumnValue *> bound;
        for (size_t i = 0; i < def.GetColumns().size(); ++i) {
            const Z_ColumnDef &column = def.GetColumns()[i];
            const Z_ColumnValue &value = row.GetValues()[i];
            // Nobody searches by bytes; an object always has some.
            if (value.index() == 0 || column.GetKind() == Z_ColumnDef::Kind::Blob) continue;
            const bool isEmptyId = column.GetKind() == Z_ColumnDef::Kind::Id && std::get<qint64>(value) == 0;
            if (isEmptyId) {
                if (i > 0) conditions << u"(%1 IS NULL OR %1=0)"_s.arg(column.GetColName());
                continue;
            }
            conditions << column.GetColName() + u"=?"_s;
            bound.push_back(&value);
            if (i == 0) break;
        }
        if (conditions.isEmpty() && limit == 1) return true;

        QString sql = u"SELECT * FROM "_s + Qualified(def);
        if (!conditions.isEmpty()) sql += u" WHERE "_s + conditions.join(u" AND "_s);
        sql += u" ORDER BY "_s + def.GetColumns()[0].GetColName();
        if (limit > 0) sql += u" LIMIT 1"_s;
        Connection &connection = Current();
        sqlite3_stmt *const statement = connection.Prepared(sql);
        for (size_t i = 0; i < bound.size(); ++i) Bind(statement, int(i) + 1, *bound[i]);
        count = connection.Fetch(statement, def, next);
        return true;
    });
}

bool Z_WorkSpace::LoadAllBySql(const Z_DataContainerDef &def, const QString &sql, IStorableSequenz &list) {
    return Reported([&] {
        Connection &connection = Current();
        connection.Fetch(connection.Prepare(Translated(sql)).get(), def, [&]() -> IStorable & { return list.AppendNew(); });
        return true;
    });
}

bool Z_WorkSpace::Insert(const IStorable &object) { return Store(object, true); }
bool Z_WorkSpace::Update(const IStorable &object) { return Store(object, false); }

bool Z_WorkSpace::Store(const IStorable &object, bool isNew) {
    return Reported([&] {
        const Z_DataContainerDef &def = object.GetDataContainerDef();
        const auto &columns = def.GetColumns();
        if (!object.GetZid().IsValid()) throw DatabaseError{u"%1: a record needs an id"_s.arg(def.GetTableName())};
        if (!object.IsIntact()) throw DatabaseError{u"%1 \"%2\": damaged data can't be stored"_s.arg(def.GetTableName(), object.GetName())};

        Z_DataContainer row{def};
        object.ToDataContainer(row);
        auto &values = row.GetValues();
        values[1] = QDateTime::currentMSecsSinceEpoch();
        values[2] = user_.load().ToInt64();
        for (size_t i = 0; i < columns.size(); ++i)
            if (const auto *text = std::get_if<QString>(&values[i]); text && text->size() > columns[i].GetWidth())
                throw DatabaseError{u"\"%1\" is longer than the %2 characters of %3"_s.arg(*text).arg(columns[i].GetWidth())
                                        .arg(columns[i].GetColName())};

        QStringList names;
        for (const Z_ColumnDef &column : columns) names << column.GetColName();
        const QString sql = isNew ? u"INSERT INTO %1 (%2) VALUES (?%3)"_s.arg(Qualified(def), names.join(u','), u",?"_s.repeated(names.size() - 1))
                                  : u"UPDATE %1 SET %2=? WHERE %3=?1"_s.arg(Qualified(def), names.join(u"=?,"_s), names[0]);
        Connection &connection = Current();
        sqlite3_stmt *const statement = connection.Prepared(sql);
        for (size_t i = 0; i < values.size(); ++i) Bind(statement, int(i) + 1, values[i]);
        if (connection.Run(statement) == 1) return true;
        throw DatabaseError{u"%1: the record %2 is not there any more"_s.arg(def.GetTableName(), object.GetZid().ToString())};
    });
}

bool Z_WorkSpace::Delete(const IStorable &object) {
    return Reported([&] {
        const Z_DataContainerDef &def = object.GetDataContainerDef();
        Connection &connection = Current();
        sqlite3_stmt *const statement =
            connection.Prepared(u"DELETE FROM %1 WHERE %2=?"_s.arg(Qualified(def), def.GetColumns()[0].GetColName()));
        Bind(statement, 1, object.GetZid().ToInt64());
        return connection.Run(statement) == 1;
    });
}

// The outermost transaction takes the write lock at once, so that two threads wait for each other instead of failing.
bool Z_WorkSpace::BeginTransaction() {
    return Reported([&] {
        Connection &connection = Current();
        const int depth = connection.openTransactions;
        connection.Run(connection.Prepared(depth ? u"SAVEPOINT level%1"_s.arg(depth) : u"BEGIN IMMEDIATE"_s));
        ++connection.openTransactions;
        return true;
    });
}

bool Z_WorkSpace::Commit() {
    Connection &connection = Current();
    if (connection.openTransactions == 0) return false;
    const int depth = connection.openTransactions - 1;
    const bool committed = Reported([&] {
        connection.Run(connection.Prepared(depth ? u"RELEASE level%1"_s.arg(depth) : u"COMMIT"_s));
        --connection.openTransactions;
        return true;
    });
    if (!committed) Rollback();
    return committed;
}

void Z_WorkSpace::Rollback() {
    Connection &connection = Current();
    if (connection.openTransactions == 0) return;
    const int depth = --connection.openTransactions;
    Reported([&] {
        if (depth) {
            connection.Run(connection.Prepared(u"ROLLBACK TO level%1"_s.arg(depth)));
            connection.Run(connection.Prepared(u"RELEASE level%1"_s.arg(depth)));
        } else {
            connection.Run(connection.Prepared(u"ROLLBACK"_s));
        }
        return true;
    });
}

bool Z_WorkSpace::ExecuteStatement(const QString &sql) {
    return Reported([&] {
        Connection &connection = Current();
        connection.Run(connection.Prepare(Translated(sql)).get());
        return true;
    });
}

bool Z_WorkSpace::RegisterTableDef(const Z_DataContainerDef &def) {
    {
        const std::lock_guard lock{mutex_};
        if (!tables_.contains(&def)) tables_ << &def;
    }
    return Reported([&] {
        Connection &connection = Current();
        sqlite3_stmt *const exists = connection.Prepared(u"SELECT 1 FROM dbo.sqlite_master WHERE type='table' AND name=?"_s);
        Bind(exists, 1, def.GetTableName());
        const bool found = connection.Step(exists);
        sqlite3_reset(exists);
        if (found) return true;

        Z_Transaction transaction{*this};
        if (!transaction) return false;
        const auto &columns = def.GetColumns();
        QStringList lines;
        for (const Z_ColumnDef &column : columns)
            lines << u"%1 %2%3"_s.arg(Quoted(column.GetColName()), QString::fromLatin1(TypeOf(column.GetKind())),
                                      &column == &columns[0] ? u" PRIMARY KEY"_s : column.AllowsNull() ? QString{} : u" NOT NULL"_s);
        connection.Run(connection.Prepare(u"CREATE TABLE IF NOT EXISTS %1 (%2)"_s.arg(Qualified(def), lines.join(u", "_s))).get());
        connection.Run(connection.Prepare(u"CREATE INDEX IF NOT EXISTS \"dbo\".\"I_%1\" ON \"%2\" (%1)"_s
                                              .arg(columns[1].GetColName(), def.GetTableName())).get());
        // Every reference is looked up from its other end; objects of a manufacturer also by their short name.
        for (size_t i = 3; i < columns.size(); ++i) {
            if (columns[i].GetKind() != Z_ColumnDef::Kind::Id) continue;
            const QString &name = columns[i].GetColName();
            const QString shortName = name.section(u'_', 0, 0) + u"_KURZBEZEICHNUNG"_s;
            const bool withShortName = i == 3 && def.FindColumn(shortName) >= 0;
            connection.Run(connection.Prepare(u"CREATE INDEX IF NOT EXISTS \"dbo\".\"I_%1\" ON \"%2\" (%1%3)"_s
                                                  .arg(name, def.GetTableName(), withShortName ? u","_s + shortName : QString{})).get());
        }
        return SetConfig(u"TABLE_VERSION_"_s + def.GetTableName(), QString::number(def.GetVersionNumber())) && transaction.Commit();
    });
}

int Z_WorkSpace::GetTableVersion(const QString &tableName) {
    return std::max(1, GetConfig(u"TABLE_VERSION_"_s + tableName).toInt());
}

QString Z_WorkSpace::GetConfig(const QString &name) {
    Z_DBConfig key;
    key.SetSchluessel(name);
    const auto entry = LoadObject(key);
    return entry ? entry->GetWert() : QString{};
}

bool Z_WorkSpace::SetConfig(const QString &name, const QString &value) {
    Z_DBConfig entry;
    entry.SetSchluessel(name);
    const auto stored = LoadObject(entry);
    entry.SetZid(stored ? stored->GetZid() : Z_ZidFactory::GetNewZid());
    entry.SetWert(value);
    return stored ? Update(entry) : Insert(entry);
}

QDateTime Z_WorkSpace::GetMaxModDate() {
    Z_DataContainerDefList tables;
    {
        const std::lock_guard lock{mutex_};
        tables = tables_;
    }
    tables.removeOne(&Z_DBConfig::GetStaticDataContainerDef());
    qint64 latest = 0;
    const bool read = Reported([&] {
        Connection &connection = Current();
        for (const auto *def : tables) {
            sqlite3_stmt *const statement =
                connection.Prepared(u"SELECT MAX(%1) FROM %2"_s.arg(def->GetColumns()[1].GetColName(), Qualified(*def)));
            if (connection.Step(statement)) latest = std::max(latest, qint64{sqlite3_column_int64(statement, 0)});
            sqlite3_reset(statement);
        }
        return true;
    });
    return read && latest ? QDateTime::fromMSecsSinceEpoch(latest) : QDateTime{};
}
