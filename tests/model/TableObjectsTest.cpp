#include "tests/TestWorkSpace.h"
#include "tests/model/Samples.h"

#include "Sarvelin/model/Z_Sarvel_AusfGruppe.h"
#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAusfuehrung.h"
#include "Sarvelin/model/Z_Sarvel_Rabattgruppe.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/model/Z_Sarvell_Hersteller.h"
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

using AllTables = testing::Types<Z_Sarvell_Hersteller, Z_Sarvel_Rabattgruppe, Z_Sarvel_AusfGruppe, Z_Sarvel_AusfPalette,
                                 Z_Sarvel_AusfTabelle, Z_Sarvel_ProfileAllg, Z_Sarvel_ProfileAusfuehrung, Z_Sarvel_BedienSystem,
                                 Z_Sarvel_PanzerSystem, Z_Sarvel_KastenSystem, Z_Sarvel_RollladenSystem,
                                 Z_Sarvel_RollladenleistenHolz>;
TYPED_TEST_SUITE(TableObjects, AllTables);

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
