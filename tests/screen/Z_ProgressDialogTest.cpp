#include "ScriptedUser.h"

#include "jobs/Z_WorkerThread.h"

namespace {

class Frage : public Z_WorkerThread {
    int DoWork() override {
        ReportProgress(u"Werk"_s, 1, 2);
        // Long enough for the dialog to appear.
        std::this_thread::sleep_for(std::chrono::milliseconds{400});
        return ZAsk(u"ZST_OK"_s, u"ZST_OK"_s) ? 7 : 8;
    }
};

TEST(ProgressDialog, StaysWhileTheWorkAsksTheUser) {
    ScriptedUser user;
    user.Answers(Z_MessageBox::Yes);
    EXPECT_EQ(Z_ThreadProgressDlg::RunThread(nullptr, u"ZST_OK"_s, std::make_unique<Frage>(), {}), 7u);
    EXPECT_TRUE(user.IsDone());
    EXPECT_EQ(user.GetMessages().size(), 1);
}

} // namespace
