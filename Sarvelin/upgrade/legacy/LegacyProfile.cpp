// Profiles with all that belongs to them, and their variants.
#include "Sarvelin/upgrade/legacy/LegacyObjects.h"

#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/model/Auswahl.h"

namespace {

using Profil = Z_Sarvel_ProfileAllg;
using Ausfuehrung = Z_Sarvel_ProfileAusfuehrung;
using namespace Auswahl;

// Where each kind of profile has its measures, in the order of the kinds; 0 for nowhere.
constexpr struct {
    // Every profile gets all eight fields set, so a new measure needs only a new line here.
    X_Double Profil::*member;
    // Counted in characters of two bytes: a width of 5 from byte 158 ends at 168, where the next
    // measure begins.
    int width;
    // Byte offsets, picked by profilart - 1, so a new kind of profile needs a column here. Columns
    // left out at the end of a line are zero and so count as nowhere.
    int offsets[5];
} masse[]{{&Profil::profilbreite, 5, {158, 174, 174, 184, 158}},
          {&Profil::profilstaerke, 5, {168, 184, 184, 194, 168}},
          {&Profil::nutbreite, 5, {178, 0, 194, 0, 0}},
          {&Profil::nuttiefe, 5, {188}},
          {&Profil::nippelmass, 5, {198}},
          {&Profil::techabwicklung, 5, {208, 204, 204}},
          {&Profil::mechabwicklung, 5, {218, 214, 214}},
          {&Profil::gewicht, 7, {228, 224, 224}}};

// Roller-shutter profiles always have colours, reinforcements never; the others say it in a code of their own.
int GetFarbkennzeichen(int profilart, int code) {
    // The result and the kind of profile together choose the variant table in Ausfuehrungsart.
    // Choice has already made 0 of a blank or unknown code, and 0 falls to the last value of its
    // line: a Panzerprofil with a blank code gets 3, as with code 1.
    switch (profilart) {
    case Rollladenprofil: return 1;
    case Kastenprofil: return code == 2 ? 0 : 2;
    case Panzerprofil: return code == 3 ? 0 : code == 2 ? 4 : 3;
    case Zusatzprofil: return code == 2 ? 0 : 5;
    default: return 0;
    }
}

// Common to all five kinds. The reference returned is to the object in the list, so callers can
// add to it without looking it up by name, which would give them the first one of equal names.
template <int profilart> Profil &AddProfil(LegacyObjects &objects, const LegacyRecord &record) {
    constexpr std::tuple felder{LegacyField{4, 11, &Profil::kurzbez, Trimmed}, LegacyField{48, 30, &Profil::bezeichnung},
                                LegacyField{142, 8, &Profil::skizzennummer}};
    // The other two kinds get 0 as their unit without a look at the record. Where the first
    // measure stands at 158 it runs up to 168, so byte 166 belongs to a number there and not to a
    // code.
    constexpr bool hasCodes = profilart != Rollladenprofil && profilart != Verstaerkungsprofil;
    auto profil = objects.Create<Profil>(record, felder);
    profil->SetProfilart(profilart);
    profil->SetAktiv(1);
    profil->SetMengeneinheit(hasCodes && Choice(record.GetText(166, 2), 1) == 1);
    // Needs the same profilart as was set above, since variants are later matched by both values
    // together.
    profil->SetFarbkennzeichen(GetFarbkennzeichen(profilart, Choice(record.GetText(170, 2), 3)));
    for (const auto &[member, width, offsets] : masse) {
        // Nowhere gives 0.0 without reading, because other data may stand at that place. Text that
        // is no number gives 0 as well, but also marks the record as not whole.
        const int offset = offsets[profilart - 1];
        *profil.*member = offset ? record.Get<double>(offset, width) : 0.0;
    }
    // Looked up by the short name, so it has to come after the fields were read.
    profil->GetDrucktext() = record.GetDrucktext(profil->GetKurzbez());
    // The name "profilart/kurzbez" is built at this moment. Both parts must be set before, or
    // FindProfil will not find the profile.
    return objects.Add(std::move(profil));
}
// Drops the reference, so that the function fits the pointer in LegacyKind.
template <int profilart> void TakeOverProfil(LegacyObjects &objects, const LegacyRecord &record) {
    AddProfil<profilart>(objects, record);
}

void TakeOverZusatzprofil(LegacyObjects &objects, const LegacyRecord &record) {
    // The profile is already in the list here, and its times are filled in place.
    Z_ZeitenListe &zeiten = AddProfil<Zusatzprofil>(objects, record).GetZeitenListe();
    int nummer = 0;
    for (int i = 0; i < 15; ++i) {
        // Three blocks follow each other: 15 formulas of 60 bytes from 204, 15 times of 8 bytes
        // from 1104, 15 places of 6 bytes from 1224. Row i has its part in each of them.
        const QString formel = Formula(record.GetText(204 + 60 * i, 30));
        if (formel.isEmpty()) continue;
        // Numbers run without gaps while the offsets go on with i: with formulas in rows 0 and 2
        // only, the second element has number 1 and its time comes from byte 1120.
        Z_Zeiten &zeit = AddElement(zeiten, nummer);
        zeit.formel = formel;
        zeit.zeit = record.Get<double>(1104 + 8 * i, 4);
        zeit.platz = record.Get<int>(1224 + 6 * i, 3);
    }
}

// "@" stands before numbers of four digits, which once had three.
QString NrErweiterung(const QString &text) {
    // Four characters are the "@" and three digits, so "@123" becomes "@0123", while "@1234" has
    // five and stays. Text that is not changed is returned with its blanks.
    const QString nummer = text.trimmed();
    return text.startsWith(u'@') && nummer.size() == 4 ? u"@0"_s + nummer.mid(1) : text;
}

// Sets only the links to the profile and to the entry of the table. Order data are up to the
// caller; CompleteAusfuehrungen adds none.
Ausfuehrung &AddAusfuehrung(LegacyObjects &objects, const Profil &profil, const Z_Sarvel_AusfTabelle &eintrag) {
    auto ausfuehrung = objects.Create<Ausfuehrung>();
    ausfuehrung->SetProfil(profil.GetZid());
    ausfuehrung->SetAusfArt(eintrag.GetKennung());
    ausfuehrung->SetAusfuehrung(eintrag.GetZid());
    return objects.Add(std::move(ausfuehrung));
}

// Both the import of variants and their completion use this test. They must agree, or the
// completion would count variants against the wrong set of entries.
bool Takes(const Profil &profil, const Z_Sarvel_AusfTabelle &eintrag) {
    const int art = profil.GetProfilart(), farbe = profil.GetFarbkennzeichen();
    return eintrag.GetKennung() == Ausfuehrungsart::GetKennung(art, farbe) &&
           eintrag.GetKennungFarbneutral() == Ausfuehrungsart::IsFarbneutral(art, farbe);
}

// The order data stand together, but for the order number, which moves.
void TakeOverAusfuehrung(LegacyObjects &objects, const Profil *profil, const QString &ausfnr, const LegacyRecord &daten,
                         int bestellnummer, int vsttabelle = 0) {
    // Offsets count from where the caller let the data begin: with At(48) the price is read from
    // byte 68 of the record, with At(54) from byte 74.
    constexpr std::tuple felder{LegacyField{0, 10, &Ausfuehrung::nrerweiterung, NrErweiterung},
                                LegacyField{20, 12, &Ausfuehrung::preis}, LegacyField{48, 5, &Ausfuehrung::stangenlaenge},
                                LegacyField{58, 5, &Ausfuehrung::verschnitt}, LegacyField{68, 2, &Ausfuehrung::dtn}};
    // A variant whose profile was not taken over is dropped without a message, and so is one
    // without a fitting entry below.
    if (!profil) return;
    const int kennung = Ausfuehrungsart::GetKennung(profil->GetProfilart(), profil->GetFarbkennzeichen());
    // Entries are named by table and number, such as "3/0012", so the number must already be
    // filled up to four digits.
    const auto *const eintrag = objects.FindEintrag(kennung, ausfnr);
    if (!eintrag || !Takes(*profil, *eintrag)) return;

    Ausfuehrung &ausfuehrung = AddAusfuehrung(objects, *profil, *eintrag);
    daten.Read(felder, ausfuehrung);
    ausfuehrung.SetBestellnummer(daten.GetText(bestellnummer, 100));
    // Groups are found under two digits: "5" looks for "05", and a blank place for "00".
    ausfuehrung.SetRabattgruppe(IdOf(objects.Find<Z_Sarvel_Rabattgruppe>(TwoDigits(daten.GetText(44, 2)))));
    ausfuehrung.SetVstTabelle(vsttabelle);
}

template <int profilart> void TakeOverAusfuehrung(LegacyObjects &objects, const LegacyRecord &record) {
    const Profil *const profil = objects.FindProfil(profilart, record.GetTrimmed(4, 11));
    // Three characters become four digits: "012" is looked up as "0012", and a blank place as
    // "0000".
    const QString ausfnr = FourDigits(record.GetText(26, 3));
    // For a Kastenprofil the single character at 120 stands right before the order number, which
    // begins at 48 + 74 = 122.
    if constexpr (profilart == Zusatzprofil) TakeOverAusfuehrung(objects, profil, ausfnr, record.At(54), 72);
    else TakeOverAusfuehrung(objects, profil, ausfnr, record.At(48), 74, profilart == Kastenprofil ? record.Get<int>(120, 1) : 0);
}

// A reinforcement brings its only variant along.
void TakeOverVerstaerkung(LegacyObjects &objects, const LegacyRecord &record) {
    const Profil &profil = AddProfil<Verstaerkungsprofil>(objects, record);
    // The number is fixed, as the record has none. When the table has no entry "0000" that fits,
    // no variant is added here.
    TakeOverAusfuehrung(objects, &profil, u"0000"_s, record.At(194), 72);
}

template <int profilart> void TakeOverZusatzprofile(LegacyObjects &objects, const LegacyRecord &record) {
    Profil *const profil = objects.FindProfil(profilart, record.GetTrimmed(4, 11));
    if (!profil) return;
    // The record replaces the whole list, so a second one for the same profile wins over the first
    // instead of adding to it.
    profil->GetZusatzprofileListe().RemoveAll();
    int nummer = 0;
    for (int i = 0; i < 20; ++i) {
        // Twenty names of 22 bytes fill 108 to 548, where the formulas begin. An empty or unknown
        // name is skipped, and the numbering closes the gap.
        const Profil *const zusatzprofil = objects.FindProfil(Zusatzprofil, record.GetTrimmed(108 + 22 * i, 11));
        if (!zusatzprofil) continue;
        Z_Zusatzprofile &zusatz = AddElement(profil->GetZusatzprofileListe(), nummer);
        zusatz.zusatzprofil = zusatzprofil->GetZid();
        zusatz.formel = Formula(record.GetText(548 + 60 * i, 30));
    }
}

// Nine tables stand side by side, each with ten rows. The first row decides whether a table is used.
void TakeOverVstTabellen(LegacyObjects &objects, const LegacyRecord &record) {
    Profil *const profil = objects.FindProfil(Kastenprofil, record.GetTrimmed(4, 11));
    if (!profil) return;
    constexpr int tables = 9;
    // Cells are counted row by row across all nine tables. Table i has its row r in cell 9 * r +
    // i: the second row of the third table is cell 11, with its length at byte 158 and its name at
    // 1190.
    const auto getLength = [&](int cell) { return record.Get<double>(48 + 10 * cell, 5); };
    profil->GetVstTabellenListe().RemoveAll();
    for (int i = 0; i < tables; ++i) {
        // Skipped tables leave a gap in the numbers: when only the first and third are used, nr is
        // 1 and 3.
        if (getLength(i) <= 0.0) continue;
        Z_VstTabellen &tabelle = *profil->GetVstTabellenListe().AddNew();
        tabelle.nummer = i;
        tabelle.nr = i + 1;
        tabelle.bezeichnung = u"Verstärkungstabelle %1"_s.arg(tabelle.nr);
        int cell = i;
        for (auto &zeile : tabelle.zeilen) {
            zeile.bis = getLength(cell);
            // Length 0 leaves the row without a reinforcement, but later rows are still read.
            if (zeile.bis != 0.0)
                zeile.verstaerkung = IdOf(objects.FindProfil(Verstaerkungsprofil, record.GetTrimmed(948 + 22 * cell, 11)));
            cell += tables;
        }
    }
}

} // namespace

