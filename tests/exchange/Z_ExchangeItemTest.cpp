/*
 * Checks the values and records that exchange files are made of, without any file or database. The
 * tests cover how a value converts to other types, how a record tells missing, null and empty
 * apart, that a copy is independent, and in which order a keyed list keeps its entries.
 */
#include "host/exchange/Z_ExchangeItem.h"

#include "host/base/Z_LanguageSettings.h"

#include <gtest/gtest.h>

#include <limits>

TEST(ExchangeValue, ConvertsWhereThatMakesSense) {
    const auto value = [](auto content) { return Z_ExchangeValue{u"v"_s, content}; };
    EXPECT_EQ(value(u"17"_s).GetInt32Value(), 17);
    EXPECT_EQ(value(u"12,5"_s).GetDoubleValue(), 12.5);
    EXPECT_TRUE(value(u"true"_s).GetBoolValue());
    EXPECT_TRUE(value(1).GetBoolValue());
    EXPECT_FALSE(value(u"false"_s).GetBoolValue());
    EXPECT_EQ(value(Z_ID{555}).GetStringValue(), u"555"_s);
    // This is 2^53 + 1, which a double can not hold, so the text must not be converted by way of
    // one.
    EXPECT_EQ(value(u"9007199254740993"_s).GetZidValue(), Z_ID{9007199254740993});
    EXPECT_EQ(value(0.1).GetStringValue(), u"0.1"_s);
    EXPECT_EQ(value(200000.0).GetStringValue(), u"200000"_s);
    EXPECT_EQ(value(Z_Currency{2.5}).GetDoubleValue(), 2.5);

    // What does not fit the type gives 0 or an empty id, not a cut-off number.
    EXPECT_EQ(value(u"99999999999"_s).GetInt32Value(), 0);
    EXPECT_EQ(value(std::numeric_limits<double>::quiet_NaN()).GetInt32Value(), 0);
    EXPECT_EQ(value(1e300).GetZidValue(), Z_ID{});
    EXPECT_EQ(value(u"Kasten"_s).GetDoubleValue(), 0.0);
    EXPECT_TRUE(value(u"Kasten"_s).GetBlobValue().IsNull());
}

TEST(ExchangeRecord, TellsMissingNullAndEmptyApart) {
    Z_ExchangeItemClass record{u"r"_s};
    record.Add(u"null"_s, X_Int32{});
    record.Add(u"empty"_s, QString{});
    // A record and two values share this name. GetItem finds the record, which came first;
    // GetItemValue passes over it and takes the first value, 1.
    record.AddRecord(u"twice"_s);
    record.Add(u"twice"_s, 1);
    record.Add(u"twice"_s, 2);

    EXPECT_EQ(record.GetItemValue(u"missing"), nullptr);
    EXPECT_TRUE(record.GetItemValue(u"null")->IsNull());
    EXPECT_EQ(record.GetItemValueNotNull(u"null"), nullptr);
    EXPECT_FALSE(record.GetItemValue(u"empty")->IsNull());
    // Names are compared with their case.
    EXPECT_EQ(record.GetItemValue(u"EMPTY"), nullptr);
    EXPECT_NE(record.GetItem(u"twice")->GetExchangeItemClass(), nullptr);
    EXPECT_EQ(record.GetItemValue(u"twice")->GetInt32Value(), 1);

    int target = 9;
    // Null leaves the variable as it was, so a caller can set its default beforehand.
    EXPECT_FALSE(record.Read(u"null", target));
    EXPECT_EQ(target, 9);
    EXPECT_TRUE(record.Read(u"twice", target));
    EXPECT_EQ(target, 1);
}

TEST(ExchangeRecord, ACopyHasEverythingBelowItForItself) {
    Z_ExchangeItemClass record{u"r"_s};
    auto &inner = record.AddList(u"list"_s).AddRecord(u"inner"_s);
    inner.Add(u"v"_s, 1);
    const auto copy = record.CreateCopy();
    // Added after the copy was made, two levels down; a copy that shared its inner records would
    // show it.
    inner.Add(u"w"_s, 2);
    const auto *const copied = copy->GetExchangeItemClass()->GetItem(u"list")->GetExchangeItemSequence()->GetItemClassByIdx(0);
    EXPECT_NE(copied->GetItem(u"v"), nullptr);
    EXPECT_EQ(copied->GetItem(u"w"), nullptr);
}

TEST(ExchangeKeyedList, StandsInTheOrderOfTheClientsLanguage) {
    // Takes the list by value, so each call fills one of its own.
    const auto keys = [](Z_ExchangeStringKeySequence list) {
        for (const auto *key : {u"Zug", u"Ärmel", u"Band", u"Band"}) list.AddRecord(QString::fromUtf16(key), u"e"_s);
        QStringList found;
        for (int i = 0; i < list.GetCount(); ++i) found << list.GetKeyByIdx(i);
        return found;
    };
    EXPECT_EQ(keys(Z_ExchangeStringKeySequence{u"l"_s}), (QStringList{u"Zug"_s, u"Ärmel"_s, u"Band"_s, u"Band"_s}));
    // By character codes Ä would come after Z; the comparator puts it with A. Equal keys are both
    // kept.
    EXPECT_EQ(keys(Z_ExchangeStringKeySequence{u"l"_s, ZGetLanguageSettings().GetComparator()}),
              (QStringList{u"Ärmel"_s, u"Band"_s, u"Band"_s, u"Zug"_s}));
}
