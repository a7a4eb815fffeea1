/*
 * Tests profiles together with their variants, the rows that join a profile to an entry of a
 * variant table and carry a price. Creating a profile picks entries by its kind and colour code,
 * and creating or deleting an entry changes the profiles that take it. Either happens completely
 * or not at all, which LetFail checks by breaking one statement on the way. Edits go through the
 * model, where they stay in memory until Update, and results are read back through the use cases.
 * References from other records, often stored directly with Insert, decide whether a profile may
 * be deleted.
 */
#include "Sarvelin/usecases/Z_Uc_Profile.h"

#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"
#include "tests/usecases/UseCaseTest.h"

namespace {

// A manufacturer with its colour-neutral entries, and two ordinary ones in each variant table that has any.
class ProfileTest : public UseCaseTest<Z_Uc_Profile, Z_Uc_Ausfuehrungstabellen, Z_Uc_Ausfuehrungspaletten, Z_Uc_Rabattgruppen,
                                       Z_Uc_RollladenleistenHolz> {
protected:
    ProfileTest() {
        // The palette comes first, because the neutral entries are made with the id it returns.
        EXPECT_TRUE(UseCase<Z_Uc_Ausfuehrungspaletten>()->CreateFarbneutralePalette(hersteller, palette));
        EXPECT_TRUE(tabellen.CreateFarbneutraleAusfTabellen(hersteller, palette));
        // 0012 is created before 0003, so that a list in the order of the numbers cannot come
        // about by chance. Table 5 gets no ordinary entries and is left with its neutral one.
        for (int kennung = 0; kennung <= 4; ++kennung)
            for (const QString &nr : {u"0012"_s, u"0003"_s}) CreateEintrag(kennung, nr);
        model.SetHersteller(hersteller);
        tabellen.GetModel()->SetHersteller(hersteller);
    }

    Z_ID CreateEintrag(int kennung, const QString &ausfnr) {
        Z_ID id;
        EXPECT_TRUE(tabellen.Create(Z_Uc_Ausfuehrungstabellen::Key(hersteller, kennung, ausfnr), id));
        return id;
    }
    // Goes through the use case, which also makes the variants; a profile stored with Insert has
    // none.
    Z_ID CreateProfil(const QString &kurzbez, int profilart, int farbkennzeichen = 0) {
        Z_Sarvel_ProfileAllg profil = Z_Uc_Profile::Key(kurzbez, profilart, hersteller);
        profil.SetFarbkennzeichen(farbkennzeichen);
        Z_ID id;
        EXPECT_TRUE(useCase.Create(profil, id));
        return id;
    }
    // Table and number of each variant.
    QStringList GetAusfuehrungen(Z_ID profil) {
        QStringList texts;
        const auto ausfuehrungen = useCase.GetProfilAusfuehrungListe(profil);
        // A variant holds the id of its entry, so the entry is loaded for its name, such as
        // 1/0003: table 1, number 0003.
        for (const auto &ausfuehrung : *ausfuehrungen) texts << tabellen.Load(ausfuehrung.GetAusfuehrung())->GetName();
        return texts;
    }
    // The prices follow the order of the list, which is by number: {10, 20} gives 10 to 0003 and
    // 20 to 0012. There may be fewer prices than variants, not more.
    void SetPreise(Z_ID profil, std::initializer_list<double> preise) {
        const auto ausfuehrungen = useCase.GetProfilAusfuehrungListe(profil);
        int index = 0;
        for (const double preis : preise) ausfuehrungen->GetAt(index++)->SetPreis(preis);
        ASSERT_TRUE(useCase.UpdateProfilAusfuehrungen(*ausfuehrungen));
    }
    QList<double> GetPreise(Z_ID profil) {
        QList<double> preise;
        const auto ausfuehrungen = useCase.GetProfilAusfuehrungListe(profil);
        for (const auto &ausfuehrung : *ausfuehrungen) preise << ausfuehrung.GetPreis();
        return preise;
    }

    const Z_ID hersteller{7};
    Z_ID palette;
    Z_Uc_Ausfuehrungstabellen &tabellen = *UseCase<Z_Uc_Ausfuehrungstabellen>();
    Z_Uc_Profile &useCase = *UseCase<Z_Uc_Profile>();
    Z_Pac_Model_Profile &model = *useCase.GetModel();
};

} // namespace

