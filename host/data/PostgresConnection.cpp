// A database of a PostgreSQL server, which all workstations of an office share. Its tables are in the schema "dbo", so that
// the module's SQL statements run as they are.
//
// What costs time is the round trip to the server. So a transaction begins with its first statement, and nobody waits for the
// end of one that was only reading.
#include "host/data/Z_Connection.h"

#include "host/base/Z_Resource.h"
#include "host/base/Z_VeskStartUpInfo.h"

#include <QElapsedTimer>
#include <QRegularExpression>
#include <QThread>
#include <QtEndian>

#include <libpq-fe.h>
#include <poll.h>

#include <span>

namespace {

// Locks of the server, by numbers of our own: for the one who writes or makes the schema, and for the one who has the edit mode.
constexpr qint64 writing = 0x524f4c4c01, editing = 0x524f4c4c02;
// Before the names of users, by which they know each other.
constexpr const char *program = "Sarvelin ";
// Of a transaction that has failed.
const QString notStored = u"ZDI32_COMMIT_ERROR"_s;

enum Type : Oid {
    Bool = 16,
    Bytes = 17,
    Name = 19,
    Int64 = 20,
    Int16 = 21,
    Int32 = 23,
    Text = 25,
    Float = 700,
    Double = 701,
    Varchar = 1043
};

class ConnectionLost : public DatabaseError {
public:
    ConnectionLost() : DatabaseError{ZGetText(u"ZST_MSG_VERBINDUNG_VERLOREN"_s)} {}
};

using Result = std::unique_ptr<PGresult, Release<PQclear>>;

Z_ColumnValue ReadValue(const PGresult *result, int row, int column) {
    if (PQgetisnull(result, row, column)) return {};
    const char *const bytes = PQgetvalue(result, row, column);
    const int size = PQgetlength(result, row, column);
    switch (PQftype(result, column)) {
    case Bool: return qint64{*bytes};
    case Int16: return qint64{qFromBigEndian<qint16>(bytes)};
    case Int32: return qint64{qFromBigEndian<qint32>(bytes)};
    case Int64: return qFromBigEndian<qint64>(bytes);
    case Float: return double{std::bit_cast<float>(qFromBigEndian<quint32>(bytes))};
    case Double: return std::bit_cast<double>(qFromBigEndian<quint64>(bytes));
    case Bytes: return QByteArray{bytes, size};
    case Text:
    case Varchar:
    case Name: return QString::fromUtf8(bytes, size);
    default: throw DatabaseError{u"unknown type of the column %1"_s.arg(QString::fromUtf8(PQfname(result, column)))};
    }
}

// The values of a statement, in the form that they are sent in.
class Parameters {
public:
    explicit Parameters(std::span<const Z_ColumnValue> values = {}) {
        for (const Z_ColumnValue &value : values) {
            if (const auto *whole = std::get_if<qint64>(&value)) Add(Int64, QByteArray::number(*whole));
            else if (const auto *number = std::get_if<double>(&value)) Add(Double, QByteArray::number(*number, 'g', 17));
            else if (const auto *text = std::get_if<QString>(&value)) Add(Text, text->toUtf8(), true);
            else if (const auto *content = std::get_if<QByteArray>(&value)) Add(Bytes, *content, true);
            else Add(0, {});
        }
        for (size_t i = 0; i < contents_.size(); ++i) pointers_.push_back(types_[i] ? contents_[i].constData() : nullptr);
    }

    bool Send(PGconn *connection, const char *text) const {
        return PQsendQueryParams(connection, text, int(types_.size()), types_.data(), pointers_.data(), sizes_.data(),
                                 formats_.data(), 1) != 0;
    }

private:
    void Add(Oid type, QByteArray content, bool isBinary = false) {
        types_.push_back(type);
        sizes_.push_back(int(content.size()));
        formats_.push_back(isBinary);
        contents_.push_back(std::move(content));
    }

