// Pick lists and single facts.
#include "tests/service/ServiceTest.h"

#include "Sarvelin/model/Z_Sarvel_AusfGruppe.h"
#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"

namespace {

// The whole answer of several requests that find nothing. The requests for print texts and for
// manufacturers by profile add a field of their own and are compared separately.
constexpr const char *notFound = "server_sarvelin\n  call_return false\n";

// Adds short forms of the requests that are sent many times. They ask for "MUSTER" by default,
// whatever hersteller currently holds, so a test can store rows for one manufacturer and ask for
// another.
class TexteTest : public ServiceTest {
protected:
    // The fallback for unknown manufacturers owns what is added from now on.
    void UseErsatzhersteller() {
        Z_Sarvell_Hersteller ersatz;
        // Built by hand and not with Add, because this row needs the fixed id 555.
        ersatz.SetZid(Z_ID{555});
        ersatz.SetKurzbez(u"ERSATZ"_s);
        // On failure this leaves only the helper: hersteller stays as it was and the test goes on.
        ASSERT_TRUE(workspace->Insert(ersatz));
        hersteller = ersatz.GetZid();
    }
    Z_ID AddAusfuehrung(const QString &ausfnr, int tabelle, const QString &palette) {
        // The palette is stored first because the table row refers to it by id. Its name is what
        // the answers show: number 0007 in table 0 reads "T0 lang".
        const Z_ID paletteId = Add<Z_Sarvel_AusfPalette>(palette);
        return Add<Z_Sarvel_AusfTabelle>(ausfnr, [&](auto &eintrag) {
            eintrag.SetAusfNr(ausfnr);
            eintrag.SetKennung(tabelle);
            eintrag.SetAusfProfil(paletteId);
        });
    }
    std::string Bezeichnung(const QString &kennung, const QString &kurzbez, const QString &von = u"MUSTER"_s) {
        // Only the part called bezeichnung is taken, so a hit is one line without indentation and
        // a miss is "nothing".
        return Ask(u"$get_bezeichnung"_s, {{u"hersteller"_s, von}, {u"kennung"_s, kennung}, {u"kurzbez"_s, kurzbez}},
                   u"bezeichnung"_s);
    }
    std::string Drucktext(const QString &kennung, const QString &kurzbez, const QString &profilart = {},
                          const QString &sprache = {}) {
        // Profilart and sprache are sent even when the caller leaves them out.
        return Ask(u"$get_drucktext"_s, {{u"hersteller"_s, u"MUSTER"_s},
                                         {u"kennung"_s, kennung},
                                         {u"kurzbez"_s, kurzbez},
                                         {u"profilart"_s, profilart},
                                         {u"sprache"_s, sprache}});
    }
};

} // namespace

TEST_F(TexteTest, ManufacturersAreListedByName) {
    // Stored after "MUSTER" but listed before it, so the order of the answer is by name and not by
    // insertion.
    Add<Z_Sarvell_Hersteller>(u"ABC"_s);
    for (const QString &request : {u"getlist_hersteller"_s, u"$get_ta_listehersteller"_s})
        EXPECT_EQ(Ask(request), R"(server_sarvelin
  call_return true
  return true
  liste_auswahl []
    auswahl
      hersteller "ABC"
    auswahl
      hersteller "MUSTER"
)");
}

