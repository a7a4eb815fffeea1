// The controllers of dialogs that edit one record: its short name must be there and its own, and OK stores it.
//
//     class Z_Pac_Ctrl_HerstellerEdit : public StammdatenCtrl<Z_Uc_Sarvelin, Z_Pac_View_HerstellerEdit> { ... };
#pragma once

#include "host/screen/Screen.h"

// Tells the user what is wrong with a short name, and takes him to its field.
template <class Exists> bool CheckKurzbez(Z_Pac_Basis &pac, const QString &kurzbez, Exists exists, const QString &captionKey) {
    const bool isEmpty = kurzbez.isEmpty();
    if (!isEmpty && !exists(kurzbez)) return true;
    pac.GoToKey();
    ZRefuse(isEmpty ? u"ROLL_MSG_KURZBEZEICHNUNG_EMPTY"_s : u"ROLL_MSG_KURZBEZEICHNUNG_VORHANDEN"_s, captionKey);
    return false;
}

template <class U, class View> class StammdatenCtrl : public ScreenCtrl<U, View> {
public:
    using ScreenCtrl<U, View>::ScreenCtrl;

    bool ValidateData() override {
        const auto exists = [this](const QString &kurzbez) { return this->GetModel().ExistsKurzbez(kurzbez); };
        return CheckKurzbez(this->GetPac(), this->GetModel().GetObject().GetKurzbez(), exists, this->GetMessageCaption());
    }
    // A page leaves storing to its dialog. A new record has no id yet.
    bool OnOK() override {
        if (this->GetPac().GetRunMode().kind == Z_PacRunMode::Page) return true;
        auto &model = this->GetModel();
        return model.GetObject().GetZid().IsValid() ? model.Update() : model.Create();
    }
};
