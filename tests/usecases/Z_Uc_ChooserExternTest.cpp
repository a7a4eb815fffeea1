/*
 * Opens the chooser for one kind of list after another over a set of example data and compares
 * rows, captions and system choices as joined strings. A test calls Open with the number of the
 * kind, may then set a filter or another kind, and fills a fresh row list. One model serves all
 * openings within a test, so what carries over from one to the next is checked too: captions,
 * chosen keys and print texts.
 */
#include "Sarvelin/usecases/Z_Uc_ChooserExtern.h"

#include "tests/usecases/UseCaseTest.h"

#include "Sarvelin/UseCases.h"
#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/usecases/Beispiel.h"

namespace {

class ChooserExternTest : public UseCaseTest<> {
protected:
    // RegisterUseCases does what the base class does elsewhere, hence its empty list of use cases.
    // The example data and the model need it first.
    ChooserExternTest() {
        RegisterUseCases(&*database);
        hersteller = CreateBeispiel(u"WERK"_s);
        model = UseCase<Z_Uc_ChooserExtern>()->GetModel();
    }

    // The fourth argument decides whether more than one row may be chosen, and stays false here;
    // TheChosenRowsAreKept passes true itself.
    void Open(int listenart, const QString &system = {}, bool onlyAktiv = false) {
        model->Open(listenart, u"WERK"_s, system, false, onlyAktiv);
    }
    QStringList GetRows(int columns = 1) {
        Z_ListItemList rows;
        // Filling has to succeed even when no row comes out, so kinds that are refused cannot go
        // through this helper.
        EXPECT_TRUE(model->FillListItems(rows));
        return TextsOf(rows, columns);
    }
    QString GetKeys() { return GetRows().join(u' '); }
    QString GetSysteme() {
        Z_ListItemList rows;
        // This row must be gone afterwards: filling the systems replaces what the list held.
        rows.Add({u"from before"_s});
        model->FillSystemItems(rows);
        return TextsOf(rows, 1).join(u' ');
    }
    template <class T> std::unique_ptr<T> Load(const QString &kurzbez) {
        T key;
        key.SetKurzbez(kurzbez);
        return database->LoadObject(key);
    }

    Z_ID hersteller;
    Z_Pac_Model_ChooserExtern *model;
};

} // namespace

