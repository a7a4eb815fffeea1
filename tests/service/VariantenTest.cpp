// Variants of profiles.
#include "tests/service/ServiceTest.h"

#include "Sarvelin/model/Z_Sarvel_AusfGruppe.h"
#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAusfuehrung.h"
#include "Sarvelin/model/Z_Sarvel_Rabattgruppe.h"

namespace {

// Told apart from two other outcomes in these tests: a numbered construction service that finds no
// match gives the bare root line, and a request lacking a needed argument gives "no answer".
constexpr const char *notFound = "server_sarvelin\n  call_return false\n";

class VariantenTest : public ServiceTest {
protected:
    // Blue is left unset on purpose of the expectations: they show it as an empty third part in
    // rgb "255/0/" and as farbe_blau "".
    Z_ID AddPalette(const QString &kurzbez) {
        return Add<Z_Sarvel_AusfPalette>(kurzbez, [](auto &palette) {
            palette.SetFarbeRot(u"255"_s);
            palette.SetFarbeGruen(u"0"_s);
            palette.SetFarbcode(u"RAL"_s);
        });
    }
    // The table number decides which request finds the entry: the tests reach table 0 with
    // profilart "R", 1 with "K", 2 with "P" and 3 with "E", while entries of table 4 serve as
    // additional profiles. The same ausfnr may therefore stand in several tables.
    Z_ID AddEintrag(int tabelle, const QString &ausfnr, Z_ID palette,
                    const std::function<void(Z_Sarvel_AusfTabelle &)> &fill = {}) {
        return Add<Z_Sarvel_AusfTabelle>({}, [&](Z_Sarvel_AusfTabelle &eintrag) {
            eintrag.SetKennung(tabelle);
            eintrag.SetAusfNr(ausfnr);
            eintrag.SetAusfProfil(palette);
            // Calling an empty std::function throws, so the default has to be skipped. It runs
            // last and can override what was set before.
            if (fill) fill(eintrag);
        });
    }
    // The unit of quantity stays unset, which the profile list shows as "m".
    Z_ID AddProfil(const QString &kurzbez, int profilart) {
        return Add<Z_Sarvel_ProfileAllg>(kurzbez, [&](auto &p) {
            p.SetProfilart(profilart);
            p.SetGewicht(1.5);
        });
    }
    // The order number is derived from the extension, so "@7" gives "B@7" and an expected answer
    // shows which variant it came from. The other figures are fixed and reappear literally in the
    // expected texts.
    void AddVariante(Z_ID profil, Z_ID eintrag, const QString &nrerweiterung = {}, Z_ID rabattgruppe = {}) {
        Add<Z_Sarvel_ProfileAusfuehrung>({}, [&](auto &variante) {
            variante.SetProfil(profil);
            variante.SetAusfuehrung(eintrag);
            variante.SetNrErweiterung(nrerweiterung);
            variante.SetBestellnummer(u"B"_s + nrerweiterung);
            variante.SetDtn(1);
            variante.SetVstTabelle(2);
            variante.SetStangenlaenge(6);
            variante.SetVerschnitt(10);
            variante.SetPreis(12.5);
            variante.SetRabattgruppe(rabattgruppe);
        });
    }
    // The short name is fixed to "P", so a test must have added a profile of that name first. With
    // a part given, only that section is compared, and "nothing" means that it is absent.
    std::string Variante(const QString &profilart, const QString &ausfnr, const QString &part = {}) {
        return Service(9, {{u"kurzbez"_s, u"P"_s}, {u"profilart"_s, profilart}, {u"ausfnr"_s, ausfnr}, {u"sprache"_s, u"en"_s}},
                       part);
    }
};

} // namespace

