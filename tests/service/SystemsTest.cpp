// The answers about box, curtain and operation systems, and about the profiles of one box or curtain.
#include "tests/service/ServiceTest.h"

#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"

namespace {

// Adds a helper for profiles to the fixture. The tests compare whole answers where they can, so a
// changed order, type or indentation of a field fails them as much as a wrong value.
class SystemsTest : public ServiceTest {
protected:
    Z_ID AddProfil(const QString &kurzbez, int profilart) {
        // Capturing by reference is fine here, as Add calls the function before it returns.
        return Add<Z_Sarvel_ProfileAllg>(kurzbez, [&](auto &profil) { profil.SetProfilart(profilart); });
    }
};

} // namespace

TEST_F(SystemsTest, BoxSystemHoldsItsActiveBoxesWithTheCurtainsThatFit) {
    // Stored first because the box below refers to it by id. It is inactive, yet the answer still
    // names it "PS": only the boxes themselves are filtered by their flag in this answer.
    const Z_ID panzersystem = Add<Z_Sarvel_PanzerSystem>(u"PS"_s, [](auto &system) { system.SetAktiv(0); });
    // The function runs before the insert, so the lists filled in it are stored together with the
    // system.
    Add<Z_Sarvel_KastenSystem>(u"KS"_s, [&](auto &system) {
        system.SetMaterialbezug(2);
        system.SetProfilgruppe(u"PG"_s);
        system.SetSkizzennummer(u"4711"_s);
        system.SetBezugKastenlaenge(1);
        system.SetBezugGrenzmass(3);
        system.SetKastenkorrektur(-2.5);
        system.SetAbzugVerstaerkung(12);
        Z_Kasten &kasten = AddTo(system.GetKastenListe(), u"K165"_s);
        kasten.kastenhoehe = 165;
        kasten.kastentiefe = 170;
        kasten.kasteneinstand = 20;
        kasten.panzerzugabe = 150;
        kasten.bmodikasten = 7;
        kasten.maxkastenbreite = 4000;
        kasten.maxpanzerflaeche = 8.5;
        kasten.aussenprofil = u"AP"_s;
        // An empty id, the stored curtain system and an id without a row. The answer holds a
        // single panzerhoehe, that of "PS", so heights whose system cannot be found are left out.
        for (const Z_ID id : {Z_ID{}, panzersystem, Z_ID{4711}}) {
            Z_EinsatzHoehen &hoehe = *kasten.panzerhoehenliste.AddNew();
            hoehe.panzersystem = id;
            hoehe.panzer = u"P37"_s;
            hoehe.maxpanzerhoehe = 2100;
        }
        // Inactive and placed between two active boxes: the answer must go from K165 straight to
        // K205.
        AddTo(system.GetKastenListe(), u"K180"_s).aktiv = 0;
        // Keeps its default values, to show that unset measures are written as 0.0 and an empty
        // list still appears.
        AddTo(system.GetKastenListe(), u"K205"_s);
    });

    // The language asked for goes into drucktext2, while drucktext stays German. The measures were
    // set from integers but are doubles in the answer, hence 165.0, whereas bmodikasten remains
    // the integer 7.
    EXPECT_EQ(Service(2, {{u"kurzbez"_s, u"KS"_s}, {u"sprache"_s, u"en"_s}}), R"(server_sarvelin
  kastensystem
    exist 1
    kurzbez "KS"
    bezeichnung "KS lang"
    materialbezug 2
    profilgruppe "PG"
    drucktext "KS deutsch"
    drucktext2 "KS english"
    skizzennummer "4711"
    skizzenbereich "FF"
    bezugkastenlaenge 1
    bezuggrenzmass 3
    kastenkorrektur -2.5
    abzugverstaerkung 12.0
    kastenliste []
      kasten
        kurzbez "K165"
        bezeichnung "K165 lang"
        drucktext "K165 deutsch"
        drucktext2 "K165 english"
        aktiv 1
        kastenhoehe 165.0
        kastentiefe 170.0
        kasteneinstand 20.0
        panzerzugabe 150.0
        bmodikasten 7
        maxkastenbreite 4000.0
        maxpanzerflaeche 8.5
        aussenprofil "AP"
        panzerhoehenliste []
          panzerhoehe
            panzersystem "PS"
            panzer "P37"
            maxpanzerhoehe 2100.0
      kasten
        kurzbez "K205"
        bezeichnung "K205 lang"
        drucktext "K205 deutsch"
        drucktext2 "K205 english"
        aktiv 1
        kastenhoehe 0.0
        kastentiefe 0.0
        kasteneinstand 0.0
        panzerzugabe 0.0
        bmodikasten 0
        maxkastenbreite 0.0
        maxpanzerflaeche 0.0
        aussenprofil ""
        panzerhoehenliste []
)");
}

