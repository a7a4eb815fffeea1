#include "Sarvelin/screens/profile/Z_Pac_ProfilPreiseUmrechnen.h"

#include "Sarvelin/frame/ZSarvelin_Users.h"
#include "Sarvelin/screens/Fields.h"
#include "host/module/Z_Settings.h"

using namespace Panels;

namespace {

constexpr int anzahl = 4, fortschritt = 3;

struct Umrechnung {
    Z_Zid_Array profile;
    double faktor = 1.0;
};

const Panel<Umrechnung> panel{"ROLLLADEN_PREIS_UMRECHNEN",
                              {label(anzahl), edit(2, "ROLL_UMRECHNUNGSFAKTOR", &Umrechnung::faktor, validator([] {
                                                       return Validators().CreateNumberValidator(0.01, 999.99);
                                                   })),
                               progress(fortschritt)}};

class UmrechnenView : public EditView<Z_Pac_Model_Profile, Umrechnung> {
public:
    UmrechnenView(Model &model, Umrechnung &umrechnung)
        : EditView{model, panel, {.window = "DLG_PREISE_UMRECHNEN"}}, umrechnung_{umrechnung} {}
    Umrechnung &GetObject() override { return umrechnung_; }
    void InitWidgets() override {
        GetLabel(anzahl)->SetText(
            EvaluateString(ZGetText("ROLL_PREISE_VON_PROFILEN"), QString::number(umrechnung_.profile.size())));
        GetProgressBar(fortschritt)->Show(false);
    }

private:
    Umrechnung &umrechnung_;
};

class UmrechnenCtrl : public ScreenCtrl<Z_Uc_Profile, UmrechnenView> {
public:
    using ScreenCtrl::ScreenCtrl;
    bool ValidateData() override { return GetView().GetObject().faktor != 0 || Refuse(u"DORVA_MSG_UMRECHNUNGSFAKTOR_NULL"_s); }
    bool OnOK() override {
        if (!ZGetVeskUserManager().ConfirmEditMode(u"DORVA_PREISE_UMRECHNEN"_s)) return false;
        const auto &[profile, faktor] = GetView().GetObject();
        Z_ProgressBar &bar = *GetView().GetProgressBar(fortschritt);
        bar.Show(true);
        bar.SetRange(int(profile.size()));
        if (!GetModel().ConvertPreise(profile, faktor, [&] { bar.Step(); })) return false;
        bar.End();
        ZRefuse(u"FERTIG"_s, u"DORVA_PREISE_UMRECHNEN"_s);
        return true;
    }
};

class Z_Pac_ProfilPreiseUmrechnen : public ScreenPac<UmrechnenCtrl> {
public:
    using ScreenPac::ScreenPac;
};

} // namespace

void ShowPreiseUmrechnen(Z_Pac_Basis &list, const Z_ListItemList &profile) {
    Umrechnung umrechnung;
    for (const Z_ListItem &row : profile) umrechnung.profile.push_back(row.GetZid());
    Z_Pac_ProfilPreiseUmrechnen{ZSarvelin_Users::GetInstance()->CreateDlgRunMode(u"DORVA_PREISE_UMRECHNEN"_s), &list, umrechnung}
        .Start();
}