    std::vector<Oid> types_;
    std::vector<QByteArray> contents_;
    std::vector<const char *> pointers_;
    std::vector<int> sizes_, formats_;
};

// Values are counted with "$". Names count without regard to case, as in a file: only those that need quotes keep them.
QByteArray Translated(QString sql) {
    static const QRegularExpression place{u"\\?(?=\\d)"_s}, bracketed{u"\\[([^\\]']*)\\]"_s}, plain{u"\"([A-Za-z_]\\w*)\""_s};
    return sql.replace(place, u"$"_s).replace(bracketed, u"\"\\1\""_s).replace(plain, u"\\1"_s).toUtf8();
}

class PostgresConnection final : public Z_Connection {
public:
    explicit PostgresConnection(const QString &address) : address_{address.toUtf8()} {
        CheckAddress();
        Connect();
        PrepareSchema();
    }
    ~PostgresConnection() override { ForgetPrepared(); }

    std::unique_ptr<Z_Statement> Prepare(const QString &sql) override;
    // Names that need quotes count only in the case that they have here: as in a file, any case finds the table.
    QString WithStoredNames(QString sql) {
        static const QRegularExpression quoted{u"(?<=\"dbo\"\\.\")\\w*[^\\w\"][^\"]*"_s};
        const auto name = quoted.match(sql);
        if (!name.hasMatch()) return sql;
        const Z_ColumnValue wanted = name.captured();
        const Result stored = Ask("SELECT tablename FROM pg_tables WHERE schemaname='dbo' AND upper(tablename)=upper($1)",
                                  Parameters{{&wanted, 1}});
        if (PQntuples(stored.get()) == 0) return sql;
        return sql.replace(name.capturedStart(), name.capturedLength(), std::get<QString>(ReadValue(stored.get(), 0, 0)));
    }

    // A change that fails is no more than that: the transaction goes on without it, as in a file.
    Result Change(const QByteArray &text, const Parameters &parameters) {
        if (transaction_ != Transaction::Begun) return Ask(text, parameters);
        try {
            return Ask(text, parameters, true);
        } catch (const ConnectionLost &) {
            throw;
        } catch (const DatabaseError &) {
            if (transaction_ == Transaction::Begun) SendUnheard("ROLLBACK TO change");
            throw;
        }
    }

    // One round trip, for this statement and what waits before it.
    Result Ask(const QByteArray &text, const Parameters &parameters = Parameters{}, bool isGuarded = false) {
        for (bool isRepeated = false;; isRepeated = true) {
            if (transaction_ == Transaction::Lost) throw ConnectionLost{};
            if (transaction_ == Transaction::Failed) throw DatabaseError{ZGetText(notStored)};
            try {
                if (!connection_) Connect();
                Send(text, parameters, isGuarded);
                ++ways;
                QString error = Settle();
                Result result = ReceiveOne(error, isGuarded);
                if (transaction_ == Transaction::Waiting) transaction_ = Transaction::Begun;
                if (!error.isEmpty()) throw DatabaseError{error};
                return result;
            } catch (const ConnectionLost &) {
                connection_.reset();
                // A transaction is lost with its connection. Everything else can just be asked again.
                if (transaction_ == Transaction::Begun) transaction_ = Transaction::Lost;
                if (isRepeated || transaction_ == Transaction::Lost) throw;
            }
        }
    }

    // In a transaction that has begun. Now and then somebody has to read the answers, or the server couldn't write them.
    void SendSoon(const QByteArray &text, const Parameters &parameters) {
        constexpr int most = 1000;
        if (transaction_ != Transaction::Begun) return static_cast<void>(Ask(text, parameters));
        try {
            if (unread_ == most) CheckUnread();
            Send(text, parameters);
            ++unread_;
        } catch (const ConnectionLost &) {
            connection_.reset();
            transaction_ = Transaction::Lost;
            throw;
        }
    }

