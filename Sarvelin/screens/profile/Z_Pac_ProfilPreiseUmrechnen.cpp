/*
 * Asks for one factor and has the model multiply prices by it. ShowPreiseUmrechnen packs the
 * record ids of the chosen profiles into an Umrechnung, the view shows their number and edits the
 * factor in place, and the controller checks the factor before the model converts.
 */
#include "Sarvelin/screens/profile/Z_Pac_ProfilPreiseUmrechnen.h"

#include "Sarvelin/frame/ZSarvelin_Users.h"
#include "Sarvelin/screens/Fields.h"

using namespace Panels;

namespace {

constexpr int anzahl = 4;

struct Umrechnung {
    Z_Zid_Array profile;
    // Until the user types something else, the factor leaves prices as they are; 1.05 would turn
    // 20.00 into 21.00.
    double faktor = 1.0;
};

const Panel<Umrechnung> panel{"ROLLLADEN_PREIS_UMRECHNEN",
                              {label(anzahl), edit(2, "ROLL_UMRECHNUNGSFAKTOR", &Umrechnung::faktor,
                                                   validator([] { return Validators().CreateNumberValidator(0.01, 999.99); }))}};

class UmrechnenView : public EditView<Z_Pac_Model_Profile, Umrechnung> {
public:
    UmrechnenView(Model &model, Umrechnung &umrechnung)
        : EditView{model, panel, {.window = "DLG_PREISE_UMRECHNEN"}}, umrechnung_{umrechnung} {}
    Umrechnung &GetObject() override { return umrechnung_; }
    void InitWidgets() override {
        GetLabel(anzahl)->SetText(
            EvaluateString(ZGetText("ROLL_PREISE_VON_PROFILEN"), QString::number(umrechnung_.profile.size())));
    }

private:
    // Not a copy, so the Umrechnung must outlive the view.
    Umrechnung &umrechnung_;
};

class UmrechnenCtrl : public ScreenCtrl<Z_Uc_Profile, UmrechnenView> {
public:
    using ScreenCtrl::ScreenCtrl;
    // Prices multiplied by zero could not be brought back by any later factor.
    bool ValidateData() override { return GetView().GetObject().faktor != 0 || Refuse(u"DORVA_MSG_UMRECHNUNGSFAKTOR_NULL"_s); }
    bool OnOK() override {
        const auto &[profile, faktor] = GetView().GetObject();
        // A failure is passed on as false, so the message of completion appears only after a
        // conversion that worked.
        if (!GetModel().ConvertPreise(profile, faktor)) return false;
        ZNotify(ZGetText(u"FERTIG"_s), u"DORVA_PREISE_UMRECHNEN"_s);
        return true;
    }
};

class Z_Pac_ProfilPreiseUmrechnen : public ScreenPac<UmrechnenCtrl> {
    using ScreenPac::ScreenPac;
};

} // namespace

void ShowPreiseUmrechnen(Z_Pac_Basis &list, const Z_ListItemList &profile) {
    ShowDialog<Z_Pac_ProfilPreiseUmrechnen>(u"DORVA_PREISE_UMRECHNEN"_s, &list, Umrechnung{profile.GetZids()});
}
