// The answers about roller-shutter systems: the system with its guides and the systems that go with it, its connections,
// and the lists to choose from.
#include "Sarvelin/service/Konstruktionsservices.h"
#include "Sarvelin/service/ProfilRecord.h"
#include "Sarvelin/service/Systems.h"

#include "Sarvelin/model/Auswahl.h"
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"

using namespace Fields;

namespace {

using System = Z_Sarvel_RollladenSystem;

// The wooden slat or the profile that an id names.
void AddLeiste(Z_ExchangeItemClass &record, bool ausHolz, Z_ID id, ServiceContext &context) {
    // Any rail that is a profile is told as kind 1, wherever it is fitted, and so without a
    // formula.
    if (!ausHolz) return BuildProfilRecord(record, 1, id, {}, context);
    const auto *const leiste = context.Find<Z_Sarvel_RollladenleistenHolz>(id);
    // The caller has created the record already, so an id that finds no slat has to be told in it
    // rather than by leaving it out.
    if (leiste) BuildRollladenleisteHolzRecord(record, *leiste, context);
    else AddNotFound(record, {});
}

// A rail that is not used has no record; wooden slats always have one.
void AddSchiene(Z_ExchangeItemClass &seite, const QString &name, const Z_Leiste &leiste, int materialbezug,
                ServiceContext &context) {
    // The material reference decides which member of Z_Leiste counts: the short name for
    // Profilgruppe, the id of a wooden slat for Leisten, otherwise the id of a profile.
    const bool ausHolz = materialbezug == Z_FuehrungsDaten::Leisten;
    if (materialbezug == Z_FuehrungsDaten::Profilgruppe) {
        if (!leiste.kurzbez.isEmpty()) AddFound(seite.AddRecord(name), leiste.kurzbez);
    } else if (ausHolz || leiste.id.IsValid()) {
        // For Leisten the validity of the id is not asked, so an invalid one still gets a record.
        // A profile rail with an invalid id gets none, and its key is missing from the side.
        AddLeiste(seite.AddRecord(name), ausHolz, leiste.id, context);
    }
}

// Whatever the rails are, the record "zubehoer" is written, with an article number that may be
// empty; only the three rails can be missing.
void AddSeite(Z_ExchangeItemClass &record, const Z_FuehrungsSeite &seite, int materialbezug, ServiceContext &context) {
    AddSchiene(record, u"fuehrungsleiste"_s, seite.fuehrungsleiste, materialbezug, context);
    AddSchiene(record, u"zusatzleiste"_s, seite.zusatzleiste, materialbezug, context);
    AddSchiene(record, u"aufsatzleiste"_s, seite.aufsatzleiste, materialbezug, context);
    record.AddRecord(u"zubehoer"_s).Add(u"artnr"_s, seite.zubehoer);
}

void AddBereich(Z_ExchangeItemClass &record, const Z_FuehrungsBereich &bereich, int materialbezug, ServiceContext &context) {
    AddSeite(record.AddRecord(u"links"_s), bereich.links, materialbezug, context);
    AddSeite(record.AddRecord(u"rechts"_s), bereich.rechts, materialbezug, context);
    record.Add(u"ausrichtungeinzelleiste"_s, bereich.ausrichtungeinzelleiste);
}

// Gathers three ids for each side and loads them with one look-up, so that the rails can then be
// told one by one without a load for each. This has to happen before AddSeite writes the first of
// them.
void FindSchienen(const Z_FuehrungsDaten &daten, ServiceContext &context) {
    Z_Zid_Array ids;
    for (const Z_FuehrungsSeite *const seite : Z_FuehrungsDaten::Seiten(daten))
        ids << seite->fuehrungsleiste.id << seite->zusatzleiste.id << seite->aufsatzleiste.id;
    // The material reference holds for all rails of the system, so at most one of the two tables
    // is asked. For a profile group neither is, as its rails are told by short name alone.
    if (daten.materialbezug == Z_FuehrungsDaten::Leisten) context.FindAll<Z_Sarvel_RollladenleistenHolz>(ids);
    if (daten.materialbezug == Z_FuehrungsDaten::Profile) context.FindAll<Z_Sarvel_ProfileAllg>(ids);
}

void AddFuehrungsdaten(Z_ExchangeItemClass &record, const System &system, ServiceContext &context) {
    const Z_FuehrungsDaten &daten = system.GetFuehrungsDaten();
    FindSchienen(daten, context);
    auto &fuehrung = record.AddRecord(u"fuehrungsdaten"_s);
    fuehrung.Add(u"materialbezug"_s, daten.materialbezug);
    fuehrung.Add(u"panzerluft"_s, daten.panzerluft);
    fuehrung.Add(u"minlichte"_s, daten.minlichte);
    fuehrung.Add(u"minsichtbreite"_s, daten.minsichtbreite);
    AddSeite(fuehrung.AddRecord(u"aussenbereich"_s), daten.aussenbereich, daten.materialbezug, context);
    AddBereich(fuehrung.AddRecord(u"pfostenbereich"_s), daten.pfostenbereich, daten.materialbezug, context);
    AddBereich(fuehrung.AddRecord(u"kopplungsbereich"_s), daten.kopplungsbereich, daten.materialbezug, context);
}

// Null for one that is gone or not active: the answer doesn't look at it.
template <class Assigned> const Assigned *FindAktiv(const Z_SystemZuordnung &zuordnung, ServiceContext &context) {
    const auto *const system = context.Find<Assigned>(zuordnung.system);
    return system && isAktiv(*system) ? system : nullptr;
}

constexpr std::tuple kurzform{kurzbez, bezeichnung, drucktext, drucktext2};

// Of the assigned systems that are no standard only the names are told; operation systems are always told whole.
template <class Assigned>
void AddZuordnungen(Z_ExchangeItemSequence &liste, const QString &name, const Z_SystemZuordnungListe &zuordnungen,
                    void (*build)(Z_ExchangeItemClass &, const Assigned &, ServiceContext &), ServiceContext &context) {
    constexpr bool alwaysWhole = std::same_as<Assigned, Z_Sarvel_BedienSystem>;
    for (const Z_SystemZuordnung &zuordnung : zuordnungen) {
        // Looked at before the record is created, so a system that is gone or inactive leaves no
        // empty entry in the list.
        const auto *const system = FindAktiv<Assigned>(zuordnung, context);
        if (!system) continue;
        auto &record = liste.AddRecord(name);
        // A box system with standard 0 gets the four fields of kurzform, one with standard 1 its
        // whole record with the boxes; an operation system with standard 0 is built whole too.
        if (alwaysWhole || zuordnung.standard != 0) build(record, *system, context);
        else AddFields(record, *system, kurzform, context);
        record.Add(u"standard"_s, zuordnung.standard);
    }
}

// Loads in two steps what AddZuordnungen and the build functions need later: first the assigned
// systems, then the box profiles that their operations name.
void FindZuordnungen(const System &system, ServiceContext &context) {
    context.FindAllOf<Z_Sarvel_KastenSystem>(system.GetKastenSystemListe(), &Z_SystemZuordnung::system);
    context.FindAllOf<Z_Sarvel_PanzerSystem>(system.GetPanzerSystemListe(), &Z_SystemZuordnung::system);
    context.FindAllOf<Z_Sarvel_BedienSystem>(system.GetBedienSystemListe(), &Z_SystemZuordnung::system);
    // These ids can be read only once the operation systems are loaded. BuildBedienSystemRecord
    // gathers them just for its own system; here they come together for all active ones.
    Z_Zid_Array kastenprofile;
    for (const Z_SystemZuordnung &zuordnung : system.GetBedienSystemListe())
        if (const auto *const bediensystem = FindAktiv<Z_Sarvel_BedienSystem>(zuordnung, context))
            for (const Z_Bedienung &bedienung : bediensystem->GetBedienungListe()) kastenprofile << bedienung.kastenprofil;
    context.FindAll<Z_Sarvel_ProfileAllg>(kastenprofile);
}

void AddSystemzuordnung(Z_ExchangeItemClass &record, const System &system, ServiceContext &context) {
    FindZuordnungen(system, context);
    auto &zuordnung = record.AddRecord(u"systemzuordnung"_s);
    // The build function fixes the type that AddZuordnungen looks up. The list is taken as a
    // Z_SystemZuordnungListe whatever it assigns, so the compiler does not notice when list and
    // function don't belong together.
    AddZuordnungen(zuordnung.AddList(u"kastensystemliste"_s), u"kastensystem"_s, system.GetKastenSystemListe(),
                   BuildKastenSystemRecord, context);
    AddZuordnungen(zuordnung.AddList(u"panzersystemliste"_s), u"panzersystem"_s, system.GetPanzerSystemListe(),
                   BuildPanzerSystemRecord, context);
    AddZuordnungen(zuordnung.AddList(u"bediensystemliste"_s), u"bediensystem"_s, system.GetBedienSystemListe(),
                   BuildBedienSystemRecord, context);
}

// clang-format off
constexpr std::tuple systemRecord{
    exist, kurzbez, bezeichnung, materialbezug, profilgruppe, drucktext, drucktext2,
    Field{u"kastenvermassung", &System::kastenvermassung},
    Field{u"kastenpanzerteilung", &System::kastenpanzerteilung},
    Field{u"preistabellenbezug", &System::preistabellenbezug},
    Field{u"profilverstaerkungab", &System::profilverstaerkungab},
    Field{u"vstkuerzung", &System::vstkuerzung},
    Field{u"panzerzugabe", &System::panzerzugabe},
    Field{u"bmodifuehrungen", &System::bmodifuehrungen},
    Field{u"skizzekastenerf", &System::skizzekastenerf},
    Field{u"skizzekastenfert", &System::skizzekastenfert},
    Field{u"skizzepanzererf", &System::skizzepanzererf},
    Field{u"skizzepanzerfert", &System::skizzepanzerfert},
    Field{u"skizzebedienkastenerf", &System::skizzebedienkastenerf},
    Field{u"skizzebedienkastenfert", &System::skizzebedienkastenfert},
    Field{u"skizzebedienrahmenerf", &System::skizzebedienrahmenerf},
    Field{u"skizzebedienrahmenfert", &System::skizzebedienrahmenfert},
    &AddFuehrungsdaten,
    &AddSystemzuordnung};
// clang-format on

QString GetFormelname(Auswahl::Liste formeln, int wert) {
    // 0 stands for no formula and gives an empty text without asking the list; other values become
    // the key that the list has for them.
    return wert == 0 ? QString{} : QString::fromLatin1(Auswahl::GetKey(formeln, wert));
}

// The unroll profile or the flutter slat of a top connection.
struct Anschlussprofil {
    Literal name;
    Z_Leiste Z_AnschlussOben::*leiste;

