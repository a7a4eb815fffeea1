/*
 * Checks which formula texts are accepted for a given set of variable names, and that a formula
 * broken off midway counts as unfinished.
 */
#include "host/formula/Z_Formel.h"

#include <gtest/gtest.h>

namespace {

struct Formel : Z_Formel {
    Formel() : Z_Formel{{u"LGSTK"_s, u"E"_s}} {}
};

} // namespace

TEST(Z_Formel, AcceptsWhatOtherModulesCanEvaluate) {
    const Z_FormelValidator validator{{u"LGSTK"_s, u"E"_s}};
    // Letter case does not matter, and both comma and point mark decimals. Division by zero is no
    // fault here.
    for (const char *text : {"", "  ", "1", "LGSTK", "lgstk*2", "-E+3", "(LGSTK + 1,5) / 2.5", "MAX(E; 2)", "Sin(1)*e", "1/0"})
        EXPECT_EQ(validator.FindFault(QString::fromLatin1(text)), QString{}) << text;
    for (const char *text : {"LFSTK", "LGSTK +", "(1", "1)", "1 2", "1;2", "MAX(E", "E = 5", "E > 1", "1 ? 2 : 3", "2^3", "\"a\"",
                             "1,5,5", "\xc3\x84", "_pi", "E(2)"})
        EXPECT_NE(validator.FindFault(QString::fromUtf8(text)), QString{}) << text;
}

TEST(Z_Formel, ValidatorOutlivesItsFormulaAndLetsHalfAFormulaStand) {
    // The temporary Formel is destroyed at the end of this statement, so the validator cannot
    // depend on it.
    const auto validator = Formel{}.CreateValidator();
    EXPECT_EQ(validator->Check(u"lgstk*2"_s), IValidator::State::Valid);
    EXPECT_EQ(validator->Check(u"lgstk*"_s), IValidator::State::Unfinished);
}
