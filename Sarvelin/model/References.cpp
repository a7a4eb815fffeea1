/*
 * Walks an object and calls the visitor first with the ids in its columns, then with those in its
 * sub-objects. ForEachReference sends the columns through VisitColumn, which asks TargetOf and
 * ArtOf what an id names, and then calls the VisitParts overload of the class if there is one. Ids
 * in sub-objects are handed over by reference and change in place, while a column gets its new
 * value after the visitor returns. Ids that name nothing are passed on too, so a visitor must cope
 * with them.
 */
#include "Sarvelin/model/References.h"

#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/model/Auswahl.h"
#include "Sarvelin/model/Tabellen.h"

#include <string_view>
#include <utility>

namespace {

// What the rails of the guides and the profiles of a top connection are.
Reference::Target RailTarget(int materialbezug) {
    // A value other than these two gives None; the id is still visited, but without a table to
    // look it up in.
    switch (materialbezug) {
    case Z_FuehrungsDaten::Leisten: return Reference::RollladenleistenHolz;
    case Z_FuehrungsDaten::Profile: return Reference::ProfileAllg;
    default: return Reference::None;
    }
}

// clang-format off
Reference::Target TargetOf(const char *columnKey) {
    // The keys are string_views so that the comparison below is one of text, not of pointers. A
    // key that is not listed gives None, so a new id column needs its line here.
    static constexpr std::pair<std::string_view, Reference::Target> targets[]{
        {"hersteller_id", Reference::Hersteller},
        {"profil_id", Reference::ProfileAllg},
        {"ausfuehrung_id", Reference::AusfTabelle},
        {"rabattgruppe_id", Reference::Rabattgruppe},
        {"ausfgruppe_id", Reference::AusfGruppe},
        {"ausfprofil_id", Reference::AusfPalette},
        {"ausfzusatzprofil_id", Reference::AusfTabelle}};
    for (const auto &[key, target] : targets)
        if (key == columnKey) return target;
    return Reference::None;
}

void VisitParts(Z_Sarvel_BedienSystem &system, const ReferenceVisitor &visit) {
    for (Z_Bedienung &bedienung : system.GetBedienungListe())
        visit({bedienung.kastenprofil, Reference::ProfileAllg, Auswahl::Kastenprofil, &bedienung.kastenprofilkurzbez,
               "ROLL_PROFIL_WELLE", "ROLL_BEDIENUNG", bedienung.kurzbez});
}

// The kind comes from the profile's own entry, not from a constant as for operations. The empty
// braces leave the place keys null so that the usage key can follow them.
void VisitParts(Z_Sarvel_PanzerSystem &system, const ReferenceVisitor &visit) {
    for (Z_Panzer &panzer : system.GetPanzerListe())
        for (Z_PanzerProfil &profil : panzer.panzerprofilliste)
            visit({profil.profil, Reference::ProfileAllg, profil.profilart, &profil.kurzbez, "ROLL_PANZERPROFIL", "ROLL_PANZER",
                   panzer.kurzbez, {}, Auswahl::GetKey(Auswahl::panzerprofilVerwendung, profil.verwendung)});
}

void VisitParts(Z_Sarvel_KastenSystem &system, const ReferenceVisitor &visit) {
    for (Z_Kasten &kasten : system.GetKastenListe()) {
        for (Z_KastenProfil &profil : kasten.kastenprofilliste)
            visit({profil.profil, Reference::ProfileAllg, profil.profilart, &profil.kurzbez, "ROLL_KASTENPROFIL", "ROLL_KASTEN",
                   kasten.kurzbez, {}, Auswahl::GetKey(Auswahl::kastenprofilVerwendung, profil.verwendung)});
        // These entries have no short name beside the id, hence the null pointer, and the target
        // alone says what is meant.
        for (Z_EinsatzHoehen &hoehe : kasten.panzerhoehenliste)
            visit({hoehe.panzersystem, Reference::PanzerSystem, Reference::anyArt, nullptr, "ROLL_EINSATZHOEHEN_PANZER",
                   "ROLL_KASTEN", kasten.kurzbez});
    }
}

void VisitParts(Z_Sarvel_RollladenSystem &system, const ReferenceVisitor &visit) {
    Z_FuehrungsDaten &daten = system.GetFuehrungsDaten();
    // One materialbezug holds for the rails of all guides. The five calls below visit three rails
    // each, so 15 references come from here even when rails are not set. The pairs hold pointers,
    // so the visitor changes the rails of the system itself and not copies.
    const auto visitSide = [&](Z_FuehrungsSeite &seite, const char *area, const char *side) {
        const std::pair<Z_Leiste *, const char *> rails[]{{&seite.fuehrungsleiste, "ROLL_FUEHRUNGSLEISTE"},
                                                          {&seite.aufsatzleiste, "ROLL_AUFSATZLEISTE"},
                                                          {&seite.zusatzleiste, "ROLL_ZUSATZLEISTE"}};
        for (const auto &[leiste, rail] : rails)
            visit({leiste->id, RailTarget(daten.materialbezug), Auswahl::Rollladenprofil, &leiste->kurzbez, "ROLL_FUEHRUNGSDATEN",
                   nullptr, {}, {area, rail, side}});
    };
    visitSide(daten.aussenbereich, "ROLL_AUSSENBEREICH", nullptr);
    visitSide(daten.pfostenbereich.links, "ROLL_PFOSTENBEREICH", "LINKS");
    visitSide(daten.pfostenbereich.rechts, "ROLL_PFOSTENBEREICH", "RECHTS");
    visitSide(daten.kopplungsbereich.links, "ROLL_KOPPLUNGSBEREICH", "LINKS");
    visitSide(daten.kopplungsbereich.rechts, "ROLL_KOPPLUNGSBEREICH", "RECHTS");

    // Unlike the guides, each top connection has its own materialbezug, so rails of the same
    // system can name different tables.
    for (Z_AnschlussOben &anschluss : system.GetAnschlussObenListe()) {
        const std::pair<Z_Leiste *, const char *> rails[]{{&anschluss.abrollprofil, "ROLL_ABROLLPROFIL"},
                                                          {&anschluss.flatterleiste, "ROLL_FLATTERLEISTE"}};
        for (const auto &[leiste, rail] : rails)
            visit({leiste->id, RailTarget(anschluss.materialbezug), Auswahl::Rollladenprofil, &leiste->kurzbez,
                   "ROLL_ANSCHLUESSE_OBEN", "ROLL_KURZBEZEICHNUNG", anschluss.kurzbez, {rail}});
    }

    // The three lists have the same element type; only the target paired with each tells which
    // table its ids name.
    const std::pair<Z_SystemZuordnungListe *, Reference::Target> systems[]{
        {&system.GetKastenSystemListe(), Reference::KastenSystem},
        {&system.GetPanzerSystemListe(), Reference::PanzerSystem},
        {&system.GetBedienSystemListe(), Reference::BedienSystem}};
    for (const auto &[liste, target] : systems)
        for (Z_SystemZuordnung &zuordnung : *liste)
            visit({zuordnung.system, target, Reference::anyArt, nullptr, "ROLL_SYSTEMZUORDNUNG"});
}
// clang-format on

void VisitParts(Z_Sarvel_ProfileAllg &profil, const ReferenceVisitor &visit) {
    for (Z_Zusatzprofile &zusatz : profil.GetZusatzprofileListe())
        visit({zusatz.zusatzprofil, Reference::ProfileAllg, Auswahl::Zusatzprofil, nullptr, "ROLL_ZUSATZPROFIL_ZUM_PROFIL"});
    // The rows have no name of their own, so the number of their table serves as the element's
    // name.
    for (Z_VstTabellen &tabelle : profil.GetVstTabellenListe())
        for (auto &zeile : tabelle.zeilen)
            visit({zeile.verstaerkung, Reference::ProfileAllg, Auswahl::Verstaerkungsprofil, nullptr,
                   "ROLL_VERSTAERKUNGSTABELLE_ZUM_PROFIL", "ROLL_VERSTTABELLENNR", QString::number(tabelle.nr)});
}

// The fallback for classes without a rule of their own. The overloads below are no templates and
// therefore win for their class.
int ArtOf(const auto &, std::string_view) { return Reference::anyArt; }
int ArtOf(const Z_Sarvel_AusfTabelle &eintrag, std::string_view columnKey) {
    if (columnKey == "ausfzusatzprofil_id") return Ausfuehrungsart::Zusatzprofile;
    // A colour-neutral entry takes only palettes of art 1; for other entries the palette is left
    // open.
    return columnKey == "ausfprofil_id" && eintrag.GetKennungFarbneutral() == 1 ? 1 : Reference::anyArt;
}
int ArtOf(const Z_Sarvel_ProfileAusfuehrung &ausfuehrung, std::string_view columnKey) {
    const int kennung = ausfuehrung.GetAusfArt();
    if (columnKey == "ausfuehrung_id") return kennung;
    if (columnKey != "profil_id") return Reference::anyArt;
    // No profile takes the entries of an unknown table.
    const bool isKnown = kennung >= 0 && size_t(kennung) < std::size(Ausfuehrungsart::nehmer);
    // The table number is the index into nehmer: tables 2 and 3 both give kind 3, table 5 gives
    // kind 5. An unknown table gives 0, which no entry of nehmer has, and not anyArt, which would
    // let every profile pass.
    return isKnown ? Ausfuehrungsart::nehmer[kennung].profilart : 0;
}

// Takes the columns that are not X_Id and does nothing; for an X_Id the overload below is the more
// specialised one and wins.
void VisitColumn(const auto &, const char *, auto &, const ReferenceVisitor &) {}
void VisitColumn(const auto &object, const char *key, X_Id &column, const ReferenceVisitor &visit) {
    // The visitor works on this local copy, so the Reference is valid only during the call and
    // must not be kept.
    Z_ID id = column.Get();
    visit({.id = id, .target = TargetOf(key), .art = ArtOf(object, key), .columnKey = key});
    // Null stays null.
    if (id != column.Get()) column = id;
}

} // namespace

