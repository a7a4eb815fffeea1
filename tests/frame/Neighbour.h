// Neighbour modules under a test's control: what they answer, and what they were asked.
#pragma once

#include "host/module/IForeignServiceProvider.h"
#include "host/module/Z_SingletonManager.h"
#include "host/module/Z_VeskApplication.h"

#include <gtest/gtest.h>

// Gives each test a started application with a known user. Requests reach the fixture through the
// providers it registers, and it is also where prepared answers and records are kept.
class NeighbourTest : public testing::Test {
protected:
    using Answer = std::unique_ptr<Z_ExchangeItemClass>;

    NeighbourTest() { ZGetVeskApplication().SetStartUpInfo(std::make_unique<Z_VeskStartUpInfo>(u"erika"_s)); }
    ~NeighbourTest() override {
        // Singletons may hold what they learned from this test's answers, so they are released
        // before the next test can see them.
        Z_SingletonManager::ReleaseAll();
        for (const QString &module : modules_) Z_ServiceController::Register(module, nullptr);
        ZGetVeskApplication().SetStartUpInfo(nullptr);
    }

    void Register(const QString &module) {
        // Remembered for the destructor: a provider refers to its test and must not stay
        // registered after it.
        modules_ << module;
        Z_ServiceController::Register(module, std::make_unique<Provider>(*this));
    }
    // The next answer to a request of that name is this one; without any there is no answer.
    Z_ExchangeItemClass &WillAnswer(const QString &request) {
        // The answer is stored first and filled in by the caller through the reference. Preparing
        // another one for the same name destroys the first, and the earlier reference with it.
        return *(answers_[request] = std::make_unique<Z_ExchangeItemClass>(u"answer"_s));
    }
    // None of them comes to an answer.
    bool fail = false;
    // "request record(key=value, ...)" since the last call.
    QStringList TakeRequests() { return std::exchange(requests_, {}); }

private:
    class Provider : public IForeignServiceProvider {
    public:
        explicit Provider(NeighbourTest &test) : test_{test} {}
        bool Init(const QString &, IWorkSpace *, Z_Error &) override { return true; }
        bool IsInitialised() const override { return true; }
        bool TakeExchangeContainer(const QString &, const Z_ExchangeItemClass &, Z_Error *) override { return false; }
        Answer FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments, Z_Error *) override {
            // Throws before the request is noted, so failed requests do not appear in
            // TakeRequests.
            if (test_.fail) throw std::runtime_error{"broken"};
            test_.requests_ << name + u' ' + Describe(arguments);
            // Hands the answer over and leaves null behind, so the same request gets nothing the
            // second time. An unknown name gives null too.
            return std::exchange(test_.answers_[name], nullptr);
        }

    private:
        NeighbourTest &test_;
    };

    static QString Describe(const Z_ExchangeItem &item) {
        // Values end the recursion, lists and records put their children in brackets, for example
        // FolderSelList(Folder=FF, Folder=KU). Both texts go into one arg call, so a "%1" inside a
        // name is not replaced by the value.
        if (const auto *value = item.GetExchangeValue()) return u"%1=%2"_s.arg(item.GetName(), value->GetStringValue());
        QStringList children;
        if (const auto *list = item.GetExchangeItemSequence())
            for (int i = 0; i < list->GetCount(); ++i) children << Describe(*list->GetItemByIdx(i));
        else
            for (const auto &child : item.GetExchangeItemClass()->GetItems()) children << Describe(*child);
        return u"%1(%2)"_s.arg(item.GetName(), children.join(u", "_s));
    }

    QStringList modules_, requests_;
    std::map<QString, Answer> answers_;
};
