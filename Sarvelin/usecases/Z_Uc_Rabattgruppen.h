// Discount groups: profile variants choose one of their manufacturer's.
#pragma once

#include "Sarvelin/usecases/EntityModel.h"
#include "Sarvelin/usecases/EntityUseCase.h"

#include "Sarvelin/model/Z_Sarvel_Rabattgruppe.h"

class Z_Uc_Rabattgruppen;

class Z_Pac_Model_Rabattgruppen : public EntityModel<Z_Uc_Rabattgruppen, Z_Sarvel_Rabattgruppe> {
public:
    using EntityModel::EntityModel;

    // Short name, designation, percentage.
    void FillRabattgruppeItems(Z_ListItemList &rows) const;

protected:
    Z_Sarvel_Rabattgruppe MakeNew() const override {
        Z_Sarvel_Rabattgruppe gruppe;
        gruppe.SetProzentsatz(0);
        return gruppe;
    }
};

class Z_Uc_Rabattgruppen : public EntityUseCase<Z_Uc_Rabattgruppen, Z_Sarvel_Rabattgruppe, Z_Pac_Model_Rabattgruppen> {
public:
    using EntityUseCase::EntityUseCase;

    // By record id, or by manufacturer and short name.
    auto GetRabattgruppe(const auto &...key) const { return Load(key...); }
    Z_ID GetRabattgruppeID(Z_ID hersteller, const QString &kurzbez) const { return LoadID(hersteller, kurzbez); }
    // Of the current manufacturer.
    auto GetRabattgruppeListe() const { return LoadListeSorted(GetModel()->GetHersteller()); }

    bool CreateRabattgruppe(const Z_Sarvel_Rabattgruppe &pattern, Z_ID &id) { return Create(pattern, id); }
    bool UpdateRabattgruppe(const Z_Sarvel_Rabattgruppe &gruppe) { return Update(gruppe); }
    bool DeleteRabattgruppe(Z_ID id) { return Delete(id); }

    static constexpr Referenztexte referenztexte{"ROLL_RABATTGRUPPE", "ZST_RABATTGRUPPE_REFERENZEN"};
    void CheckReferenzen(const Z_Sarvel_Rabattgruppe &gruppe, ReferenzReport &report) const;
};
