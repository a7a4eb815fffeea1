/*
 * Checks the basic values: nullable numbers and texts, blobs, record ids, the reading of numbers,
 * searches, rounding and the pointer list. The tests share no state and can run in any order.
 */
#include "host/base/X_Value.h"
#include "host/base/Z_LStringW.h"
#include "host/base/Z_PtrArray.h"

#include <QSet>

#include <gtest/gtest.h>

#include <thread>

TEST(Values, EmptyAndZeroAreDifferent) {
    X_Int32 number;
    X_String text;
    EXPECT_TRUE(number.IsNull() && text.IsNull());
    EXPECT_EQ(number.Get(), 0);
    number = 0;
    // Even a null QString counts as a value once it is assigned; only Reset or a new object gives
    // null.
    text = QString{};
    EXPECT_FALSE(number.IsNull() || text.IsNull());
    EXPECT_NE(number, X_Int32{});
    number.Reset();
    EXPECT_EQ(number, X_Int32{});
}

TEST(Values, TwoReadersOfOneBlobShareNoPosition) {
    Z_Archive archive;
    archive.Store(qint32{1});
    archive.Store(qint32{2});
    const X_Blob blob = archive;
    const auto first = blob.ToZArchiveSC(), second = blob.ToZArchiveSC();
    // The reads alternate: with a common position, the second reader would get 2 here.
    EXPECT_EQ(first->LoadInt32(), 1);
    EXPECT_EQ(second->LoadInt32(), 1);
    EXPECT_EQ(first->LoadInt32(), 2);
    EXPECT_EQ(X_Blob{}.ToZArchiveSC(), nullptr);
}

TEST(RecordId, NewOnesAreUniqueOverThreadsAndNeverFixedCodes) {
    // Each thread fills a list of its own, so no lock is needed, and the outer vector has its full
    // size before references to its elements are handed out.
    std::vector<Z_Zid_Array> made(4);
    std::vector<std::thread> threads;
    for (auto &ids : made)
        threads.emplace_back([&ids] {
            for (int i = 0; i < 1000; ++i) ids << Z_ZidFactory::GetNewZid();
        });
    for (auto &thread : threads) thread.join();
    QSet<Z_ID> all;
    for (const auto &ids : made)
        for (const Z_ID id : ids) {
            all << id;
            // Ids that fit into 32 bits are left to the fixed codes.
            EXPECT_GT(id.ToInt64(), qint64{1} << 32);
            EXPECT_EQ(Z_ID::FromString(id.ToString()), id);
        }
    // Four threads with 1000 ids each; a duplicate would make the set smaller.
    EXPECT_EQ(all.size(), 4000);
    EXPECT_EQ(Z_ID::FromString(u"1; DROP TABLE"_s), Z_ID{});
}

TEST(Texts, NumbersAreReadWholeOrNotAtAll) {
    const struct {
        QString text;
        bool valid;
        double value;
    } cases[] = {{u"12,5"_s, true, 12.5}, {u" 12.5 "_s, true, 12.5}, {u"1.234,5"_s, false, 0}, {u"12 mm"_s, false, 0},
                 {u""_s, false, 0},       {u"nan"_s, false, 0},      {u"-0,5"_s, true, -0.5}};
    for (const auto &[text, valid, expected] : cases) {
        // Starts at 99 to show that a failed reading sets 0 and doesn't leave the old value.
        double value = 99;
        EXPECT_EQ(GetFloat(text, value), valid) << text.toStdString();
        EXPECT_EQ(value, expected) << text.toStdString();
    }
}

TEST(Texts, ASearchThatIsNoExpressionIsPlainText) {
    // The dot stands for any character and case doesn't matter, so "Kast" is found at index 4.
    EXPECT_EQ(Z_RegExp{u"k.st"_s}.Match(u"ein Kasten"_s), 4);
    // The open parenthesis makes this an invalid expression. It is then searched for literally,
    // parenthesis included, which is why the next text has no match.
    EXPECT_EQ(Z_RegExp{u"(neu"_s}.Match(u"Kasten (neu)"_s), 7);
    EXPECT_EQ(Z_RegExp{u"(neu"_s}.Match(u"Kasten neu"_s), -1);
}

TEST(Money, RoundsAsOnPaper) {
    // As doubles, 10.00 * 1.1 is slightly more than 11 and 1.005 slightly less than it reads, so
    // simple rounding would make 1.00 of the latter. Halves go away from zero: -1.005 becomes
    // -1.01, and 2.5 becomes 3, not the even 2.
    EXPECT_EQ(Z_RunderAufNkStellen{2}.Runde(10.00 * 1.1), 11.0);
    EXPECT_EQ(Z_RunderAufNkStellen{2}.Runde(1.005), 1.01);
    EXPECT_EQ(Z_RunderAufNkStellen{2}.Runde(-1.005), -1.01);
    EXPECT_EQ(Z_RunderAufNkStellen{0}.Runde(2.5), 3.0);
    EXPECT_EQ(Z_Currency{0.1}.ToDouble() + Z_Currency{0.2}.ToDouble(), 0.1 + 0.2);
    // An amount keeps four decimals.
    EXPECT_EQ(Z_Currency{1.23456}, Z_Currency{1.2346});
    // More than an amount can be stays the most, and keeps its sign.
    EXPECT_GT(Z_Currency{1e15}, Z_Currency{9e14});
    EXPECT_LT(Z_Currency{-1e300}, Z_Currency{-9e14});
}

TEST(Containers, ElementsStayInPlaceAndCopiesAreDeep) {
    struct Element {
        int nummer;
    };
    Z_PtrArray<Element> list;
    Element *const first = list.AddTail(std::make_unique<Element>(7));
    // So many additions would move the elements of a plain vector of values; the pointer to the
    // first must stay valid.
    for (int i = 0; i < 100; ++i) list.AddTail(std::make_unique<Element>(i));
    const auto copy = list;
    first->nummer = 8;
    EXPECT_EQ(list.pElement(0), first);
    EXPECT_EQ(copy.pElement(0)->nummer, 7);
    // The list holds 101 elements, so 101 is the first index behind the end.
    EXPECT_EQ(list.pElement(101), nullptr);
    EXPECT_EQ(list.pElement(-1), nullptr);
}
