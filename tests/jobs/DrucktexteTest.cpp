/*
 * Exports print texts to a tab-separated file and imports them again, checking the records in the
 * database and the job's log. A row starts with a key of parts joined by backslashes, by which the
 * import finds the record, followed by a name and a column for each language. Export, Import and
 * the helpers share one path, so an import reads whatever was written there last. Most tests write
 * their rows themselves, run the import and then load the records again. The expected counts
 * depend on the records of the test database.
 */
#include "Sarvelin/jobs/Drucktexte.h"

#include "tests/jobs/JobTest.h"

namespace {

// In the tests a row is a string with "|" between its fields, which the helpers turn into the
// file's own separator and back. Texts used here must therefore not contain "|".
class Drucktexte : public JobTest {
protected:
    // All kinds, as the dialog offers them.
    std::vector<Sarvelin_ExportCsv> ChooseAll() const {
        std::vector<Sarvelin_ExportCsv> all;
        // Kinds that hang at the root belong to no manufacturer. They get an empty name, which
        // shows up in their keys as two backslashes in a row, as in R\RH\\HL-30.
        for (const Textart &art : GetTextarten())
            all.push_back({art.art, art.gehoertZu == Textart::Wurzel ? QString{} : u"MUSTERWERK"_s});
        return all;
    }
    bool Export(const std::vector<Sarvelin_ExportCsv> &auswahl) {
        return Run<Z_WorkerThread_ExportDrucktext>(
            Textexportauftrag{path, auswahl, {u"de"_s, u"en"_s}, {u"Deutsch"_s, u"Englisch"_s}});
    }
    // Columns count from 1, and the key is in column 1. With the exported layout German is 3 and
    // English 4; 0 leaves a language out of the import.
    bool Import(int deutsch = 3, int englisch = 4) {
        return Run<Z_WorkerThread_ImportDrucktext>(Drucktextimport{path, 1, {{u"de"_s, deutsch}, {u"en"_s, englisch}}});
    }
    QStringList ReadRows() const {
        QStringList rows;
        // The comma operator appends the row and then yields true, the callback's result for going
        // on to the next row.
        ReadTextdatei(path, [&](const QStringList &felder) { return rows << felder.join(u'|'), true; });
        return rows;
    }
    // The file, edited.
    void Write(const QStringList &rows) const {
        TextdateiWriter writer{path};
        // split keeps empty parts: "|||" becomes four empty fields, and an empty string one.
        for (const QString &row : rows) writer.Write(row.split(u'|'));
        ASSERT_TRUE(writer.Commit());
    }
    template <class T> std::unique_ptr<T> Load(const QString &kurzbez) {
        // Searches by the short name alone, so the name has to be unique among the records of that
        // kind for the result to be certain.
        T key;
        key.SetKurzbez(kurzbez);
        return database->LoadObject(key);
    }

    QTemporaryDir folder;
    const QString path = folder.filePath(u"texte.txt"_s);
};

} // namespace

TEST_F(Drucktexte, AreWrittenWithTheirKeys) {
    ASSERT_TRUE(Export(ChooseAll()));
    const QStringList rows = ReadRows();
    EXPECT_EQ(rows[0], u"Kennung|Bezeichnung|Deutsch|Englisch"_s);
    // The key names the kind and the manufacturer and then the record. A part of a system, such as
    // the box V-137, has the name of its system before its own.
    for (const char *row : {"R\\RH\\\\HL-30|Holzleiste 30 x 24, Kiefer|Holzleiste 30 x 24, Kiefer|Wooden slat HL-30",
                            "R\\AF\\MUSTERWERK\\EICHE|Eiche hell|Eiche hell|Light oak",
                            "R\\PP\\MUSTERWERK\\ES-8|Endstab 8 x 52 mit Gummi|Endstab 8 x 52 mit Gummi|Profile ES-8",
                            "R\\KK\\MUSTERWERK\\VORBAU\\V-137|Vorbaukasten 137 mm|Vorbaukasten 137 mm|Box V-137"})
        EXPECT_TRUE(rows.contains(QString::fromUtf8(row))) << row;
    // A system with its parts.
    const qsizetype system = rows.indexOf(QRegularExpression{u"^R\\\\RS\\\\MUSTERWERK\\\\VORBAU-ALU\\|.*"_s});
    ASSERT_GT(system, 0);
    EXPECT_TRUE(rows[system + 1].startsWith(u"R\\RO\\MUSTERWERK\\VORBAU-ALU\\STURZ|"_s));
    EXPECT_TRUE(rows[system + 2].startsWith(u"R\\RU\\MUSTERWERK\\VORBAU-ALU\\FENSTERBANK|"_s));
    // 3 slats, 5 palettes, 18 profiles, and 3 + 2 + 2 + 2 systems with 6 + 5 + 2 + 2 parts.
    EXPECT_EQ(rows.size(), 1 + 3 + 5 + 18 + 9 + 15);
    EXPECT_EQ(GetLines(IErrorHandler::Kind::Headline).last(), path);
}

