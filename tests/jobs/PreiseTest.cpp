/*
 * Writes a manufacturer's prices to a text file, imports that file or one made by hand, and
 * compares the stored prices and the lines in the log. The fixture's helpers share one path in a
 * temporary folder: Export and Write fill the file, Import reads it, and Load then fetches a
 * variant from the database, so that a check sees what was really stored. A row that can't be
 * taken over makes the import return false and leaves its price as it was, while good rows of the
 * same file are still stored.
 */
#include "Sarvelin/jobs/Preise.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "tests/jobs/JobTest.h"

namespace {

class Preise : public JobTest {
protected:
    bool Export() {
        std::vector<Sarvelin_ExportCsv> auswahl;
        for (const Textart &art : GetTextarten()) auswahl.push_back({art.art, u"MUSTERWERK"_s});
        return Run<Z_WorkerThread_ExportPreise>(Textexportauftrag{path, auswahl});
    }
    // Columns count from 1. Write puts the key into the first and the price into the second; an
    // exported file has its price in the fifth, so there the import runs with 1 and 5.
    bool Import() { return Run<Z_WorkerThread_ImportPreise>(Preisimport{path, 1, 2}); }
    void Write(const std::vector<QStringList> &rows) const {
        TextdateiWriter writer{path};
        writer.Write({u"Titel"_s, {}});
        for (const QStringList &row : rows) writer.Write(row);
        ASSERT_TRUE(writer.Commit());
    }
    // A variant is found by two IDs: that of the profile, and that of the entry in the table of
    // variants with this kennung and number.
    std::unique_ptr<Z_Sarvel_ProfileAusfuehrung> Load(const QString &kurzbez, int profilart, int kennung,
                                                      const QString &ausfnr) const {
        return UseCase<Z_Uc_Profile>()->GetProfilAusfuehrung(
            UseCase<Z_Uc_Profile>()->GetProfilID(kurzbez, profilart, hersteller),
            UseCase<Z_Uc_Ausfuehrungstabellen>()->LoadID(Z_Uc_Ausfuehrungstabellen::Key(hersteller, kennung, ausfnr)));
    }

    // Has to stand before path, which is initialized from it.
    QTemporaryDir folder;
    const QString path = folder.filePath(u"preise.txt"_s);
};

} // namespace

TEST_F(Preise, ComeBackUnchanged) {
    const auto variante = Load(u"ES-8"_s, 3, 3, u"0004"_s);
    // More decimals than the file shows: it goes out as 4,57. The import has to see that this is
    // the stored price rounded, and keep 4.5678, or the rows would differ at the end.
    variante->SetPreis(4.5678);
    ASSERT_TRUE(database->Update(*variante));
    const auto before = GetRows(hersteller);
    ASSERT_TRUE(Export());
    QStringList rows;
    // The callback returns true to go on reading; the comma drops the result of the append.
    ReadTextdatei(path, [&](const QStringList &felder) { return rows << felder.join(u';'), true; });
    EXPECT_EQ(rows[0], u"Kennung;Bezeichnung;Ausführungsgruppe;Ausführung;Preis"_s);
    EXPECT_TRUE(
        rows.contains(u"R\\PP\\MUSTERWERK\\ES-8\\0004;Endstab 8 x 52 mit Gummi;DEKOR | Holzdekore;EICHE | Eiche hell;4,57 €;"_s));
    EXPECT_EQ(rows.size(), 1 + Count<Z_Sarvel_ProfileAusfuehrung>());
    EXPECT_TRUE(Run<Z_WorkerThread_ImportPreise>(Preisimport{path, 1, 5}));
    EXPECT_TRUE(GetRows(hersteller) == before);
}

// It has variants of both tables, with the same numbers.
TEST_F(Preise, OfAnEarlierColourCodeStayOut) {
    const auto profil = UseCase<Z_Uc_Profile>()->Load(Z_Uc_Profile::Key(u"ES-8"_s, 3, hersteller));
    ASSERT_TRUE(Export());
    // A bool is added for each row, so this counts the rows whose key holds the profile.
    const auto count = [&] {
        int rows = 0;
        ReadTextdatei(path, [&](const QStringList &felder) { return rows += felder[0].contains(u"\\ES-8\\"_s), true; });
        return rows;
    };
    const int before = count();
    // Without rows at the start, the comparison at the end would hold for an empty export, too.
    EXPECT_GT(before, 0);
    profil->SetFarbkennzeichen(3);
    ASSERT_TRUE(UseCase<Z_Uc_Profile>()->CreateErsteAusfuehrungen(*profil, profil->GetZid()));
    ASSERT_TRUE(Export());
    EXPECT_EQ(count(), before);
}

