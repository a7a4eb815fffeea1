/*
 * Holds the table that ties each service number to its names, to the function that answers it and
 * to the arguments it takes. It is built at the first call of GetKonstruktionsservices and does
 * not change afterwards, so the references and pointers handed out stay good while the program
 * runs. FindKonstruktionsservice searches the same table, which makes it the one place where a
 * service has to be entered.
 */
#include "Sarvelin/service/Konstruktionsservices.h"

const std::vector<Konstruktionsservice> &GetKonstruktionsservices() {
    using enum Eingabe;
    using Argument = Konstruktionsservice::Argument;
    // An argument is a key together with its source, so one key can occur with several: "kurzbez"
    // comes from Objekt here, from Komponente as anschluss, and from Profil in the entry of S9.
    // These must be initialised before the table, which copies them.
    static const Argument hersteller{u"hersteller"_s, Hersteller}, kurzbez{u"kurzbez"_s, Objekt}, sprache{u"sprache"_s, Sprache},
        rollladensystem{u"rollladensystem"_s, Objekt}, anschluss{u"kurzbez"_s, Komponente}, system{u"system"_s, Objekt},
        ausfnr{u"ausfnr"_s, AusfNr}, profilart{u"profilart"_s, Profilart};
    // The number and the S in the name agree only up to 13. After that number 14 is S20 and number
    // 17 is S23, so a lookup must use the number: 20 finds nothing.
    static const std::vector<Konstruktionsservice> services{
        {1, u"S1_RollladenSystem"_s, u"S1 - Rollladensystem"_s, S1_RollladenSystem, {hersteller, kurzbez, sprache}},
        {2, u"S2_KastenSystem"_s, u"S2 - Kastensystem"_s, S2_KastenSystem, {hersteller, kurzbez, sprache}},
        {3, u"S3_PanzerSystem"_s, u"S3 - Panzersystem"_s, S3_PanzerSystem, {hersteller, kurzbez, sprache}},
        {4, u"S4_BedienSystem"_s, u"S4 - Bediensystem"_s, S4_BedienSystem, {hersteller, kurzbez, sprache}},
        {5, u"S5_AnschlussOben"_s, u"S5 - Anschluss Oben"_s, S5_AnschlussOben, {hersteller, rollladensystem, anschluss, sprache}},
        {6,
         u"S6_AnschlussUnten"_s,
         u"S6 - Anschluss Unten"_s,
         S6_AnschlussUnten,
         {hersteller, rollladensystem, anschluss, sprache}},
        {7,
         u"S7_KastenprofileKasten"_s,
         u"S7 - Kastenprofile zum Kasten"_s,
         S7_KastenprofileKasten,
         {hersteller, {u"kastensystem"_s, Objekt}, {u"kasten"_s, Komponente}, sprache}},
        {8,
         u"S8_PanzerprofileKasten"_s,
         u"S8 - Panzerprofile zum Panzer"_s,
         S8_PanzerprofileKasten,
         {hersteller, {u"panzersystem"_s, Objekt}, {u"panzer"_s, Komponente}, sprache}},
        {9,
         u"S9_ProfilAusfuehrung"_s,
         u"S9 - Ausführung Profil"_s,
         S9_ProfilAusfuehrung,
         {hersteller, {u"kurzbez"_s, Profil}, ausfnr, profilart, sprache}},
        {10,
         u"S10_RollladenleisteHolz"_s,
         u"S10 - Rollladenleiste Holz"_s,
         S10_RollladenleisteHolz,
         {hersteller, kurzbez, sprache}},
        {11, u"S11_RollladenProfil"_s, u"S11 - Rollladenprofil"_s, S11_RollladenProfil, {hersteller, kurzbez, sprache}},
        {12,
         u"S12_AusfuehrungsnummerZusatzprofil"_s,
         u"S12 - Ausührungsnummer Zusatzprofil"_s,
         S12_AusfuehrungsnummerZusatzprofil,
         {hersteller, ausfnr, profilart}},
        {13, u"S13_RGBKastenfarbe"_s, u"S13 - RGB-Code Kastenfarbe"_s, S13_RGBKastenfarbe, {hersteller, ausfnr}},
        {14, u"S20_F1RollladenSystem"_s, u"S20 - Auswähler Rollladensysteme"_s, S20_F1RollladenSystem, {hersteller}},
        {15, u"S21_F1AnschlussOben"_s, u"S21 - Auswähler Anschlüsse Oben"_s, S21_F1AnschlussOben, {hersteller, system}},
        {16, u"S22_F1AnschlussUnten"_s, u"S22 - Auswähler Anschlüsse Unten"_s, S22_F1AnschlussUnten, {hersteller, system}},
        {17,
         u"S23_F1Rollladenprofil"_s,
         u"S23 - Auswähler Rollladenprofile"_s,
         S23_F1Rollladenprofil,
         {hersteller, {u"matartprofil"_s, Materialbezug}}}};
    return services;
}

const Konstruktionsservice *FindKonstruktionsservice(int nr) {
    const auto &services = GetKonstruktionsservices();
    const auto found = std::ranges::find(services, nr, &Konstruktionsservice::nr);
    // Points into the static table, so the caller must not delete it.
    return found == services.end() ? nullptr : &*found;
}
