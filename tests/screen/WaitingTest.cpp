/*
 * One thread holds a transaction open while the main thread writes a setting, and a timer reads
 * the label of the modal progress dialog shown during that wait before it lets the first thread
 * go.
 */
#include "host/base/Z_Resource.h"
#include "host/screen/Z_Screens.h"
#include "tests/TestWorkSpace.h"

#include <QApplication>
#include <QProgressDialog>
#include <QTimer>

#include <gtest/gtest.h>

#include <future>
#include <thread>

using namespace std::chrono_literals;

TEST(Waiting, TheWindowSaysWhatItWaitsForAndGoesOn) {
    TestWorkSpace workspace;
    const Z_Screens screens;
    std::promise<void> writing, seen;
    std::thread writer{[&] {
        Z_Transaction transaction{*workspace};
        writing.set_value();
        seen.get_future().wait_for(20s);
    }};
    writing.get_future().wait();

    QString text;
    QTimer looking;
    QObject::connect(&looking, &QTimer::timeout, [&] {
        const auto *const notice = qobject_cast<QProgressDialog *>(QApplication::activeModalWidget());
        // A promise takes its value once, so later ticks that still find the dialog must return
        // before set_value, which would throw.
        if (!notice || !text.isEmpty()) return;
        text = notice->labelText();
        seen.set_value();
    });
    looking.start(10ms);
    EXPECT_TRUE(workspace->SetConfig(u"A"_s, u"1"_s));
    writer.join();
    EXPECT_EQ(text, ZGetText(u"ZST_MSG_DATENBANK_WARTET"_s));
    EXPECT_EQ(QApplication::activeModalWidget(), nullptr);
}
