/*
 * Exports the example manufacturer into XML files in a temporary folder, imports them into a
 * second database or back into the first, and compares what came of it. Between the two steps the
 * tests edit the files as text, alter a database, or change the choice of sets and options. Export
 * and Import run the whole job and afterwards leave its messages in errors and result, so these
 * speak of the last run. Databases are compared through the sorted texts of Describe, with ids
 * where it matters that a record is still the same one.
 */
#include "tests/exchange/ExchangeTest.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// What stands in one of two lists only.
std::string Differences(const QStringList &a, const QStringList &b) {
    // Both lists have to be sorted, as Describe returns them, because the algorithm walks through
    // them side by side. A text that stands twice in one list and once in the other shows up once.
    QStringList only;
    std::ranges::set_symmetric_difference(a, b, std::back_inserter(only));
    // Four entries are enough to see what went wrong. Equal lists give an empty string, which is
    // what the tests compare with.
    return only.mid(0, 4).join(u'\n').toStdString();
}

// Somebody makes a folder where its file should come.
class Verstellt : public Z_ExchangeSet {
public:
    explicit Verstellt(QString folder) : Z_ExchangeSet{u"verstellt"_s, u"liste"_s, "ZST_OK"}, folder_{std::move(folder)} {}
    // Tells the job that all went well although no file was written, and leaves a folder at the
    // path of the file. QDir::mkdir fails if the folder exists already, so it has to be removed
    // before the set is exported again.
    bool Export(Z_ExportFile &) const override { return QDir{}.mkdir(GetPath(folder_)); }
    bool Import(Z_ImportFile &) const override { return false; }

private:
    const QString folder_;
};

} // namespace

TEST_F(ExchangeTest, AManufacturerArrivesWholeAndLeavesAsItCame) {
    // Profiles of other kinds have the same names, and come first.
    qint64 id = 1000;
    // The names are also those of example profiles, so a reference that is resolved by the short
    // name alone could end at a profile of the wrong kind.
    for (const auto &[kurzbez, art] :
         {std::pair{u"SW-60"_s, 5}, {u"FS-53"_s, 4}, {u"VS-20"_s, 4}, {u"BL-165"_s, 1}, {u"BD-8"_s, 2}}) {
        Z_Sarvel_ProfileAllg profil;
        profil.SetHersteller(hersteller);
        profil.SetKurzbez(kurzbez);
        profil.SetProfilart(art);
        // The ids 1001 to 1005 are set before the insertion, since the variants created next need
        // the id of their profile.
        profil.SetZid(Z_ID{++id});
        EXPECT_TRUE(database->Insert(profil));
        EXPECT_TRUE(UseCase<Z_Uc_Profile>()->CreateErsteAusfuehrungen(profil, profil.GetZid()));
    }
    // The locked entry of a variant table may have a colour.
    Z_Sarvel_AusfPalette weiss;
    weiss.SetKurzbez(u"WEISS"_s);
    // An object with a few fields set serves as the search key: LoadObject gets the record that
    // agrees with them.
    Z_Sarvel_AusfTabelle locked;
    locked.SetKennungFarbneutral(1);
    const auto eintrag = database->LoadObject(locked);
    eintrag->SetAusfProfil(database->LoadObject(weiss)->GetZid());
    ASSERT_TRUE(database->Update(*eintrag));

    ASSERT_TRUE(Export(database)) << errors.join(u'\n').toStdString();
    QMap<QString, QString> files;
    // Takes the changing parts out of the text, because the two databases give different ids to
    // the same record. The dot stops at a line break, so a match goes from the tag to the end of
    // its line and the lines around it stay.
    const auto read = [&] {
        static const QRegularExpression ids{u"<\\w+ type=\"id\".*|<datenblob.*"_s};
        for (const QFileInfo &info : QDir{folder.path()}.entryInfoList(QDir::Files)) {
            QFile file{info.filePath()};
            EXPECT_TRUE(file.open(QIODevice::ReadOnly));
            files[info.fileName()] = QString::fromUtf8(file.readAll()).remove(ids);
        }
    };
    read();
    // A copy, since the second read() puts the files of the other database into the same map.
    const auto exported = files;
    // Without the number, an empty folder would pass the comparison at the end.
    EXPECT_EQ(exported.size(), 14);

    ASSERT_TRUE(Import(target)) << errors.join(u'\n').toStdString();
    EXPECT_EQ(errors, QStringList{});
    // Without ids, as the records in the target are new ones; references are compared by the names
    // of what they point to.
    EXPECT_EQ(Differences(Describe(database), Describe(target)), "");
    ASSERT_TRUE(Export(target));
    read();
    for (const QString &name : exported.keys()) EXPECT_EQ(files[name], exported[name]) << name.toStdString();
}

