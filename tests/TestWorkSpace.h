// A workspace over a real database that goes with the test: a file, or a database of the server that SARVELIN_SERVER names.
#pragma once

#include "host/data/Z_WorkSpace.h"

#include <QTemporaryDir>

#include <stdexcept>

class TestWorkSpace {
public:
    enum Place { File, Server };
    static Place GetPlace() { return qEnvironmentVariableIsEmpty("SARVELIN_SERVER") ? File : Server; }

    explicit TestWorkSpace(Place place = GetPlace());
    ~TestWorkSpace();

    IWorkSpace &operator*() { return *workspace_; }
    Z_WorkSpace *operator->() { return workspace_.get(); }
    // Of the file, or the address of the server's database.
    const QString &GetPath() const { return path_; }

    void Close() { workspace_.reset(); }
    // As after a restart.
    void Reopen() {
        Close();
        Z_Error error;
        workspace_ = Z_WorkSpace::Open(path_, error);
        if (!workspace_) throw std::runtime_error{error.GetDetails().join(u'\n').toStdString()};
    }

    // Every statement of this kind fails from now on: "INSERT ON ROLL_PROFILEALLG", "UPDATE ON ... WHEN NEW.P01_ID=1".
    bool LetFail(const QString &event);
    bool LetSucceed();

private:
    bool Execute(const QString &sql) { return workspace_->GetStatementExecutor().ExecuteStatement(sql); }

    const Place place_;
    QTemporaryDir folder_;
    const QString path_;
    std::unique_ptr<Z_WorkSpace> workspace_;
};
