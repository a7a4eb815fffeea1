/*
 * Checks the upkeep of slats against a database: the clean-up that merges slats of the same short
 * name, deleting, the reference report, the listing, and the picture from the drawing service. The
 * fixture inserts slats and then systems that use them in two places; the tests call the use case
 * and read the objects back. The ids that Insert returns link the two, so a slat must be inserted
 * before its system. Some tests run the clean-up several times on the same data, since it must
 * also cope with what an earlier run left. The last test does without a database and works with
 * scripted answers.
 */
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"

#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "tests/frame/Neighbour.h"
#include "tests/usecases/UseCaseTest.h"

namespace {

class RollladenleistenHolzTest : public UseCaseTest<Z_Uc_RollladenleistenHolz> {
protected:
    // With hersteller 0 the slat belongs to no manufacturer, which is also the state in which the
    // clean-up leaves a slat it keeps.
    Z_ID InsertLeiste(const QString &kurzbez, qint64 hersteller, int aktiv = 1) {
        Z_Sarvel_RollladenleistenHolz leiste;
        leiste.SetKurzbez(kurzbez);
        leiste.SetHersteller(Z_ID{hersteller});
        leiste.SetAktiv(aktiv);
        return Insert(leiste);
    }
    // Uses the one slat as a rail of the guides and the other at the top.
    Z_ID InsertSystem(Z_ID rail, Z_ID top, Z_ID hersteller = {}) {
        Z_Sarvel_RollladenSystem system;
        system.SetHersteller(hersteller);
        system.SetKurzbez(u"R1"_s);
        system.GetFuehrungsDaten().aussenbereich.fuehrungsleiste.id = rail;
        system.GetAnschlussObenListe().AddNew()->abrollprofil.id = top;
        return Insert(system);
    }
    // Joins short name and manufacturer id, so a slat A without a manufacturer gives "A0". The
    // argument false lists inactive slats too; with true only active ones come.
    QStringList GetLeisten() {
        QStringList texts;
        const auto leisten = useCase.GetRollladenleistenHolzListeSorted(false);
        for (const auto &leiste : *leisten) texts << leiste.GetKurzbez() + leiste.GetHersteller().ToString();
        return texts;
    }

    Z_Uc_RollladenleistenHolz &useCase = *UseCase<Z_Uc_RollladenleistenHolz>();
};

} // namespace

// Of the slats A, the one of manufacturer 5 stays, loses its manufacturer and takes over the uses
// of the others. Upper and lower case differ, so "a" is a name of its own.
TEST_F(RollladenleistenHolzTest, CleanUpKeepsOneSlatAShortNameForAllSystems) {
    const Z_ID first = InsertLeiste(u"A"_s, 3), kept = InsertLeiste(u"A"_s, 5), third = InsertLeiste(u"A"_s, 4);
    const Z_ID other = InsertLeiste(u"a"_s, 3), free = InsertLeiste(u"B"_s, 0);
    const Z_ID system = InsertSystem(first, third), untouched = InsertSystem(kept, other);
    // Without any manufacturer it comes before the others, whatever the database makes of that.
    Insert(OfKurzbez<Z_Sarvel_RollladenleistenHolz>(u"A"_s));

    // Lets the step that rewrites the systems fail. The run must then leave no trace: all six
    // slats are still there and the kept one still has manufacturer 5.
    LetFail(u"UPDATE ON ROLL_ROLLLADENSYSTEM"_s);
    EXPECT_FALSE(useCase.UpgradeRollladenleistenHolz());
    EXPECT_EQ(Count<Z_Sarvel_RollladenleistenHolz>(), 6);
    EXPECT_EQ(useCase.Load(kept)->GetHersteller(), Z_ID{5});
    LetSucceed();

    // Both slats of this system stay, so the run has no reason to write it. The unchanged
    // modification date shows that it didn't.
    const auto before = database->LoadObject<Z_Sarvel_RollladenSystem>(untouched)->GetModDate();
    EXPECT_TRUE(useCase.UpgradeRollladenleistenHolz());
    EXPECT_EQ(GetLeisten(), (QStringList{u"a0"_s, u"A0"_s, u"B0"_s}));
    EXPECT_TRUE(useCase.Load(kept));
    EXPECT_TRUE(useCase.Load(free));
    const auto changed = database->LoadObject<Z_Sarvel_RollladenSystem>(system);
    // The rail pointed to first and the top to third; both must now lead to kept, or the system
    // would refer to deleted slats.
    EXPECT_EQ(changed->GetFuehrungsDaten().aussenbereich.fuehrungsleiste.id, kept);
    EXPECT_EQ(changed->GetAnschlussObenListe().pElement(0)->abrollprofil.id, kept);
    EXPECT_EQ(database->LoadObject<Z_Sarvel_RollladenSystem>(untouched)->GetModDate(), before);

    // Also those that nobody owns any more.
    InsertLeiste(u"B"_s, 0);
    EXPECT_TRUE(useCase.UpgradeRollladenleistenHolz());
    EXPECT_EQ(Count<Z_Sarvel_RollladenleistenHolz>(), 3);
}

