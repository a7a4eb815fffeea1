/*
 * Provides the database under a test's workspace and makes chosen statements fail by means of a
 * trigger. On the server, a database is taken from a list of used ones or created; the destructor
 * closes the workspace, drops the schema and puts the database back for the next test of this
 * process.
 */
#include "tests/TestWorkSpace.h"

#include <QRegularExpression>
#include <QUrl>

#include <libpq-fe.h>
#include <unistd.h>

namespace {

void RunOnServer(const QString &address, const QString &sql) {
    // If connecting fails, PQexec returns null, whose status is an error as well, so this case
    // ends in the same exception.
    const std::unique_ptr<PGconn, decltype(&PQfinish)> connection{PQconnectdb(address.toUtf8().constData()), &PQfinish};
    const std::unique_ptr<PGresult, decltype(&PQclear)> result{PQexec(connection.get(), sql.toUtf8().constData()), &PQclear};
    if (PQresultStatus(result.get()) != PGRES_COMMAND_OK) throw std::runtime_error{PQerrorMessage(connection.get())};
}

// A new database costs more than most tests, so they are emptied and used again.
QStringList &GetFreeDatabases() {
    static QStringList databases;
    return databases;
}

QString TakeDatabase() {
    if (!GetFreeDatabases().isEmpty()) return GetFreeDatabases().takeLast();
    static int count = 0;
    // The process id keeps apart test programs that run at the same time, the counter the
    // databases within one of them.
    const QString server = qEnvironmentVariable("SARVELIN_SERVER"), name = u"test_%1_%2"_s.arg(getpid()).arg(++count);
    RunOnServer(server, u"CREATE DATABASE "_s + name);
    QUrl address{server};
    address.setPath(u'/' + name);
    return address.toString();
}

} // namespace

// The trigger has a fixed name, so one failure can be set at a time, until LetSucceed removes it.
// SQLite takes the event as it stands. For PostgreSQL it is split: "UPDATE ON T WHEN NEW.A=1"
// gives UPDATE, T and NEW.A=1, because the table must be quoted to keep its capitals and the
// condition needs parentheses.
bool TestWorkSpace::LetFail(const QString &event) {
    if (place_ == File)
        return Execute(uR"(CREATE TRIGGER "dbo"."failure" BEFORE %1 BEGIN SELECT RAISE(ABORT, 'wanted'); END)"_s.arg(event));
    static const QRegularExpression parts{u"^(\\w+) ON (\\w+)(?: WHEN (.*))?$"_s};
    const auto found = parts.match(event);
    return Execute(
               u"CREATE FUNCTION dbo.failure() RETURNS trigger LANGUAGE plpgsql AS 'BEGIN RAISE EXCEPTION ''wanted''; END'"_s) &&
           Execute(
               uR"(CREATE TRIGGER failure BEFORE %1 ON "dbo"."%2" FOR EACH ROW WHEN (%3) EXECUTE FUNCTION dbo.failure())"_s.arg(
                   found.captured(1), found.captured(2), found.hasCaptured(3) ? found.captured(3) : u"TRUE"_s));
}

bool TestWorkSpace::LetSucceed() {
    // On the server, CASCADE takes the trigger away together with its function.
    return Execute(place_ == File ? uR"(DROP TRIGGER "dbo"."failure")"_s : u"DROP FUNCTION dbo.failure CASCADE"_s);
}

TestWorkSpace::TestWorkSpace(Place place)
    : place_{place}, path_{place == Server ? TakeDatabase() : folder_.filePath(u"test.db"_s)} {
    Reopen();
}

TestWorkSpace::~TestWorkSpace() {
    // First, since a connection still open could hold locks that the DROP would wait for.
    Close();
    if (place_ == File) return;
    RunOnServer(path_, u"SET client_min_messages=error; DROP SCHEMA dbo CASCADE"_s);
    GetFreeDatabases() << path_;
}
