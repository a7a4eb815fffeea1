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

    // By record id, or by manufacturer and short name.
    auto GetAusfGruppe(const auto &...key) const { return Load(key...); }
    auto LoadAusfGruppe(Z_ID id) const { return Load(id); }
    Z_ID GetAusfGruppeID(Z_ID hersteller, const QString &kurzbez) const { return LoadID(hersteller, kurzbez); }
    QString GetAusfGruppeBezeichnung(Z_ID id) const { return BezeichnungOf(Load(id)); }
    auto GetAusfGruppeListe(Z_ID hersteller = {}) const { return LoadListeOrCurrent(hersteller); }
    auto GetAusfGruppeListeSorted(Z_ID hersteller) const { return LoadListeSorted(hersteller); }

    bool CreateAusfGruppe(const Z_Sarvel_AusfGruppe &pattern, Z_ID &id) { return Create(pattern, id); }
    bool UpdateAusfGruppe(const Z_Sarvel_AusfGruppe &gruppe) { return Update(gruppe); }
    bool DeleteAusfGruppe(Z_ID id) { return Delete(id); }

    static constexpr Referenztexte referenztexte{"ROLL_AUSFUEHRUNGSGRUPPE", "ZST_AUSFGRUPPEREFERENZEN"};
    void CheckReferenzen(const Z_Sarvel_AusfGruppe &gruppe, ReferenzReport &report) const;
};