TEST_F(ChooserExternTest, EveryKindListsItsEntries) {
    const QString rollladen = u"AUFSATZ-KOMBI HOLZFENSTER VORBAU-ALU"_s;
    const struct {
        QString caption, system, keys, systemCaption, systeme;
    } kinds[]{{u"ROLL_AUSFUEHRUNGSGRUPPEN"_s, {}, u"DEKOR STANDARD"_s, {}, {}},
              {u"ROLL_AUSF_ROLLLADENPROFILE"_s, {}, u"0001 0002 0003 0004"_s, {}, {}},
              {u"ROLL_AUSF_KASTENPROFILE"_s, {}, u"0000 0001 0002 0003 0004"_s, {}, {}},
              {u"ROLL_AUSF_PANZERPROFILE"_s, {}, u"0000 0001 0002 0003 0004"_s, {}, {}},
              {u"ROLL_AUSF_PANZERENDSTAEBE"_s, {}, u"0001 0002 0003 0004"_s, {}, {}},
              {u"ROLL_AUSF_ZUSATZPROFILE"_s, {}, u"0000 0001 0002 0003 0004"_s, {}, {}},
              {u"ROLL_ROLLLADENLEISTEN_HOLZ"_s, {}, u"HL-30 HL-45 HL-60"_s, {}, {}},
              {u"ROLL_ROLLLADENPROFILE"_s, {}, u"AW-20 DS-80 FL-25 FS-53 FS-66 ZL-12"_s, {}, {}},
              {u"ROLL_KASTENPROFILE"_s, {}, u"BL-165 BL-205 RD-165 SW-60"_s, {}, {}},
              {u"ROLL_PANZERPROFILE"_s, {}, u"AL-37 AL-52 ES-8 KS-37"_s, {}, {}},
              {u"ROLL_ZUSATZPROFILE"_s, {}, u"BD-8 GP-6"_s, {}, {}},
              {u"ROLL_VERSTAERKUNGEN"_s, {}, u"VS-20 VS-30"_s, {}, {}},
              {u"ROLL_ROLLLADENSYSTEME"_s, {}, rollladen, {}, {}},
              {u"ROLL_ANSCHLUESSE_OBEN"_s, u"VORBAU-ALU"_s, u"STURZ"_s, u"ROLL_ROLLLADENSYSTEM"_s, rollladen},
              {u"ROLL_ANSCHLUESSE_UNTEN"_s, u"VORBAU-ALU"_s, u"FENSTERBANK"_s, u"ROLL_ROLLLADENSYSTEM"_s, rollladen},
              {u"ROLL_KASTENSYSTEME"_s, {}, u"AUFSATZ VORBAU"_s, {}, {}},
              {u"ROLL_KASTEN"_s, u"VORBAU"_s, u"V-137 V-165 V-205"_s, u"ROLL_KASTENSYSTEM"_s, u"AUFSATZ VORBAU"_s},
              {u"ROLL_PANZERSYSTEME"_s, {}, u"ALU KUNSTSTOFF"_s, {}, {}},
              {u"ROLL_PANZER"_s, u"ALU"_s, u"ALU-37"_s, u"ROLL_PANZERSYSTEM"_s, u"ALU KUNSTSTOFF"_s},
              {u"ROLL_BEDIENSYSTEME"_s, {}, u"GURT MOTOR"_s, {}, {}},
              {u"ROLL_BEDIENUNG"_s, u"MOTOR"_s, u"MOTOR"_s, u"ROLL_BEDIENSYSTEM"_s, u"GURT MOTOR"_s},
              {u"ROLL_KASTENSYSTEME"_s, u"VORBAU-ALU"_s, u"VORBAU"_s, u"ROLL_ROLLLADENSYSTEM"_s, rollladen},
              {u"ROLL_PANZERSYSTEME"_s, u"AUFSATZ-KOMBI"_s, u"KUNSTSTOFF ALU"_s, u"ROLL_ROLLLADENSYSTEM"_s, rollladen},
              {u"ROLL_BEDIENSYSTEME"_s, u"AUFSATZ-KOMBI"_s, u"GURT MOTOR"_s, u"ROLL_ROLLLADENSYSTEM"_s, rollladen}};
    int listenart = 0;
    for (const auto &kind : kinds) {
        // The place in the table is the number of the kind, from 1 to 24. So 16 and 22 share a
        // caption, but 22 lists the box systems of one shutter system; 23 puts KUNSTSTOFF before
        // ALU, which 18 lists the other way round.
        SCOPED_TRACE(++listenart);
        Open(listenart, kind.system);
        EXPECT_EQ(model->GetCaption(), ZGetText(kind.caption));
        EXPECT_EQ(GetKeys(), kind.keys);
        EXPECT_EQ(model->GetSystemCaption(), kind.systemCaption.isEmpty() ? QString{} : ZGetText(kind.systemCaption));
        EXPECT_EQ(GetSysteme(), kind.systeme);
        EXPECT_EQ(model->HasDrucktext(), listenart > 1);
    }
    const QString caption = model->GetCaption();
    // The numbers just outside the table are refused: no rows, no systems, and the caption of the
    // kind opened before, 24, stays.
    for (const int unknown : {0, 25}) {
        Open(unknown);
        Z_ListItemList rows;
        EXPECT_FALSE(model->FillListItems(rows));
        EXPECT_TRUE(rows.IsEmpty());
        EXPECT_EQ(GetSysteme(), QString{});
        EXPECT_EQ(model->GetCaption(), caption);
    }
    // What belongs to nobody is not an unknown manufacturer's.
    Insert(Z_Sarvel_KastenSystem{});
    model->Open(16, u"UNBEKANNT"_s, {}, false, false);
    // An unknown manufacturer gives an empty list, not a failure, as GetKeys expects the filling
    // to succeed.
    EXPECT_EQ(GetKeys(), QString{});
}