// Belongs after all variant records, because TakeOverAusfuehrung does not look for a variant that
// exists already and would add a second one.
void CompleteAusfuehrungen(LegacyObjects &objects) {
    // From the id of a profile to the ids of the entries for which it has a variant.
    QMultiHash<qint64, qint64> vorhanden;
    for (const Ausfuehrung &ausfuehrung : objects.GetListe<Ausfuehrung>())
        vorhanden.insert(ausfuehrung.GetProfil().ToInt64(), ausfuehrung.GetAusfuehrung().ToInt64());

    for (const Profil &profil : objects.GetListe<Profil>()) {
        const qint64 id = profil.GetZid().ToInt64();
        std::vector<const Z_Sarvel_AusfTabelle *> eintraege;
        for (const auto &eintrag : objects.GetListe<Z_Sarvel_AusfTabelle>())
            if (Takes(profil, eintrag)) eintraege.push_back(&eintrag);
        // As many variants as entries count as complete.
        if (vorhanden.count(id) == qsizetype(eintraege.size())) continue;
        // Adding here is no danger to the loops, which run over profiles and entries while only
        // the list of variants grows. The hash need not be kept up to date, as each profile comes
        // by once.
        for (const auto *eintrag : eintraege)
            if (!vorhanden.contains(id, eintrag->GetZid().ToInt64())) AddAusfuehrung(objects, profil, *eintrag);
    }
}

std::span<const LegacyKind> GetLegacyProfile() {
    // Reinforcements come before "KV", whose tables name them, and additional profiles before
    // "PZ", "KZ" and "RZ". Each profile also comes before its variants, which would otherwise be
    // dropped.
    static constexpr LegacyKind kinds[]{{"VP", TakeOverVerstaerkung},
                                        {"ZP", TakeOverZusatzprofil},
                                        {"ZA", TakeOverAusfuehrung<Zusatzprofil>},
                                        {"PP", TakeOverProfil<Panzerprofil>},
                                        {"PA", TakeOverAusfuehrung<Panzerprofil>},
                                        {"PZ", TakeOverZusatzprofile<Panzerprofil>},
                                        {"KP", TakeOverProfil<Kastenprofil>},
                                        {"KA", TakeOverAusfuehrung<Kastenprofil>},
                                        {"KZ", TakeOverZusatzprofile<Kastenprofil>},
                                        {"KV", TakeOverVstTabellen},
                                        {"RP", TakeOverProfil<Rollladenprofil>},
                                        {"RA", TakeOverAusfuehrung<Rollladenprofil>},
                                        {"RZ", TakeOverZusatzprofile<Rollladenprofil>}};
    return kinds;
}
