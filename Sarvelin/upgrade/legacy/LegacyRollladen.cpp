// Wooden slats, and roller-shutter systems with their guides, connections and assigned systems.
#include "Sarvelin/upgrade/legacy/LegacyObjects.h"

#include "Sarvelin/model/Auswahl.h"

namespace {

using System = Z_Sarvel_RollladenSystem;

// The slats of a place are wooden ones or profiles, as a code beside them says.
class Leisten {
public:
    // Only "1" means wood; a blank or any other character means profiles.
    Leisten(const LegacyObjects &objects, const LegacyRecord &record, int code)
        : objects_{objects}, record_{record}, wooden_{Choice(record.GetText(code, 1), 1) == 1} {}

    // Has to be stored beside the ids from Find, since it tells which kind of object they belong
    // to.
    int GetMaterialbezug() const { return wooden_ ? Z_FuehrungsDaten::Leisten : Z_FuehrungsDaten::Profile; }
    Z_ID Find(int offset) const {
        // The same short name may exist in both lists, so the code alone decides where to look.
        const QString kurzbez = record_.GetTrimmed(offset, 11);
        return wooden_ ? IdOf(objects_.Find<Z_Sarvel_RollladenleistenHolz>(kurzbez))
                       : IdOf(objects_.FindProfil(Auswahl::Rollladenprofil, kurzbez));
    }

private:
    // Both are references, so a Leisten must not outlive the objects or the record it was made
    // from.
    const LegacyObjects &objects_;
    const LegacyRecord &record_;
    const bool wooden_;
};

void ReadFuehrungsDaten(const LegacyObjects &objects, const LegacyRecord &record, Z_FuehrungsDaten &daten) {
    constexpr std::tuple felder{LegacyField{274, 5, &Z_FuehrungsDaten::panzerluft},
                                LegacyField{284, 5, &Z_FuehrungsDaten::minlichte},
                                LegacyField{294, 5, &Z_FuehrungsDaten::minsichtbreite}};
    // Of each side: its first rail, how far the next ones are, and the accessory.
    constexpr struct {
        // A step of 22 means that the three names of a side follow each other. With 44 the names
        // of two sides alternate: 432, 476 and 520 belong to one, 454, 498 and 542 to the other,
        // and their accessories follow from 564.
        int leiste, step, zubehoer;
    } orte[]{{326, 22, 392}, {432, 44, 564}, {454, 44, 604}, {646, 44, 778}, {668, 44, 818}};

    // One code, right before the first name at 326, holds for the slats of all sides.
    const Leisten leisten{objects, record, 324};
    record.Read(felder, daten);
    daten.materialbezug = leisten.GetMaterialbezug();
    const auto *ort = orte;
    // Seiten must give the sides in the order of the table above and no more than its five,
    // because ort moves on with each of them unchecked.
    for (Z_FuehrungsSeite *seite : Z_FuehrungsDaten::Seiten(daten)) {
        seite->fuehrungsleiste.id = leisten.Find(ort->leiste);
        seite->zusatzleiste.id = leisten.Find(ort->leiste + ort->step);
        seite->aufsatzleiste.id = leisten.Find(ort->leiste + 2 * ort->step);
        seite->zubehoer = record.GetTrimmed(ort->zubehoer, 20);
        ++ort;
    }
    // These two characters stand right behind the accessories of their pair of sides, 604 + 40 =
    // 644 and 818 + 40 = 858. "2" becomes 1; "1" and a blank both become 0.
    daten.pfostenbereich.ausrichtungeinzelleiste = Index(record.GetText(644, 1));
    daten.kopplungsbereich.ausrichtungeinzelleiste = Index(record.GetText(858, 1));
}

// Names first, then a mark for each.
template <class T>
void ReadZuordnungen(const LegacyObjects &objects, const LegacyRecord &record, int names, int marks, int count,
                     Z_SystemZuordnungListe &liste) {
    // Counts only the places in use, while names and marks are read by i: with names in places 0
    // and 3, the second element has number 1 and its mark comes from marks + 6.
    int nummer = 0;
    for (int i = 0; i < count; ++i) {
        const QString kurzbez = record.GetTrimmed(names + 22 * i, 11);
        if (kurzbez.isEmpty()) continue;
        Z_SystemZuordnung &zuordnung = AddElement(liste, nummer);
        // A name that no system has still makes an element, unlike an empty place.
        zuordnung.system = IdOf(objects.Find<T>(kurzbez));
        zuordnung.standard = Mark(record.GetText(marks + 2 * i, 1));
    }
}

// Box, curtain and operating systems must have been taken over before, since the assignments look
// them up by name.
void TakeOverRollladenSystem(LegacyObjects &objects, const LegacyRecord &record) {
    constexpr std::tuple felder{LegacyField{160, 1, &System::preistabellenbezug, Index},
                                LegacyField{214, 1, &System::kastenvermassung, Index},
                                LegacyField{216, 1, &System::kastenpanzerteilung, Index},
                                LegacyField{218, 5, &System::profilverstaerkungab},
                                LegacyField{228, 1, &System::bmodifuehrungen, Mark},
                                LegacyField{230, 1, &System::skizzekastenerf, Mark},
                                LegacyField{232, 1, &System::skizzekastenfert, Mark},
                                LegacyField{234, 1, &System::skizzepanzererf, Mark},
                                LegacyField{236, 1, &System::skizzepanzerfert, Mark},
                                LegacyField{238, 1, &System::skizzebedienkastenerf, Mark},
                                LegacyField{240, 1, &System::skizzebedienkastenfert, Mark},
                                LegacyField{242, 1, &System::skizzebedienrahmenerf, Mark},
                                LegacyField{244, 1, &System::skizzebedienrahmenfert, Mark},
                                LegacyField{304, 5, &System::panzerzugabe},
                                LegacyField{314, 5, &System::vstkuerzung}};
    // Short name, description and print text come from CreateSystem; only the fields special to
    // this kind are listed above.
    auto system = objects.CreateSystem<System>(record, felder);
    ReadFuehrungsDaten(objects, record, system->GetFuehrungsDaten());
    // Names end where the marks begin: 5 * 22 bytes from 894 lead to 1004, and in the last call 15
    // * 22 bytes from 1174 lead to 1504.
    ReadZuordnungen<Z_Sarvel_KastenSystem>(objects, record, 894, 1004, 5, system->GetKastenSystemListe());
    ReadZuordnungen<Z_Sarvel_PanzerSystem>(objects, record, 1034, 1144, 5, system->GetPanzerSystemListe());
    ReadZuordnungen<Z_Sarvel_BedienSystem>(objects, record, 1174, 1504, 15, system->GetBedienSystemListe());
    // Added only when complete. From here on the records of its connections can find it.
    objects.Add(std::move(system));
}

// The formulas have the codes that are their text keys.
template <const auto &liste> int Formeltyp(const QString &text) {
    // The list is a template argument, so each instance has the plain signature that LegacyField
    // expects of a reader. A blank or unknown code gives 0.
    for (const Auswahl::Eintrag &eintrag : liste)
        if (text.trimmed() == QLatin1StringView{eintrag.key}) return eintrag.wert;
    return 0;
}

// Top and bottom connections begin alike.
auto &AddAnschluss(const LegacyRecord &record, const System &system, auto &liste, const auto &felder) {
    // Made in the list of the system itself, and the reference is returned so that the caller can
    // fill in what only its kind has.
    auto &anschluss = *liste.AddNew();
    // Counted from 1 in the record and from 0 here: "3" becomes 2.
    anschluss.nummer = record.Get<int>(48, 3) - 1;
    // The record has one name for both, read from the same 11 characters.
    anschluss.kurzbez = anschluss.bezeichnung = record.GetTrimmed(26, 11);
    // Needs the short name set just before. For system "A" and connection "B" the key is "A/./B",
    // and GetDrucktext also tries the other separator.
    anschluss.drucktext = record.GetDrucktext(system.GetKurzbez() + u"/./"_s + anschluss.kurzbez);
    record.Read(felder, anschluss);
    return anschluss;
}

void TakeOverAnschlussOben(LegacyObjects &objects, const LegacyRecord &record) {
    using Anschluss = Z_AnschlussOben;
    // The formulas at 98 and 140 share one list of codes, as both belong to slats of the
    // connection.
    constexpr std::tuple felder{LegacyField{54, 5, &Anschluss::formelfuehrung, Formeltyp<Auswahl::formelfuehrungOben>},
                                LegacyField{64, 5, &Anschluss::korrekturfuehrung},
                                LegacyField{98, 5, &Anschluss::formelabroll, Formeltyp<Auswahl::formelabroll>},
                                LegacyField{108, 5, &Anschluss::korrekturabroll},
                                LegacyField{140, 5, &Anschluss::formelflatter, Formeltyp<Auswahl::formelabroll>},
                                LegacyField{150, 5, &Anschluss::korrektflatter},
                                LegacyField{160, 5, &Anschluss::absetzmass}};
    // Without its system a connection has no place to go and is left out, so "RS" must come before
    // "RO" and "RU".
    auto *const system = objects.Find<System>(record.GetTrimmed(4, 11));
    if (!system) return;
    Anschluss &anschluss = AddAnschluss(record, *system, system->GetAnschlussObenListe(), felder);
    // The code at 74 holds for both names, the one at 76 and the one at 118.
    const Leisten leisten{objects, record, 74};
    anschluss.materialbezug = leisten.GetMaterialbezug();
    anschluss.abrollprofil.id = leisten.Find(76);
    anschluss.flatterleiste.id = leisten.Find(118);
}

void TakeOverAnschlussUnten(LegacyObjects &objects, const LegacyRecord &record) {
    using Anschluss = Z_AnschlussUnten;
    // Like the top connection only up to byte 74: there the angle stands in place of the code for
    // the slats.
    constexpr std::tuple felder{LegacyField{54, 5, &Anschluss::formelfuehrung, Formeltyp<Auswahl::formelfuehrungUnten>},
                                LegacyField{64, 5, &Anschluss::korrekturfuehrung}, LegacyField{74, 5, &Anschluss::schnittwinkel}};
    if (auto *const system = objects.Find<System>(record.GetTrimmed(4, 11)))
        AddAnschluss(record, *system, system->GetAnschlussUntenListe(), felder);
}

} // namespace

