// The workspace over a database: it makes the SQL statements, nests the transactions and writes who changed what and when.
// What is the database's own stands behind Z_Connection. Each thread has a connection of its own.
#pragma once

#include "host/data/IWorkSpace.h"

#include <atomic>
#include <mutex>
#include <unordered_map>

class Z_Connection;

class Z_WorkSpace final : public IWorkSpace, private Z_StatementExecutor {
public:
    // Makes a missing file; null, with the reason in the error, when it is no database of this program.
    static std::unique_ptr<Z_WorkSpace> Open(const QString &path, Z_Error &error);
    ~Z_WorkSpace() override;

    const QString &GetPath() const { return path_; }
    // Who is written as the user of a change.
    void SetUser(Z_ID user) { user_ = user; }

    // Called while somebody else writes: asks again and again until the answer is true.
    using Patience = std::function<void(const std::function<bool()> &isOver)>;
    static void SetPatience(Patience patience);

    bool Insert(const IStorable &object) override { return Store(object, true); }
    bool Update(const IStorable &object) override { return Store(object, false); }
    bool Delete(const IStorable &object) override;

    void ReadRows(const Z_DataContainerDef &def, const QString &sql, std::span<const Z_ColumnValue> values,
                  const RowVisitor &visit) override;
    bool StoreRow(Z_DataContainer row) override;

    bool BeginTransaction() override { return Begin(true); }
    bool BeginSnapshot() override { return Begin(false); }
    bool Commit() override;
    void Rollback() override;

    Z_StatementExecutor &GetStatementExecutor() override { return *this; }
    // False for a file that may only be read.
    bool IsWritable();

    // The stored value of the host's configuration table, empty when there is none; and all of them by their names.
    QString GetConfig(const QString &name);
    QHash<QString, QString> GetConfigs();
    bool SetConfig(const QString &name, const QString &value);
    // The edit mode is one for all who work on the database, and ends with the connection that is the answer. Null with a report
    // where nobody may have it. Null while somebody else has it, who comes first among the others in the program.
    std::shared_ptr<Z_Connection> TakeEditMode(const QString &user, QStringList &others);

    // Who has the edit mode, or had it last.
    QString GetEditModeHolder();

    // When the modules' tables were changed last, by whatever means; invalid when they are empty. Each change moves it.
    QDateTime GetMaxModDate();

private:
    struct Session;

    explicit Z_WorkSpace(QString path);

    bool LoadRow(Z_ID zid, IStorable &object) override;
    void LoadRows(const Z_DataContainerDef &def, const Z_Zid_Array &zids, IStorableSequenz &list) override;
    bool LoadFirst(const IStorable &key, IStorable &object) override;
    void LoadAll(const IStorable &key, const char *sortColumn, IStorableSequenz &list) override;
    bool Store(const IStorable &object, bool isNew);
    bool Begin(bool isWriting);
    // Throws when a later program has changed one of the tables, so that this one would spoil them.
    void CheckVersions();
    // Runs what changes the database, without an open transaction in one of its own. The number of changed rows.
    // The time is 0 for what is no data.
    int Change(const std::function<int(Session &)> &action, qint64 time = QDateTime::currentMSecsSinceEpoch());

    bool ExecuteStatement(const QString &sql) override;
    bool HasTable(const QString &tableName) override;
    bool RegisterTableDefs(const Z_DataContainerDefList &defs) override;
    int GetTableVersion(const QString &tableName) override;
    bool SetTableVersion(const QString &tableName, int version) override;

    // Of the modules, in a statement that names them. None where it may name others, too.
    Z_DataContainerDefList GetTables(const QString &sql);
    // The calling thread's, opened on first use and closed with the thread.
    Session &Current();
    static std::unordered_map<int, std::unique_ptr<Session>> &Sessions();

    const QString path_;
    const int number_;
    std::atomic<Z_ID> user_;
    std::mutex mutex_;
    Z_DataContainerDefList tables_;
};
