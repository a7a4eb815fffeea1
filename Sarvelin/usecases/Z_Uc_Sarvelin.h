// Manufacturers with all that belongs to them, and what concerns the module as a whole.
#pragma once

#include "Sarvelin/usecases/EntityUseCase.h"
#include "Sarvelin/usecases/Z_Pac_Model_Sarvelin.h"

class Z_Uc_Sarvelin : public EntityUseCase<Z_Uc_Sarvelin, Z_Sarvell_Hersteller, Z_Pac_Model_Sarvelin> {
public:
    using EntityUseCase::EntityUseCase;
    using EntityUseCase::Load;

    std::unique_ptr<Z_Sarvell_Hersteller> Load(const QString &kurzbez) const { return Load(OfKurzbez<Object>(kurzbez)); }
    auto GetHerstellerListe() const { return LoadListeSorted(Z_Sarvell_Hersteller{}); }

    // A manufacturer begins with a colour-neutral palette and its entries in the variant tables. An id that is set is
    // used, an empty one filled.
    bool CreateHersteller(const Z_Sarvell_Hersteller &pattern, Z_ID &id);
    // As far as a stored manufacturer lacks them.
    bool CreateFarbneutraleDaten(Z_ID hersteller);
    // With everything that belongs to it. Wooden slats are shared by all manufacturers and only released.
    bool Delete(Z_ID id);

    // Takes over the client's languages, once for the order of texts and once for print texts; as long as nobody answers,
    // the next call asks again.
    void InitSprachen(bool printTexts);

    // A copy under a new short name; of a profile with its variants.
    template <class T> bool Duplicate(Z_ID source, const QString &kurzbez, const QString &bezeichnung, Z_ID &id) {
        Z_Transaction transaction{GetWorkSpace()};
        if (!transaction) return false;
        const auto object = GetWorkSpace().LoadObject<T>(source);
        if (!object) return ZGetActiveErrorHandler().AddError(ZGetText(u"ROLL_MSG_NICHT_MEHR_DA"_s)), false;
        id = Z_ZidFactory::GetNewZid();
        object->SetZid(id);
        object->SetKurzbez(kurzbez);
        object->SetBezeichnung(bezeichnung);
        return GetWorkSpace().Insert(*object) && DuplicateProfileAusfuehrungen(source, id) && transaction.Commit();
    }

private:
    // Only profiles have any.
    bool DuplicateProfileAusfuehrungen(Z_ID source, Z_ID target);

    std::mutex mutex_;
    bool isoLanguageSet_ = false, printLanguagesSet_ = false;
    bool settingUp_ = false;
};
