/*
 * Creates an example manufacturer with colours, profiles, wooden slats and the box, curtain,
 * operation and roller-shutter systems built from them, in a single transaction. Each step stores
 * its objects through the use cases and notes their IDs under their names, and later steps look
 * them up there by short name. The steps therefore have a fixed order, from the colours to the
 * roller-shutter systems that refer to nearly everything else. A failed store or an unknown name
 * throws, which leaves the remaining steps and the commit undone.
 */
#include "Sarvelin/usecases/Beispiel.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungsgruppen.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

#include <stdexcept>

namespace {

// The numbers are stored with the profile, so the order of the names matters: they run from 1 for
// Rollladenprofil to 5 for Verstaerkung.
enum Profilart { Rollladenprofil = 1, Kastenprofil, Panzerprofil, Zusatzprofil, Verstaerkung };
// Stored as a number too, from 0 to 5. These are not the numbers that AddFarben uses as kennung:
// additional profiles have 5 here and 4 there.
enum Farbkennzeichen { Farbneutral, FarbeRollladen, FarbeKasten, FarbePanzer, FarbeEndstab, FarbeZusatzprofil };

// Holds what the steps share: the manufacturer and the IDs of what has been stored so far. An
// object of it serves for one run, as its constructor already stores the manufacturer.
class Beispiel {
public:
    explicit Beispiel(const QString &kurzbez) {
        Z_Sarvell_Hersteller hersteller;
        hersteller.SetKurzbez(kurzbez);
        hersteller.SetBezeichnung(u"Musterwerk Rollladenbau GmbH"_s);
        // The use case hands back the ID in hersteller_, which New later enters into the objects.
        // So nothing else can be created before this.
        Check(UseCase<Z_Uc_Sarvelin>()->CreateHersteller(hersteller, hersteller_));
    }
    Z_ID GetHersteller() const { return hersteller_; }

    void AddFarben();
    void AddProfile();
    void AddLeisten();
    void AddKastenSysteme();
    void AddPanzerSysteme();
    void AddBedienSysteme();
    void AddRollladenSysteme();

private:
    // Turns a failed call into an exception, so that the steps need no results of their own and
    // nothing is built on an object that wasn't stored.
    static void Check(bool success) {
        if (!success) throw std::runtime_error{"the example could not be stored"};
    }
    static void SetDrucktext(Z_MultiLanguageText &drucktext, const QString &deutsch, const QString &englisch) {
        drucktext.SetText(u"de"_s, deutsch);
        drucktext.SetText(u"en"_s, englisch);
    }
    // Works for stored objects as well as for elements of their lists. The texts are UTF-8, as the
    // names contain umlauts.
    template <class T> static void Describe(T &object, const char *kurzbez, const char *bezeichnung) {
        object.SetKurzbez(QString::fromUtf8(kurzbez));
        object.SetBezeichnung(QString::fromUtf8(bezeichnung));
        // Decided at compile time: a type without the member aktiv can be described as well, and
        // the call is left out for it.
        if constexpr (requires { object.aktiv; }) object.SetAktiv(1);
    }
    // Returns an object that is filled but not yet stored, so that the caller can complete it
    // before calling Store.
    template <class T> T New(const char *kurzbez, const char *bezeichnung) const {
        T object;
        // Left out for types that have no manufacturer.
        if constexpr (requires { object.hersteller; }) object.SetHersteller(hersteller_);
        Describe(object, kurzbez, bezeichnung);
        return object;
    }
    // A new element of a sub-object list, with the next number.
    template <class List> static auto &Add(List &liste) {
        auto &element = *liste.AddNew();
        // The new element is already counted here, so the first one gets 0 and the second 1.
        // AddZuordnung relies on the 0.
        element.nummer = liste.Anzahl() - 1;
        return element;
    }
    template <class List> static auto &Add(List &liste, const char *kurzbez, const char *bezeichnung) {
        auto &element = Add(liste);
        Describe(element, kurzbez, bezeichnung);
        return element;
    }
    // U is the use case that stores the object. It is named by the caller, while T follows from
    // the argument.
    template <class U, class T> Z_ID Store(const T &object) {
        Z_ID id;
        Check(UseCase<U>()->Create(object, id));
        // One map serves all kinds of objects, so names that are looked up later must differ
        // across kinds as well: a second object of the same name would take the place of the
        // first. The lookup by short name works where GetName returns just that.
        return ids_[object.GetName()] = id;
    }
    // Of an object of this example, by its short name.
    Z_ID operator[](const char *kurzbez) const { return ids_.at(QString::fromUtf8(kurzbez)); }

