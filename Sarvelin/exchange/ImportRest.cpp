/*
 * Completes what an import has newly created, in one pass at its end. AddCreated gathers records
 * as they come in, and Finish works through them in a fixed order: data of new manufacturers,
 * variants of kept table entries, removal of foreign variants, first variants of new profiles. The
 * first step that fails ends the chain with false.
 */
#include "Sarvelin/exchange/ImportRest.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

// An entry is weighed against hersteller_ as it stands at this moment, so a new manufacturer has
// to be added before its entries.
void ImportRest::AddCreated(const Z_Sarvel_AusfTabelle &eintrag) {
    // All profiles of a new manufacturer are new themselves.
    const bool isTaken = Z_Uc_Ausfuehrungstabellen::IsTaken(eintrag) && !hersteller_.contains(eintrag.GetHersteller());
    if (isTaken) eintraege_.push_back(eintrag);
}

bool ImportRest::CreateFarbneutralePaletten() const {
    return std::ranges::all_of(hersteller_, [](Z_ID id) {
        Z_ID palette;
        return UseCase<Z_Uc_Ausfuehrungspaletten>()->CreateFarbneutralePalette(id, palette);
    });
}

bool ImportRest::Finish(Z_JobResult &result) {
    // all_of stops at the first record whose creation fails; an empty set counts as success.
    const auto forAll = [](const auto &records, auto create) { return std::ranges::all_of(records, create); };
    return forAll(hersteller_, [](Z_ID id) { return UseCase<Z_Uc_Sarvelin>()->CreateFarbneutraleDaten(id); }) &&
           forAll(eintraege_,
                  [](const Z_Sarvel_AusfTabelle &eintrag) {
                      return UseCase<Z_Uc_Ausfuehrungstabellen>()->CreateProfilAusfuehrungen(
                          eintrag.GetHersteller(), eintrag.GetZid(), eintrag.GetKennung());
                  }) &&
           forAll(umgefaerbt, [&](Z_ID id) { return RemoveFremdeAusfuehrungen(id, result); }) && forAll(profile_, [](Z_ID id) {
               const auto profil = UseCase<Z_Uc_Profile>()->Load(id);
               return profil && UseCase<Z_Uc_Profile>()->CreateErsteAusfuehrungen(*profil, id);
           });
}

bool ImportRest::RemoveFremdeAusfuehrungen(Z_ID id, Z_JobResult &result) const {
    const auto profil = UseCase<Z_Uc_Profile>()->Load(id);
    const QString name = ZGetRecordText(u"ZST_PROFIL"_s, profil->GetKurzbez()) + u": "_s;
    // Without the set of variants from the file nothing can be told apart, so nothing is deleted;
    // the profile is only reported, and true lets Finish go on.
    if (!ausfuehrungen_) return ZGetActiveErrorHandler().AddError(name + ZGetText("ROLL_XML_FARBKENNZEICHEN_GEAENDERT")), true;
    QStringList nummern;
    if (!UseCase<Z_Uc_Profile>()->DeleteFremdeAusfuehrungen(*profil, *ausfuehrungen_, nummern)) return false;
    result.AddDeleted(int(nummern.size()));
    if (!nummern.isEmpty())
        ZGetActiveErrorHandler().AddInfo(name +
                                         EvaluateString(ZGetText("ROLL_XML_AUSFUEHRUNGEN_ENTFERNT"), nummern.join(u", "_s)));
    return UseCase<Z_Uc_Profile>()->CreateErsteAusfuehrungen(*profil, id);
}