    bool BeginWriting() override {
        Begin("BEGIN");
        try {
            const Result result =
                Ask("SELECT pg_try_advisory_xact_lock(" + QByteArray::number(writing) + "), pg_current_xact_id()::text");
            transactionId_ = std::get<QString>(ReadValue(result.get(), 0, 1));
            if (std::get<qint64>(ReadValue(result.get(), 0, 0))) return true;
        } catch (const DatabaseError &) {
            // Or the next statement would begin it, and nobody end it.
            Rollback();
            throw;
        }
        Rollback();
        return false;
    }
    void BeginReading() override {
        Begin("BEGIN ISOLATION LEVEL REPEATABLE READ READ ONLY");
        transactionId_.clear();
    }
    void Commit() override {
        if (transactionId_.isEmpty()) return Rollback();
        try {
            CheckUnread();
            const Result result = Ask("COMMIT");
            transaction_ = Transaction::None;
            if (qstrcmp(PQcmdStatus(result.get()), "COMMIT") != 0) throw DatabaseError{ZGetText(notStored)};
        } catch (const ConnectionLost &) {
            Rollback();
            if (!HasArrived()) throw;
        }
    }
    void Rollback() override {
        const Transaction before = std::exchange(transaction_, Transaction::None);
        if (before != Transaction::Begun && before != Transaction::Failed) return;
        try {
            SendUnheard("ROLLBACK");
        } catch (const ConnectionLost &) {
            connection_.reset();
        }
    }
    bool IsInTransaction() const override { return transaction_ == Transaction::Waiting || transaction_ == Transaction::Begun; }
    bool IsWritable() const override { return isWritable_; }
    bool IsFar() const override { return true; }
    qint64 GetSize(const QString &tableName) override {
        Z_Statement &size = Prepared(u"SELECT pg_table_size(('dbo.' || lower(?1))::regclass)"_s);
        size.Bind(1, tableName);
        return std::get<qint64>(size.FetchValues().at(0));
    }

    bool TakeEditMode() override {
        if (!isWritable_) throw DatabaseError{ZGetText(u"ZST_MSG_NUR_LESBAR"_s)};
        const Result result = Ask("SELECT pg_try_advisory_lock(" + QByteArray::number(editing) + ")");
        hasEditMode_ = std::get<qint64>(ReadValue(result.get(), 0, 0)) != 0;
        return hasEditMode_;
    }
    // It went with the connection when the server has closed its end, after a last word perhaps.
    bool HasEditMode() override {
        hasEditMode_ = hasEditMode_ && PQconsumeInput(connection_.get()) && PQconsumeInput(connection_.get());
        return hasEditMode_;
    }
    // A silent network is no answer.
    bool ConfirmEditMode() override {
        constexpr int longestWait = 5000;
        if (!HasEditMode()) return false;
        try {
            Send("SELECT", Parameters{});
            pollfd answer{PQsocket(connection_.get()), POLLIN, 0};
            QString error;
            if (poll(&answer, 1, longestWait) > 0) return ReceiveOne(error) != nullptr;
        } catch (const ConnectionLost &) {
            // An answer, too.
        }
        connection_.reset();
        return hasEditMode_ = false;
    }
    QStringList GetOtherUsers() override {
        const auto names =
            Prepare(uR"(SELECT DISTINCT replace(a.application_name, ?1, '') FROM pg_stat_activity a, pg_stat_activity own
                                       WHERE own.pid=pg_backend_pid() AND a.datname=current_database() AND a.application_name LIKE ?1 || '%'
                                       AND (a.application_name<>own.application_name OR a.client_addr IS DISTINCT FROM own.client_addr))"_s);
        names->Bind(1, QString::fromLatin1(program));
        return names->FetchTexts();
    }