TEST_F(Drucktexte, ComeBackUnchanged) {
    auto palette = Load<Z_Sarvel_AusfPalette>(u"EICHE"_s);
    // Line breaks and tabs separate rows and fields in the file, so this text can't stand there as
    // it is. The import must still recognise it as unchanged, or its layout and its formatted
    // version would be lost.
    palette->drucktext.SetEntry({u"de"_s, u" Eiche\nhell\tmatt "_s, u"<b>Eiche</b>"_s});
    // French is not exported, and the import must leave it alone.
    palette->drucktext.SetText(u"fr"_s, u"Chêne"_s);
    ASSERT_TRUE(database->Update(*palette));
    const auto before = GetRows(hersteller);
    ASSERT_TRUE(Export(ChooseAll()));
    EXPECT_TRUE(Import());
    // Compares the stored rows as a whole, so a change to other fields would show as well.
    EXPECT_TRUE(GetRows(hersteller) == before);
    EXPECT_EQ(GetErrors(), QStringList{});
}

TEST_F(Drucktexte, TakeOverWhatHasChanged) {
    const auto before = Load<Z_Sarvel_RollladenSystem>(u"VORBAU-ALU"_s);
    // The first row is a title and the last two are empty; none of them is counted or reported.
    Write({u"Titel|||"_s, u"R\\RS\\MUSTERWERK\\VORBAU-ALU|x|Vorbau neu|Front new"_s,
           u"R\\RO\\MUSTERWERK\\VORBAU-ALU\\STURZ|x|Sturz neu|Lintel new"_s,
           // The tab before its last field is there.
           u"R\\RU\\MUSTERWERK\\VORBAU-ALU\\FENSTERBANK|x|Bank neu|"_s,
           // Of whatever manufacturer.
           u"R\\RH\\ANDERE\\HL-30|x|Leiste neu|Slat new"_s,
           // The later one counts.
           u"R\\RH\\\\HL-30|x|Holzleiste 30 x 24, Kiefer|Slat newer"_s, u"R\\AF\\MUSTERWERK\\EICHE|x|Eiche hell|Light oak"_s,
           u"|||"_s, u""_s});
    EXPECT_TRUE(Import());
    const auto system = Load<Z_Sarvel_RollladenSystem>(u"VORBAU-ALU"_s);
    EXPECT_EQ(system->drucktext.GetText(u"de"_s), u"Vorbau neu"_s);
    const Z_AnschlussOben &oben = *system->GetAnschlussObenListe().pElement(0);
    EXPECT_EQ(oben.drucktext.GetText(u"en"_s), u"Lintel new"_s);
    // Taking over the text of a part must not touch its other data.
    EXPECT_EQ(oben.abrollprofil, before->GetAnschlussObenListe().pElement(0)->abrollprofil);
    const Z_MultiLanguageText &unten = system->GetAnschlussUntenListe().pElement(0)->drucktext;
    EXPECT_EQ(unten.GetText(u"de"_s), u"Bank neu"_s);
    // The field is there and empty, so the English text is deleted. A field that is missing
    // altogether is treated differently, as a test further down shows.
    EXPECT_EQ(unten.GetText(u"en"_s), QString{});
    EXPECT_EQ(Load<Z_Sarvel_RollladenleistenHolz>(u"HL-30"_s)->drucktext.GetText(u"de"_s), u"Holzleiste 30 x 24, Kiefer"_s);
    const QStringList details = GetLines(IErrorHandler::Kind::Detail);
    EXPECT_EQ(details.size(), 5);
    // The old value in this line is what the earlier row for HL-30 had set, so rows build on each
    // other in the order of the file.
    EXPECT_EQ(details.last(),
              u"RH\\\\HL-30: de \"Leiste neu\" → \"Holzleiste 30 x 24, Kiefer\", en \"Slat new\" → \"Slat newer\""_s);
    // Rows are counted and not records: HL-30 was changed twice, which with the system and its two
    // parts makes five. EICHE already had these texts.
    EXPECT_EQ(GetLines(IErrorHandler::Kind::Info).last(), u"5 geändert, 1 unverändert"_s);
}