TEST_F(ChooserExternTest, RowsShowNameAndPrintText) {
    Open(17, u"VORBAU"_s);
    EXPECT_EQ(GetRows(3).first(), u"V-137|Vorbaukasten 137 mm|Vorbaukasten 137 mm"_s);
    EXPECT_EQ(model->GetDrucktextMap().size(), 3);
    Z_MultiLanguageText drucktext;
    drucktext.FromXBlob(model->GetDrucktextMap().value(u"V-165"_s));
    EXPECT_EQ(drucktext.GetText(u"en"_s), u"Box V-165"_s);

    // Variants are described by their palette, and have no print text of their own.
    Z_Sarvel_AusfTabelle eintrag;
    eintrag.SetHersteller(hersteller);
    eintrag.SetAusfNr(u"0009"_s);
    eintrag.SetKennung(0);
    // This id leads to no palette, so the row for 0009 must come with empty name and text, not
    // vanish or repeat those of the row above.
    eintrag.SetAusfProfil(Z_ID{4711});
    Insert(eintrag);
    // Changes the kind without opening anew: the manufacturer stays, and the print texts collected
    // for the boxes must be gone after the next filling.
    model->SetListenart(2);
    const QStringList rows = GetRows(3);
    EXPECT_EQ(rows.first(), u"0001|Verkehrsweiß|Verkehrsweiß"_s);
    EXPECT_EQ(rows.last(), u"0009||"_s);
    EXPECT_TRUE(model->GetDrucktextMap().isEmpty());
}

TEST_F(ChooserExternTest, TheFilterIsAnExpressionForTheKeys) {
    Open(9);
    // ^BL matches at the start, 165 anywhere in the key. A lone bracket is no valid expression and
    // yields no rows, though the filling still succeeds; an empty filter lets all four through
    // again.
    const std::pair<QString, QString> filters[]{
        {u"^BL"_s, u"BL-165 BL-205"_s}, {u"165"_s, u"BL-165 RD-165"_s}, {u"("_s, {}}, {{}, u"BL-165 BL-205 RD-165 SW-60"_s}};
    for (const auto &[filter, keys] : filters) {
        model->SetFilter(filter);
        EXPECT_EQ(GetKeys(), keys);
    }
    Open(14, u"VORBAU-ALU"_s);
    model->SetFilter(u"nothing"_s);
    // Connections are listed whatever the filter says.
    EXPECT_EQ(GetKeys(), u"STURZ"_s);
    // It does not hide the systems that the user can change to.
    model->SetHersteller(u"WERK"_s);
    EXPECT_EQ(GetSysteme(), u"AUFSATZ-KOMBI HOLZFENSTER VORBAU-ALU"_s);
}

TEST_F(ChooserExternTest, ConnectionsWithEqualNumbersAreListedOnceEach) {
    const auto system = Load<Z_Sarvel_RollladenSystem>(u"VORBAU-ALU"_s);
    auto &liste = system->GetAnschlussUntenListe();
    liste.RemoveAll();
    // Sorted by number, and equal numbers stay as stored: C has 0, D has 1, then B and A share 2
    // with B first. A lookup by number would show one of them twice.
    const std::pair<int, QString> anschluesse[]{{2, u"B"_s}, {1, u"D"_s}, {2, u"A"_s}, {0, u"C"_s}};
    for (const auto &[nummer, kurzbez] : anschluesse) {
        auto &anschluss = *liste.AddNew();
        anschluss.nummer = nummer;
        anschluss.kurzbez = kurzbez;
    }
    ASSERT_TRUE(database->Update(*system));
    Open(15, u"VORBAU-ALU"_s);
    EXPECT_EQ(GetKeys(), u"C D B A"_s);
}

