// The dialogs of a top and of a bottom connection of a roller-shutter system.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/screens/rollladen/LeistenView.h"

// A top connection has a view class of its own, which ElementCtrl joins with the use case and the
// list of connections. A bottom connection needs no such class and is set up through the
// constructor of its ElementDialog.
class Z_Pac_View_RollladenAnschlussOben : public LeistenView<Z_AnschlussOben> {
public:
    Z_Pac_View_RollladenAnschlussOben(Model &model, EntryCursor<Z_AnschlussObenListe> &cursor);
    Z_AnschlussOben &GetObject() override { return anschluss_; }

private:
    bool KeepsLeisten() const override;

    // A reference and not a copy, so the object must outlive the view.
    Z_AnschlussOben &anschluss_;
};

using Z_Pac_Ctrl_RollladenAnschlussOben =
    ElementCtrl<Z_Uc_RollladenSystem, Z_Pac_View_RollladenAnschlussOben, Z_AnschlussObenListe>;

class Z_Pac_RollladenAnschlussOben : public ScreenPac<Z_Pac_Ctrl_RollladenAnschlussOben> {
    using ScreenPac::ScreenPac;
};

class Z_Pac_RollladenAnschlussUnten : public ElementDialog<Z_Uc_RollladenSystem, Z_AnschlussUntenListe> {
public:
    Z_Pac_RollladenAnschlussUnten(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor);
};