TEST_F(ExchangeTest, OnesOwnFilesChangeNothing) {
    // References that are empty, in both ways.
    for (const auto &[empty, profilart] : {std::pair{u"NULL"_s, 2}, {u"0"_s, 3}})
        ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(
            u"UPDATE ROLL_PROFILEAUSFUEHRUNG SET P02_RABATTGRUPPE=%1 WHERE P02_AUSFART=%2"_s.arg(empty).arg(profilart)));
    ASSERT_TRUE(Export(database));
    // Bytes as they are, with ids and data: within one database even these must come out the same
    // after an import.
    std::map<QString, QByteArray> files;
    const auto read = [&](const QString &name) {
        QFile file{folder.filePath(name)};
        EXPECT_TRUE(file.open(QIODevice::ReadOnly));
        return file.readAll();
    };
    for (const QString &name : QDir{folder.path()}.entryList(QDir::Files)) files[name] = read(name);

    // Updates of this table are made to fail here, so the import has to notice that its records
    // are unchanged and leave them alone.
    LetFail(u"UPDATE ON ROLL_ROLLLADENSYSTEM"_s);
    ASSERT_TRUE(Import(database)) << errors.join(u'\n').toStdString();
    EXPECT_EQ(errors, QStringList{});
    EXPECT_TRUE(result.startsWith(u"0 geändert, "_s)) << result.toStdString();
    ASSERT_TRUE(Export(database));
    for (const auto &[name, text] : files) EXPECT_TRUE(read(name) == text) << name.toStdString();
}

TEST_F(ExchangeTest, NeighboursWithTheSameNamesStayAsTheyAre) {
    const Z_ID other = CreateBeispiel(u"ANDERER"_s);
    ASSERT_TRUE(other.IsValid());
    ASSERT_TRUE(Export(database));
    // With ids, because both manufacturers have records of the same names. An import that mixed
    // them up could look right by names alone.
    const QStringList before = Describe(database, true);
    ASSERT_TRUE(Import(database));
    EXPECT_EQ(errors, QStringList{});
    EXPECT_EQ(Differences(before, Describe(database, true)), "");

    // Only the second one changes when a file speaks of it alone.
    Change("Rabattgruppe", "MUSTERWERK", "GIBT ES NICHT");
    // This replaces the text in the records of both manufacturers. Those of the first one now name
    // a manufacturer that does not exist, so only the change for the second one can take effect.
    Change("Rabattgruppe", "Standardprofile", "Andere");
    ASSERT_TRUE(Import(database));
    Z_Sarvel_Rabattgruppe key;
    key.SetKurzbez(u"A"_s);
    key.SetHersteller(hersteller);
    EXPECT_EQ(database->LoadObject(key)->GetBezeichnung(), u"Standardprofile"_s);
    key.SetHersteller(other);
    EXPECT_EQ(database->LoadObject(key)->GetBezeichnung(), u"Andere"_s);

    // Whoever takes the data of the first one over refers to profiles of his own.
    Change("BedienSystem", "ANDERER", "GIBT ES NICHT");
    // The order of these two changes matters. Were MUSTERWERK renamed first, both groups would be
    // called ANDERER, and the next change would rename them all.
    Change("BedienSystem", "MUSTERWERK", "ANDERER");
    ASSERT_TRUE(Import(database));
    Z_Sarvel_BedienSystem own;
    own.SetHersteller(other);
    const auto systeme = database->LoadObjects(own);
    for (const Z_Sarvel_BedienSystem &system : *systeme) {
        // The id lies within the list of the record, not in a column of its own. Both
        // manufacturers have a profile of that name, so only its owner tells whether the right one
        // was found.
        const Z_ID profil = system.GetBedienungListe().pElement(0)->kastenprofil;
        EXPECT_EQ(database->LoadObject<Z_Sarvel_ProfileAllg>(profil)->GetHersteller(), other);
    }
}

