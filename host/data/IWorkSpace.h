// The one way to the database, for every thread. Each load gives the caller objects of its own and sees what
// the database holds now. A key object is a new table object with some columns set: a valid record id decides
// alone, otherwise all columns that were set must match.
//
// A read that fails throws: no answer may be taken for "not there". Whoever begins work catches it (ZGuarded).
#pragma once

#include "host/base/Z_Error.h"
#include "host/data/IStorable.h"

#include <functional>
#include <initializer_list>
#include <span>
#include <utility>

class Z_StatementExecutor;

class IWorkSpace {
public:
    virtual ~IWorkSpace() = default;

    // Null when nothing matches; of several the one with the lowest record id.
    template <class T> std::unique_ptr<T> LoadObject(const T &key) {
        if (key.GetZid().IsValid()) return LoadObject<T>(key.GetZid());
        auto object = std::make_unique<T>();
        return LoadFirst(key, *object) ? std::move(object) : nullptr;
    }
    template <class T> std::unique_ptr<T> LoadObject(Z_ID zid) {
        if (!zid.IsValid()) return nullptr;
        auto object = std::make_unique<T>();
        return LoadRow(zid, *object) ? std::move(object) : nullptr;
    }
    // Every match in the order of a column (named without its prefix) and of the record ids. Never null.
    template <class T> std::unique_ptr<typename T::Liste> LoadObjects(const T &key, const char *sortColumn = "") {
        auto list = std::make_unique<typename T::Liste>();
        LoadAll(key, sortColumn, *list);
        return list;
    }
    // The records of these ids that are there, in one go. Never null.
    template <class T> std::unique_ptr<typename T::Liste> LoadObjects(const Z_Zid_Array &zids) {
        auto list = std::make_unique<typename T::Liste>();
        LoadRows(T::GetStaticDataContainerDef(), zids, *list);
        return list;
    }
    // In the order of the statement; columns are taken by name. Values stand in it as "?1", "?2" and so on. Never null.
    template <class T>
    std::unique_ptr<typename T::Liste> LoadObjectsBySql(const QString &sql, std::initializer_list<Z_ColumnValue> values = {}) {
        auto list = std::make_unique<typename T::Liste>();
        ReadRows(T::GetStaticDataContainerDef(), sql, {values.begin(), values.end()},
                 [&](const Z_DataContainer &row) { list->AppendNew().FromDataContainer(row); });
        return list;
    }

    // False, with a report, for a text that is longer than its column and for damaged data; also for a record id
    // that exists (insert) or is missing (update). Who stores many rows on a server may learn that only at the end of
    // the transaction, of which nothing stays then.
    virtual bool Insert(const IStorable &object) = 0;
    virtual bool Update(const IStorable &object) = 0;
    virtual bool Delete(const IStorable &object) = 0;

    // Rows as they stand, for whoever carries whole tables.
    using RowVisitor = std::function<void(const Z_DataContainer &)>;
    virtual void ReadRows(const Z_DataContainerDef &def, const QString &sql, std::span<const Z_ColumnValue> values,
                          const RowVisitor &visit) = 0;
    // Takes the place of one with the same record id. Only the time of the change is new.
    virtual bool StoreRow(Z_DataContainer row) = 0;

    // They nest. Without a transaction each write stands alone.
    virtual bool BeginTransaction() = 0;
    // For reading alone: it locks nobody out, and ends like the others.
    virtual bool BeginSnapshot() = 0;
    virtual bool Commit() = 0;
    virtual void Rollback() = 0;

    virtual Z_StatementExecutor &GetStatementExecutor() = 0;

protected:
    virtual bool LoadRow(Z_ID zid, IStorable &object) = 0;
    virtual void LoadRows(const Z_DataContainerDef &def, const Z_Zid_Array &zids, IStorableSequenz &list) = 0;
    virtual bool LoadFirst(const IStorable &key, IStorable &object) = 0;
    virtual void LoadAll(const IStorable &key, const char *sortColumn, IStorableSequenz &list) = 0;
};

// SQL statements of the module, and its tables.
class Z_StatementExecutor {
public:
    virtual ~Z_StatementExecutor() = default;
    // Runs at once, inside an open transaction as part of it.
    virtual bool ExecuteStatement(const QString &sql) = 0;
    virtual bool HasTable(const QString &tableName) = 0;
    // Creates missing tables, and the columns and indexes that older ones lack. What is there stays as it is, and so does the
    // version of an older table: its upgrade steps ask for it.
    virtual bool RegisterTableDefs(const Z_DataContainerDefList &defs) = 0;
    // 1 when none is stored.
    virtual int GetTableVersion(const QString &tableName) = 0;
    virtual bool SetTableVersion(const QString &tableName, int version) = 0;
};

// Rolls back at the end of its scope unless Commit was called.
class Z_Transaction {
public:
    explicit Z_Transaction(IWorkSpace &workspace) : Z_Transaction{workspace, workspace.BeginTransaction()} {}
    ~Z_Transaction() {
        if (open_) workspace_.Rollback();
    }
    Z_Transaction(const Z_Transaction &) = delete;

    explicit operator bool() const { return open_; }
    bool Commit() { return std::exchange(open_, false) && workspace_.Commit(); }

protected:
    Z_Transaction(IWorkSpace &workspace, bool open) : workspace_{workspace}, open_{open} {}

private:
    IWorkSpace &workspace_;
    bool open_;
};

// What is read in its scope is all of one moment, whatever others store meanwhile.
class Z_Snapshot : Z_Transaction {
public:
    explicit Z_Snapshot(IWorkSpace &workspace) : Z_Transaction{workspace, workspace.BeginSnapshot()} {}
};
