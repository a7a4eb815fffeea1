/*
 * Lists the module's upgrade steps for the base class, each with a name, a version and a function
 * that tells whether it succeeded. The structure steps enter table versions. The data steps take
 * over the predecessor's data, move a manufacturer to another id and call on two other use cases.
 */
#include "Sarvelin/upgrade/Z_Uc_SarvelinUpgrade.h"

#include "Sarvelin/upgrade/Datenpflege.h"

#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvell_Hersteller.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"

Z_Uc_UpgradeBasis::StepList Z_Uc_SarvelinUpgrade::CreateStructureUpgradeStepList() {
    // New columns come with the registration of their table.
    const auto enterVersion = [this](const Z_DataContainerDef &def) {
        // Enters the version that the table's definition has now, whatever number the step itself
        // carries.
        return GetWorkSpace().GetStatementExecutor().SetTableVersion(def.GetTableName(), def.GetVersionNumber());
    };
    return {{"Upgrade_Sarvelin_ToVersion_4603", 4603,
             [=] { return enterVersion(Z_Sarvel_RollladenSystem::GetStaticDataContainerDef()); }},
            {"Upgrade_Sarvelin_ToVersion_5001", 5001,
             [=] { return enterVersion(Z_Sarvel_ProfileAllg::GetStaticDataContainerDef()); }}};
}

Z_Uc_UpgradeBasis::StepList Z_Uc_SarvelinUpgrade::CreateDataUpgradeStepList() {
    const auto releaseLeisten = [] { return UseCase<Z_Uc_RollladenleistenHolz>()->UpgradeRollladenleistenHolz(); };
    // What is there already goes only when a user says so.
    const auto takeOver = [this] { return HoldsData(GetWorkSpace()) || TakeOverLegacyData(GetWorkSpace()); };
    return {{"DataUpgrade_4506", 4506, takeOver},
            {"DataUpgrade_4509", 4752, [this] { return MoveHersteller(); }},
            {"DataUpgrade_4706", 4752, releaseLeisten},
            {"DataUpgrade_4752", 4752, releaseLeisten},
            {"DataUpgrade_5001", 5001, [] { return UseCase<Z_Uc_Profile>()->ResetEinstandMass(); }}};
}

// The manufacturer of the predecessor's data once had another id.
bool Z_Uc_SarvelinUpgrade::MoveHersteller() {
    Z_Transaction transaction{GetWorkSpace()};
    if (!transaction) return false;
    // Two manufacturers stay two.
    if (GetWorkSpace().LoadObject<Z_Sarvell_Hersteller>(Z_Sarvell_Hersteller::standard)) return true;
    for (const Z_DataContainerDef *def : Z_ZSarvelinBoFactory::GetTableDefs()) {
        const bool isOwn = def == &Z_Sarvell_Hersteller::GetStaticDataContainerDef();
        // In the manufacturers' own table the first column is changed, elsewhere the one that
        // refers to them. A table without such a column gives an empty name and is skipped.
        const QString column = isOwn ? def->GetColumns()[0].GetColName() : Z_ZSarvelinBoFactory::GetHerstellerColumn(*def);
        // Both %2 become the same column. A second run finds no 500 left and changes nothing.
        const QString sql = u"UPDATE \"dbo\".\"%1\" SET %2 = 555 WHERE %2 = 500"_s.arg(def->GetTableName(), column);
        // Returning here leaves the transaction without its commit, so that no table is moved
        // without the others.
        if (!column.isEmpty() && !GetWorkSpace().GetStatementExecutor().ExecuteStatement(sql)) return false;
    }
    return transaction.Commit();
}
