// Wooden slats. They belong to no manufacturer: short names are unique among all of them.
#pragma once

#include "Sarvelin/usecases/EntityModel.h"
#include "Sarvelin/usecases/EntityUseCase.h"

#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"

class Z_Uc_RollladenleistenHolz;

class Z_Pac_Model_RollladenleistenHolz : public EntityModel<Z_Uc_RollladenleistenHolz, Z_Sarvel_RollladenleistenHolz> {
public:
    using EntityModel::EntityModel;

    // The list screen: short name, designation, active.
    void FillRollladenleistenHolzListItems(Z_ListItemList &rows) const;

protected:
    Z_Sarvel_RollladenleistenHolz MakeKey(const QString &kurzbez) const override {
        return OfKurzbez<Z_Sarvel_RollladenleistenHolz>(kurzbez);
    }
};

class Z_Uc_RollladenleistenHolz
    : public EntityUseCase<Z_Uc_RollladenleistenHolz, Z_Sarvel_RollladenleistenHolz, Z_Pac_Model_RollladenleistenHolz> {
public:
    using EntityUseCase::EntityUseCase;

    std::unique_ptr<Liste> GetRollladenleistenHolzListeSorted(bool onlyActive) const;

    // The picture of a drawing, a metafile; false, and nothing changed, when the drawing service has none.
    bool GetSkizzeEmf(const QString &zeichnungsTyp, const QString &zeichnungsSchluessel, X_Blob &bild) const;

    // Slats once belonged to manufacturers. Keeps one a short name, for which the others' systems then ask, and takes its
    // manufacturer away.
    bool UpgradeRollladenleistenHolz();

    static constexpr Referenztexte referenztexte{"ROLL_ROLLLADENLEISTE_HOLZ", "ROLL_ROLLLADENLEISTENHOLZ_REFERENZEN"};
    // In the systems of all manufacturers.
    void CheckReferenzen(Z_ID, ReferenzReport &report) const;
};
