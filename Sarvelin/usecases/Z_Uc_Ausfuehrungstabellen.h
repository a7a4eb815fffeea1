// The numbered entries of a manufacturer's variant tables. Profile variants follow them.
#pragma once

#include "Sarvelin/usecases/EntityUseCase.h"
#include "Sarvelin/usecases/Z_Pac_Model_Ausfuehrungstabellen.h"

#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "host/base/Z_MessageBox.h"

// The entries that name a group, a palette or another entry in this column.
template <class T>
void SearchEintraege(IWorkSpace &workspace, const T &object, X_Id Z_Sarvel_AusfTabelle::*column, ReferenzReport &report) {
    Z_Sarvel_AusfTabelle owners;
    owners.SetHersteller(object.GetHersteller());
    owners.*column = object.GetZid();
    report.Search(workspace, owners, object.GetZid(), [](const Z_Sarvel_AusfTabelle &eintrag) {
        return Benannt(Auswahl::GetKey(Auswahl::ausfuehrungsart, eintrag.GetKennung()), eintrag.GetAusfNr());
    });
}

// What came with its manufacturer can't be deleted: the user is told.
template <class T> bool RefuseFarbneutral(const std::unique_ptr<T> &object, const char *captionKey) {
    if (!object || object->GetKennungFarbneutral() != 1) return false;
    ZRefuse(u"ROLL_MSG_DELETE_FARBNEUTRAL_NOT_VALID"_s, QString::fromLatin1(captionKey));
    return true;
}

class Z_Uc_Ausfuehrungstabellen
    : public EntityUseCase<Z_Uc_Ausfuehrungstabellen, Z_Sarvel_AusfTabelle, Z_Pac_Model_Ausfuehrungstabellen> {
public:
    using EntityUseCase::EntityUseCase;

    static Z_Sarvel_AusfTabelle Key(Z_ID hersteller, int kennung);
    static Z_Sarvel_AusfTabelle Key(Z_ID hersteller, int kennung, const QString &ausfnr);

    // A table's colour-neutral entry (1), or all others (0).
    std::unique_ptr<Liste> GetAusfTabelleListe(Z_ID hersteller, int kennung, int farbneutral) const;

    std::unique_ptr<Z_Sarvel_AusfPalette> GetAusfPalette(Z_ID palette) const;
    QString GetAusfTabellePaletteBezeichnung(Z_ID id) const;

    // Whether a new entry becomes a variant of the profiles that are there.
    static bool IsTaken(const Z_Sarvel_AusfTabelle &eintrag);
    // With the variants of the profiles that take the entry.
    bool Create(const Z_Sarvel_AusfTabelle &pattern, Z_ID &id);
    // Gives the profiles that take the entries of this table the variants that they lack. False for a table without such
    // profiles.
    bool CreateProfilAusfuehrungen(Z_ID hersteller, Z_ID id, int kennung);
    // The entries that every manufacturer has and nobody can delete, as far as they are missing.
    bool CreateFarbneutraleAusfTabellen(Z_ID hersteller, Z_ID palette);
    // With the profile variants of the entry. True also for a colour-neutral entry, which stays.
    bool Delete(Z_ID id);

    void CheckReferenzen(const Z_Sarvel_AusfTabelle &eintrag, ReferenzReport &report) const {
        SearchEintraege(GetWorkSpace(), eintrag, &Z_Sarvel_AusfTabelle::ausfzusatzprofil, report);
    }
};
