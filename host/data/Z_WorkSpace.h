// The workspace over a SQLite file, the only class that knows the driver. The file is attached as "dbo", so that
// the module's SQL texts run as they are. Each thread has a connection of its own.
#pragma once

#include "IWorkSpace.h"
#include "base/Z_Error.h"

#include <atomic>
#include <functional>
#include <mutex>
#include <unordered_map>

class Z_WorkSpace final : public IWorkSpace, private Z_StatementExecutor {
public:
    // Makes a missing file; null, with the reason in the error, when it is no database.
    static std::unique_ptr<Z_WorkSpace> Open(const QString &path, Z_Error &error);
    ~Z_WorkSpace() override;

    const QString &GetPath() const { return path_; }
    // Who is written as the user of a change.
    void SetUser(Z_ID user) { user_ = user; }

    bool Insert(const IStorable &object) override;
    bool Update(const IStorable &object) override;
    bool Delete(const IStorable &object) override;

    bool BeginTransaction() override { return Begin(u"BEGIN IMMEDIATE"_s); }
    bool BeginSnapshot() override { return Begin(u"BEGIN"_s); }
    bool Commit() override;
    void Rollback() override;

    Z_StatementExecutor &GetStatementExecutor() override { return *this; }

    // The stored value of the host's configuration table, empty when there is none.
    QString GetConfig(const QString &name);
    bool SetConfig(const QString &name, const QString &value);
    // When the modules' tables were changed last; invalid when they are empty.
    QDateTime GetMaxModDate();

private:
    class Connection;

    explicit Z_WorkSpace(QString path);

    bool LoadRow(Z_ID zid, IStorable &object) override;
    bool LoadFirst(const IStorable &key, IStorable &object) override;
    void LoadAll(const IStorable &key, const char *sortColumn, IStorableSequenz &list) override;
    void LoadAllBySql(const Z_DataContainerDef &def, const QString &sql, IStorableSequenz &list) override;
    // The number of rows.
    int Select(const IStorable &key, const QString &sortColumn, bool onlyFirst, const std::function<IStorable &()> &next);
    bool Store(const IStorable &object, bool isNew);
    bool Begin(const QString &outermost);

    bool ExecuteStatement(const QString &sql) override;
    bool RegisterTableDef(const Z_DataContainerDef &def) override;
    int GetTableVersion(const QString &tableName) override;

    // The calling thread's, opened on first use and closed with the thread.
    Connection &Current();
    static std::unordered_map<int, std::unique_ptr<Connection>> &Connections();

    const QString path_;
    const int number_;
    std::atomic<Z_ID> user_;
    std::mutex mutex_;
    Z_DataContainerDefList tables_;
};
