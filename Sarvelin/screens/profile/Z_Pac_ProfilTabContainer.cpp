/*
 * Puts together the editor of a profile from separate pages, chosen by the kind of profile.
 * GetPages declares the tabs and InitSubPacs creates the screen for each, joined by the page ids.
 * Before the whole is stored, ValidateData settles variants whose reinforcement table is gone.
 */
#include "Sarvelin/screens/profile/Z_Pac_ProfilTabContainer.h"

#include "Sarvelin/screens/profile/Z_Pac_ListeProfilAusfuehrungen.h"
#include "Sarvelin/screens/profile/Z_Pac_ListeProfilVstTabellen.h"
#include "Sarvelin/screens/profile/Z_Pac_ListeProfilZusatzprofile.h"
#include "Sarvelin/screens/profile/Z_Pac_ProfilAllgemein.h"

namespace {

using enum Auswahl::Profilart;

constexpr int ausfuehrungen = 4700, zusatzprofile = 4800, vsttabellen = 4900;

// The general page has three windows, one for each layout; the first three kinds share 4400.
int GetAllgemein(int profilart) { return profilart == Verstaerkungsprofil ? 4500 : profilart == Zusatzprofil ? 4600 : 4400; }

// The conditions must match those in InitSubPacs, so that each tab has its screen. An additional
// profile, for instance, gets 4600 and 4700 only.
std::vector<PanelItem::SubPanel> GetPages(int profilart) {
    std::vector<PanelItem::SubPanel> pages{{GetAllgemein(profilart), "ZST_FALZKZALLGEMEIN"},
                                           {ausfuehrungen, "ZST_AUSFUEHRUNGEN"}};
    if (profilart <= Panzerprofil) pages.push_back({zusatzprofile, "ZST_ZUSATZPROFILE"});
    if (profilart == Kastenprofil) pages.push_back({vsttabellen, "ROLL_VSTTABELLEN"});
    return pages;
}

} // namespace

Z_Pac_View_ProfilTabContainer::Z_Pac_View_ProfilTabContainer(Model &model)
    : PagesView{model, {.window = "PROFILEBASIS"}, 4200, GetPages(model.GetProfilart())} {}

bool Z_Pac_Ctrl_ProfilTabContainer::ValidateData() {
    if (!GetModel().HasFehlendeVstTabelle()) return true;
    // A No fails the validation and leaves the variants untouched; only a Yes removes the
    // references to missing tables.
    if (!ZAsk(u"ROLL_QST_VSTTABELLE_IN_AUSFUEHRUNGEN"_s, u"ROLL_VSTTABELLEN"_s)) return false;
    GetModel().ResetFehlendeVstTabellen();
    return true;
}

void Z_Pac_ProfilTabContainer::InitSubPacs() {
    const int profilart = GetView().GetModel().GetProfilart();
    AddSubPac<Z_Pac_ProfilAllgemein>(GetAllgemein(profilart), Z_PacRunAsDlgSubPac{});
    AddSubPac<Z_Pac_ListeProfilAusfuehrungen>(ausfuehrungen, Z_PacRunAsDlgSubPac{});
    if (profilart <= Panzerprofil) AddSubPac<Z_Pac_ListeProfilZusatzprofile>(zusatzprofile, Z_PacRunAsDlgSubPac{});
    if (profilart == Kastenprofil) AddSubPac<Z_Pac_ListeProfilVstTabellen>(vsttabellen, Z_PacRunAsDlgSubPac{});
}
