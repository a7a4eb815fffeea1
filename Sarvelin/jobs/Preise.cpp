/*
 * Writes the prices of profile variants as rows and reads them back into the stored variants. A
 * variant counts by the table entry it refers to: the export skips those whose entry is of another
 * table than the one the profile follows, and the import looks them up by profile, table and
 * number. Both turn prices into text with the same currency format, so an untouched price is known
 * by its text. What the import has loaded for a manufacturer stays in the job and is kept up to
 * date with the prices it stores.
 */
#include "Sarvelin/jobs/Preise.h"

#include "Sarvelin/frame/Z_ZSarvelinFormatFactory.h"
#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "host/base/Z_Resource.h"

#include <QRegularExpression>

namespace {

const Z_CurrencyFormat &GetFormat() { return Z_ZSarvelinFormatFactory::GetInstance()->GetCurrencyFormat(); }

// Of the variant table that the profile follows.
int GetKennung(const Z_Sarvel_ProfileAllg &profil) {
    return Ausfuehrungsart::GetKennung(profil.GetProfilart(), profil.GetFarbkennzeichen());
}

// Its point or comma may part thousands or decimals.
bool IsZweideutig(const QString &preis) {
    // Matches "1.234" and "12,500 €", but not "0,125", where the zero rules out thousands, nor
    // "1.234,50", where the second sign settles it.
    static const QRegularExpression dreiHinterEinem{u"^\\D*[1-9]\\d{0,2}[.,]\\d{3}\\D*$"_s};
    return dreiHinterEinem.match(preis).hasMatch();
}

} // namespace

QStringList Z_WorkerThread_ExportPreise::GetTitel() const {
    return {ZGetText("ZST_BEZEICHNUNG"), ZGetText("ROLL_AUSFUEHRUNGSGRUPPE"), ZGetText("ROLL_AUSFUEHRUNG"),
            ZGetText("TRUV_PREIS")};
}

void Z_WorkerThread_ExportPreise::WriteObjekt(const Textart &art, const QString &hersteller, IStorable &objekt) {
    // Kinds without a profile type hold objects of other classes, for which the cast below would
    // be wrong.
    if (art.profilart == 0) return;
    const auto &profil = static_cast<const Z_Sarvel_ProfileAllg &>(objekt);
    const auto *const profile = UseCase<Z_Uc_Profile>();
    const auto varianten = profile->GetProfilAusfuehrungListe(profil.GetZid());
    for (const Z_Sarvel_ProfileAusfuehrung &variante : *varianten) {
        const Z_ID id = variante.GetAusfuehrung();
        auto &[kennung, texte] = ausfuehrungen_[id];
        // A new id starts with 0 and an empty list. Once filled the list has three texts, so each
        // entry is looked up once for all profiles. The table stays 0 when the entry can't be
        // loaded.
        if (texte.isEmpty()) {
            if (const auto eintrag = GetWorkSpace().LoadObject<Z_Sarvel_AusfTabelle>(id)) kennung = eintrag->GetKennung();
            texte = {profile->GetAusfNr(id), profile->GetAusfGruppeText(id), profile->GetAusfPaletteText(id)};
        }
        // Those of an earlier colour code have the same numbers, and their old prices would come back over the present ones.
        if (kennung != GetKennung(profil)) continue;
        // A tab ends the last field too.
        WriteZeile({&art, 0, {hersteller, profil.GetKurzbez(), texte[0]}},
                   {profil.GetBezeichnung(), texte[1], texte[2], GetFormat().ToString(variante.GetPreis()), {}});
    }
}

