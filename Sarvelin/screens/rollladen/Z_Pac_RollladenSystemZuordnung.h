// The dialog that assigns a box, curtain or operation system to the edited roller-shutter system.
#pragma once

#include "Sarvelin/screens/Elements.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

// One dialog serves all kinds of systems: the kind is given to the view when it is created and
// never changes. The view edits the entry itself through a reference, and on OK the controller has
// the model accept it for that kind.
class Z_Pac_View_RollladenSystemZuordnung : public EditView<Z_Pac_Model_Rollladensystem, Z_SystemZuordnung> {
public:
    Z_Pac_View_RollladenSystemZuordnung(Model &model, EntryCursor<Z_SystemZuordnungListe> &cursor, Zuordnungsart systeme);
    Z_SystemZuordnung &GetObject() override { return zuordnung_; }
    void InitWidgets() override;
    void RegisterEvents() override;
    void ModelToView() override;

    // Public because the controller needs the kind for validating and for accepting.
    const Zuordnungsart art;

private:
    void ShowSystem(Z_ID system);

    Z_SystemZuordnung &zuordnung_;
};

class Z_Pac_Ctrl_RollladenSystemZuordnung : public ScreenCtrl<Z_Uc_RollladenSystem, Z_Pac_View_RollladenSystemZuordnung> {
public:
    using ScreenCtrl::ScreenCtrl;
    bool ValidateData() override;
    bool OnOK() override { return GetModel().AcceptZuordnung(GetView().art); }
};

class Z_Pac_RollladenSystemZuordnung : public ScreenPac<Z_Pac_Ctrl_RollladenSystemZuordnung> {
    using ScreenPac::ScreenPac;
};