    QSet<QString> GetLayout() override {
        const QStringList names =
            Prepared(u"SELECT upper(tablename) FROM pg_tables WHERE schemaname='dbo' UNION ALL "
                     "SELECT upper(tablename || '/' || indexname) FROM pg_indexes WHERE schemaname='dbo' UNION ALL "
                     "SELECT upper(relname || '/' || attname) FROM pg_attribute JOIN pg_class c ON c.oid=attrelid WHERE "
                     "relnamespace='dbo'::regnamespace AND relkind='r' AND attnum>0 AND NOT attisdropped"_s)
                .FetchTexts();
        return {names.begin(), names.end()};
    }
    QString GetTypeName(Z_ColumnDef::Kind kind) const override {
        switch (kind) {
        case Z_ColumnDef::Kind::Double: return u"DOUBLE PRECISION"_s;
        case Z_ColumnDef::Kind::String: return u"TEXT COLLATE ucs_basic"_s;
        case Z_ColumnDef::Kind::Blob: return u"BYTEA"_s;
        default: return u"BIGINT"_s;
        }
    }
    QString GetIndexText(const QString &name, const QString &tableName, const QString &columns) const override {
        return u"CREATE INDEX IF NOT EXISTS %1 ON %2 (%3)"_s.arg(name, QualifiedName(tableName), columns);
    }

private:
    // Others would see a password on the command line. The server's own ways are a password file, a service file or the
    // environment.
    void CheckAddress() const {
        const std::unique_ptr<PQconninfoOption, Release<PQconninfoFree>> options{PQconninfoParse(address_.constData(), nullptr)};
        // What is wrong with it may be part of a password, so nobody repeats it.
        if (!options) throw DatabaseError{ZGetText(u"ZST_MSG_ADRESSE_UNGUELTIG"_s)};
        for (const auto *option = options.get(); option->keyword; ++option)
            if (qstrcmp(option->keyword, "password") == 0 && option->val)
                throw DatabaseError{ZGetText(u"ZST_MSG_KENNWORT_IN_ADRESSE"_s)};
    }

    void Connect() {
        const QByteArray name = program + Z_VeskStartUpInfo{}.GetBenutzerKennung().toUtf8();
        // What the address says itself counts more. By themselves both ends notice a cut network after a quarter of an hour: the
        // window would wait for it, and a workstation that is switched off would keep its locks.
        const std::pair<const char *, const char *> settings[]{
            {"connect_timeout", "10"},
            {"client_encoding", "UTF8"},
            {"fallback_application_name", name.constData()},
            {"keepalives_idle", "10"},
            {"keepalives_interval", "5"},
            {"keepalives_count", "3"},
            {"tcp_user_timeout", "20000"},
            // Whoever looks at a table that is locked does not wait for long either.
            {"options", "-c search_path=dbo -c lock_timeout=5000 -c tcp_keepalives_idle=30 -c tcp_keepalives_interval=10 "
                        "-c tcp_keepalives_count=3 -c tcp_user_timeout=60000"},
            {"dbname", address_.constData()},
            {nullptr, nullptr}};
        std::vector<const char *> keys, values;
        for (const auto &[key, value] : settings) {
            keys.push_back(key);
            values.push_back(value);
        }
        connection_.reset(PQconnectdbParams(keys.data(), values.data(), 1));
        ++ways;
        unread_ = unheard_ = 0;
        hasEditMode_ = false;
        if (PQstatus(connection_.get()) != CONNECTION_OK || !PQenterPipelineMode(connection_.get())) {
            const QString reason = QString::fromUtf8(PQerrorMessage(connection_.get())).simplified();
            connection_.reset();
            throw DatabaseError{ZGetText(u"ZST_MSG_KEINE_VERBINDUNG"_s) + u'\n' + reason};
        }
        PQsetNoticeProcessor(
            connection_.get(), [](void *, const char *) {}, nullptr);
    }

    void Begin(const QByteArray &text) {
        begin_ = text;
        transaction_ = Transaction::Waiting;
    }

