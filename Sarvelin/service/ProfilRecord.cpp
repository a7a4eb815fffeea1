/*
 * Turns profiles and wooden slats into exchange records by running tables of fields over them.
 * BuildProfilRecord finds a profile by its id, writes its identity, then the general fields and
 * then those of its kind. Some of these tables call it again for additional profiles and
 * reinforcements, whose own tables lead no further, so the nesting ends there. The context
 * remembers what has been written, and a repeated object gets the short form only. The two
 * services at the end look up one object by short name and wrap its record in an answer.
 */
#include "Sarvelin/service/ProfilRecord.h"

#include "Sarvelin/service/Konstruktionsservices.h"
#include "Sarvelin/service/Stammdaten.h"

#include "Sarvelin/frame/Auswaehler.h"
#include "Sarvelin/model/Auswahl.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"

using namespace Fields;

namespace {

using Profil = Z_Sarvel_ProfileAllg;
using Leiste = Z_Sarvel_RollladenleistenHolz;

using enum Auswahl::Profilart;

// clang-format off
constexpr std::tuple allgemein{
    bezeichnung, drucktext, drucktext2,
    Field{u"farbkennzeichen", &Profil::farbkennzeichen},
    Field{u"mengeneinheit_nr", &Profil::mengeneinheit},
    mengeneinheit,
    Field{u"skizzennummer", &Profil::skizzennummer},
    Field{u"skizzenbereich", Literal{u"KU"}},
    Field{u"fertigmassbreite", &Profil::profilbreite},
    Field{u"fertigmassdicke", &Profil::profilstaerke}};

constexpr Field techabwicklung{u"techabwicklung", &Profil::techabwicklung};
constexpr Field mechabwicklung{u"mechabwicklung", &Profil::mechabwicklung};

// Calls back into BuildProfilRecord, which the header declares, so the table can stand before its
// definition. The formula comes from the entry, as it tells how this one profile uses the other.
// Entries without a valid id are filtered out, or they would show up as records of profiles not
// found.
constexpr List zusatzprofile{
    u"zusatzprofilliste", u"zusatzprofil", [](const Profil &p) -> auto & { return p.GetZusatzprofileListe(); },
    std::tuple{[](Z_ExchangeItemClass &record, const Z_Zusatzprofile &eintrag, ServiceContext &context) {
        BuildProfilRecord(record, Zusatzprofil, eintrag.zusatzprofil, eintrag.formel, context);
    }},
    [](const Z_Zusatzprofile &eintrag) { return eintrag.zusatzprofil.IsValid(); }};

// The reinforcement gets a record of its own inside the length. There is no filter on its id, so a
// length whose reinforcement is not found still goes out, with "datenverst" marked accordingly.
constexpr std::tuple laenge{
    Field{u"bis", &Z_VstTabellen::Zeile::bis},
    [](Z_ExchangeItemClass &record, const Z_VstTabellen::Zeile &zeile, ServiceContext &context) {
        BuildProfilRecord(record.AddRecord(u"datenverst"_s), Verstaerkungsprofil, zeile.verstaerkung, {}, context);
    }};
// A row counts only if its upper length is not 0: of rows with 1000, 2000 and 0 the first two go
// out.
constexpr std::tuple vsttabelle{
    Field{u"nr", &Z_VstTabellen::nr}, bezeichnung,
    List{u"laengenliste", u"laenge", &Z_VstTabellen::zeilen, laenge,
         [](const Z_VstTabellen::Zeile &zeile) { return zeile.bis != 0.0; }}};

constexpr std::tuple zeitzeile{
    Field{u"formel", &Z_Zeiten::formel}, Field{u"zeit", &Z_Zeiten::zeit}, Field{u"platz", &Z_Zeiten::platz}};

// What a profile of each kind has besides.
constexpr std::tuple rollladenprofil{
    Field{u"nutbreite", &Profil::nutbreite},
    Field{u"nuttiefe", &Profil::nuttiefe},
    Field{u"nippelmass", &Profil::nippelmass},
    Field{u"einstandmass", &Profil::einstandmass},
    techabwicklung, mechabwicklung, gewicht, zusatzprofile};
constexpr std::tuple kastenprofil{
    techabwicklung, mechabwicklung, gewicht,
    List{u"vsttabellenliste", u"vsttabelle", [](const Profil &p) -> auto & { return p.GetVstTabellenListe(); }, vsttabelle},
    zusatzprofile};
// The same member that a roller-shutter profile reports as "nutbreite" goes out as "deckbreite"
// for a curtain profile.
constexpr std::tuple panzerprofil{
    Field{u"deckbreite", &Profil::nutbreite}, techabwicklung, mechabwicklung, gewicht, zusatzprofile};
// Has no list of additional profiles, which keeps the calls between the tables and
// BuildProfilRecord from going round in circles.
constexpr std::tuple zusatzprofil{
    List{u"zeitenliste", u"zeitzeile", [](const Profil &p) -> auto & { return p.GetZeitenListe(); }, zeitzeile}};

constexpr std::tuple leistenmasse{
    bezeichnung, drucktext, drucktext2,
    Field{u"nutbreite", &Leiste::nutbreiteholz},
    Field{u"nuttiefe", &Leiste::nuttiefeholz},
    Field{u"nippelmass", &Leiste::nippelmass},
    Field{u"skizzennummer", &Leiste::skizzennummer},
    Field{u"skizzenbereich", Literal{u"PQ"}},
    Field{u"fertigmassbreite", &Leiste::fertigmassbreite},
    Field{u"hobelmassbreite", &Leiste::hobelmassbreite},
    Field{u"zuschnittmassbreite", &Leiste::zuschnittmassbreite},
    Field{u"fertigmassdicke", &Leiste::fertigmassdicke},
    Field{u"hobelmassdicke", &Leiste::hobelmassdicke},
    Field{u"zuschnittmassdicke", &Leiste::zuschnittmassdicke}};
// clang-format on

// The neighbour that knows the article is asked once a slat; what it does not know stays empty.
void AddAluteil(Z_ExchangeItemClass &record, const Leiste &leiste) {
    // These start values are what the record shows if the article call leaves them untouched: an
    // empty name, a default price and a waste of 0. The call is made for its effect on them, and
    // its result is not looked at.
    QString artikel;
    Z_Currency preis;
    double verschnitt = 0.0;
    Z_Sarvelin_AuswaehlerZBS::GetInstance()->FillBasisartikel(leiste.GetArtikelnummer(), artikel, preis, verschnitt);

    record.Add(u"artikelnummer"_s, leiste.GetArtikelnummer());
    record.Add(u"bezeichnung"_s, artikel);
    record.Add(u"verschnitt"_s, verschnitt);
    record.Add(u"preis"_s, preis.ToDouble());
    record.Add(u"nutbreitealu"_s, leiste.GetNutbreiteAlu());
    record.Add(u"nuttiefealu"_s, leiste.GetNuttiefeAlu());
    record.Add(u"differenzmass"_s, leiste.GetDifferenzmass());
}

} // namespace

