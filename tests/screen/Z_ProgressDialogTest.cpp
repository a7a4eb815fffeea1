/*
 * Two workers are run by Z_ThreadProgressDlg::RunThread. The first asks the user a question from
 * DoWork while the dialog is up, and the second fills the log and then blocks on a future. In that
 * second test a timer reads the text of the modal dialog and sets the promise that lets the worker
 * finish.
 */
#include "tests/ScriptedUser.h"

#include "host/base/Z_Error.h"
#include "host/jobs/Z_WorkerThread.h"

#include <QTextBrowser>
#include <QTimer>

#include <future>

namespace {

class Frage : public Z_WorkerThread {
    bool DoWork() override {
        ReportProgress(u"Werk"_s, 1, 2);
        // Long enough for the dialog to appear.
        std::this_thread::sleep_for(std::chrono::milliseconds{400});
        // The answer is the result of the work, so the scripted Yes is what makes the test expect
        // true from RunThread.
        return ZAsk(u"ZST_OK"_s, u"ZST_OK"_s);
    }
};

TEST(ProgressDialog, StaysWhileTheWorkAsksTheUser) {
    ScriptedUser user;
    user.Answers(Z_MessageBox::Yes);
    EXPECT_TRUE(Z_ThreadProgressDlg::RunThread(u"ZST_OK"_s, std::make_unique<Frage>(), {}));
    EXPECT_TRUE(user.IsDone());
    EXPECT_EQ(user.GetMessages().size(), 1);
}

// Writes a long log, and waits until somebody has looked at it.
class Langes : public Z_WorkerThread {
public:
    explicit Langes(std::future<void> seen) : seen_{std::move(seen)} {}

private:
    bool DoWork() override {
        IErrorHandler &log = ZGetActiveErrorHandler();
        for (int i = 0; i < 5000; ++i) log.AddDetail(u"\"Zeile\""_s);
        log.AddError(u"Fehler"_s);
        seen_.wait_for(std::chrono::seconds{20});
        return true;
    }
    std::future<void> seen_;
};

TEST(ProgressDialog, AFailureIsFoundAmongThousandsOfLines) {
    const Z_Screens screens;
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    std::promise<void> seen;
    QStringList lines;
    QTimer looking;
    QObject::connect(&looking, &QTimer::timeout, [&] {
        const auto *const dialog = QApplication::activeModalWidget();
        const auto *const list = dialog ? dialog->findChild<QTextBrowser *>() : nullptr;
        if (!list) return;
        lines = list->toPlainText().split(u'\n');
        // On a busy machine it is still being written.
        if (lines.last() != u"Fehler"_s) return;
        looking.stop();
        seen.set_value();
    });
    looking.start(std::chrono::milliseconds{10});
    Z_ThreadProgressDlg::RunThread(u"ZST_OK"_s, std::make_unique<Langes>(seen.get_future()), {.showsLog = true});
    // The worker writes 5000 details and one error, yet the list ends up with 1001 lines and the
    // error still last.
    EXPECT_EQ(lines.size(), 1001);
    EXPECT_EQ(lines.first(), u"\"Zeile\""_s);
    EXPECT_EQ(lines.last(), u"Fehler"_s);
}

} // namespace
