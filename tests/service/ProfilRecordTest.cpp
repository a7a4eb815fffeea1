// The records of profiles and wooden slats.
#include "tests/service/ServiceTest.h"

#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/service/ProfilRecord.h"
#include "tests/frame/Neighbour.h"

namespace {

using Profil = Z_Sarvel_ProfileAllg;

class ProfilRecordTest : public ServiceTest {
protected:
    Z_ID AddProfil(const QString &kurzbez, int profilart, const std::function<void(Profil &)> &fill = {}) {
        return Add<Profil>(kurzbez, [&](Profil &profil) {
            profil.SetProfilart(profilart);
            if (fill) fill(profil);
        });
    }
    static void Attach(Profil &profil, Z_ID zusatzprofil, const QString &formel = {}) {
        // The entry lives only in the record in memory; it reaches the database when the caller
        // stores the profile, by Add or by Update.
        Z_Zusatzprofile &eintrag = *profil.GetZusatzprofileListe().AddNew();
        eintrag.zusatzprofil = zusatzprofil;
        eintrag.formel = formel;
    }

    // One record after the other, as in one answer.
    std::string Build(std::initializer_list<std::pair<int, Z_ID>> profile) {
        const Z_ExchangeItemClass arguments = ToRecord({{u"sprache"_s, u"en"_s}});
        // One context serves all records of the answer. That is how a profile already told is
        // recognised, so a new context for each record would bring repeated profiles in full
        // again. BuildProfilRecord is called directly, which allows a kind other than the stored
        // one.
        ServiceContext context{*workspace, arguments};
        Z_ExchangeItemClass answer{u"answer"_s};
        for (const auto &[profilart, id] : profile)
            BuildProfilRecord(answer.AddRecord(u"profil"_s), profilart, id, u"F"_s, context);
        return Describe(answer).toStdString();
    }
};

} // namespace

TEST_F(ProfilRecordTest, RollladenprofilHasItsMeasuresAndAdditionalProfiles) {
    // Must be stored first, because R refers to it by its identifier. As kind 4 it brings its list
    // of times.
    const Z_ID zusatz = AddProfil(u"Z"_s, 4, [](Profil &profil) {
        Z_Zeiten &zeit = *profil.GetZeitenListe().AddNew();
        zeit.platz = 7;
        zeit.zeit = 1.5;
        zeit.formel = u"E*2"_s;
    });
    AddProfil(u"R"_s, 1, [&](Profil &profil) {
        profil.SetFarbkennzeichen(1);
        profil.SetMengeneinheit(1);
        profil.SetSkizzennummer(u"S1"_s);
        // The measures count up from 1 to 9, so a value that lands in the wrong element shows at
        // once.
        profil.SetProfilbreite(1);
        profil.SetProfilstaerke(2);
        profil.SetNutbreite(3);
        profil.SetNuttiefe(4);
        profil.SetNippelmass(5);
        profil.SetEinstandmass(6);
        profil.SetTechAbwicklung(7);
        profil.SetMechAbwicklung(8);
        profil.SetGewicht(9);
        Attach(profil, zusatz, u"PAM"_s);
        // An entry without a profile and formula is dropped, while the unknown identifier 4711
        // below stays as an element with exist 0 and loses its formula PLM. Three entries thus
        // make two elements.
        Attach(profil, {});
        Attach(profil, Z_ID{4711}, u"PLM"_s);
    });
    EXPECT_EQ(Service(11, {{u"kurzbez"_s, u"R"_s}, {u"sprache"_s, u"en"_s}}), R"(server_sarvelin
  rollladenprofil
    exist 1
    kurzbez "R"
    bezeichnung "R lang"
    drucktext "R deutsch"
    drucktext2 "R english"
    farbkennzeichen 1
    mengeneinheit_nr 1
    mengeneinheit "Stck"
    skizzennummer "S1"
    skizzenbereich "KU"
    fertigmassbreite 1.0
    fertigmassdicke 2.0
    nutbreite 3.0
    nuttiefe 4.0
    nippelmass 5.0
    einstandmass 6.0
    techabwicklung 7.0
    mechabwicklung 8.0
    gewicht 9.0
    zusatzprofilliste []
      zusatzprofil
        exist 1
        kurzbez "Z"
        formel "PAM"
        bezeichnung "Z lang"
        drucktext "Z deutsch"
        drucktext2 "Z english"
        farbkennzeichen 0
        mengeneinheit_nr 0
        mengeneinheit "m"
        skizzennummer ""
        skizzenbereich "KU"
        fertigmassbreite 0.0
        fertigmassdicke 0.0
        zeitenliste []
          zeitzeile
            formel "E*2"
            zeit 1.5
            platz 7
      zusatzprofil
        exist 0
        kurzbez ""
)");
}

