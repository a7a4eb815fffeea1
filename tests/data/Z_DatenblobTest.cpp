#include "tests/TestWorkSpace.h"
#include "tests/data/Farbe.h"

#include <gtest/gtest.h>

namespace {

class Datenblob : public testing::Test {
protected:
    // Two shades after the version of the blob.
    static QByteArray Bytes(quint8 listVersion = 1, quint8 elementVersion = 1, int count = 2) {
        Z_Archive archive;
        archive.StoreInt32(1);
        archive.StoreUByte(listVersion);
        archive.StoreInt32(count);
        for (int i = 0; i < 2; ++i) {
            archive.StoreUByte(elementVersion);
            archive.StoreInt32(7 * i);
            archive.Store(u"Ton %1"_s.arg(i));
        }
        return archive.GetBytes();
    }
    static Z_Farbe Farbe(const X_Blob &bytes) {
        Z_Farbe farbe;
        farbe.SetZid(Z_ID{1});
        farbe.datenblob.FromXBlob(bytes);
        return farbe;
    }

    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
};

} // namespace

TEST_F(Datenblob, PacksItsListsAsTheyLieInTheDatabase) {
    const Z_Farbe farbe = Farbe(Bytes());
    ASSERT_EQ(farbe.GetTonListe().Anzahl(), 2);
    EXPECT_EQ(farbe.GetTonListe().pElement(1)->nummer, 7);
    EXPECT_EQ(farbe.GetTonListe().pElement(1)->text, u"Ton 1"_s);
    EXPECT_EQ(farbe.datenblob.ToXBlob().Get(), Bytes());
    EXPECT_EQ(Z_Farbe{}.datenblob.ToXBlob().Get(), QByteArray::fromHex("010000000100000000"));
}

TEST_F(Datenblob, HoldsNothingOfTheRecordBefore) {
    for (const X_Blob &none : {X_Blob{}, X_Blob{QByteArray{}}}) {
        Z_Farbe farbe = Farbe(Bytes());
        ASSERT_EQ(farbe.GetTonListe().Anzahl(), 2);
        farbe.datenblob.FromXBlob(none);
        EXPECT_TRUE(farbe.GetTonListe().IsEmpty());
    }
    EXPECT_FALSE(log.HasErrors());
}

TEST_F(Datenblob, ReportsAnotherVersionAndReadsOn) {
    EXPECT_EQ(Farbe(Bytes(2)).GetTonListe().Anzahl(), 2);
    ASSERT_EQ(log.GetLines().size(), 1u);
    EXPECT_EQ(log.GetLines()[0].text, u"Z_TonListe (tests\\Farbe:20): version 2 found, 1 to 1 expected"_s);

    EXPECT_EQ(Farbe(Bytes(1, 3)).GetTonListe().pElement(1)->text, u"Ton 1"_s);
    ASSERT_EQ(log.GetLines().size(), 3u);
    EXPECT_TRUE(log.GetLines()[2].text.startsWith(u"Z_Ton (tests\\Farbe:10): version 3"_s));
}

TEST_F(Datenblob, DamagedBytesAreNamedAndNeverStoredOver) {
    // A server keeps texts and numbers out of columns for bytes.
    TestWorkSpace workspace{TestWorkSpace::File};
    workspace->GetStatementExecutor().RegisterTableDefs({&Z_Farbe::GetStaticDataContainerDef()});
    // Literals of the database: cut off, too long, with a wrong number of elements, and stored as a text.
    const auto hex = [](const QByteArray &bytes) { return u"x'%1'"_s.arg(QString::fromLatin1(bytes.toHex())); };
    const QStringList lists{hex(Bytes().chopped(1)),
                            hex(Bytes().left(2)),
                            hex(Bytes() + 'x'),
                            hex(Bytes(1, 1, 2'000'000'000)),
                            hex(Bytes(1, 1, 3)),
                            hex(Bytes(1, 1, 1)),
                            hex(Bytes(1, 1, -5)),
                            u"'text'"_s,
                            u"7"_s};
    const QStringList texts{u"x'ff'"_s, u"x'ffffffff'"_s, u"x'0100000000000000'"_s, u"x'0000000000'"_s, u"'text'"_s};
    const auto damage = [&](const QString &column, const QString &literal) {
        workspace->GetStatementExecutor().ExecuteStatement(uR"(DELETE FROM "dbo"."TEST_FARBE")"_s);
        Z_Farbe farbe = Farbe(Bytes());
        farbe.SetKurzbez(u"ROT"_s);
        farbe.GetDrucktext().SetText(u"de"_s, u"Rot"_s);
        EXPECT_TRUE(workspace->Insert(farbe));
        EXPECT_TRUE(workspace->GetStatementExecutor().ExecuteStatement(
            u"UPDATE \"dbo\".\"TEST_FARBE\" SET %1=%2"_s.arg(column, literal)));
        return workspace->LoadObject<Z_Farbe>(Z_ID{1});
    };
    const auto check = [&](const QString &column, const QString &literal, const std::function<void(Z_Farbe &)> &ask) {
        const auto farbe = damage(column, literal);
        for (int times = 0; times < 2; ++times) {
            try {
                ask(*farbe);
                ADD_FAILURE() << literal.toStdString();
            } catch (const Z_DamageError &error) {
                EXPECT_TRUE(QString::fromUtf8(error.what()).startsWith(u"TEST_FARBE \"ROT\" "_s)) << error.what();
            }
        }
        EXPECT_FALSE(workspace->Update(*farbe));
        // It is as it was, also after an attempt to store it.
        EXPECT_EQ(workspace->LoadObjectsBySql<Z_Farbe>(u"SELECT * FROM \"dbo\".\"TEST_FARBE\" WHERE %1=%2"_s.arg(column, literal))
                      ->Anzahl(),
                  1);
        // A new content takes the place of the damaged one.
        farbe->SetEmpty();
        EXPECT_TRUE(workspace->Update(*farbe));
    };
    for (const QString &literal : lists) check(u"FA_DATENBLOB"_s, literal, [](Z_Farbe &farbe) { farbe.GetTonListe(); });
    for (const QString &literal : texts)
        check(u"FA_DRUCKTEXT"_s, literal, [](Z_Farbe &farbe) { farbe.GetDrucktext().GetText(u"de"_s); });
}

TEST_F(Datenblob, APrintTextThatNobodyAskedForIsStoredAsItWas) {
    Z_MultiLanguageText text;
    text.SetEntry({u"de"_s, u"Größe"_s, u"<b>Größe</b>"_s});
    Z_Archive packed;
    text.StoreToArchive(packed);
    packed.StoreInt32(5);
    packed.Reset();

    Z_MultiLanguageText loaded;
    loaded.LoadFromArchive(packed);
    EXPECT_EQ(packed.LoadInt32(), 5);
    EXPECT_EQ(loaded.ToXBlob(), text.ToXBlob());
    EXPECT_EQ(loaded.ArchiveSize(), text.ArchiveSize());
    EXPECT_EQ(loaded, text);
    loaded.SetText(u"en"_s, u"Size"_s);
    EXPECT_EQ(loaded.GetText(u"de"_s), u"Größe"_s);
    EXPECT_EQ(loaded.GetEntries().size(), 2u);
}