TEST_F(SystemsTest, CurtainSystemTellsWhichCurtainsHaveAnEndBar) {
    Add<Z_Sarvel_PanzerSystem>(u"PS"_s, [&](auto &system) {
        Z_Panzer &panzer = AddTo(system.GetPanzerListe(), u"P37"_s);
        panzer.maxpanzerbreite = 3000;
        panzer.maxpanzerhoehe = 2500;
        panzer.maxpanzerflaeche = 6;
        panzer.bmodipanzer = 2;
        panzer.gewicht = 3.25;
        // The three uses together give endstab 1 below, while P52, with the single use 3, gets
        // endstab 0. The 1 stands in the middle, so a look at the first or last entry alone would
        // not tell the two lists apart by it.
        for (const int verwendung : {2, 1, 4}) panzer.panzerprofilliste.AddNew()->verwendung = verwendung;
        // An aktiv of 2 keeps the curtain out of the answer just as 0 does, so a mere test for
        // non-zero would not be enough.
        AddTo(system.GetPanzerListe(), u"P40"_s).aktiv = 2;
        AddTo(system.GetPanzerListe(), u"P52"_s).panzerprofilliste.AddNew()->verwendung = 3;
    });

    // No language is asked for here, so drucktext2 is there but empty.
    EXPECT_EQ(Service(3, {{u"kurzbez"_s, u"PS"_s}}), R"(server_sarvelin
  panzersystem
    exist 1
    kurzbez "PS"
    bezeichnung "PS lang"
    materialbezug 0
    profilgruppe ""
    drucktext "PS deutsch"
    drucktext2 ""
    panzerliste []
      panzer
        kurzbez "P37"
        bezeichnung "P37 lang"
        drucktext "P37 deutsch"
        drucktext2 ""
        aktiv 1
        maxpanzerbreite 3000.0
        maxpanzerhoehe 2500.0
        maxpanzerflaeche 6.0
        gewicht 3.25
        bmodipanzer 2
        endstab 1
      panzer
        kurzbez "P52"
        bezeichnung "P52 lang"
        drucktext "P52 deutsch"
        drucktext2 ""
        aktiv 1
        maxpanzerbreite 0.0
        maxpanzerhoehe 0.0
        maxpanzerflaeche 0.0
        gewicht 0.0
        bmodipanzer 0
        endstab 0
)");
}