TEST_F(Preise, AreTakenOverWhereTheyAreNumbers) {
    const auto before = Load(u"FS-53"_s, 1, 0, u"0002"_s)->GetPreis();
    // Two rows are good. The others fail by a word, an empty price, a number without its leading
    // zeros, a key without a variant and a key of another kind.
    Write({{u"R\\RP\\MUSTERWERK\\FS-53\\0001"_s, u"12,5"_s, u"x"_s},
           {u"R\\RP\\MUSTERWERK\\FS-53\\0002"_s, u"teuer"_s, u"x"_s},
           {u"R\\RP\\MUSTERWERK\\FS-53\\0003"_s, u""_s, u"x"_s},
           {u"R\\PP\\MUSTERWERK\\ES-8\\0001"_s, u"1.250,00"_s, u"x"_s},
           {u"R\\RP\\MUSTERWERK\\FS-53\\4"_s, u"99"_s, u"x"_s},
           {u"R\\RP\\MUSTERWERK\\FS-53"_s, u"99"_s, u"x"_s},
           {u"R\\KK\\MUSTERWERK\\VORBAU\\V-137"_s, u"99"_s, u"x"_s}});
    EXPECT_FALSE(Import());
    const QString missing = ZGetText("ROLL_TEXTIMPORT_FEHLT");
    EXPECT_EQ(GetErrors(), (QStringList{u"Zeile 3 \"R\\RP\\MUSTERWERK\\FS-53\\0002\": \"teuer\" ist kein Preis."_s,
                                        u"Zeile 4 \"R\\RP\\MUSTERWERK\\FS-53\\0003\": \"\" ist kein Preis."_s,
                                        u"Zeile 6 \"R\\RP\\MUSTERWERK\\FS-53\\4\": "_s + missing,
                                        u"Zeile 7 \"R\\RP\\MUSTERWERK\\FS-53\": "_s + missing,
                                        u"Zeile 8 \"R\\KK\\MUSTERWERK\\VORBAU\\V-137\": "_s + missing}));
    EXPECT_EQ(Load(u"FS-53"_s, 1, 0, u"0001"_s)->GetPreis(), 12.5);
    EXPECT_EQ(Load(u"ES-8"_s, 3, 3, u"0001"_s)->GetPreis(), 1250.0);
    EXPECT_EQ(Load(u"FS-53"_s, 1, 0, u"0002"_s)->GetPreis(), before);
    EXPECT_EQ(Load(u"FS-53"_s, 1, 0, u"0003"_s)->GetPreis(), before);
    // Variant 0004 exists with a price of its own, and the 99 for "4" must not reach it.
    EXPECT_EQ(Load(u"FS-53"_s, 1, 0, u"0004"_s)->GetPreis(), before * 1.25);
    // One line for each changed price, in the order of the rows, so the last one is that of ES-8.
    EXPECT_EQ(GetLines(IErrorHandler::Kind::Detail).size(), 2);
    EXPECT_TRUE(GetLines(IErrorHandler::Kind::Detail).last().endsWith(u"→ 1250,00 €"_s));
    EXPECT_EQ(GetLines(IErrorHandler::Kind::Info).last(), u"2 geändert, 5 nicht übernommen"_s);
}

