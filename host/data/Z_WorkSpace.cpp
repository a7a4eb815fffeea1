#include "Z_WorkSpace.h"

#include "Z_DBConfig.h"
#include "base/Z_Error.h"

#include <sqlite3.h>

#include <QRegularExpression>

#include <atomic>
#include <map>
#include <stdexcept>
#include <unordered_map>

namespace {

constexpr int waitForLockMilliseconds = 60'000;

// Between these functions a failed call travels as an exception. To the outside a read throws, and a write ends as false
// and a report.
class DatabaseError : public std::runtime_error {
public:
    explicit DatabaseError(sqlite3 *database) : std::runtime_error{sqlite3_errmsg(database)} {}
    explicit DatabaseError(const QString &text) : std::runtime_error{text.toStdString()} {}
};

template <class Action> auto Reading(const Z_DataContainerDef &def, Action action) {
    try {
        return action();
    } catch (const DatabaseError &error) {
        throw Z_ReadError{u"%1: %2"_s.arg(def.GetTableName(), QString::fromUtf8(error.what()))};
    }
}

// Writes read as well.
template <class Action> bool Reported(Action action) {
    try {
        return action();
    } catch (const std::runtime_error &error) {
        ZGetActiveErrorHandler().AddError(QString::fromUtf8(error.what()));
        return false;
    }
}

class Statement {
public:
    Statement(sqlite3 *database, const QString &sql) : database_{database} {
        const QByteArray utf8 = sql.toUtf8();
        sqlite3_stmt *handle = nullptr;
        const char *rest = nullptr;
        if (sqlite3_prepare_v2(database, utf8.constData(), int(utf8.size()), &handle, &rest) != SQLITE_OK) throw DatabaseError{database};
        handle_.reset(handle);
        if (!handle || !QByteArray{rest}.trimmed().isEmpty()) throw DatabaseError{u"exactly one statement expected"_s};
    }