TEST_F(SystemsTest, OperationSystemHoldsItsActiveOperationsWithTheirArticles) {
    Add<Z_Sarvel_BedienSystem>(u"BS"_s, [&](auto &system) {
        system.SetMaterialbezug(1);
        system.SetSkizzennummer(u"0815"_s);
        system.SetSkizzenbreite(30);
        system.SetSkizzenhoehe(40);
        system.SetVstKuerzung(5);
        system.SetBeidseitig(1);
        Z_Bedienung &gurt = AddTo(system.GetBedienungListe(), u"GURT"_s);
        gurt.maxbreite = 2000;
        gurt.maxhoehe = 2400;
        gurt.maxflaeche = 4.5;
        gurt.maxgewicht = 15;
        gurt.bmodibedienung = 3;
        gurt.bedienkz = u"G"_s;
        gurt.bearbeitungsvorgabe = u"BV"_s;
        gurt.abzugsmassbedienseite = 1;
        gurt.abzugsmassteilungmitte = 2;
        gurt.abzugsmassendseite = 3;
        // Only the name is set and no profile "KP" is stored. With materialbezug 1 the answer
        // takes the name from the operation itself and still says exist 1.
        gurt.kastenprofilkurzbez = u"KP"_s;
        Z_BedienArtikel &artikel = *gurt.artikelliste.AddNew();
        artikel.artnr = u"A1"_s;
        artikel.menge = 2;
        artikel.zulbedienseite = 1;
        // Inactive, so the answer ends with the articles of GURT.
        AddTo(system.GetBedienungListe(), u"KURBEL"_s).aktiv = 0;
    });

    EXPECT_EQ(Service(4, {{u"kurzbez"_s, u"BS"_s}}), R"(server_sarvelin
  bediensystem
    exist 1
    kurzbez "BS"
    bezeichnung "BS lang"
    materialbezug 1
    profilgruppe ""
    drucktext "BS deutsch"
    drucktext2 ""
    skizzennummer "0815"
    skizzenbreite 30.0
    skizzenhoehe 40.0
    skizzenbereich "FF"
    verstkuerzung 5.0
    beidseitig 1
    bedienungliste []
      bedienung
        kurzbez "GURT"
        bezeichnung "GURT lang"
        drucktext "GURT deutsch"
        drucktext2 ""
        aktiv 1
        maxbreite 2000.0
        maxhoehe 2400.0
        maxflaeche 4.5
        maxgewicht 15.0
        bmodibedienung 3
        bedienkz "G"
        bearbeitungsvorgabe "BV"
        abzugsmassbedienseite 1.0
        abzugsmassteilungmitte 2.0
        abzugsmassendseite 3.0
        kastenprofil
          exist 1
          kurzbez "KP"
        artikelliste []
          artikel
            artnr "A1"
            menge 2
            zulbedienseite 1
)");
}

TEST_F(SystemsTest, BoxProfileOfAnOperationIsWrittenWholeOnceWhenItIsTheModulesOwn) {
    const Z_ID profil = AddProfil(u"KP"_s, 2);
    Add<Z_Sarvel_BedienSystem>(u"BS"_s, [&](auto &system) {
        // Two operations share one profile and the third has an empty id. Materialbezug is left
        // unset, unlike the 1 in the test before, and this makes the id count and not the name.
        for (const Z_ID id : {profil, profil, Z_ID{}}) {
            Z_Bedienung &bedienung = AddTo(system.GetBedienungListe(), u"B"_s);
            bedienung.kastenprofil = id;
            // A decoy: it must not show up in the answer, not even for the operation with the
            // empty id.
            bedienung.kastenprofilkurzbez = u"ignored"_s;
        }
    });
    const std::string answer = Service(4, {{u"kurzbez"_s, u"BS"_s}});
    // Both the whole and the short form begin with these lines, so each of the two operations
    // gives one hit. The ten spaces are depth five in Describe.
    EXPECT_EQ(Count(answer, "kastenprofil\n          exist 1\n          kurzbez \"KP\""), 2);
    // The system's own skizzenbereich is "FF", so "KU" can only come from the profile written
    // whole, and that happens once for two uses.
    EXPECT_EQ(Count(answer, "skizzenbereich \"KU\""), 1);
    EXPECT_EQ(Count(answer, "ignored"), 0);
}

