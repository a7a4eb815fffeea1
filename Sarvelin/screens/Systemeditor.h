// The editors of box, curtain and operation systems, and the panels of their elements. A family says what is its own:
//
//     Z_Pac_PanzerSystem::Z_Pac_PanzerSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
//         : Systemeditor{runMode, parent, {
//               .panel = "ROLLLADEN_PANZERSYSTEM_ALLGEMEIN",
//               .settings = {.window = "DLG_EDIT_PANZERSYSTEM", .lists = "PANZERSYSTEM"},
//               .profilgruppe = 20,
//               .duplicate = 21,
//               .elemente = [](auto &model, Z_Pac_Basis &pac) { return ElementList<Z_Pac_Panzer>(...); }}} {}
//
//     const Panel<Z_Panzer> panel = elementPanel<Z_Panzer>("ROLLLADEN_PANZER_ALLGEMEIN", {edit(...), ...}, list(6, {...}));
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/screens/MaterialbezugView.h"

namespace Panels {

template <class T> using Lines = std::vector<typename Panel<T>::Item>;

// First what names the object, its own fields beside that, and the list of its parts below.
template <class T>
Panel<T> stammPanel(const char *panelKey, const Lines<T> &general, int aktiv, int drucktext, const Lines<T> &own,
                    const PanelItem &parts) {
    Lines<T> lines{group("ROLL_ALLGEMEIN"), edit(8, "ROLL_KURZBEZEICHNUNG", &T::kurzbez, key(20)),
                   edit(10, "ROLL_BEZEICHNUNG", &T::bezeichnung, freeText)};
    lines.insert(lines.end(), general.begin(), general.end());
    lines.push_back(check(aktiv, "ZST_AKTIV", &T::aktiv));
    lines.push_back(text(drucktext, &T::drucktext));
    lines.insert(lines.end(), own.begin(), own.end());
    lines.push_back(parts);
    return {panelKey, lines};
}

template <class T> Panel<T> elementPanel(const char *panelKey, const Lines<T> &own, const PanelItem &eintraege) {
    return stammPanel<T>(panelKey, {}, 12, 14, own, eintraege);
}

} // namespace Panels

// What is particular to the editor of a kind of systems.
template <class U> struct Systemdialog {
    using System = typename U::Object;

    const char *panel = "";
    Z_ScreenSettings settings = {};
    // Ids of the pick, and of the button that duplicates an element.
    int profilgruppe = 0, duplicate = 0;
    // Material references are offered by their texts, or in their own order.
    bool sorted = true;
    Panels::Lines<System> felder = {};
    std::function<Z_ScreenList(ModelOf<U> &model, Z_Pac_Basis &pac)> elemente;

    Panel<System> MakePanel() const {
        using namespace Panels;
        return stammPanel<System>(
            panel,
            {combo(12, "ROLL_MATERIALBEZUG", &System::materialbezug, choice(Auswahl::materialbezug, sorted)),
             pick(profilgruppe, "ZST_PROFILGRUPPE", &System::profilgruppe)},
            14, 16, felder, list(6, Befehl::liste2, {3, 4, 5}, {{duplicate, Befehl::duplizieren}}));
    }
};

template <class U> class SystemView : public MaterialbezugView<ModelOf<U>> {
public:
    SystemView(ModelOf<U> &model, const Systemdialog<U> &dialog)
        : MaterialbezugView<ModelOf<U>>{model, GetPanel(dialog), dialog.settings, {12, dialog.profilgruppe}} {}

protected:
    // The module's own profiles have no groups.
    void ShowMaterialbezug() override {
        MaterialbezugView<ModelOf<U>>::ShowMaterialbezug();
        this->GetChooseButton(this->felder.profilgruppe)->Show(HasProfilgruppe(this->GetObject().GetMaterialbezug()));
    }

private:
    // Each family has one.
    static const Panel<typename U::Object> &GetPanel(const Systemdialog<U> &dialog) {
        static const auto panel = dialog.MakePanel();
        return panel;
    }
};

template <class U> class SystemCtrl : public StammdatenCtrl<U, SystemView<U>> {
    using Base = StammdatenCtrl<U, SystemView<U>>;

public:
    SystemCtrl(U &useCase, SystemView<U> &view, Z_Pac_Basis &pac, const Systemdialog<U> &dialog) : Base{useCase, view, pac} {
        // Its columns tell of what another material reference takes away.
        this->AddList(dialog.elemente(view.GetModel(), pac)).message = u"RESET_SYS"_s;
    }
    bool ValidateData() override {
        return Base::ValidateData() && (this->GetModel().IsProfilgruppeValid() ||
                                        this->Refuse(u"ROLL_MSG_PROFILGRUPPE_EMPTY"_s, this->GetView().felder.profilgruppe));
    }
};

// The controller of a family that checks more is its own.
template <class U, class Ctrl = SystemCtrl<U>> class Systemeditor : public ScreenPac<Ctrl> {
public:
    Systemeditor(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, const Systemdialog<U> &dialog)
        : ScreenPac<Ctrl>{runMode, parent, dialog} {}
};
