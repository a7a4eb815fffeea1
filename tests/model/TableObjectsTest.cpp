#include "tests/TestWorkSpace.h"
#include "tests/model/Samples.h"

#include "Sarvelin/model/Tabellen.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"

#include <gtest/gtest.h>

template <class T> class TableObjects : public testing::Test {
protected:
    TableObjects() { Z_ZSarvelinBoFactory::RegisterTableDefs(*workspace); }

    static std::unique_ptr<T> Sample() {
        auto object = Z_ZSarvelinBoFactory::Create<T>();
        Samples{}.Fill(*object);
        return object;
    }

    TestWorkSpace workspace;
};

TYPED_TEST_SUITE(TableObjects, Tabellen<testing::Types>);

TYPED_TEST(TableObjects, AreReadBackAsTheyWereWritten) {
    const auto full = this->Sample();
    const auto empty = Z_ZSarvelinBoFactory::Create<TypeParam>();
    ASSERT_TRUE(this->workspace->Insert(*full));
    ASSERT_TRUE(this->workspace->Insert(*empty));
    this->workspace.Reopen();

    const auto fullRead = this->workspace->template LoadObject<TypeParam>(full->GetZid());
    const auto emptyRead = this->workspace->template LoadObject<TypeParam>(empty->GetZid());
    ASSERT_TRUE(fullRead && emptyRead);
    EXPECT_TRUE(*fullRead == *full);
    EXPECT_TRUE(*emptyRead == *empty);
    EXPECT_FALSE(*fullRead == *empty);
}
