/*
 * Covers the lifetime of module singletons and the service provider of sarvelin32. The provider is
 * obtained and released through two C functions, gets its workspace in Init and then works on
 * requests by name. The tests start it themselves where they need it, because some check how it
 * behaves before that. The fixture releases the provider after each test, so the next one begins
 * with a new instance.
 */
#include "Sarvelin/frame/ModuleSingleton.h"
#include "Sarvelin/model/Z_Sarvell_Hersteller.h"
#include "host/module/IForeignServiceProvider.h"
#include "host/module/Z_UcServer.h"
#include "host/module/Z_VeskApplication.h"
#include "tests/TestWorkSpace.h"

#include <gtest/gtest.h>

#include <thread>

extern "C" IForeignServiceProvider *ZGet_sarvelin32_ServiceProvider();
extern "C" void Release_sarvelin32_ServiceProvider();

namespace {

class Counted : public IObject, public ModuleSingleton<Counted> {
public:
    Counted() { ++made; }
    ~Counted() override { ++deleted; }
    // Static, so the counts run on over all instances; the test below expects totals and not
    // differences. Atomic, because the constructor may run in any of the threads.
    static inline std::atomic<int> made = 0, deleted = 0;
};

QString Reported() { return Z_SingletonManager::GetReport().ToPlainText(); }

} // namespace

TEST(ModuleSingleton, IsMadeOnceForAllThreadsAndAnewAfterItsRelease) {
    std::vector<Counted *> seen(4);
    std::vector<std::thread> threads;
    // Each thread writes to its own element. The vector got its full size beforehand, so the
    // references stay valid, and it is read only after all threads are joined.
    for (auto &instance : seen) threads.emplace_back([&instance] { instance = Counted::GetInstance(); });
    for (auto &thread : threads) thread.join();
    EXPECT_EQ(std::ranges::count(seen, Counted::GetInstance()), 4);
    EXPECT_EQ(Counted::made, 1);
    // The report consists of the class name and the address of the instance in hexadecimal.
    EXPECT_EQ(Reported(), u"Counted0x%1"_s.arg(quintptr(seen[0]), 0, 16));

    Counted::Release(false);
    // A second release finds nothing to delete, and the count stays at 1.
    Counted::Release(false);
    EXPECT_EQ(Counted::deleted, 1);
    EXPECT_EQ(Reported(), QString{});
    Z_Report empty;
    Counted::Report(empty);
    EXPECT_EQ(empty.ToPlainText(), u"<empty>0x0"_s);

    Counted::GetInstance();
    // Also reaches an instance made after an earlier release, so it must have been entered with
    // the manager anew.
    Z_SingletonManager::ReleaseAll();
    EXPECT_EQ(Counted::made, 2);
    EXPECT_EQ(Counted::deleted, 2);
}

namespace {

class ServiceProviderTest : public testing::Test {
protected:
    ~ServiceProviderTest() override {
        // Runs before the members are destroyed, so the provider is released while the workspace
        // it was started with still exists.
        Release_sarvelin32_ServiceProvider();
        ZGetUcServer().ReleaseAll();
    }

    std::unique_ptr<Z_ExchangeItemClass> Ask(const QString &name) {
        return provider->FillExchangeContainer(name, arguments, nullptr);
    }

    TestWorkSpace workspace;
    IForeignServiceProvider *provider = ZGet_sarvelin32_ServiceProvider();
    const Z_ExchangeItemClass arguments{u"request"_s};
    Z_Error error;
};

// A neighbour that fails the first time.
struct FailingClientData : IForeignServiceProvider {
    explicit FailingClientData(int &counter) : calls{counter} {}
    bool Init(const QString &, IWorkSpace *, Z_Error &) override { return true; }
    bool IsInitialised() const override { return true; }
    bool TakeExchangeContainer(const QString &, const Z_ExchangeItemClass &, Z_Error *) override { return false; }
    std::unique_ptr<Z_ExchangeItemClass> FillExchangeContainer(const QString &, const Z_ExchangeItemClass &, Z_Error *) override {
        // Throws an int, which a handler for std::exception would not catch.
        if (++calls == 1) throw 1;
        return nullptr;
    }
    int &calls;
};

} // namespace

TEST_F(ServiceProviderTest, IsOneUntilItIsReleased) {
    EXPECT_EQ(ZGet_sarvelin32_ServiceProvider(), provider);
    ASSERT_TRUE(provider->Init(u"test"_s, &*workspace, error));
    Release_sarvelin32_ServiceProvider();
    Release_sarvelin32_ServiceProvider();
    // The fixture's own pointer is out of date after the release, so the provider is fetched
    // again. The new one knows nothing of the earlier Init.
    EXPECT_FALSE(ZGet_sarvelin32_ServiceProvider()->IsInitialised());
}

TEST_F(ServiceProviderTest, MakesTheModulesTablesAndNamesThem) {
    // The second start finds the tables already there and has to succeed as well.
    for (int start = 0; start < 2; ++start) ASSERT_TRUE(provider->Init(u"test"_s, &*workspace, error));
    Z_DataContainerDefList tables;
    EXPECT_TRUE(provider->EnumOwnedTables(tables));
    ASSERT_EQ(tables.size(), 13);
    EXPECT_EQ(tables.first()->GetTableName(), u"ZST_DBCONFIG"_s);
    EXPECT_EQ(tables.last()->GetTableName(), u"ROLL_ROLLLADENLEISTENHOLZ"_s);
    // A table that was only named but not created would make its SELECT fail.
    for (const auto *table : tables)
        EXPECT_TRUE(
            workspace->GetStatementExecutor().ExecuteStatement(u"SELECT * FROM \"dbo\".\"%1\""_s.arg(table->GetTableName())));
    const auto infos = provider->CreateModuleInfoListe();
    ASSERT_EQ(infos.size(), 1);
    EXPECT_EQ(infos[0].moduleName, u"sarvelin32"_s);
}