TEST_F(Drucktexte, NeedOneLanguageAndNoTitles) {
    // The first row has a key and is taken as data, while a title is passed over without an error
    // even in last place.
    Write({u"R\\AF\\MUSTERWERK\\EICHE|neu"_s, u"R\\AF\\MUSTERWERK\\WEISS|"_s, u"Kennung|Deutsch"_s});
    EXPECT_TRUE(Import(2, 0));
    EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"EICHE"_s)->drucktext.GetText(u"de"_s), u"neu"_s);
    // Column 0 for English means that the stored text stays, unlike an empty field in an assigned
    // column, which clears the German text of WEISS.
    EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"EICHE"_s)->drucktext.GetText(u"en"_s), u"Light oak"_s);
    EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"WEISS"_s)->drucktext.GetText(u"de"_s), QString{});
}

TEST_F(Drucktexte, NameWhatIsLeftOut) {
    // Old data have several of one name.
    auto palette = Load<Z_Sarvel_AusfPalette>(u"SILBER"_s);
    // Now two palettes are called WEISS, so a key with that name no longer leads to one record.
    // The boxes of VORBAU get the same treatment below.
    palette->SetKurzbez(u"WEISS"_s);
    ASSERT_TRUE(database->Update(*palette));
    auto system = Load<Z_Sarvel_KastenSystem>(u"VORBAU"_s);
    system->GetKastenListe().pElement(1)->SetKurzbez(system->GetKastenListe().pElement(0)->GetKurzbez());
    ASSERT_TRUE(database->Update(*system));
    const auto before = GetRows(hersteller);
    // Each row with the reason expected for it. Not found are an unknown kind, an unknown box,
    // keys with a part too few or too many, and a foreign manufacturer. The EICHE row lacks its
    // English field although an English text is stored, and the last two names are ambiguous.
    const std::pair<QString, const char *> rows[]{
        {u"R\\XX\\MUSTERWERK\\EICHE|x|neu|new"_s, "ROLL_TEXTIMPORT_FEHLT"},
        {u"R\\KK\\MUSTERWERK\\VORBAU\\FEHLT|x|neu|new"_s, "ROLL_TEXTIMPORT_FEHLT"},
        {u"R\\KK\\MUSTERWERK\\VORBAU|x|neu|new"_s, "ROLL_TEXTIMPORT_FEHLT"},
        {u"R\\AF\\MUSTERWERK\\EICHE\\HELL|x|neu|new"_s, "ROLL_TEXTIMPORT_FEHLT"},
        {u"R\\AF\\ANDERE\\EICHE|x|neu|new"_s, "ROLL_TEXTIMPORT_FEHLT"},
        {u"R|x|neu|new"_s, "ROLL_TEXTIMPORT_FEHLT"},
        {u"|x|neu|new"_s, "ROLL_TEXTIMPORT_FEHLT"},
        {u"R\\AF\\MUSTERWERK\\EICHE|x|neu"_s, "ROLL_TEXTIMPORT_KURZE_ZEILE"},
        {u"R\\AF\\MUSTERWERK\\WEISS|x|neu|new"_s, "ROLL_TEXTIMPORT_MEHRFACH"},
        {u"R\\KK\\MUSTERWERK\\VORBAU\\"_s + system->GetKastenListe().pElement(0)->GetKurzbez() + u"|x|neu|new"_s,
         "ROLL_TEXTIMPORT_MEHRFACH"}};
    QStringList file, errors;
    for (const auto &[row, reason] : rows) {
        file << row;
        // The row has just been appended, so the size of the list is its number in the file,
        // counted from 1.
        errors << u"Zeile %1 \"%2\": %3"_s.arg(file.size()).arg(row.section(u'|', 0, 0), ZGetText(reason));
    }
    Write(file);
    EXPECT_FALSE(Import());
    EXPECT_EQ(GetErrors(), errors);
    EXPECT_EQ(GetLines(IErrorHandler::Kind::Info).last(), u"0 geändert, 10 nicht übernommen"_s);
    EXPECT_TRUE(GetRows(hersteller) == before);
}

