// The editors of systems whose profiles come from this module or from a sibling one, as their material reference says; the
// sibling modules offer theirs by group. Another reference or group leaves the profiles in the system without meaning: the
// user is asked before they are lost. What he confirms counts at once, for the dialogs of the system's elements.
#pragma once

#include "Sarvelin/frame/Auswaehler.h"
#include "Sarvelin/usecases/SystemUseCase.h"
#include "host/screen/Screen.h"

template <class M>
class MaterialbezugView : public EditView<M, std::remove_reference_t<decltype(std::declval<M &>().GetObject())>> {
public:
    using System = std::remove_reference_t<decltype(std::declval<M &>().GetObject())>;
    // Ids of the combo and of the pick.
    struct Felder {
        int materialbezug, profilgruppe;
    };

    MaterialbezugView(M &model, const Panel<System> &panel, const Z_ScreenSettings &settings, Felder ids)
        : EditView<M, System>{model, panel, settings}, felder{ids} {}

    System &GetObject() override { return this->GetModel().GetObject(); }
    void RegisterEvents() override {
        this->GetComboBox(felder.materialbezug)->OnSelected([this] { ChangeMaterialbezug(); });
        this->GetChooseButton(felder.profilgruppe)->OnPicked([this] { ChooseProfilgruppe(); });
    }
    void ModelToView() override {
        EditView<M, System>::ModelToView();
        profilgruppe_ = GetObject().GetProfilgruppe();
        ShowMaterialbezug();
    }

    const Felder felder;

protected:
    // As they are in force, whatever the fields show.
    virtual void ShowMaterialbezug() {
        auto &profilgruppe = *this->GetChooseButton(felder.profilgruppe);
        this->GetComboBox(felder.materialbezug)->SelectData(GetObject().GetMaterialbezug());
        profilgruppe.SetText(profilgruppe_);
        profilgruppe.Enable(HasProfilgruppe(GetObject().GetMaterialbezug()));
    }
    // Profiles are chosen anew from now on.
    virtual void Reset(int materialbezug, const QString &profilgruppe) {
        GetObject().SetMaterialbezug(materialbezug);
        GetObject().SetProfilgruppe(profilgruppe);
        profilgruppe_ = profilgruppe;
        this->GetModel().ResetProfile();
        this->GetModel().SetChanged(u"RESET_SYS"_s);
    }

private:
    void ChangeMaterialbezug() {
        const int chosen = this->GetComboBox(felder.materialbezug)->GetSelectedData()->GetInt32Data();
        if (ConfirmReset(u"ROLL_QST_CHANGE_MATERIALBEZUG"_s, u"ROLL_MATERIALBEZUG"_s)) Reset(chosen, {});
        ShowMaterialbezug();
    }
    void ChooseProfilgruppe() {
        QString chosen;
        if (!GetProfilAuswaehler(GetObject().GetMaterialbezug())->ChooseProfilgruppe(chosen)) return;
        if (profilgruppe_.isEmpty()) profilgruppe_ = chosen;
        else if (chosen != profilgruppe_ && ConfirmReset(u"ROLL_QST_CHANGE_PROFILGRUPPE"_s, u"ZST_PROFILGRUPPE"_s))
            Reset(GetObject().GetMaterialbezug(), chosen);
        GetObject().SetProfilgruppe(profilgruppe_);
        ShowMaterialbezug();
    }
    bool ConfirmReset(const QString &questionKey, const QString &captionKey) {
        return !HasElemente() || ZAsk(questionKey, captionKey);
    }
    // A new system has nothing to lose before it gets some.
    bool HasElemente() const {
        if (this->GetModel().GetObject().GetZid().IsValid()) return true;
        if constexpr (requires { this->GetModel().GetElemente(); }) return !this->GetModel().GetElemente().GetListe()->IsEmpty();
        else return false;
    }

    // Of the profiles in the system. The field may have been emptied meanwhile.
    QString profilgruppe_;
};
