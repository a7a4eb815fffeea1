// How the screens run a job: behind the progress dialog, with a log of its own that the user can read there.
#pragma once

#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/base/Z_Error.h"
#include "host/jobs/Z_WorkerThread.h"

// True when it has succeeded. What the job needs beside the database comes last.
template <class Job, class... Args>
bool RunJob(const QString &titleKey, Z_ThreadProgressDlgSettings settings, const Args &...args) {
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    settings.showsLog = true;
    auto job = std::make_unique<Job>(UseCase<Z_Uc_Sarvelin>()->GetWorkSpace(), args...);
    return Z_ThreadProgressDlg::RunThread(titleKey, std::move(job), settings);
}