std::span<const LegacyKind> GetLegacyRollladen() {
    // The order matters: a system has to be there before its connections look for it.
    static constexpr LegacyKind kinds[]{
        {"RS", TakeOverRollladenSystem}, {"RO", TakeOverAnschlussOben}, {"RU", TakeOverAnschlussUnten}};
    return kinds;
}

// These have a table of their own, with one kind of records. They belong to nobody.
void TakeOverLeiste(LegacyObjects &objects, const LegacyRecord &record) {
    using Leiste = Z_Sarvel_RollladenleistenHolz;
    // Offsets are bytes and widths characters here too: the short name takes 22 bytes from 4 and
    // ends at 26.
    constexpr std::tuple felder{LegacyField{4, 11, &Leiste::kurzbez, Trimmed},
                                LegacyField{32, 30, &Leiste::bezeichnung, Trimmed},
                                LegacyField{92, 8, &Leiste::skizzennummer, Trimmed},
                                LegacyField{108, 5, &Leiste::nutbreiteholz},
                                LegacyField{118, 5, &Leiste::nuttiefeholz},
                                LegacyField{128, 5, &Leiste::nippelmass},
                                LegacyField{138, 5, &Leiste::fertigmassbreite},
                                LegacyField{148, 5, &Leiste::hobelmassbreite},
                                LegacyField{158, 5, &Leiste::zuschnittmassbreite},
                                LegacyField{168, 5, &Leiste::fertigmassdicke},
                                LegacyField{178, 5, &Leiste::hobelmassdicke},
                                LegacyField{188, 5, &Leiste::zuschnittmassdicke},
                                LegacyField{198, 20, &Leiste::artikelnummer, Trimmed},
                                LegacyField{266, 5, &Leiste::nutbreitealu},
                                LegacyField{276, 5, &Leiste::nuttiefealu},
                                LegacyField{286, 5, &Leiste::differenzmass}};
    auto leiste = objects.Create<Leiste>(record, felder);
    // Left out before it is added, because Find never returns anything for an empty name and no
    // system could refer to it.
    if (leiste->GetKurzbez().isEmpty()) return;
    // Create has entered the manufacturer, as for any other object, so it must be cleared again
    // afterwards.
    leiste->SetHersteller({});
    leiste->SetAktiv(1);
    // Asked for without a name, as the print text of such a row is stored under the empty one.
    leiste->GetDrucktext() = record.GetDrucktext();
    // Must happen before the systems and their top connections are taken over, which find wooden
    // slats by short name.
    objects.Add(std::move(leiste));
}
