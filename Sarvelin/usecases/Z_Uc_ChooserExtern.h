// The chooser that other modules open. All its screens, and every request, share the one model.
#pragma once

#include "Sarvelin/usecases/Z_Pac_Model_ChooserExtern.h"

#include "host/module/Z_UcServer.h"

class Z_Uc_ChooserExtern : public Z_Uc_Basis {
public:
    explicit Z_Uc_ChooserExtern(IWorkSpace *workspace) : Z_Uc_Basis{workspace}, model_{workspace} {}

    Z_Pac_Model_ChooserExtern *GetModel() { return &model_; }

private:
    Z_Pac_Model_ChooserExtern model_;
};
