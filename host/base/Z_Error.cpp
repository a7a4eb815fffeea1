/*
 * Takes each report to whoever listens on the calling thread. ZReportException turns the exception
 * in flight into text and hands it to the active handler: the thread's own, else the process's,
 * else standard error. Z_ErrorHandlerCookie swaps the thread's handler and puts the earlier one
 * back, so nested cookies must end in reverse order, on the thread that made them.
 */
#include "host/base/Z_Error.h"

#include <algorithm>
#include <atomic>
#include <cstdio>

namespace {

class StandardErrorHandler : public IErrorHandler {
    void AddLine(Kind, const QString &text) override {
        if (!text.isEmpty()) std::fprintf(stderr, "%s\n", qUtf8Printable(text));
    }
};

std::atomic<IErrorHandler *> processHandler{nullptr};
thread_local IErrorHandler *threadHandler = nullptr;

} // namespace

IErrorHandler &ZGetActiveErrorHandler() {
    static StandardErrorHandler standardError;
    if (threadHandler) return *threadHandler;
    // Loaded once, so that the test and the use see the same pointer even when another thread sets
    // a new one in between.
    IErrorHandler *const handler = processHandler;
    return handler ? *handler : standardError;
}

void ZSetProcessErrorHandler(IErrorHandler *handler) { processHandler = handler; }

void Z_ErrorLog::AddLine(Kind kind, const QString &text) {
    const std::lock_guard lock{mutex_};
    lines_.push_back({kind, text});
}

std::vector<IErrorHandler::Line> Z_ErrorLog::GetLines(size_t read) const {
    const std::lock_guard lock{mutex_};
    // At most the number of lines held: with 5 lines, 3 gives the last two and 5 gives none.
    return {lines_.begin() + std::ptrdiff_t(read), lines_.end()};
}

bool Z_ErrorLog::HasErrors() const {
    const std::lock_guard lock{mutex_};
    return std::ranges::any_of(lines_, [](const Line &line) { return line.kind == Kind::Error; });
}

Z_ErrorHandlerCookie::Z_ErrorHandlerCookie(IErrorHandler &handler) : before_{threadHandler} { threadHandler = &handler; }

Z_ErrorHandlerCookie::~Z_ErrorHandlerCookie() { threadHandler = before_; }

QString ZReportException(const QString &name) {
    const QString prefix = name.isEmpty() ? name : name + u": "_s;
    QString text;
    try {
        // Throws the current exception again to sort it by type; with none in flight this would
        // end the process. Z_ReadError has to be caught before its base std::exception, or it
        // would get the prefix too.
        throw;
    } catch (const Z_ReadError &error) {
        // Says by itself what it is about, to the user.
        text = QString::fromUtf8(error.what());
    } catch (const std::exception &error) {
        text = prefix + QString::fromUtf8(error.what());
    } catch (...) {
        text = prefix + u"unknown failure"_s;
    }
    ZGetActiveErrorHandler().AddError(text);
    return text;
}
