// The chooser for other modules: above, whose entries are listed and a filter; below, the entries. The model of its use case
// holds what the caller wants and, after OK, what the user has chosen.
#pragma once

#include "Sarvelin/usecases/Z_Uc_ChooserExtern.h"
#include "host/screen/Screen.h"

class Z_Pac_View_ChooseExtern_PacBasis : public ScreenView<Z_Pac_Model_ChooserExtern> {
public:
    explicit Z_Pac_View_ChooseExtern_PacBasis(Model &model);
    void InitFocus() override { GetModel().SetChanged(u"CHOEXT3"_s); }
    // The list hands over its rows.
    bool ViewToModel() override {
        GetModel().SetChanged(u"CHOEXT2"_s);
        return true;
    }
};

using Z_Pac_Ctrl_ChooseExtern_PacBasis = ScreenCtrl<Z_Uc_ChooserExtern, Z_Pac_View_ChooseExtern_PacBasis>;

class Z_Pac_ChooseExtern_PacBasis : public ScreenPac<Z_Pac_Ctrl_ChooseExtern_PacBasis> {
    using ScreenPac::ScreenPac;

    void InitSubPacs() override;
};
