#include "Z_Uc_PanzerSystem.h"

#include "model/Z_Sarvel_KastenSystem.h"

QString Z_Uc_PanzerSystem::GetPanzerBezeichnung(Z_ID panzersystem, const QString &panzer) const {
    const auto system = Load(panzersystem);
    if (!system) return {};
    for (const Z_Panzer &other : system->GetPanzerListe())
        if (other.kurzbez == panzer) return other.bezeichnung;
    return {};
}

void Z_Uc_PanzerSystem::CheckReferenzen(const Z_Sarvel_PanzerSystem &system, ReferenzReport &report) const {
    SystemUseCase::CheckReferenzen(system, report);
    Z_Sarvel_KastenSystem owners;
    owners.SetHersteller(system.GetHersteller());
    report.Search(GetWorkSpace(), owners, system.GetZid(), "ROLL_KASTENSYSTEM");
}
