#include "host/base/Z_Resource.h"
#include <gtest/gtest.h>
TEST(Resource, KeysAreFoundWithoutCaseAndMissingOnesShowThemselves) {
    EXPECT_EQ(ZGetText(u"Roll_Sarvelin"_s), u"Rollladen-Stammdaten"_s);
    EXPECT_EQ(ZGetText(u"ROLL_GIBT_ES_NICHT"_s), u"ROLL_GIBT_ES_NICHT"_s);
}
