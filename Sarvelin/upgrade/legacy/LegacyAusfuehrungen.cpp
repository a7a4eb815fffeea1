// Discount groups, variant groups, palettes and the entries of the variant tables.
#include "Sarvelin/upgrade/legacy/LegacyObjects.h"

#include "Sarvelin/model/Ausfuehrungsart.h"
#include "host/base/Z_Resource.h"

namespace {

// The two fields that these kinds share: the short name at 4, turned by readKurzbez into the form
// it is stored in, and the name at 48 with 30 characters.
template <class T, QString (*readKurzbez)(const QString &), int width = 2>
constexpr std::tuple kurzbezUndBezeichnung{LegacyField{4, width, &T::kurzbez, readKurzbez}, LegacyField{48, 30, &T::bezeichnung}};

void TakeOverRabattgruppe(LegacyObjects &objects, const LegacyRecord &record) {
    auto gruppe = objects.Create<Z_Sarvel_Rabattgruppe>(record, kurzbezUndBezeichnung<Z_Sarvel_Rabattgruppe, TwoDigits>);
    gruppe->SetProzentsatz(record.Get<double>(108, 7));
    objects.Add(std::move(gruppe));
}

void TakeOverAusfGruppe(LegacyObjects &objects, const LegacyRecord &record) {
    objects.Add(objects.Create<Z_Sarvel_AusfGruppe>(record, kurzbezUndBezeichnung<Z_Sarvel_AusfGruppe, Trimmed>));
}

// The colour-neutral palette comes with the manufacturer.
const QString farbneutral = u"000"_s;

void TakeOverAusfPalette(LegacyObjects &objects, const LegacyRecord &record) {
    // Three characters wide, like the palette field at 108 that TakeOverAusfTabelle looks up; both
    // have to match for an entry to find its palette.
    auto palette = objects.Create<Z_Sarvel_AusfPalette>(record, kurzbezUndBezeichnung<Z_Sarvel_AusfPalette, Trimmed, 3>);
    if (palette->GetKurzbez() == farbneutral) return;
    palette->SetAktiv(1);
    palette->GetDrucktext() = record.GetDrucktext(palette->GetKurzbez());
    objects.Add(std::move(palette));
}

// Also changes the colour-neutral entry, which comes with the manufacturer.
template <int kennung> void TakeOverAusfTabelle(LegacyObjects &objects, const LegacyRecord &record) {
    constexpr std::tuple felder{LegacyField{4, 3, &Z_Sarvel_AusfTabelle::ausfnr, FourDigits}};
    auto neu = objects.Create<Z_Sarvel_AusfTabelle>(record, felder);
    neu->SetKennung(kennung);
    // Looked up by the converted number. If the entry exists, the new one has only served as the
    // key and is dropped, and the fields below change the stored one.
    auto *const stored = objects.FindEintrag(kennung, neu->GetAusfNr());
    Z_Sarvel_AusfTabelle &eintrag = stored ? *stored : objects.Add(std::move(neu));

    const QString palette = record.GetTrimmed(108, 3);
    // A palette "000" was left out by TakeOverAusfPalette, so the reference is turned to the
    // manufacturer's own, which goes by the text of that key.
    eintrag.SetAusfProfil(
        IdOf(objects.Find<Z_Sarvel_AusfPalette>(palette == farbneutral ? ZGetText("ROLL_FARBKZ_AUSF_FARBNEUTRAL") : palette)));
    eintrag.SetAusfGruppe(IdOf(objects.Find<Z_Sarvel_AusfGruppe>(record.GetTrimmed(114, 2))));
    // Entries of the additional profiles are the target of this reference and have none
    // themselves.
    if constexpr (kennung != Ausfuehrungsart::Zusatzprofile) {
        const QString zusatz = record.GetTrimmed(118, 3);
        // Padded by FourDigits just as the entries' own numbers are, or the lookup would miss
        // them. An empty field means no reference and must not reach the conversion.
        eintrag.SetAusfZusatzprofil(
            zusatz.isEmpty() ? Z_ID{} : IdOf(objects.FindEintrag(Ausfuehrungsart::Zusatzprofile, FourDigits(zusatz))));
    }
}

} // namespace

std::span<const LegacyKind> GetLegacyAusfuehrungen() {
    using namespace Ausfuehrungsart;
    // The order follows the lookups: groups and palettes stand before the variant tables that
    // refer to them, and AZ before the four tables whose entries look for an additional profile.
    // Static, because the span that is returned only points to it.
    static constexpr LegacyKind kinds[]{{"RB", TakeOverRabattgruppe, 0, u' '},
                                        {"AG", TakeOverAusfGruppe},
                                        {"AF", TakeOverAusfPalette, 0, u' '},
                                        {"AZ", TakeOverAusfTabelle<Zusatzprofile>},
                                        {"AR", TakeOverAusfTabelle<Rollladenprofile>, 220},
                                        {"AK", TakeOverAusfTabelle<Kastenprofile>, 220},
                                        {"AP", TakeOverAusfTabelle<Panzerprofile>, 220},
                                        {"AE", TakeOverAusfTabelle<Panzerendstaebe>, 220}};
    return kinds;
}
