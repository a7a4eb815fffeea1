// The answers about roller-shutter systems and their connections.
#include "tests/service/ServiceTest.h"

#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"

namespace {

class RollladenSystemTest : public ServiceTest {
protected:
    // With aktiv 1 a system can appear in the answers; the tests use 2 and 0 for systems that must
    // stay out.
    template <class T> Z_ID AddSystem(const QString &kurzbez, int aktiv = 1) {
        return Add<T>(kurzbez, [&](T &system) { system.SetAktiv(aktiv); });
    }
    // Adds to the list in memory, so it must run while the owning system is being filled, before
    // Add stores it. The identifier is taken unchecked, which lets a test assign a system that
    // does not exist.
    static void Assign(Z_SystemZuordnungListe &liste, Z_ID system, int standard) {
        Z_SystemZuordnung &zuordnung = *liste.AddNew();
        zuordnung.system = system;
        zuordnung.standard = standard;
    }
};

} // namespace

TEST_F(RollladenSystemTest, AnswerHoldsTheSystemItsGuidesAndWhatGoesWithIt) {
    const Z_ID standard = AddSystem<Z_Sarvel_KastenSystem>(u"KS"_s), other = AddSystem<Z_Sarvel_KastenSystem>(u"KS2"_s);
    // KS3 is assigned below like the others, but with the state 2 it is missing from the answer.
    const Z_ID passive = AddSystem<Z_Sarvel_KastenSystem>(u"KS3"_s, 2);
    const Z_ID panzer = AddSystem<Z_Sarvel_PanzerSystem>(u"PS"_s), bedienung = AddSystem<Z_Sarvel_BedienSystem>(u"BS"_s);
    Add<Z_Sarvel_RollladenSystem>(u"RS"_s, [&](auto &system) {
        system.SetMaterialbezug(1);
        system.SetProfilgruppe(u"PG"_s);
        system.SetKastenvermassung(1);
        system.SetKastenPanzerTeilung(2);
        system.SetPreistabellenbezug(3);
        system.SetProfilverstaerkungAb(1500);
        system.SetVstKuerzung(10);
        system.SetPanzerzugabe(200);
        system.SetBModiFuehrungen(4);
        system.SetSkizzeKastenErf(5);
        system.SetSkizzeKastenFert(6);
        system.SetSkizzePanzerErf(7);
        system.SetSkizzePanzerFert(8);
        system.SetSkizzeBedienKastenErf(9);
        system.SetSkizzeBedienKastenFert(10);
        system.SetSkizzeBedienRahmenErf(11);
        system.SetSkizzeBedienRahmenFert(12);
        Z_FuehrungsDaten &daten = system.GetFuehrungsDaten();
        // With Profilgruppe the rails are given by name and not by identifier: the empty
        // identifiers below still come out with exist 1 and the short name, but without further
        // data.
        daten.materialbezug = Z_FuehrungsDaten::Profilgruppe;
        daten.panzerluft = 3.5;
        daten.minlichte = 400;
        daten.minsichtbreite = 30;
        // The order is that of the answer: F, Z and A land in fuehrungsleiste, zusatzleiste and
        // aufsatzleiste, and ZUB in zubehoer.
        daten.aussenbereich = {{{}, u"F"_s}, {{}, u"Z"_s}, {{}, u"A"_s}, u"ZUB"_s};
        // Only some rails are named on each side. Those left empty are missing from the answer,
        // while zubehoer is told even without an article number, as in links of pfostenbereich.
        daten.pfostenbereich.links.fuehrungsleiste.kurzbez = u"PL"_s;
        daten.pfostenbereich.rechts.zusatzleiste.kurzbez = u"PR"_s;
        daten.pfostenbereich.rechts.zubehoer = u"ZUBPR"_s;
        daten.pfostenbereich.ausrichtungeinzelleiste = 1;
        daten.kopplungsbereich.links.zubehoer = u"ZUBKL"_s;
        daten.kopplungsbereich.rechts.aufsatzleiste.kurzbez = u"KR"_s;
        daten.kopplungsbereich.ausrichtungeinzelleiste = 2;
        // The value of standard is handed on as a number, here 2, and for box systems it goes with
        // how much is told: KS with 2 comes whole, KS2 with 0 only with its names. A BedienSystem
        // comes whole even with 0.
        Assign(system.GetKastenSystemListe(), standard, 2);
        Assign(system.GetKastenSystemListe(), passive, 1);
        // An identifier without a system leaves no trace in the list.
        Assign(system.GetKastenSystemListe(), Z_ID{4711}, 1);
        Assign(system.GetKastenSystemListe(), other, 0);
        Assign(system.GetPanzerSystemListe(), panzer, 0);
        Assign(system.GetBedienSystemListe(), bedienung, 0);
    });

    EXPECT_EQ(Service(1, {{u"kurzbez"_s, u"RS"_s}, {u"sprache"_s, u"en"_s}}), R"(server_sarvelin
  rollladensystem
    exist 1
    kurzbez "RS"
    bezeichnung "RS lang"
    materialbezug 1
    profilgruppe "PG"
    drucktext "RS deutsch"
    drucktext2 "RS english"
    kastenvermassung 1
    kastenpanzerteilung 2
    preistabellenbezug 3
    profilverstaerkungab 1500.0
    vstkuerzung 10.0
    panzerzugabe 200.0
    bmodifuehrungen 4
    skizzekastenerf 5
    skizzekastenfert 6
    skizzepanzererf 7
    skizzepanzerfert 8
    skizzebedienkastenerf 9
    skizzebedienkastenfert 10
    skizzebedienrahmenerf 11
    skizzebedienrahmenfert 12
    fuehrungsdaten
      materialbezug 2
      panzerluft 3.5
      minlichte 400.0
      minsichtbreite 30.0
      aussenbereich
        fuehrungsleiste
          exist 1
          kurzbez "F"
        zusatzleiste
          exist 1
          kurzbez "Z"
        aufsatzleiste
          exist 1
          kurzbez "A"
        zubehoer
          artnr "ZUB"
      pfostenbereich
        links
          fuehrungsleiste
            exist 1
            kurzbez "PL"
          zubehoer
            artnr ""
        rechts
          zusatzleiste
            exist 1
            kurzbez "PR"
          zubehoer
            artnr "ZUBPR"
        ausrichtungeinzelleiste 1
      kopplungsbereich
        links
          zubehoer
            artnr "ZUBKL"
        rechts
          aufsatzleiste
            exist 1
            kurzbez "KR"
          zubehoer
            artnr ""
        ausrichtungeinzelleiste 2
    systemzuordnung
      kastensystemliste []
        kastensystem
          exist 1
          kurzbez "KS"
          bezeichnung "KS lang"
          materialbezug 0
          profilgruppe ""
          drucktext "KS deutsch"
          drucktext2 "KS english"
          skizzennummer ""
          skizzenbereich "FF"
          bezugkastenlaenge 0
          bezuggrenzmass 0
          kastenkorrektur 0.0
          abzugverstaerkung 0.0
          kastenliste []
          standard 2
        kastensystem
          kurzbez "KS2"
          bezeichnung "KS2 lang"
          drucktext "KS2 deutsch"
          drucktext2 "KS2 english"
          standard 0
      panzersystemliste []
        panzersystem
          kurzbez "PS"
          bezeichnung "PS lang"
          drucktext "PS deutsch"
          drucktext2 "PS english"
          standard 0
      bediensystemliste []
        bediensystem
          exist 1
          kurzbez "BS"
          bezeichnung "BS lang"
          materialbezug 0
          profilgruppe ""
          drucktext "BS deutsch"
          drucktext2 "BS english"
          skizzennummer ""
          skizzenbreite 0.0
          skizzenhoehe 0.0
          skizzenbereich "FF"
          verstkuerzung 0.0
          beidseitig 0
          bedienungliste []
          standard 0
)");
    EXPECT_EQ(Service(1, {{u"kurzbez"_s, u"rs"_s}}), "server_sarvelin\n  rollladensystem\n    exist 0\n    kurzbez \"rs\"\n");
}