    void Send(const QByteArray &text, const Parameters &parameters, bool isGuarded = false) {
        PGconn *const connection = connection_.get();
        const auto send = [&](const char *plain) { return Parameters{}.Send(connection, plain); };
        if ((transaction_ == Transaction::Waiting && !send(begin_.constData())) || (isGuarded && !send("SAVEPOINT change")) ||
            !parameters.Send(connection, text.constData()) || (isGuarded && !send("RELEASE change")) ||
            !PQpipelineSync(connection))
            throw ConnectionLost{};
    }

    void SendUnheard(const QByteArray &text) {
        Send(text, Parameters{});
        unheard_ += std::exchange(unread_, 0) + 1;
    }

    // Reads the answers that nobody has waited for. Where one tells of a failure nothing of the transaction may stay.
    QString Settle() {
        QString error, forgotten;
        for (; unheard_ > 0; --unheard_) ReceiveOne(forgotten);
        for (; unread_ > 0; --unread_) {
            const Result result = ReceiveOne(error);
            if (error.isEmpty() && qstrcmp(PQcmdTuples(result.get()), "0") == 0) error = ZGetText(notStored);
        }
        if (!error.isEmpty()) transaction_ = Transaction::Failed;
        return error;
    }
    void CheckUnread() {
        if (unread_ == 0) return;
        ++ways;
        if (const QString error = Settle(); !error.isEmpty()) throw DatabaseError{error};
    }
    Result ReceiveOne(QString &error, bool isGuarded = false) {
        Result last, beforeLast;
        for (int ends = 0; ends < 2;) {
            Result result{PQgetResult(connection_.get())};
            if (PQstatus(connection_.get()) != CONNECTION_OK) throw ConnectionLost{};
            ends = result ? 0 : ends + 1;
            if (!result) continue;
            const auto status = PQresultStatus(result.get());
            if (status == PGRES_PIPELINE_SYNC) return isGuarded ? std::move(beforeLast) : std::move(last);
            if (status == PGRES_FATAL_ERROR && error.isEmpty()) error = ReasonOf(result.get());
            beforeLast = std::exchange(last, std::move(result));
        }
        throw ConnectionLost{};
    }

    // In the user's words, where he can do something about it.
    static QString ReasonOf(const PGresult *result) {
        static const std::map<QByteArray, QString> known{{"55P03", u"ZST_MSG_DATENBANK_BESETZT"_s},
                                                         {"53100", u"ZST_MSG_KEIN_PLATZ"_s},
                                                         {"42501", u"ZST_MSG_NUR_LESBAR"_s},
                                                         {"25006", u"ZST_MSG_NUR_LESBAR"_s}};
        const auto found = known.find(PQresultErrorField(result, PG_DIAG_SQLSTATE));
        if (found != known.end()) return ZGetText(found->second);
        return QString::fromUtf8(PQresultErrorField(result, PG_DIAG_MESSAGE_PRIMARY));
    }

    // The connection was lost while the transaction ended: only the server knows how.
    bool HasArrived() {
        constexpr int longestWait = 30'000, pause = 200;
        const QString id = std::exchange(transactionId_, {});
        QElapsedTimer waiting;
        for (waiting.start(); !waiting.hasExpired(longestWait); QThread::msleep(pause)) {
            try {
                const Z_ColumnValue text = id;
                // After a crash the server may not even remember that the transaction has begun.
                const Result result =
                    Ask("SELECT CASE WHEN $1::xid8>=pg_current_xact_id() THEN 'aborted' ELSE pg_xact_status($1::xid8) END",
                        Parameters{{&text, 1}});
                const Z_ColumnValue status = ReadValue(result.get(), 0, 0);
                if (status != Z_ColumnValue{u"in progress"_s}) return status == Z_ColumnValue{u"committed"_s};
            } catch (const DatabaseError &) {
                // The server is still starting, perhaps.
            }
        }
        throw DatabaseError{ZGetText(u"ZST_MSG_SPEICHERN_UNGEWISS"_s)};
    }

