// Curtain systems. Roller-shutter systems assign them, and boxes say up to which height their curtains fit.
#pragma once

#include "Sarvelin/usecases/SystemUseCase.h"
#include "Sarvelin/usecases/Z_Pac_Model_Panzersystem.h"

#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"

class Z_Uc_PanzerSystem : public SystemUseCase<Z_Uc_PanzerSystem, Z_Sarvel_PanzerSystem, Z_Pac_Model_Panzersystem> {
public:
    using SystemUseCase::SystemUseCase;
    static constexpr Referenztexte referenztexte{"ROLL_PANZERSYSTEM", "ROLL_PANZERSYSTEM_REFERENZEN"};

    // Of the curtain with this short name; empty when the system or the curtain is gone.
    QString GetPanzerBezeichnung(Z_ID panzersystem, const QString &panzer) const;

    // What storing a system means for the boxes that name its curtains: they follow the renamed ones, and lose their insert
    // heights for those that are gone.
    struct Folgen {
        std::unique_ptr<Z_Sarvel_KastenSystemListe> kastensysteme;
        // Boxes that lose something, with their systems.
        QStringList verluste;
    };
    Folgen GetFolgen(const Z_Sarvel_PanzerSystem &system) const;

    void CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const;
};
