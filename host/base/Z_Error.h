// What went wrong, and who is told: errors, the active error handler and the log of a job.
//
// Failure is told in three ways:
// - What reads throws, so that no answer is taken for "not there". Where work begins, ZGuarded catches and reports it.
// - What stores answers false and has told the active error handler why: callers pass the false on and report nothing more.
// - What takes a Z_Error, as files and formulas do, answers false or null and puts the reason there: the caller tells it.
#pragma once

#include "host/base/Z_LStringW.h"

#include <concepts>
#include <functional>
#include <mutex>
#include <stdexcept>
#include <type_traits>
#include <vector>

class Z_Error {
public:
    void AddTailDetailError(const QString &text) { details_ << text; }
    bool IsEmpty() const { return details_.isEmpty(); }
    const QStringList &GetDetails() const { return details_; }

private:
    QStringList details_;
};

class IErrorHandler {
public:
    enum class Kind { Headline, Detail, Info, Error };
    struct Line {
        Kind kind;
        QString text;
    };

    virtual ~IErrorHandler() = default;
    virtual void AddLine(Kind kind, const QString &text) = 0;

    void AddHeadline(const QString &text) { AddLine(Kind::Headline, text); }
    void AddDetail(const QString &text) { AddLine(Kind::Detail, text); }
    void AddInfo(const QString &text) { AddLine(Kind::Info, text); }
    void AddError(const QString &text) { AddLine(Kind::Error, text); }
    void AddError(const Z_Error &error) { AddError(error.GetDetails().join(u'\n')); }
};

// The handler of the calling thread: a log laid over it, else the one of the process.
IErrorHandler &ZGetActiveErrorHandler();
// The process's own handler shows errors to the user; without one they go to standard error.
void ZSetProcessErrorHandler(IErrorHandler *handler);

// Collects the lines of a job, from any thread and in their order.
class Z_ErrorLog : public IErrorHandler {
public:
    void AddLine(Kind kind, const QString &text) override;
    // Those behind the first ones, which somebody has read already.
    std::vector<Line> GetLines(size_t read = 0) const;
    bool HasErrors() const;

private:
    mutable std::mutex mutex_;
    std::vector<Line> lines_;
};

// Makes a handler the active one of this thread for its own lifetime.
class Z_ErrorHandlerCookie {
public:
    explicit Z_ErrorHandlerCookie(IErrorHandler &handler);
    ~Z_ErrorHandlerCookie();
    Z_ErrorHandlerCookie(const Z_ErrorHandlerCookie &) = delete;

private:
    IErrorHandler *before_;
};

// Says what could not be read, and why.
class Z_ReadError : public std::runtime_error {
public:
    explicit Z_ReadError(const QString &text) : std::runtime_error{text.toStdString()} {}
};
// One record is damaged; all others can still be read.
class Z_DamageError : public Z_ReadError {
    using Z_ReadError::Z_ReadError;
};

// Inside a catch block: reports the exception, after the name of what it has ended, and answers that text.
QString ZReportException(const QString &name = {});

// Where work begins (a user's event, a request, a thread) it also ends when it fails: what it throws is reported and goes
// no further, and the answer is false, null or nothing.
template <class Work> std::invoke_result_t<Work> ZGuarded(Work work) {
    try {
        return work();
    } catch (...) {
        ZReportException();
        return std::invoke_result_t<Work>();
    }
}

// One of many records: when it is damaged it is left out, with a report and the answer false.
template <class Work> bool ZLeaveOutDamaged(Work work) {
    try {
        work();
        return true;
    } catch (const Z_DamageError &) {
        ZReportException();
        return false;
    }
}

// Guarded work that is kept and runs later, as what an event calls.
template <class Signature> class Z_GuardedFunction;
template <class Answer, class... Args> class Z_GuardedFunction<Answer(Args...)> {
public:
    Z_GuardedFunction() = default;
    template <std::invocable<Args...> Work> Z_GuardedFunction(Work work) : work_{std::move(work)} {}

    explicit operator bool() const { return bool(work_); }
    Answer operator()(Args... args) const {
        return ZGuarded([&] { return work_(args...); });
    }

private:
    std::function<Answer(Args...)> work_;
};