TEST_F(ProfileTest, ANewProfileTakesTheEntriesOfItsKindAndColourCode) {
    // The kind picks the table: 1 takes 0, 2 takes 1, 4 takes 4, 5 takes 5, while 3 takes table 3
    // with colour code 4 and table 2 with 0 or 3. Code 0 means the neutral entry 0000, another
    // code the ordinary ones. Table 0 has no neutral entry, so kind 1 gets the ordinary ones for
    // code 0 as well; table 5 has nothing else, so kind 5 gets it for code 3 too. Kinds 0 and 6
    // have no variants.
    const struct {
        int profilart, farbkennzeichen;
        QStringList ausfuehrungen;
    } cases[]{{1, 1, {u"0/0003"_s, u"0/0012"_s}},
              {1, 0, {u"0/0003"_s, u"0/0012"_s}},
              {2, 0, {u"1/0000"_s}},
              {2, 2, {u"1/0003"_s, u"1/0012"_s}},
              {2, 5, {u"1/0003"_s, u"1/0012"_s}},
              {3, 0, {u"2/0000"_s}},
              {3, 3, {u"2/0003"_s, u"2/0012"_s}},
              {3, 4, {u"3/0003"_s, u"3/0012"_s}},
              {4, 0, {u"4/0000"_s}},
              {4, 5, {u"4/0003"_s, u"4/0012"_s}},
              {5, 0, {u"5/0000"_s}},
              {5, 3, {u"5/0000"_s}},
              {0, 0, {}},
              {6, 1, {}}};
    for (const auto &[profilart, farbkennzeichen, ausfuehrungen] : cases)
        EXPECT_EQ(GetAusfuehrungen(CreateProfil(u"P"_s, profilart, farbkennzeichen)), ausfuehrungen)
            << "kind " << profilart << ", colour code " << farbkennzeichen;
}

TEST_F(ProfileTest, AProfileIsStoredWithItsVariantsOrNotAtAll) {
    LetFail(u"INSERT ON ROLL_PROFILEAUSFUEHRUNG"_s);
    Z_ID id;
    EXPECT_FALSE(useCase.Create(Z_Uc_Profile::Key(u"K1"_s, 2, hersteller), id));
    EXPECT_FALSE(useCase.Load(id));
    LetSucceed();

    // One variant goes while the editor is open: the other changes wait with it.
    id = CreateProfil(u"K1"_s, 2, 2);
    SetPreise(id, {10, 20});
    ASSERT_TRUE(model.Load(id));
    model.GetObject().SetBezeichnung(u"neu"_s);
    for (auto &ausfuehrung : *model.GetAusfuehrungen().GetListe()) ausfuehrung.SetPreis(99);
    // Breaks the second variant alone, so the name and the price of the first may have been
    // written by then and must be undone.
    LetFail(u"UPDATE ON ROLL_PROFILEAUSFUEHRUNG WHEN NEW.P02_AUSFUEHRUNG=%1"_s.arg(
        tabellen.LoadID(Z_Uc_Ausfuehrungstabellen::Key(hersteller, 1, u"0012"_s)).ToInt64()));
    EXPECT_FALSE(model.Update());
    EXPECT_EQ(useCase.Load(id)->GetBezeichnung(), QString{});
    EXPECT_EQ(GetPreise(id), (QList<double>{10, 20}));
    LetSucceed();
    // The failed attempt has left the typed values in the model, so the same call can simply be
    // repeated.
    EXPECT_TRUE(model.Update());
    EXPECT_EQ(useCase.Load(id)->GetBezeichnung(), u"neu"_s);
    EXPECT_EQ(GetPreise(id), (QList<double>{99, 99}));

    // What somebody else has deleted meanwhile holds nothing up.
    for (auto &ausfuehrung : *model.GetAusfuehrungen().GetListe()) ausfuehrung.SetPreis(50);
    ASSERT_TRUE(tabellen.Delete(tabellen.LoadID(Z_Uc_Ausfuehrungstabellen::Key(hersteller, 1, u"0003"_s))));
    // The variant of 0003 went with its entry. Its price of 50 has nowhere to go, but 0012 still
    // gets its own.
    EXPECT_TRUE(model.Update());
    EXPECT_EQ(GetPreise(id), QList<double>{50});
}

