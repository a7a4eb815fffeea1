#include "host/base/Z_NumberFormat.h"

#include "host/base/Z_Validator.h"

#include <gtest/gtest.h>

namespace {

// As for prices of a client who groups: 1.234,50 €
Z_CurrencyFormat Grouping() {
    Z_CurrencyFormat format{u"€"_s, 2};
    format.SetThousandSeparator(u'.');
    return format;
}

} // namespace

TEST(NumberFormat, ShowsSignNumberAndSymbol) {
    const struct {
        Z_NumberFormat format;
        double value;
        QString text;
    } cases[] = {
        {Z_UnitFormat{u"m"_s}, -1, u"-1,00 m"_s},
        {Z_UnitFormat{{}, 3}, 0.5, u"0,500"_s},
        {Z_UnitFormat{u"Stck"_s, 0}, 1234567, u"1234567 Stck"_s},
        {Z_UnitFormat{u"mm"_s}, -0.001, u"0,00 mm"_s},
        {Grouping(), 999.999, u"1.000,00 €"_s},
        {Grouping(), -1234567.5, u"-1.234.567,50 €"_s},
        {Grouping(), -123, u"-123,00 €"_s},
        // As they read, whatever their binary digits are.
        {Grouping(), 8.295, u"8,30 €"_s},
        {Grouping(), -1.005, u"-1,01 €"_s},
        {Z_UnitFormat{u"m"_s}, 99999999999999.5, u"99999999999999,50 m"_s},
    };
    for (const auto &[format, value, text] : cases) {
        EXPECT_EQ(format.ToString(value), text);
        EXPECT_NEAR(format.ToDouble(text).value_or(-99), value, 0.501 * std::pow(0.1, format.GetNbrOfDecimals()));
    }
}

TEST(NumberFormat, ReadsNoOtherNumberThanWasTyped) {
    const auto none = std::optional<double>{};
    Z_UnitFormat english{u"m"_s};
    english.SetDecimalSeparator(u'.');
    const struct {
        QString text;
        std::optional<double> german, english;
    } cases[] = {
        {u"1.500"_s, 1500, 1.5},
        {u"1,500"_s, 1.5, 1500},
        {u"1.234.567,8"_s, 1234567.8, none},
        {u"1,234,567.8"_s, none, 1234567.8},
        {u"12.5"_s, 12.5, 12.5},
        {u"12,5"_s, 12.5, 12.5},
        {u"0.500"_s, 0.5, 0.5},
        {u"1234.567"_s, 1234.567, 1234.567},
        {u" -12,50 "_s, -12.5, -12.5},
        {u"+1.500"_s, 1500, 1.5},
        {u".500"_s, 0.5, 0.5},
        {u"5,"_s, 5, 5},
        {u"1.234.56"_s, none, none},
        {u"1.50,0"_s, none, none},
        {u"1,2,3"_s, none, none},
        {u"1e3"_s, none, none},
        {u"inf"_s, none, none},
        {u"1 2"_s, none, none},
        {u"-"_s, none, none},
        {u""_s, none, none},
        {u"zwölf"_s, none, none},
    };
    for (const auto &[text, inGerman, inEnglish] : cases) {
        EXPECT_EQ(Z_UnitFormat{u"m"_s}.ToDouble(text), inGerman) << text.toStdString();
        EXPECT_EQ(Grouping().ToDouble(text), inGerman) << text.toStdString();
        EXPECT_EQ(english.ToDouble(text), inEnglish) << text.toStdString();
    }
    EXPECT_EQ(english.ToDouble(u"2,5M"_s), 2.5);
    EXPECT_EQ(english.ToDouble(u"2,5 mm"_s), none);
}

TEST(Validators, RefuseOnlyWhatCannotBecomeValid) {
    using enum IValidator::State;
    const Z_UnitFormat millimetre{u"mm"_s}, number{{}, 2};
    const Z_CurrencyFormat price = Grouping();
    const Z_NumberValidator length{millimetre}, factor{number, 0.01, 999.99}, discount{number, -99.99, 99.99}, amount{price};
    const Z_IntValidator count{1, 9}, any{-2147483647, 2147483647};
    const Z_KeyValidator key{5};
    const Z_StringValidator text{u"|"_s};
    const struct {
        const IValidator &validator;
        QString text;
        IValidator::State state;
    } cases[] = {
        {length, u""_s, Valid},
        {length, u"-"_s, Unfinished},
        {length, u","_s, Unfinished},
        {length, u"12,5 m"_s, Unfinished}, // on the way to "mm", or back from it
        {length, u"12,5 mm"_s, Valid},
        {length, u"12,5 mx"_s, Impossible},
        {length, u"12,345"_s, Impossible},
        {length, u"12.345"_s, Valid},
        {length, u"12.3456"_s, Impossible},
        {length, u"12,3400"_s, Valid},
        {length, u"12,3,4"_s, Impossible},
        {length, u"1a"_s, Impossible},
        {factor, u"0"_s, Unfinished},
        {factor, u"0,01"_s, Valid},
        {factor, u"-"_s, Impossible},
        {factor, u"1000"_s, Impossible},
        {discount, u"-99,99"_s, Valid},
        {discount, u"-100"_s, Impossible},
        {amount, u"1.234.5"_s, Unfinished},
        {amount, u"1.234"_s, Valid},
        {count, u"0"_s, Unfinished},
        {count, u"10"_s, Impossible},
        {count, u"-"_s, Impossible},
        {count, u"1,5"_s, Impossible},
        {any, u"1.500"_s, Valid},
        {any, u"-2147483647"_s, Valid},
        {any, u"99999999999999999999"_s, Impossible},
        {key, u"Ä1/é"_s, Valid},
        {key, u"123456"_s, Impossible},
        {key, u"a\\b"_s, Impossible},
        {key, u"a|b"_s, Impossible},
        {key, u"a\tb"_s, Impossible},
        {text, u"a\\b"_s, Valid},
        {text, u"a|b"_s, Impossible},
    };
    for (const auto &[validator, typed, state] : cases) EXPECT_EQ(int(validator.Check(typed)), int(state)) << typed.toStdString();
}

TEST(Validators, ReadTypedTextsAsTheyAreStored) {
    const Z_UnitFormat pieces{u"Stck"_s, 2};
    const Z_IntValidator colour{0, 255}, any, count{pieces, 0, Z_IntValidator::most};
    const Z_KeyValidator key{5};
    const std::optional<QString> none;
    const struct {
        const IValidator &validator;
        QString text;
        std::optional<QString> stored;
    } cases[] = {
        {colour, u" 5"_s, u"5"_s},      {colour, u"005"_s, u"5"_s}, {colour, u""_s, u""_s},       {colour, u" "_s, u""_s},
        {colour, u"256"_s, none},       {colour, u"-1"_s, none},    {any, u"1.500"_s, u"1500"_s}, {any, u"-7,0"_s, u"-7"_s},
        {any, u"2,5"_s, none},          {any, u"-"_s, none},        {count, u"3 Stck"_s, u"3"_s}, {count, u"2,5"_s, none},
        {count, u"2147483648"_s, none}, {key, u" A1 "_s, u"A1"_s},  {key, u"a|b"_s, none},
    };
    for (const auto &[validator, text, stored] : cases) EXPECT_EQ(validator.Read(text), stored) << text.toStdString();
}