TEST_F(VariantenTest, VariantTellsColourOrderDataAndWhereItIsRedirected) {
    const Z_ID gruppe = Add<Z_Sarvel_AusfGruppe>(u"G"_s);
    const Z_ID rabatt = Add<Z_Sarvel_Rabattgruppe>(u"RG"_s, [](auto &r) { r.SetProzentsatz(5); });
    // Stored as "12" but expected as "0012": numbers of additional profiles are filled up to four
    // digits in the answer.
    const Z_ID zusatz = AddEintrag(4, u"12"_s, {});
    const Z_ID weiss = AddPalette(u"W"_s), blau = AddPalette(u"B"_s);
    const Z_ID eintrag = AddEintrag(2, u"0001"_s, weiss, [&](auto &e) {
        e.SetAusfGruppe(gruppe);
        e.SetAusfZusatzprofil(zusatz);
    });
    // The target of "@7": the 7 is filled up to "0007" and looked up in table 2, where the
    // redirected entry stands too.
    const Z_ID ziel = AddEintrag(2, u"0007"_s, blau);
    const Z_ID profil = AddProfil(u"P"_s, 3);
    AddVariante(profil, eintrag, u"@7"_s, rabatt);

    const std::string umleitung = R"(    umleitung
      ausftext "B lang"
      drucktext "B deutsch"
      drucktext2 "B english"
      farbcode "RAL"
      rgb "255/0/"
)";
    const std::string answer = R"(server_sarvelin
  ausfuehrung
    profilart "P"
    kurzbez "P"
    ausfnr "0001"
    ausfgrp "G | G lang"
    ausfzusatzprofil "0012"
    ausftext "W lang"
    drucktext "W deutsch"
    drucktext2 "W english"
    farbcode "RAL"
    rgb "255/0/"
    nrerweiterung "@7"
    bestellnummer "B@7"
    dtn 1
    vsttabelle 2
    stangenlaenge 6.0
    verschnitt 10.0
    preis 12.5
    rabattgruppe "RG"
    rabatt 5.0
)";
    // The target has no variant of this profile yet, so its colour is given but both order fields
    // are empty.
    EXPECT_EQ(Variante(u"P"_s, u"0001"_s), answer + umleitung + "      nrerweiterung \"\"\n      bestellnummer \"\"\n");
    // A variant that leads back is named, not followed.
    AddVariante(profil, ziel, u"@1"_s);
    EXPECT_EQ(Variante(u"P"_s, u"0001"_s), answer + umleitung + "      nrerweiterung \"@1\"\n      bestellnummer \"B@1\"\n");
    // Seen from the other end, "@1" leads to "0001". This variant was added without a discount
    // group, which yields an empty name and 0.0 instead of dropping the lines.
    EXPECT_TRUE(Variante(u"P"_s, u"0007"_s).find("    rabattgruppe \"\"\n    rabatt 0.0\n    umleitung\n") != std::string::npos);

    // Neither case nor padding is forgiven: "p" is not "P" and "1" is not "0001". "E" looks into
    // table 3, which is empty here.
    for (const auto &[profilart, ausfnr] : {std::pair{u"p"_s, u"0001"_s}, {u"P"_s, u"1"_s}, {u"E"_s, u"0001"_s}, {u""_s, u""_s}})
        EXPECT_EQ(Variante(profilart, ausfnr), "server_sarvelin\n");
}

TEST_F(VariantenTest, RedirectionNeedsItsSignInFrontAndAnEntryOfTheSameTable) {
    const Z_ID palette = AddPalette(u"W"_s), profil = AddProfil(u"P"_s, 3);
    // The only "0007" stands in table 3, out of reach for a variant whose entry belongs to table
    // 2.
    AddEintrag(3, u"0007"_s, palette);
    // Adds an entry to table 2 together with its variant and returns just the redirection. Entries
    // stay in place between calls, so later calls can point to earlier ones.
    const auto variante = [&](const QString &ausfnr, const QString &nrerweiterung) {
        AddVariante(profil, AddEintrag(2, ausfnr, palette), nrerweiterung);
        return Variante(u"P"_s, ausfnr, u"umleitung"_s);
    };
    // Entry "0001" exists by now, so it is the position of the sign that prevents the redirection,
    // not a missing target.
    EXPECT_EQ(variante(u"0001"_s, u"A@1"_s), "nothing");
    EXPECT_EQ(variante(u"0002"_s, u"@7"_s), "nothing");
    EXPECT_EQ(variante(u"0003"_s, u"@"_s), "nothing");
    // The last four digits count.
    EXPECT_NE(variante(u"0004"_s, u"@990001"_s), "nothing");
    // End bars are curtain profiles with a table of their own.
    AddVariante(profil, AddEintrag(3, u"0001"_s, palette), u"@7"_s);
    EXPECT_NE(Variante(u"E"_s, u"0001"_s, u"umleitung"_s), "nothing");
}

