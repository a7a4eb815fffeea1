/*
 * Carries connections and assigned systems from one roller-shutter system into a list of targets,
 * within one transaction. DoWork loads the source once and hands each target to Take, which checks
 * that the profiles suit, lets Copy change the loaded object and stores it only if it differs.
 * Copy treats the two kinds of list differently: Replace swaps connections, Add appends
 * assignments. Targets that do not suit are left out and the job goes on, while a failed update
 * ends it before Commit.
 */
#include "Sarvelin/jobs/Z_WorkerThread_RollladenSysDatenUebernehmen.h"

#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/usecases/SystemUseCase.h"
#include "host/base/Z_Error.h"
#include "host/base/Z_Resource.h"

namespace {

// Both have their profiles from the same place.
bool Suits(const Z_Sarvel_RollladenSystem &source, const Z_Sarvel_RollladenSystem &target) {
    // Equal references are not enough: beyond Rollladen, the kind must have a profile group and
    // both systems the same one. Other kinds do not suit, even if equal.
    const int materialbezug = source.GetMaterialbezug();
    return target.GetMaterialbezug() == materialbezug &&
           (materialbezug == Rollladen ||
            (HasProfilgruppe(materialbezug) && target.GetProfilgruppe() == source.GetProfilgruppe()));
}

// The chosen elements of the source.
template <class Liste> Liste GetChosen(const Liste &liste, const SystemDatenAuswahl::Gruppe &gruppe) {
    Liste chosen;
    if (gruppe.chosen) chosen = liste;
    // From elements 0, 1 and 2, the set {0, 2} leaves 0 and 2. If the group is not chosen, the
    // list is empty already and the set has no effect.
    if (gruppe.nummern) chosen.RemoveIf([&](const auto &element) { return !gruppe.nummern->contains(element.nummer); });
    return chosen;
}

template <class Liste> void Replace(Liste &target, Liste chosen) {
    // An empty choice leaves the target's connections alone, so this cannot be used to clear them.
    if (!chosen.IsEmpty()) target = std::move(chosen);
}

// What is assigned already stays as it is, and so does the standard among the systems.
void Add(Z_SystemZuordnungListe &target, const Z_SystemZuordnungListe &chosen) {
    for (Z_SystemZuordnung zuordnung : chosen) {
        bool isThere = false;
        // The new number is one above the highest in the target: with 0, 1 and 4 there it becomes
        // 5, in an empty list 0. As the target grows with each addition, the next one gets 6.
        zuordnung.nummer = 0;
        for (const Z_SystemZuordnung &own : target) {
            isThere = isThere || own.system == zuordnung.system;
            zuordnung.nummer = std::max(zuordnung.nummer, own.nummer + 1);
            // If no system in the target is the standard yet, the first added one that has the
            // mark keeps it, and later ones lose it.
            if (own.standard == 1) zuordnung.standard = 0;
        }
        if (!isThere) *target.AddNew() = zuordnung;
    }
}

} // namespace

bool Z_WorkerThread_RollladenSysDatenUebernehmen::DoWork() {
    IErrorHandler &log = ZGetActiveErrorHandler();
    const auto fail = [&](const char *textKey) { return log.AddError(ZGetText(textKey)), false; };
    Z_Transaction transaction{workspace_};
    if (!transaction) return false;
    const auto source = workspace_.LoadObject<Z_Sarvel_RollladenSystem>(auswahl_.source);
    if (!source) return fail("ROLL_MSG_NICHT_MEHR_DA");

    log.AddHeadline(ZGetText("ZST_DATENUEBERNEHMEN"));
    log.AddInfo(ZGetText("ZST_VONSYSTEM") + u": "_s + source->GetKurzbez());
    log.AddInfo({});
    Z_JobResult result;
    int step = 0;
    for (const Z_ID id : targets_) {
        const auto target = workspace_.LoadObject<Z_Sarvel_RollladenSystem>(id);
        // A target that is gone is passed over but still counts as a step.
        if (target && !Take(*source, *target, result)) return false;
        ReportProgress(KurzbezOf(target), ++step, int(targets_.size()));
    }
    log.AddInfo({});
    result.Report();
    log.AddInfo(ZGetText("ZST_DATENBANKCOMMIT"));
    return transaction.Commit() || fail("ZDI32_COMMIT_ERROR");
}

bool Z_WorkerThread_RollladenSysDatenUebernehmen::Take(const Z_Sarvel_RollladenSystem &source, Z_Sarvel_RollladenSystem &target,
                                                       Z_JobResult &result) const {
    const auto tell = [&](const char *textKey) {
        ZGetActiveErrorHandler().AddInfo(target.GetKurzbez() + u": "_s + ZGetText(textKey));
        return true;
    };
    // Copy changes the target in place, so this copy is the only way to see afterwards what is
    // new. If the source is itself a target, it is not copied and counts as unchanged.
    const Z_Sarvel_RollladenSystem before = target;
    if (source.GetZid() != target.GetZid()) {
        if (!Suits(source, target)) return result.AddLeftOut(target.GetKurzbez(), ZGetText("ROLL_MSG_ANDERE_PROFILE")), true;
        Copy(source, target);
    }
    if (target == before) return result.AddUnchanged(), tell("ROLL_MSG_UNVERAENDERT");
    result.AddChanged();
    // Filling an empty list loses nothing; only a list that had connections and now differs is
    // reported as replaced.
    const auto isReplaced = [](const auto &own, const auto &now) { return !own.IsEmpty() && !(own == now); };
    const bool hasLost = isReplaced(before.GetAnschlussObenListe(), target.GetAnschlussObenListe()) ||
                         isReplaced(before.GetAnschlussUntenListe(), target.GetAnschlussUntenListe());
    // tell returns true, so the result is that of Update, and nothing is logged if that fails.
    return workspace_.Update(target) && tell(hasLost ? "ROLL_MSG_ANSCHLUESSE_ERSETZT" : "ROLL_MSG_UEBERNOMMEN");
}

void Z_WorkerThread_RollladenSysDatenUebernehmen::Copy(const Z_Sarvel_RollladenSystem &source,
                                                       Z_Sarvel_RollladenSystem &target) const {
    using Auswahl = SystemDatenAuswahl;
    const auto &gruppen = auswahl_.gruppen;
    Replace(target.GetAnschlussObenListe(), GetChosen(source.GetAnschlussObenListe(), gruppen[Auswahl::AnschluesseOben]));
    Replace(target.GetAnschlussUntenListe(), GetChosen(source.GetAnschlussUntenListe(), gruppen[Auswahl::AnschluesseUnten]));
    Add(target.GetKastenSystemListe(), GetChosen(source.GetKastenSystemListe(), gruppen[Auswahl::Kastensysteme]));
    Add(target.GetPanzerSystemListe(), GetChosen(source.GetPanzerSystemListe(), gruppen[Auswahl::Panzersysteme]));
    Add(target.GetBedienSystemListe(), GetChosen(source.GetBedienSystemListe(), gruppen[Auswahl::Bediensysteme]));
}