TEST_F(ProfilRecordTest, IsFoundAmongTheManufacturersRollladenprofile) {
    AddProfil(u"K"_s, 2);
    // K is there, but as kind 2, which does not count for this request. The short name asked for
    // is repeated in the answer.
    EXPECT_EQ(Service(11, {{u"kurzbez"_s, u"K"_s}}), "server_sarvelin\n  rollladenprofil\n    exist 0\n    kurzbez \"K\"\n");
    EXPECT_EQ(Service(11), "server_sarvelin\n  rollladenprofil\n    exist 0\n    kurzbez \"\"\n");
}

TEST_F(ProfilRecordTest, KastenprofilHasReinforcementsUpToEachLength) {
    const Z_ID stahl = AddProfil(u"ST"_s, 5);
    const Z_ID kasten = AddProfil(u"K"_s, 2, [&](Profil &profil) {
        Z_VstTabellen &tabelle = *profil.GetVstTabellenListe().AddNew();
        tabelle.nr = 3;
        tabelle.bezeichnung = u"Stahl"_s;
        // Rows that were never filled are left out, so the rows 0, 2 and 9 become three lengths in
        // succession. The last has a length but no profile and appears with exist 0.
        tabelle.zeilen[0] = {1000, stahl};
        tabelle.zeilen[2] = {2000, stahl};
        tabelle.zeilen[9] = {3000, {}};
        // A table left blank is still told, with the number 0 and an empty list.
        profil.GetVstTabellenListe().AddNew();
    });
    const std::string record = Build({{2, kasten}});
    // Should the list be missing, find gives npos and substr throws, which fails the test.
    const std::string tables = record.substr(record.find("    vsttabellenliste"));
    // The profile ST is told whole at 1000 and only named at 2000, since both belong to one
    // answer.
    EXPECT_EQ(tables, R"(    vsttabellenliste []
      vsttabelle
        nr 3
        bezeichnung "Stahl"
        laengenliste []
          laenge
            bis 1000.0
            datenverst
              exist 1
              kurzbez "ST"
              formel ""
              bezeichnung "ST lang"
              drucktext "ST deutsch"
              drucktext2 "ST english"
              farbkennzeichen 0
              mengeneinheit_nr 0
              mengeneinheit "m"
              skizzennummer ""
              skizzenbereich "KU"
              fertigmassbreite 0.0
              fertigmassdicke 0.0
          laenge
            bis 2000.0
            datenverst
              exist 1
              kurzbez "ST"
              formel ""
          laenge
            bis 3000.0
            datenverst
              exist 0
              kurzbez ""
      vsttabelle
        nr 0
        bezeichnung ""
        laengenliste []
    zusatzprofilliste []
)");
}

TEST_F(ProfilRecordTest, TheKindAskedForDecides) {
    // Stored as kind 3, then told as five different kinds. As kind 3 its Nutbreite of 55 becomes
    // deckbreite; kind 9 ends like kind 5.
    const Z_ID profil = AddProfil(u"P"_s, 3, [](Profil &p) { p.SetNutbreite(55); });
    for (const auto &[profilart, formel, end] :
         {std::tuple{1, false, "zusatzprofilliste []\n"},
          {3, true,
           "    deckbreite 55.0\n    techabwicklung 0.0\n    mechabwicklung 0.0\n    gewicht 0.0\n    zusatzprofilliste []\n"},
          {4, true, "zeitenliste []\n"},
          {5, true, "fertigmassdicke 0.0\n"},
          {9, true, "fertigmassdicke 0.0\n"}}) {
        const std::string record = Build({{profilart, profil}});
        // Here formel is a bool compared with a count: false asks for 0 hits, as kind 1 tells no
        // formula, and true for exactly 1.
        EXPECT_EQ(Count(record, "kurzbez \"P\"\n    formel \"F\""), formel) << profilart;
        EXPECT_TRUE(record.ends_with(end)) << profilart << record;
    }
}

TEST_F(ProfilRecordTest, EachProfileIsWrittenInFullOnce) {
    // Another one of the same short name is not the same profile.
    const Z_ID first = AddProfil(u"Z"_s, 4),
               second = AddProfil(u"Z"_s, 5, [](Profil &profil) { profil.SetBezeichnung(u"other"_s); });
    // The third record repeats the first profile, so it stops after the formula. The second one
    // shares the short name Z but has its own identifier and is told whole.
    const std::string record = Build({{4, first}, {5, second}, {4, first}});
    EXPECT_EQ(Count(record, "bezeichnung \"Z lang\""), 1);
    EXPECT_EQ(Count(record, "bezeichnung \"other\""), 1);
    EXPECT_TRUE(record.ends_with("  profil\n    exist 1\n    kurzbez \"Z\"\n    formel \"F\"\n"));
}

