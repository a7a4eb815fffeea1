/*
 * Runs small functions as jobs and checks which thread they use, what reaches the caller's log,
 * how progress and cancelling work, and how results are summed up. RunThread returns the result
 * once the work has ended, so what the work wrote into local variables can be read afterwards
 * without a lock. The function given to SetShow stands in for the dialog: it watches the worker
 * from outside while the job runs, and it stays set for later jobs until it is reset.
 */
#include "host/jobs/Z_WorkerThread.h"
#include "host/jobs/Z_JobResult.h"

#include "host/base/Z_Error.h"

#include <QFile>
#include <QTemporaryDir>
#include <gtest/gtest.h>

#include <thread>

namespace {

// Hands itself to the function, so that a test can report progress or ask for a cancel from within
// the work.
class Job : public Z_WorkerThread {
public:
    explicit Job(std::function<bool(Job &)> work) : work_{std::move(work)} {}

private:
    bool DoWork() override { return work_(*this); }
    std::function<bool(Job &)> work_;
};

bool RunJob(std::function<bool(Job &)> work) {
    return Z_ThreadProgressDlg::RunThread(u"TITLE"_s, std::make_unique<Job>(std::move(work)), {});
}

} // namespace

TEST(WorkerThread, RunsOnAThreadOfItsOwnUnderTheCallersLog) {
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    std::thread::id own;
    EXPECT_TRUE(RunJob([&](Job &) {
        own = std::this_thread::get_id();
        // The log was made active on the calling thread, yet a line added on the worker's thread
        // has to arrive there.
        ZGetActiveErrorHandler().AddDetail(u"line"_s);
        return true;
    }));
    EXPECT_NE(own, std::this_thread::get_id());
    ASSERT_EQ(log.GetLines().size(), 1u);
    EXPECT_EQ(log.GetLines()[0].text, u"line"_s);
}

TEST(WorkerThread, AFailureIsALineInTheLog) {
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    EXPECT_FALSE(RunJob([](Job &) -> bool { throw std::runtime_error{"broken"}; }));
    // Not even an exception without a text may leave the thread. Each of the two gives false and
    // exactly one line.
    EXPECT_FALSE(RunJob([](Job &) -> bool { throw 1; }));
    EXPECT_TRUE(log.HasErrors());
    EXPECT_EQ(log.GetLines().size(), 2u);
}

TEST(WorkerThread, IsShownUntilItHasEnded) {
    Z_WorkerThread::Progress seen;
    Z_ThreadProgressDlg::SetShow([&](const QString &titleKey, Z_WorkerThread &worker, const auto &) {
        EXPECT_EQ(titleKey, u"TITLE"_s);
        // The user cancels as soon as that is offered.
        while (!(seen = worker.GetProgress()).hasEnded) {
            // The inner job waits for this, so without it the test would not end.
            if (seen.canAbort) worker.Abort();
            std::this_thread::yield();
        }
    });
    EXPECT_TRUE(RunJob([](Job &job) {
        // The thread is captured while the outer job runs, so the inner one can check that it has
        // not got a new one.
        job.ReportProgress(u"outer"_s, 1, 3);
        // Work inside work has no dialog of its own.
        return RunJob([thread = std::this_thread::get_id()](Job &inner) {
            EXPECT_EQ(thread, std::this_thread::get_id());
            // Arrives at the outer worker, the only one that is shown: its last progress is
            // "inner" at 2, not "outer" at 1. In the same way the cancel of the outer worker
            // reaches the inner job.
            inner.ReportProgress(u"inner"_s, 2, 3);
            while (!inner.HasToAbort()) std::this_thread::yield();
            return true;
        });
    }));
    // The function refers to seen, which is gone after this test.
    Z_ThreadProgressDlg::SetShow({});
    EXPECT_EQ(seen.text, u"inner"_s);
    EXPECT_EQ(seen.position, 2);
}

TEST(WorkerThread, ItsLogCanBeKept) {
    const QTemporaryDir folder;
    const QString path = folder.filePath(u"log.html"_s);
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    const auto run = [&](const QString &file) {
        // Signs that mean something in HTML, to see them escaped in the file.
        const auto work = [](Job &) -> bool { throw std::runtime_error{"<broken> & lost"}; };
        return Z_ThreadProgressDlg::RunThread(u"TITLE"_s, std::make_unique<Job>(work), {.logFile = file});
    };
    run(path);
    QFile file{path};
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    EXPECT_TRUE(file.readAll().contains("&lt;broken&gt; &amp; lost"));
    // One that can't be written is told while somebody looks, and changes nothing else.
    QString last;
    Z_ThreadProgressDlg::SetShow([&](const QString &, Z_WorkerThread &worker, const auto &) {
        while (!worker.GetProgress().hasEnded) std::this_thread::yield();
        // Read as soon as the end is seen, so the message about the file has to be in the log by
        // then.
        last = log.GetLines().back().text;
    });
    // False because the work throws, as it does with a file that can be written.
    EXPECT_FALSE(run(folder.filePath(u"missing/log.html"_s)));
    Z_ThreadProgressDlg::SetShow({});
    EXPECT_TRUE(last.startsWith(folder.path())) << last.toStdString();
}

TEST(JobResult, SaysWhatBecameOfTheRecordsAndIsNoSuccessWithoutAll) {
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    Z_JobResult result;
    // True counts as changed, false as unchanged. An exception counts as not taken over, and its
    // text becomes a line.
    result.Take([] { return true; });
    result.Take([] { return false; });
    EXPECT_TRUE(result.Report());
    result.Take([]() -> bool { throw Z_DamageError{u"beschädigt"_s}; });
    result.AddLeftOut(u"K1"_s, u"kein Preis"_s);
    // The counts go on from the first report. The exception and K1 make 2 not taken over, and one
    // would be enough for false. The first report leaves that part out, as it was 0.
    EXPECT_FALSE(result.Report());
    QStringList lines;
    for (const auto &line : log.GetLines()) lines << line.text;
    EXPECT_EQ(lines, (QStringList{u"1 geändert, 1 unverändert"_s, u"beschädigt"_s, u"K1: kein Preis"_s,
                                  u"1 geändert, 1 unverändert, 2 nicht übernommen"_s}));
}
