#include "Farbe.h"
#include "TestWorkSpace.h"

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
    EXPECT_TRUE(Farbe(Bytes(1, 1, -5)).GetTonListe().IsEmpty());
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

TEST_F(Datenblob, DamagedBytesAreNeverStoredOver) {
    TestWorkSpace workspace;
    workspace->GetStatementExecutor().RegisterTableDef(Z_Farbe::GetStaticDataContainerDef());
    for (const QByteArray &damaged : {Bytes().chopped(1), Bytes().left(2), Bytes(1, 1, 2'000'000'000), Bytes(1, 1, 3)}) {
        const size_t reported = log.GetLines().size();
        workspace->GetStatementExecutor().ExecuteStatement(uR"(DELETE FROM "dbo"."TEST_FARBE")"_s);
        // Nobody has looked inside yet: the bytes travel as they are.
        ASSERT_TRUE(workspace->Insert(Farbe(damaged)));

        const auto farbe = workspace->LoadObject<Z_Farbe>(Z_ID{1});
        EXPECT_TRUE(farbe->GetTonListe().IsEmpty());
        EXPECT_EQ(log.GetLines().size(), reported + 1);
        farbe->GetTonListe().AddNew();
        EXPECT_FALSE(workspace->Update(*farbe));
        EXPECT_EQ(workspace->LoadObject<Z_Farbe>(Z_ID{1})->datenblob.ToXBlob().Get(), damaged);

        // A new content takes the place of the damaged one.
        farbe->SetEmpty();
        EXPECT_TRUE(workspace->Update(*farbe));
    }
}