    // Can be called like AddFuehrungsdaten, so that it can stand in a table of fields and write a
    // record of its own into the parent.
    void operator()(Z_ExchangeItemClass &parent, const Z_AnschlussOben &anschluss, ServiceContext &context) const {
        // Created before the rail is looked at: unlike in AddSchiene, the key is there even when
        // the rail has no valid id or an empty short name.
        auto &record = parent.AddRecord(name);
        const bool ausHolz = anschluss.materialbezug == Z_FuehrungsDaten::Leisten;
        if (ausHolz || anschluss.materialbezug == Z_FuehrungsDaten::Profile)
            AddLeiste(record, ausHolz, (anschluss.*leiste).id, context);
        else record.Add(u"kurzbez"_s, (anschluss.*leiste).kurzbez);
    }
};

// clang-format off
constexpr std::tuple anschlussObenRecord{
    exist, kurzbez, bezeichnung, materialbezug, drucktext, drucktext2,
    Field{u"formelfuehrung",
          [](const Z_AnschlussOben &a) { return GetFormelname(Auswahl::formelfuehrungOben, a.formelfuehrung); }},
    Field{u"korrekturfuehrung", &Z_AnschlussOben::korrekturfuehrung},
    Anschlussprofil{u"abrollprofil", &Z_AnschlussOben::abrollprofil},
    Field{u"formelabroll", [](const Z_AnschlussOben &a) { return GetFormelname(Auswahl::formelabroll, a.formelabroll); }},
    Field{u"korrekturabroll", &Z_AnschlussOben::korrekturabroll},
    Anschlussprofil{u"flatterleiste", &Z_AnschlussOben::flatterleiste},
    Field{u"formelflatter", [](const Z_AnschlussOben &a) { return GetFormelname(Auswahl::formelabroll, a.formelflatter); }},
    Field{u"korrektflatter", &Z_AnschlussOben::korrektflatter},
    Field{u"absetzmass", &Z_AnschlussOben::absetzmass}};

// Names no rails, so it has no material reference either. The guide formula comes from a list of
// its own, formelfuehrungUnten, not from that of the top connections.
constexpr std::tuple anschlussUntenRecord{
    exist, kurzbez, bezeichnung, drucktext, drucktext2,
    Field{u"formelfuehrung",
          [](const Z_AnschlussUnten &a) { return GetFormelname(Auswahl::formelfuehrungUnten, a.formelfuehrung); }},
    Field{u"korrekturfuehrung", &Z_AnschlussUnten::korrekturfuehrung},
    Field{u"schnittwinkel", &Z_AnschlussUnten::schnittwinkel}};
// clang-format on

const auto &GetOben(const System &system) { return system.GetAnschlussObenListe(); }
const auto &GetUnten(const System &system) { return system.GetAnschlussUntenListe(); }

// The first connection of that short name.
template <class Anschluss, class Table>
Answer AnswerAnschluss(const QString &name, const SubObjectListe<Anschluss> &(*getListe)(const System &), const Table &table,
                       ServiceContext &context) {
    // Here "kurzbez" names the connection and "rollladensystem" the system; AnswerAnschluesse
    // reads the system from "system" instead.
    const QString gesucht = context.Arg(u"kurzbez");
    // Stays null both when the system is unknown and when it has no such connection, so the answer
    // is the same for the two. Otherwise it points into the system's list and is good only as long
    // as the system is.
    const Anschluss *found = nullptr;
    if (const auto *const system = context.FindByKurzbez<System>(context.Arg(u"rollladensystem")))
        for (const Anschluss &anschluss : getListe(*system))
            if (!found && anschluss.kurzbez == gesucht) found = &anschluss;
    return AnswerObject(name, found, table, context);
}

// By their numbers; of several connections with one number the first.
template <class Anschluss, class Table>
Answer AnswerAnschluesse(const QString &name, const SubObjectListe<Anschluss> &(*getListe)(const System &), const Table &table,
                         ServiceContext &context) {
    Answer answer = CreateAnswer();
    // Added before the look-up, so an unknown system gives an answer with an empty list, not one
    // without a list.
    auto &liste = answer->AddList(name + u"liste"_s);
    const auto *const system = context.FindByKurzbez<System>(context.Arg(u"system"));
    if (!system) return answer;
    std::map<int, const Anschluss *> byNummer;
    // try_emplace keeps the entry that is there, and the map sorts by number: connections numbered
    // 3, 1, 3 give two records, number 1 and then the first 3.
    for (const Anschluss &anschluss : getListe(*system)) byNummer.try_emplace(anschluss.nummer, &anschluss);
    for (const auto &[nummer, anschluss] : byNummer) AddFields(liste.AddRecord(name), *anschluss, table, context);
    return answer;
}

} // namespace

