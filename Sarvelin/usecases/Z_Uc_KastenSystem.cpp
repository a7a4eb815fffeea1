#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"

#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"

QString Z_Uc_KastenSystem::GetPanzerSystemKurzbez(Z_ID panzersystem) const {
    return KurzbezOf(UseCase<Z_Uc_PanzerSystem>()->Load(panzersystem));
}

QString Z_Uc_KastenSystem::GetPanzerBezeichnung(Z_ID panzersystem, const QString &panzer) const {
    QString bezeichnung;
    // A box that names a damaged system must be able to do without it.
    ZLeaveOutDamaged([&] { bezeichnung = UseCase<Z_Uc_PanzerSystem>()->GetPanzerBezeichnung(panzersystem, panzer); });
    return bezeichnung;
}