    Z_Sarvel_ProfileAllg NewProfil(Profilart art, Farbkennzeichen farbe, const char *kurzbez, const char *bezeichnung,
                                   double breite, double staerke, double gewicht) const;
    void StoreProfil(const Z_Sarvel_ProfileAllg &profil, double preis);
    // Const, as it only looks up a system stored before and changes nothing but the list passed
    // in.
    void AddZuordnung(Z_SystemZuordnungListe &liste, const char *system) const;

    // Set once by the constructor.
    Z_ID hersteller_;
    // Filled by Store, and by AddLeisten for slats that already exist. The lookup uses at(), which
    // throws for a missing name instead of adding an empty ID.
    std::map<QString, Z_ID> ids_;
};

// Stores discount groups, colour groups and the palette with its table entries. It has to come
// first, because the profiles take their variants and discount groups from here.
void Beispiel::AddFarben() {
    for (const auto &[kurzbez, bezeichnung, satz] : std::initializer_list<std::tuple<const char *, const char *, double>>{
             {"A", "Standardprofile", 0.0}, {"B", "Farbige Profile", 5.0}, {"C", "Zubehör", 12.5}}) {
        auto rabatt = New<Z_Sarvel_Rabattgruppe>(kurzbez, bezeichnung);
        rabatt.SetProzentsatz(satz);
        Store<Z_Uc_Rabattgruppen>(rabatt);
    }
    // Both groups must exist before the loop below, where the colours name them.
    Store<Z_Uc_Ausfuehrungsgruppen>(New<Z_Sarvel_AusfGruppe>("STANDARD", "Standardfarben"));
    Store<Z_Uc_Ausfuehrungsgruppen>(New<Z_Sarvel_AusfGruppe>("DEKOR", "Holzdekore"));

    struct Farbe {
        const char *kurzbez, *bezeichnung, *englisch, *gruppe, *rot, *gruen, *blau;
    };
    // Counts the colours from 1 and gives both their colour code and their number in the table.
    int nummer = 0;
    for (const Farbe &farbe :
         std::initializer_list<Farbe>{{"WEISS", "Verkehrsweiß", "Traffic white", "STANDARD", "241", "240", "234"},
                                      {"SILBER", "Weißaluminium", "White aluminium", "STANDARD", "165", "165", "165"},
                                      {"ANTHRAZIT", "Anthrazitgrau", "Anthracite grey", "STANDARD", "56", "62", "66"},
                                      {"EICHE", "Eiche hell", "Light oak", "DEKOR", "196", "148", "88"}}) {
        auto palette = New<Z_Sarvel_AusfPalette>(farbe.kurzbez, farbe.bezeichnung);
        palette.SetFarbeRot(QString::fromLatin1(farbe.rot));
        palette.SetFarbeGruen(QString::fromLatin1(farbe.gruen));
        palette.SetFarbeBlau(QString::fromLatin1(farbe.blau));
        // Counts up first, then fills to three digits: the first colour gets F001, the last one
        // F004.
        palette.SetFarbcode(u"F%1"_s.arg(++nummer, 3, 10, QChar{u'0'}));
        SetDrucktext(palette.drucktext, palette.GetBezeichnung(), QString::fromUtf8(farbe.englisch));
        Store<Z_Uc_Ausfuehrungspaletten>(palette);

        // The additional profiles' entry comes first: the others name it.
        Z_Sarvel_AusfTabelle eintrag;
        eintrag.SetHersteller(hersteller_);
        eintrag.SetKennungFarbneutral(0);
        // The same count with four digits, from 0001 for WEISS to 0004 for EICHE. StoreProfil
        // recognises the decor by the 0004, so a colour inserted before EICHE would shift it.
        eintrag.SetAusfNr(u"%1"_s.arg(nummer, 4, 10, QChar{u'0'}));
        eintrag.SetAusfGruppe((*this)[farbe.gruppe]);
        // The palette was stored a few lines above, so its ID is already in the map.
        eintrag.SetAusfProfil((*this)[farbe.kurzbez]);
        // Five entries for each colour, 20 in all. With 4 in front, its ID is known when the other
        // four are stored.
        for (const int kennung : {4, 0, 1, 2, 3}) {
            eintrag.SetKennung(kennung);
            const Z_ID id = Store<Z_Uc_Ausfuehrungstabellen>(eintrag);
            // The object is used again for the next kennung, so the ID set once here stays in the
            // entries for 0 to 3. The entry for 4 itself was stored without it.
            if (kennung == 4) eintrag.SetAusfZusatzprofil(id);
        }
    }
}

// Sets what the profiles have in common and doesn't store anything, so that callers can add
// grooves, times or tables before StoreProfil.
Z_Sarvel_ProfileAllg Beispiel::NewProfil(Profilart art, Farbkennzeichen farbe, const char *kurzbez, const char *bezeichnung,
                                         double breite, double staerke, double gewicht) const {
    auto profil = New<Z_Sarvel_ProfileAllg>(kurzbez, bezeichnung);
    profil.SetProfilart(art);
    profil.SetFarbkennzeichen(farbe);
    profil.SetMengeneinheit(0);
    profil.SetProfilbreite(breite);
    profil.SetProfilstaerke(staerke);
    profil.SetGewicht(gewicht);
    // The English text is made from the short name, for example "Profile VS-20", while the German
    // one is the full name.
    SetDrucktext(profil.drucktext, profil.GetBezeichnung(), u"Profile %1"_s.arg(profil.GetKurzbez()));
    return profil;
}

// Works in two steps: the profile is stored first, since its list of variants is fetched by the
// new ID, then the variants are filled and written back together.
void Beispiel::StoreProfil(const Z_Sarvel_ProfileAllg &profil, double preis) {
    const Z_ID id = Store<Z_Uc_Profile>(profil);
    const auto ausfuehrungen = UseCase<Z_Uc_Profile>()->GetProfilAusfuehrungListe(id);
    for (Z_Sarvel_ProfileAusfuehrung &ausfuehrung : *ausfuehrungen) {
        const QString nummer = UseCase<Z_Uc_Profile>()->GetAusfNr(ausfuehrung.GetAusfuehrung());
        // The number of EICHE, the only colour in the group DEKOR.
        const bool dekor = nummer == u"0004";
        // Short name and colour number make the order number, such as AL-37.0001.
        ausfuehrung.SetBestellnummer(profil.GetKurzbez() + u'.' + nummer);
        ausfuehrung.SetStangenlaenge(6.0);
        ausfuehrung.SetVerschnitt(3.0);
        // Decor costs a quarter more: a price of 3.60 becomes 4.50.
        ausfuehrung.SetPreis(dekor ? preis * 1.25 : preis);
        // A and B are discount groups from AddFarben: decor gets the 5 percent of B, the rest the
        // 0 percent of A.
        ausfuehrung.SetRabattgruppe((*this)[dekor ? "B" : "A"]);
    }
    Check(UseCase<Z_Uc_Profile>()->UpdateProfilAusfuehrungen(*ausfuehrungen));
}

// The order follows the references: the reinforcements come before the shaft whose table names
// them, and the brush seal before the rails that carry it.
void Beispiel::AddProfile() {
    StoreProfil(NewProfil(Verstaerkung, Farbneutral, "VS-20", "Stahlverstärkung 20 x 20 x 2", 20, 20, 1.08), 3.40);
    StoreProfil(NewProfil(Verstaerkung, Farbneutral, "VS-30", "Stahlverstärkung 30 x 20 x 2", 30, 20, 1.39), 4.10);

    auto dichtung = NewProfil(Zusatzprofil, FarbeZusatzprofil, "BD-8", "Bürstendichtung 8 mm", 8, 5, 0.03);
    // A reference into the profile's own list, so it has to be filled before StoreProfil is
    // called.
    Z_Zeiten &einziehen = Add(dichtung.GetZeitenListe());
    einziehen.platz = 210;
    einziehen.zeit = 0.4;
    einziehen.formel = u"E"_s;
    StoreProfil(dichtung, 0.85);
    StoreProfil(NewProfil(Zusatzprofil, Farbneutral, "GP-6", "Gleitprofil 6 mm", 6, 3, 0.02), 0.40);

    // Used for the rails and again for the slats of the curtain, as both need the same figures.
    struct Rail {
        const char *kurzbez, *bezeichnung;
        double breite, staerke, gewicht, preis;
    };
    for (const Rail &rail : std::initializer_list<Rail>{{"FS-53", "Führungsschiene 53 x 22", 53, 22, 0.62, 7.90},
                                                        {"FS-66", "Führungsschiene 66 x 27", 66, 27, 0.81, 9.80},
                                                        {"DS-80", "Doppelschiene 80 x 22", 80, 22, 0.98, 12.40},
                                                        {"AW-20", "Abrollprofil 20 mm", 20, 18, 0.24, 3.10},
                                                        {"FL-25", "Flatterleiste 25 mm", 25, 4, 0.11, 1.95},
                                                        {"ZL-12", "Zusatzleiste 12 mm", 12, 22, 0.15, 2.20}}) {
        auto profil =
            NewProfil(Rollladenprofil, FarbeRollladen, rail.kurzbez, rail.bezeichnung, rail.breite, rail.staerke, rail.gewicht);
        // Groove and depth of insertion are the same for all six, whatever their width.
        profil.SetNutbreite(12.0);
        profil.SetNuttiefe(16.0);
        profil.SetEinstandmass(15.0);
        // Each of these profiles gets the seal BD-8, which must be stored by now, with the formula
        // that gives its quantity.
        Z_Zusatzprofile &zusatz = Add(profil.GetZusatzprofileListe());
        zusatz.zusatzprofil = (*this)["BD-8"];
        zusatz.formel = u"2*PLM"_s;
        StoreProfil(profil, rail.preis);
    }

    auto welle = NewProfil(Kastenprofil, Farbneutral, "SW-60", "Achtkant-Stahlwelle SW 60", 60, 0.6, 1.05);
    // The table belongs to the shaft and is stored with it. Only its first two rows are filled
    // here.
    Z_VstTabellen &tabelle = Add(welle.GetVstTabellenListe());
    tabelle.nr = 1;
    tabelle.bezeichnung = u"Normale Windlast"_s;
    // A row pairs a measure with the ID of a reinforcement: 1800 with VS-20 and 3200 with VS-30.
    tabelle.zeilen[0] = {1800.0, (*this)["VS-20"]};
    tabelle.zeilen[1] = {3200.0, (*this)["VS-30"]};
    StoreProfil(welle, 6.20);
    StoreProfil(NewProfil(Kastenprofil, FarbeKasten, "BL-165", "Kastenblende 165 mm", 165, 1.2, 0.74), 8.60);
    StoreProfil(NewProfil(Kastenprofil, FarbeKasten, "BL-205", "Kastenblende 205 mm", 205, 1.2, 0.92), 10.90);
    StoreProfil(NewProfil(Kastenprofil, FarbeKasten, "RD-165", "Revisionsdeckel 165 mm", 165, 1.2, 0.70), 7.80);

    for (const Rail &lamelle :
         std::initializer_list<Rail>{{"AL-37", "Aluminium-Lamelle 37 mm, ausgeschäumt", 41, 8.5, 0.12, 1.15},
                                     {"AL-52", "Aluminium-Lamelle 52 mm, ausgeschäumt", 57, 13.5, 0.21, 1.75},
                                     {"KS-37", "Kunststoff-Lamelle 37 mm", 41, 8.0, 0.15, 0.70}}) {
        auto profil = NewProfil(Panzerprofil, FarbePanzer, lamelle.kurzbez, lamelle.bezeichnung, lamelle.breite, lamelle.staerke,
                                lamelle.gewicht);
        // The groove is 4 less than the width: 37 for the slats with 41, and 53 for AL-52 with its
        // 57.
        profil.SetNutbreite(lamelle.breite - 4.0);
        StoreProfil(profil, lamelle.preis);
    }
    // The end slat counts as a curtain profile by its kind and differs only in its colour mark, so
    // it is not part of the list above.
    StoreProfil(NewProfil(Panzerprofil, FarbeEndstab, "ES-8", "Endstab 8 x 52 mit Gummi", 52, 8, 0.38), 3.60);
}

// Slats are not tied to the example's manufacturer. One that already exists under the short name
// is used as it is, and its measures are not changed.
void Beispiel::AddLeisten() {
    struct Leiste {
        const char *kurzbez, *bezeichnung;
        double breite, dicke;
    };
    for (const Leiste &masse : std::initializer_list<Leiste>{{"HL-30", "Holzleiste 30 x 24, Kiefer", 30, 24},
                                                             {"HL-45", "Holzleiste 45 x 24, Kiefer", 45, 24},
                                                             {"HL-60", "Holzleiste 60 x 28, Meranti", 60, 28}}) {
        // They are shared: another manufacturer's example may have brought them.
        if (const Z_ID id = UseCase<Z_Uc_RollladenSystem>()->GetRollladenleisteHolzID(QString::fromUtf8(masse.kurzbez));
            id.IsValid()) {
            // Entered as if it had been stored here, so that AddRollladenSysteme finds HL-45 and
            // HL-60 in either case.
            ids_[QString::fromUtf8(masse.kurzbez)] = id;
            continue;
        }
        Z_Sarvel_RollladenleistenHolz leiste;
        // Describe instead of New, as no manufacturer is to be entered.
        Describe(leiste, masse.kurzbez, masse.bezeichnung);
        leiste.SetFertigmassBreite(masse.breite);
        leiste.SetFertigmassDicke(masse.dicke);
        // Planed and cut sizes are derived from the finished one by allowances: HL-30 with 30 x 24
        // is planed to 31 x 25 and cut to 35 x 28.
        leiste.SetHobelmassBreite(masse.breite + 1.0);
        leiste.SetHobelmassDicke(masse.dicke + 1.0);
        leiste.SetZuschnittmassBreite(masse.breite + 5.0);
        leiste.SetZuschnittmassDicke(masse.dicke + 4.0);
        leiste.SetNutbreiteHolz(12.0);
        leiste.SetNuttiefeHolz(14.0);
        SetDrucktext(leiste.drucktext, leiste.GetBezeichnung(), u"Wooden slat %1"_s.arg(leiste.GetKurzbez()));
        Store<Z_Uc_RollladenleistenHolz>(leiste);
    }
}

// Needs the profiles and the curtain system ALU, so AddPanzerSysteme has to run before it.
void Beispiel::AddKastenSysteme() {
    // What differs between the boxes of a system; the rest is the same for all and stands in the
    // lambda.
    struct Groesse {
        const char *kurzbez, *bezeichnung;
        double hoehe, breite, panzerhoehe;
        const char *blende;
    };
    // Builds one system with a box for each size and stores it as a whole, boxes and their lists
    // included.
    const auto add = [this](const char *kurzbez, const char *bezeichnung, std::initializer_list<Groesse> groessen) {
        auto system = New<Z_Sarvel_KastenSystem>(kurzbez, bezeichnung);
        system.SetMaterialbezug(Rollladen);
        system.SetBezugKastenlaenge(1);
        system.SetBezugGrenzmass(0);
        system.SetKastenkorrektur(-2.0);
        system.SetAbzugVerstaerkung(5.0);
        SetDrucktext(system.drucktext, system.GetBezeichnung(), u"Box system %1"_s.arg(system.GetKurzbez()));
        for (const Groesse &groesse : groessen) {
            Z_Kasten &kasten = Add(system.GetKastenListe(), groesse.kurzbez, groesse.bezeichnung);
            // The boxes are square: V-165 is 165 high and 165 deep.
            kasten.kastenhoehe = kasten.kastentiefe = groesse.hoehe;
            kasten.kasteneinstand = 12.0;
            kasten.panzerzugabe = 60.0;
            kasten.maxkastenbreite = groesse.breite;
            kasten.maxpanzerflaeche = 7.5;
            SetDrucktext(kasten.drucktext, kasten.bezeichnung, u"Box %1"_s.arg(kasten.kurzbez));
            // Each box consists of one shaft SW-60 and two pieces of the panel named for its size,
            // each with its own length correction.
            for (const auto &[profil, anzahl, korrektur] :
                 std::initializer_list<std::tuple<const char *, int, double>>{{"SW-60", 1, -40.0}, {groesse.blende, 2, -4.0}}) {
                Z_KastenProfil &eintrag = Add(kasten.kastenprofilliste);
                eintrag.profilart = Kastenprofil;
                eintrag.profil = (*this)[profil];
                // The short name is kept beside the ID, so both have to name the same profile.
                eintrag.kurzbez = QString::fromUtf8(profil);
                eintrag.anzahl = anzahl;
                eintrag.laengenkorrektur = korrektur;
            }
            // Each box gets one entry, for the aluminium curtain. The plastic curtain has none.
            Z_EinsatzHoehen &hoehe = Add(kasten.panzerhoehenliste);
            hoehe.panzersystem = (*this)["ALU"];
            // A plain text that is not looked up: it must match the short name that
            // AddPanzerSysteme gives to the curtain in ALU. Nothing here would notice a
            // difference.
            hoehe.panzer = u"ALU-37"_s;
            hoehe.maxpanzerhoehe = groesse.panzerhoehe;
        }
        Store<Z_Uc_KastenSystem>(system);
    };
    // The figures are height, greatest box width and greatest curtain height: V-165 takes a box of
    // up to 3200 and a curtain of up to 2350.
    add("VORBAU", "Vorbaukasten, 45° geschrägt",
        {{"V-137", "Vorbaukasten 137 mm", 137, 2600, 1450, "BL-165"},
         {"V-165", "Vorbaukasten 165 mm", 165, 3200, 2350, "BL-165"},
         {"V-205", "Vorbaukasten 205 mm", 205, 4000, 3400, "BL-205"}});
    add("AUFSATZ", "Aufsatzkasten, gedämmt",
        {{"A-210", "Aufsatzkasten 210 mm", 210, 3600, 2500, "RD-165"},
         {"A-250", "Aufsatzkasten 250 mm", 250, 4200, 3500, "BL-205"}});
}

// Creates two systems with one curtain each. Needs the profiles, and must itself precede the
// boxes, which refer to ALU.
void Beispiel::AddPanzerSysteme() {
    const auto add = [this](const char *kurzbez, const char *bezeichnung, const char *panzerKurzbez, const char *lamelle,
                            double breite, double gewicht) {
        auto system = New<Z_Sarvel_PanzerSystem>(kurzbez, bezeichnung);
        system.SetMaterialbezug(Rollladen);
        SetDrucktext(system.drucktext, system.GetBezeichnung(), u"Curtain system %1"_s.arg(system.GetKurzbez()));
        // System and curtain share the long name but have short names of their own. Only the
        // system's is entered in the map, so the curtain KS-37 doesn't clash with the profile
        // KS-37.
        Z_Panzer &panzer = Add(system.GetPanzerListe(), panzerKurzbez, bezeichnung);
        panzer.maxpanzerbreite = breite;
        panzer.maxpanzerhoehe = 3500.0;
        panzer.maxpanzerflaeche = 7.5;
        panzer.gewicht = gewicht;
        SetDrucktext(panzer.drucktext, panzer.bezeichnung, u"Curtain %1"_s.arg(panzer.kurzbez));
        using namespace Auswahl::Panzerverwendung;
        // A curtain needs one end slat and a number of slats that depends on its height. The
        // divisor 37 is fixed and fits both calls below, AL-37 and KS-37; a slat of another height
        // would need its own formula.
        for (const auto &[profil, verwendung, formel] : std::initializer_list<std::tuple<const char *, int, const char *>>{
                 {"ES-8", Endstab, "1"}, {lamelle, LamelleVariabel, "RPH/37"}}) {
            Z_PanzerProfil &eintrag = Add(panzer.panzerprofilliste);
            eintrag.profilart = Panzerprofil;
            eintrag.profil = (*this)[profil];
            eintrag.kurzbez = QString::fromUtf8(profil);
            eintrag.verwendung = verwendung;
            eintrag.formel = QString::fromLatin1(formel);
            eintrag.laengenkorrektur = -6.0;
        }
        Store<Z_Uc_PanzerSystem>(system);
    };
    add("ALU", "Aluminiumpanzer, ausgeschäumt", "ALU-37", "AL-37", 3000.0, 2.9);
    add("KUNSTSTOFF", "Kunststoffpanzer", "KS-37", "KS-37", 1800.0, 3.6);
}

// Creates two systems with one operation each, which bears the same names as its system. The shaft
// SW-60 must be stored before.
void Beispiel::AddBedienSysteme() {
    const auto add = [this](const char *kurzbez, const char *bezeichnung, const char *artikel, double gewicht) {
        auto system = New<Z_Sarvel_BedienSystem>(kurzbez, bezeichnung);
        system.SetMaterialbezug(Rollladen);
        system.SetBeidseitig(1);
        system.SetVstKuerzung(10.0);
        SetDrucktext(system.drucktext, system.GetBezeichnung(), u"Operation %1"_s.arg(system.GetKurzbez()));
        Z_Bedienung &bedienung = Add(system.GetBedienungListe(), kurzbez, bezeichnung);
        bedienung.maxbreite = 4000.0;
        bedienung.maxhoehe = 3500.0;
        bedienung.maxflaeche = 8.0;
        bedienung.maxgewicht = gewicht;
        // The first letter of the short name becomes the mark, G for GURT and M for MOTOR, so a
        // further system should begin with another letter.
        bedienung.bedienkz = QString::fromUtf8(kurzbez).left(1);
        // ID and short name of the shaft are set side by side and have to be changed together.
        bedienung.kastenprofil = (*this)["SW-60"];
        bedienung.kastenprofilkurzbez = u"SW-60"_s;
        bedienung.abzugsmassbedienseite = 25.0;
        bedienung.abzugsmassendseite = 15.0;
        SetDrucktext(bedienung.drucktext, bedienung.bezeichnung, u"Operation %1"_s.arg(bedienung.kurzbez));
        Z_BedienArtikel &teil = Add(bedienung.artikelliste);
        // The article number is a plain text and is not looked up among the objects of the
        // example.
        teil.artnr = QString::fromUtf8(artikel);
        teil.menge = 1;
        Store<Z_Uc_BedienSystem>(system);
    };
    // Apart from names and article, the two differ only in the greatest weight: 25 for the belt,
    // 60 for the motor.
    add("GURT", "Gurtzug mit Einlasswickler", "RL-1001", 25.0);
    add("MOTOR", "Elektroantrieb mit Endabschaltung", "RL-1202", 60.0);
}

void Beispiel::AddZuordnung(Z_SystemZuordnungListe &liste, const char *system) const {
    Z_SystemZuordnung &zuordnung = Add(liste);
    // Throws if the system was not stored before, so a misspelt name in the table of
    // AddRollladenSysteme shows at once.
    zuordnung.system = (*this)[system];
    // The first system in a list becomes the standard, the others don't. The order of the names
    // passed in thus decides.
    zuordnung.standard = zuordnung.nummer == 0;
}

// Comes last, as it joins box, curtain and operation systems with the profiles and slats of the
// guides.
void Beispiel::AddRollladenSysteme() {
    struct System {
        const char *kurzbez, *bezeichnung;
        std::initializer_list<const char *> kaesten, panzer, bedienungen;
        // Tells whether the two rails below are profiles or wooden slats. It has to fit their
        // names: Profile goes with FS-53, Leisten with HL-45.
        int materialFuehrung;
        const char *schiene, *doppelschiene;
    };
    // clang-format off
    for (const System &daten : std::initializer_list<System>{
             {"VORBAU-ALU", "Vorbaurollladen mit Aluminiumpanzer",
              {"VORBAU"}, {"ALU"}, {"GURT", "MOTOR"}, Z_FuehrungsDaten::Profile, "FS-53", "DS-80"},
             {"AUFSATZ-KOMBI", "Aufsatzrollladen, Aluminium oder Kunststoff",
              {"AUFSATZ"}, {"KUNSTSTOFF", "ALU"}, {"GURT", "MOTOR"}, Z_FuehrungsDaten::Profile, "FS-66", "DS-80"},
             {"HOLZFENSTER", "Rollladen für Holzfenster mit Holzleisten",
              {"AUFSATZ", "VORBAU"}, {"KUNSTSTOFF"}, {"GURT"}, Z_FuehrungsDaten::Leisten, "HL-45", "HL-60"}}) {
        // clang-format on
        auto system = New<Z_Sarvel_RollladenSystem>(daten.kurzbez, daten.bezeichnung);
        system.SetMaterialbezug(Rollladen);
        system.SetKastenPanzerTeilung(2);
        system.SetPreistabellenbezug(1);
        system.SetProfilverstaerkungAb(1800.0);
        system.SetPanzerzugabe(20.0);
        SetDrucktext(system.drucktext, system.GetBezeichnung(), u"Roller-shutter system %1"_s.arg(system.GetKurzbez()));

        // Finds profiles and slats alike, because they share one map, and keeps the short name
        // beside the ID.
        const auto leiste = [this](const char *kurzbez) { return Z_Leiste{(*this)[kurzbez], QString::fromUtf8(kurzbez)}; };
        Z_FuehrungsDaten &fuehrung = system.GetFuehrungsDaten();
        fuehrung.materialbezug = daten.materialFuehrung;
        fuehrung.panzerluft = 8.0;
        fuehrung.minlichte = 400.0;
        fuehrung.minsichtbreite = 350.0;
        // The single rail serves the outer side and both sides of a coupling, the double one the
        // post, where only the left side is set.
        fuehrung.aussenbereich.fuehrungsleiste = leiste(daten.schiene);
        fuehrung.pfostenbereich.links.fuehrungsleiste = leiste(daten.doppelschiene);
        fuehrung.kopplungsbereich.links.fuehrungsleiste = leiste(daten.schiene);
        fuehrung.kopplungsbereich.rechts.fuehrungsleiste = leiste(daten.schiene);

        Z_AnschlussOben &oben = Add(system.GetAnschlussObenListe(), "STURZ", "Anschluss am Sturz");
        // Profile even for HOLZFENSTER with its wooden guides, as AW-20 and FL-25 set below are
        // profiles.
        oben.materialbezug = Z_FuehrungsDaten::Profile;
        oben.formelfuehrung = 1;
        oben.korrekturfuehrung = -5.0;
        oben.abrollprofil = leiste("AW-20");
        oben.formelabroll = 1;
        oben.flatterleiste = leiste("FL-25");
        SetDrucktext(oben.drucktext, oben.bezeichnung, u"Connection at the lintel"_s);
        Z_AnschlussUnten &unten = Add(system.GetAnschlussUntenListe(), "FENSTERBANK", "Anschluss auf der Fensterbank");
        unten.formelfuehrung = 1;
        unten.schnittwinkel = 5.0;
        SetDrucktext(unten.drucktext, unten.bezeichnung, u"Connection on the window sill"_s);

        // Order matters in these three loops: for AUFSATZ-KOMBI the curtain KUNSTSTOFF comes first
        // and becomes the standard, ALU is the alternative.
        for (const char *kasten : daten.kaesten) AddZuordnung(system.GetKastenSystemListe(), kasten);
        for (const char *panzer : daten.panzer) AddZuordnung(system.GetPanzerSystemListe(), panzer);
        for (const char *bedienung : daten.bedienungen) AddZuordnung(system.GetBedienSystemListe(), bedienung);
        Store<Z_Uc_RollladenSystem>(system);
    }
}

} // namespace

// Returns the ID of the new manufacturer, or an empty one if the transaction can't be started or
// committed.
Z_ID CreateBeispiel(const QString &kurzbez) {
    return ZGuarded([&] {
        // Has to be open before the Beispiel is constructed, because its constructor already
        // stores the manufacturer.
        Z_Transaction transaction{UseCase<Z_Uc_Sarvelin>()->GetWorkSpace()};
        if (!transaction) return Z_ID{};
        Beispiel beispiel{kurzbez};
        beispiel.AddFarben();
        beispiel.AddProfile();
        beispiel.AddLeisten();
        // Before the box systems, though the class declares them the other way round: each box
        // looks up the curtain system ALU and would throw without it.
        beispiel.AddPanzerSysteme();
        beispiel.AddKastenSysteme();
        beispiel.AddBedienSysteme();
        beispiel.AddRollladenSysteme();
        // The ID is handed out only after the commit has succeeded, so a caller never gets one for
        // an example that wasn't kept.
        return transaction.Commit() ? beispiel.GetHersteller() : Z_ID{};
    });
}