TEST_F(SystemsTest, ProfilesOfABoxFollowTheSystemsMaterial) {
    const Z_ID profil = AddProfil(u"KP"_s, 2);
    // KS0 and KS2 get the same boxes and entries, so their answers differ only through
    // materialbezug.
    for (const int materialbezug : {0, 2})
        Add<Z_Sarvel_KastenSystem>(u"KS%1"_s.arg(materialbezug), [&](auto &system) {
            system.SetMaterialbezug(materialbezug);
            // K165 is there twice on purpose: both boxes of that name are answered, each with a
            // list of its own, and K180 is not.
            for (const QString &kurzbez : {u"K165"_s, u"K180"_s, u"K165"_s}) {
                Z_Kasten &kasten = AddTo(system.GetKastenListe(), kurzbez);
                // Each box has four entries, of which the answer holds two. For KS2 they are 7 and
                // 6, in the order of the list and not by number.
                for (const int art : {7, 2, 6, 4}) {
                    Z_KastenProfil &eintrag = *kasten.kastenprofilliste.AddNew();
                    eintrag.profilart = art;
                    eintrag.profil = profil;
                    // Differs from the profile's "KP", so the answer shows where its name comes
                    // from: KS2 gives "Nr 7" and "Nr 6", KS0 gives "KP".
                    eintrag.kurzbez = u"Nr %1"_s.arg(art);
                    eintrag.verwendung = 1;
                    eintrag.bedienkz = u"G"_s;
                    eintrag.anzahl = 2;
                    eintrag.laengenkorrektur = -3;
                    eintrag.durchgehendbeiteilung = 4;
                    eintrag.ausfblende = 5;
                }
            }
        });
    // Begins with a line break, so it can follow directly after a line that has none yet.
    const std::string verwendung = R"(
      verwendung 1
      anzahl 2
      laengenkorrektur -3.0
      bedienkz "G"
      durchgehendbeiteilung 4
      ausfblende 5
)";

    // The list of one box, expected twice below because two boxes are called K165.
    const std::string fremde = "  kastenprofilliste []\n"
                               "    kastenprofil\n      exist 1\n      kurzbez \"Nr 7\"" +
                               verwendung + "    profilbaugruppe\n      exist 1\n      kurzbez \"Nr 6\"" + verwendung;
    EXPECT_EQ(Service(7, {{u"kastensystem"_s, u"KS2"_s}, {u"kasten"_s, u"K165"_s}}), "server_sarvelin\n" + fremde + fremde);

    const std::string eigene = Service(7, {{u"kastensystem"_s, u"KS0"_s}, {u"kasten"_s, u"K165"_s}});
    // Two boxes with two entries each, all pointing to the same profile.
    EXPECT_EQ(Count(eigene, "kurzbez \"KP\""), 4);
    // Whole once in the entire answer and not once per box; the other three mentions are short.
    EXPECT_EQ(Count(eigene, "vsttabellenliste"), 1) << "the profile is written whole once";
    // The entry's own fields follow each mention, the whole one as well as the short ones.
    EXPECT_EQ(Count(eigene, verwendung), 4);
    // The last entry has profilart 4 and comes as zusatzprofil, in the short form: name and
    // formel, then the entry's fields.
    EXPECT_TRUE(eigene.ends_with("    zusatzprofil\n      exist 1\n      kurzbez \"KP\"\n      formel \"\"" + verwendung))
        << eigene;
}

