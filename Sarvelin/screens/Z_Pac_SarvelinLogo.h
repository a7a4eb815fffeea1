// The picture beside the selection tree while no list is open.
#pragma once

#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/screen/Screen.h"

inline const PanelTable logoPanel{"GDR_LOGO", {Panels::picture(1)}};

class Z_Pac_View_SarvelinLogo : public ScreenView<Z_Pac_Model_Sarvelin> {
public:
    explicit Z_Pac_View_SarvelinLogo(Model &model) : ScreenView{model, logoPanel} {}
    // Sets the same picture on each call and reads nothing from the model. The 1 is the id that
    // logoPanel gives its picture, so the two have to agree.
    void ModelToView() override { GetPictureViewer(1)->SetPictureKey(u"GRD_STARTBILD"_s); }
};

using Z_Pac_Ctrl_SarvelinLogo = ScreenCtrl<Z_Uc_Sarvelin, Z_Pac_View_SarvelinLogo>;

class Z_Pac_SarvelinLogo : public ScreenPac<Z_Pac_Ctrl_SarvelinLogo> {
    using ScreenPac::ScreenPac;
};
