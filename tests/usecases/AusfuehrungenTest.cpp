// Variant groups, palettes and tables, and discount groups.
#include "tests/usecases/UseCaseTest.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungsgruppen.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"

namespace {

// Fixture for five use cases that work on one manufacturer, number 7. A test starts with it stored
// and set on the table model; the groups, palettes, entries and variants are inserted by the test
// itself.
class AusfuehrungenTest : public UseCaseTest<Z_Uc_Ausfuehrungsgruppen, Z_Uc_Ausfuehrungspaletten, Z_Uc_Ausfuehrungstabellen,
                                             Z_Uc_Profile, Z_Uc_Rabattgruppen> {
protected:
    // The members below are initialised before this body runs, so hersteller and tabellen can be
    // used here.
    AusfuehrungenTest() {
        InsertHersteller(hersteller);
        tabellen.GetModel()->SetHersteller(hersteller);
    }

    template <class T> Z_ID InsertNamed(const QString &kurzbez, const QString &bezeichnung) {
        T object;
        object.SetHersteller(hersteller);
        object.SetKurzbez(kurzbez);
        object.SetBezeichnung(bezeichnung);
        return Insert(object);
    }
    // AddTo starts the report with the object itself and CheckReferenzen adds the places that
    // refer to it. section(u'\n', 1) keeps everything from the second line on, and trimmed removes
    // line breaks left at the end.
    template <class UseCase, class T> QString ReportOf(const UseCase &useCase, const T &object) {
        ReferenzReport report;
        useCase.AddTo(report, object);
        useCase.CheckReferenzen(hersteller, report);
        // Without its heading.
        return report.GetReport().ToPlainText().section(u'\n', 1).trimmed();
    }

    const Z_ID hersteller{7};
    Z_Uc_Ausfuehrungsgruppen &gruppen = *UseCase<Z_Uc_Ausfuehrungsgruppen>();
    Z_Uc_Ausfuehrungspaletten &paletten = *UseCase<Z_Uc_Ausfuehrungspaletten>();
    Z_Uc_Ausfuehrungstabellen &tabellen = *UseCase<Z_Uc_Ausfuehrungstabellen>();
    Z_Uc_Rabattgruppen &rabattgruppen = *UseCase<Z_Uc_Rabattgruppen>();
};

} // namespace

TEST_F(AusfuehrungenTest, EveryManufacturerHasColourNeutralEntriesThatStay) {
    Z_ID palette;
    ASSERT_TRUE(paletten.CreateFarbneutralePalette(hersteller, palette));
    // Just the entry with Kennung 4 is refused, one of the four that are made together. The count
    // of 0 shows that the others are not left behind.
    LetFail(u"INSERT ON ROLL_AUSFTABELLE WHEN NEW.AUF_KENNUNG=4"_s);
    EXPECT_FALSE(tabellen.CreateFarbneutraleAusfTabellen(hersteller, palette));
    EXPECT_EQ(Count<Z_Sarvel_AusfTabelle>(), 0);
    LetSucceed();
    ASSERT_TRUE(tabellen.CreateFarbneutraleAusfTabellen(hersteller, palette));

    QStringList names;
    const auto eintraege = database->LoadObjects(Z_Sarvel_AusfTabelle{});
    for (const auto &eintrag : *eintraege) {
        EXPECT_EQ(eintrag.GetAusfProfil(), palette);
        names << eintrag.GetName();
        EXPECT_TRUE(tabellen.Delete(eintrag.GetZid()));
    }
    EXPECT_EQ(names, (QStringList{u"1/0000"_s, u"2/0000"_s, u"4/0000"_s, u"5/0000"_s}));
    EXPECT_TRUE(paletten.Delete(palette));
    EXPECT_TRUE(paletten.Load(palette));
    EXPECT_EQ(Count<Z_Sarvel_AusfTabelle>(), 4);
    // Five refused deletions, those of four entries and the palette, leave one message each.
    EXPECT_EQ(user.GetMessages(), QStringList(5, Translated(u"ROLL_MSG_DELETE_FARBNEUTRAL_NOT_VALID"_s)));
}

