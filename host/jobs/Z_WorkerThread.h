// Long work: one function that runs on a thread of its own while its caller waits. What the user sees of it is the
// screen layer's part; without one nothing is shown and all else is the same.
//
//     class Z_WorkerThread_Export : public Z_WorkerThread {
//         bool DoWork() override { ReportProgress(name, 1, 2); return written; }
//     };
//     const bool done = Z_ThreadProgressDlg::RunThread(u"EXPORT"_s, std::make_unique<Z_WorkerThread_Export>(), {});
#pragma once

#include "host/base/IObject.h"
#include "host/base/Z_LStringW.h"

#include <functional>
#include <memory>
#include <mutex>

// What work needs that only reports.
class IWorkerThread {
public:
    virtual ~IWorkerThread() = default;
    // An empty text shows the bar alone, maximum 0 a busy bar.
    virtual void ReportProgress(const QString &text, int position, int maximum) = 0;
    // The user has cancelled.
    virtual bool HasToAbort() = 0;
};

class Z_WorkerThread : public IObject, public IWorkerThread {
public:
    struct Progress {
        QString text;
        int position = 0, maximum = 0;
        // The work has asked whether to stop: from now on a cancel button does something.
        bool canAbort = false;
        bool hasEnded = false;
    };

    void ReportProgress(const QString &text, int position, int maximum) override;
    bool HasToAbort() override;

    // For whoever shows the work, from any thread.
    Progress GetProgress() const;
    void Abort();

protected:
    // Answers whether it has succeeded. What it throws is reported.
    virtual bool DoWork() = 0;

private:
    friend class Z_ThreadProgressDlg;
    bool Run();

    // The work around this one, which the user sees.
    Z_WorkerThread *outer_ = nullptr;
    mutable std::mutex mutex_;
    Progress progress_;
    bool aborted_ = false;
};

struct Z_ThreadProgressDlgSettings {
    // The dialog lists the lines of the active log.
    bool showsLog = false;
    // It closes by itself, unless the log holds an error; or in every case.
    bool closesWithoutErrors = false, closesAlways = false;
    // Then it only begins while the user still holds the edit mode.
    bool changesData = false;
    // A page with the lines of the active log, written when the work has ended.
    QString logFile;
};

class Z_ThreadProgressDlg {
public:
    // Answers whether the work has succeeded, when it has ended. The log that is active here is that of the work. Inside other
    // work it runs in place and reports to that one's dialog.
    static bool RunThread(const QString &titleKey, std::unique_ptr<Z_WorkerThread> worker,
                          const Z_ThreadProgressDlgSettings &settings);

    // Shows running work, on the thread that waits for it, and returns when the user has seen enough of it.
    using Show =
        std::function<void(const QString &titleKey, Z_WorkerThread &worker, const Z_ThreadProgressDlgSettings &settings)>;
    // Set once at the start, before any work.
    static void SetShow(Show show);
};

// Work that is one function, which answers whether it has succeeded.
using Z_Work = std::function<bool(IWorkerThread &worker)>;
bool ZRunWork(const QString &titleKey, Z_Work work, const Z_ThreadProgressDlgSettings &settings = {.closesWithoutErrors = true});
