// The dialog that takes variant data over from another manufacturer. Its OK runs the job.
#pragma once

#include "Sarvelin/jobs/Z_WorkerThread_HerstellerAusfDatenUebernehmen.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/screen/Screen.h"

class Z_Pac_View_Hersteller_AusfDatenUebernehmen : public EditView<Z_Pac_Model_Sarvelin, AusfDatenAuswahl> {
public:
    Z_Pac_View_Hersteller_AusfDatenUebernehmen(Model &model, Z_ID hersteller);
    AusfDatenAuswahl &GetObject() override { return auswahl_; }
    void RegisterEvents() override;
    void ModelToView() override;

    const Z_ID target;

private:
    // The entries of variant tables come with their groups and palettes.
    void LockGruppen();

    AusfDatenAuswahl auswahl_;
};

class Z_Pac_Ctrl_Hersteller_AusfDatenUebernehmen : public ScreenCtrl<Z_Uc_Sarvelin, Z_Pac_View_Hersteller_AusfDatenUebernehmen> {
public:
    using ScreenCtrl::ScreenCtrl;
    bool ValidateData() override;
    bool OnOK() override;
};

class Z_Pac_Hersteller_AusfDatenUebernehmen : public ScreenPac<Z_Pac_Ctrl_Hersteller_AusfDatenUebernehmen> {
    using ScreenPac::ScreenPac;
};
