/*
 * Runs a job on a thread of its own while the caller shows its progress, or directly on the
 * current thread if a job is running there already. The two threads share the progress and the
 * abort flag, both under the worker's mutex. A nested job passes its progress and its question
 * about aborting to the outer one, so the user sees and cancels a single job.
 */
#include "host/jobs/Z_WorkerThread.h"

#include "host/base/Z_Report.h"
#include "host/base/Z_Resource.h"
#include "host/base/Z_SaveFiles.h"
#include "host/module/Z_Settings.h"

#include <thread>

namespace {

// The innermost job on this thread; null on a thread that runs none.
thread_local Z_WorkerThread *running = nullptr;

Z_ThreadProgressDlg::Show showWork;

class Z_WorkerFunction final : public Z_WorkerThread {
public:
    explicit Z_WorkerFunction(Z_Work work) : work_{std::move(work)} {}

private:
    bool DoWork() override { return work_(*this); }

    const Z_Work work_;
};

void SaveLog(const QString &path, const QString &title, IErrorHandler &handler) {
    // Only this kind of handler keeps its lines for reading back; with another there is nothing to
    // save.
    const auto *const log = dynamic_cast<const Z_ErrorLog *>(&handler);
    if (path.isEmpty() || !log) return;
    Z_Report report;
    report.AddLine(title, Z_ReportEntry::Ueberschrift);
    for (const auto &[kind, text] : log->GetLines()) {
        const bool stress = kind == IErrorHandler::Kind::Headline || kind == IErrorHandler::Kind::Error;
        for (const QString &line : text.split(u'\n')) report.AddLine(line, stress ? Z_ReportEntry::Abschnitt : 0);
    }
    const QString page =
        u"<!DOCTYPE html><meta charset=\"utf-8\"><title>%1</title>%2"_s.arg(title.toHtmlEscaped(), report.ToHtml());
    Z_SaveFiles file;
    Z_Error error;
    // What it tells has been done all the same.
    if (!file.Add(path, page.toUtf8(), error) || !file.Commit(error)) handler.AddInfo(error.GetDetails()[0]);
}

} // namespace

void Z_WorkerThread::ReportProgress(const QString &text, int position, int maximum) {
    if (outer_) return outer_->ReportProgress(text, position, maximum);
    const std::lock_guard lock{mutex_};
    progress_.text = text;
    progress_.position = position;
    progress_.maximum = maximum;
}

bool Z_WorkerThread::HasToAbort() {
    if (outer_) return outer_->HasToAbort();
    const std::lock_guard lock{mutex_};
    // Asking is what shows that the job can be aborted: one that doesn't ask would not react.
    progress_.canAbort = true;
    return aborted_;
}

Z_WorkerThread::Progress Z_WorkerThread::GetProgress() const {
    const std::lock_guard lock{mutex_};
    return progress_;
}

// Only sets the flag. The job goes on until it next asks.
void Z_WorkerThread::Abort() {
    const std::lock_guard lock{mutex_};
    aborted_ = true;
}

bool Z_WorkerThread::Run() {
    // If A starts B, B gets A as its outer job, and A is the running one again when B has ended.
    outer_ = std::exchange(running, this);
    bool succeeded = false;
    try {
        succeeded = DoWork();
    } catch (...) {
        ZReportException(ClassName());
    }
    running = outer_;
    return succeeded;
}

bool Z_ThreadProgressDlg::RunThread(const QString &titleKey, std::unique_ptr<Z_WorkerThread> worker,
                                    const Z_ThreadProgressDlgSettings &settings) {
    // The handler is fetched here, on the calling thread, and the cookie is set up on the thread
    // that does the work.
    const auto run = [&, log = &ZGetActiveErrorHandler()] {
        const Z_ErrorHandlerCookie cookie{*log};
        const bool succeeded = worker->Run();
        SaveLog(settings.logFile, ZGetText(titleKey), *log);
        // Who shows the work closes now, or shows the last lines.
        const std::lock_guard lock{worker->mutex_};
        // Comes after the log is saved, so whoever waits for the end finds the file written.
        worker->progress_.hasEnded = true;
        return succeeded;
    };
    // The outer job has its thread and its display already, so neither these nor the confirmation
    // are repeated.
    if (running) return run();
    if (settings.changesData && !ZGetVeskUserManager().ConfirmEditMode(titleKey)) return false;
    bool succeeded = false;
    std::jthread thread{[&] { succeeded = run(); }};
    if (showWork) showWork(titleKey, *worker, settings);
    // The result may be read only after this. Without a function to show the work, the caller
    // simply waits here.
    thread.join();
    return succeeded;
}

void Z_ThreadProgressDlg::SetShow(Show show) { showWork = std::move(show); }

bool ZRunWork(const QString &titleKey, Z_Work work, const Z_ThreadProgressDlgSettings &settings) {
    return Z_ThreadProgressDlg::RunThread(titleKey, std::make_unique<Z_WorkerFunction>(std::move(work)), settings);
}
