// What the whole process shares: use cases, neighbour modules, the edit mode.
#include "host/module/IForeignServiceProvider.h"
#include "host/module/Z_Settings.h"
#include "host/module/Z_UcServer.h"
#include "host/module/Z_VeskApplication.h"

#include "tests/TestWorkSpace.h"

#include <gtest/gtest.h>

#include <thread>

namespace {

class Z_Uc_Second : public Z_Uc_Basis {
public:
    using Z_Uc_Basis::Z_Uc_Basis;
};

// Fetches another one while it is being made, and asks for itself.
class Z_Uc_First : public Z_Uc_Basis {
public:
    explicit Z_Uc_First(IWorkSpace *workspace)
        : Z_Uc_Basis{workspace}, second{UseCase<Z_Uc_Second>()}, self{ZGetUcServer().GetUseCase(u"Z_Uc_First"_s)} {}
    Z_Uc_Second *second;
    Z_Uc_Basis *self;
};

class UcServerTest : public testing::Test {
protected:
    ~UcServerTest() override { ZGetUcServer().ReleaseAll(); }
    Z_UcServer &server = ZGetUcServer();
};

} // namespace

TEST_F(UcServerTest, HandsOutOneLivingObjectAName) {
    server.RegisterUseCase<Z_Uc_First>(nullptr);
    server.RegisterUseCase<Z_Uc_Second>(nullptr);
    Z_Uc_First *fromThread = nullptr;
    std::thread{[&] { fromThread = UseCase<Z_Uc_First>(); }}.join();
    ASSERT_NE(fromThread, nullptr);
    EXPECT_EQ(fromThread->second, UseCase<Z_Uc_Second>());
    EXPECT_EQ(fromThread->self, nullptr);

    // Registered again, as every start of the module does.
    server.RegisterUseCase<Z_Uc_First>(nullptr);
    EXPECT_EQ(UseCase<Z_Uc_First>(), fromThread);
    EXPECT_EQ(server.GetUseCase(u"z_uc_first"_s), nullptr);
}

TEST_F(UcServerTest, AFailedCreationIsReportedAndTriedAgain) {
    bool fails = true;
    server.RegisterUseCase(
        u"Z_Uc_Second"_s,
        [&](IWorkSpace *workspace) {
            if (fails) throw std::runtime_error{"no data"};
            return std::make_unique<Z_Uc_Second>(workspace);
        },
        nullptr);
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    EXPECT_EQ(UseCase<Z_Uc_Second>(), nullptr);
    EXPECT_TRUE(log.HasErrors());
    fails = false;
    EXPECT_NE(UseCase<Z_Uc_Second>(), nullptr);
}

namespace {

class ThrowingProvider : public Z_ForeignServiceProviderBase {
    bool InitProvider(IWorkSpace &, Z_Error &) override { return true; }
    std::unique_ptr<Z_ExchangeItemClass> FillExchangeContainerImp(const QString &name, const Z_ExchangeItemClass &,
                                                                  Z_Error *) override {
        if (name == u"throw") throw std::runtime_error{"broken"};
        return std::make_unique<Z_ExchangeItemClass>(name);
    }
    bool TakeExchangeContainerImp(const QString &, const Z_ExchangeItemClass &, Z_Error *) override {
        throw std::runtime_error{"broken"};
    }
};

} // namespace

TEST(ForeignServiceProvider, AnExceptionIsNoAnswerAndAReport) {
    ThrowingProvider provider;
    const Z_ExchangeItemClass arguments{u"request"_s};
    Z_Error error;
    EXPECT_EQ(provider.FillExchangeContainer(u"early"_s, arguments, &error), nullptr);
    EXPECT_TRUE(provider.TakeExchangeContainer(u"early"_s, arguments, &error));
    EXPECT_FALSE(provider.Init(u"test"_s, error));

    TestWorkSpace workspace;
    ASSERT_TRUE(provider.Init(u"test"_s, &*workspace, error));
    EXPECT_NE(provider.FillExchangeContainer(u"fine"_s, arguments, nullptr), nullptr);
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    EXPECT_TRUE(error.IsEmpty());
    EXPECT_EQ(provider.FillExchangeContainer(u"throw"_s, arguments, &error), nullptr);
    EXPECT_FALSE(provider.TakeExchangeContainer(u"step"_s, arguments, nullptr));
    EXPECT_FALSE(error.IsEmpty());
    EXPECT_EQ(log.GetLines().size(), 2u);
}

TEST(UserManager, OneHoldsTheEditModeAndTheOthersLearnWho) {
    TestWorkSpace workspace;
    ZGetVeskApplication().SetWorkSpace(&*workspace);
    ZGetVeskApplication().SetStartUpInfo(std::make_unique<Z_VeskStartUpInfo>(u"erika"_s));
    IVeskUserManager erika, otto;

    EXPECT_TRUE(erika.RequestEditMode(true));
    EXPECT_TRUE(erika.IsEditMode());
    EXPECT_FALSE(otto.RequestEditMode(true));
    QStringList others;
    otto.GetOtherUsers(others);
    EXPECT_EQ(others, QStringList{u"erika"_s});
    EXPECT_TRUE(erika.CloseEditMode());
    EXPECT_TRUE(otto.RequestEditMode(true));
    EXPECT_FALSE(erika.IsEditMode());

    ZGetVeskApplication().SetStartUpInfo(nullptr);
    ZGetVeskApplication().SetWorkSpace(nullptr);
}

TEST(UserManager, NobodyIsNamedWhereNobodyMayEdit) {
    TestWorkSpace workspace{TestWorkSpace::File};
    ZGetVeskApplication().SetWorkSpace(&*workspace);
    const QString folder = QFileInfo{workspace.GetPath()}.path();
    ASSERT_TRUE(QDir{}.rename(folder, folder + u'x'));
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    IVeskUserManager erika;
    QStringList others;
    EXPECT_FALSE(erika.RequestEditMode(true));
    erika.GetOtherUsers(others);
    EXPECT_TRUE(log.HasErrors());
    EXPECT_TRUE(others.isEmpty());
    QDir{}.rename(folder + u'x', folder);
    ZGetVeskApplication().SetWorkSpace(nullptr);
}
