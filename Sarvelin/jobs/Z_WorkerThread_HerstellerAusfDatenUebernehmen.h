// Takes variant groups, variant palettes and entries of the variant tables over from another manufacturer. All that was chosen
// is taken over, or nothing.
#pragma once

#include "host/data/IWorkSpace.h"
#include "host/jobs/Z_JobResult.h"
#include "host/jobs/Z_WorkerThread.h"

#include <array>
#include <unordered_map>

class Z_Sarvel_AusfTabelle;

struct AusfDatenAuswahl {
    Z_ID source;
    bool gruppen = false, paletten = false;
    // By their kinds.
    std::array<bool, 5> tabellen{};
    // Also what the target has already, by short name or variant number.
    bool ueberschreiben = false;
};

class Z_WorkerThread_HerstellerAusfDatenUebernehmen : public Z_WorkerThread {
public:
    Z_WorkerThread_HerstellerAusfDatenUebernehmen(IWorkSpace &workspace, Z_ID target, const AusfDatenAuswahl &auswahl)
        : workspace_{workspace}, target_{target}, auswahl_{auswahl} {}

private:
    bool DoWork() override;
    template <class T> bool Take(const T &object, bool chosen);
    // So that the entry names only what is the target's; own is the one that it replaces there, if any.
    void TakeReferenzen(Z_Sarvel_AusfTabelle &eintrag, const Z_Sarvel_AusfTabelle *own) const;

    IWorkSpace &workspace_;
    const Z_ID target_;
    const AusfDatenAuswahl auswahl_;
    Z_JobResult result_;
    // What the target has for the source's records.
    std::unordered_map<Z_ID, Z_ID> counterparts_;
};
