// The dialogs of a top and of a bottom connection of a roller-shutter system.
#pragma once

#include "LeistenView.h"

#include "screens/Elements.h"

class Z_Pac_View_RollladenAnschlussOben : public LeistenView<Z_AnschlussOben> {
public:
    explicit Z_Pac_View_RollladenAnschlussOben(Model &model);
    auto &GetCursor() const { return GetModel().GetAnschluesseOben(); }
    Z_AnschlussOben &GetObject() override { return *GetCursor().GetCurrent(); }

private:
    void OnMaterialbezugChanged() override;
};

class Z_Pac_View_RollladenAnschlussUnten : public EditView<Z_Pac_Model_Rollladensystem, Z_AnschlussUnten> {
public:
    explicit Z_Pac_View_RollladenAnschlussUnten(Model &model);
    auto &GetCursor() const { return GetModel().GetAnschluesseUnten(); }
    Z_AnschlussUnten &GetObject() override { return *GetCursor().GetCurrent(); }
};

using Z_Pac_Ctrl_RollladenAnschlussOben = ElementCtrl<Z_Uc_RollladenSystem, Z_Pac_View_RollladenAnschlussOben>;
using Z_Pac_Ctrl_RollladenAnschlussUnten = ElementCtrl<Z_Uc_RollladenSystem, Z_Pac_View_RollladenAnschlussUnten>;

class Z_Pac_RollladenAnschlussOben : public ScreenPac<Z_Pac_Ctrl_RollladenAnschlussOben> {
public:
    using ScreenPac::ScreenPac;
};

class Z_Pac_RollladenAnschlussUnten : public ScreenPac<Z_Pac_Ctrl_RollladenAnschlussUnten> {
public:
    using ScreenPac::ScreenPac;
};