TEST_F(TexteTest, SystemsAreListedByTheMaterialTheyFit) {
    for (const int materialbezug : {0, 1, 2})
        for (const int schienen : {0, 2})
            Add<Z_Sarvel_RollladenSystem>(u"%1%2"_s.arg(materialbezug).arg(schienen), [&](auto &system) {
                system.SetMaterialbezug(materialbezug);
                system.GetFuehrungsDaten().materialbezug = schienen;
                // Inactive systems are still listed, with aktiv 0; this list does not filter by
                // the flag.
                system.SetAktiv(0);
            });
    const auto systems = [&](const QString &materialart) {
        const std::string answer = Ask(u"getlist_rollladensysteme"_s, {{u"materialart"_s, materialart}});
        // The head is the same when no system fits: an empty list is a success.
        EXPECT_TRUE(answer.starts_with("server_sarvelin\n  call_return true\n  return true\n  liste_auswahl []\n"));
        QStringList names;
        // The names are collected in this fixed order, so the comparisons below say which systems
        // are listed but not in which order.
        for (const QString &name : {u"00"_s, u"02"_s, u"10"_s, u"12"_s, u"20"_s, u"22"_s})
            if (Count(answer, "rollladensystem \"" + name.toStdString())) names << name;
        return names.join(u' ');
    };
    // P takes systems with materialbezug 0 or 1, whatever their guide data; U takes 0 only.
    EXPECT_EQ(systems(u"P"_s), u"00 02 10 12"_s);
    EXPECT_EQ(systems(u"U"_s), u"00 02"_s);
    // K and A need guide data with 2 and a system with 0 or 2, so "12" drops out because of its
    // system and "20" because of its guide data.
    EXPECT_EQ(systems(u"K"_s), u"02 22"_s);
    EXPECT_EQ(systems(u"A"_s), u"02 22"_s);
    // The letter counts in upper case only; an unknown one gives an empty list and no error.
    EXPECT_EQ(systems(u"p"_s), QString{});
    EXPECT_EQ(systems(QString{}), QString{});

    // No manufacturer has this id. The system X is listed all the same, with an empty hersteller.
    hersteller = Z_ID{4711};
    Add<Z_Sarvel_RollladenSystem>(u"X"_s);
    const std::string answer = Ask(u"getlist_rollladensysteme"_s, {{u"materialart"_s, u"U"_s}});
    EXPECT_TRUE(answer.ends_with(R"(    auswahl
      hersteller "MUSTER"
      rollladensystem "02"
      bezeichnung "02 lang"
      aktiv 0
      drucktext "02 deutsch"
    auswahl
      hersteller ""
      rollladensystem "X"
      bezeichnung "X lang"
      aktiv 1
      drucktext "X deutsch"
)")) << answer;
}

TEST_F(TexteTest, AFailedListTellsItInItsFlags) {
    // Without their tables both queries must fail; the ASSERT ends the test if a table could not
    // be dropped.
    for (const QString &table : {u"ROLL_HERSTELLER"_s, u"ROLL_ROLLLADENSYSTEM"_s})
        ASSERT_TRUE(workspace->GetStatementExecutor().ExecuteStatement(uR"(DROP TABLE "dbo"."%1")"_s.arg(table)));
    Z_ErrorLog log;
    // Declared after the log, so it is destroyed before the log it was given.
    const Z_ErrorHandlerCookie cookie{log};
    // A failure sets both flags to false and leaves the list out, which tells it from a list that
    // is merely empty.
    for (const QString &request : {u"getlist_hersteller"_s, u"getlist_rollladensysteme"_s})
        EXPECT_EQ(Ask(request), "server_sarvelin\n  call_return false\n  return false\n");
    // The first line belongs to the first request, hence this table. The case of the name is left
    // open, as the message may spell it differently.
    EXPECT_TRUE(log.GetLines().at(0).text.contains(u"ROLL_HERSTELLER"_s, Qt::CaseInsensitive));
}

TEST_F(TexteTest, RailsToPickAreSlatsOrProfiles) {
    // B is stored before A, so the expected order A, B shows the sorting.
    for (const QString &kurzbez : {u"B"_s, u"A"_s}) {
        Add<Z_Sarvel_RollladenleistenHolz>(u"L"_s + kurzbez);
        Add<Z_Sarvel_ProfileAllg>(u"P"_s + kurzbez, [](auto &profil) { profil.SetProfilart(1); });
    }
    // LX, PX and PY must each be missing: LX is inactive, PX has the right profilart but an aktiv
    // of 2, and PY is active but of profilart 2.
    Add<Z_Sarvel_RollladenleistenHolz>(u"LX"_s, [](auto &leiste) { leiste.SetAktiv(0); });
    Add<Z_Sarvel_ProfileAllg>(u"PX"_s, [](auto &profil) {
        profil.SetProfilart(1);
        profil.SetAktiv(2);
    });
    Add<Z_Sarvel_ProfileAllg>(u"PY"_s, [](auto &profil) { profil.SetProfilart(2); });
    // Builds the answer for one kind: "L" gives the slats LA and LB, "P" the profiles PA and PB.
    const auto expected = [](const std::string &kind) {
        std::string text = "server_sarvelin\n  profilliste []\n";
        for (const std::string &name : {kind + "A", kind + "B"})
            text += "    profil\n      kurzbez \"" + name + "\"\n      bezeichnung \"" + name + " lang\"\n      drucktext \"" +
                    name + " deutsch\"\n";
        return text;
    };
    // Asked without a manufacturer and without matartprofil: the slats come anyway.
    EXPECT_EQ(Ask(u"$get_konstruktion_data"_s, {{u"servicenr"_s, 17}}), expected("L"));
    for (const int bezug : {1, 2}) EXPECT_EQ(Service(17, {{u"matartprofil"_s, bezug}}), expected("P"));
    // Profiles do depend on the manufacturer: the same request without one gives an empty list.
    EXPECT_EQ(Ask(u"$get_konstruktion_data"_s, {{u"servicenr"_s, 17}, {u"matartprofil"_s, 1}}),
              "server_sarvelin\n  profilliste []\n");
}

TEST_F(TexteTest, DesignationsAndPrintTextsAreFoundByTheirCodes) {
    // clang-format off
    Add<Z_Sarvel_RollladenSystem>(u"S"_s, [](auto &s) { s.SetBezeichnung(u"RS"_s); s.GetDrucktext().SetText(u"de"_s, u"rs"_s); });
    // All four systems share the name "S", so only the code decides which one is found. The texts
    // set here replace the defaults from Add.
    Add<Z_Sarvel_KastenSystem>(u"S"_s, [](auto &s) { s.SetBezeichnung(u"KS"_s); s.GetDrucktext().SetText(u"de"_s, u"ks"_s); });
    Add<Z_Sarvel_PanzerSystem>(u"S"_s, [](auto &s) { s.SetBezeichnung(u"PS"_s); s.GetDrucktext().SetText(u"de"_s, u"ps"_s); });
    Add<Z_Sarvel_BedienSystem>(u"S"_s, [](auto &s) { s.SetBezeichnung(u"BS"_s); s.GetDrucktext().SetText(u"de"_s, u"bs"_s); });
    // clang-format on
    for (int tabelle = 0; tabelle < 6; ++tabelle) AddAusfuehrung(u"0007"_s, tabelle, u"T%1"_s.arg(tabelle));
    for (int profilart = 1; profilart < 6; ++profilart)
        Add<Z_Sarvel_ProfileAllg>(u"P"_s, [&](auto &profil) {
            // Five profiles share the name "P" and differ in profilart alone; their German texts
            // p1 to p5 tell them apart.
            profil.SetProfilart(profilart);
            profil.GetDrucktext().SetText(u"de"_s, u"p%1"_s.arg(profilart));
        });

    const auto found = [](const std::string &text) {
        return "server_sarvelin\n  drucktext \"" + text + "\"\n  call_return true\n";
    };
    for (const QString &kennung : {u"RS"_s, u"KS"_s, u"PS"_s, u"BS"_s}) {
        EXPECT_EQ(Bezeichnung(kennung, u"S"_s), "bezeichnung \"" + kennung.toStdString() + "\"\n");
        // The German texts are the codes in lower case, so RS must give "rs".
        EXPECT_EQ(Drucktext(kennung, u"S"_s), found(kennung.toLower().toStdString()));
    }
    // The codes lead to tables 0, 1 and 2, and the palette found there supplies the designation.
    for (const auto &[kennung, palette] : {std::pair{u"AR"_s, "T0"}, {u"AK"_s, "T1"}, {u"AP"_s, "T2"}})
        EXPECT_EQ(Bezeichnung(kennung, u"0007"_s), "bezeichnung \"" + std::string{palette} + " lang\"\n");
    // Number 0007 is in all six tables, so AE and AZ fail because this request does not take these
    // codes.
    for (const QString &kennung : {u"AE"_s, u"AZ"_s, u"rs"_s}) EXPECT_EQ(Bezeichnung(kennung, u"0007"_s), "nothing");
    EXPECT_EQ(Bezeichnung(u"AR"_s, u"7"_s), "nothing") << "the number counts as it stands";

    for (const auto &[kennung, text] :
         {std::pair{u"RP"_s, "p1"}, {u"KP"_s, "p2"}, {u"PP"_s, "p3"}, {u"ZP"_s, "p4"}, {u"VP"_s, "p5"}})
        EXPECT_EQ(Drucktext(kennung, u"P"_s), found(text));
    // For AF the profilart picks the table, and this numbering is not the one of the profiles: PP
    // is profilart 3 above but table 2 here.
    for (const auto &[profilart, palette] :
         {std::pair{u"RP"_s, "T0"}, {u"KP"_s, "T1"}, {u"PP"_s, "T2"}, {u"PE"_s, "T3"}, {u"ZP"_s, "T4"}, {u"VP"_s, "T5"}})
        EXPECT_EQ(Drucktext(u"AF"_s, u"0007"_s, profilart), found(std::string{palette} + " deutsch"));
    EXPECT_EQ(Drucktext(u"AF"_s, u"0007"_s, u"RP"_s, u"en"_s), found("T0 english"));
    // A language without a text still counts as found: the text is empty and call_return is true.
    EXPECT_EQ(Drucktext(u"AF"_s, u"0007"_s, u"RP"_s, u"fr"_s), found(""));
    // PE is good as a profilart but not as a code of its own, and AF lacks its profilart here.
    for (const QString &kennung : {u"PE"_s, u"AF"_s, u"'; DROP TABLE"_s})
        EXPECT_EQ(Drucktext(kennung, u"P"_s), "server_sarvelin\n  drucktext \"\"\n  call_return false\n");

    const auto ausfbezeichnung = [&](const QString &profilart) {
        // The number goes in as the integer 7 and finds "0007", so this request fills it up to
        // four digits, unlike the one for designations.
        return Ask(u"$get_ausfbezeichnung"_s, {{u"hersteller"_s, u"MUSTER"_s}, {u"ausfnr"_s, 7}, {u"profilart"_s, profilart}});
    };
    // One letter picks the table here. The lower case v is not taken for V and ends up in table 0,
    // not 5.
    for (const auto &[profilart, palette] : {std::pair{u"R"_s, "T0"},
                                             {u"K"_s, "T1"},
                                             {u"P"_s, "T2"},
                                             {u"E"_s, "T3"},
                                             {u"Z"_s, "T4"},
                                             {u"V"_s, "T5"},
                                             {u"v"_s, "T0"}})
        EXPECT_EQ(ausfbezeichnung(profilart), "server_sarvelin\n  ausfuehrung\n    kurzbez \"" + std::string{palette} +
                                                  "\"\n    bezeichnung \"" + palette + " lang\"\n  call_return true\n");
    EXPECT_EQ(Ask(u"$get_ausfbezeichnung"_s, {{u"hersteller"_s, u"MUSTER"_s}, {u"ausfnr"_s, u""_s}, {u"profilart"_s, u"R"_s}}),
              "server_sarvelin\n")
        << "an empty number is 0000";
    // With ausfnr left out altogether there is no answer object, not even an empty record.
    EXPECT_EQ(Ask(u"$get_ausfbezeichnung"_s, {{u"hersteller"_s, u"MUSTER"_s}, {u"profilart"_s, u"R"_s}}), "no answer");
}

TEST_F(TexteTest, UnknownManufacturersHaveOneThatStandsIn) {
    EXPECT_EQ(Bezeichnung(u"RS"_s, u"S"_s, u"nobody"_s), "nothing");
    UseErsatzhersteller();
    Add<Z_Sarvel_RollladenSystem>(u"S"_s);
    EXPECT_EQ(Bezeichnung(u"RS"_s, u"S"_s, u"nobody"_s), "bezeichnung \"S lang\"\n");
    EXPECT_EQ(Bezeichnung(u"RS"_s, u"S"_s), "nothing");
}

TEST_F(TexteTest, OldVariantGroupsAreThoseOfTheStandIn) {
    const auto ask = [&](const QString &kennung) {
        return Ask(u"$get_oldausfgruppe_for_old_pf"_s,
                   {{u"hersteller"_s, u"MUSTER"_s}, {u"kennung"_s, kennung}, {u"ausfnr"_s, 3}});
    };
    EXPECT_EQ(ask(u"AE"_s), notFound);
    UseErsatzhersteller();
    const Z_ID gruppe = Add<Z_Sarvel_AusfGruppe>(u"G"_s);
    Add<Z_Sarvel_AusfTabelle>({}, [&](auto &eintrag) {
        eintrag.SetAusfNr(u"0003"_s);
        // AE leads to table 3, so this row answers it, and the integer 3 of the request matches
        // "0003". AZ finds nothing, as no other row is stored.
        eintrag.SetKennung(3);
        eintrag.SetAusfGruppe(gruppe);
    });
    EXPECT_EQ(ask(u"AE"_s), "server_sarvelin\n  ausfgrp \"G\"\n  call_return true\n");
    EXPECT_EQ(ask(u"AZ"_s), notFound);
}

TEST_F(TexteTest, MaterialReferencesAreSingleNumbers) {
    Add<Z_Sarvel_KastenSystem>(u"S"_s, [](auto &system) { system.SetMaterialbezug(1); });
    Add<Z_Sarvel_PanzerSystem>(u"S"_s, [](auto &system) { system.SetMaterialbezug(2); });
    Add<Z_Sarvel_RollladenSystem>(u"S"_s, [](auto &system) {
        system.SetMaterialbezug(1);
        // Differs from the system's own 1, so the expected 0 can only come from the guide data.
        system.GetFuehrungsDaten().materialbezug = 0;
    });
    for (const auto &[request, materialbezug] : {std::pair{u"$get_materialbezug_kastensystem"_s, 1},
                                                 {u"$get_materialbezug_panzersystem"_s, 2},
                                                 {u"%get_materialbezug_fuehrungsdaten"_s, 0}}) {
        // A materialbezug of 0 is a proper result; call_return true tells it from a system that
        // was not found.
        EXPECT_EQ(Ask(request, {{u"hersteller"_s, u"MUSTER"_s}, {u"kurzbez"_s, u"S"_s}}),
                  "server_sarvelin\n  materialbezug " + std::to_string(materialbezug) + "\n  call_return true\n");
        EXPECT_EQ(Ask(request, {{u"hersteller"_s, u"MUSTER"_s}, {u"kurzbez"_s, u"X"_s}}), notFound);
    }
}

TEST_F(TexteTest, ManufacturersAreFoundByAProfileOfTheirs) {
    // Add reads hersteller at the time of the call, so each profile belongs to the manufacturer
    // set last.
    const auto add = [&](int profilart) {
        Add<Z_Sarvel_ProfileAllg>(u"P"_s, [&](auto &profil) { profil.SetProfilart(profilart); });
    };
    add(1);
    add(2);
    // An id without a manufacturer. Its two profiles must not appear in any answer.
    hersteller = Z_ID{4711};
    add(1);
    add(3);
    hersteller = Add<Z_Sarvell_Hersteller>(u"ABC"_s);
    add(1);
    const auto ask = [&](int profilart) {
        return Ask(u"$get_herstellerbyprofilnr"_s, {{u"kurzbez"_s, u"P"_s}, {u"profilart"_s, profilart}});
    };
    // Three profiles "P" have profilart 1, but only two of their owners exist. "MUSTER" comes
    // before "ABC" here, so this list is not sorted by name.
    EXPECT_EQ(ask(1),
              "server_sarvelin\n  liste_auswahl []\n    hersteller \"MUSTER\"\n    hersteller \"ABC\"\n  call_return true\n");
    // No profile has -1, and the only one with 3 belongs to the missing manufacturer; in both
    // cases the empty list is kept and call_return is false.
    for (const int profilart : {-1, 3}) EXPECT_EQ(ask(profilart), "server_sarvelin\n  liste_auswahl []\n  call_return false\n");
}