TEST_F(AusfuehrungenTest, WhatEntriesNameCantBeDeleted) {
    const Z_ID gruppe = InsertNamed<Z_Sarvel_AusfGruppe>(u"RAL"_s, u"RAL-Farben"_s);
    const Z_ID palette = InsertNamed<Z_Sarvel_AusfPalette>(u"9016"_s, u"Verkehrsweiß"_s);
    Z_Sarvel_AusfTabelle eintrag = Z_Uc_Ausfuehrungstabellen::Key(hersteller, 4, u"0001"_s);
    const Z_ID zusatz = Insert(eintrag);
    eintrag.SetAusfGruppe(gruppe);
    eintrag.SetAusfProfil(palette);
    eintrag.SetAusfZusatzprofil(zusatz);
    for (const int kennung : {0, 5}) {
        eintrag.SetKennung(kennung);
        eintrag.SetAusfNr(u"001%1"_s.arg(kennung));
        Insert(eintrag);
    }
    // Both entries name the group, the palette and the additional entry, so the three reports are
    // equal. The label depends on the Kennung of the entry that refers, here 0 or 5.
    const QString lines = Translated(u"ROLL_AUSF_ROLLLADENPROFILE: 0010\nROLL_AUSFUEHRUNG: 0015"_s);
    EXPECT_EQ(ReportOf(gruppen, *gruppen.Load(gruppe)), lines);
    EXPECT_EQ(ReportOf(paletten, *paletten.Load(palette)), lines);
    EXPECT_EQ(ReportOf(tabellen, *tabellen.Load(zusatz)), lines);
    EXPECT_FALSE(gruppen.Delete(gruppe));
    EXPECT_FALSE(paletten.Delete(palette));
    EXPECT_FALSE(tabellen.Delete(zusatz));

    Z_ListItemList rows;
    tabellen.GetModel()->FillAusfTabelleItems(rows, 0);
    // Kennung 0 selects entry 0010 alone. The last column is empty because the additional entry
    // was stored without a palette.
    EXPECT_EQ(TextsOf(rows, 4), QStringList{u"0010|RAL-Farben|Verkehrsweiß|"_s});

    // A colour without a designation has its short name.
    auto ohneBezeichnung = *paletten.Load(palette);
    ohneBezeichnung.SetBezeichnung({});
    ASSERT_TRUE(paletten.Update(ohneBezeichnung));
    rows.RemoveAll();
    tabellen.GetModel()->FillAusfTabelleItems(rows, 0);
    EXPECT_EQ(TextsOf(rows, 4), QStringList{u"0010|RAL-Farben|9016|"_s});

    // Entries of the other tables are never asked for, and free what they name.
    for (const int kennung : {0, 5})
        EXPECT_TRUE(tabellen.Delete(tabellen.LoadListe(Z_Uc_Ausfuehrungstabellen::Key(hersteller, kennung))->GetAt(0)->GetZid()));
    EXPECT_TRUE(gruppen.Delete(gruppe));
    EXPECT_TRUE(paletten.Delete(palette));
    EXPECT_TRUE(tabellen.Delete(zusatz));
}

TEST_F(AusfuehrungenTest, ADiscountGroupStaysWhileVariantsUseIt) {
    const Z_ID gruppe = InsertNamed<Z_Sarvel_Rabattgruppe>(u"R10"_s, u"10 Prozent"_s);
    Z_Sarvel_ProfileAusfuehrung ausfuehrung;
    ausfuehrung.SetHersteller(hersteller);
    ausfuehrung.SetRabattgruppe(gruppe);
    const Z_ID profil = Insert(Z_Uc_Profile::Key(u"K12"_s, 2, hersteller));
    const Z_ID eintrag = Insert(Z_Uc_Ausfuehrungstabellen::Key(hersteller, 1, u"0003"_s));
    // The variants join an existing profile and entry, then the profile with an unknown entry,
    // then an unknown profile with the entry; ID 1 stands for what can't be found. std::pair in
    // the first element fixes the type of the braced ones.
    for (const auto &[p, e] : {std::pair{profil, eintrag}, {profil, Z_ID{1}}, {Z_ID{1}, eintrag}}) {
        ausfuehrung.SetProfil(p);
        ausfuehrung.SetAusfuehrung(e);
        Insert(ausfuehrung);
    }
    // What can't be found is left out of its line: the second ends after K12, the third begins
    // with the separator.
    EXPECT_EQ(ReportOf(rabattgruppen, *rabattgruppen.Load(gruppe)),
              Translated(u"ROLL_KASTENPROFIL: K12 / ROLL_AUSFUEHRUNG: 0003\n"
                         "ROLL_KASTENPROFIL: K12\n / ROLL_AUSFUEHRUNG: 0003"_s));
    EXPECT_FALSE(rabattgruppen.Delete(gruppe));

    // Only the manufacturer's own variants count.
    auto andere = *rabattgruppen.Load(gruppe);
    // The group moves to manufacturer 8 while its three variants stay with 7, so the deletion
    // refused above now succeeds.
    andere.SetHersteller(Z_ID{8});
    ASSERT_TRUE(rabattgruppen.Update(andere));
    EXPECT_TRUE(rabattgruppen.Delete(gruppe));
}

