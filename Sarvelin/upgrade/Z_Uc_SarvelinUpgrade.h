// The steps that bring the module's tables and data from older versions up to date.
#pragma once

#include "host/upgrade/Z_Uc_UpgradeBasis.h"

class Z_Uc_SarvelinUpgrade : public Z_Uc_UpgradeBasis {
public:
    explicit Z_Uc_SarvelinUpgrade(IWorkSpace *workspace);

private:
    StepList CreateStructureUpgradeStepList() override;
    StepList CreateDataUpgradeStepList() override;

    bool MoveHersteller();
};
