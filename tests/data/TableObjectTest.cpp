#include "tests/data/Farbe.h"

#include "host/data/Z_DBConfig.h"

#include <gtest/gtest.h>

namespace {

Z_Farbe Rot() {
    Z_Farbe farbe;
    farbe.SetZid(Z_ID{1});
    farbe.SetHersteller(Z_ID{7});
    farbe.SetKurzbez(u"ROT"_s);
    farbe.SetPreis(1.5);
    farbe.drucktext.SetText(u"DE"_s, u"Rot wie Glühwein"_s);
    farbe.GetTonListe().AddNew()->text = u"hell"_s;
    return farbe;
}

// As it comes from the database, with the time of its last change.
Z_Farbe Loaded(qint64 changedAt) {
    const Z_Farbe farbe = Rot();
    Z_DataContainer row{farbe.GetDataContainerDef()};
    farbe.ToDataContainer(row);
    row.GetValues()[1] = changedAt;
    Z_Farbe loaded;
    loaded.FromDataContainer(row);
    return loaded;
}

QStringList Keys(const Z_ExchangeItemClass &record) {
    QStringList keys;
    for (const auto &item : record.GetItems()) keys << item->GetName();
    return keys;
}

} // namespace

TEST(TableObject, SetEmptyKeepsOnlyWhatTheRecordIs) {
    Z_Farbe farbe = Loaded(1000);
    farbe.SetEmpty();
    EXPECT_EQ(farbe.GetZid(), Z_ID{1});
    EXPECT_EQ(farbe.GetModDate().toMSecsSinceEpoch(), 1000);
    Z_Farbe empty;
    empty.SetZid(Z_ID{1});
    EXPECT_TRUE(farbe == empty);
    EXPECT_TRUE(farbe.kurzbez.IsNull() && farbe.GetTonListe().IsEmpty());
}

TEST(TableObject, AssignmentCopiesWhatIsBeingEdited) {
    Z_Farbe source = Loaded(1000);
    source.GetTonListe().AddNew()->text = u"dunkel"_s;
    Z_Farbe copy = Loaded(2000);
    copy = source;
    EXPECT_TRUE(copy == source);
    EXPECT_EQ(copy.GetTonListe().Anzahl(), 2);
    EXPECT_EQ(copy.GetModDate().toMSecsSinceEpoch(), 2000);

    copy.GetTonListe().pElement(0)->text = u"anders"_s;
    EXPECT_EQ(source.GetTonListe().pElement(0)->text, u"hell"_s);
    const Z_Farbe &same = copy;
    copy = same;
    EXPECT_EQ(copy.GetTonListe().Anzahl(), 2);
}

TEST(TableObject, IgnoresTheRowOfAnotherTable) {
    Z_DBConfig foreign;
    foreign.SetZid(Z_ID{9});
    foreign.SetSchluessel(u"X"_s);
    Z_DataContainer row{foreign.GetDataContainerDef()};
    foreign.ToDataContainer(row);
    Z_Farbe farbe = Rot();
    farbe.FromDataContainer(row);
    EXPECT_TRUE(farbe == Rot());
}

TEST(TableObject, TravelsAsARecord) {
    Z_ExchangeItemClass record{u"farbe"_s};
    ASSERT_TRUE(Rot().ToExchangeItem(&record));
    EXPECT_EQ(record.GetVersionEntry(), 1);
    EXPECT_EQ(Keys(record),
              (QStringList{u"hersteller_id"_s, u"kurzbez"_s, u"aktiv"_s, u"preis"_s, u"drucktext"_s, u"datenblob"_s}));
    EXPECT_TRUE(record.GetItemValue(u"aktiv")->IsNull());

    Z_Farbe read;
    read.SetZid(Z_ID{1});
    ASSERT_TRUE(read.FillFromExchangeItem(&record));
    EXPECT_TRUE(read == Rot());
}

TEST(TableObject, ARecordChangesOnlyWhatItHasAValueFor) {
    Z_ExchangeItemClass record{u"farbe"_s};
    record.Add(u"kurzbez"_s, X_String{});
    record.Add(u"aktiv"_s, 1);
    Z_Farbe farbe = Rot();
    ASSERT_TRUE(farbe.FillFromExchangeItem(&record));

    Z_Farbe expected = Rot();
    expected.SetAktiv(1);
    EXPECT_TRUE(farbe == expected);
    record.Add(u"drucktext"_s, X_Blob{});
    ASSERT_TRUE(farbe.FillFromExchangeItem(&record));
    expected.drucktext.SetEmpty();
    EXPECT_TRUE(farbe == expected);

    Z_ExchangeItemClass other{u"farbe"_s};
    other.Add(u"aktiv"_s, u"ja"_s);
    EXPECT_THROW(farbe.FillFromExchangeItem(&other), Z_ReadError);

    Z_ExchangeItemSequence list{u"farben"_s};
    EXPECT_FALSE(farbe.FillFromExchangeItem(&list) || farbe.FillFromExchangeItem(nullptr));
    EXPECT_FALSE(farbe.ToExchangeItem(&list) || farbe.ToExchangeItem(nullptr));
    EXPECT_TRUE(farbe == expected);
}
