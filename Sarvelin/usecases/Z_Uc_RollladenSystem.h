// Roller-shutter systems, and what they refer to. Nothing refers to them, so they can always be deleted.
#pragma once

#include "Sarvelin/usecases/EntityUseCase.h"
#include "Sarvelin/usecases/Z_Pac_Model_Rollladensystem.h"

class Z_Uc_RollladenSystem : public EntityUseCase<Z_Uc_RollladenSystem, Z_Sarvel_RollladenSystem, Z_Pac_Model_Rollladensystem> {
public:
    using EntityUseCase::EntityUseCase;

    // The empty text and the empty id when there is none.
    QString GetProfilKurzbez(Z_ID id) const;
    // Wooden slats belong to no manufacturer.
    Z_ID GetRollladenleisteHolzID(const QString &kurzbez) const;
    QString GetRollladenleisteHolzKurzbez(Z_ID id) const;

    // False, and the texts untouched, for a system that is gone.
    bool GetSystemTexte(Zuordnungsart art, Z_ID id, QString &kurzbez, QString &bezeichnung) const;
    // The systems that may be assigned: those of the material and its profile group, then those of this module.
    void FillSystemItems(Zuordnungsart art, int materialbezug, Z_ID hersteller, const QString &profilgruppe,
                         Z_ListItemList &rows) const;
};
