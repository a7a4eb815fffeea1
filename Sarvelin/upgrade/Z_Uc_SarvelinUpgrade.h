// The steps that bring the module's tables and data from older versions up to date.
#pragma once

#include "Sarvelin/frame/Constants.h"
#include "host/upgrade/Z_Uc_UpgradeBasis.h"

class Z_Uc_SarvelinUpgrade : public Z_Uc_UpgradeBasis {
public:
    explicit Z_Uc_SarvelinUpgrade(IWorkSpace *workspace) : Z_Uc_UpgradeBasis{workspace, GetModuleKey()} {}

private:
    StepList CreateStructureUpgradeStepList() override;
    StepList CreateDataUpgradeStepList() override;

    bool MoveHersteller();
};
