#include "Preise.h"

#include "frame/Z_ZSarvelinFormatFactory.h"
#include "model/Ausfuehrungsart.h"
#include "model/Z_Sarvel_ProfileAusfuehrung.h"
#include "module/Z_Resource.h"
#include "usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "usecases/Z_Uc_Profile.h"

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

bool Z_WorkerThread_ImportPreise::Take(const Textschluessel &schluessel, IStorable &objekt, const QStringList &felder) {
    if (schluessel.art->profilart == 0 || schluessel.namen.size() != 3 || preisspalte_ < 1 || preisspalte_ > felder.size())
        return false;
    const auto &profil = static_cast<const Z_Sarvel_ProfileAllg &>(objekt);
    const Z_ID eintrag = FindEintrag(profil, schluessel.namen[2]);
    const auto variante = eintrag.IsValid() ? UseCase<Z_Uc_Profile>()->GetProfilAusfuehrung(profil.GetZid(), eintrag) : nullptr;
    if (!variante) return false;

    const QString text = felder[preisspalte_ - 1].trimmed();
    if (text == GetFormat().ToString(variante->GetPreis())) return true;
    const auto preis = GetFormat().ToDouble(text);
    if (!preis) return Fail(*schluessel.ToString() + u" file format not correct"_s), false;
    variante->SetPreis(*preis);
    Store(*variante, schluessel);
    return true;
}

Z_ID Z_WorkerThread_ImportPreise::FindEintrag(const Z_Sarvel_ProfileAllg &profil, const QString &ausfnr) {
    const int kennung = Ausfuehrungsart::GetKennung(profil.GetProfilart(), profil.GetFarbkennzeichen());
    auto &tabelle = tabellen_[{profil.GetHersteller(), kennung}];
    if (!tabelle)
        tabelle =
            UseCase<Z_Uc_Ausfuehrungstabellen>()->LoadListe(Z_Uc_Ausfuehrungstabellen::Key(profil.GetHersteller(), kennung));
    const auto *const eintrag = tabelle->Find(
        [&](const Z_Sarvel_AusfTabelle &e) { return Z_Pac_Model_Ausfuehrungstabellen::FormatAusfNr(e.GetAusfNr()) == ausfnr; });
    return eintrag ? eintrag->GetZid() : Z_ID{};
}