TEST_F(ProfileTest, NewEntriesJoinTheProfilesThatTakeThem) {
    // Colour code 4 makes the first take table 3, code 0 gives the second the neutral entry of
    // table 2; so the new 0007 in table 3 concerns the first alone.
    const Z_ID bunt = CreateProfil(u"bunt"_s, 3, 4), neutral = CreateProfil(u"neutral"_s, 3, 0);
    const Z_ID neu = CreateEintrag(3, u"0007"_s);
    EXPECT_EQ(GetAusfuehrungen(bunt), (QStringList{u"3/0003"_s, u"3/0007"_s, u"3/0012"_s}));
    EXPECT_EQ(GetAusfuehrungen(neutral), QStringList{u"2/0000"_s});

    // No profile has an entry twice.
    EXPECT_TRUE(tabellen.CreateProfilAusfuehrungen(hersteller, neu, 3));
    EXPECT_EQ(GetAusfuehrungen(bunt).size(), 3);
    EXPECT_FALSE(tabellen.CreateProfilAusfuehrungen(hersteller, neu, 5));

    LetFail(u"INSERT ON ROLL_PROFILEAUSFUEHRUNG"_s);
    Z_ID id;
    // The entry would have to join a profile and cannot, so it must not stay behind without its
    // variants.
    EXPECT_FALSE(tabellen.Create(Z_Uc_Ausfuehrungstabellen::Key(hersteller, 3, u"0099"_s), id));
    EXPECT_FALSE(tabellen.Load(Z_Uc_Ausfuehrungstabellen::Key(hersteller, 3, u"0099"_s)));
    LetSucceed();

    LetFail(u"DELETE ON ROLL_AUSFTABELLE"_s);
    EXPECT_FALSE(tabellen.Delete(neu));
    EXPECT_EQ(GetAusfuehrungen(bunt).size(), 3);
    LetSucceed();
    EXPECT_TRUE(tabellen.Delete(neu));
    EXPECT_EQ(GetAusfuehrungen(bunt), (QStringList{u"3/0003"_s, u"3/0012"_s}));
    EXPECT_FALSE(useCase.GetProfilAusfuehrung(bunt, neu));
}

TEST_F(ProfileTest, AnotherColourCodeRenewsTheVariantsAtOnceAndLosesNothingElse) {
    const Z_ID id = CreateProfil(u"K1"_s, 2, 2);
    SetPreise(id, {10, 20});
    ASSERT_TRUE(model.Load(id));
    model.GetObject().SetBezeichnung(u"in Arbeit"_s);
    model.GetZeiten().Create()->formel = u"E"_s;
    model.GetZeiten().Accept();

    // The screen has written the new code already.
    model.GetObject().SetFarbkennzeichen(0);
    LetFail(u"INSERT ON ROLL_PROFILEAUSFUEHRUNG"_s);
    // Failing must put the object back to the stored code 2, although it holds 0 already, and keep
    // the old variants with their prices.
    EXPECT_FALSE(model.ChangeFarbkennzeichen(0));
    EXPECT_EQ(model.GetObject().GetFarbkennzeichen(), 2);
    EXPECT_EQ(useCase.Load(id)->GetFarbkennzeichen(), 2);
    EXPECT_EQ(GetPreise(id), (QList<double>{10, 20}));
    LetSucceed();

    // Stores the new code and variants and nothing else: the typed name and the new time stay in
    // the model until the Update below.
    EXPECT_TRUE(model.ChangeFarbkennzeichen(0));
    EXPECT_EQ(GetAusfuehrungen(id), QStringList{u"1/0000"_s});
    EXPECT_EQ(model.GetAusfuehrungen().GetListe()->Anzahl(), 1);
    const auto stored = useCase.Load(id);
    EXPECT_EQ(stored->GetFarbkennzeichen(), 0);
    EXPECT_EQ(stored->GetBezeichnung(), QString{});
    EXPECT_TRUE(stored->GetZeitenListe().IsEmpty());

    EXPECT_TRUE(model.Update());
    EXPECT_EQ(useCase.Load(id)->GetBezeichnung(), u"in Arbeit"_s);
    EXPECT_EQ(useCase.Load(id)->GetZeitenListe().Anzahl(), 1);
}