TEST_F(RollladenSystemTest, RailsAreSlatsOrProfilesOfTheModule) {
    const Z_ID holz = Add<Z_Sarvel_RollladenleistenHolz>(u"L"_s);
    const Z_ID profil = Add<Z_Sarvel_ProfileAllg>(u"P"_s, [](auto &p) { p.SetProfilart(1); });
    // 0 stands for slats and 1 for profiles; 3 is neither and must act like 1.
    for (const int materialbezug : {0, 1, 3})
        Add<Z_Sarvel_RollladenSystem>(u"RS%1"_s.arg(materialbezug), [&](auto &system) {
            Z_FuehrungsDaten &daten = system.GetFuehrungsDaten();
            daten.materialbezug = materialbezug;
            // Identifier and name are both set. The record is looked up by the identifier, so the
            // short name in the answer is L or P and not the one given here.
            const Z_Leiste leiste{materialbezug == 0 ? holz : profil, u"ignored"_s};
            // The second rail has an identifier that leads nowhere, the third has none. For slats
            // both are told as missing; for profiles the third, aufsatzleiste, is not told at all.
            daten.aussenbereich = {leiste, {Z_ID{4711}, {}}, {}, {}};
            daten.pfostenbereich.links.fuehrungsleiste = leiste;
        });
    const std::string missing = "exist 0\n    kurzbez \"\"\n", zubehoer = "  zubehoer\n    artnr \"\"\n";

    const std::string slats = Service(1, {{u"kurzbez"_s, u"RS0"_s}}, u"aussenbereich"_s);
    EXPECT_TRUE(slats.starts_with("aussenbereich\n  fuehrungsleiste\n    exist 1\n    kurzbez \"L\"\n    bezeichnung \"L lang\""))
        << slats;
    EXPECT_TRUE(slats.ends_with("  zusatzleiste\n    " + missing + "  aufsatzleiste\n    " + missing + zubehoer)) << slats;
    // A value that nobody knows counts as profiles.
    for (const QString &system : {u"RS1"_s, u"RS3"_s}) {
        const std::string profiles = Service(1, {{u"kurzbez"_s, system}}, u"aussenbereich"_s);
        EXPECT_TRUE(
            profiles.starts_with("aussenbereich\n  fuehrungsleiste\n    exist 1\n    kurzbez \"P\"\n    bezeichnung \"P lang\""))
            << profiles;
        EXPECT_TRUE(profiles.ends_with("  zusatzleiste\n    " + missing + zubehoer)) << profiles;
    }
    // Told whole in the outer area, and only named in the next one.
    for (const auto &[system, kurzbez] : {std::pair{u"RS0"_s, "L"}, {u"RS1"_s, "P"}})
        EXPECT_TRUE(Service(1, {{u"kurzbez"_s, system}}, u"links"_s)
                        .starts_with("links\n  fuehrungsleiste\n    exist 1\n    kurzbez \"" + std::string{kurzbez} + "\"\n  z"));
}

