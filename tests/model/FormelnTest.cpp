#include "Sarvelin/model/Formeln.h"

#include <gtest/gtest.h>

// Both are open at the same time in two dialogs, and neither gets the variables of the other.
TEST(Formeln, AnAttachedProfileOffersTheVariablesOfItsOwnersKind) {
    Z_FormelnZusatzprofilZumProfil zumKasten{2}, zumPanzer{3};
    EXPECT_TRUE(zumKasten.SetFormel(u"pam*kt+WT"_s, NoError()));
    EXPECT_FALSE(zumPanzer.SetFormel(u"pam*kt+WT"_s, NoError()));
    EXPECT_TRUE(zumPanzer.SetFormel(u"PAM+PLM*ST"_s, NoError()));
}