TEST_F(ProfileTest, TheReportNamesEveryPlaceThatUsesAProfile) {
    const Z_ID id = CreateProfil(u"P7"_s, 5);

    for (const QString &name : {u"R1"_s, u"R2"_s}) {
        Z_Sarvel_RollladenSystem rollladen;
        rollladen.SetHersteller(hersteller);
        rollladen.SetKurzbez(name);
        // Two places in each of two systems: the report names both for R1 and then repeats the two
        // headings for R2.
        rollladen.GetFuehrungsDaten().pfostenbereich.links.aufsatzleiste.id = id;
        auto &anschluss = *rollladen.GetAnschlussObenListe().AddNew();
        anschluss.kurzbez = u"A1"_s;
        anschluss.flatterleiste.id = id;
        Insert(rollladen);
    }
    Z_Sarvel_BedienSystem bedien;
    bedien.SetHersteller(hersteller);
    bedien.SetKurzbez(u"B1"_s);
    auto &bedienung = *bedien.GetBedienungListe().AddNew();
    bedienung.kurzbez = u"Gurt"_s;
    bedienung.kastenprofil = id;
    Insert(bedien);
    Z_Sarvel_PanzerSystem panzersystem;
    panzersystem.SetHersteller(hersteller);
    panzersystem.SetKurzbez(u"S2"_s);
    auto &panzer = *panzersystem.GetPanzerListe().AddNew();
    panzer.kurzbez = u"M52"_s;
    auto &panzerprofil = *panzer.panzerprofilliste.AddNew();
    panzerprofil.profil = id;
    // This use has no text, so its line in the report ends after the colon; the box below has use
    // 1, which has one.
    panzerprofil.verwendung = 7;
    Insert(panzersystem);
    Z_Sarvel_KastenSystem kastensystem;
    kastensystem.SetHersteller(hersteller);
    kastensystem.SetKurzbez(u"S3"_s);
    auto &kasten = *kastensystem.GetKastenListe().AddNew();
    kasten.kurzbez = u"K165"_s;
    auto &kastenprofil = *kasten.kastenprofilliste.AddNew();
    kastenprofil.profil = id;
    kastenprofil.verwendung = 1;
    Insert(kastensystem);
    Z_Sarvel_ProfileAllg andere = Z_Uc_Profile::Key(u"P8"_s, 2, hersteller);
    andere.GetZusatzprofileListe().AddNew()->zusatzprofil = id;
    auto &tabelle = *andere.GetVstTabellenListe().AddNew();
    tabelle.nr = 3;
    // Two rows of one table refer to the profile, and the report names the table once for each.
    tabelle.zeilen[0].verstaerkung = tabelle.zeilen[9].verstaerkung = id;
    Insert(andere);
    // Another manufacturer's does not count.
    andere.SetHersteller(Z_ID{8});
    Insert(andere);

    ReferenzReport report;
    useCase.AddTo(report, *useCase.Load(id));
    useCase.CheckReferenzen(hersteller, report);
    // The lines that one system adds: heading and place, twice. The texts are keys here and get
    // translated together at the end.
    const auto place = [](const QString &name) {
        return QStringList{
            u"ROLL_FUEHRUNGSDATEN"_s, u"ROLL_ROLLLADENSYSTEM: %1 / ROLL_PFOSTENBEREICH/ROLL_AUFSATZLEISTE/LINKS"_s.arg(name),
            u"ROLL_ANSCHLUESSE_OBEN"_s, u"ROLL_ROLLLADENSYSTEM: %1 / ROLL_KURZBEZEICHNUNG: A1 / ROLL_FLATTERLEISTE"_s.arg(name)};
    };
    QStringList expected{u"ROLL_VERSTAERKUNGSPROFIL: P7"_s};
    // clang-format off
    expected << place(u"R1"_s) << place(u"R2"_s) << u""_s
             << u"ROLL_PROFIL_WELLE"_s << u"ROLL_BEDIENSYSTEM: B1 / ROLL_BEDIENUNG: Gurt"_s << u""_s
             << u"ROLL_PANZERPROFIL"_s << u"ROLL_PANZERSYSTEM: S2 / ROLL_PANZER: M52 / ZST_VERWENDUNG: "_s << u""_s
             << u"ROLL_KASTENPROFIL"_s
             << u"ROLL_KASTENSYSTEM: S3 / ROLL_KASTEN: K165 / ZST_VERWENDUNG: ROLL_KASTENPROFIL_VW_NURWELLENTEILUNG"_s << u""_s
             << u"ROLL_ZUSATZPROFIL_ZUM_PROFIL"_s << u"ROLL_KASTENPROFIL: P8"_s
             << u"ROLL_VERSTAERKUNGSTABELLE_ZUM_PROFIL"_s << u"ROLL_KASTENPROFIL: P8 / ROLL_VERSTTABELLENNR: 3"_s
             << u"ROLL_KASTENPROFIL: P8 / ROLL_VERSTTABELLENNR: 3"_s;
    // clang-format on
    EXPECT_EQ(report.GetReport().ToPlainText().trimmed(), Translated(expected.join(u'\n')));

    EXPECT_FALSE(useCase.Delete(id));
    EXPECT_TRUE(useCase.Load(id));
}

