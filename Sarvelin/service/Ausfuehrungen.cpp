// Variants of profiles: their colours, order data and prices, one by one and as lists to pick from.
#include "Sarvelin/service/Kennungen.h"
#include "Sarvelin/service/Konstruktionsservices.h"
#include "Sarvelin/service/Stammdaten.h"
#include "Sarvelin/service/ZSarvelinService.h"

#include "Sarvelin/model/Z_Sarvel_Rabattgruppe.h"

using namespace Fields;

namespace {

using Eintrag = Z_Sarvel_AusfTabelle;
using Palette = Z_Sarvel_AusfPalette;
using Variante = Z_Sarvel_ProfileAusfuehrung;

// clang-format off
constexpr std::tuple farben{
    Field{u"ausftext", &Palette::bezeichnung}, drucktext, drucktext2,
    Field{u"farbcode", &Palette::farbcode},
    Field{u"rgb", [](const Palette &p) { return QStringList{p.GetFarbeRot(), p.GetFarbeGruen(), p.GetFarbeBlau()}.join(u'/'); }}};
// clang-format on

// What a variant names and is gone counts as empty: it costs the answer no more than its values.
template <class T> const T &FindOrEmpty(Z_ID id, ServiceContext &context) {
    // Static, so that the returned reference stays valid after the call; all missing objects of
    // one type share this one.
    static const T empty;
    const T *const object = context.Find<T>(id);
    return object ? *object : empty;
}
// The return type "auto &" matters: with plain "auto" the lambda would copy the whole object at
// each call. getEintrag and getPalette are chained, from variant to table entry to palette, and a
// gap at either step ends in an empty object, so the field tables can call getters without a null
// check.
constexpr auto getEintrag = [](const Variante &v, ServiceContext &c) -> auto & {
    return FindOrEmpty<Eintrag>(v.GetAusfuehrung(), c);
};
constexpr auto getPalette = [](const Eintrag &e, ServiceContext &c) -> auto & {
    return FindOrEmpty<Palette>(e.GetAusfProfil(), c);
};
constexpr auto getRabattgruppe = [](const Variante &v, ServiceContext &c) -> auto & {
    return FindOrEmpty<Z_Sarvel_Rabattgruppe>(v.GetRabattgruppe(), c);
};

constexpr Field nrerweiterung{u"nrerweiterung", &Variante::nrerweiterung};
constexpr Field bestellnummer{u"bestellnummer", &Variante::bestellnummer};
constexpr Field stangenlaenge{u"stangenlaenge", &Variante::stangenlaenge};
constexpr Field verschnitt{u"verschnitt", &Variante::verschnitt};
constexpr Field preis{u"preis", &Variante::preis};
// The percentage is not stored in the variant but belongs to its discount group. A variant whose
// group is not found goes out with the percentage of a default-made group.
constexpr Field rabatt{u"rabatt", [](const Variante &v, ServiceContext &c) { return getRabattgruppe(v, c).GetProzentsatz(); }};

// clang-format off
constexpr std::tuple bestelldaten{
    nrerweiterung, bestellnummer, Field{u"dtn", &Variante::dtn}, Field{u"vsttabelle", &Variante::vsttabelle},
    stangenlaenge, verschnitt, preis,
    Field{u"rabattgruppe", [](const Variante &v, ServiceContext &c) { return getRabattgruppe(v, c).GetKurzbez(); }}, rabatt};
// clang-format on

// A number extension that begins with "@" names another variant, whose colour and order data the profile takes.
void AddUmleitung(Z_ExchangeItemClass &record, const Variante &variante, int tabelle, ServiceContext &context) {
    // Most of the work hangs on this text: "@12" sends the lookup to the number that FormatAusfNr
    // makes of "12", while "12" is a plain extension and adds nothing.
    const QString &nummer = variante.GetNrErweiterung();
    if (!nummer.startsWith(u'@')) return;
    // The target is sought in the same table as the variant asked for, so a redirection cannot
    // lead from one table into another.
    const auto *const ziel = FindAusfuehrung(tabelle, Z_Pac_Model_Ausfuehrungstabellen::FormatAusfNr(nummer.mid(1)), context);
    const auto *const palette = FindPalette(ziel, context);
    // ziel has no test of its own: it is dereferenced below only past this line, so a palette must
    // imply that the entry was found. Without a palette the record gets no "umleitung" at all.
    if (!palette) return;
    // The profile stays the same and only the variant changes, so the order data are those of this
    // profile in the target colour.
    const auto zielvariante = Z_Uc_Profile{&context.GetWorkSpace()}.GetProfilAusfuehrung(variante.GetProfil(), ziel->GetZid());
    auto &umleitung = record.AddRecord(u"umleitung"_s);
    AddFields(umleitung, *palette, farben, context);
    // The profile need not exist in the target colour. The record then keeps the colour and takes
    // both order fields from a default-made variant, so its set of fields does not change.
    AddFields(umleitung, zielvariante ? *zielvariante : Variante{}, std::tuple{nrerweiterung, bestellnummer}, context);
}

} // namespace