TEST_F(SystemsTest, ProfilesOfACurtainFollowTheSystemsMaterial) {
    const Z_ID profil = AddProfil(u"PP"_s, 3);
    for (const int materialbezug : {0, 1})
        Add<Z_Sarvel_PanzerSystem>(u"PS%1"_s.arg(materialbezug), [&](auto &system) {
            system.SetMaterialbezug(materialbezug);
            Z_Panzer &panzer = AddTo(system.GetPanzerListe(), u"P37"_s);
            // Art 2 is missing from the PS1 answer below; 5, 3 and 4 come as verstaerkung,
            // panzerprofil and zusatzprofil, in the order of the list.
            for (const int art : {2, 5, 3, 4}) {
                Z_PanzerProfil &eintrag = *panzer.panzerprofilliste.AddNew();
                eintrag.profilart = art;
                // Art 5 points to an id without a row. PS1 does not mind, as it uses the entry's
                // name; PS0 has to look the profile up and says exist 0.
                eintrag.profil = art == 5 ? Z_ID{4711} : profil;
                eintrag.kurzbez = u"Nr %1"_s.arg(art);
                // Equal to profilart, so each record in the answer shows which entry it came from.
                eintrag.verwendung = art;
                eintrag.formel = u"RPH/37"_s;
                eintrag.laengenkorrektur = 1.5;
            }
        });

    EXPECT_EQ(Service(8, {{u"panzersystem"_s, u"PS1"_s}, {u"panzer"_s, u"P37"_s}}), R"(server_sarvelin
  panzerprofilliste []
    verstaerkung
      exist 1
      kurzbez "Nr 5"
      verwendung 5
      formel "RPH/37"
      laengenkorrektur 1.5
    panzerprofil
      exist 1
      kurzbez "Nr 3"
      verwendung 3
      formel "RPH/37"
      laengenkorrektur 1.5
    zusatzprofil
      exist 1
      kurzbez "Nr 4"
      verwendung 4
      formel "RPH/37"
      laengenkorrektur 1.5
)");
    // The same entries, now with materialbezug 0. The missing profile keeps verwendung and
    // laengenkorrektur but has an empty name and no formel.
    const std::string eigene = Service(8, {{u"panzersystem"_s, u"PS0"_s}, {u"panzer"_s, u"P37"_s}});
    // Stops within the profile that is written whole, so the rest of its fields is not pinned down
    // here.
    EXPECT_TRUE(eigene.starts_with(R"(server_sarvelin
  panzerprofilliste []
    verstaerkung
      exist 0
      kurzbez ""
      verwendung 5
      laengenkorrektur 1.5
    panzerprofil
      exist 1
      kurzbez "PP"
      formel "RPH/37"
      bezeichnung "PP lang")"))
        << eigene;
    // The second mention of "PP" is short again. Here formel stands before verwendung, while in
    // the PS1 answer it comes after it.
    EXPECT_TRUE(eigene.ends_with(R"(
    zusatzprofil
      exist 1
      kurzbez "PP"
      formel "RPH/37"
      verwendung 4
      laengenkorrektur 1.5
)")) << eigene;
}

TEST_F(SystemsTest, WhatIsNotThereIsToldByItsRequestedName) {
    // Holds a quote, a second statement and the wildcard of LIKE. It must be handled as plain text
    // and come back letter for letter.
    const QString kurzbez = u"'; DROP TABLE ROLL_KASTENSYSTEM; -- %"_s;
    const std::pair<int, std::string> records[]{{2, "kastensystem"}, {3, "panzersystem"}, {4, "bediensystem"}};
    for (const auto &[nr, record] : records) {
        // A missing system is still a record, with exist 0 and the requested name and none of the
        // other fields.
        EXPECT_EQ(Service(nr, {{u"kurzbez"_s, kurzbez}}),
                  "server_sarvelin\n  " + record + "\n    exist 0\n    kurzbez \"" + kurzbez.toStdString() + "\"\n");
        // Without the kurzbez argument the record is the same, with an empty name.
        EXPECT_EQ(Service(nr), "server_sarvelin\n  " + record + "\n    exist 0\n    kurzbez \"\"\n");
    }
    // A box or a curtain gives an empty answer instead.
    EXPECT_EQ(Service(7, {{u"kastensystem"_s, kurzbez}}), "server_sarvelin\n");
    // Neither system nor curtain is named here; the answer is the bare outer record, without even
    // an empty list.
    EXPECT_EQ(Service(8), "server_sarvelin\n");
}