TEST_F(ProfileTest, OfManyThoseGoThatNothingRefersToAndOneReportNamesTheOthers) {
    Z_Zid_Array ids;
    for (const QString &kurzbez : {u"Z1"_s, u"Z2"_s, u"Z3"_s, u"Z4"_s}) ids << CreateProfil(kurzbez, 4, 5);
    Z_Sarvel_ProfileAllg owner = Z_Uc_Profile::Key(u"P8"_s, 2, hersteller);
    for (const Z_ID used : {ids[1], ids[3]}) owner.GetZusatzprofileListe().AddNew()->zusatzprofil = used;
    Insert(owner);
    // False because two stay, although the two unused ones are deleted.
    EXPECT_FALSE(useCase.Delete(ids));
    for (int i = 0; i < 4; ++i) EXPECT_EQ(bool(useCase.Load(ids[i])), i % 2 == 1) << i;
    EXPECT_EQ(Count<Z_Sarvel_ProfileAusfuehrung>(), 4);
    ASSERT_EQ(user.GetMessages().size(), 1);
    EXPECT_EQ(user.GetMessages()[0], EvaluateString(ZGetText(u"ROLL_REFERENZEN_MEHRERE"_s), u"2"_s));
}

TEST_F(ProfileTest, OfManyNoneGoesWhenOneCantBeDeleted) {
    Z_Zid_Array ids;
    for (const QString &kurzbez : {u"Z1"_s, u"Z2"_s, u"Z3"_s}) ids << CreateProfil(kurzbez, 4, 5);
    const int variants = Count<Z_Sarvel_ProfileAusfuehrung>();
    // Fails at the middle one of three, so that another profile may have gone already and has to
    // come back with its variants.
    LetFail(u"DELETE ON ROLL_PROFILEALLG WHEN OLD.P01_ID=%1"_s.arg(ids[1].ToInt64()));
    EXPECT_FALSE(useCase.Delete(ids));
    EXPECT_EQ(Count<Z_Sarvel_ProfileAllg>(), 3);
    EXPECT_EQ(Count<Z_Sarvel_ProfileAusfuehrung>(), variants);
}

TEST_F(ProfileTest, DamagedProfilesCanBeDeleted) {
    const auto insertDamaged = [&](const QString &kurzbez) {
        Z_Sarvel_ProfileAllg damaged = Z_Uc_Profile::Key(kurzbez, 4, hersteller);
        damaged.datenblob.FromXBlob(QByteArray{"\1\0\0\0\1\1\1", 7});
        return Insert(damaged);
    };
    EXPECT_TRUE(useCase.Delete(insertDamaged(u"P9"_s)));
    // Of two neither can go alone: the other may use it.
    const Z_Zid_Array both{insertDamaged(u"P8"_s), insertDamaged(u"P9"_s)};
    // A damaged profile that stays might refer to the one to be deleted, so the search for
    // references cannot be completed. Deleted together, neither has to be searched.
    EXPECT_THROW(useCase.Delete(both[0]), Z_DamageError);
    EXPECT_TRUE(useCase.Delete(both));
    EXPECT_EQ(Count<Z_Sarvel_ProfileAllg>(), 0);
}

