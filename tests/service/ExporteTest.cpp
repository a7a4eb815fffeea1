// The requests that write files.
#include "tests/service/ServiceTest.h"

#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAusfuehrung.h"
#include "Sarvelin/model/Z_Sarvel_Rabattgruppe.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "host/exchange/Z_XMLDOMDocument.h"

#include <QDir>

namespace {

class ExporteTest : public ServiceTest {
protected:
    // Gives the file as readable text for comparison. When loading or parsing fails, the error
    // details are returned instead, so a failed comparison shows the cause.
    std::string Read(const QString &path) {
        Z_XMLDOMDocument document;
        Z_Error error;
        const auto item = document.Load(folder.filePath(path), error) ? CreateFromXML(document, error) : nullptr;
        return item ? Describe(*item).toStdString() : error.GetDetails().join(u'\n').toStdString();
    }
    QStringList Files(const QString &path = u"."_s) {
        QStringList names = QDir{folder.filePath(path)}.entryList(QDir::Files);
        // Plain QString order, which compares character codes: capitals come before small letters,
        // and twice_R before twice__ because R (0x52) is lower than _ (0x5F).
        names.sort();
        return names;
    }

    std::string ExportAufmass(const QString &path) { return Ask(u"$export_aufmass_data"_s, {{u"aufmass_data_dir"_s, path}}); }
    std::string ExportArtikel(const QString &von, int number, const QString &name = u"art.xml"_s) {
        // An empty name goes out as it is; joined with the folder it would become a path, and the
        // case without a file name could not be asked.
        return Ask(u"$ART2MAWI"_s, {{u"hersteller"_s, von},
                                    {u"FileName"_s, name.isEmpty() ? name : folder.filePath(name)},
                                    {u"CurrentFileNbr"_s, number},
                                    {u"isolanguagecode"_s, u"de"_s},
                                    {u"isowaehrungcode"_s, u"EUR"_s}});
    }
    static std::string Okfail(bool ok, int number) {
        return "server_sarvelin\n  okfail " + std::string{ok ? "true" : "false"} + "\n  CurrentFileNbr " +
               std::to_string(number) + "\n";
    }

    QTemporaryDir folder;
};

} // namespace

TEST_F(ExporteTest, EachManufacturerHasAFileOfItsSystemsAndBoxes) {
    // Added as b, ä, A, b and expected below as A, ä, b, b: the boxes are ordered without regard
    // to case, with ä beside a, and the double short name is kept.
    const Z_ID kastensystem = Add<Z_Sarvel_KastenSystem>(u"KS"_s, [&](auto &system) {
        for (const QString &kurzbez : {u"b"_s, u"ä"_s, u"A"_s, u"b"_s})
            AddTo(system.GetKastenListe(), kurzbez).kastenhoehe = 165.5;
    });
    Add<Z_Sarvel_RollladenSystem>(u"RS2"_s);
    Add<Z_Sarvel_RollladenSystem>(u"RS1"_s, [&](auto &system) {
        system.SetMaterialbezug(2);
        // The identifier 4711 belongs to no box system here; the file is expected to hold only KS,
        // and the export still succeeds.
        for (const Z_ID id : {Z_ID{4711}, kastensystem}) {
            auto &zuordnung = *system.GetKastenSystemListe().AddNew();
            zuordnung.system = id;
            zuordnung.standard = 1;
        }
    });
    // What would lead out of the folder is only a name.
    Add<Z_Sarvell_Hersteller>(u"..\\x/y"_s);
    // Two manufacturers of one name would share a file, so one of them gets another underscore:
    // twice_ and twice__.
    for (int i = 0; i < 2; ++i) Add<Z_Sarvell_Hersteller>(u"twice"_s);

    // Twice, over the files of the first time.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(ExportAufmass(folder.path() + u'\\'), "service_data\n  return true\n");
    // The file of the manufacturer ..\x/y does not show up here: its name starts with a dot, and
    // QDir::Files alone leaves hidden files out. It is therefore looked up by name below.
    EXPECT_EQ(Files(u"Rollladen-Export"_s),
              (QStringList{u"MUSTER_Rollladendaten.xml"_s, u"twice_Rollladendaten.xml"_s, u"twice__Rollladendaten.xml"_s}));
    EXPECT_TRUE(QFile::exists(folder.filePath(u"Rollladen-Export/..%5Cx%2Fy_Rollladendaten.xml"_s)));
    const std::string kasten = "\"\n                kastenhoehe 165.5\n";
    EXPECT_EQ(Read(u"Rollladen-Export/MUSTER_Rollladendaten.xml"_s), R"(hersteller
  version 1
  kurzbezeichnung "MUSTER"
  bezeichnung "MUSTER lang"
  rollladensysteme_liste []
    rollladensystem
      kurzbezeichnung "RS1"
      bezeichnung "RS1 lang"
      materialbezug 2
      kastensysteme_liste []
        kastensystem
          kurzbezeichnung "KS"
          bezeichnung "KS lang"
          standard true
          kasten_liste []
            kasten
              kurzbezeichnung "A"
              bezeichnung "A lang"
              kastenhoehe 165.5
            kasten
              kurzbezeichnung "ä"
              bezeichnung "ä lang"
              kastenhoehe 165.5
            kasten
              kurzbezeichnung "b"
              bezeichnung "b lang"
              kastenhoehe 165.5
            kasten
              kurzbezeichnung "b"
              bezeichnung "b lang"
              kastenhoehe 165.5
    rollladensystem
      kurzbezeichnung "RS2"
      bezeichnung "RS2 lang"
      materialbezug 0
      kastensysteme_liste []
)");
}