TEST_F(ChooserExternTest, InactiveForeignAndDeletedEntriesAreLeftOut) {
    const auto profil = Load<Z_Sarvel_ProfileAllg>(u"BL-165"_s);
    profil->SetAktiv(0);
    const auto vorbau = Load<Z_Sarvel_KastenSystem>(u"VORBAU"_s), aufsatz = Load<Z_Sarvel_KastenSystem>(u"AUFSATZ"_s);
    vorbau->GetKastenListe().pElement(1)->aktiv = 0;
    // With this value VORBAU is missing from the general list of box systems, kind 16, yet kind 22
    // still reaches it through HOLZFENSTER.
    vorbau->SetMaterialbezug(3);
    ASSERT_TRUE(database->Update(*profil) && database->Update(*vorbau) && database->Delete(*aufsatz));
    Open(9, {}, true);
    EXPECT_EQ(GetKeys(), u"BL-205 RD-165 SW-60"_s);
    Open(17, u"VORBAU"_s, true);
    EXPECT_EQ(GetKeys(), u"V-137 V-205"_s);
    Open(16);
    EXPECT_EQ(GetKeys(), QString{});
    Open(22, u"HOLZFENSTER"_s);
    EXPECT_EQ(GetKeys(), u"VORBAU"_s);
}

TEST_F(ChooserExternTest, EntriesWithADamagedPrintTextAreLeftOutAlone) {
    // The blob copied into the print text column comes from another column and cannot be read as a
    // text. Entry 0002 is the row that kind 2 loses with the palette SILBER. The two damaged
    // records leave two messages in the log.
    for (const auto &[table, prefix, kurzbez] :
         {std::tuple{u"KASTENSYSTEM"_s, u"S03"_s, u"VORBAU"_s}, {u"AUSFPALETTE"_s, u"PAL"_s, u"SILBER"_s}})
        ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(
            uR"(UPDATE "dbo"."ROLL_%1" SET %2_DRUCKTEXT=(SELECT S03_DATENBLOB FROM "dbo"."ROLL_KASTENSYSTEM" LIMIT 1)
                WHERE %2_KURZBEZEICHNUNG='%3')"_s.arg(table, prefix, kurzbez)));
    Open(16);
    EXPECT_EQ(GetKeys(), u"AUFSATZ"_s);
    Open(2);
    EXPECT_EQ(GetKeys(), u"0001 0003 0004"_s);
    EXPECT_EQ(log.GetLines().size(), 2u);
}

TEST_F(ChooserExternTest, TheChosenRowsAreKept) {
    model->Open(12, u"WERK"_s, {}, true, false);
    EXPECT_FALSE(model->IsHerstellerFree());
    EXPECT_TRUE(model->IsSystemFree());
    Z_ListItemList rows;
    model->FillListItems(rows);
    EXPECT_TRUE(model->Choose(rows));
    EXPECT_EQ(model->GetSelectedKeys(), (QStringList{u"VS-20"_s, u"VS-30"_s}));
    EXPECT_EQ(model->GetBezeichnungMap().value(u"VS-30"_s), u"Stahlverstärkung 30 x 20 x 2"_s);

    Open(12);
    EXPECT_TRUE(model->GetSelectedKeys().isEmpty());
    // Opening with the fourth argument false has cleared the choice and allows one row, so the two
    // from before are refused until the first is removed.
    EXPECT_FALSE(model->Choose(rows));
    rows.RemoveAt(0);
    EXPECT_TRUE(model->Choose(rows));
    EXPECT_EQ(model->GetSelectedKeys(), QStringList{u"VS-30"_s});
}