// As long as one system can't be read or written, it might still refer to a duplicate, so the
// duplicate has to stay. The run still succeeds and moves the uses that it can.
TEST_F(RollladenleistenHolzTest, CleanUpDeletesNothingThatADamagedSystemMayUse) {
    const Z_ID replaced = InsertLeiste(u"A"_s, 3), kept = InsertLeiste(u"A"_s, 5), system = InsertSystem(replaced, kept);
    const auto getRail = [&] {
        return database->LoadObject<Z_Sarvel_RollladenSystem>(system)->GetFuehrungsDaten().aussenbereich.fuehrungsleiste.id;
    };
    Z_Sarvel_RollladenSystem damaged;
    // A single byte of value 1 takes the place of the stored data, which makes them unreadable.
    damaged.datenblob.FromXBlob(QByteArray{1, '\1'});
    const Z_ID unreadable = Insert(damaged);
    // Its rails can be read, but it can't be stored.
    const Z_ID withoutText = InsertSystem(replaced, replaced);
    // Goes past the model with SQL and changes this one row. It is an ASSERT because without the
    // damage the second round below would test nothing.
    ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(
        uR"(UPDATE "dbo"."ROLL_ROLLLADENSYSTEM" SET S04_DRUCKTEXT=S04_DATENBLOB WHERE S04_ID=%1)"_s.arg(withoutText.ToString())));

    // Each round deletes its damaged system at the end: the first runs with both, the second with
    // withoutText alone. Either one must be enough to keep the duplicate.
    for (const Z_ID id : {unreadable, withoutText}) {
        EXPECT_TRUE(useCase.UpgradeRollladenleistenHolz());
        EXPECT_EQ(getRail(), kept);
        EXPECT_TRUE(useCase.Load(replaced));
        Z_Sarvel_RollladenSystem gone;
        gone.SetZid(id);
        ASSERT_TRUE(database->Delete(gone));
    }
    // With both gone, the same call finishes the work: the duplicate is deleted and the kept slat
    // loses its manufacturer.
    EXPECT_TRUE(useCase.UpgradeRollladenleistenHolz());
    EXPECT_EQ(getRail(), kept);
    EXPECT_FALSE(useCase.Load(replaced));
    EXPECT_EQ(useCase.Load(kept)->GetHersteller(), Z_ID{});
}

TEST_F(RollladenleistenHolzTest, ASlatThatNoLongerCountsAtItsPlaceKeepsNone) {
    const Z_ID leiste = InsertLeiste(u"L"_s, 0);
    auto system = database->LoadObject<Z_Sarvel_RollladenSystem>(InsertSystem(leiste, leiste));
    // The ids stay set at both places, but with materialbezug 2 neither counts as a use, so the
    // delete goes through.
    system->GetFuehrungsDaten().materialbezug = 2;
    system->GetAnschlussObenListe().pElement(0)->materialbezug = 2;
    ASSERT_TRUE(database->Update(*system));
    EXPECT_TRUE(useCase.Delete(leiste));
}

