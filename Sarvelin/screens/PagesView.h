// The dialog of an object whose data fill several pages: its short name and designation stand above them.
//
//     class Z_Pac_View_ProfilTabContainer : public PagesView<Z_Pac_Model_Profile> {
//     public:
//         explicit Z_Pac_View_ProfilTabContainer(Model &model)
//             : PagesView{model, {.window = "PROFILEBASIS"}, 4200, {{4400, "ZST_FALZKZALLGEMEIN"}, ...}} {}
//     };
#pragma once

#include "host/screen/Screen.h"

template <class M> class PagesView : public ScreenView<M> {
public:
    PagesView(M &model, const Z_ScreenSettings &settings, int tabs, std::vector<PanelItem::SubPanel> pages)
        : ScreenView<M>{model, panel_, settings},
          panel_{"ROLLLADEN_PROFIL_BASIS",
                 {Panels::edit(kurzbez, "ROLL_KURZBEZEICHNUNG", Panels::limit(20), Panels::readOnly),
                  Panels::edit(bezeichnung, "ROLL_BEZEICHNUNG", Panels::readOnly, Panels::beside),
                  Panels::tabs(tabs, std::move(pages))}},
          tabs_{tabs} {}

    void RegisterEvents() override {
        this->GetTabContainer(tabs_)->OnEntered([this] { ModelToView(); });
    }
    void ModelToView() override {
        this->GetEdit(kurzbez)->SetText(this->GetModel().GetObject().GetKurzbez());
        this->GetEdit(bezeichnung)->SetText(this->GetModel().GetObject().GetBezeichnung());
    }
    void Update(const IMvcMsg &) override { ModelToView(); }

private:
    static constexpr int kurzbez = 3, bezeichnung = 4;

    PanelTable panel_;
    int tabs_;
};
