// Operation systems.
#pragma once

#include "Sarvelin/usecases/SystemUseCase.h"
#include "Sarvelin/usecases/Z_Pac_Model_Bediensystem.h"

class Z_Uc_BedienSystem : public SystemUseCase<Z_Uc_BedienSystem, Z_Sarvel_BedienSystem, Z_Pac_Model_Bediensystem> {
public:
    using SystemUseCase::SystemUseCase;
    static constexpr Referenztexte referenztexte{"ROLL_BEDIENSYSTEM", "ROLL_BEDIENSYSTEM_REFERENZEN"};

    auto GetBedienSystem(const auto &...key) const { return Load(key...); }
    auto GetBedienSystemListe(const auto &...key) const { return LoadListe(key...); }
    auto GetBedienSystemListeSorted(Z_ID hersteller) const { return LoadListeSorted(hersteller); }
    bool CreateBedienSystem(const Z_Sarvel_BedienSystem &pattern, Z_ID &id) { return Create(pattern, id); }
    bool UpdateBedienSystem(const Z_Sarvel_BedienSystem &system) { return Update(system); }
    bool DeleteBedienSystem(Z_ID id) { return Delete(id); }
};