    // Bytes are not copied: they must outlive the run.
    void Bind(int place, const Z_ColumnValue &value) {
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

    // The number of changed rows.
    int Run() {
        const Rewind rewind{handle_.get()};
        while (Step()) {}
        return sqlite3_changes(database_);
    }

    // The first value of the first row, or nothing.
    Z_ColumnValue FetchValue() {
        const Rewind rewind{handle_.get()};
        return Step() ? Read(0) : Z_ColumnValue{};
    }

    // Reads all rows into the objects that the caller hands out; columns are matched by name. The number of rows.
    template <class Next> int Fetch(const Z_DataContainerDef &def, Next next) {
        const Rewind rewind{handle_.get()};
        Z_DataContainer row{def};
        int count = 0;
        for (; Step(); ++count) {
            const std::vector<int> &places = GetPlaces(def);
            for (size_t i = 0; i < places.size(); ++i) row.GetValues()[i] = places[i] < 0 ? Z_ColumnValue{} : Read(places[i]);
            next().FromDataContainer(row);
        }
        return count;
    }

private:
    struct Rewind {
        sqlite3_stmt *handle;
        ~Rewind() { sqlite3_reset(handle); }
    };
    struct Finalize {
        void operator()(sqlite3_stmt *handle) const { sqlite3_finalize(handle); }
    };

    // True for a row, false at the end.
    bool Step() {
        const int result = sqlite3_step(handle_.get());
        if (result != SQLITE_ROW && result != SQLITE_DONE) throw DatabaseError{database_};
        return result == SQLITE_ROW;
    }

    Z_ColumnValue Read(int place) const {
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

    // Where the table's columns stand among those of the answer, -1 for a missing one. They move only when the
    // database prepares the text anew, because somebody has changed the table.
    const std::vector<int> &GetPlaces(const Z_DataContainerDef &def) {
        const int preparations = sqlite3_stmt_status(handle_.get(), SQLITE_STMTSTATUS_REPREPARE, 0);
        if (!places_.empty() && preparations == preparations_) return places_;
        preparations_ = preparations;
        places_.assign(def.GetColumns().size(), -1);
        for (int i = sqlite3_column_count(handle_.get()) - 1; i >= 0; --i)
            if (const int column = def.FindColumn(QString::fromUtf8(sqlite3_column_name(handle_.get(), i))); column >= 0)
                places_[size_t(column)] = i;
        return places_;
    }

    sqlite3 *database_;
    std::unique_ptr<sqlite3_stmt, Finalize> handle_;
    std::vector<int> places_;
    int preparations_ = 0;
};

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

enum class RowAction { Load, Insert, Update, Delete };

QString TextOf(const Z_DataContainerDef &def, RowAction action) {
    QStringList names;
    for (const Z_ColumnDef &column : def.GetColumns()) names << column.GetColName();
    const QString table = Qualified(def);
    switch (action) {
    case RowAction::Load: return u"SELECT * FROM %1 WHERE %2=?"_s.arg(table, names[0]);
    case RowAction::Insert:
        return u"INSERT INTO %1 (%2) VALUES (?%3)"_s.arg(table, names.join(u','), u",?"_s.repeated(names.size() - 1));
    case RowAction::Update: return u"UPDATE %1 SET %2=? WHERE %3=?1"_s.arg(table, names.join(u"=?,"_s), names[0]);
    case RowAction::Delete: return u"DELETE FROM %1 WHERE %2=?"_s.arg(table, names[0]);
    }
    return {};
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
        Statement attach = Prepare(u"ATTACH DATABASE ? AS dbo"_s);
        attach.Bind(1, path);
        attach.Run();
        // With a log beside the file, readers and writers don't wait for each other. A file that is read-only, or that another
        // program is just opening for the first time, refuses the change and works without it.
        sqlite3_exec(database, "PRAGMA dbo.journal_mode=WAL", nullptr, nullptr, nullptr);
        for (const char *sql : {"PRAGMA dbo.synchronous=NORMAL", "PRAGMA dbo.cache_size=-65536",
                                "CREATE TEMP VIEW SYSOBJECTS AS SELECT name AS NAME, 'U' AS TYPE FROM dbo.sqlite_master WHERE type='table'"})
            Prepare(QString::fromLatin1(sql)).Run();
    }

    Statement Prepare(const QString &sql) { return {database_.get(), sql}; }
    // Texts that come again and again are prepared once.
    Statement &Prepared(const QString &sql) { return prepared_.try_emplace(sql, database_.get(), sql).first->second; }
    // Those of a table's rows are also built only once.
    Statement &Prepared(const Z_DataContainerDef &def, RowAction action) {
        auto &statement = rowStatements_[{&def, action}];
        if (!statement) statement = &Prepared(TextOf(def, action));
        return *statement;
    }

    // Runs what changes the database. After a full disk or a failing one the database has given up the whole
    // transaction by itself: nothing more may be written in its name.
    int Change(Statement &statement) {
        if (IsLost()) throw DatabaseError{u"the transaction has failed"_s};
        return statement.Run();
    }
    bool IsLost() const { return openTransactions > 0 && sqlite3_get_autocommit(database_.get()); }

    int openTransactions = 0;

private:
    struct Close {
        void operator()(sqlite3 *database) const { sqlite3_close(database); }
    };
    std::unique_ptr<sqlite3, Close> database_;
    std::unordered_map<QString, Statement> prepared_;
    std::map<std::pair<const Z_DataContainerDef *, RowAction>, Statement *> rowStatements_;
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
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    if (Reported([&] { return workspace->Current(), workspace->RegisterTableDef(Z_DBConfig::GetStaticDataContainerDef()); }))
        return workspace;
    for (const auto &line : log.GetLines()) error.AddTailDetailError(u"%1: %2"_s.arg(path, line.text));
    return nullptr;
}

bool Z_WorkSpace::LoadRow(Z_ID zid, IStorable &object) {
    const Z_DataContainerDef &def = object.GetDataContainerDef();
    return Reading(def, [&] {
        Statement &statement = Current().Prepared(def, RowAction::Load);
        statement.Bind(1, zid.ToInt64());
        return statement.Fetch(def, [&]() -> IStorable & { return object; }) > 0;
    });
}

bool Z_WorkSpace::LoadFirst(const IStorable &key, IStorable &object) {
    return Select(key, {}, true, [&]() -> IStorable & { return object; }) > 0;
}

void Z_WorkSpace::LoadAll(const IStorable &key, const char *sortColumn, IStorableSequenz &list) {
    Select(key, QString::fromLatin1(sortColumn), false, [&]() -> IStorable & { return list.AppendNew(); });
}

int Z_WorkSpace::Select(const IStorable &key, const QString &sortColumn, bool onlyFirst,
                        const std::function<IStorable &()> &next) {
    const Z_DataContainerDef &def = key.GetDataContainerDef();
    return Reading(def, [&] {
        const auto &columns = def.GetColumns();
        Z_DataContainer row{def};
        key.ToDataContainer(row);

        QStringList conditions;
        std::vector<const Z_ColumnValue *> bound;
        for (size_t i = 0; i < columns.size(); ++i) {
            const Z_ColumnValue &value = row.GetValues()[i];
            // Nobody searches by bytes; an object always has some.
            if (value.index() == 0 || columns[i].GetKind() == Z_ColumnDef::Kind::Blob) continue;
            if (columns[i].GetKind() == Z_ColumnDef::Kind::Id && std::get<qint64>(value) == 0) {
                if (i > 0) conditions << u"(%1 IS NULL OR %1=0)"_s.arg(columns[i].GetColName());
                continue;
            }
            conditions << columns[i].GetColName() + u"=?"_s;
            bound.push_back(&value);
            if (i == 0) break;
        }
        if (conditions.isEmpty() && onlyFirst) return 0;

        QString sql = u"SELECT * FROM "_s + Qualified(def);
        if (!conditions.isEmpty()) sql += u" WHERE "_s + conditions.join(u" AND "_s);
        sql += u" ORDER BY "_s;
        if (!sortColumn.isEmpty()) sql += columns[0].GetColName().chopped(2) + sortColumn + u","_s;
        sql += columns[0].GetColName();
        if (onlyFirst) sql += u" LIMIT 1"_s;
        Statement &statement = Current().Prepared(sql);
        for (size_t i = 0; i < bound.size(); ++i) statement.Bind(int(i) + 1, *bound[i]);
        return statement.Fetch(def, next);
    });
}

void Z_WorkSpace::LoadAllBySql(const Z_DataContainerDef &def, const QString &sql, IStorableSequenz &list) {
    Reading(def,
            [&] { return Current().Prepare(Translated(sql)).Fetch(def, [&]() -> IStorable & { return list.AppendNew(); }); });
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

        Connection &connection = Current();
        Statement &statement = connection.Prepared(def, isNew ? RowAction::Insert : RowAction::Update);
        for (size_t i = 0; i < values.size(); ++i) statement.Bind(int(i) + 1, values[i]);
        if (connection.Change(statement) == 1) return true;
        throw DatabaseError{u"%1: the record %2 is not there any more"_s.arg(def.GetTableName(), object.GetZid().ToString())};
    });
}