TEST_F(RollladenSystemTest, TopConnectionTellsItsProfilesByMaterial) {
    const Z_ID profil = Add<Z_Sarvel_ProfileAllg>(u"P"_s, [](auto &p) { p.SetProfilart(1); });
    Add<Z_Sarvel_RollladenSystem>(u"RS"_s, [&](auto &system) {
        // 0 looks for a slat, 1 looks for a profile, and 7 takes the names as they stand.
        for (const int materialbezug : {0, 1, 7}) {
            Z_AnschlussOben &anschluss = AddTo(system.GetAnschlussObenListe(), u"AO%1"_s.arg(materialbezug));
            anschluss.materialbezug = materialbezug;
            // Carries both an identifier and a name, so that each material can pick its own: 7
            // tells ABR, 1 finds P, and 0 finds nothing because the identifier is that of a
            // profile.
            anschluss.abrollprofil = {profil, u"ABR"_s};
            anschluss.flatterleiste = {{}, u"FLA"_s};
            // The same number means a different formula in each field: 3 is told as HAM4 in
            // formelfuehrung but as BAM2 in formelabroll.
            anschluss.formelfuehrung = anschluss.formelabroll = 3;
            anschluss.formelflatter = 1;
            anschluss.korrekturfuehrung = 1;
            anschluss.korrekturabroll = 2;
            anschluss.korrektflatter = 3;
            anschluss.absetzmass = 4;
        }
        // A second connection of the same short name. The answer has the name AO7 lang and not
        // later, so the first one in the list wins.
        AddTo(system.GetAnschlussObenListe(), u"AO7"_s).bezeichnung = u"later"_s;
    });
    // A part limits the answer to the element of that name; without it the whole answer is
    // returned.
    const auto ask = [&](const QString &kurzbez, const QString &part = {}) {
        return Service(5, {{u"rollladensystem"_s, u"RS"_s}, {u"kurzbez"_s, kurzbez}, {u"sprache"_s, u"en"_s}}, part);
    };

    EXPECT_EQ(ask(u"AO7"_s), R"(server_sarvelin
  anschlussoben
    exist 1
    kurzbez "AO7"
    bezeichnung "AO7 lang"
    materialbezug 7
    drucktext "AO7 deutsch"
    drucktext2 "AO7 english"
    formelfuehrung "HAM4"
    korrekturfuehrung 1.0
    abrollprofil
      kurzbez "ABR"
    formelabroll "BAM2"
    korrekturabroll 2.0
    flatterleiste
      kurzbez "FLA"
    formelflatter "BLM3"
    korrektflatter 3.0
    absetzmass 4.0
)");
    EXPECT_EQ(ask(u"AO0"_s, u"abrollprofil"_s), "abrollprofil\n  exist 0\n  kurzbez \"\"\n") << "a profile is no slat";
    EXPECT_TRUE(ask(u"AO1"_s, u"abrollprofil"_s).starts_with("abrollprofil\n  exist 1\n  kurzbez \"P\"\n  bezeichnung"));
    // The flatterleiste has only the name FLA and no identifier, so with a material that looks up
    // a record it counts as missing.
    EXPECT_EQ(ask(u"AO1"_s, u"flatterleiste"_s), "flatterleiste\n  exist 0\n  kurzbez \"\"\n");
    EXPECT_EQ(ask(u"ao7"_s), "server_sarvelin\n  anschlussoben\n    exist 0\n    kurzbez \"ao7\"\n");
    // Connections are sought within a system, so without one even an existing short name is not
    // found.
    EXPECT_EQ(Service(5, {{u"kurzbez"_s, u"AO7"_s}}), "server_sarvelin\n  anschlussoben\n    exist 0\n    kurzbez \"AO7\"\n");
}

