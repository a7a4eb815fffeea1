// The steps that bring the module's tables and data from older versions up to date.
#pragma once

#include "host/data/Z_DataContainer.h"
#include "host/upgrade/Z_Uc_UpgradeBasis.h"

class Z_Uc_SarvelinUpgrade : public Z_Uc_UpgradeBasis {
public:
    explicit Z_Uc_SarvelinUpgrade(IWorkSpace *workspace);

private:
    StepList CreateStructureUpgradeStepList() override;
    StepList CreateDataUpgradeStepList() override;

    // Version 2 of a table has one column more.
    bool AddColumn(const Z_DataContainerDef &def, const QString &column);
    bool MoveHersteller();
};