bool Z_WorkSpace::Delete(const IStorable &object) {
    return Reported([&] {
        Connection &connection = Current();
        Statement &statement = connection.Prepared(object.GetDataContainerDef(), RowAction::Delete);
        statement.Bind(1, object.GetZid().ToInt64());
        return connection.Change(statement) == 1;
    });
}

// The outermost transaction takes the write lock at once, so that two threads wait for each other instead of failing.
bool Z_WorkSpace::Begin(const QString &outermost) {
    return Reported([&] {
        Connection &connection = Current();
        const int depth = connection.openTransactions;
        connection.Change(connection.Prepared(depth ? u"SAVEPOINT level%1"_s.arg(depth) : outermost));
        ++connection.openTransactions;
        return true;
    });
}

bool Z_WorkSpace::Commit() {
    return Reported([&] {
        Connection &connection = Current();
        if (connection.openTransactions == 0) return false;
        const int depth = connection.openTransactions - 1;
        try {
            connection.Change(connection.Prepared(depth ? u"RELEASE level%1"_s.arg(depth) : u"COMMIT"_s));
        } catch (const DatabaseError &) {
            Rollback();
            throw;
        }
        --connection.openTransactions;
        return true;
    });
}

void Z_WorkSpace::Rollback() {
    Reported([&] {
        Connection &connection = Current();
        if (connection.openTransactions == 0) return true;
        const bool isLost = connection.IsLost();
        const int depth = --connection.openTransactions;
        if (isLost) return true;
        if (depth == 0) return connection.Prepared(u"ROLLBACK"_s).Run(), true;
        connection.Prepared(u"ROLLBACK TO level%1"_s.arg(depth)).Run();
        connection.Prepared(u"RELEASE level%1"_s.arg(depth)).Run();
        return true;
    });
}

