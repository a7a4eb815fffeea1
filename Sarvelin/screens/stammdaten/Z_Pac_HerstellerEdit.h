// The dialog of a manufacturer. The short name of an existing one stays.
#pragma once

#include "Sarvelin/screens/Fields.h"
#include "Sarvelin/screens/StammdatenCtrl.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

// Edits the short name and description of a manufacturer. A valid id marks one that exists
// already: the view then locks the short name, and the controller skips the validation. Both must
// use the same test, or a locked name could be refused.
class Z_Pac_View_HerstellerEdit : public EditView<Z_Pac_Model_Sarvelin, Z_Sarvell_Hersteller> {
public:
    explicit Z_Pac_View_HerstellerEdit(Model &model)
        : EditView{model, panel, {.section = "SARVEL", .window = "HERSTELLER_EDIT"}} {}
    Z_Sarvell_Hersteller &GetObject() override { return GetModel().GetObject(); }
    void ModelToView() override {
        EditView::ModelToView();
        // The 3 is the id of the short name in the panel below. A new manufacturer has no valid id
        // yet, so its name can be entered.
        if (GetObject().GetZid().IsValid()) GetEdit(3)->SetReadOnly(true);
    }

private:
    // One table is shared by all instances of the view.
    static inline const Panel<Z_Sarvell_Hersteller> panel{
        "ROLLLADEN_HERSTELLER_EDIT",
        {Panels::edit(3, "ROLL_KURZBEZEICHNUNG", &Z_Sarvell_Hersteller::kurzbez, Panels::key(20)),
         Panels::edit(4, "ROLL_BEZEICHNUNG", &Z_Sarvell_Hersteller::bezeichnung, Panels::freeText)}};
};

class Z_Pac_Ctrl_HerstellerEdit : public StammdatenCtrl<Z_Uc_Sarvelin, Z_Pac_View_HerstellerEdit> {
public:
    using StammdatenCtrl::StammdatenCtrl;
    // Nobody can mend the short name of an existing one here.
    bool ValidateData() override { return GetModel().GetObject().GetZid().IsValid() || StammdatenCtrl::ValidateData(); }
};

class Z_Pac_HerstellerEdit : public ScreenPac<Z_Pac_Ctrl_HerstellerEdit> {
    using ScreenPac::ScreenPac;
};