TEST_F(ServiceProviderTest, AnswersNothingBeforeItsStart) {
    EXPECT_EQ(Ask(u"$get_backup_items"_s), nullptr);
    // Unlike the request above, this one reports success even before Init.
    EXPECT_TRUE(provider->TakeExchangeContainer(u"dataupgradestep"_s, arguments, nullptr));
}

TEST_F(ServiceProviderTest, TellsItsUpgradeSteps) {
    ASSERT_TRUE(provider->Init(u"test"_s, &*workspace, error));
    // Turns each step into one line of name=value pairs in the order of its items, so that order
    // is compared too.
    const auto fetch = [this](const QString &request) {
        QStringList steps;
        const auto answer = Ask(request);
        for (const auto *step : answer->GetRecords(u"steps")) {
            QStringList values;
            for (const auto &value : step->GetItems())
                values << value->GetName() + u'=' + value->GetExchangeValue()->GetStringValue();
            steps << values.join(u' ');
        }
        return steps;
    };
    EXPECT_EQ(fetch(u"fetchstructureupgradeinfo"_s),
              (QStringList{u"owner=sarvelin32 name=Upgrade_Sarvelin_ToVersion_4603 version=4603"_s,
                           u"owner=sarvelin32 name=Upgrade_Sarvelin_ToVersion_5001 version=5001"_s}));
    QStringList steps;
    for (const int version : {4506, 4509, 4706, 4752, 5001}) steps << u"owner=sarvelin32 name=DataUpgrade_%1"_s.arg(version);
    EXPECT_EQ(fetch(u"fetchdataupgradeinfo"_s), steps);
    EXPECT_EQ(fetch(u"fetchfinalizerupgradeinfo"_s), QStringList{});
    // Request names are case-sensitive.
    EXPECT_EQ(Ask(u"FetchDataUpgradeInfo"_s), nullptr);
    // Without a name there is nothing to run.
    EXPECT_TRUE(provider->TakeExchangeContainer(u"dataupgradestep"_s, arguments, nullptr));
}

TEST_F(ServiceProviderTest, ExampleDataGoIntoAnEmptyDatabaseOnly) {
    ASSERT_TRUE(provider->Init(u"test"_s, &*workspace, error));
    Z_Sarvell_Hersteller own;
    own.SetZid(Z_ID{1});
    own.SetKurzbez(u"EIGENER"_s);
    // One record of the user's own is enough to make the database count as filled. The request
    // still succeeds but adds nothing, so the count stays at 1.
    ASSERT_TRUE(workspace->Insert(own));
    EXPECT_TRUE(provider->TakeExchangeContainer(u"createexample"_s, arguments, nullptr));
    EXPECT_EQ(workspace->LoadObjects(Z_Sarvell_Hersteller{})->Anzahl(), 1);
    // Now the table is empty again, and the same request creates the examples.
    ASSERT_TRUE(workspace->Delete(own));
    EXPECT_TRUE(provider->TakeExchangeContainer(u"createexample"_s, arguments, nullptr));
    EXPECT_EQ(workspace->LoadObjects(Z_Sarvell_Hersteller{})->GetAt(0)->GetKurzbez(), u"MUSTERWERK"_s);
}

TEST_F(ServiceProviderTest, HasNothingToSaveBesidesTheDatabase) {
    ASSERT_TRUE(provider->Init(u"test"_s, &*workspace, error));
    const auto answer = Ask(u"$get_backup_items"_s);
    ASSERT_NE(answer, nullptr);
    EXPECT_EQ(answer->GetName(), u"backupitems"_s);
    ASSERT_EQ(answer->GetItems().size(), 1u);
    // An empty list is a proper answer and differs from the null pointer that an unknown request
    // gets.
    EXPECT_EQ(answer->GetItem(u"itemlist")->GetExchangeItemSequence()->GetCount(), 0);
    EXPECT_EQ(Ask(u"no such request"_s), nullptr);
}

TEST_F(ServiceProviderTest, AsksForTheLanguagesAgainAfterAFailure) {
    ASSERT_TRUE(provider->Init(u"test"_s, &*workspace, error));
    // Neighbours are not asked before the application has its start-up information.
    ZGetVeskApplication().SetStartUpInfo(std::make_unique<Z_VeskStartUpInfo>(u"erika"_s));
    int calls = 0;
    Z_ServiceController::Register(u"ZCS32"_s, std::make_unique<FailingClientData>(calls));
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    // Both requests are answered although the neighbour throws at the first. Two calls show that
    // the failure was not kept as a result, and the single log line shows that the null answer to
    // the second does not count as an error.
    for (int request = 0; request < 2; ++request) EXPECT_NE(Ask(u"$ping"_s), nullptr);
    EXPECT_EQ(log.GetLines().size(), 1u);
    EXPECT_EQ(calls, 2);
    // The registered provider refers to the local counter, so it has to go before the test
    // returns.
    Z_ServiceController::Register(u"ZCS32"_s, nullptr);
    ZGetVeskApplication().SetStartUpInfo(nullptr);
}