TEST_F(ExchangeTest, ElementsHaveTheNamesOfWhatTheyReferTo) {
    ASSERT_TRUE(Export(database));
    Z_Error error;
    // Parses the file anew and returns a copy, since the list that owns the element goes away at
    // the end of the call. A file that is no keyed list makes the cast throw, and an unknown key
    // throws with its name, so that no caller works with a null pointer.
    const auto element = [&](const char *set, const QString &key) {
        const auto liste = CreateFromXML(Z_XMLDOMDocument{ReadFile(set)}, error);
        const auto &keyed = dynamic_cast<const Z_ExchangeStringKeySequence &>(*liste);
        for (int i = 0; i < keyed.GetCount(); ++i)
            if (keyed.GetKeyByIdx(i) == key) return keyed.GetItemClassByIdx(i)->CreateCopy();
        throw std::runtime_error{key.toStdString()};
    };
    // Gathers the names of the children that follow datenblob, in their order. Without a datenblob
    // the list stays empty.
    const auto namesOf = [](const Z_ExchangeItem &item) {
        QStringList names;
        bool afterData = false;
        for (const auto &child : item.GetExchangeItemClass()->GetItems()) {
            if (afterData) names << child->GetName();
            // Set after the name was looked at, so that datenblob itself is not among the names.
            afterData = afterData || child->GetName() == u"datenblob";
        }
        return names;
    };
    EXPECT_THAT(namesOf(*element("ProfileAusfuehrung", u"MUSTERWERK/BL-165/0001/1"_s)),
                ElementsAre(u"refkey_hersteller"_s, u"refkey_profil"_s, u"refkey_ausfuehrung"_s, u"refkey_rabattgruppe"_s));
    EXPECT_THAT(
        namesOf(*element("AusfTabelle", u"MUSTERWERK/1/0002"_s)),
        ElementsAre(u"refkey_hersteller"_s, u"refkey_ausfgruppe"_s, u"refkey_ausfprofil"_s, u"refkey_ausfzusatzprofil"_s));
    EXPECT_THAT(namesOf(*element("RollladenleistenHolz", u"HL-30"_s)), ElementsAre());
    EXPECT_THAT(namesOf(*element("VstZusatzProfileAllg", u"MUSTERWERK/VS-20/5"_s)),
                ElementsAre(u"refkey_hersteller"_s, u"ref_profilliste"_s));
    const auto system = element("RollladenSystem", u"MUSTERWERK/HOLZFENSTER"_s);
    EXPECT_THAT(namesOf(*system),
                ElementsAre(u"refkey_hersteller"_s, u"ref_profilliste"_s, u"ref_rollladenleisteliste"_s,
                            u"ref_bediensystemliste"_s, u"ref_panzersystemliste"_s, u"ref_kastensystemliste"_s));
    // Each once, however often it is used.
    const auto slats = system->GetExchangeItemClass()->GetRecords(u"ref_rollladenleisteliste");
    // Ends the test here if the number is wrong, before slats[0] is read.
    ASSERT_EQ(slats.size(), 2u);
    EXPECT_EQ(slats[0]->GetName(), u"ref_rollladenleiste"_s);
    EXPECT_EQ(slats[0]->GetItemValue(u"ref_key_rollladenleiste")->GetStringValue(), u"HL-45"_s);
}

TEST_F(ExchangeTest, WhatCanNotBeAssignedIsLeftOutAndTold) {
    ASSERT_TRUE(Export(database));
    // From here on each change takes away something that a record is recognised by: its name is
    // empty, its manufacturer is missing, its name is missing, its profile is unknown, or its kind
    // of variant does not fit.
    Change("Rabattgruppe", "<kurzbez type=\"string\">A</kurzbez>", "<kurzbez type=\"string\"></kurzbez>");
    Change("AusfGruppe", "<refkey_hersteller type=\"string\">MUSTERWERK</refkey_hersteller>", "");
    Change("RollladenleistenHolz", "<kurzbez type=\"string\">HL-30</kurzbez>", "");
    Change("ProfileAusfuehrung", "<refkey_profil type=\"string\">ES-8</refkey_profil>",
           "<refkey_profil type=\"string\">WEG</refkey_profil>");
    // With this, the variants with 0 are no longer taken over, and the loop below expects none
    // from the file at a profile whose profilart is 1.
    Change("ProfileAusfuehrung", "<ausfuehrungsart type=\"int32\">0</ausfuehrungsart>",
           "<ausfuehrungsart type=\"int32\">6</ausfuehrungsart>");
    // Leaving out single records does not make the import fail; the rest comes in and the errors
    // tell of the others.
    ASSERT_TRUE(Import(target));
    // A key without any field set asks for all records of its table.
    const auto count = [&]<class T>(const T &key) { return target->LoadObjects(key)->Anzahl(); };
    EXPECT_EQ(count(Z_Sarvel_Rabattgruppe{}), 2);
    // Change replaces the text wherever it stands, so every group in the file has lost its
    // manufacturer.
    EXPECT_EQ(count(Z_Sarvel_AusfGruppe{}), 0);
    EXPECT_EQ(count(Z_Sarvel_RollladenleistenHolz{}), 2);
    const auto ausfuehrungen = target->LoadObjects(Z_Sarvel_ProfileAusfuehrung{});
    // Otherwise the loop below would also pass with no variants at all.
    EXPECT_GT(ausfuehrungen->Anzahl(), 0);
    const auto profile = target->LoadObjects(Z_Sarvel_ProfileAllg{});
    for (const Z_Sarvel_ProfileAusfuehrung &ausfuehrung : *ausfuehrungen) {
        // Only out of the file.
        if (ausfuehrung.GetBestellnummer().isEmpty()) continue;
        const auto *const profil = profile->FindByZid(ausfuehrung.GetProfil());
        // A variant whose profile is lost must not come in without one.
        ASSERT_NE(profil, nullptr);
        EXPECT_TRUE(profil->GetProfilart() != 1 && profil->GetKurzbez() != u"ES-8");
    }
    // One line for each of the losses, with the name of the record or of what it referred to, so
    // that the user can find it.
    for (const char *line : {"Rabattgruppen MUSTERWERK/A", "Ausführungsgruppen MUSTERWERK/STANDARD",
                             "Rollladenleisten Holz HL-30", "Profil \"WEG\"", "Ausführungsgruppe \"STANDARD\""})
        EXPECT_THAT(errors.join(u'\n').toStdString(), HasSubstr(line));
}