TEST_F(RollladenSystemTest, BottomConnectionHasFormulasOfItsOwn) {
    Add<Z_Sarvel_RollladenSystem>(u"RS"_s, [&](auto &system) {
        // 3 is told as HAM3 here, while the top connection tells the same number as HAM4. 0 and 4
        // have no formula and come out empty.
        for (const int formel : {0, 3, 4}) {
            Z_AnschlussUnten &anschluss = AddTo(system.GetAnschlussUntenListe(), u"AU%1"_s.arg(formel));
            anschluss.formelfuehrung = formel;
            anschluss.korrekturfuehrung = -1;
            anschluss.schnittwinkel = 7.5;
        }
    });
    EXPECT_EQ(Service(6, {{u"rollladensystem"_s, u"RS"_s}, {u"kurzbez"_s, u"AU3"_s}}), R"(server_sarvelin
  anschlussunten
    exist 1
    kurzbez "AU3"
    bezeichnung "AU3 lang"
    drucktext "AU3 deutsch"
    drucktext2 ""
    formelfuehrung "HAM3"
    korrekturfuehrung -1.0
    schnittwinkel 7.5
)");
    for (const QString &kurzbez : {u"AU0"_s, u"AU4"_s})
        EXPECT_EQ(Service(6, {{u"rollladensystem"_s, u"RS"_s}, {u"kurzbez"_s, kurzbez}}, u"formelfuehrung"_s),
                  "formelfuehrung \"\"\n");
}

