/*
 * Checks that an archive gives back what was stored, and that damaged bytes lead to empty values
 * and a failure flag instead of huge allocations or half-read objects. The multi-language text is
 * put through the same: stored whole, then cut off at every length.
 */
#include "host/base/Z_Archive.h"

#include "host/base/Z_Error.h"
#include "host/base/Z_MultiLanguageText.h"

#include <gtest/gtest.h>

#include <limits>

TEST(Archive, GivesBackWhatWasStoredInTheSameOrder) {
    Z_Archive archive;
    archive.Store(quint8{255});
    archive.Store(true);
    archive.Store(std::numeric_limits<qint32>::min());
    archive.Store(0.1);
    archive.Store(Z_ID{-1});
    archive.Store(u"Größe \U0001F4CF\n"_s);
    archive.Store(QString{});
    archive.Store(QRect{-5, 10, 300, 200});
    // Back to the start, from where the loads read in the order of the stores.
    archive.Reset();

    EXPECT_EQ(archive.LoadUByte(), 255);
    EXPECT_TRUE(archive.LoadBool());
    EXPECT_EQ(archive.LoadInt32(), std::numeric_limits<qint32>::min());
    double number = 0;
    archive.Load(number);
    EXPECT_EQ(number, 0.1);
    Z_ID id;
    archive.Load(id);
    EXPECT_EQ(id, Z_ID{-1});
    QString text;
    archive.Load(text);
    EXPECT_EQ(text, u"Größe \U0001F4CF\n"_s);
    // The variable still holds the previous text, so an empty one must overwrite it.
    archive.Load(text);
    EXPECT_EQ(text, QString{});
    QRect rect;
    archive.Load(rect);
    EXPECT_EQ(rect, QRect(-5, 10, 300, 200));
    EXPECT_FALSE(archive.HasFailed());
    // Nothing is left to read: the result is 0, and only the flag tells it from a stored 0.
    EXPECT_EQ(archive.LoadInt32(), 0);
    EXPECT_TRUE(archive.HasFailed());
}

// A length is the first thing in each of them.
TEST(Archive, BelievesNoLengthThatTheBytesDoNotHold) {
    // Only four bytes follow the length, room for two UTF-16 characters, so even 3 is too many for
    // a text. The negative ones must not turn into huge unsigned sizes.
    for (const qint32 length : {2'000'000'000, std::numeric_limits<qint32>::max(), 3, -1, std::numeric_limits<qint32>::min()}) {
        Z_Archive archive;
        archive.Store(length);
        archive.Store(qint32{0x00410041});
        const QByteArray damaged = archive.GetBytes();

        // Every kind of load gets a fresh archive, because reading moves the position.
        Z_Archive asText{damaged};
        QString text = u"before"_s;
        asText.Load(text);
        EXPECT_EQ(text, QString{}) << length;
        EXPECT_TRUE(asText.HasFailed()) << length;

        Z_Archive asBytes{damaged};
        EXPECT_LE(asBytes.LoadBytes(asBytes.LoadInt32()).size(), 4) << length;

        Z_Archive asList{damaged};
        EXPECT_LE(asList.LoadCount(), 4) << length;
    }
}

TEST(Archive, ASizeFromOutsideIsNoOrderForMemory) {
    // The largest int is asked for, but at most 2 MiB (1 << 21) may be reserved in advance.
    EXPECT_LE(Z_Archive{std::numeric_limits<int>::max()}.GetBytes().capacity(), 1 << 21);
    EXPECT_EQ(Z_Archive{-1}.GetBufferSize(), 0);
}

TEST(Archive, ADamagedRectangleIsEmpty) {
    Z_Archive archive;
    // With four such numbers, adding any two overflows an int. The rectangle is filled beforehand
    // to show that loading clears it.
    for (int i = 0; i < 4; ++i) archive.Store(std::numeric_limits<qint32>::max());
    archive.Reset();
    QRect rect{1, 2, 3, 4};
    archive.Load(rect);
    EXPECT_TRUE(rect.isNull());
}

namespace {

// Builds a new, equal object on each call, so the tests can change one and compare with another.
Z_MultiLanguageText TwoLanguages() {
    Z_MultiLanguageText text;
    text.SetText(u"de"_s, u"Führungsschiene"_s);
    text.SetEntry({u"en"_s, u"Guide rail"_s, u"<b>Guide rail</b>"_s});
    return text;
}

} // namespace

TEST(MultiLanguageText, AnyPartOfItsBytesIsRefused) {
    const QByteArray whole = TwoLanguages().ToXBlob().Get();
    for (qsizetype size = 0; size < whole.size(); ++size) {
        // Filled before loading, so that IsEmpty proves two things: the old languages are gone,
        // and none of those read before the cut remains.
        Z_MultiLanguageText text = TwoLanguages();
        Z_Archive part{whole.left(size)};
        text.LoadFromArchive(part);
        EXPECT_TRUE(part.HasFailed()) << size;
        EXPECT_TRUE(text.IsEmpty()) << size;
    }
    Z_MultiLanguageText text;
    Z_Archive archive{whole};
    text.LoadFromArchive(archive);
    EXPECT_EQ(text, TwoLanguages());
}

TEST(MultiLanguageText, ALanguageIsTheSameInAnyCase) {
    Z_MultiLanguageText target = TwoLanguages();
    // Has to hit the entry "en". If "EN" became an entry of its own, "en" would still give "Guide
    // rail".
    target.SetText(u"EN"_s, QString{});

    EXPECT_EQ(target.GetText(u"DE"_s), u"Führungsschiene"_s);
    EXPECT_EQ(target.GetText(u"en"_s), QString{});
    EXPECT_EQ(target.GetText(u"it"_s), QString{});
}