    // Tables of another program stay as they are.
    void PrepareSchema() {
        const Result found =
            Ask("SELECT to_regclass('dbo.zst_dbconfig') IS NOT NULL, EXISTS (SELECT FROM pg_tables WHERE schemaname='dbo' AND " +
                isForeignTable.arg(u"tablename"_s).toUtf8() +
                "), NOT pg_is_in_recovery() AND coalesce(has_table_privilege(to_regclass('dbo.zst_dbconfig'), 'UPDATE'), TRUE)");
        isWritable_ = std::get<qint64>(ReadValue(found.get(), 0, 2)) != 0;
        if (std::get<qint64>(ReadValue(found.get(), 0, 0))) return;
        if (std::get<qint64>(ReadValue(found.get(), 0, 1))) throw DatabaseError{ZGetText(u"ZST_MSG_FREMDE_DATENBANK"_s)};
        Begin("BEGIN");
        Ask("SELECT pg_advisory_xact_lock(" + QByteArray::number(writing) + ")");
        Ask("CREATE SCHEMA IF NOT EXISTS dbo");
        Ask("CREATE OR REPLACE VIEW dbo.sysobjects AS SELECT upper(tablename) AS name, 'U'::text AS type FROM pg_tables WHERE "
            "schemaname='dbo'");
        Ask("COMMIT");
        transaction_ = Transaction::None;
    }

    const QByteArray address_;
    std::unique_ptr<PGconn, Release<PQfinish>> connection_;
    // Of the workspace: it waits for the first statement that needs it, the server has begun it, it can only be given up, or it
    // went with its connection.
    enum class Transaction { None, Waiting, Begun, Failed, Lost } transaction_ = Transaction::None;
    // The statement that begins it.
    QByteArray begin_;
    // Answers that still have to be looked at, and those before them that belong to what was given up.
    int unread_ = 0, unheard_ = 0;
    bool hasEditMode_ = false;
    bool isWritable_ = true;
    // Of the one that writes.
    QString transactionId_;
};

class PostgresStatement final : public Z_Statement {
public:
    PostgresStatement(PostgresConnection &connection, const QString &sql) : connection_{connection}, text_{Translated(sql)} {}

    void Bind(int place, const Z_ColumnValue &value) override {
        values_.resize(std::max(values_.size(), size_t(place)));
        values_[size_t(place) - 1] = value;
    }

    int RunSoon() override {
        connection_.SendSoon(text_, Parameters{values_});
        return 1;
    }

private:
    bool Step() override {
        if (!result_) {
            result_ = isChange_ ? connection_.Change(text_, Parameters{values_}) : connection_.Ask(text_, Parameters{values_});
            row_ = -1;
            ++runs_;
        }
        return ++row_ < PQntuples(result_.get());
    }
    void Rewind() override { result_.reset(); }
    Z_ColumnValue Read(int place) const override { return ReadValue(result_.get(), row_, place); }
    int GetChangedRows() const override {
        return PQresultStatus(result_.get()) == PGRES_TUPLES_OK ? 0 : QByteArray{PQcmdTuples(result_.get())}.toInt();
    }
    QStringList GetColumnNames() const override {
        QStringList names;
        for (int i = 0; i < PQnfields(result_.get()); ++i) names << QString::fromUtf8(PQfname(result_.get(), i)).toUpper();
        return names;
    }
    int GetLayoutNumber() const override { return runs_; }

    PostgresConnection &connection_;
    const QByteArray text_;
    const bool isChange_ =
        !QRegularExpression{u"^\\s*(SELECT|SAVEPOINT|RELEASE|ROLLBACK)\\b"_s}.match(QString::fromUtf8(text_)).hasMatch();
    std::vector<Z_ColumnValue> values_;
    Result result_;
    int row_ = -1, runs_ = 0;
};

std::unique_ptr<Z_Statement> PostgresConnection::Prepare(const QString &sql) {
    return std::make_unique<PostgresStatement>(*this, WithStoredNames(sql));
}

} // namespace

std::unique_ptr<Z_Connection> ZOpenPostgres(const QString &address) { return std::make_unique<PostgresConnection>(address); }
