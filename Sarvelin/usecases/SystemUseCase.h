// What the use cases of box, curtain and operation systems have in common beyond the frame: roller-shutter systems
// assign them, and their profiles come from this module or from a sibling profile module.
#pragma once

#include "Sarvelin/usecases/EntityUseCase.h"
#include "Sarvelin/usecases/Profildaten.h"

#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"

// Where the profiles of a system come from.
enum Materialbezug { Rollladen = 0, Aluminium = 1, Kunststoff = 2 };
// Only the sibling modules' profiles are grouped.
constexpr bool HasProfilgruppe(int materialbezug) { return materialbezug == Aluminium || materialbezug == Kunststoff; }

template <class Derived, class T, class Model> class SystemUseCase : public EntityUseCase<Derived, T, Model> {
    using Base = EntityUseCase<Derived, T, Model>;

public:
    using Base::Base;
    using Base::LoadListe;

    // The systems that go with a material reference and its profile group.
    std::unique_ptr<typename T::Liste> LoadListe(int materialbezug, Z_ID hersteller, const QString &profilgruppe) const {
        T key = OfHersteller<T>(hersteller);
        key.SetMaterialbezug(materialbezug);
        if (HasProfilgruppe(materialbezug)) key.SetProfilgruppe(profilgruppe);
        return LoadListe(key);
    }

    Profildaten GetProfilDaten(Z_ID id) const { return LoadProfildaten(this->GetWorkSpace(), id); }

    void CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const {
        report.Search(this->GetWorkSpace(), OfHersteller<Z_Sarvel_RollladenSystem>(hersteller), "ROLL_ROLLLADENSYSTEM");
    }
};
