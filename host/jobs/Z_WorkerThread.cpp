#include "Z_WorkerThread.h"

#include "base/Z_Error.h"

#include <thread>

namespace {

thread_local Z_WorkerThread *running = nullptr;

Z_ThreadProgressDlg::Show &GetShow() {
    static Z_ThreadProgressDlg::Show show;
    return show;
}

} // namespace

void Z_WorkerThread::ReportProgress(const QString &text, int position, int maximum, int) {
    if (outer_) return outer_->ReportProgress(text, position, maximum);
    const std::lock_guard lock{mutex_};
    progress_.text = text;
    progress_.position = position;
    progress_.maximum = maximum;
}

bool Z_WorkerThread::HasToAbort() {
    if (outer_) return outer_->HasToAbort();
    const std::lock_guard lock{mutex_};
    progress_.canAbort = true;
    return aborted_;
}

Z_WorkerThread::Progress Z_WorkerThread::GetProgress() const {
    const std::lock_guard lock{mutex_};
    return progress_;
}

void Z_WorkerThread::Abort() {
    const std::lock_guard lock{mutex_};
    aborted_ = true;
}

int Z_WorkerThread::Run() {
    outer_ = std::exchange(running, this);
    int code = failureCode_;
    try {
        code = DoWork();
    } catch (...) {
        ZReportException(ClassName());
    }
    running = outer_;
    const std::lock_guard lock{mutex_};
    progress_.hasEnded = true;
    return code;
}

unsigned Z_ThreadProgressDlg::RunThread(Z_Pac_Basis *owner, const QString &titleKey, std::unique_ptr<Z_WorkerThread> worker,
                                        const Z_ThreadProgressDlgSettings &settings) {
    if (running) return unsigned(worker->Run());
    int code = 0;
    std::jthread thread{[&, log = &ZGetActiveErrorHandler()] {
        const Z_ErrorHandlerCookie cookie{*log};
        code = worker->Run();
    }};
    if (GetShow()) GetShow()(owner, titleKey, *worker, settings);
    thread.join();
    return unsigned(code);
}

void Z_ThreadProgressDlg::SetShow(Show show) { GetShow() = std::move(show); }