// Joins up to three parts and skips those whose keys are null. An outer guide rail has area and
// rail but no side, which gives "area/rail"; a curtain's profile gives "element: name / usage:
// text".
QString Reference::GetPlaceText() const {
    QStringList parts;
    if (elementKey) parts << ZGetText(elementKey) + u": "_s + element;
    QStringList places;
    for (const char *key : placeKeys)
        if (key) places << ZGetText(key);
    if (!places.isEmpty()) parts << places.join(u'/');
    if (useKey) parts << ZGetText("ZST_VERWENDUNG") + u": "_s + ZGetText(useKey);
    return parts.join(u" / "_s);
}

template <class T> void ForEachReference(T &object, const ReferenceVisitor &visit) {
    std::apply([&](const auto &...column) { (VisitColumn(object, column.key, object.*column.member, visit), ...); },
               EntriesOf<T>());
    // A class without a VisitParts overload has just its columns visited. Nothing fails to compile
    // when an overload is forgotten, and it must stand above this template to be found.
    if constexpr (requires { VisitParts(object, visit); }) VisitParts(object, visit);
}

// The template's body is in this source file, so a class without a line here compiles at the
// caller but does not link.
template void ForEachReference(Z_Sarvell_Hersteller &, const ReferenceVisitor &);
template void ForEachReference(Z_Sarvel_Rabattgruppe &, const ReferenceVisitor &);
template void ForEachReference(Z_Sarvel_AusfGruppe &, const ReferenceVisitor &);
template void ForEachReference(Z_Sarvel_AusfPalette &, const ReferenceVisitor &);
template void ForEachReference(Z_Sarvel_AusfTabelle &, const ReferenceVisitor &);
template void ForEachReference(Z_Sarvel_ProfileAllg &, const ReferenceVisitor &);
template void ForEachReference(Z_Sarvel_ProfileAusfuehrung &, const ReferenceVisitor &);
template void ForEachReference(Z_Sarvel_BedienSystem &, const ReferenceVisitor &);
template void ForEachReference(Z_Sarvel_PanzerSystem &, const ReferenceVisitor &);
template void ForEachReference(Z_Sarvel_KastenSystem &, const ReferenceVisitor &);
template void ForEachReference(Z_Sarvel_RollladenSystem &, const ReferenceVisitor &);
template void ForEachReference(Z_Sarvel_RollladenleistenHolz &, const ReferenceVisitor &);
