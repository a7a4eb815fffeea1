// The numbered entries of a manufacturer's variant tables. Profile variants follow them.
#pragma once

#include "Sarvelin/usecases/EntityUseCase.h"
#include "Sarvelin/usecases/Z_Pac_Model_Ausfuehrungstabellen.h"

// The entries that name a group, a palette or another entry in this column.
inline void SearchEintraege(IWorkSpace &workspace, Z_ID hersteller, X_Id Z_Sarvel_AusfTabelle::*column, ReferenzReport &report) {
    auto owners = OfHersteller<Z_Sarvel_AusfTabelle>(hersteller);
    if (const Z_ID only = report.GetOnlyId(); only.IsValid()) owners.*column = only;
    report.Search(workspace, owners, [](const Z_Sarvel_AusfTabelle &eintrag) {
        return Benannt(Auswahl::GetKey(Auswahl::ausfuehrungsart, eintrag.GetKennung()), eintrag.GetAusfNr());
    });
}

class Z_Uc_Ausfuehrungstabellen
    : public EntityUseCase<Z_Uc_Ausfuehrungstabellen, Z_Sarvel_AusfTabelle, Z_Pac_Model_Ausfuehrungstabellen> {
public:
    using EntityUseCase::EntityUseCase;

    static Z_Sarvel_AusfTabelle Key(Z_ID hersteller, int kennung);
    static Z_Sarvel_AusfTabelle Key(Z_ID hersteller, int kennung, const QString &ausfnr);

    // A table's colour-neutral entry (1), or all others (0).
    std::unique_ptr<Liste> GetAusfTabelleListe(Z_ID hersteller, int kennung, int farbneutral) const;

    // Whether a new entry becomes a variant of the profiles that are there.
    static bool IsTaken(const Z_Sarvel_AusfTabelle &eintrag);
    // With the variants of the profiles that take the entry.
    bool Create(const Z_Sarvel_AusfTabelle &pattern, Z_ID &id);
    // Gives the profiles that take the entries of this table the variants that they lack. False for a table without such
    // profiles.
    bool CreateProfilAusfuehrungen(Z_ID hersteller, Z_ID id, int kennung);
    // The entries that every manufacturer has and nobody can delete, as far as they are missing.
    bool CreateFarbneutraleAusfTabellen(Z_ID hersteller, Z_ID palette);

    static inline const QString farbneutralTitel = u"ROLL_AUSFUEHRUNGSTABELLEN"_s, variantenspalte = u"P02_AUSFUEHRUNG"_s;
    static void AddTo(ReferenzReport &report, const Z_Sarvel_AusfTabelle &eintrag) {
        report.Add(eintrag.GetZid(), {"ROLL_AUSFUEHRUNG_ZUSATZPROFIL", "ROLL_AUSFZUSATZPROFILREFERENZEN"}, eintrag.GetAusfNr());
    }
    // Only the entries of the additional profiles are named by others.
    void CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const {
        SearchEintraege(GetWorkSpace(), hersteller, &Z_Sarvel_AusfTabelle::ausfzusatzprofil, report);
    }
};