TEST_F(VariantenTest, SingleFactsOfAnEntry) {
    const Z_ID gruppe = Add<Z_Sarvel_AusfGruppe>(u"G"_s), zusatz = AddEintrag(4, u"3"_s, {});
    AddEintrag(0, u"0001"_s, {}, [&](auto &e) { e.SetAusfGruppe(gruppe); });
    AddEintrag(1, u"0001"_s, AddPalette(u"W"_s), [&](auto &e) { e.SetAusfZusatzprofil(zusatz); });
    AddEintrag(2, u"0002"_s, AddPalette(u"X"_s));
    // The number is always "0001", so profilart alone selects the table.
    const auto zusatzprofil = [&](const QString &profilart) {
        return Service(12, {{u"profilart"_s, profilart}, {u"ausfnr"_s, u"0001"_s}});
    };
    EXPECT_EQ(zusatzprofil(u"K"_s), "server_sarvelin\n  ausfuehrung\n    ausftext \"0003\"\n    ausfgrp \"\"\n");
    // Anything here but an exact "K" falls back to table 0, including the lower-case "k" and a
    // missing value. The group appears by its short name only, not as "G | G lang".
    for (const QString &profilart : {u"R"_s, u"k"_s, QString{}})
        EXPECT_EQ(zusatzprofil(profilart), "server_sarvelin\n  ausfuehrung\n    ausftext \"\"\n    ausfgrp \"G\"\n");
    // Table 2 holds "0002" but no "0001", and there is no fallback to another table.
    EXPECT_EQ(zusatzprofil(u"P"_s), "server_sarvelin\n");

    EXPECT_EQ(Service(13, {{u"ausfnr"_s, u"0001"_s}}), "server_sarvelin\n  ausfuehrung\n    farbe_rot \"255\"\n    farbe_gruen "
                                                       "\"0\"\n    farbe_blau \"\"\n  call_return true\n");
    // The entry does have a palette with colours, so its table is what keeps it out.
    EXPECT_EQ(Service(13, {{u"ausfnr"_s, u"0002"_s}}), "server_sarvelin\n") << "only box profiles";
}

TEST_F(VariantenTest, VariantTablesAreListedByNumber) {
    const Z_ID palette = AddPalette(u"W"_s);
    AddEintrag(3, u"0002"_s, palette);
    // The id belongs to no palette. The entry must still be listed, with empty texts. It is also
    // added after "0002" although it comes first in the answer, which proves the sorting.
    AddEintrag(3, u"0001"_s, Z_ID{4711});
    AddEintrag(4, u"0003"_s, palette);
    const auto ask = [&](const QString &kennung) {
        return Ask(u"$get_ta_listeausfuehrungen"_s, {{u"hersteller"_s, u"MUSTER"_s}, {u"kennung"_s, kennung}});
    };
    EXPECT_EQ(ask(u"AE"_s), R"(server_sarvelin
  ausfuehrungen []
    ausfuehrung
      ausfnr "0001"
      bezeichnung ""
      drucktext ""
    ausfuehrung
      ausfnr "0002"
      bezeichnung "W lang"
      drucktext "W deutsch"
  call_return true
)");
    // None of these codes reaches the entries of tables 3 and 4, and the answer is then a failure
    // rather than an empty list.
    for (const QString &kennung : {u"AR"_s, u"ae"_s, u"AZ"_s, QString{}}) EXPECT_EQ(ask(kennung), notFound);
}

