/*
 * Turns box, curtain and operation systems into records, mostly by letting AddFields walk constant
 * tables of fields, and answers the requests that name one such system by its short name. The
 * build functions also serve the roller-shutter answer, which nests the same records. Where a
 * record tells of objects that it knows only by id, the build function first loads them into the
 * context together, and the tables and helpers then find them one by one.
 */
#include "Sarvelin/service/Systems.h"

#include "Sarvelin/service/Konstruktionsservices.h"
#include "Sarvelin/service/ProfilRecord.h"

#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/usecases/SystemUseCase.h"

using namespace Fields;

namespace {

// Serves twice: as the condition of panzerhoehenliste it leaves out heights whose curtain system
// is not found, and in panzerhoeheRecord it supplies the short name. There the result is
// dereferenced without a null test, so that table may be used only behind this condition.
const Z_Sarvel_PanzerSystem *FindPanzerSystem(const Z_EinsatzHoehen &hoehe, ServiceContext &context) {
    return context.Find<Z_Sarvel_PanzerSystem>(hoehe.panzersystem);
}

// clang-format off
constexpr std::tuple panzerhoeheRecord{
    Field{u"panzersystem", [](const Z_EinsatzHoehen &h, ServiceContext &c) { return FindPanzerSystem(h, c)->GetKurzbez(); }},
    Field{u"panzer", &Z_EinsatzHoehen::panzer},
    Field{u"maxpanzerhoehe", &Z_EinsatzHoehen::maxpanzerhoehe}};

constexpr std::tuple kastenRecord{
    kurzbez, bezeichnung, drucktext, drucktext2, aktiv,
    Field{u"kastenhoehe", &Z_Kasten::kastenhoehe},
    Field{u"kastentiefe", &Z_Kasten::kastentiefe},
    Field{u"kasteneinstand", &Z_Kasten::kasteneinstand},
    Field{u"panzerzugabe", &Z_Kasten::panzerzugabe},
    Field{u"bmodikasten", &Z_Kasten::bmodikasten},
    Field{u"maxkastenbreite", &Z_Kasten::maxkastenbreite},
    Field{u"maxpanzerflaeche", &Z_Kasten::maxpanzerflaeche},
    Field{u"aussenprofil", &Z_Kasten::aussenprofil},
    List{u"panzerhoehenliste", u"panzerhoehe", &Z_Kasten::panzerhoehenliste, panzerhoeheRecord, FindPanzerSystem}};

// "skizzenbereich" is a constant, not a value of the system. The explicit return type of the
// list's getter matters: without it the lambda would return by value and copy the boxes.
constexpr std::tuple kastenSystemRecord{
    exist, kurzbez, bezeichnung, materialbezug, profilgruppe, drucktext, drucktext2,
    Field{u"skizzennummer", &Z_Sarvel_KastenSystem::skizzennummer},
    Field{u"skizzenbereich", Literal{u"FF"}},
    Field{u"bezugkastenlaenge", &Z_Sarvel_KastenSystem::bezugkastenlaenge},
    Field{u"bezuggrenzmass", &Z_Sarvel_KastenSystem::bezuggrenzmass},
    Field{u"kastenkorrektur", &Z_Sarvel_KastenSystem::kastenkorrektur},
    Field{u"abzugverstaerkung", &Z_Sarvel_KastenSystem::abzugverstaerkung},
    List{u"kastenliste", u"kasten", [](const Z_Sarvel_KastenSystem &s) -> auto & { return s.GetKastenListe(); },
         kastenRecord, isAktiv}};

// An int, so that the answer carries 1 or 0. One profile used as end bar is enough; a curtain
// without profiles gives 0.
int HasEndstab(const Z_Panzer &panzer) {
    return std::ranges::any_of(panzer.panzerprofilliste, [](const Z_PanzerProfil &profil) {
        return profil.verwendung == Auswahl::Panzerverwendung::Endstab;
    });
}

constexpr std::tuple panzerRecord{
    kurzbez, bezeichnung, drucktext, drucktext2, aktiv,
    Field{u"maxpanzerbreite", &Z_Panzer::maxpanzerbreite},
    Field{u"maxpanzerhoehe", &Z_Panzer::maxpanzerhoehe},
    Field{u"maxpanzerflaeche", &Z_Panzer::maxpanzerflaeche},
    Field{u"gewicht", &Z_Panzer::gewicht},
    Field{u"bmodipanzer", &Z_Panzer::bmodipanzer},
    Field{u"endstab", HasEndstab}};

constexpr std::tuple panzerSystemRecord{
    exist, kurzbez, bezeichnung, materialbezug, profilgruppe, drucktext, drucktext2,
    List{u"panzerliste", u"panzer", [](const Z_Sarvel_PanzerSystem &s) -> auto & { return s.GetPanzerListe(); },
         panzerRecord, isAktiv}};

constexpr std::tuple artikelRecord{
    Field{u"artnr", &Z_BedienArtikel::artnr},
    Field{u"menge", &Z_BedienArtikel::menge},
    Field{u"zulbedienseite", &Z_BedienArtikel::zulbedienseite}};

// The box profile and the articles are not in this table: BuildBedienSystemRecord adds them by
// hand, because how the profile is told depends on the system and not on the operation alone.
constexpr std::tuple bedienungRecord{
    kurzbez, bezeichnung, drucktext, drucktext2, aktiv,
    Field{u"maxbreite", &Z_Bedienung::maxbreite},
    Field{u"maxhoehe", &Z_Bedienung::maxhoehe},
    Field{u"maxflaeche", &Z_Bedienung::maxflaeche},
    Field{u"maxgewicht", &Z_Bedienung::maxgewicht},
    Field{u"bmodibedienung", &Z_Bedienung::bmodibedienung},
    Field{u"bedienkz", &Z_Bedienung::bedienkz},
    Field{u"bearbeitungsvorgabe", &Z_Bedienung::bearbeitungsvorgabe},
    Field{u"abzugsmassbedienseite", &Z_Bedienung::abzugsmassbedienseite},
    Field{u"abzugsmassteilungmitte", &Z_Bedienung::abzugsmassteilungmitte},
    Field{u"abzugsmassendseite", &Z_Bedienung::abzugsmassendseite}};

constexpr std::tuple bedienSystemRecord{
    exist, kurzbez, bezeichnung, materialbezug, profilgruppe, drucktext, drucktext2,
    Field{u"skizzennummer", &Z_Sarvel_BedienSystem::skizzennummer},
    Field{u"skizzenbreite", &Z_Sarvel_BedienSystem::skizzenbreite},
    Field{u"skizzenhoehe", &Z_Sarvel_BedienSystem::skizzenhoehe},
    Field{u"skizzenbereich", Literal{u"FF"}},
    Field{u"verstkuerzung", &Z_Sarvel_BedienSystem::vstkuerzung},
    Field{u"beidseitig", &Z_Sarvel_BedienSystem::beidseitig}};
// clang-format on

void AddKastenprofil(Z_ExchangeItemClass &record, const Z_Bedienung &bedienung, bool fremd, ServiceContext &context) {
    // With a profile group (fremd) the profile is known by its short name only, otherwise by its
    // id, which is told as kind 2. When the one that counts is not set, the key is left out, even
    // if the other is set.
    const QString name = u"kastenprofil"_s;
    if (!fremd) {
        if (bedienung.kastenprofil.IsValid()) BuildProfilRecord(record.AddRecord(name), 2, bedienung.kastenprofil, {}, context);
    } else if (!bedienung.kastenprofilkurzbez.isEmpty()) {
        AddFound(record.AddRecord(name), bedienung.kastenprofilkurzbez);
    }
}

// The type to look up follows from the build function, which AnswerObject takes in place of a
// table of fields.
template <class System>
Answer AnswerSystem(const QString &name, void (*build)(Z_ExchangeItemClass &, const System &, ServiceContext &),
                    ServiceContext &context) {
    return AnswerObject(name, context.FindByKurzbez<System>(context.Arg(u"kurzbez")), build, context);
}

} // namespace