TEST_F(RollladenSystemTest, ConnectionsAreListedByNumber) {
    Add<Z_Sarvel_RollladenSystem>(u"RS"_s, [&](auto &system) {
        for (const int nummer : {3, 1, 3}) {
            // Built before AddTo, so the digit after the dot is the position in the list: A3.0,
            // A1.1 and A3.2.
            const QString kurzbez = u"A%1.%2"_s.arg(nummer).arg(system.GetAnschlussObenListe().Anzahl());
            auto &oben = AddTo(system.GetAnschlussObenListe(), kurzbez);
            oben.nummer = nummer;
            oben.materialbezug = nummer;
            // The negative numbers turn the order round: -3 comes before -1, so A3.0 leads this
            // list, while A1.1 leads that of the top connections.
            AddTo(system.GetAnschlussUntenListe(), kurzbez).nummer = -nummer;
        }
    });
    // A3.2 repeats the number 3 and is left out; of equal numbers only the first in the list is
    // told. The value of matartprofil is the materialbezug set above.
    EXPECT_EQ(Service(15, {{u"system"_s, u"RS"_s}}), R"(server_sarvelin
  anschlussobenliste []
    anschlussoben
      kurzbez "A1.1"
      bezeichnung "A1.1 lang"
      drucktext "A1.1 deutsch"
      matartprofil 1
    anschlussoben
      kurzbez "A3.0"
      bezeichnung "A3.0 lang"
      drucktext "A3.0 deutsch"
      matartprofil 3
)");
    EXPECT_EQ(Service(16, {{u"system"_s, u"RS"_s}}), R"(server_sarvelin
  anschlussuntenliste []
    anschlussunten
      kurzbez "A3.0"
      bezeichnung "A3.0 lang"
      drucktext "A3.0 deutsch"
    anschlussunten
      kurzbez "A1.1"
      bezeichnung "A1.1 lang"
      drucktext "A1.1 deutsch"
)");
    // Without a system the list is empty, but there is still an answer.
    EXPECT_EQ(Service(15), "server_sarvelin\n  anschlussobenliste []\n");
}

TEST_F(RollladenSystemTest, ListHasTheManufacturersActiveSystemsByShortName) {
    const auto add = [&](const QString &kurzbez, int aktiv) {
        Add<Z_Sarvel_RollladenSystem>(kurzbez, [&](auto &system) {
            system.SetAktiv(aktiv);
            // Set to differ from the guide data: matartprofil is expected to be 2, which comes
            // from the line below and not from this 1.
            system.SetMaterialbezug(1);
            system.GetFuehrungsDaten().materialbezug = 2;
        });
    };
    add(u"RS2"_s, 1);
    add(u"RS1"_s, 1);
    add(u"RS0"_s, 0);
    // New records belong to the manufacturer in this member, so RS3 goes to OTHER. The answer is
    // still expected to list only the active systems of MUSTER.
    hersteller = Add<Z_Sarvell_Hersteller>(u"OTHER"_s);
    add(u"RS3"_s, 1);
    EXPECT_EQ(Service(14), R"(server_sarvelin
  rollladensystemliste []
    rollladensystem
      kurzbez "RS1"
      bezeichnung "RS1 lang"
      drucktext "RS1 deutsch"
      matartprofil 2
    rollladensystem
      kurzbez "RS2"
      bezeichnung "RS2 lang"
      drucktext "RS2 deutsch"
      matartprofil 2
)");
}

TEST_F(RollladenSystemTest, DamagedDataGiveNoAnswer) {
    // Only the data blob is hit; the short name stays intact, which is why the record can still be
    // found and listed.
    const auto damage = [](auto &system) { system.datenblob.FromXBlob(QByteArray{"\1\0\0\0\1\1\1", 7}); };
    Add<Z_Sarvel_RollladenSystem>(u"RS"_s, damage);
    // A damaged system gives no answer at all instead of one with exist 0, so it can be told from
    // a system that is not there.
    EXPECT_EQ(Service(1, {{u"kurzbez"_s, u"RS"_s}}), "no answer");
    // A list needs only the names.
    EXPECT_NE(Ask(u"getlist_rollladensysteme"_s, {{u"hersteller"_s, u"MUSTER"_s}}), "no answer");

    // What is not active is no part of the answer.
    for (const int aktiv : {1, 0}) {
        // Both rounds store a BS under the same short name; the assignment goes by identifier, so
        // each system gets the one of its own round.
        const Z_ID bediensystem = Add<Z_Sarvel_BedienSystem>(u"BS"_s, [&](auto &system) {
            damage(system);
            system.SetAktiv(aktiv);
        });
        const QString kurzbez = u"RS%1"_s.arg(aktiv);
        Add<Z_Sarvel_RollladenSystem>(kurzbez, [&](auto &system) { Assign(system.GetBedienSystemListe(), bediensystem, 1); });
        // The active flag decides before the damaged data matter: with 1 the whole answer is lost,
        // with 0 the system is passed over and the list is empty.
        EXPECT_EQ(Service(1, {{u"kurzbez"_s, kurzbez}}, u"bediensystemliste"_s), aktiv ? "no answer" : "bediensystemliste []\n");
    }
}
