/*
 * Lets a test put a slow or breaking connection between libpq and the server. The constructor
 * starts a thread that accepts clients on a Unix socket in a temporary folder. Each client gets a
 * thread that connects to the real server and passes bytes one way, while a second thread passes
 * the answers back. The test changes delay, break and reachability while these threads run, so
 * they are atomics.
 */
#include "tests/ServerProxy.h"

#include <QByteArray>
#include <QUrl>
#include <QUrlQuery>

#include <poll.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <algorithm>
#include <vector>

namespace {

// Milliseconds that a poll waits before its loop looks at the flags again. An idle connection
// therefore notices within about 50 ms that it has to end.
constexpr int patience = 50;

// Calls with a socket and the server's file in a folder.
template <class Call> int WithSocket(const QString &folder, Call call) {
    sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
    // For a host that is a folder, libpq looks there for a socket of this name with its port, so
    // the proxy's own socket has to bear the same name as the server's.
    const QByteArray path = folder.toLocal8Bit() + "/.s.PGSQL.5432";
    std::copy(path.begin(), path.end(), address.sun_path);
    const int socket = ::socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
    // Call is bind or connect; both take the same arguments and return 0 when they succeed.
    if (call(socket, reinterpret_cast<const sockaddr *>(&address), socklen_t(sizeof address)) != 0) qFatal("no socket");
    return socket;
}

// Empty at the end of the connection.
QByteArray Receive(int socket) {
    QByteArray bytes{1 << 16, Qt::Uninitialized};
    // A failed read gives -1, which becomes 0 here, so an error looks like the end of the
    // connection.
    bytes.truncate(std::max<ssize_t>(0, ::read(socket, bytes.data(), size_t(bytes.size()))));
    return bytes;
}

void Send(int socket, const QByteArray &bytes) {
    for (qsizetype sent = 0; sent < bytes.size();) {
        // Without MSG_NOSIGNAL, writing to an end that has closed would raise SIGPIPE and stop the
        // whole test program. The call may take only a part, hence the loop.
        const ssize_t count = ::send(socket, bytes.constData() + sent, size_t(bytes.size() - sent), MSG_NOSIGNAL);
        if (count <= 0) return;
        sent += count;
    }
}

} // namespace

ServerProxy::ServerProxy(const QString &address) {
    QUrl url{address};
    server_ = QUrlQuery{url}.queryItemValue(QStringLiteral("host"), QUrl::FullyDecoded);
    url.setQuery(QStringLiteral("host=") + folder_.path());
    address_ = url.toString();
    listener_ = WithSocket(folder_.path(), ::bind);
    ::listen(listener_, 16);
    // Last, because the thread uses the listener at once.
    acceptor_ = std::thread{[this] { Accept(); }};
}

ServerProxy::~ServerProxy() {
    // Before the join, which would otherwise wait forever; the listener is closed only when nobody
    // polls it any more.
    isEnding_ = true;
    acceptor_.join();
    ::close(listener_);
}

void ServerProxy::Accept() {
    pollfd waiting{listener_, POLLIN, 0};
    std::vector<std::thread> connections;
    // The client is accepted in the lambda's capture, so still on this thread. Done in the new
    // thread, the next poll could report the same waiting client again.
    while (!isEnding_)
        if (::poll(&waiting, 1, patience) > 0)
            connections.emplace_back([this, client = ::accept4(listener_, nullptr, nullptr, SOCK_CLOEXEC)] { Forward(client); });
    for (auto &connection : connections) connection.join();
}

void ServerProxy::Forward(int client) {
    const int server = WithSocket(server_, ::connect);
    std::atomic<bool> isAnswering = true, losesAnswer = false;
    const auto forward = [this](int from, int to, auto mayPass) {
        pollfd waiting{from, POLLIN, 0};
        while (!isEnding_ && isReachable_) {
            if (::poll(&waiting, 1, patience) <= 0) continue;
            const QByteArray bytes = Receive(from);
            if (bytes.isEmpty() || !mayPass(bytes)) break;
            Send(to, bytes);
        }
        // Shutting down both ends also wakes the other direction, whose read then returns nothing.
        for (const int end : {from, to}) ::shutdown(end, SHUT_RDWR);
    };
    // Whoever has much to say would wait for the other, who waits for him.
    std::thread answers{forward, server, client, [&](const QByteArray &) {
                            isAnswering = true;
                            return !losesAnswer;
                        }};
    forward(client, server, [&](const QByteArray &question) {
        // The delay counts once per round trip: three pieces of a question sent in a row wait only
        // before the first, until an answer sets the flag again.
        if (isAnswering.exchange(false)) std::this_thread::sleep_for(delay_.load());
        // The exchange uses the break up, so just one commit is hit. A lost answer is noted before
        // the question is sent on, so the answer can't overtake the flag.
        const Break how = question.contains("COMMIT") ? break_.exchange(None) : None;
        losesAnswer = how == LosesAnswer;
        return how != LosesCommit;
    });
    // The descriptors may be closed only after both directions have stopped using them.
    answers.join();
    ::close(client);
    ::close(server);
}