TEST_F(ExporteTest, MeasurementsFailWithEachFileAndWithTheirFolder) {
    Add<Z_Sarvell_Hersteller>(u"ZULETZT"_s);
    // A folder that bears the name of the file keeps the file from being written. The manufacturer
    // ZULETZT must still get its own.
    ASSERT_TRUE(QDir{folder.path()}.mkpath(u"Rollladen-Export/MUSTER_Rollladendaten.xml"_s));
    EXPECT_EQ(ExportAufmass(folder.path()), "service_data\n  return false\n");
    EXPECT_EQ(Files(u"Rollladen-Export"_s), QStringList{u"ZULETZT_Rollladendaten.xml"_s});
    // No folder can be made below /dev/null, so here the target folder itself fails. An empty
    // path, in contrast, is not even answered.
    EXPECT_EQ(ExportAufmass(u"/dev/null"_s), "service_data\n  return false\n");
    EXPECT_EQ(ExportAufmass({}), "no answer");
}

// Whoever measures has all others.
TEST_F(ExporteTest, MeasurementsLeaveOutWhatIsDamaged) {
    // The length is passed because the bytes contain zeros, at the first of which QByteArray would
    // otherwise stop.
    const auto damage = [](auto &system) { system.datenblob.FromXBlob(QByteArray{"\1\0\0\0\1\1\1", 7}); };
    const Z_ID damaged = Add<Z_Sarvel_KastenSystem>(u"KS1"_s, damage), kastensystem = Add<Z_Sarvel_KastenSystem>(u"KS2"_s);
    Add<Z_Sarvel_RollladenSystem>(u"RS1"_s, damage);
    for (const QString &kurzbez : {u"RS2"_s, u"RS3"_s})
        Add<Z_Sarvel_RollladenSystem>(kurzbez, [&](auto &system) {
            // Both systems name the damaged box system and the intact one; only the intact one may
            // remain in each.
            for (const Z_ID id : {damaged, kastensystem}) system.GetKastenSystemListe().AddNew()->system = id;
        });
    Add<Z_Sarvell_Hersteller>(u"ZULETZT"_s);
    EXPECT_EQ(ExportAufmass(folder.path()), "service_data\n  return false\n");
    const std::string file = Read(u"Rollladen-Export/MUSTER_Rollladendaten.xml"_s);
    // The quotation marks limit the count to short names, since the long name "KS2 lang" has no
    // mark right after KS2. KS2 is counted twice, once below RS2 and once below RS3, while the
    // damaged RS1 and KS1 are gone.
    for (const auto &[kurzbez, count] : {std::pair{"\"RS1\"", 0}, {"\"RS2\"", 1}, {"\"KS1\"", 0}, {"\"KS2\"", 2}})
        EXPECT_EQ(Count(file, kurzbez), count) << kurzbez;
    EXPECT_TRUE(QFile::exists(folder.filePath(u"Rollladen-Export/ZULETZT_Rollladendaten.xml"_s)));
}

