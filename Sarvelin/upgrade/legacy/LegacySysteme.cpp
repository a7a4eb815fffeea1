// Operation, curtain and box systems: one kind of records brings a system with its elements, others what belongs to an element.
#include "Sarvelin/upgrade/legacy/LegacyObjects.h"

#include "Sarvelin/model/Auswahl.h"

namespace {

using namespace Auswahl;

// Builds the system from the record, adds one element for each named part, and hands the system
// over to objects only at the end, when it is complete. Positions in felder count within the
// record, those in elementfelder within the part.
template <class System>
void AddSystem(LegacyObjects &objects, const LegacyRecord &record, const auto &felder, const LegacyRecord::Parts &parts,
               const auto &elementfelder) {
    auto system = objects.CreateSystem<System>(record, felder);
    int nummer = 0;
    for (const auto &[kurzbez, part] : record.GetParts(parts)) {
        auto &element = AddElement(system->datenblob.Get(), nummer);
        element.kurzbez = kurzbez;
        element.bezeichnung = part.GetText(22, 30);
        element.aktiv = 1;
        // The print text is looked up under both names together: element E1 of system S1 has the
        // key S1/./E1. The system must therefore have its short name already.
        element.GetDrucktext() = record.GetDrucktext(system->GetKurzbez() + u"/./"_s + kurzbez);
        part.Read(elementfelder, element);
    }
    objects.Add(std::move(system));
}

// The elements that the record names, in the first system of that name.
template <class System> auto FindElemente(LegacyObjects &objects, const LegacyRecord &record) {
    // The element type is derived from the system's own list. The pointers lead into that list, so
    // what a caller writes through them lands in the system itself.
    std::vector<std::remove_cvref_t<decltype(*std::declval<System &>().datenblob.Get().begin())> *> found;
    const QString kurzbez = record.GetTrimmed(26, 11);
    // An unknown system gives an empty result, and the loops of the callers then do nothing. If
    // several elements bear the name, all of them are found.
    if (auto *const system = objects.Find<System>(record.GetTrimmed(4, 11)))
        for (auto &element : system->datenblob.Get())
            if (element.kurzbez == kurzbez) found.push_back(&element);
    return found;
}

void TakeOverBedienSystem(LegacyObjects &objects, const LegacyRecord &record) {
    using System = Z_Sarvel_BedienSystem;
    // A field is its position, its length, the member that takes it and, where needed, the way to
    // convert it.
    constexpr std::tuple system{LegacyField{108, 8, &System::skizzennummer}, LegacyField{124, 5, &System::skizzenbreite},
                                LegacyField{134, 5, &System::skizzenhoehe}, LegacyField{144, 5, &System::vstkuerzung},
                                LegacyField{154, 1, &System::beidseitig, Mark}};
    // These are read from a part, not from the record: position 124 here is another place than
    // position 124 above.
    constexpr std::tuple bedienung{
        LegacyField{82, 5, &Z_Bedienung::maxbreite},          LegacyField{92, 5, &Z_Bedienung::maxhoehe},
        LegacyField{102, 5, &Z_Bedienung::maxflaeche},        LegacyField{112, 5, &Z_Bedienung::maxgewicht},
        LegacyField{122, 1, &Z_Bedienung::bedienkz, Trimmed}, LegacyField{124, 1, &Z_Bedienung::bmodibedienung, Mark}};
    AddSystem<System>(objects, record, system, {180, 15, 160}, bedienung);
}

void TakeOverBedienArtikel(LegacyObjects &objects, const LegacyRecord &record) {
    constexpr std::tuple felder{LegacyField{70, 5, &Z_Bedienung::abzugsmassbedienseite},
                                LegacyField{80, 5, &Z_Bedienung::abzugsmassteilungmitte},
                                LegacyField{90, 5, &Z_Bedienung::abzugsmassendseite}};
    // The record names system and element but creates neither, so the systems have to be taken
    // over before it.
    for (Z_Bedienung *bedienung : FindElemente<Z_Sarvel_BedienSystem>(objects, record)) {
        record.Read(felder, *bedienung);
        // A negative deduction counts as none.
        bedienung->AfterLoad();
        // Finds only a profile that is already in objects, which is why TakeOverRecords works off
        // the profiles before the systems.
        bedienung->kastenprofil = IdOf(objects.FindProfil(Kastenprofil, record.GetTrimmed(48, 11)));
        // The count starts again with each operation, as each has its own list of articles.
        int nummer = 0;
        for (const auto &[artnr, part] : record.GetParts({100, 30, 178, 0, 20})) {
            Z_BedienArtikel &artikel = AddElement(bedienung->artikelliste, nummer);
            artikel.artnr = artnr;
            artikel.menge = part.Get<int>(100, 10);
            artikel.zulbedienseite = Choice(part.GetText(156, 1), 2);
        }
    }
}

void TakeOverPanzerSystem(LegacyObjects &objects, const LegacyRecord &record) {
    constexpr std::tuple panzer{LegacyField{82, 5, &Z_Panzer::maxpanzerbreite}, LegacyField{92, 5, &Z_Panzer::maxpanzerhoehe},
                                LegacyField{102, 5, &Z_Panzer::maxpanzerflaeche}, LegacyField{112, 5, &Z_Panzer::gewicht},
                                LegacyField{122, 1, &Z_Panzer::bmodipanzer, Mark}};
    // The empty tuple means that there are no further fields for the system itself, only for its
    // curtains.
    AddSystem<Z_Sarvel_PanzerSystem>(objects, record, std::tuple{}, {180, 10, 160}, panzer);
}

void TakeOverPanzerProfile(LegacyObjects &objects, const LegacyRecord &record) {
    constexpr std::tuple felder{LegacyField{26, 35, &Z_PanzerProfil::formel, Formula},
                                LegacyField{96, 5, &Z_PanzerProfil::laengenkorrektur}};
    for (Z_Panzer *panzer : FindElemente<Z_Sarvel_PanzerSystem>(objects, record)) {
        int nummer = 0;
        for (const auto &[kurzbez, part] : record.GetParts({48, 30, 140, 4})) {
            Z_PanzerProfil &profil = AddElement(panzer->panzerprofilliste, nummer);
            // The choice is the index here: 0 gives Zusatzprofil, 1 Panzerprofil, 2
            // Verstaerkungsprofil. It must stay below the three entries.
            constexpr int arten[]{Zusatzprofil, Panzerprofil, Verstaerkungsprofil};
            profil.profilart = arten[Choice(part.GetText(2, 1), 2)];
            // The kind has to be set before this line, as the profile is looked up by kind and
            // short name.
            profil.profil = IdOf(objects.FindProfil(profil.profilart, kurzbez));
            profil.verwendung = Choice(part.GetText(0, 1), 5);
            part.Read(felder, profil);
        }
    }
}

void TakeOverKastenSystem(LegacyObjects &objects, const LegacyRecord &record) {
    using System = Z_Sarvel_KastenSystem;
    constexpr std::tuple system{
        LegacyField{138, 8, &System::skizzennummer}, LegacyField{154, 1, &System::bezugkastenlaenge, Index},
        LegacyField{156, 5, &System::kastenkorrektur}, LegacyField{166, 1, &System::bezuggrenzmass, Index},
        LegacyField{168, 5, &System::abzugverstaerkung}};
    // Here too the positions count within the part, not within the record as those above.
    constexpr std::tuple kasten{
        LegacyField{82, 5, &Z_Kasten::kastenhoehe},     LegacyField{92, 5, &Z_Kasten::kastentiefe},
        LegacyField{102, 5, &Z_Kasten::kasteneinstand}, LegacyField{112, 1, &Z_Kasten::bmodikasten, Mark},
        LegacyField{114, 5, &Z_Kasten::panzerzugabe},   LegacyField{124, 11, &Z_Kasten::aussenprofil, Trimmed}};
    AddSystem<System>(objects, record, system, {200, 10, 160}, kasten);
}

// The predecessor had three fields for it, of which the first one with an entry counts.
int GetVerwendung(const LegacyRecord &part) {
    // Whatever stands in the first field gives 1, and the other two are not looked at.
    if (!part.GetTrimmed(46, 1).isEmpty()) return 1;
    // A choice of 1 becomes 2 and a choice of 2 becomes 3; 0 means no entry and leads on to the
    // last field.
    if (const int only = Choice(part.GetText(48, 1), 2)) return only + 1;
    const int never = Choice(part.GetText(52, 1), 2);
    // The last field continues the numbering: 1 becomes 4 and 2 becomes 5. With no entry in the
    // three fields the result is 0.
    return never ? never + 3 : 0;
}

void TakeOverKastenProfile(LegacyObjects &objects, const LegacyRecord &record) {
    constexpr std::tuple felder{
        LegacyField{24, 5, &Z_KastenProfil::anzahl}, LegacyField{34, 5, &Z_KastenProfil::laengenkorrektur},
        LegacyField{44, 1, &Z_KastenProfil::durchgehendbeiteilung, Mark}, LegacyField{50, 1, &Z_KastenProfil::bedienkz, Trimmed},
        LegacyField{54, 1, &Z_KastenProfil::ausfblende, Mark}};
    for (Z_Kasten *kasten : FindElemente<Z_Sarvel_KastenSystem>(objects, record)) {
        int nummer = 0;
        for (const auto &[kurzbez, part] : record.GetParts({48, 30, 80, 2})) {
            Z_KastenProfil &profil = AddElement(kasten->kastenprofilliste, nummer);
            // Just the text 1 means a box profile; anything else, an empty field too, counts as an
            // additional profile.
            profil.profilart = part.GetText(0, 1) == u"1" ? Kastenprofil : Zusatzprofil;
            profil.profil = IdOf(objects.FindProfil(profil.profilart, kurzbez));
            profil.verwendung = GetVerwendung(part);
            part.Read(felder, profil);
        }
    }
}

void TakeOverEinsatzHoehen(LegacyObjects &objects, const LegacyRecord &record) {
    constexpr std::tuple felder{LegacyField{48, 5, &Z_Kasten::maxkastenbreite}, LegacyField{58, 5, &Z_Kasten::maxpanzerflaeche}};
    for (Z_Kasten *kasten : FindElemente<Z_Sarvel_KastenSystem>(objects, record)) {
        // The limits belong to the box itself and are read once, the heights below once for each
        // curtain.
        record.Read(felder, *kasten);
        int nummer = 0;
        // Three columns of 30 places follow one another: names of 22 bytes from 68, names of 22
        // bytes from 728 (68 + 30 * 22), heights of 10 bytes from 1388. For i = 2 they are read at
        // 112, 772 and 1408.
        for (int i = 0; i < 30; ++i) {
            const QString system = record.GetTrimmed(68 + 22 * i, 11), panzer = record.GetTrimmed(728 + 22 * i, 11);
            // A gap is passed over and doesn't end the loop, since later places may be filled. It
            // gets no element.
            if (system.isEmpty() || panzer.isEmpty()) continue;
            Z_EinsatzHoehen &hoehe = AddElement(kasten->panzerhoehenliste, nummer);
            // The system is stored by its ID, the curtain within it by its name.
            hoehe.panzersystem = IdOf(objects.Find<Z_Sarvel_PanzerSystem>(system));
            hoehe.panzer = panzer;
            hoehe.maxpanzerhoehe = record.Get<double>(1388 + 10 * i, 5);
        }
    }
}

} // namespace

// The order counts, because TakeOverRecords follows it: a kind that creates systems comes before
// the kinds that fill their elements, and PS before KG, which looks up curtain systems.
std::span<const LegacyKind> GetLegacySysteme() {
    // Static, because the span that is returned only points to the array.
    static constexpr LegacyKind kinds[]{
        {"BS", TakeOverBedienSystem}, {"BE", TakeOverBedienArtikel}, {"PS", TakeOverPanzerSystem}, {"PE", TakeOverPanzerProfile},
        {"KS", TakeOverKastenSystem}, {"KE", TakeOverKastenProfile}, {"KG", TakeOverEinsatzHoehen}};
    return kinds;
}
