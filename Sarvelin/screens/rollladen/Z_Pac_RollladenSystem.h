// The general data of a roller-shutter system: a page of its editor, and a dialog of its own for a new system.
#pragma once

#include "screens/StammdatenCtrl.h"
#include "usecases/Z_Uc_RollladenSystem.h"

class ProfilAuswaehler;

class Z_Pac_View_RollladenSystem : public EditView<Z_Pac_Model_Rollladensystem, Z_Sarvel_RollladenSystem> {
public:
    explicit Z_Pac_View_RollladenSystem(Model &model);
    Z_Sarvel_RollladenSystem &GetObject() override { return GetModel().GetObject(); }
    void RegisterEvents() override;
    void ModelToView() override;

private:
    void ChangeMaterialbezug();
    void ChooseProfilgruppe();
    void ChooseSerie();

    // Guides, connections and assignments go with the material reference and the profile group. Asks before they are lost.
    bool ConfirmReset(const char *questionKey, const char *captionKey) const;
    void Reset(int materialbezug, const QString &profilgruppe);
    // As they are in force, whatever the fields show.
    void ShowMaterialbezug();

    // Of the data that depend on it. The field may have been emptied meanwhile.
    QString profilgruppe_;
};

class Z_Pac_Ctrl_RollladenSystem : public StammdatenCtrl<Z_Uc_RollladenSystem, Z_Pac_View_RollladenSystem> {
public:
    using StammdatenCtrl::StammdatenCtrl;
    bool ValidateData() override;
    bool OnOK() override;
};

class Z_Pac_RollladenSystem : public ScreenPac<Z_Pac_Ctrl_RollladenSystem> {
public:
    using ScreenPac::ScreenPac;
};
