/*
 * Creates whole example manufacturers and checks them by counting the records of the tables and
 * following the references between them. The counts come in the order of ForEachTable, on which
 * the comparisons rely. A second manufacturer must double every count but that of the shared
 * slats, and a creation that fails must leave the counts as they were.
 */
#include "tests/usecases/BeispielTest.h"

#include "Sarvelin/usecases/Z_Uc_Profile.h"

TEST_F(BeispielTest, AManufacturerHasEverythingAndSharesTheSlats) {
    const Z_ID first = CreateBeispiel();
    ASSERT_TRUE(first.IsValid());
    const QList<int> counts = CountAll();
    EXPECT_FALSE(counts.contains(0));
    EXPECT_EQ(counts.last(), 3);
    EXPECT_EQ(FindWrongReferences(), QStringList{});
    // Without a formula the entry could not be edited, for the end bar's can't be entered.
    const auto systeme = database->LoadObjects(Z_Sarvel_PanzerSystem{});
    for (Z_Sarvel_PanzerSystem &system : *systeme)
        for (const Z_PanzerProfil &profil : system.GetPanzerListe().pElement(0)->panzerprofilliste)
            EXPECT_NE(profil.formel, QString{}) << profil.kurzbez.toStdString();

    const Z_ID second = CreateBeispiel(u"ZWEITWERK"_s);
    ASSERT_TRUE(second.IsValid());
    QList<int> doubled;
    ForEachTable([&](const auto &, Reference::Target target) {
        // Until the value is appended, the size of doubled is the index of the current table in
        // counts.
        doubled << counts[doubled.size()] * (target == Reference::RollladenleistenHolz ? 1 : 2);
    });
    EXPECT_EQ(CountAll(), doubled);
    EXPECT_EQ(FindWrongReferences(), QStringList{});
}

TEST_F(BeispielTest, EveryProfileHasItsVariants) {
    ASSERT_TRUE(CreateBeispiel().IsValid());
    const auto profile = database->LoadObjects(Z_Sarvel_ProfileAllg{});
    for (const Z_Sarvel_ProfileAllg &profil : *profile) {
        const bool hasColours = profil.GetFarbkennzeichen() != 0;
        EXPECT_EQ(UseCase<Z_Uc_Profile>()->GetProfilAusfuehrungListe(profil.GetZid())->Anzahl(), hasColours ? 4 : 1)
            << profil.GetKurzbez().toStdString();
    }
}

TEST_F(BeispielTest, AFailureLeavesNothing) {
    const QList<int> before = CountAll();
    // One refused system is enough to fail the creation, and whatever was stored by then must be
    // undone.
    LetFail(u"INSERT ON ROLL_ROLLLADENSYSTEM WHEN NEW.S04_KURZBEZEICHNUNG='HOLZFENSTER'"_s);
    EXPECT_FALSE(CreateBeispiel().IsValid());
    EXPECT_EQ(CountAll(), before);
    LetSucceed();
    EXPECT_TRUE(CreateBeispiel().IsValid());
}
