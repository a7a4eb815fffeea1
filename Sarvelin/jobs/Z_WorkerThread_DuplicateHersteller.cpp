/*
 * Copies one manufacturer together with the records in ten tables that name it, within one
 * transaction. DoWork first loads everything, then gives each loaded record a new id in one map
 * from old to new, and last rewrites the references through that map and inserts. The map links
 * these passes and must be complete before the first insert. A failure at any point returns before
 * Commit.
 */
#include "Sarvelin/jobs/Z_WorkerThread_DuplicateHersteller.h"

#include "Sarvelin/model/References.h"
#include "Sarvelin/model/Tabellen.h"
#include "Sarvelin/usecases/UpdateLoaded.h"
#include "host/base/Z_Error.h"
#include "host/base/Z_Resource.h"

#include <unordered_map>

bool Z_WorkerThread_DuplicateHersteller::DoWork() {
    Z_Transaction transaction{workspace_};
    // No transaction, a failed owner check and a source that is gone all end in the same null
    // pointer, so one test covers them before anything is written.
    const auto hersteller =
        transaction && CheckOwner(workspace_, source_) ? workspace_.LoadObject<Z_Sarvell_Hersteller>(source_) : nullptr;
    if (!hersteller) return false;

    const auto load = [&](const char *titelKey, auto key) {
        key.SetHersteller(source_);
        return std::pair{titelKey, workspace_.LoadObjects(key)};
    };
    const std::tuple tabellen{load("ROLL_DUPLICATE_HERSTELLER_RABATTGRUPPEN", Z_Sarvel_Rabattgruppe{}),
                              load("ROLL_DUPLICATE_HERSTELLER_AUSFGRUPPEN", Z_Sarvel_AusfGruppe{}),
                              load("ROLL_DUPLICATE_HERSTELLER_AUSFPALETTEN", Z_Sarvel_AusfPalette{}),
                              load("ROLL_DUPLICATE_HERSTELLER_AUSFTABELLEN", Z_Sarvel_AusfTabelle{}),
                              load("ROLL_DUPLICATE_HERSTELLER_PROFILE", Z_Sarvel_ProfileAllg{}),
                              load("ROLL_DUPLICATE_HERSTELLER_PROFILAUSFUEHRUNGEN", Z_Sarvel_ProfileAusfuehrung{}),
                              load("ROLL_DUPLICATE_HERSTELLER_BEDIENSYSTEME", Z_Sarvel_BedienSystem{}),
                              load("ROLL_DUPLICATE_HERSTELLER_KASTENSYSTEME", Z_Sarvel_KastenSystem{}),
                              load("ROLL_DUPLICATE_HERSTELLER_PANZERSYSTEME", Z_Sarvel_PanzerSystem{}),
                              load("ROLL_DUPLICATE_HERSTELLER_ROLLLADENSYSTEME", Z_Sarvel_RollladenSystem{})};

    // All copies have their ids before the first is stored, since records refer to each other in every direction. What
    // belongs to others, as wooden slats do, is none of them.
    std::unordered_map<Z_ID, Z_ID> copies{{source_, copy_}};
    const auto addCopies = [&](const auto &tabelle) {
        for (const auto &objekt : *tabelle.second) copies.emplace(objekt.GetZid(), Z_ZidFactory::GetNewZid());
    };
    std::apply([&](const auto &...tabelle) { (addCopies(tabelle), ...); }, tabellen);
    // The map starts with the manufacturer itself, so a reference to source_ becomes copy_ by the
    // same lookup. An id that the map lacks stays, and copy and original then name the same
    // record.
    const ReferenceVisitor takeCopy = [&](const Reference &reference) {
        if (const auto copy = copies.find(reference.id); copy != copies.end()) reference.id = copy->second;
    };

    IErrorHandler &log = ZGetActiveErrorHandler();
    int schritt = 0;
    const auto insertCopies = [&](const auto &tabelle) {
        log.AddHeadline(ZGetText(tabelle.first));
        for (auto &objekt : *tabelle.second) {
            ForEachReference(objekt, takeCopy);
            // Looks up by the old id, which the object still has here; addCopies went over the
            // same lists, so at() finds it.
            objekt.SetZid(copies.at(objekt.GetZid()));
            if (!workspace_.Insert(objekt)) return false;
            if constexpr (requires { objekt.GetKurzbez(); }) log.AddInfo(objekt.GetKurzbez());
            else if constexpr (requires { objekt.GetAusfNr(); }) log.AddInfo(objekt.GetAusfNr());
        }
        // Progress counts tables, not records, so an empty table is a step too.
        ReportProgress({}, ++schritt, int(std::tuple_size_v<decltype(tabellen)>));
        return true;
    };
    hersteller->SetZid(copy_);
    hersteller->SetKurzbez(kurzbez_);
    hersteller->SetBezeichnung(bezeichnung_);
    // The fold stops at the first insert that fails, and Commit is then not reached.
    return workspace_.Insert(*hersteller) &&
           std::apply([&](const auto &...tabelle) { return (insertCopies(tabelle) && ...); }, tabellen) && transaction.Commit();
}