bool Z_WorkSpace::ExecuteStatement(const QString &sql) {
    return Reported([&] {
        Connection &connection = Current();
        Statement statement = connection.Prepare(Translated(sql));
        connection.Change(statement);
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
        Statement &exists = connection.Prepared(u"SELECT 1 FROM dbo.sqlite_master WHERE type='table' AND name=?"_s);
        exists.Bind(1, def.GetTableName());
        if (exists.FetchValue().index() != 0) return true;

        Z_Transaction transaction{*this};
        if (!transaction) return false;
        const auto run = [&](const QString &sql) { connection.Prepare(sql).Run(); };
        const auto &columns = def.GetColumns();
        QStringList lines;
        for (const Z_ColumnDef &column : columns)
            lines << u"%1 %2%3"_s.arg(Quoted(column.GetColName()), QString::fromLatin1(TypeOf(column.GetKind())),
                                      &column == &columns[0] ? u" PRIMARY KEY"_s : column.AllowsNull() ? QString{} : u" NOT NULL"_s);
        run(u"CREATE TABLE IF NOT EXISTS %1 (%2)"_s.arg(Qualified(def), lines.join(u", "_s)));

        const auto index = [&](const QString &name, const QString &then = {}) {
            run(u"CREATE INDEX IF NOT EXISTS \"dbo\".\"I_%1\" ON \"%2\" (%1%3)"_s.arg(name, def.GetTableName(), then));
        };
        index(columns[1].GetColName());
        // Every reference is looked up from its other end; objects of a manufacturer also by their short name.
        for (size_t i = 3; i < columns.size(); ++i) {
            if (columns[i].GetKind() != Z_ColumnDef::Kind::Id) continue;
            const QString &name = columns[i].GetColName();
            const QString shortName = name.section(u'_', 0, 0) + u"_KURZBEZEICHNUNG"_s;
            index(name, i == 3 && def.FindColumn(shortName) >= 0 ? u","_s + shortName : QString{});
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
    return Reported([&] {
        Z_DBConfig entry;
        entry.SetSchluessel(name);
        const auto stored = LoadObject(entry);
        entry.SetZid(stored ? stored->GetZid() : Z_ZidFactory::GetNewZid());
        entry.SetWert(value);
        return stored ? Update(entry) : Insert(entry);
    });
}

QDateTime Z_WorkSpace::GetMaxModDate() {
    Z_DataContainerDefList tables;
    {
        const std::lock_guard lock{mutex_};
        tables = tables_;
    }
    tables.removeOne(&Z_DBConfig::GetStaticDataContainerDef());
    qint64 latest = 0;
    for (const auto *def : tables) {
        const QString sql = u"SELECT MAX(%1) FROM %2"_s.arg(def->GetColumns()[1].GetColName(), Qualified(*def));
        const Z_ColumnValue value = Reading(*def, [&] { return Current().Prepared(sql).FetchValue(); });
        if (value.index() != 0) latest = std::max(latest, std::get<qint64>(value));
    }
    return latest ? QDateTime::fromMSecsSinceEpoch(latest) : QDateTime{};
}
