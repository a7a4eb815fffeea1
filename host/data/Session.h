// One thread's part of a workspace: its connection, and the transactions that are open on it.
#pragma once

#include "host/data/SqlTexts.h"
#include "host/data/Z_WorkSpace.h"

#include <map>

struct Z_WorkSpace::Session {
    explicit Session(const QString &path) : connection{Z_Connection::Open(path)} {}

    // Those of a table's rows are built only once.
    Z_Statement &Prepared(const Z_DataContainerDef &def, RowAction action);

    void Begin(bool isWriting);
    void Commit();
    void Rollback();
    void CheckWritable() const;

    std::unique_ptr<Z_Connection> connection;
    std::map<std::pair<const Z_DataContainerDef *, RowAction>, Z_Statement *> rowStatements;
    int openTransactions = 0;
    // The outermost one is a snapshot.
    bool isReading = false;
    // When something of the modules was changed last in it; 0 for never.
    qint64 changeTime = 0;

    static void WaitInSilence(const std::function<bool()> &isOver);
    static inline Patience patience{WaitInSilence};
    // In the host's configuration table. Its time is that of the last change of any table.
    static inline const QString lastChange = u"LAST_CHANGE"_s;

private:
    // The outermost transaction takes the write lock at once, so that two threads wait for each other instead of failing.
    void WaitForWriting();
    // Two changes within a millisecond are two all the same.
    void NoteChange();
};
