// Variant groups: the entries of the variant tables belong to them.
#pragma once

#include "Sarvelin/usecases/EntityModel.h"
#include "Sarvelin/usecases/EntityUseCase.h"

#include "Sarvelin/model/Z_Sarvel_AusfGruppe.h"

class Z_Uc_Ausfuehrungsgruppen;

class Z_Pac_Model_Ausfuehrungsgruppen : public EntityModel<Z_Uc_Ausfuehrungsgruppen, Z_Sarvel_AusfGruppe> {
public:
    using EntityModel::EntityModel;

    // The list screen: short name, designation.
    void FillAusfGruppeListItems(Z_ListItemList &rows) const;
};

class Z_Uc_Ausfuehrungsgruppen
    : public EntityUseCase<Z_Uc_Ausfuehrungsgruppen, Z_Sarvel_AusfGruppe, Z_Pac_Model_Ausfuehrungsgruppen> {
public:
    using EntityUseCase::EntityUseCase;

    static constexpr Referenztexte referenztexte{"ROLL_AUSFUEHRUNGSGRUPPE", "ZST_AUSFGRUPPEREFERENZEN"};
    void CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const;
};
