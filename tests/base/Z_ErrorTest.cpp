/*
 * Checks which log receives a message. A cookie directs the messages of its own thread to its log
 * as long as it lives; threads without one report to the handler of the process. Z_Error stands
 * apart from this and collects texts until somebody passes them to a log.
 */
#include "host/base/Z_Error.h"

#include <gtest/gtest.h>

#include <thread>

namespace {

QStringList Texts(const Z_ErrorLog &log) {
    QStringList texts;
    for (const auto &line : log.GetLines()) texts << line.text;
    return texts;
}

} // namespace

TEST(ErrorHandler, ALogCountsForItsThreadAndItsScope) {
    Z_ErrorLog outer, inner, other;
    const Z_ErrorHandlerCookie outerCookie{outer};
    {
        const Z_ErrorHandlerCookie innerCookie{inner};
        // Runs while the inner cookie is in force on the main thread, yet its message must reach
        // only its own log.
        std::thread{[&] {
            const Z_ErrorHandlerCookie otherCookie{other};
            ZGetActiveErrorHandler().AddInfo(u"other"_s);
        }}.join();
        ZGetActiveErrorHandler().AddError(u"inner"_s);
    }
    // The inner cookie is gone, so the outer log receives again. A headline is no error, hence
    // HasErrors stays false there.
    ZGetActiveErrorHandler().AddHeadline(u"outer"_s);

    EXPECT_EQ(Texts(outer), QStringList{u"outer"_s});
    EXPECT_EQ(Texts(inner), QStringList{u"inner"_s});
    EXPECT_EQ(Texts(other), QStringList{u"other"_s});
    EXPECT_TRUE(inner.HasErrors());
    EXPECT_FALSE(outer.HasErrors());
}

TEST(ErrorHandler, TheProcessHasOneForAllThreadsWithoutALog) {
    Z_ErrorLog shown;
    ZSetProcessErrorHandler(&shown);
    std::thread{[] { ZGetActiveErrorHandler().AddError(u"seen"_s); }}.join();
    // The handler is global and would otherwise keep pointing to a log that ends with this test.
    ZSetProcessErrorHandler(nullptr);
    EXPECT_EQ(Texts(shown), QStringList{u"seen"_s});
}

TEST(ErrorLog, KeepsTheOrderOfEveryThread) {
    Z_ErrorLog log;
    std::vector<std::thread> threads;
    for (int t = 0; t < 4; ++t)
        threads.emplace_back([&log, t] {
            for (int i = 0; i < 500; ++i) log.AddDetail(u"%1 %2"_s.arg(t).arg(i));
        });
    for (auto &thread : threads) thread.join();

    int next[4] = {};
    // The threads may mix, but each one's numbers must rise without gaps: "2 17" is right only if
    // 17 lines of thread 2 came before it.
    for (const QString &text : Texts(log)) EXPECT_EQ(text.section(u' ', 1).toInt(), next[text.section(u' ', 0, 0).toInt()]++);
    for (const int count : next) EXPECT_EQ(count, 500);
}

TEST(Error, CollectsForWhoeverHandsItOn) {
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    Z_Error error;
    EXPECT_TRUE(error.IsEmpty());
    error.AddTailDetailError(u"first"_s);
    error.AddTailDetailError(u"second"_s);
    // Although a cookie is active, collecting alone reports nothing; handing the error on makes
    // one line of both texts.
    EXPECT_TRUE(log.GetLines().empty());
    log.AddError(error);
    EXPECT_EQ(Texts(log), QStringList{u"first\nsecond"_s});
}