// The kind comes from the caller and decides which fields are written; it is not compared with the
// profile. The record must already exist and is only added to, so callers can put fields of their
// own before or after.
void BuildProfilRecord(Z_ExchangeItemClass &record, int profilart, Z_ID id, const QString &formel, ServiceContext &context) {
    const auto *const profil = context.Find<Profil>(id);
    // A profile that is not found still leaves a record, marked as missing. The short name in it
    // is empty, because only the id is known here.
    if (!profil) return AddNotFound(record, {});
    AddFields(record, *profil, std::tuple{exist, kurzbez}, context);
    // Has to stand before the test for repeats: the formula belongs to this use of the profile. If
    // two entries use one profile with different formulas, the second record is short but keeps
    // its own formula.
    if (profilart != Rollladenprofil && profilart != Kastenprofil) record.Add(u"formel"_s, formel);
    if (!context.IsFirst(*profil)) return;

    AddFields(record, *profil, allgemein, context);
    // Kinds without a case, such as reinforcements, end with the general fields.
    switch (profilart) {
    case Rollladenprofil: return AddFields(record, *profil, rollladenprofil, context);
    case Kastenprofil: return AddFields(record, *profil, kastenprofil, context);
    case Panzerprofil: return AddFields(record, *profil, panzerprofil, context);
    case Zusatzprofil: return AddFields(record, *profil, zusatzprofil, context);
    }
}

void BuildRollladenleisteHolzRecord(Z_ExchangeItemClass &record, const Leiste &leiste, ServiceContext &context) {
    AddFields(record, leiste, std::tuple{exist, kurzbez}, context);
    // Leaves before the measures and the aluminium part, so a repeated slat does not cause another
    // article lookup.
    if (!context.IsFirst(leiste)) return;
    AddFields(record, leiste, leistenmasse, context);
    AddAluteil(record.AddRecord(u"aluteil"_s), leiste);
}

Answer S10_RollladenleisteHolz(ServiceContext &context) {
    const auto *const leiste = context.Find(OfKurzbez<Leiste>(context.Arg(u"kurzbez")));
    // The table consists of a single step, the builder itself, which has the signature that such
    // tables call: record, object and context.
    return AnswerObject(u"rollladenleiste"_s, leiste, std::tuple{&BuildRollladenleisteHolzRecord}, context);
}

Answer S11_RollladenProfil(ServiceContext &context) {
    // Adapts BuildProfilRecord, which wants a kind and an id, to the form that AnswerObject calls
    // with the object found. The empty formula never reaches the record, as this kind is excluded
    // from that field.
    constexpr std::tuple record{[](Z_ExchangeItemClass &r, const Profil &profil, ServiceContext &c) {
        BuildProfilRecord(r, Rollladenprofil, profil.GetZid(), {}, c);
    }};
    return AnswerObject(u"rollladenprofil"_s, FindProfil(Rollladenprofil, context.Arg(u"kurzbez"), context), record, context);
}
