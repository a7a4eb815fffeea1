// Operation systems.
#pragma once

#include "Sarvelin/usecases/SystemUseCase.h"
#include "Sarvelin/usecases/Z_Pac_Model_Bediensystem.h"

// Only the report texts are its own; the rest, such as CheckReferenzen, comes from SystemUseCase
// for these types.
class Z_Uc_BedienSystem : public SystemUseCase<Z_Uc_BedienSystem, Z_Sarvel_BedienSystem, Z_Pac_Model_Bediensystem> {
public:
    using SystemUseCase::SystemUseCase;
    static constexpr Referenztexte referenztexte{"ROLL_BEDIENSYSTEM", "ROLL_BEDIENSYSTEM_REFERENZEN"};
};