// Answers with one record only if the entry, its palette, the profile and the variant that joins
// profile and entry are all found. Colours come from the palette, order data from the variant;
// both are written into the same flat record, so their field names must not clash.
Answer S9_ProfilAusfuehrung(ServiceContext &context) {
    const QString profilart = context.Arg(u"profilart"), kurzbez = context.Arg(u"kurzbez"), ausfnr = context.Arg(u"ausfnr");
    // The letter is translated twice, because tables and kinds of profile are numbered
    // differently: "E" means table 3 here and kind 3 below, while "P" means table 2 and also kind
    // 3. An unknown letter gives 0 in both places.
    const int tabelle = GetWert(tabelleNachProfilart, profilart).value_or(0);
    const Z_Uc_Profile profile{&context.GetWorkSpace()};
    const auto *const ausfuehrung = FindAusfuehrung(tabelle, ausfnr, context);
    const auto *const palette = FindPalette(ausfuehrung, context);
    const auto *const profil = FindProfil(GetWert(profilartNachBuchstabe, profilart).value_or(0), kurzbez, context);
    // Both pointers are tested before either id is read; ausfuehrung counts as present once it has
    // a palette. The lines after the next test rely on this when they dereference ausfuehrung and
    // palette.
    const auto variante = palette && profil ? profile.GetProfilAusfuehrung(profil->GetZid(), ausfuehrung->GetZid()) : nullptr;
    Answer answer = CreateAnswer();
    // Whatever was not found, the asker gets the same answer without a record.
    if (!variante) return answer;

    auto &record = answer->AddRecord(u"ausfuehrung"_s);
    record.Add(u"profilart"_s, profilart);
    record.Add(u"kurzbez"_s, kurzbez);
    record.Add(u"ausfnr"_s, ausfnr);
    record.Add(u"ausfgrp"_s, profile.GetAusfGruppeText(*ausfuehrung));
    record.Add(u"ausfzusatzprofil"_s, profile.GetAusfNr(ausfuehrung->GetAusfZusatzprofil()));
    AddFields(record, *palette, farben, context);
    AddFields(record, *variante, bestelldaten, context);
    AddUmleitung(record, *variante, tabelle, context);
    return answer;
}

Answer S12_AusfuehrungsnummerZusatzprofil(ServiceContext &context) {
    // An unknown or missing letter falls back to table 0, which is also the table of "R".
    const int tabelle = GetWert(tabelleNachProfilart, context.Arg(u"profilart")).value_or(0);
    const auto *const ausfuehrung = FindAusfuehrung(tabelle, context.Arg(u"ausfnr"), context);
    Answer answer = CreateAnswer();
    if (!ausfuehrung) return answer;
    const Z_Uc_Profile profile{&context.GetWorkSpace()};
    auto &record = answer->AddRecord(u"ausfuehrung"_s);
    // The key "ausftext" carries a variant number here, the one for the additional profile. In S9
    // the same key holds the name of the colour, and this number goes out as "ausfzusatzprofil".
    record.Add(u"ausftext"_s, profile.GetAusfNr(ausfuehrung->GetAusfZusatzprofil()));
    // S9 fills the same key from GetAusfGruppeText, so the two answers need not hold the same text
    // for one group.
    record.Add(u"ausfgrp"_s, profile.GetAusfGruppeKurzbez(ausfuehrung->GetAusfGruppe()));
    return answer;
}

Answer S13_RGBKastenfarbe(ServiceContext &context) {
    // The three parts go out as fields of their own, where S9 joins them into one text: 10, 20 and
    // 30 become "10/20/30" there.
    constexpr std::tuple farbe{Field{u"farbe_rot", &Palette::farberot}, Field{u"farbe_gruen", &Palette::farbegruen},
                               Field{u"farbe_blau", &Palette::farbeblau}};
    // The request brings no letter, so the table is fixed; 1 is what tabelleNachProfilart gives
    // for "K".
    constexpr int kastenprofile = 1;
    const auto *const palette = FindPalette(FindAusfuehrung(kastenprofile, context.Arg(u"ausfnr"), context), context);
    Answer answer = CreateAnswer();
    if (!palette) return answer;
    AddFields(answer->AddRecord(u"ausfuehrung"_s), *palette, farbe, context);
    // The flag stands beside the record, not in it, and is written on success only: a colour that
    // is not found leaves the answer empty instead of setting the flag to false.
    answer->Add(u"call_return"_s, true);
    return answer;
}