TEST_F(ExchangeTest, ALostReferenceInTheDataBecomesNoEntry) {
    ASSERT_TRUE(Export(database));
    // The angle brackets are part of the text so that only a whole value matches, not a longer
    // name that contains SW-60.
    Change("BedienSystem", ">SW-60<", ">WEG<");
    Change("KastenSystem", "<ref_key_panzersystem type=\"string\">ALU<", "<ref_key_panzersystem type=\"string\">WEG<");
    ASSERT_TRUE(Import(target));
    const auto bediensysteme = target->LoadObjects(Z_Sarvel_BedienSystem{});
    ASSERT_EQ(bediensysteme->Anzahl(), 2);
    // The systems come in all the same, and only the lost reference is replaced by the id that
    // stands for no entry.
    for (Z_Sarvel_BedienSystem &system : *bediensysteme)
        EXPECT_EQ(system.GetBedienungListe().pElement(0)->GetKastenprofil(), Z_ZidFactory::GetZidKeinenEintrag());
    const auto kastensysteme = target->LoadObjects(Z_Sarvel_KastenSystem{});
    const Z_Kasten &kasten = *kastensysteme->GetAt(0)->GetKastenListe().pElement(0);
    EXPECT_EQ(kasten.panzerhoehenliste.pElement(0)->GetPanzersystem(), Z_ZidFactory::GetZidKeinenEintrag());
    // The reference next to the lost one could be resolved and has to keep its profile.
    EXPECT_TRUE(kasten.kastenprofilliste.pElement(0)->GetProfil().IsValid());
    EXPECT_THAT(errors.join(u'\n').toStdString(), HasSubstr("MOTOR: Profil \"WEG\""));
}

TEST_F(ExchangeTest, WhoComesAloneGetsWhatDialogsCreate) {
    ASSERT_TRUE(Export(database));
    // Picks the sets by their position in GetExchangeSets() and always imports into the target.
    // What earlier calls brought stays there, so the calls build on each other.
    const auto import = [&](std::initializer_list<int> numbers) {
        choice.sets.clear();
        for (const int number : numbers) choice.sets.push_back(GetExchangeSets()[size_t(number)]);
        return Import(target);
    };
    const auto count = [&]<class T>(T key, TestWorkSpace &workspace) { return workspace->LoadObjects(key)->Anzahl(); };
    // Positions in GetExchangeSets(), which have to follow its order. AusfPalette has no number of
    // its own and continues from AusfGruppe with 3.
    enum { Hersteller, AusfGruppe = 2, AusfPalette, AusfTabelle = 5, ProfileAllg = 8 };
    ASSERT_TRUE(import({Hersteller}));
    Z_Sarvel_AusfPalette palette;
    palette.SetKennungFarbneutral(1);
    // Neither palettes nor table entries were among the chosen sets; these came into being with
    // the manufacturer.
    EXPECT_EQ(count(palette, target), 1);
    EXPECT_EQ(count(Z_Sarvel_AusfTabelle{}, target), 4);

    // An entry that comes after the profiles is a variant of them, too.
    ASSERT_TRUE(import({AusfGruppe, AusfPalette, ProfileAllg}));
    // The profiles exist already at this point. Each of them has to get the new entries as
    // variants afterwards, which the loop checks against the source.
    ASSERT_TRUE(import({AusfTabelle}));
    for (const int art : {1, 2, 3}) {
        Z_Sarvel_ProfileAllg key;
        key.SetProfilart(art);
        const auto profile = target->LoadObjects(key);
        ASSERT_GT(profile->Anzahl(), 0);
        for (const Z_Sarvel_ProfileAllg &profil : *profile) {
            // One key for each database, since the same profile has a different id in each.
            Z_Sarvel_ProfileAusfuehrung own, source;
            own.SetProfil(profil.GetZid());
            // The kind is still set in the key, so name and kind together find the counterpart in
            // the source.
            key.SetKurzbez(profil.GetKurzbez());
            source.SetProfil(database->LoadObject(key)->GetZid());
            EXPECT_EQ(count(own, target), count(source, database)) << profil.GetKurzbez().toStdString();
        }
    }
    // All at once and in one run, the same data must find everything as the single steps left it.
    EXPECT_TRUE(import({Hersteller, AusfGruppe, AusfPalette, AusfTabelle, ProfileAllg}));
    EXPECT_TRUE(result.startsWith(u"0 geändert, "_s)) << result.toStdString();
}

