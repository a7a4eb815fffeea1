// What an import of master data does when all files have been read. Dialogs create more than one record: what a new
// manufacturer, entry of a variant table or profile still lacks then is created as they do, for no screen adds it later. And
// variants that a profile no longer takes go when those that it takes now have come.
#pragma once

#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvell_Hersteller.h"
#include "host/jobs/Z_Exchange.h"

#include <QSet>

class ImportRest : public Z_ImportRest {
public:
    // Records that are new; most need nothing else.
    void AddCreated(const IStorable &) {}
    void AddCreated(const Z_Sarvell_Hersteller &hersteller) { hersteller_ << hersteller.GetZid(); }
    void AddCreated(const Z_Sarvel_AusfTabelle &eintrag);
    void AddCreated(const Z_Sarvel_ProfileAllg &profil) { profile_ << profil.GetZid(); }

    // New manufacturers get their palette before entries name it: the file of the palettes may be missing.
    bool CreateFarbneutralePaletten() const;

    // The variants' file has been read, and these stand in it.
    void SetAusfuehrungen(QSet<Z_ID> ausfuehrungen) { ausfuehrungen_ = std::move(ausfuehrungen); }

    // Of several manufacturers in the file: nobody knows whose data are meant.
    QSet<QString> mehrfacheHersteller;
    // Profiles that keep another colour code than the file gives them. Its variants are of entries that they don't take.
    QSet<Z_ID> andersfarbig;
    // Profiles whose variants may be those of another colour code.
    QSet<Z_ID> umgefaerbt;

    bool Finish(Z_JobResult &result) override;

private:
    bool RemoveFremdeAusfuehrungen(Z_ID profil, Z_JobResult &result) const;

    Z_Zid_Array hersteller_, profile_;
    std::vector<Z_Sarvel_AusfTabelle> eintraege_;
    std::optional<QSet<Z_ID>> ausfuehrungen_;
};