TEST_F(ProfileTest, DeletesAnUnusedProfileWithItsVariants) {
    const Z_ID id = CreateProfil(u"P7"_s, 4, 5);
    Z_Sarvel_ProfileAusfuehrung ausfuehrungen;
    ausfuehrungen.SetProfil(id);

    // Nobody can tell whether a damaged system uses it.
    Z_Sarvel_KastenSystem kastensystem;
    kastensystem.SetHersteller(hersteller);
    kastensystem.datenblob.FromXBlob(X_Blob{QByteArray{"\1\0\0\0\1\7\0\0\0", 9}});
    const Z_ID damaged = Insert(kastensystem);
    EXPECT_THROW(useCase.Delete(id), Z_DamageError);
    EXPECT_TRUE(useCase.Load(id));
    // Insert worked on a copy, so the id it gave has to be set here before the record can be
    // deleted.
    kastensystem.SetZid(damaged);
    ASSERT_TRUE(database->Delete(kastensystem));

    LetFail(u"DELETE ON ROLL_PROFILEALLG"_s);
    EXPECT_FALSE(useCase.Delete(id));
    EXPECT_EQ(Count(ausfuehrungen), 2);
    LetSucceed();
    EXPECT_TRUE(useCase.Delete(id));
    EXPECT_FALSE(useCase.Load(id));
    EXPECT_EQ(Count(ausfuehrungen), 0);
    EXPECT_FALSE(useCase.Delete(id));
}

TEST_F(ProfileTest, ConvertsThePricesOfAllProfilesOrOfNone) {
    const Z_ID first = CreateProfil(u"P1"_s, 2, 2), second = CreateProfil(u"P2"_s, 2, 2);
    // Results are rounded to two decimals: 1.005 times 1.1 is 1.1055 and becomes 1.11, 3.33 times
    // 1.1 is 3.663 and becomes 3.66.
    SetPreise(first, {10, 1.005});
    SetPreise(second, {3.33, 0});
    // A variant without its entry keeps its price.
    Z_Sarvel_ProfileAusfuehrung lost;
    lost.SetProfil(first);
    // No entry belongs to this id. GetPreise does not show such a variant, hence the separate look
    // at lostId below.
    lost.SetAusfuehrung(Z_ID{1});
    lost.SetPreis(5);
    const Z_ID lostId = Insert(lost);

    LetFail(u"UPDATE ON ROLL_PROFILEAUSFUEHRUNG WHEN NEW.P02_PROFIL=%1"_s.arg(second.ToInt64()));
    EXPECT_FALSE(model.ConvertPreise({first, second}, 1.1));
    EXPECT_EQ(GetPreise(first), (QList<double>{10, 1.005}));
    LetSucceed();

    // Cancelled while it waits for somebody else who writes.
    std::optional<Z_Transaction> other{std::in_place, *database};
    Z_ThreadProgressDlg::SetShow([&](const QString &, Z_WorkerThread &worker, const auto &) {
        // Abort comes before the release. The other way round the worker could write before it
        // hears of the abort.
        worker.Abort();
        other.reset();
    });
    EXPECT_FALSE(model.ConvertPreise({first, second}, 1.1));
    // The handler refers to variables of this test but is set for the whole class, so it has to be
    // removed again.
    Z_ThreadProgressDlg::SetShow({});
    EXPECT_EQ(GetPreise(first), (QList<double>{10, 1.005}));

    EXPECT_TRUE(model.ConvertPreise({first, second}, 1.1));
    EXPECT_EQ(GetPreise(first), (QList<double>{11, 1.11}));
    EXPECT_EQ(GetPreise(second), (QList<double>{3.66, 0}));
    EXPECT_EQ(useCase.GetProfilAusfuehrung(lostId)->GetPreis(), 5);
}