// Some spreadsheets leave out cells at the end of their rows where all are empty.
TEST_F(Drucktexte, MayEndBeforeColumnsWithoutTexts) {
    const auto palette = Load<Z_Sarvel_AusfPalette>(u"WEISS"_s);
    // With no English text stored, the missing field takes nothing away, so the short row is
    // accepted. For EICHE, which has one, the same shape of row was an error above.
    palette->drucktext.SetText(u"en"_s, {});
    ASSERT_TRUE(database->Update(*palette));
    Write({u"Titel|||"_s, u"R\\AF\\MUSTERWERK\\WEISS|x|neu"_s});
    EXPECT_TRUE(Import());
    EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"WEISS"_s)->drucktext.GetText(u"de"_s), u"neu"_s);
}

// Older encodings have "?" for what they lack, or a letter that looks like it.
TEST_F(Drucktexte, KeepLettersThatTheFileCanNotHold) {
    const auto palette = Load<Z_Sarvel_AusfPalette>(u"WEISS"_s);
    palette->drucktext.SetText(u"en"_s, u"Biały"_s);
    ASSERT_TRUE(database->Update(*palette));
    // Writes the bytes as they are, without TextdateiWriter, so that the test decides on the
    // encoding.
    const auto import = [&](const QByteArray &row) {
        QFile file{path};
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.write("Titel\t\t\t\nR\\AF\\MUSTERWERK\\" + row);
        file.close();
        return Import();
    };
    // The first row is in Windows-1252, where 0xDF is "ß" and "ł" has no place, so it became "?".
    // The second has a plain "l" instead. Both look like a new text but are the stored one
    // damaged, so they must be refused.
    for (const QByteArray row : {"WEISS\tx\tWei\xdf\tBia?y", "WEISS\tx\tWeiss\tBialy"}) {
        EXPECT_FALSE(import(row));
        EXPECT_TRUE(GetErrors().value(0).endsWith(ZGetText("ROLL_TEXTIMPORT_ZEICHENSATZ")));
        EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"WEISS"_s)->drucktext.GetText(u"en"_s), u"Biały"_s);
    }
    // 0x96 is the en dash in Windows-1252. The row is accepted since neither text shows signs of
    // lost letters.
    EXPECT_TRUE(import("EICHE\tx\tEiche \x96 hell\tLight oak"));
    EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"EICHE"_s)->drucktext.GetText(u"de"_s), u"Eiche – hell"_s);
    // A "?" in the middle of a word counts as a lost letter whichever column it is in. At the end
    // of a word, as in "Farbe?" below, it is punctuation and is taken over.
    for (const QByteArray row : {"EICHE\tx\tEiche \x96 hell\tD?b", "EICHE\tx\tBia?? d?b\tLight oak"}) {
        EXPECT_FALSE(import(row));
        EXPECT_TRUE(GetErrors().value(0).endsWith(ZGetText("ROLL_TEXTIMPORT_ZEICHENSATZ")));
    }
    EXPECT_TRUE(import("EICHE\tx\tFarbe?\tLight oak"));
    EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"EICHE"_s)->drucktext.GetText(u"de"_s), u"Farbe?"_s);
    EXPECT_TRUE(import("EICHE\tx\tEiche 5 \x80\tLight oak"));
    // In a Polish column the same letters are others.
    EXPECT_TRUE(import("EICHE\tx\tEiche\tBia\xb3y"));
    // Reads the file of the previous call again, this time with column 4 as Polish. In
    // Windows-1250 the byte 0xB3 would be "ł", in Windows-1252 it is "³", so the text can't be
    // trusted to mean what it says and is refused.
    EXPECT_FALSE(Run<Z_WorkerThread_ImportDrucktext>(Drucktextimport{path, 1, {{u"pl"_s, 4}}}));
    EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"EICHE"_s)->drucktext.GetText(u"pl"_s), QString{});
    // This row is in UTF-8, which could have held "ł", so "White" is a real change and replaces
    // the Polish word.
    EXPECT_TRUE(import("WEISS\tx\tWeiß\tWhite"));
    EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"WEISS"_s)->drucktext.GetText(u"en"_s), u"White"_s);
}

