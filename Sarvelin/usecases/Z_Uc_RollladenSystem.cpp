#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

#include "Sarvelin/usecases/SystemUseCase.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"

namespace {

// Calls with the table that a kind of assignment names.
template <class Action> auto WithSystem(Zuordnungsart art, Action action) {
    switch (art) {
    case KastenSysteme: return action.template operator()<Z_Sarvel_KastenSystem>();
    case PanzerSysteme: return action.template operator()<Z_Sarvel_PanzerSystem>();
    default: return action.template operator()<Z_Sarvel_BedienSystem>();
    }
}

} // namespace

Z_ID Z_Uc_RollladenSystem::GetProfilID(const QString &kurzbez, int profilart) const {
    return IdOf(GetWorkSpace().LoadObject(Z_Uc_Profile::Key(kurzbez, profilart, GetModel()->GetHersteller())));
}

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
    return WithSystem(art, [&]<class T>() {
        const auto system = GetWorkSpace().LoadObject<T>(id);
        if (!system) return false;
        kurzbez = system->GetKurzbez();
        bezeichnung = system->GetBezeichnung();
        return true;
    });
}

void Z_Uc_RollladenSystem::FillSystemItems(Zuordnungsart art, int materialbezug, Z_ID hersteller, const QString &profilgruppe,
                                           Z_ListItemList &rows) const {
    WithSystem(art, [&]<class T>() {
        auto key = OfHersteller<T>(hersteller);
        key.SetMaterialbezug(materialbezug);
        if (HasProfilgruppe(materialbezug)) {
            auto grouped = key;
            grouped.SetProfilgruppe(profilgruppe);
            FillKurzbezItems(rows, GetWorkSpace().LoadObjects(grouped));
            key.SetMaterialbezug(Rollladen);
        }
        FillKurzbezItems(rows, GetWorkSpace().LoadObjects(key));
    });
}
