// Workplaces, for the labour times of a profile. The client-data module keeps them.
#pragma once

#include "host/base/Z_ListItem.h"
#include "host/module/Z_Model_Basis.h"
#include "host/module/Z_UcServer.h"

class Z_Uc_Arbeitsplatz : public Z_Uc_Basis {
public:
    using Z_Uc_Basis::Z_Uc_Basis;

    Z_Model_Basis *GetModel() { return &model_; }

    // Number and name of each, as the neighbour orders them; none when it does not answer.
    static void FillArbeitsplatzItems(Z_ListItemList &rows);

private:
    Z_Model_Basis model_;
};