TEST_F(Drucktexte, OfLongFilesAreAllTakenOver) {
    // Long enough to show that a late row is not lost. The first WEISS row and the EICHE row
    // change something, and the other 1,099 find their texts already there.
    QStringList rows(1'100, u"R\\AF\\MUSTERWERK\\WEISS|x|neu|new"_s);
    Write(rows << u"R\\AF\\MUSTERWERK\\EICHE|x|neu|new"_s);
    EXPECT_TRUE(Import());
    EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"EICHE"_s)->drucktext.GetText(u"de"_s), u"neu"_s);
    EXPECT_EQ(GetLines(IErrorHandler::Kind::Info).last(), u"2 geändert, 1099 unverändert"_s);
}

// What can't be read is not taken for missing, and what was stored with it doesn't count as changed.
TEST_F(Drucktexte, SayFromWhereOnNothingWasTaken) {
    // Without its table, the box system of the second row can't be read, which is a failure of the
    // database and not a missing record.
    ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(u"DROP TABLE \"dbo\".\"ROLL_KASTENSYSTEM\""_s));
    Write({u"R\\AF\\MUSTERWERK\\EICHE|x|neu|new"_s, u"R\\KS\\MUSTERWERK\\VORBAU|x|neu|new"_s});
    EXPECT_FALSE(Import());
    // The first row was fine but was to be stored together with the second, so it is undone too.
    // The message therefore names row 1 as the one from which nothing was taken, and the count is
    // 0.
    EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"EICHE"_s)->drucktext.GetText(u"de"_s), u"Eiche hell"_s);
    EXPECT_EQ(GetErrors().last(), EvaluateString(ZGetText("ROLL_TEXTIMPORT_ABBRUCH"), u"1"_s));
    EXPECT_EQ(GetLines(IErrorHandler::Kind::Info).last(), u"0 geändert"_s);
}

TEST_F(Drucktexte, SayWhatFailed) {
    auto palette = Load<Z_Sarvel_AusfPalette>(u"EICHE"_s);
    // The backslash separates the parts of a key, so no usable key can be made from this name. The
    // export leaves the palette out and reports it, but writes the others: the title and four of
    // the five palettes.
    palette->SetKurzbez(u"EICHE\\HELL"_s);
    ASSERT_TRUE(database->Update(*palette));
    EXPECT_FALSE(Export({{2, u"MUSTERWERK"_s}}));
    EXPECT_TRUE(GetErrors().join(u'\n').contains(u"EICHE\\HELL: "_s));
    EXPECT_EQ(ReadRows().size(), 5);

    Write({u"Titel|||"_s, u"R\\AF\\MUSTERWERK\\ANTHRAZIT|x|neu|new"_s, u"R\\AF\\MUSTERWERK\\WEISS|x|neu|new"_s,
           u"R\\AF\\MUSTERWERK\\SILBER|x|neu|new"_s});
    // Damaged.
    ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(
        uR"(UPDATE "dbo"."ROLL_AUSFPALETTE" SET PAL_DRUCKTEXT='\xff' WHERE PAL_KURZBEZEICHNUNG='ANTHRAZIT')"_s));
    // Makes the update of WEISS fail in the database, while ANTHRAZIT already fails when it is
    // read.
    LetFail(u"UPDATE ON ROLL_AUSFPALETTE WHEN NEW.PAL_KURZBEZEICHNUNG='WEISS'"_s);
    EXPECT_FALSE(Import());
    EXPECT_TRUE(GetErrors().join(u'\n').contains(u"\"ANTHRAZIT\" ist beschädigt"_s));
    EXPECT_TRUE(GetErrors().last().startsWith(u"Zeile 3 \"R\\AF\\MUSTERWERK\\WEISS\": "_s));
    // SILBER comes after both failures and is still taken over, so a single bad record does not
    // stop the import.
    EXPECT_EQ(Load<Z_Sarvel_AusfPalette>(u"SILBER"_s)->drucktext.GetText(u"de"_s), u"neu"_s);
}