TEST_F(ExchangeTest, VariantsFollowTheColourCode) {
    ASSERT_TRUE(Export(database));
    ASSERT_TRUE(Import(target));
    // Import left the use cases registered for the target. The profile is changed in the source
    // database next, so they have to be registered for that one again.
    ZGetUcServer().ReleaseAll();
    RegisterUseCases(&*database);
    Z_Sarvel_ProfileAllg key;
    key.SetKurzbez(u"BL-165"_s);
    const auto profil = database->LoadObject(key);
    profil->SetFarbkennzeichen(0);
    // The profile is stored with its new code first, and only then are its variants built anew. If
    // the update fails, the reset is not tried.
    ASSERT_TRUE(UseCase<Z_Uc_Profile>()->Update(*profil) && UseCase<Z_Uc_Profile>()->ResetProfilAusfuehrungen(*profil));
    ASSERT_TRUE(Export(database));

    // Counts the variants of BL-165 in the target. The profile is looked up each time, as the
    // imports in between may change it.
    const auto count = [&] {
        Z_Sarvel_ProfileAusfuehrung own;
        own.SetProfil(target->LoadObject(key)->GetZid());
        return target->LoadObjects(own)->Anzahl();
    };
    const int before = count();
    // A profile that stays as it is takes no variants of another code.
    choice.updates = false;
    // The profile in the target keeps its old code, so the variants in the file, which belong to
    // code 0, do not fit it. They are left out, with one error for the profile.
    ASSERT_TRUE(Import(target));
    EXPECT_EQ(count(), before);
    ASSERT_EQ(errors.size(), 1);
    EXPECT_TRUE(errors[0].contains(u"BL-165"_s));
    choice.updates = true;
    // Only the set at position 8, the profiles. The new code would make the old variants wrong,
    // but nothing in this run replaces them, so they stay and an error tells of it.
    choice.sets = {GetExchangeSets()[8]};
    ASSERT_TRUE(Import(target));
    EXPECT_EQ(count(), before);
    ASSERT_EQ(errors.size(), 1);
    EXPECT_TRUE(errors[0].contains(u"BL-165"_s));
    // They still go when the variants come later, but not when what exists shall stay.
    choice.sets = GetExchangeSets();
    choice.updates = false;
    ASSERT_TRUE(Import(target));
    // The variant from the file is added and the old ones stay beside it. If before were 5, there
    // would be 6 now; the next run, which may change things, deletes those 5 and leaves 1.
    EXPECT_EQ(count(), before + 1);
    EXPECT_FALSE(result.contains(u"gelöscht"_s)) << result.toStdString();
    choice.updates = true;
    ASSERT_TRUE(Import(target));
    EXPECT_EQ(errors, QStringList{});
    EXPECT_EQ(count(), 1);
    EXPECT_TRUE(result.endsWith(u", %1 gelöscht"_s.arg(before))) << result.toStdString();
    EXPECT_EQ(Differences(Describe(database), Describe(target)), "");
}

TEST_F(ExchangeTest, WhatStandsInAFileTwiceOverwritesNothing) {
    ASSERT_TRUE(Export(database));
    // Copies the first element of that name, replaces a text in the copy and puts it at the end of
    // the list. The file then has two records with the same key but different contents.
    const auto repeat = [&](const char *set, const QByteArray &element, const QByteArray &text, const QByteArray &other) {
        const QByteArray file = ReadFile(set), end = "</" + element + ">";
        // The blank after the name keeps the search from stopping at the element of the list,
        // whose name begins the same. If the record begins at 100 and its end tag of 15 characters
        // at 400, the size is 400 + 15 - 100 = 315.
        const qsizetype begin = file.indexOf("<" + element + " "), size = file.indexOf(end) + end.size() - begin;
        Change(set, "</" + element + "_liste>", file.mid(begin, size).replace(text, other) + "</" + element + "_liste>");
    };
    repeat("Rabattgruppe", "rabattgruppe", "Standardprofile", "Andere");
    const QStringList before = Describe(database, true);
    ASSERT_TRUE(Import(database));
    // The first of the two records equals what is stored, and the second is refused, so nothing
    // changes, and the result counts one record as not taken over.
    EXPECT_EQ(Differences(before, Describe(database, true)), "");
    EXPECT_TRUE(result.endsWith(u", 1 nicht übernommen"_s)) << result.toStdString();

    // Of two manufacturers nobody knows whose data the others are.
    repeat("Hersteller", "hersteller", "Musterwerk Rollladenbau", "Fremdwerk");
    // A real difference in the data of the manufacturer. Without it, the comparison below could
    // not tell whether the profiles were left out or merely found unchanged.
    Change("ProfileAllg", "Kastenblende", "Andere Blende");
    ASSERT_TRUE(Import(database));
    EXPECT_EQ(Differences(before, Describe(database, true)), "");
    const std::string told = errors.join(u'\n').toStdString();
    // Both names are told, as either of the two could be the right one.
    EXPECT_THAT(told, HasSubstr("(Musterwerk Rollladenbau GmbH)"));
    EXPECT_THAT(told, HasSubstr("(Fremdwerk GmbH)"));
}

