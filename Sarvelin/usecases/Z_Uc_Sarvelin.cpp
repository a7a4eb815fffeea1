/*
 * Creates and deletes manufacturers together with their dependent rows, copies the variants of a
 * profile and takes over the client's languages. Creating and deleting run in a transaction that
 * is committed only when every step has succeeded. The language setup is guarded by a mutex and a
 * flag that are shared by all calls on the same object.
 */
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"

#include "Sarvelin/frame/Auswaehler.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAusfuehrung.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "host/base/Z_LanguageSettings.h"

#include <QScopeGuard>

bool Z_Uc_Sarvelin::CreateHersteller(const Z_Sarvell_Hersteller &pattern, Z_ID &id) {
    if (!id.IsValid()) id = Z_ZidFactory::GetNewZid();
    Z_Sarvell_Hersteller hersteller{pattern};
    hersteller.SetZid(id);

    Z_Transaction transaction{GetWorkSpace()};
    // The chain stops at the first failure, before the commit. The manufacturer is inserted before
    // the data that carry its id.
    return transaction && GetWorkSpace().Insert(hersteller) && CreateFarbneutraleDaten(id) && transaction.Commit();
}

bool Z_Uc_Sarvelin::CreateFarbneutraleDaten(Z_ID hersteller) {
    Z_ID palette;
    // The first call fills in the palette id that the second one needs, so the two cannot be
    // swapped.
    return UseCase<Z_Uc_Ausfuehrungspaletten>()->CreateFarbneutralePalette(hersteller, palette) &&
           UseCase<Z_Uc_Ausfuehrungstabellen>()->CreateFarbneutraleAusfTabellen(hersteller, palette);
}

bool Z_Uc_Sarvelin::Delete(Z_ID id) {
    const auto hersteller = Load(id);
    Z_Transaction transaction{GetWorkSpace()};
    if (!hersteller || !transaction) return false;

    for (const Z_DataContainerDef *def : Z_ZSarvelinBoFactory::GetTableDefs()) {
        const QString column = Z_ZSarvelinBoFactory::GetHerstellerColumn(*def);
        // A table without a manufacturer column has no rows to select by manufacturer and is
        // passed over.
        if (column.isEmpty()) continue;
        const bool shared = def == &Z_Sarvel_RollladenleistenHolz::GetStaticDataContainerDef();
        const QString sql =
            shared ? u"UPDATE  \"dbo\".\"%1\"  SET %2 = '0' WHERE %2 = '%3'"_s : u"DELETE FROM \"dbo\".\"%1\"  WHERE %2='%3'"_s;
        if (!GetWorkSpace().GetStatementExecutor().ExecuteStatement(sql.arg(def->GetTableName(), column, id.ToString())))
            return false;
    }
    return GetWorkSpace().Delete(*hersteller) && transaction.Commit();
}

void Z_Uc_Sarvelin::InitSprachen(bool printTexts) {
    {
        // Held only for the check: the call below may come back here, and this mutex must not be
        // locked twice by one thread. The nested call then finds settingUp_ set and returns.
        const std::lock_guard lock{mutex_};
        // The neighbour that is asked may ask back.
        if (settingUp_ || (isoLanguageSet_ && (printLanguagesSet_ || !printTexts))) return;
        settingUp_ = true;
    }
    const auto finished = qScopeGuard([this] {
        const std::lock_guard lock{mutex_};
        settingUp_ = false;
    });
    QString isoLanguage, language;
    QStringList keys, names;
    Z_Sarvelin_AuswaehlerZBS::GetInstance()->GetMandantenDaten(isoLanguage, language, keys, names);
    ZGetLanguageSettings().SetIsoLanguage(isoLanguage);
    if (printTexts) Z_MultilanguageRTF::SetAvailableLanguages(keys, names);

    // Must stay declared after finished: locals are destroyed in reverse order, so this lock is
    // released before finished takes the same mutex.
    const std::lock_guard lock{mutex_};
    isoLanguageSet_ = isoLanguageSet_ || !isoLanguage.isEmpty();
    printLanguagesSet_ = printLanguagesSet_ || (printTexts && !keys.isEmpty());
}

bool Z_Uc_Sarvelin::DuplicateProfileAusfuehrungen(Z_ID source, Z_ID target) {
    Z_Sarvel_ProfileAusfuehrung key;
    key.SetProfil(source);
    const auto variants = GetWorkSpace().LoadObjects(key);
    // True for a source without variants, which lets Duplicate call this for any type. The loaded
    // objects get new ids and are inserted as further rows; those of the source stay as they are.
    return std::ranges::all_of(*variants, [&](Z_Sarvel_ProfileAusfuehrung &variant) {
        variant.SetZid(Z_ZidFactory::GetNewZid());
        variant.SetProfil(target);
        return GetWorkSpace().Insert(variant);
    });
}
