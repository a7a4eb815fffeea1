// Variant palettes: the colours and designs that the entries of the variant tables stand for.
#pragma once

#include "Sarvelin/usecases/EntityModel.h"
#include "Sarvelin/usecases/EntityUseCase.h"

#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"

class Z_Uc_Ausfuehrungspaletten;

class Z_Pac_Model_Ausfuehrungspaletten : public EntityModel<Z_Uc_Ausfuehrungspaletten, Z_Sarvel_AusfPalette> {
public:
    using EntityModel::EntityModel;

    // The list screen: short name with a lock for the colour-neutral one, designation, active, red-green-blue, colour code.
    void FillAusfPaletteListItems(Z_ListItemList &rows) const;
};

class Z_Uc_Ausfuehrungspaletten
    : public EntityUseCase<Z_Uc_Ausfuehrungspaletten, Z_Sarvel_AusfPalette, Z_Pac_Model_Ausfuehrungspaletten> {
public:
    using EntityUseCase::EntityUseCase;

    // The one that every manufacturer has and nobody can delete, unless it is there.
    bool CreateFarbneutralePalette(Z_ID hersteller, Z_ID &id);
    static inline const QString farbneutralTitel = u"ROLL_AUSFUEHRUNGSPALETTEN"_s;

    static constexpr Referenztexte referenztexte{"ROLL_AUSFUEHRUNGSPALETTEN", "ZST_AUSFPALETTEREFERENZEN"};
    void CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const;
};