TEST_F(ExchangeTest, TheUserDecidesWhatHappensToExistingAndToMissingRecords) {
    ASSERT_TRUE(Export(database));
    Change("Hersteller", "Rollladenbau", "Neubau");
    Z_Sarvel_PanzerSystem alu;
    alu.SetKurzbez(u"ALU"_s);
    // Deleted after the export, so the file has a record that the database lacks. Together with
    // the changed name there is now one case for each of the two options.
    ASSERT_TRUE(database->Delete(*database->LoadObject(alu)));
    // Loads the manufacturer at each call, so that it shows the state after the latest import.
    const auto name = [&] { return database->LoadObject<Z_Sarvell_Hersteller>(hersteller)->GetBezeichnung(); };

    choice.updates = choice.creates = false;
    const QStringList before = Describe(database, true);
    ASSERT_TRUE(Import(database));
    EXPECT_EQ(Differences(before, Describe(database, true)), "");
    // Missing records may come now, but existing ones stay: ALU is back while the manufacturer
    // keeps its old name.
    choice.creates = true;
    ASSERT_TRUE(Import(database));
    EXPECT_TRUE(database->LoadObject(alu));
    EXPECT_EQ(name(), u"Musterwerk Rollladenbau GmbH"_s);
    choice.updates = true;
    ASSERT_TRUE(Import(database));
    EXPECT_EQ(name(), u"Musterwerk Neubau GmbH"_s);
}

// Older files lack the columns that have come since. Null says that the value is gone, but for tables without sub-objects.
TEST_F(ExchangeTest, WhatAFileDoesNotSayStays) {
    ASSERT_TRUE(Export(database));
    const auto load = [&]<class T>(T key, const char *kurzbez) {
        key.SetKurzbez(QString::fromLatin1(kurzbez));
        return database->LoadObject(key);
    };
    // Replaces whole lines, including their line break, in five files. The first group holds the
    // element's name with its type, so \1 in the new text makes <prozentsatz type="double"
    // null="true"/> out of a line that began with <prozentsatz type="double">. An empty text
    // removes the line.
    const auto replace = [&](const QString &elements, const QString &other) {
        const QRegularExpression values{u"    <((%1) type=\"\\w+\").*\n"_s.arg(elements)};
        for (const char *set : {"Rabattgruppe", "AusfTabelle", "BedienSystem", "ProfileAllg", "ProfileAusfuehrung"})
            WriteFile(set, QString::fromUtf8(ReadFile(set)).replace(values, other).toUtf8());
    };
    const QStringList before = Describe(database, true);
    // The pattern with \w* on both sides takes the id of a reference as well as its name, such as
    // rabattgruppe_id and refkey_rabattgruppe. Were one of them left, the file would still say
    // something about the reference.
    replace(u"bezeichnung|farbkennzeichen|drucktext|datenblob|\\w*(rabattgruppe|ausfgruppe|ausfprofil|ausfzusatzprofil)\\w*"_s,
            {});
    ASSERT_TRUE(Import(database));
    EXPECT_EQ(errors, QStringList{});
    EXPECT_TRUE(result.startsWith(u"0 geändert, "_s)) << result.toStdString();
    EXPECT_EQ(Differences(before, Describe(database, true)), "");

    // The files are written anew, because the lines taken out above are needed again.
    ASSERT_TRUE(Export(database));
    replace(u"prozentsatz|vstkuerzung|profilbreite|datenblob"_s, u"    <\\1 null=\"true\"/>\n"_s);
    ASSERT_TRUE(Import(database));
    // The discount group keeps its value although the file says null, unlike the two records
    // checked after it.
    EXPECT_EQ(load(Z_Sarvel_Rabattgruppe{}, "C")->GetProzentsatz(), 12.5);
    const auto system = load(Z_Sarvel_BedienSystem{}, "MOTOR");
    EXPECT_TRUE(system->vstkuerzung.IsNull());
    // A null datenblob does not empty the list of an operating system, whereas the list of the
    // profile below is expected to be empty.
    EXPECT_FALSE(system->GetBedienungListe().IsEmpty());
    const auto profil = load(Z_Sarvel_ProfileAllg{}, "FS-53");
    EXPECT_TRUE(profil->profilbreite.IsNull());
    EXPECT_TRUE(profil->GetZusatzprofileListe().IsEmpty());

    // A name says something, too, also one that is not known here.
    ASSERT_TRUE(Export(database));
    // Without the id, the name alone is left to say which group is meant.
    replace(u"rabattgruppe_id"_s, {});
    Change("ProfileAusfuehrung", ">A</refkey_rabattgruppe>", ">FREMD</refkey_rabattgruppe>");
    const auto count = [&](Z_ID gruppe) {
        Z_Sarvel_ProfileAusfuehrung key;
        key.SetRabattgruppe(gruppe);
        return database->LoadObjects(key)->Anzahl();
    };
    const Z_ID a = load(Z_Sarvel_Rabattgruppe{}, "A")->GetZid();
    // An empty id in the key asks for the variants without a group; it does not mean any group. If
    // 7 belong to A and 2 to none, there have to be 0 and 9 after the import.
    const int ofA = count(a), ofNone = count({});
    EXPECT_GT(ofA, 0);
    Import(database);
    EXPECT_EQ(count(a), 0);
    EXPECT_EQ(count({}), ofNone + ofA);
}

