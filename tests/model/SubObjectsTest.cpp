#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "host/data/Z_DatenblobWork.h"

#include <gtest/gtest.h>

// Bytes of an empty element: its plain fields, and those of each text, record id and list in it. Stored data are read by
// this layout, so it never changes.
TEST(SubObjects, KeepTheirStoredLayout) {
    constexpr int text = 4, id = 8, list = 5;
    EXPECT_EQ(Archived::SizeOf(Z_BedienArtikel{}), 13 + text);
    EXPECT_EQ(Archived::SizeOf(Z_Bedienung{}), 69 + 6 * text + id + list);
    EXPECT_EQ(Archived::SizeOf(Z_PanzerProfil{}), 21 + 2 * text + id);
    EXPECT_EQ(Archived::SizeOf(Z_Panzer{}), 45 + 3 * text + list);
    EXPECT_EQ(Archived::SizeOf(Z_KastenProfil{}), 33 + 2 * text + id);
    EXPECT_EQ(Archived::SizeOf(Z_EinsatzHoehen{}), 13 + text + id);
    EXPECT_EQ(Archived::SizeOf(Z_Kasten{}), 61 + 4 * text + 2 * list);
    EXPECT_EQ(Archived::SizeOf(Z_FuehrungsDaten{}), 38 + 20 * text + 15 * id);
    EXPECT_EQ(Archived::SizeOf(Z_AnschlussOben{}), 54 + 5 * text + 2 * id);
    EXPECT_EQ(Archived::SizeOf(Z_AnschlussUnten{}), 25 + 3 * text);
    EXPECT_EQ(Archived::SizeOf(Z_SystemZuordnung{}), 9 + id);
    EXPECT_EQ(Archived::SizeOf(Z_Zeiten{}), 17 + text);
    EXPECT_EQ(Archived::SizeOf(Z_Zusatzprofile{}), 5 + text + id);
    EXPECT_EQ(Archived::SizeOf(Z_VstTabellen{}), 89 + text + 10 * id);
}

TEST(SubObjects, ADeductionOutOfRangeCountsAsNone) {
    for (const auto &[stored, read] : {std::pair{-5.0, 0.0},
                                       {1'000'000.0, 0.0},
                                       {999'999.0, 999'999.0},
                                       {0.5, 0.5},
                                       {std::numeric_limits<double>::quiet_NaN(), 0.0}}) {
        Z_Sarvel_BedienSystem system;
        Z_Bedienung &bedienung = *system.GetBedienungListe().AddNew();
        bedienung.abzugsmassbedienseite = bedienung.abzugsmassteilungmitte = bedienung.abzugsmassendseite = stored;
        Z_DataContainer row{system.GetDataContainerDef()};
        system.ToDataContainer(row);
        Z_Sarvel_BedienSystem loaded;
        loaded.FromDataContainer(row);
        const Z_Bedienung &copy = *loaded.GetBedienungListe().pElement(0);
        for (const double abzug : {copy.abzugsmassbedienseite, copy.abzugsmassteilungmitte, copy.abzugsmassendseite})
            EXPECT_EQ(abzug, read) << stored;
    }
}

TEST(SubObjects, AnyOtherNumberThatIsNoneCountsAsDamaged) {
    for (const double none : {std::numeric_limits<double>::quiet_NaN(), -std::numeric_limits<double>::infinity()}) {
        Z_Sarvel_BedienSystem system;
        system.GetBedienungListe().AddNew()->maxbreite = none;
        system.datenblob.FromXBlob(system.datenblob.ToXBlob());
        EXPECT_THROW(system.GetBedienungListe(), Z_DamageError);
        Z_Sarvel_ProfileAllg profil;
        profil.GetVstTabellenListe().AddNew()->zeilen[9].bis = none;
        profil.datenblob.FromXBlob(profil.datenblob.ToXBlob());
        EXPECT_THROW(profil.GetZeitenListe(), Z_DamageError);
    }
}

TEST(BoFactory, MakesEmptyRecordsWithAnIdOfTheirOwn) {
    const auto first = Z_ZSarvelinBoFactory::Create<Z_Sarvel_KastenSystem>(),
               second = Z_ZSarvelinBoFactory::Create<Z_Sarvel_KastenSystem>();
    EXPECT_TRUE(first->GetZid().IsValid());
    EXPECT_NE(first->GetZid(), second->GetZid());
    second->SetZid(first->GetZid());
    EXPECT_TRUE(*first == *second);
}

TEST(BoFactory, NamesTheTablesInBothOrders) {
    QStringList registered, owned;
    for (const auto *def : Z_ZSarvelinBoFactory::GetTableDefs()) registered << def->GetTableName();
    for (const auto *def : Z_ZSarvelinBoFactory::GetOwnedTableDefs()) owned << def->GetTableName();
    ASSERT_EQ(registered.size(), 13);
    EXPECT_EQ(registered.front(), u"ZST_DBCONFIG"_s);
    EXPECT_EQ(registered.back(), u"ROLL_ROLLLADENLEISTENHOLZ"_s);
    EXPECT_EQ(registered.indexOf(u"ROLL_AUSFGRUPPE"_s) + 1, registered.indexOf(u"ROLL_AUSFPALETTE"_s));
    registered.swapItemsAt(3, 4);
    EXPECT_EQ(owned, registered);
}
