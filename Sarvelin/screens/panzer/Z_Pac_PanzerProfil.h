// The dialog of a profile that a curtain is made of. Its usage and the unit of the profile say what its quantity can be: a
// formula with certain variables, or a whole number.
#pragma once

#include "Sarvelin/screens/Elements.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"

class Z_Pac_View_PanzerProfil : public EditView<Z_Pac_Model_Panzersystem, Z_PanzerProfil> {
public:
    Z_Pac_View_PanzerProfil(Model &model, EntryCursor<Z_PanzerProfilListe> &cursor);
    Z_PanzerProfil &GetObject() override { return profil_; }
    void InitWidgets() override;
    void RegisterEvents() override;
    void ModelToView() override;
    bool ViewToModel() override;

private:
    std::optional<Z_Formel> GetFormelart() const;
    void SetFormelart(const std::optional<Z_Formel> &formelart);
    // The user has chosen another usage or profile.
    void UpdateFormel();
    void EditFormula();

    Z_PanzerProfil &profil_;
    QStringList variables_;
};

class Z_Pac_Ctrl_PanzerProfil : public ElementCtrl<Z_Uc_PanzerSystem, Z_Pac_View_PanzerProfil, Z_PanzerProfilListe> {
public:
    using ElementCtrl::ElementCtrl;
    bool ValidateData() override;
};

class Z_Pac_PanzerProfil : public ScreenPac<Z_Pac_Ctrl_PanzerProfil> {
    using ScreenPac::ScreenPac;
};