// "8.295" may be 8295 or 8.295. The price before tells.
TEST_F(Preise, ThatCanMeanTwoThingsAreLeftOut) {
    struct Case {
        double before;
        QString text;
        double after;
    };
    const auto variante = Load(u"FS-53"_s, 1, 0, u"0002"_s);
    // The text is read the German way, and the price before only decides whether that is believed.
    // After 1190, "1.250" is 1250 and taken; after 7.9, "8.295" would be 8295 and is left out, not
    // stored as 8.295. A price of 0 gives nothing to compare with, so just the plain "1250"
    // passes.
    for (const auto &[before, text, after] : std::vector<Case>{{7.9, u"8.295"_s, 7.9},
                                                               {1190.0, u"1.250"_s, 1250.0},
                                                               {1190.0, u"1,250 €"_s, 1190.0},
                                                               {1.19, u"1,250 €"_s, 1.25},
                                                               {0.0, u"1.250"_s, 0.0},
                                                               {0.0, u"1250"_s, 1250.0}}) {
        variante->SetPreis(before);
        ASSERT_TRUE(database->Update(*variante));
        Write({{u"R\\RP\\MUSTERWERK\\FS-53\\0002"_s, text}});
        // In these cases the import succeeds exactly where the price changes.
        EXPECT_EQ(Import(), after != before) << text.toStdString();
        EXPECT_EQ(Load(u"FS-53"_s, 1, 0, u"0002"_s)->GetPreis(), after) << text.toStdString();
        if (after == before) {
            EXPECT_TRUE(GetErrors().last().endsWith(EvaluateString(ZGetText("ROLL_TEXTIMPORT_PREIS_UNKLAR"), text)));
        }
    }
}

// With commas between the fields, as spreadsheets save them unasked.
TEST_F(Preise, KeepTheirDecimals) {
    // Writes the bytes itself, since TextdateiWriter would put tabs between the fields. The file
    // is closed before the import, or its content might still be in the buffer.
    const auto import = [&](const QByteArray &rows) {
        QFile file{path};
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.write("Kennung,Preis ab 01.2027\n" + rows);
        file.close();
        return Import();
    };
    const auto before = Load(u"FS-53"_s, 1, 0, u"0002"_s)->GetPreis();
    // The quotes keep "8,295" in one field. Without them 7,90 € falls into two, and the row is
    // refused for its length instead of being stored as 7. The comma behind 1250 adds just an
    // empty field, which does no harm.
    EXPECT_FALSE(import("R\\RP\\MUSTERWERK\\FS-53\\0001,\"8,295\"\nR\\RP\\MUSTERWERK\\FS-53\\0002,7,90 €\n"
                        "R\\PP\\MUSTERWERK\\ES-8\\0001,1250,\n"));
    EXPECT_EQ(GetErrors(),
              QStringList{u"Zeile 3 \"R\\RP\\MUSTERWERK\\FS-53\\0002\": "_s + ZGetText("ROLL_TEXTIMPORT_LANGE_ZEILE")});
    EXPECT_EQ(Load(u"FS-53"_s, 1, 0, u"0002"_s)->GetPreis(), before);
    EXPECT_EQ(Load(u"ES-8"_s, 3, 3, u"0001"_s)->GetPreis(), 1250.0);
    EXPECT_EQ(Load(u"FS-53"_s, 1, 0, u"0001"_s)->GetPreis(), 8.295);
    // The log shows two decimals, though 8.295 is stored.
    EXPECT_TRUE(GetLines(IErrorHandler::Kind::Detail).first().endsWith(u"→ 8,30 €"_s));
    // 8,3 is what 8.295 looks like when rounded, so it counts as unchanged and the third decimal
    // survives. 8,31 is another price and replaces it.
    EXPECT_TRUE(import("R\\RP\\MUSTERWERK\\FS-53\\0001,\"8,3\"\n"));
    EXPECT_EQ(Load(u"FS-53"_s, 1, 0, u"0001"_s)->GetPreis(), 8.295);
    EXPECT_TRUE(import("R\\RP\\MUSTERWERK\\FS-53\\0001,\"8,31\"\n"));
    EXPECT_EQ(Load(u"FS-53"_s, 1, 0, u"0001"_s)->GetPreis(), 8.31);
    // Such files often have points for decimals.
    for (const char *other : {"12", "\"1,234.50\""}) {
        // 8.295 is close to the stored 8.31 if its point is a decimal one, but it is still not
        // taken. Neither a whole number nor a price with a decimal point in the row before settles
        // how it is meant.
        EXPECT_FALSE(import("R\\RP\\MUSTERWERK\\FS-53\\0002,"_ba + other + "\nR\\RP\\MUSTERWERK\\FS-53\\0001,8.295\n"));
        EXPECT_TRUE(GetErrors().last().endsWith(EvaluateString(ZGetText("ROLL_TEXTIMPORT_PREIS_UNKLAR"), u"8.295"_s)));
        EXPECT_EQ(Load(u"FS-53"_s, 1, 0, u"0001"_s)->GetPreis(), 8.31);
    }
}