TEST_F(VariantenTest, ProfilesAndTheirVariantsAreListed) {
    const Z_ID rabatt = Add<Z_Sarvel_Rabattgruppe>(u"RG"_s, [](auto &r) { r.SetProzentsatz(5); });
    const Z_ID palette = AddPalette(u"W"_s), profil = AddProfil(u"P"_s, 3);
    // Added after "P" but listed before it, and listed although SetAktiv(0) was called. Unit 1 is
    // shown as "Stck", and the unset weight as 0.0.
    Add<Z_Sarvel_ProfileAllg>(u"A"_s, [](auto &p) {
        p.SetProfilart(3);
        p.SetMengeneinheit(1);
        p.SetAktiv(0);
    });
    AddVariante(profil, AddEintrag(2, u"0002"_s, palette), u"2"_s, rabatt);
    // Two gaps that must not hide the variant: an entry without palette gives an empty
    // bezeichnung, and a discount group that doesn't exist gives 0.0.
    AddVariante(profil, AddEintrag(2, u"0001"_s, {}), u"1"_s, Z_ID{4711});
    // Without an existing entry there is no number to show, so this variant is missing from the
    // expected list.
    AddVariante(profil, Z_ID{4711});

    // The same arguments go to each request. The profile list returns "A" as well although "P" is
    // passed, so it takes no notice of kurzbez.
    const auto ask = [&](const QString &request, const QString &kurzbez = u"P"_s, int profilart = 3) {
        return Ask(request, {{u"hersteller"_s, u"MUSTER"_s}, {u"kurzbez"_s, kurzbez}, {u"profilart"_s, profilart}});
    };
    EXPECT_EQ(ask(u"$get_ta_listeprofile"_s), R"(server_sarvelin
  profilliste []
    profil
      kurzbez "A"
      bezeichnung "A lang"
      drucktext "A deutsch"
      mengeneinheit "Stck"
      gewicht 0.0
    profil
      kurzbez "P"
      bezeichnung "P lang"
      drucktext "P deutsch"
      mengeneinheit "m"
      gewicht 1.5
  call_return true
)");
    EXPECT_EQ(ask(u"$get_ta_profilausfuehrung"_s), R"(server_sarvelin
  profilausfuehrungen []
    profilausfuehrung
      ausfnr "0001"
      bezeichnung ""
      preis 12.5
      rabatt 0.0
      stangenlaenge 6.0
      verschnitt 10.0
      bestellnummer "B1"
    profilausfuehrung
      ausfnr "0002"
      bezeichnung "W lang"
      preis 12.5
      rabatt 5.0
      stangenlaenge 6.0
      verschnitt 10.0
      bestellnummer "B2"
  call_return true
)");
    EXPECT_EQ(ask(u"$get_ta_profilbezeichnung"_s), "server_sarvelin\n  bezeichnung \"P lang\"\n  call_return true\n");
    EXPECT_EQ(ask(u"$get_ta_profilgewicht"_s), "server_sarvelin\n  gewicht 1.5\n  call_return true\n");

    // An unknown name is a failed search, whereas a null one counts as an argument not given and
    // gets no answer.
    for (const QString &request : {u"$get_ta_profilausfuehrung"_s, u"$get_ta_profilbezeichnung"_s, u"$get_ta_profilgewicht"_s}) {
        EXPECT_EQ(ask(request, u"X"_s), notFound);
        EXPECT_EQ(ask(request, QString{}), "no answer");
    }
    EXPECT_EQ(ask(u"$get_ta_profilausfuehrung"_s, u"A"_s), notFound) << "a profile without variants";
    EXPECT_EQ(ask(u"$get_ta_profilausfuehrung"_s, u"P"_s, -1), "no answer");
    EXPECT_EQ(ask(u"$get_ta_listeprofile"_s, {}, 2), notFound);
}
