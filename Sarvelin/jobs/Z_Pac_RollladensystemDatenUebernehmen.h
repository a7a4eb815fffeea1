// The dialog that takes data of one roller-shutter system over into others: whole groups, or what a dialog of its own lets the
// user tick in them. OK runs the job.
#pragma once

#include "Sarvelin/jobs/Z_WorkerThread_RollladenSysDatenUebernehmen.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "host/screen/Screen.h"

class Z_Pac_View_RollladensystemDatenUebernehmen : public EditView<Z_Pac_Model_Rollladensystem, SystemDatenAuswahl> {
public:
    explicit Z_Pac_View_RollladensystemDatenUebernehmen(Model &model);
    SystemDatenAuswahl &GetObject() override { return auswahl_; }
    void RegisterEvents() override;

    // There is a source, and the group is ticked.
    bool HasDetails(int gruppe) const;
    void SetNummern(int gruppe, const SystemDatenAuswahl::Nummern &nummern);

private:
    SystemDatenAuswahl auswahl_;
};

class Z_Pac_Ctrl_RollladensystemDatenUebernehmen
    : public ScreenCtrl<Z_Uc_RollladenSystem, Z_Pac_View_RollladensystemDatenUebernehmen> {
public:
    Z_Pac_Ctrl_RollladensystemDatenUebernehmen(UseCase &useCase, View &view, Z_Pac_Basis &pac, const Z_Zid_Array &targets);
    bool ValidateData() override;
    bool OnOK() override;

private:
    void ChooseDetails(int gruppe);

    const Z_Zid_Array targets_;
};

class Z_Pac_RollladensystemDatenUebernehmen : public ScreenPac<Z_Pac_Ctrl_RollladensystemDatenUebernehmen> {
    using ScreenPac::ScreenPac;
};
