// The guides of a roller-shutter system: the page with the rails of its three areas.
#pragma once

#include "Sarvelin/screens/rollladen/LeistenView.h"

class Z_Pac_View_RollladenFuehrungsDaten : public LeistenView<Z_FuehrungsDaten> {
public:
    explicit Z_Pac_View_RollladenFuehrungsDaten(Model &model);
    Z_FuehrungsDaten &GetObject() override { return GetModel().GetObject().GetFuehrungsDaten(); }
    void Update(const IMvcMsg &message) override;
};

class Z_Pac_Ctrl_RollladenFuehrungsDaten : public ScreenCtrl<Z_Uc_RollladenSystem, Z_Pac_View_RollladenFuehrungsDaten> {
public:
    using ScreenCtrl::ScreenCtrl;
    bool ValidateData() override { return GetModel().CheckFuehrungsleisten(); }
};

class Z_Pac_RollladenFuehrungsDaten : public ScreenPac<Z_Pac_Ctrl_RollladenFuehrungsDaten> {
    using ScreenPac::ScreenPac;
};
