// Stands between the program and the database server: makes the way there as long as in an office's network, and breaks the
// connection where it hurts most.
//
//     ServerProxy proxy{address};
//     Z_WorkSpace::Open(proxy.GetAddress(), error);
#pragma once

#include <QString>
#include <QTemporaryDir>

#include <atomic>
#include <chrono>
#include <thread>

class ServerProxy {
public:
    // What happens to the next commit: it arrives, but its answer doesn't, or it never arrives.
    enum Break { None, LosesAnswer, LosesCommit };

    explicit ServerProxy(const QString &address);
    ~ServerProxy();

    // The server's, by way of this proxy.
    const QString &GetAddress() const { return address_; }
    void SetDelay(std::chrono::microseconds delay) { delay_ = delay; }
    void BreakNextCommit(Break how) { break_ = how; }
    // As when the server or the network is down, until they are back.
    void SetReachable(bool isReachable) { isReachable_ = isReachable; }

private:
    void Accept();
    void Forward(int client);

    const QTemporaryDir folder_;
    QString server_, address_;
    int listener_ = -1;
    std::atomic<std::chrono::microseconds> delay_{};
    std::atomic<Break> break_ = None;
    std::atomic<bool> isReachable_ = true, isEnding_ = false;
    std::thread acceptor_;
};
