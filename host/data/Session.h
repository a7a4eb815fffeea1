// One thread's part of a workspace: its connection, and the transactions that are open on it.
#pragma once

#include "host/data/TableCopies.h"
#include "host/data/Z_WorkSpace.h"

struct Z_WorkSpace::Session {
    explicit Session(const QString &path) : connection{Z_Connection::Open(path)} {}

    // Who answers a question about these tables.
    RowConnection &GetReader(std::span<const Z_DataContainerDef *const> tables);
    RowConnection &GetReader(const Z_DataContainerDef &def) { return GetReader({{&def}}); }
    // Stores, replaces or deletes a row. The number of changed ones.
    int Change(const Z_DataContainerDef &def, RowAction action, std::span<const Z_ColumnValue> values);

    void Begin(bool isWriting);
    void Commit();
    void Rollback();
    void CheckWritable() const;

    RowConnection connection;
    TableCopies copies;
    int openTransactions = 0;
    // The outermost one is a snapshot.
    bool isReading = false;
    int changes = 0;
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