TEST_F(ProfileTest, ListsAndFindsProfilesByKindAndManufacturer) {
    Z_Sarvel_ProfileAllg profil = Z_Uc_Profile::Key(u"B"_s, 4, hersteller);
    profil.SetBezeichnung(u"Bürste"_s);
    profil.SetMengeneinheit(1);
    profil.SetAktiv(1);
    const Z_ID id = Insert(profil);
    profil.SetKurzbez(u"A"_s);
    profil.SetAktiv(0);
    Insert(profil);
    profil.SetHersteller(Z_ID{8});
    Insert(profil);
    CreateProfil(u"B"_s, 2);
    Z_Sarvel_RollladenleistenHolz leiste;
    leiste.SetKurzbez(u"L1"_s);
    leiste.SetAktiv(1);
    Insert(leiste);

    // Finds the A of both manufacturers, as this list is not limited to one.
    EXPECT_EQ(useCase.GetProfilListe(4, u"A"_s)->Anzahl(), 2);
    EXPECT_EQ(useCase.GetProfilID(u"B"_s, 4, hersteller), id);
    model.SetProfilArtFromKnoten(16);
    model.SetProfilArtFromKnoten(18);
    Z_ListItemList rows, chooser, leisten;
    // Lists kind 4 of manufacturer 7, sorted by name though B was stored first.
    model.FillProfilItems(rows);
    EXPECT_EQ(TextsOf(rows, 3), Translated({u"A|Bürste|ZST_NEIN"_s, u"B|Bürste|ZST_JA"_s}));
    model.FillChooserItems(chooser, 0);
    model.FillChooserItems(chooser, 1);
    EXPECT_EQ(TextsOf(chooser, 2), QStringList{u"B|Bürste"_s});
    model.FillChooserItems(leisten, 6);
    EXPECT_EQ(TextsOf(leisten, 1), QStringList{u"L1"_s});

    QString bezeichnung, einheit;
    EXPECT_TRUE(model.GetProfilDaten(u"B"_s, 4, bezeichnung, einheit));
    EXPECT_EQ(bezeichnung + einheit, u"BürsteStck"_s);
    EXPECT_FALSE(model.GetProfilDaten(u"C"_s, 4, bezeichnung, einheit));

    // The edited profile may keep its name, and another kind may have the same.
    ASSERT_TRUE(model.Load(id));
    // B is the edited profile itself, and the other B is of kind 2. The name a differs from A by
    // its case, so it is free.
    EXPECT_FALSE(model.ExistsKurzbez(u"B"_s));
    EXPECT_TRUE(model.ExistsKurzbez(u"A"_s));
    EXPECT_FALSE(model.ExistsKurzbez(u"a"_s));
    EXPECT_FALSE(model.Load(Z_ID{1}));
    EXPECT_EQ(model.GetObject().GetZid(), id);
}

TEST_F(ProfileTest, OffersTheColourCodesOfTheKind) {
    // Indexed by the kind; 0 and 6 offer none. The order counts, as the first code becomes that of
    // a new profile, and codes.value(0) gives 0 where the list is empty.
    const QList<QList<int>> expected{{}, {1}, {2, 0}, {3, 4, 0}, {5, 0}, {0}, {}};
    for (int profilart = 0; profilart <= 6; ++profilart) {
        model.SetProfilart(profilart);
        Z_ListItemList rows;
        model.FillFarbkennzeichenItems(rows);
        QList<int> codes;
        for (const Z_ListItem &row : rows) codes << row.GetData()->GetInt32Data();
        EXPECT_EQ(codes, expected[profilart]) << "kind " << profilart;
        model.New();
        EXPECT_EQ(model.GetObject().GetFarbkennzeichen(), codes.value(0)) << "kind " << profilart;
    }
}

