// Screens with rails: wooden slats or profiles of this module, or profiles of the system's group. A material reference
// says which, and with it whether the record id or the name of a rail counts. Its line stands before theirs in the panel.
//
//     combo(30, "ROLL_MATERIALBEZUGFUEHRUNGEN", &Z_AnschlussOben::materialbezug),
//     leiste<Z_AnschlussOben>(8, "ROLL_ABROLLPROFIL", &Z_AnschlussOben::abrollprofil),
#pragma once

#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "host/screen/Screen.h"

// The line of a rail. What does not count now stays in the data as it was.
template <class T> PanelItem leiste(int id, const char *captionKey, auto member, const auto &...options) {
    PanelItem item = Panels::pick(id, captionKey, options...);
    item.show = [member](const void *object, Z_Widget &widget) {
        const T &daten = *static_cast<const T *>(object);
        const Z_Leiste &shown = std::invoke(member, daten);
        auto &pick = dynamic_cast<Z_ChooseButton &>(widget);
        if (daten.materialbezug == Z_FuehrungsDaten::Profilgruppe) pick.SetText(shown.kurzbez);
        else pick.SetData(shown.id);
    };
    item.take = [member](void *object, const Z_Widget &widget) {
        T &daten = *static_cast<T *>(object);
        Z_Leiste &taken = std::invoke(member, daten);
        const auto &pick = dynamic_cast<const Z_ChooseButton &>(widget);
        if (daten.materialbezug == Z_FuehrungsDaten::Profilgruppe) taken.kurzbez = pick.GetText();
        else taken.id = pick.GetData();
    };
    return item;
}

// Of a slat or a profile of this module.
QString GetLeisteKurzbez(int materialbezug, Z_ID id);
// Lets the user pick a rail of the edited system.
void ChooseLeiste(int materialbezug, Z_ChooseButton &pick);

template <class T> class LeistenView : public EditView<Z_Pac_Model_Rollladensystem, T> {
    using Base = EditView<Z_Pac_Model_Rollladensystem, T>;

public:
    LeistenView(Z_Pac_Model_Rollladensystem &model, const Panel<T> &panel, const Z_ScreenSettings &settings, int materialbezug,
                std::vector<int> leisten)
        : Base{model, panel, settings}, materialbezug_{materialbezug}, leisten_{std::move(leisten)} {}

    void InitWidgets() override {
        FillMaterialbezug();
        for (const int id : leisten_)
            this->GetChooseButton(id)->SetNames([this](Z_ID record) { return GetLeisteKurzbez(GetMaterialbezug(), record); });
    }
    void RegisterEvents() override {
        GetCombo().OnSelected([this] { ChangeMaterialbezug(); });
        for (const int id : leisten_) {
            auto &pick = *this->GetChooseButton(id);
            pick.OnPicked([this, &pick] { ChooseLeiste(GetMaterialbezug(), pick); });
        }
    }
    void ModelToView() override {
        Base::ModelToView();
        if (!GetCombo().GetSelectedData()) {
            // No longer on offer: the first takes its place, and the rails are picked anew.
            GetCombo().SelectIndex(0);
            ClearLeisten();
        }
        before_ = GetMaterialbezug();
    }

protected:
    // As the edited system offers it.
    void FillMaterialbezug() {
        Z_ListItemList rows;
        this->GetModel().FillMaterialbezugFuehrungenItems(rows);
        GetCombo().SetItems(rows);
    }
    int GetMaterialbezug() const {
        const auto *const selected = GetCombo().GetSelectedData();
        return selected ? selected->GetInt32Data() : -1;
    }
    // The rails have a meaning under the new reference, too.
    virtual bool KeepsLeisten() const { return false; }

private:
    void ClearLeisten() {
        for (const int id : leisten_) this->GetChooseButton(id)->SetText({});
    }
    void ChangeMaterialbezug() {
        const bool hasLeisten =
            std::ranges::any_of(leisten_, [this](int id) { return !this->GetChooseButton(id)->GetText().isEmpty(); });
        const bool loses = hasLeisten && !KeepsLeisten();
        if (loses && !ZAsk(u"ROLL_QST_CHANGE_LEISTEN"_s, u"ROLL_MATERIALBEZUGFUEHRUNGEN"_s))
            return GetCombo().SelectData(before_);
        if (loses) ClearLeisten();
        before_ = GetMaterialbezug();
    }
    Z_ComboBox &GetCombo() const { return *this->GetComboBox(materialbezug_); }

    int materialbezug_;
    std::vector<int> leisten_;
    // What the rails belong to.
    int before_ = -1;
};