TEST_F(ExporteTest, VariantsBecomeArticles) {
    const Z_ID palette = Add<Z_Sarvel_AusfPalette>(u"W"_s),
               rabatt = Add<Z_Sarvel_Rabattgruppe>(u"RG"_s, [](auto &r) { r.SetProzentsatz(5); });
    const Z_ID eintrag = Add<Z_Sarvel_AusfTabelle>({}, [&](auto &e) {
        // Comes out as 0007 in kurzbezeichnung, filled up to four digits, while bezeichnung is
        // taken from the palette: W lang.
        e.SetAusfNr(u"7"_s);
        e.SetAusfProfil(palette);
    });
    const auto add = [&](const QString &kurzbez, int profilart, int aktiv, double stangenlaenge) {
        const Z_ID profil = Add<Z_Sarvel_ProfileAllg>(kurzbez, [&](auto &p) {
            p.SetProfilart(profilart);
            p.SetAktiv(aktiv);
            p.SetMengeneinheit(1);
        });
        Add<Z_Sarvel_ProfileAusfuehrung>({}, [&](auto &variante) {
            variante.SetProfil(profil);
            variante.SetAusfuehrung(eintrag);
            variante.SetBestellnummer(u"B"_s);
            variante.SetNrErweiterung(u"N"_s);
            variante.SetStangenlaenge(stangenlaenge);
            variante.SetVerschnitt(10);
            variante.SetPreis(12.5);
            variante.SetRabattgruppe(rabatt);
        });
    };
    // Of these five variants only P and P@ become articles: A has the kind 5, inactive is switched
    // off and short has a Stangenlaenge of 0.
    add(u"A"_s, 5, 1, 6);
    add(u"P"_s, 1, 1, 6);
    add(u"P@"_s, 1, 1, 6);
    add(u"inactive"_s, 1, 0, 6);
    add(u"short"_s, 1, 1, 0);

    // The number sent is the last one used: 4 leads to the file art(5).xml and to 5 in the answer.
    EXPECT_EQ(ExportArtikel(u"MUSTER"_s, 4), Okfail(true, 5));
    EXPECT_EQ(Files(), QStringList{u"art(5).xml"_s});
    const std::string file = Read(u"art(5).xml"_s);
    EXPECT_EQ(Count(file, "    artikel\n"), 2);
    // Cut before the last article, so only the head and the whole of P are compared; P@ comes
    // after it.
    EXPECT_EQ(file.substr(0, file.rfind("    artikel\n")), R"(exportdaten
  isolanguagecode "de"
  isowaehrungcode "EUR"
  rollladendaten []
    artikel
      hersteller "MUSTER"
      nummer "P"
      nummer_intern ""
      bezeichnung "P lang"
      langbezeichnung ""
      bestellnummer "B"
      nrerweiterung "N"
      laenge 6.0
      verschnittprozent 10.0
      einheit "Stck"
      kgjeeinheit 0.0
      preis 12.5000
      profildaten
        gruppe ""
        kurzbezeichnung "0007"
        bezeichnung "W lang"
        aussenfarbe ""
        innenfarbe ""
        grundkoerper ""
        stangenlaenge2 0.0
        dichtungen
          nummer ""
          dichtungsdatenliste []
      kanteldaten
        holzart ""
        staerke 0.0
        breite 0.0
        maxlaenge 0.0
      rabatteintrag
        rabattgruppen_nummer "RG"
        prozent 5.0
      glasdaten
        kombinierbar ""
        ersetzen ""
        verlauf ""
        strukturseite ""
        dicke 0.0
        glasaufbau
          scheibe1 0.0
          szr1 0.0
          scheibe2 0.0
          szr2 0.0
          scheibe3 0.0
)");

    // Nothing to write is no failure; what could not be written is.
    EXPECT_EQ(ExportArtikel(u"nobody"_s, 7), Okfail(true, 8));
    // The counter tells the two failures apart: a file that cannot be created has already used up
    // the number 8, while an empty name fails before a number is taken and leaves 7.
    EXPECT_EQ(ExportArtikel(u"MUSTER"_s, 7, u"missing/art.xml"_s), Okfail(false, 8));
    EXPECT_EQ(ExportArtikel(u"MUSTER"_s, 7, {}), Okfail(false, 7));
    EXPECT_EQ(Files(), QStringList{u"art(5).xml"_s});
}