TEST_F(RollladenleistenHolzTest, AUsedSlatStays) {
    const Z_ID used = InsertLeiste(u"L2"_s, 0), unused = InsertLeiste(u"L1"_s, 0, 0);
    // Two manufacturers call their systems the same.
    for (const QString &kurzbez : {u"H1"_s, u"H2"_s}) {
        Z_Sarvell_Hersteller hersteller;
        hersteller.SetKurzbez(kurzbez);
        // H1 uses the slat at both places and H2 only as a rail, hence two entries for H1 and one
        // for H2 in the report. Only the manufacturer tells the two systems R1 apart.
        InsertSystem(used, kurzbez == u"H1" ? used : Z_ID{}, Insert(hersteller));
    }
    ReferenzReport report;
    useCase.AddTo(report, *useCase.Load(used));
    useCase.CheckReferenzen({}, report);
    EXPECT_EQ(report.GetReport().ToPlainText().trimmed(),
              Translated(u"ROLL_ROLLLADENLEISTE_HOLZ: L2\n"
                         "ROLL_FUEHRUNGSDATEN\n"
                         "ROLL_HERSTELLER: H1 / ROLL_ROLLLADENSYSTEM: R1 / ROLL_AUSSENBEREICH/ROLL_FUEHRUNGSLEISTE\n"
                         "ROLL_ANSCHLUESSE_OBEN\n"
                         "ROLL_HERSTELLER: H1 / ROLL_ROLLLADENSYSTEM: R1 / ROLL_KURZBEZEICHNUNG:  / ROLL_ABROLLPROFIL\n"
                         "ROLL_FUEHRUNGSDATEN\n"
                         "ROLL_HERSTELLER: H2 / ROLL_ROLLLADENSYSTEM: R1 / ROLL_AUSSENBEREICH/ROLL_FUEHRUNGSLEISTE"_s));
    EXPECT_FALSE(useCase.Delete(used));
    // The slat unused was inserted with aktiv 0, so one of the two is listed. This has to come
    // before the delete, or the count would be 1 anyway.
    EXPECT_EQ(useCase.GetRollladenleistenHolzListeSorted(true)->Anzahl(), 1);
    EXPECT_TRUE(useCase.Delete(unused));
    // A slat that is already gone counts as not deleted.
    EXPECT_FALSE(useCase.Delete(unused));
}

TEST_F(RollladenleistenHolzTest, ShortNamesAreUniqueAmongAllManufacturers) {
    InsertLeiste(u"L1"_s, 3);
    auto &model = *useCase.GetModel();
    model.New();
    // The new object has been given no manufacturer and the stored L1 has 3, yet the name is
    // taken.
    EXPECT_TRUE(model.ExistsKurzbez(u"L1"_s));
    model.GetObject().SetKurzbez(u"L0"_s);
    ASSERT_TRUE(model.Create());
    Z_ListItemList rows;
    model.FillRollladenleistenHolzListItems(rows);
    // L0 was created last but comes first: the rows are ordered by short name.
    EXPECT_EQ(TextsOf(rows, 3), Translated({u"L0||ZST_JA"_s, u"L1||ZST_JA"_s}));
}

// The drawing service is a neighbour.
TEST_F(NeighbourTest, ASlatsDrawingComesAsAPicture) {
    const Z_Uc_RollladenleistenHolz useCase{nullptr};
    X_Blob bild{QByteArray{"before"}};
    // Three failures follow: the service isn't registered, it gives no answer, and its answer has
    // no OutputData. Each returns false and must leave the blob as it was.
    EXPECT_FALSE(useCase.GetSkizzeEmf(u"P"_s, u"PQ-2448"_s, bild));
    Register(u"PLANIXSRV"_s);
    EXPECT_FALSE(useCase.GetSkizzeEmf(u"P"_s, u"PQ-2448"_s, bild));
    WillAnswer(u"CadGetDrwEmf_XML7X"_s);
    EXPECT_FALSE(useCase.GetSkizzeEmf(u"P"_s, u"PQ-2448"_s, bild));
    EXPECT_EQ(bild.Get(), "before");
    // Drops the requests of the failed attempts, so that the comparison at the end sees just the
    // last one.
    TakeRequests();

    WillAnswer(u"CadGetDrwEmf_XML7X"_s).Add(u"OutputData"_s, QByteArray{"picture"});
    EXPECT_TRUE(useCase.GetSkizzeEmf(u"P"_s, u"PQ-2448"_s, bild));
    EXPECT_EQ(bild.Get(), "picture");
    EXPECT_EQ(TakeRequests(), QStringList{u"CadGetDrwEmf_XML7X IParams(Version=1, MolrixDT=P, DrwKey=PQ-2448, LayerMode=-, "
                                          "LayerList(), ViewW=100, ViewH=100, ViewDpi=120, ViewBound=2)"_s});
}