TEST_F(ExchangeTest, TheColourNeutralPaletteIsFoundByItsMark) {
    ASSERT_TRUE(Export(database));
    ASSERT_TRUE(Import(target));
    // In all three files, so that they still agree with each other and only differ from what the
    // target calls its palette.
    for (const char *set : {"AusfPalette", "AusfTabelle", "AusfTabelleZusatzprofil"})
        Change(set, ">farbneutral<", ">colour-neutral<");
    // The run without updates comes first, while the names surely differ. A run with updates could
    // take the new name over, and then the second run would no longer test anything.
    for (const bool updates : {false, true}) {
        choice.updates = updates;
        ASSERT_TRUE(Import(target));
        Z_Sarvel_AusfPalette key;
        key.SetKennungFarbneutral(1);
        const auto paletten = target->LoadObjects(key);
        // Had the palette been looked for by its name, a second one would stand beside it now.
        ASSERT_EQ(paletten->Anzahl(), 1);
        Z_Sarvel_AusfTabelle eintrag;
        eintrag.SetKennungFarbneutral(1);
        EXPECT_EQ(target->LoadObject(eintrag)->GetAusfProfil(), paletten->GetAt(0)->GetZid());
    }
    EXPECT_EQ(errors, QStringList{});
}

// Every manufacturer has one of its own.
TEST_F(ExchangeTest, TheColourNeutralPaletteNeedsNoFile) {
    ASSERT_TRUE(Export(database));
    // With its file gone, the palette can only come from what is created along with the
    // manufacturer.
    ASSERT_TRUE(QFile::remove(GetPath("AusfPalette")));
    ASSERT_TRUE(Import(target));
    const auto paletten = target->LoadObjects(Z_Sarvel_AusfPalette{});
    ASSERT_EQ(paletten->Anzahl(), 1);
    Z_Sarvel_AusfTabelle eintrag;
    eintrag.SetKennungFarbneutral(1);
    const auto eintraege = target->LoadObjects(eintrag);
    // The entries refer to the palette by name, and the one in the target has to be found although
    // no file of this run contains it.
    EXPECT_EQ(eintraege->Anzahl(), 4);
    for (const auto &neutral : *eintraege) EXPECT_EQ(neutral.GetAusfProfil(), paletten->GetAt(0)->GetZid());
    // The others do.
    EXPECT_FALSE(errors.isEmpty());
    for (const QString &error : errors) EXPECT_FALSE(error.contains(u"farbneutral"_s)) << error.toStdString();
}

TEST_F(ExchangeTest, ADamagedFileChangesNothing) {
    ASSERT_TRUE(Export(database));
    const QByteArray whole = ReadFile("RollladenSystem");
    // Some of these are no well-formed XML, such as a file that stands twice and so has two root
    // elements. Others are well-formed but have the wrong root, a name of 200 characters, or data
    // of which only the first 80 characters are kept.
    const std::pair<const char *, QByteArray> files[]{
        {"cut", whole.left(whole.size() / 2)},
        {"cut at its end", whole.chopped(5)},
        {"twice", whole + whole},
        {"another one", ReadFile("KastenSystem")},
        {"a name too long", QByteArray{whole}.replace("Vorbaurollladen", QByteArray{200, 'x'})},
        {"data that end early",
         QString::fromUtf8(whole).replace(QRegularExpression{u"(?<=<datenblob type=\"blob\">.{80})[^<]*"_s}, {}).toUtf8()},
        {"empty", {}},
        {"a document type", QByteArray{whole}.replace("<rollladensystem_liste", "<!DOCTYPE x><rollladensystem_liste")}};
    const QStringList before = Describe(target);
    for (const auto &[name, text] : files) {
        // Makes sure that the damage was done; a replacement that finds nothing would leave the
        // file whole.
        ASSERT_NE(text, whole) << name;
        WriteFile("RollladenSystem", text);
        // The other files are intact, but what was read from them must not stay in the target
        // either.
        EXPECT_FALSE(Import(target)) << name;
        EXPECT_FALSE(errors.isEmpty()) << name;
        EXPECT_EQ(Describe(target), before) << name;
    }
}

