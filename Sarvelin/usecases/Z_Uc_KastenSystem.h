// Box systems, and what their boxes refer to.
#pragma once

#include "Sarvelin/usecases/SystemUseCase.h"
#include "Sarvelin/usecases/Z_Pac_Model_Kastensystem.h"

class Z_Uc_KastenSystem : public SystemUseCase<Z_Uc_KastenSystem, Z_Sarvel_KastenSystem, Z_Pac_Model_Kastensystem> {
public:
    using SystemUseCase::SystemUseCase;
    static constexpr Referenztexte referenztexte{"ROLL_KASTENSYSTEM", "ROLL_KASTENSYSTEM_REFERENZEN"};

    // Empty for a curtain system or a curtain that is gone.
    QString GetPanzerSystemKurzbez(Z_ID panzersystem) const;
    QString GetPanzerBezeichnung(Z_ID panzersystem, const QString &panzer) const;
};
