// Discount groups: profile variants choose one of their manufacturer's.
#pragma once

#include "Sarvelin/usecases/EntityModel.h"
#include "Sarvelin/usecases/EntityUseCase.h"

#include "Sarvelin/model/Z_Sarvel_Rabattgruppe.h"

// The model takes the use case as a template argument before that class is defined.
// FillRabattgruppeItems therefore has its body in the .cpp file, where the deduced return type of
// GetRabattgruppeListe is known.
class Z_Uc_Rabattgruppen;

class Z_Pac_Model_Rabattgruppen : public EntityModel<Z_Uc_Rabattgruppen, Z_Sarvel_Rabattgruppe> {
public:
    using EntityModel::EntityModel;

    // Short name, designation, percentage.
    void FillRabattgruppeItems(Z_ListItemList &rows) const;

protected:
    // A new group starts with a percentage of 0 that is set explicitly, not left as the
    // constructor has it.
    Z_Sarvel_Rabattgruppe MakeNew() const override {
        Z_Sarvel_Rabattgruppe gruppe;
        gruppe.SetProzentsatz(0);
        return gruppe;
    }
};

class Z_Uc_Rabattgruppen : public EntityUseCase<Z_Uc_Rabattgruppen, Z_Sarvel_Rabattgruppe, Z_Pac_Model_Rabattgruppen> {
public:
    using EntityUseCase::EntityUseCase;

    // Of the current manufacturer.
    auto GetRabattgruppeListe() const { return LoadListeSorted(GetModel()->GetHersteller()); }

    static constexpr Referenztexte referenztexte{"ROLL_RABATTGRUPPE", "ZST_RABATTGRUPPE_REFERENZEN"};
    void CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const;
};
