#include "Sarvelin/jobs/Preise.h"

#include "Sarvelin/frame/Z_ZSarvelinFormatFactory.h"
#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "host/base/Z_Resource.h"

namespace {

const Z_CurrencyFormat &GetFormat() { return Z_ZSarvelinFormatFactory::GetInstance()->GetCurrencyFormat(); }

} // namespace

QStringList Z_WorkerThread_ExportPreise::GetTitel() const {
    return {ZGetText("ZST_BEZEICHNUNG"), ZGetText("ROLL_AUSFUEHRUNGSGRUPPE"), ZGetText("ROLL_AUSFUEHRUNG"),
            ZGetText("TRUV_PREIS")};
}

void Z_WorkerThread_ExportPreise::WriteObjekt(const Textart &art, const QString &hersteller, IStorable &objekt) {
    if (art.profilart == 0) return;
    const auto &profil = static_cast<const Z_Sarvel_ProfileAllg &>(objekt);
    const auto *const profile = UseCase<Z_Uc_Profile>();
    const auto varianten = profile->GetProfilAusfuehrungListe(profil.GetZid());
    for (const Z_Sarvel_ProfileAusfuehrung &variante : *varianten) {
        const Z_ID eintrag = variante.GetAusfuehrung();
        QStringList &texte = ausfuehrungen_[eintrag];
        if (texte.isEmpty())
            texte = {profile->GetAusfNr(eintrag), profile->GetAusfGruppeText(eintrag), profile->GetAusfPaletteText(eintrag)};
        // A tab ends the last field too.
        WriteZeile({&art, 0, {hersteller, profil.GetKurzbez(), texte[0]}},
                   {profil.GetBezeichnung(), texte[1], texte[2], GetFormat().ToString(variante.GetPreis()), {}});
    }
}

void Z_WorkerThread_ImportPreise::Take(const Textschluessel &schluessel, IStorable &objekt, const QStringList &felder) {
    if (schluessel.art->profilart == 0 || schluessel.namen.size() != 3 || preisspalte_ < 1 || preisspalte_ > felder.size())
        return;
    auto *const known = FindAusfuehrung(static_cast<const Z_Sarvel_ProfileAllg &>(objekt), schluessel.namen[2]);
    if (!known) return;

    const QString text = felder[preisspalte_ - 1].trimmed();
    const bool isUnchanged = text == GetFormat().ToString(known->GetPreis());
    const auto preis = isUnchanged ? known->GetPreis() : GetFormat().ToDouble(text);
    if (!preis)
        return Fail(u"%1 file format not correct: %2"_s.arg(QStringView{schluessel.art->codes[0]}, *schluessel.ToString()));
    Log(schluessel);
    if (isUnchanged) return;
    // Others may have changed something else of it.
    const auto stored = GetWorkSpace().LoadObject<Z_Sarvel_ProfileAusfuehrung>(known->GetZid());
    if (!stored) return;
    known->SetPreis(*preis);
    stored->SetPreis(*preis);
    Store(*stored, schluessel);
}

Z_Sarvel_ProfileAusfuehrung *Z_WorkerThread_ImportPreise::FindAusfuehrung(const Z_Sarvel_ProfileAllg &profil,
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
        for (Z_Sarvel_ProfileAusfuehrung &ausfuehrung : *liste)
            if (const auto eintrag = eintraege.find(ausfuehrung.GetAusfuehrung()); eintrag != eintraege.end())
                byNummer.try_emplace({ausfuehrung.GetProfil(), eintrag->second.first, eintrag->second.second}, &ausfuehrung);
    }
    const int kennung = Ausfuehrungsart::GetKennung(profil.GetProfilart(), profil.GetFarbkennzeichen());
    const auto found = byNummer.find({profil.GetZid(), kennung, ausfnr});
    return found == byNummer.end() ? nullptr : found->second;
}