TEST_F(ExporteTest, AnExportThatFailsLeavesTheFilesOfTheLastOne) {
    const Z_ID profil = Add<Z_Sarvel_ProfileAllg>(u"P"_s, [](auto &p) { p.SetProfilart(1); });
    const Z_ID eintrag = Add<Z_Sarvel_AusfTabelle>({}, [](auto &e) { e.SetAusfNr(u"0001"_s); });
    Add<Z_Sarvel_ProfileAusfuehrung>({}, [&](auto &variante) {
        variante.SetProfil(profil);
        variante.SetAusfuehrung(eintrag);
        variante.SetStangenlaenge(1);
    });
    ASSERT_EQ(ExportArtikel(u"MUSTER"_s, 0), Okfail(true, 1));
    const std::string before = Read(u"art(1).xml"_s);
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    // The variant names no discount group, yet the export fails without their table. The counter
    // stays at 0 and art(1).xml keeps its content.
    ASSERT_TRUE(workspace->GetStatementExecutor().ExecuteStatement(u"DROP TABLE dbo.ROLL_RABATTGRUPPEN"_s));
    EXPECT_EQ(ExportArtikel(u"MUSTER"_s, 0), Okfail(false, 0));
    EXPECT_TRUE(log.HasErrors());
    EXPECT_EQ(Files(), QStringList{u"art(1).xml"_s});
    EXPECT_EQ(Read(u"art(1).xml"_s), before);
}

TEST_F(ExporteTest, AThousandArticlesFillAFile) {
    const Z_ID eintrag = Add<Z_Sarvel_AusfTabelle>({}, [](auto &e) { e.SetAusfNr(u"0001"_s); });
    const Z_ID profil = Add<Z_Sarvel_ProfileAllg>(u"P"_s, [](auto &p) { p.SetProfilart(1); });
    const auto add = [&](int count) {
        Z_Transaction transaction{*workspace};
        for (int i = 0; i < count; ++i)
            Add<Z_Sarvel_ProfileAusfuehrung>({}, [&](auto &variante) {
                variante.SetProfil(profil);
                variante.SetAusfuehrung(eintrag);
                // Must not be 0, or the variant would be left out of the export.
                variante.SetStangenlaenge(1);
            });
        transaction.Commit();
    };
    add(1000);
    // The thousandth article fills file 1 and moves the counter on to 2, although no second file
    // is written while nothing is left for it. With 1001 articles the counter is 2 again, but now
    // art(2).xml exists and holds one article.
    EXPECT_EQ(ExportArtikel(u"MUSTER"_s, 0), Okfail(true, 2));
    EXPECT_EQ(Files(), QStringList{u"art(1).xml"_s});
    add(1);
    EXPECT_EQ(ExportArtikel(u"MUSTER"_s, 0), Okfail(true, 2));
    const std::string second = Read(u"art(2).xml"_s);
    // Unlike the first file of an export, the following one carries no language and no currency.
    EXPECT_TRUE(second.starts_with("exportdaten\n  rollladendaten []\n    artikel\n"));
    EXPECT_EQ(Count(second, "    artikel\n"), 1);
}
