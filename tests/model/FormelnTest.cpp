#include "Sarvelin/model/Formeln.h"

#include <gtest/gtest.h>

// Both are open at the same time in two dialogs, and neither gets the variables of the other.
TEST(Formeln, AnAttachedProfileOffersTheVariablesOfItsOwnersKind) {
    const Z_FormelnZusatzprofilZumProfil zumKasten{2}, zumPanzer{3};
    const auto isValid = [](const Z_Formel &kind, const QString &text) {
        return kind.CreateValidator()->Check(text) == IValidator::State::Valid;
    };
    EXPECT_TRUE(isValid(zumKasten, u"pam*kt+WT"_s));
    EXPECT_FALSE(isValid(zumPanzer, u"pam*kt+WT"_s));
    EXPECT_TRUE(isValid(zumPanzer, u"PAM+PLM*ST"_s));
}
