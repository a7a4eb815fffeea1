/*
 * Resolves what a roller-shutter system refers to, between ids and the texts that a screen shows.
 * Profiles and wooden slats are loaded straight from the workspace. For the assigned systems
 * WithSystem picks one of three use cases by the kind of assignment and hands it to a generic
 * lambda, so that the same code serves all three.
 */
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

namespace {

// Calls with the use case of the systems that a kind of assignment names.
template <class Action> auto WithSystem(Zuordnungsart art, Action action) {
    // Values without a case of their own end up with Z_Uc_BedienSystem. The return type is
    // deduced, so the action must return the same type for all three use cases.
    switch (art) {
    case KastenSysteme: return action(*UseCase<Z_Uc_KastenSystem>());
    case PanzerSysteme: return action(*UseCase<Z_Uc_PanzerSystem>());
    default: return action(*UseCase<Z_Uc_BedienSystem>());
    }
}

} // namespace

QString Z_Uc_RollladenSystem::GetProfilKurzbez(Z_ID id) const {
    return KurzbezOf(GetWorkSpace().LoadObject<Z_Sarvel_ProfileAllg>(id));
}

Z_ID Z_Uc_RollladenSystem::GetRollladenleisteHolzID(const QString &kurzbez) const {
    return IdOf(GetWorkSpace().LoadObject(OfKurzbez<Z_Sarvel_RollladenleistenHolz>(kurzbez)));
}

QString Z_Uc_RollladenSystem::GetRollladenleisteHolzKurzbez(Z_ID id) const {
    return KurzbezOf(GetWorkSpace().LoadObject<Z_Sarvel_RollladenleistenHolz>(id));
}

bool Z_Uc_RollladenSystem::GetSystemTexte(Zuordnungsart art, Z_ID id, QString &kurzbez, QString &bezeichnung) const {
    return WithSystem(art, [&](const auto &systeme) {
        const auto system = systeme.Load(id);
        if (!system) return false;
        kurzbez = system->GetKurzbez();
        bezeichnung = system->GetBezeichnung();
        return true;
    });
}

void Z_Uc_RollladenSystem::FillSystemItems(Zuordnungsart art, int materialbezug, Z_ID hersteller, const QString &profilgruppe,
                                           Z_ListItemList &rows) const {
    WithSystem(art, [&](const auto &systeme) {
        FillKurzbezItems(rows, systeme.LoadListe(materialbezug, hersteller, profilgruppe));
        // A material with profile groups gets a second pass, with the Rollladen systems of the
        // same manufacturer and an empty profile group.
        if (HasProfilgruppe(materialbezug)) FillKurzbezItems(rows, systeme.LoadListe(Rollladen, hersteller, {}));
    });
}