bool Z_WorkerThread_ImportPreise::Take(const Textschluessel &schluessel, IStorable &objekt, const QStringList &felder) {
    if (schluessel.art->profilart == 0 || schluessel.namen.size() != 3) Refuse("ROLL_TEXTIMPORT_FEHLT");
    Z_Sarvel_ProfileAusfuehrung &known = FindAusfuehrung(static_cast<const Z_Sarvel_ProfileAllg &>(objekt), schluessel.namen[2]);
    const QString text = GetFeld(felder, preisspalte_).trimmed(), before = GetFormat().ToString(known.GetPreis());
    if (text == before) return false;
    const double preis = ReadPreis(text, known.GetPreis());
    // The second test keeps decimals that the format doesn't show: if 2.504 is written as 2.50 and
    // comes back as 2.5, it stays 2.504.
    if (preis == known.GetPreis() || preis == GetFormat().ToDouble(before)) return false;
    // Others may have changed something else of it.
    const auto stored = GetWorkSpace().LoadObject<Z_Sarvel_ProfileAusfuehrung>(known.GetZid());
    if (!stored) Refuse("ROLL_TEXTIMPORT_FEHLT");
    stored->SetPreis(preis);
    Store(*stored);
    known.SetPreis(preis);
    Log(schluessel, u"%1 → %2"_s.arg(before, GetFormat().ToString(preis)));
    return true;
}

double Z_WorkerThread_ImportPreise::ReadPreis(const QString &text, double before) {
    const auto preis = GetFormat().ToDouble(text);
    if (!preis) Refuse("ROLL_TEXTIMPORT_KEIN_PREIS", text);
    // In a field everybody sees what was understood. Here the price before tells: nobody means a thousand times as much.
    constexpr double steepest = 30;
    // The two readings of an ambiguous text differ by a factor of 1000, while the allowed span
    // from 1/30 to 30 covers only 900, so at most one of them passes. With 1200 before, "1.250"
    // read as 1250 gives about 1.04 and is taken; read as 1.25 it gives about 0.001 and is
    // refused. A price of 0 before gives no quotient within the span, so ambiguous texts are
    // refused there.
    const double rise = *preis / before;
    if (IsZweideutig(text) && !(rise > 1 / steepest && rise < steepest)) Refuse("ROLL_TEXTIMPORT_PREIS_UNKLAR", text);
    return *preis;
}

Z_Sarvel_ProfileAusfuehrung &Z_WorkerThread_ImportPreise::FindAusfuehrung(const Z_Sarvel_ProfileAllg &profil,
                                                                          const QString &ausfnr) {
    auto &[liste, byNummer] = ausfuehrungen_[profil.GetHersteller()];
    if (!liste) {
        const auto load = [&](auto key) {
            key.SetHersteller(profil.GetHersteller());
            return GetWorkSpace().LoadObjects(key);
        };
        std::unordered_map<Z_ID, std::pair<int, QString>> eintraege;
        const auto tabellen = load(Z_Sarvel_AusfTabelle{});
        for (const Z_Sarvel_AusfTabelle &eintrag : *tabellen)
            eintraege[eintrag.GetZid()] = {eintrag.GetKennung(),
                                           Z_Pac_Model_Ausfuehrungstabellen::FormatAusfNr(eintrag.GetAusfNr())};
        liste = load(Z_Sarvel_ProfileAusfuehrung{});
        // The map points into this list, so the list is kept beside it and must not change its
        // elements' places.
        for (Z_Sarvel_ProfileAusfuehrung &ausfuehrung : *liste)
            if (const auto eintrag = eintraege.find(ausfuehrung.GetAusfuehrung()); eintrag != eintraege.end()) {
                const auto [first, isNew] =
                    byNummer.try_emplace({ausfuehrung.GetProfil(), eintrag->second.first, eintrag->second.second}, &ausfuehrung);
                // The null stays for a third one too, and makes the lookup refuse instead of
                // picking one of them.
                if (!isNew) first->second = nullptr;
            }
    }
    const auto found = byNummer.find({profil.GetZid(), GetKennung(profil), ausfnr});
    if (found == byNummer.end()) Refuse("ROLL_TEXTIMPORT_FEHLT");
    if (!found->second) Refuse("ROLL_TEXTIMPORT_MEHRFACH");
    return *found->second;
}