namespace {

// The list is there only when it has elements.
template <class Liste, class Table>
Answer AnswerListe(const QString &listName, const QString &name, const std::unique_ptr<Liste> &liste, const Table &table,
                   ServiceContext &context) {
    Answer answer = CreateAnswer();
    // A null list, which callers pass when an earlier lookup failed, and an empty one give the
    // same answer: no list and "call_return" false.
    const bool found = liste && !liste->IsEmpty();
    if (found) AddRecords(answer->AddList(listName), name, *liste, table, context);
    answer->Add(u"call_return"_s, found);
    return answer;
}

// The value is a field object that is called directly on the answer, so the field stands at the
// top level next to "call_return" and not in a record. Without a profile only the flag goes out.
template <class Value> Answer AnswerProfil(const Value &value, ServiceContext &context) {
    const auto *const profil = FindProfil(context.Arg(u"profilart", -1), context.Arg(u"kurzbez"), context);
    Answer answer = CreateAnswer();
    if (profil) value(*answer, *profil, context);
    answer->Add(u"call_return"_s, profil != nullptr);
    return answer;
}

} // namespace

Answer ZSarvelinService::FillTaListeAusfuehrungen(ServiceContext &context) {
    constexpr std::tuple ausfuehrung{
        Field{u"ausfnr", &Eintrag::ausfnr},
        Field{u"bezeichnung", [](const Eintrag &e, ServiceContext &c) { return getPalette(e, c).GetBezeichnung(); }},
        Field{u"drucktext",
              [](const Eintrag &e, ServiceContext &c) { return getPalette(e, c).GetDrucktext().GetText(c.GetSprache()); }}};
    // Goes by the two-letter codes, of which this list knows "AR", "AK", "AP" and "AE". Any other
    // code leaves tabelle empty, nothing is loaded and the asker reads "call_return" false.
    const auto tabelle = GetWert(tabelleNachAusfuehrung, context.Arg(u"kennung"));
    // The result is not used here. The call comes ahead of the rows, for each of which two columns
    // look up a palette through getPalette.
    context.FindAllOwn(Palette{});
    const auto eintraege = tabelle ? context.LoadOwn(Z_Uc_Ausfuehrungstabellen::Key({}, *tabelle), "AUSFNR") : nullptr;
    return AnswerListe(u"ausfuehrungen"_s, u"ausfuehrung"_s, eintraege, ausfuehrung, context);
}

Answer ZSarvelinService::FillTaListeProfile(ServiceContext &context) {
    constexpr std::tuple profil{kurzbez, bezeichnung, drucktext, mengeneinheit, gewicht};
    // A missing "profilart" is not refused as in FillTaProfilAusfuehrung: the -1 goes into the
    // key, and if that loads nothing, AnswerListe reports false.
    const auto profile = context.LoadOwn(Z_Uc_Profile::Key(context.Arg(u"profilart", -1), {}), "KURZBEZEICHNUNG");
    return AnswerListe(u"profilliste"_s, u"profil"_s, profile, profil, context);
}

Answer ZSarvelinService::FillTaProfilAusfuehrung(ServiceContext &context) {
    constexpr std::tuple profilausfuehrung{
        Field{u"ausfnr", [](const Variante &v, ServiceContext &c) { return getEintrag(v, c).GetAusfNr(); }},
        Field{u"bezeichnung",
              [](const Variante &v, ServiceContext &c) { return getPalette(getEintrag(v, c), c).GetBezeichnung(); }},
        preis,
        rabatt,
        stangenlaenge,
        verschnitt,
        bestellnummer};
    const int profilart = context.Arg(u"profilart", -1);
    // Without a kind of profile there is no answer at all, only a null one. A kind that is given
    // but leads to no profile is answered with "call_return" false instead.
    if (profilart == -1) return nullptr;
    const auto *const profil = FindProfil(profilart, context.Arg(u"kurzbez"), context);
    const auto varianten = profil ? Z_Uc_Profile{&context.GetWorkSpace()}.GetProfilAusfuehrungListe(profil->GetZid()) : nullptr;
    if (varianten && !varianten->IsEmpty()) {
        // The table number is read from the first variant, which is why the list must be known to
        // have elements. These three calls stand before the rows are written, because each row
        // then looks up its entry, palette and discount group one by one.
        context.FindAllOwn(Z_Uc_Ausfuehrungstabellen::Key({}, varianten->GetAt(0)->GetAusfArt()));
        context.FindAllOwn(Palette{});
        context.FindAllOwn(Z_Sarvel_Rabattgruppe{});
    }
    return AnswerListe(u"profilausfuehrungen"_s, u"profilausfuehrung"_s, varianten, profilausfuehrung, context);
}

Answer ZSarvelinService::FillTaProfilBezeichnung(ServiceContext &context) { return AnswerProfil(bezeichnung, context); }
Answer ZSarvelinService::FillTaProfilGewicht(ServiceContext &context) { return AnswerProfil(gewicht, context); }
