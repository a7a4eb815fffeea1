// Takes connections and assigned systems of one roller-shutter system over into others. Connections replace those of the
// target, assignments come to its own. All targets are stored, or none.
#pragma once

#include "host/data/IWorkSpace.h"
#include "host/jobs/Z_JobResult.h"
#include "host/jobs/Z_WorkerThread.h"

#include <array>
#include <optional>
#include <set>

class Z_Sarvel_RollladenSystem;

struct SystemDatenAuswahl {
    enum { AnschluesseOben, AnschluesseUnten, Kastensysteme, Panzersysteme, Bediensysteme, Anzahl };
    // Of the source's elements. Without them all are taken, with an empty set none.
    using Nummern = std::optional<std::set<int>>;
    struct Gruppe {
        bool chosen = false;
        Nummern nummern;
    };

    Z_ID source;
    std::array<Gruppe, Anzahl> gruppen;
};

class Z_WorkerThread_RollladenSysDatenUebernehmen : public Z_WorkerThread {
public:
    Z_WorkerThread_RollladenSysDatenUebernehmen(IWorkSpace &workspace, Z_Zid_Array targets, const SystemDatenAuswahl &auswahl)
        : workspace_{workspace}, targets_{std::move(targets)}, auswahl_{auswahl} {}

private:
    bool DoWork() override;
    // Stores the target unless it has all already, or its profiles come from elsewhere: a line says which.
    bool Take(const Z_Sarvel_RollladenSystem &source, Z_Sarvel_RollladenSystem &target, Z_JobResult &result) const;
    void Copy(const Z_Sarvel_RollladenSystem &source, Z_Sarvel_RollladenSystem &target) const;

    IWorkSpace &workspace_;
    const Z_Zid_Array targets_;
    const SystemDatenAuswahl auswahl_;
};