TEST_F(ProfilRecordTest, ProfilesThatNameEachOtherEnd) {
    // Both must be stored before either can name the other, so the entries are attached in a
    // second step and written by Update.
    const Z_ID a = AddProfil(u"A"_s, 1), b = AddProfil(u"B"_s, 1);
    for (const auto &[owner, other] : {std::pair{a, b}, {b, a}}) {
        const auto profil = workspace->LoadObject<Profil>(owner);
        Attach(*profil, owner);
        Attach(*profil, other);
        ASSERT_TRUE(workspace->Update(*profil));
    }
    const std::string answer = Service(11, {{u"kurzbez"_s, u"A"_s}});
    // A itself, A in its own list and B make three. Only the outer A and B have a bezeichnung,
    // since the listed A is merely named.
    EXPECT_EQ(Count(answer, "exist 1"), 3);
    EXPECT_EQ(Count(answer, "bezeichnung"), 2);
}

namespace {

// Makes the neighbour fixture usable as a plain object inside another test: the using lines make
// these members public, and TestBody is pure virtual in testing::Test, so it needs a body.
// GoogleTest does not run this object and calls no SetUp for it.
struct Neighbours : NeighbourTest {
    using NeighbourTest::Register;
    using NeighbourTest::TakeRequests;
    using NeighbourTest::WillAnswer;
    void TestBody() override {}
};

} // namespace

TEST_F(ServiceTest, SlatTellsItsMeasuresAndTheArticleOfItsAluminiumPart) {
    Add<Z_Sarvel_RollladenleistenHolz>(u"L"_s, [](auto &leiste) {
        leiste.SetNutbreiteHolz(1);
        leiste.SetNuttiefeHolz(2);
        leiste.SetNippelmass(3);
        leiste.SetSkizzennummer(u"S"_s);
        leiste.SetFertigmassBreite(4);
        leiste.SetHobelmassBreite(5);
        leiste.SetZuschnittmassBreite(6);
        leiste.SetFertigmassDicke(7);
        leiste.SetHobelmassDicke(8);
        leiste.SetZuschnittmassDicke(9);
        leiste.SetArtikelnummer(u"4711"_s);
        leiste.SetNutbreiteAlu(10);
        leiste.SetNuttiefeAlu(11);
        leiste.SetDifferenzmass(12);
    });
    Neighbours neighbours;
    // The neighbour and its answer must be ready before Ask, because the article is fetched while
    // the record is built.
    neighbours.Register(u"DEMBO"_s);
    auto &article = neighbours.WillAnswer(u"$ZBS_FILL_BASISARTIKEL_FT_STANDARD"_s);
    article.Add(u"kurzbezeichnung"_s, u"Alu"_s);
    article.Add(u"ekpreis"_s, Z_Currency{12.34});
    // Slats belong to no manufacturer.
    const Arguments arguments{
        {u"servicenr"_s, 10}, {u"hersteller"_s, u"nobody"_s}, {u"kurzbez"_s, u"L"_s}, {u"sprache"_s, u"en"_s}};
    EXPECT_EQ(Ask(u"$get_konstruktion_data"_s, arguments), R"(server_sarvelin
  rollladenleiste
    exist 1
    kurzbez "L"
    bezeichnung "L lang"
    drucktext "L deutsch"
    drucktext2 "L english"
    nutbreite 1.0
    nuttiefe 2.0
    nippelmass 3.0
    skizzennummer "S"
    skizzenbereich "PQ"
    fertigmassbreite 4.0
    hobelmassbreite 5.0
    zuschnittmassbreite 6.0
    fertigmassdicke 7.0
    hobelmassdicke 8.0
    zuschnittmassdicke 9.0
    aluteil
      artikelnummer "4711"
      bezeichnung "Alu"
      verschnitt 0.0
      preis 12.34
      nutbreitealu 10.0
      nuttiefealu 11.0
      differenzmass 12.0
)");
    // The article number of the slat is the key that the neighbour is asked for.
    EXPECT_TRUE(neighbours.TakeRequests().join(u' ').contains(u"key=4711"_s));
    // No second answer was prepared. The number still comes from the slat itself, while the name
    // and price of the article fall back to empty and 0.
    EXPECT_TRUE(Ask(u"$get_konstruktion_data"_s, arguments, u"aluteil"_s)
                    .starts_with("aluteil\n  artikelnummer \"4711\"\n  bezeichnung \"\"\n  verschnitt 0.0\n  preis 0.0\n"));
    EXPECT_EQ(Service(10, {{u"kurzbez"_s, u"X"_s}}), "server_sarvelin\n  rollladenleiste\n    exist 0\n    kurzbez \"X\"\n");
}