TEST_F(AusfuehrungenTest, ShowsTheTextsOfAnEntry) {
    // right(4) gives 2345, which already has four digits. The 7 set further down is shown filled
    // with zeros, as 0007.
    Z_Sarvel_AusfTabelle eintrag = Z_Uc_Ausfuehrungstabellen::Key(hersteller, 4, u"12345"_s.right(4));
    eintrag.SetAusfProfil(InsertNamed<Z_Sarvel_AusfPalette>(u"9016"_s, u"Verkehrsweiß"_s));
    const Z_ID zusatz = Insert(eintrag);
    // The same object becomes a second entry. It keeps the palette, so both entries show 9016,
    // while the group is added to this one alone.
    eintrag.SetKennung(0);
    eintrag.SetAusfNr(u"7"_s);
    eintrag.SetAusfZusatzprofil(zusatz);
    const Z_ID gruppe = InsertNamed<Z_Sarvel_AusfGruppe>(u"RAL"_s, u"RAL-Farben"_s);
    eintrag.SetAusfGruppe(gruppe);
    const Z_ID id = Insert(eintrag);
    const Z_Uc_Profile &profile = *UseCase<Z_Uc_Profile>();
    // Joined with slashes, a missing text leaves an empty place, so an unknown entry gives just
    // three slashes. With true, the palette text comes without its short name.
    const auto textsOf = [&](Z_ID entry) {
        return QStringList{profile.GetAusfNr(entry), profile.GetAusfGruppeText(entry), profile.GetAusfPaletteText(entry),
                           profile.GetAusfPaletteText(entry, true)}
            .join(u'/');
    };
    EXPECT_EQ(textsOf(id), u"0007/RAL | RAL-Farben/9016 | Verkehrsweiß/Verkehrsweiß"_s);
    EXPECT_EQ(textsOf(zusatz), u"2345//9016 | Verkehrsweiß/Verkehrsweiß"_s);
    EXPECT_EQ(textsOf(Z_ID{1}), u"///"_s);
    EXPECT_EQ(profile.GetAusfGruppeKurzbez(gruppe), u"RAL"_s);
    Z_ListItemList rows;
    tabellen.GetModel()->FillAusfTabelleItems(rows, 0);
    EXPECT_EQ(TextsOf(rows, 4), QStringList{u"0007|RAL-Farben|Verkehrsweiß|Verkehrsweiß"_s});
}

TEST_F(AusfuehrungenTest, ListsHoldWhatBelongsToAManufacturer) {
    InsertNamed<Z_Sarvel_AusfGruppe>(u"B"_s, {});
    InsertNamed<Z_Sarvel_AusfGruppe>(u"A"_s, {});
    Z_Sarvel_AusfGruppe andere;
    andere.SetHersteller(Z_ID{8});
    Insert(andere);
    // Without a manufacturer all three groups are counted, with one just its own two. B was stored
    // before A, so A in front shows that the list is sorted.
    EXPECT_EQ(gruppen.LoadListe()->Anzahl(), 3);
    EXPECT_EQ(gruppen.LoadListe(hersteller)->Anzahl(), 2);
    EXPECT_EQ(gruppen.LoadListeSorted(hersteller)->GetAt(0)->GetKurzbez(), u"A"_s);
}

TEST_F(AusfuehrungenTest, TheModelKeepsNumbersUniqueWithinATable) {
    auto &model = *tabellen.GetModel();
    model.SetKennungFromKnoten(9);
    model.SetKennungFromKnoten(11);
    EXPECT_EQ(model.GetKennung(), 3);
    model.New();
    model.GetObject().SetAusfNr(u"0001"_s);
    EXPECT_FALSE(model.ExistsKurzbez(u"0001"_s));
    ASSERT_TRUE(model.Create());
    // After Create the edited object is the stored entry itself, which must not clash with its own
    // number.
    EXPECT_FALSE(model.ExistsKurzbez(u"0001"_s));
    EXPECT_EQ(tabellen.GetAusfTabelleListe(hersteller, 3, 0)->Anzahl(), 1);
    model.New();
    // New leaves that entry, so its number now belongs to another one.
    EXPECT_TRUE(model.ExistsKurzbez(u"0001"_s));
    model.SetKennungFromProfilArt(3, 0);
    EXPECT_EQ(model.GetKennung(), 2);
    // The number is taken under Kennung 3 but free under 2.
    EXPECT_FALSE(model.ExistsKurzbez(u"0001"_s));
}

TEST_F(AusfuehrungenTest, ShowsThePartsOfAColour) {
    auto &model = *paletten.GetModel();
    model.SetHersteller(hersteller);
    model.New();
    model.GetObject().SetKurzbez(u"A"_s);
    // Green stays unset and is shown as 000, while 5 is filled up to 005. Palette B has no part
    // set, so its row has ZST_NEIN and no value.
    model.GetObject().SetFarbeRot(u"5"_s);
    model.GetObject().SetFarbeBlau(u"128"_s);
    ASSERT_TRUE(model.Create());
    InsertNamed<Z_Sarvel_AusfPalette>(u"B"_s, {});
    Z_ListItemList rows;
    model.FillAusfPaletteListItems(rows);
    EXPECT_EQ(TextsOf(rows, 5), Translated({u"A||ZST_JA|005-000-128|"_s, u"B||ZST_NEIN||"_s}));
}