Answer S1_RollladenSystem(ServiceContext &context) {
    return AnswerObject(u"rollladensystem"_s, context.FindByKurzbez<System>(context.Arg(u"kurzbez")), systemRecord, context);
}

Answer S5_AnschlussOben(ServiceContext &context) {
    return AnswerAnschluss(u"anschlussoben"_s, GetOben, anschlussObenRecord, context);
}

Answer S6_AnschlussUnten(ServiceContext &context) {
    return AnswerAnschluss(u"anschlussunten"_s, GetUnten, anschlussUntenRecord, context);
}

Answer S20_F1RollladenSystem(ServiceContext &context) {
    constexpr std::tuple record{kurzbez, bezeichnung, drucktext,
                                Field{u"matartprofil", [](const System &s) { return s.GetFuehrungsDaten().materialbezug; }}};
    Answer answer = CreateAnswer();
    auto &liste = answer->AddList(u"rollladensystemliste"_s);
    System key;
    // Restricts the list to active systems; LoadOwn adds the manufacturer to the key, or gives an
    // empty list when there is none.
    key.SetAktiv(1);
    // The loaded list is a temporary that lives only to the end of this statement, so AddRecords
    // has to be done with its objects by then.
    AddRecords(liste, u"rollladensystem"_s, *context.LoadOwn(key, "KURZBEZEICHNUNG"), record, context);
    return answer;
}

Answer S21_F1AnschlussOben(ServiceContext &context) {
    constexpr std::tuple record{kurzbez, bezeichnung, drucktext, Field{u"matartprofil", &Z_AnschlussOben::materialbezug}};
    return AnswerAnschluesse(u"anschlussoben"_s, GetOben, record, context);
}

// Bottom connections have no material reference, hence no "matartprofil" as in the list of the top
// ones.
Answer S22_F1AnschlussUnten(ServiceContext &context) {
    return AnswerAnschluesse(u"anschlussunten"_s, GetUnten, std::tuple{kurzbez, bezeichnung, drucktext}, context);
}