TEST_F(ExchangeTest, WhoCancelsHasChangedNothing) {
    ASSERT_TRUE(Export(database));
    const QByteArray file = ReadFile("Hersteller");
    // Now a new export would write another text, so an unchanged file proves that nothing was
    // written.
    ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(u"UPDATE ROLL_HERSTELLER SET HST_BEZEICHNUNG='Neu'"_s));
    isCancelled = true;
    EXPECT_FALSE(Export(database));
    EXPECT_EQ(ReadFile("Hersteller"), file);
    EXPECT_FALSE(Import(target));
    EXPECT_EQ(Describe(target), QStringList{});
}

TEST_F(ExchangeTest, ADamagedRecordIsLeftOutAndNamed) {
    // Cuts the data of one record down to its first 40 bytes; substr counts from 1.
    ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(
        u"UPDATE ROLL_KASTENSYSTEM SET S03_DATENBLOB=substr(S03_DATENBLOB,1,40) WHERE S03_KURZBEZEICHNUNG='VORBAU'"_s));
    // The run counts as failed, yet the files are written with the records that could be read, and
    // they can be imported.
    EXPECT_FALSE(Export(database));
    EXPECT_THAT(errors.join(u'\n').toStdString(), HasSubstr("Kastensystem \"VORBAU\""));
    EXPECT_THAT(errors.last().toStdString(), HasSubstr("1"));
    EXPECT_FALSE(ReadFile("KastenSystem").contains("VORBAU"));
    EXPECT_TRUE(Import(target));
    // Exactly one record fewer than in the source, the damaged one.
    EXPECT_EQ(target->LoadObjects(Z_Sarvel_KastenSystem{})->Anzahl() + 1, Count<Z_Sarvel_KastenSystem>());
}

TEST_F(ExchangeTest, FilesAreReplacedTogetherOrNotAtAll) {
    ASSERT_TRUE(Export(database));
    const QByteArray slats = ReadFile("RollladenleistenHolz"), manufacturers = ReadFile("Hersteller");
    // The file of the manufacturers would now get another content. It must stay as it was because
    // a different set fails, which the dropped table sees to.
    ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(u"UPDATE ROLL_HERSTELLER SET HST_BEZEICHNUNG='Neu'"_s));
    ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(u"DROP TABLE ROLL_ROLLLADENLEISTENHOLZ"_s));
    EXPECT_FALSE(Export(database));
    EXPECT_FALSE(errors.isEmpty());
    EXPECT_EQ(ReadFile("RollladenleistenHolz"), slats);
    EXPECT_EQ(ReadFile("Hersteller"), manufacturers);

    // The path of a file in place of a folder, so that no file can be created there.
    choice.folder = GetPath("Hersteller");
    EXPECT_FALSE(Export(database));
    EXPECT_FALSE(errors.isEmpty());
}

TEST_F(ExchangeTest, WhoHasSomeFilesOnlyIsTold) {
    const std::shared_ptr<const Z_ExchangeSet> set = choice.sets.front(), blocked = std::make_shared<Verstellt>(choice.folder);
    const QString path = set->GetPath(choice.folder);
    // The order decides what is told. The blocked set comes first here, so the run fails before
    // any file was replaced.
    choice.sets = {blocked, set};
    EXPECT_FALSE(Export(database));
    EXPECT_EQ(errors.last(), ZGetText(u"ZST_XML_NICHTS_ERSETZT"_s));
    EXPECT_FALSE(QFile::exists(path));

    // Otherwise mkdir would fail in the export itself, and the run would end before the files are
    // put in place.
    QDir{}.rmdir(blocked->GetPath(choice.folder));
    // This time the first file is in place already when the second one fails, so the user hears
    // that only some were replaced.
    choice.sets = {set, blocked};
    EXPECT_FALSE(Export(database));
    EXPECT_EQ(errors.last(), ZGetText(u"ZST_XML_TEILWEISE_ERSETZT"_s));
    EXPECT_TRUE(QFile::exists(path));
}
