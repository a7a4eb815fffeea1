#include "host/data/Session.h"

#include "host/base/Z_Resource.h"

#include <thread>

using namespace std::chrono_literals;

namespace {

constexpr auto longestWait = 60s;

} // namespace

Z_Statement &Z_WorkSpace::Session::Prepared(const Z_DataContainerDef &def, RowAction action) {
    Z_Statement *&statement = rowStatements[{&def, action}];
    if (!statement) statement = &connection->Prepared(TextOf(def, action));
    return *statement;
}

void Z_WorkSpace::Session::Begin(bool isWriting) {
    if (openTransactions > 0) {
        if (isWriting) CheckWritable();
        connection->Prepared(u"SAVEPOINT level%1"_s.arg(openTransactions)).Run();
    } else if (isWriting) {
        WaitForWriting();
    } else {
        connection->BeginReading();
    }
    if (openTransactions++ == 0) {
        isReading = !isWriting;
        changeTime = 0;
    }
}

void Z_WorkSpace::Session::Commit() {
    if (!isReading) CheckWritable();
    if (openTransactions > 1) {
        connection->Prepared(u"RELEASE level%1"_s.arg(openTransactions - 1)).Run();
    } else {
        if (changeTime) NoteChange();
        connection->Commit();
    }
    --openTransactions;
}

void Z_WorkSpace::Session::Rollback() {
    const bool isLost = !connection->IsInTransaction();
    const int depth = --openTransactions;
    if (depth == 0) return connection->Rollback();
    if (isLost) return;
    connection->Prepared(u"ROLLBACK TO level%1"_s.arg(depth)).Run();
    connection->Prepared(u"RELEASE level%1"_s.arg(depth)).Run();
}

void Z_WorkSpace::Session::CheckWritable() const {
    if (isReading) throw DatabaseError{u"nothing can be changed while a snapshot is read"_s};
    // Nothing more may be written in the name of what the database has given up.
    if (!connection->IsInTransaction()) throw DatabaseError{u"the transaction has failed"_s};
}

void Z_WorkSpace::Session::WaitForWriting() {
    if (connection->BeginWriting()) return;
    const auto start = std::chrono::steady_clock::now();
    patience([&] {
        if (std::chrono::steady_clock::now() - start > longestWait)
            throw DatabaseError{ZGetText(u"ZST_MSG_DATENBANK_BESETZT"_s)};
        return connection->BeginWriting();
    });
}

void Z_WorkSpace::Session::NoteChange() {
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
