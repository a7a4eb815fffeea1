// A workspace over a real database file that goes with the test.
#pragma once

#include "data/Z_WorkSpace.h"

#include <QTemporaryDir>

#include <stdexcept>

class TestWorkSpace {
public:
    TestWorkSpace() { Reopen(); }

    IWorkSpace &operator*() { return *workspace_; }
    Z_WorkSpace *operator->() { return workspace_.get(); }
    QString GetPath() const { return folder_.filePath(u"test.db"_s); }

    void Close() { workspace_.reset(); }
    // As after a restart.
    void Reopen() {
        Close();
        Z_Error error;
        workspace_ = Z_WorkSpace::Open(GetPath(), error);
        if (!workspace_) throw std::runtime_error{error.GetDetails().join(u'\n').toStdString()};
    }

private:
    QTemporaryDir folder_;
    std::unique_ptr<Z_WorkSpace> workspace_;
};