TEST_F(ProfileTest, EditsAVariantAsACopy) {
    const Z_ID id = CreateProfil(u"K1"_s, 2, 2);
    SetPreise(id, {10, 20});
    Z_Sarvel_Rabattgruppe gruppe;
    gruppe.SetHersteller(hersteller);
    gruppe.SetKurzbez(u"R10"_s);
    const Z_ID rabatt = Insert(gruppe);

    ASSERT_TRUE(model.Load(id));
    auto &ausfuehrungen = model.GetAusfuehrungen();
    const auto select = [&](int index) { return ausfuehrungen.Select(ausfuehrungen.GetListe()->GetAt(index)->GetZid()); };
    // Select hands out a copy: what is set on it reaches the list with Accept and is lost with
    // Discard.
    select(0)->SetPreis(77);
    model.SetRabattgruppe(u"R10"_s);
    model.SetRabattgruppe(u"unbekannt"_s);
    EXPECT_EQ(model.GetAusfNr(), u"0003"_s);
    ausfuehrungen.Discard();
    EXPECT_EQ(ausfuehrungen.GetListe()->GetAt(0)->GetPreis(), 10);

    select(0)->SetPreis(77);
    model.SetRabattgruppe(u"R10"_s);
    EXPECT_TRUE(ausfuehrungen.Accept());
    // Stays the copy being edited until the Accept below; the calls on the model in between change
    // it.
    auto *const second = select(1);
    EXPECT_FALSE(model.TakeOverAusfuehrungsdaten(u"0"_s));
    // Copies from the list in the model, where 0003 has 77 and the group R10 by now, not from the
    // database, where it still has 10.
    EXPECT_TRUE(model.TakeOverAusfuehrungsdaten(u"0003"_s));
    EXPECT_EQ(second->GetPreis(), 77);
    EXPECT_EQ(second->GetRabattgruppe(), rabatt);
    second->SetPreis(78);
    EXPECT_FALSE(model.TakeOverAusfuehrungsdaten(u"0012"_s));
    EXPECT_EQ(second->GetPreis(), 78);
    model.SetRabattgruppe({});
    EXPECT_TRUE(second->rabattgruppe.IsNull());
    EXPECT_TRUE(ausfuehrungen.Accept());
    // Accept has changed the list alone; the prices are stored by Update.
    EXPECT_EQ(GetPreise(id), (QList<double>{10, 20}));
    EXPECT_TRUE(model.Update());
    EXPECT_EQ(GetPreise(id), (QList<double>{77, 78}));
    Z_ListItemList rows;
    model.FillProfilAusfuehrungenItems(rows);
    EXPECT_EQ(TextsOf(rows, 7), (QStringList{u"0003|||0|0|77|R10"_s, u"0012|||0|0|78|"_s}));
}

TEST_F(ProfileTest, ChecksAdditionalProfilesAndReinforcementTables) {
    const Z_ID zusatz = CreateProfil(u"Z1"_s, 4);
    model.SetProfilart(2);
    model.New();
    auto &tabellenCursor = model.GetVstTabellen();
    tabellenCursor.Create()->nr = 3;
    tabellenCursor.Accept();
    tabellenCursor.Create()->nr = 3;
    // The table being edited has number 3 like the accepted one. After Select(0) the accepted one
    // is itself being edited, and does not count against itself.
    EXPECT_FALSE(model.IsVstTabelleNrUnique());
    tabellenCursor.Select(0);
    EXPECT_TRUE(model.IsVstTabelleNrUnique());
    EXPECT_TRUE(model.ExistsVstTabelleNr(3));
    EXPECT_TRUE(model.ExistsVstTabelleNr(0));
    EXPECT_FALSE(model.ExistsVstTabelleNr(4));

    EXPECT_FALSE(model.ExistsZusatzprofil());
    auto *const eintrag = model.GetZusatzprofile().Create();
    // K1 exists but is of kind 2; an additional profile has to be of kind 4, like Z1.
    eintrag->zusatzprofil = CreateProfil(u"K1"_s, 2);
    EXPECT_FALSE(model.ExistsZusatzprofil());
    eintrag->zusatzprofil = zusatz;
    eintrag->formel = u"PLM"_s;
    EXPECT_TRUE(model.ExistsZusatzprofil());
    model.GetZusatzprofile().Accept();
    Z_ListItemList rows;
    model.FillZusatzprofileItems(rows);
    EXPECT_EQ(TextsOf(rows, 4), QStringList{u"0|Z1||PLM"_s});
}

TEST_F(ProfileTest, ClearsTheDepthOfEntryOfAllManufacturers) {
    Z_Sarvel_ProfileAllg profil;
    profil.SetEinstandmass(12);
    const Z_ID first = Insert(profil);
    profil.SetHersteller(Z_ID{8});
    const Z_ID second = Insert(profil);
    // One profile without a manufacturer and one of manufacturer 8 both start at 12; the sum is 0
    // when neither keeps it.
    EXPECT_TRUE(useCase.ResetEinstandMass());
    EXPECT_EQ(useCase.Load(first)->GetEinstandmass() + useCase.Load(second)->GetEinstandmass(), 0);
}