void BuildKastenSystemRecord(Z_ExchangeItemClass &record, const Z_Sarvel_KastenSystem &system, ServiceContext &context) {
    // Ids of inactive boxes are gathered too, although kastenliste leaves those boxes out; the
    // extra ids cost no further look-up.
    Z_Zid_Array panzersysteme;
    for (const Z_Kasten &kasten : system.GetKastenListe())
        for (const Z_EinsatzHoehen &hoehe : kasten.panzerhoehenliste) panzersysteme << hoehe.panzersystem;
    // Has to precede AddFields, which asks FindPanzerSystem for each height of the active boxes.
    context.FindAll<Z_Sarvel_PanzerSystem>(panzersysteme);
    AddFields(record, system, kastenSystemRecord, context);
}

// Needs no loading beforehand: the curtains are part of the system, and their fields name no other
// objects.
void BuildPanzerSystemRecord(Z_ExchangeItemClass &record, const Z_Sarvel_PanzerSystem &system, ServiceContext &context) {
    AddFields(record, system, panzerSystemRecord, context);
}

void BuildBedienSystemRecord(Z_ExchangeItemClass &record, const Z_Sarvel_BedienSystem &system, ServiceContext &context) {
    context.FindAllOf<Z_Sarvel_ProfileAllg>(system.GetBedienungListe(), &Z_Bedienung::kastenprofil);
    AddFields(record, system, bedienSystemRecord, context);
    auto &liste = record.AddList(u"bedienungliste"_s);
    for (const Z_Bedienung &bedienung : system.GetBedienungListe()) {
        if (!isAktiv(bedienung)) continue;
        auto &eintrag = liste.AddRecord(u"bedienung"_s);
        AddFields(eintrag, bedienung, bedienungRecord, context);
        // The material reference of the system decides for all its operations whether the short
        // name or the id of the box profile counts.
        AddKastenprofil(eintrag, bedienung, HasProfilgruppe(system.GetMaterialbezug()), context);
        // Without articles the key is missing, whereas "bedienungliste" is there even when no
        // operation is active.
        if (!bedienung.artikelliste.IsEmpty())
            AddRecords(eintrag.AddList(u"artikelliste"_s), u"artikel"_s, bedienung.artikelliste, artikelRecord, context);
    }
}

Answer S2_KastenSystem(ServiceContext &context) { return AnswerSystem(u"kastensystem"_s, BuildKastenSystemRecord, context); }
Answer S3_PanzerSystem(ServiceContext &context) { return AnswerSystem(u"panzersystem"_s, BuildPanzerSystemRecord, context); }
Answer S4_BedienSystem(ServiceContext &context) { return AnswerSystem(u"bediensystem"_s, BuildBedienSystemRecord, context); }
