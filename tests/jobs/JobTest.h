// The module's jobs over a database with the example manufacturer.
#pragma once

#include "tests/usecases/BeispielTest.h"

#include "host/jobs/Z_WorkerThread.h"

class JobTest : public BeispielTest {
protected:
    JobTest() : hersteller{CreateBeispiel()} {}

    // True when it has succeeded.
    template <class Job, class... Args> bool Run(const Args &...args) {
        return Z_ThreadProgressDlg::RunThread({}, std::make_unique<Job>(*database, args...), {});
    }

    QStringList GetLines(IErrorHandler::Kind kind) const {
        QStringList texts;
        for (const auto &line : log.GetLines())
            if (line.kind == kind) texts << line.text;
        return texts;
    }
    QStringList GetErrors() const { return GetLines(IErrorHandler::Kind::Error); }

    const Z_ID hersteller;
};
