/*
 * Gives one thread nested transactions on a single connection, and sends its reads and row changes
 * to the server or to copies in memory. openTransactions is the depth that Begin raises and Commit
 * or Rollback lowers: the outermost level is a real transaction, each deeper one a savepoint. The
 * copies last until the outermost Commit or the next Rollback at any depth.
 */
#include "host/data/Session.h"

#include "host/base/Z_Resource.h"

#include <thread>

using namespace std::chrono_literals;

namespace {

constexpr auto longestWait = 60s;
constexpr int fewChanges = 10;

} // namespace

// Outside a transaction others may change the tables at any time, so the copies are not even
// asked.
RowConnection &Z_WorkSpace::Session::GetReader(std::span<const Z_DataContainerDef *const> tables) {
    return openTransactions > 0 && connection->IsFar() ? copies.GetReader(tables, connection) : connection;
}

int Z_WorkSpace::Session::Change(const Z_DataContainerDef &def, RowAction action, std::span<const Z_ColumnValue> values) {
    const auto prepare = [&](RowConnection &target) -> Z_Statement & {
        Z_Statement &statement = target.Prepared(def, action);
        statement.BindAll(values);
        return statement;
    };
    RowConnection *const copy = copies.Find(def);
    // The copy goes first: it holds all rows, so if nothing changes there, nothing would on the
    // server, and the round trip is saved.
    if (copy && prepare(*copy).Run() == 0) return 0;
    Z_Statement &statement = prepare(connection);
    // What is replaced is sure to be there afterwards. Who stores many rows doesn't wait for each.
    const bool isSure = copy || action == RowAction::Replace || ++changes > fewChanges;
    // Only rows that are neither copied nor replaced are counted: the first ten since the
    // outermost Begin are run at once, the eleventh goes to RunSoon.
    return isSure ? statement.RunSoon() : statement.Run();
}

void Z_WorkSpace::Session::Begin(bool isWriting) {
    if (openTransactions > 0) {
        if (isWriting) CheckWritable();
        // The name comes from the depth before it rises: the second Begin sets level1, and Commit
        // at depth 2 releases level1 again.
        connection->Prepared(u"SAVEPOINT level%1"_s.arg(openTransactions)).RunSoon();
    } else if (isWriting) {
        WaitForWriting();
    } else {
        connection->BeginReading();
    }
    // Counted only once the database has agreed; if a step above throws, the depth stays true.
    if (openTransactions++ == 0) {
        isReading = !isWriting;
        changes = 0;
        changeTime = 0;
    }
}

void Z_WorkSpace::Session::Commit() {
    if (!isReading) CheckWritable();
    if (openTransactions > 1) {
        connection->Prepared(u"RELEASE level%1"_s.arg(openTransactions - 1)).RunSoon();
    } else {
        copies.Forget();
        // Still inside the transaction, so that the note is stored or lost together with the
        // changes.
        if (changeTime) NoteChange();
        connection->Commit();
    }
    --openTransactions;
}

void Z_WorkSpace::Session::Rollback() {
    // The copies know no savepoints, so even an inner rollback has to drop them.
    copies.Forget();
    const bool isLost = !connection->IsInTransaction();
    const int depth = --openTransactions;
    if (depth == 0) return connection->Rollback();
    if (isLost) return;
    // ROLLBACK TO undoes the changes but keeps the savepoint; RELEASE then removes it.
    connection->Prepared(u"ROLLBACK TO level%1"_s.arg(depth)).Run();
    connection->Prepared(u"RELEASE level%1"_s.arg(depth)).Run();
}

void Z_WorkSpace::Session::CheckWritable() const {
    if (isReading) throw DatabaseError{u"nothing can be changed while a snapshot is read"_s};
    // Nothing more may be written in the name of what the database has given up.
    if (!connection->IsInTransaction()) throw DatabaseError{ZGetText(u"ZDI32_COMMIT_ERROR"_s)};
}

void Z_WorkSpace::Session::WaitForWriting() {
    if (connection->BeginWriting()) return;
    const auto start = std::chrono::steady_clock::now();
    patience([&] {
        if (std::chrono::steady_clock::now() - start > longestWait) throw DatabaseError{ZGetText(u"ZST_MSG_DATENBANK_BESETZT"_s)};
        return connection->BeginWriting();
    });
}

void Z_WorkSpace::Session::NoteChange() {
    // The stored time always grows: with 1000 stored, 1200 gives 1200, but 1000 or 990 gives 1001.
    Z_Statement &note = connection->Prepared(uR"(UPDATE "dbo"."ZST_DBCONFIG" SET CFG_MODDATE=CASE WHEN CFG_MODDATE<?1 THEN ?1
                                                 ELSE CFG_MODDATE+1 END WHERE CFG_SCHLUESSEL=?2)"_s);
    note.Bind(1, changeTime);
    note.Bind(2, lastChange);
    if (note.Run() > 0) return;
    Z_Statement &first = connection->Prepared(
        uR"(INSERT INTO "dbo"."ZST_DBCONFIG" (CFG_ID, CFG_MODDATE, CFG_MODUSER, CFG_SCHLUESSEL) VALUES (?1, ?2, 0, ?3))"_s);
    first.Bind(1, Z_ZidFactory::GetNewZid().ToInt64());
    first.Bind(2, changeTime);
    first.Bind(3, lastChange);
    first.Run();
}

void Z_WorkSpace::Session::WaitInSilence(const std::function<bool()> &isOver) {
    while (!isOver()) std::this_thread::sleep_for(10ms);
}
