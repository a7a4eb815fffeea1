// The pick of a profile in the dialogs of a system's elements, with the fields that tell of it. The system's material
// reference says where profiles come from: those of this module are kept by record id, those of a sibling one by number.
//
//     combo(22, "ROLL_PROFILART", &Z_KastenProfil::profilart, rows(...)),
//     profilFeld<Z_Uc_KastenSystem>(11, "ZST_PROFIL", &Z_KastenProfil::profil, &Z_KastenProfil::kurzbez,
//                                   {.art = 22, .bezeichnung = 4, .einheit = 13}),
//     edit(4, "ROLL_BEZEICHNUNG", readOnly),
//     edit(13, "ROLL_MENGENEINHEIT", readOnly),
#pragma once

#include "Sarvelin/screens/Picks.h"

// Around the pick: the combo of the profile's kind, which stands before it, and the edits.
struct Profilfelder {
    int art = 0, bezeichnung = 0, einheit = 0, nutbreite = 0, profilbreite = 0;
};

// Of what the pick holds now.
template <class U> Profildaten GetProfilDaten(const Z_ChooseButton &pick) {
    if (pick.GetText().isEmpty()) return {};
    return UseCase<U>()->GetModel()->GetProfilDaten(pick.GetData(), pick.GetText());
}

template <class U> void ShowProfil(const Z_ChooseButton &pick, const Profilfelder &felder) {
    const Profildaten profil = GetProfilDaten<U>(pick);
    const bool known = !profil.kurzbez.isEmpty();
    Tell(pick, felder.bezeichnung, known, [&](Z_Edit &edit) { edit.SetText(profil.bezeichnung); });
    Tell(pick, felder.einheit, known, [&](Z_Edit &edit) { edit.SetText(profil.einheit); });
    Tell(pick, felder.nutbreite, known, [&](Z_Edit &edit) { edit.SetDouble(profil.nutbreite); });
    Tell(pick, felder.profilbreite, known, [&](Z_Edit &edit) { edit.SetDouble(profil.profilbreite); });
}

// Among the profiles of a kind; box profiles where the dialog knows no other.
template <class System> void ChooseProfil(const System &system, int art, Z_ChooseButton &pick) {
    using Pac = Z_Pac_ListeProfilChooser;
    const int materialbezug = system.GetMaterialbezug();
    if (const auto *const module = GetProfilAuswaehler(materialbezug)) {
        constexpr int profilbaugruppe = 6, aluminium = 1;
        const QString profilart = art != profilbaugruppe ? u"20"_s : materialbezug == aluminium ? u"21"_s : u"30"_s;
        return ChooseProfil(*module, profilart, system.GetProfilgruppe(), pick);
    }
    const auto listenart = art == Auswahl::Zusatzprofil          ? Pac::Zusatzprofile
                           : art == Auswahl::Verstaerkungsprofil ? Pac::Verstaerkungsprofile
                           : art == Auswahl::Panzerprofil        ? Pac::Panzerprofile
                                                                 : Pac::Kastenprofile;
    if (const auto row = ChooseProfil(pick.GetPanel()->GetPac(), listenart)) pick.SetData(row->GetZid());
}

namespace Panels {

template <class U, class T>
PanelItem profilFeld(int id, const char *captionKey, Z_ID T::*profil, QString T::*kurzbez, const Profilfelder &felder) {
    const auto system = []() -> const auto & { return UseCase<U>()->GetModel()->GetObject(); };
    const auto findArt = [felder](const Z_Widget &pick) { return pick.GetPanel()->template Get<Z_ComboBox>(felder.art); };

    PanelItem item = pick(id, captionKey);
    item.prepare = [=](Z_Widget &widget) {
        auto &pick = dynamic_cast<Z_ChooseButton &>(widget);
        auto *const art = findArt(pick);
        const auto show = [felder, &pick] { ShowProfil<U>(pick, felder); };
        pick.SetNames([](Z_ID record) { return UseCase<U>()->GetModel()->GetProfilDaten(record, {}).kurzbez; });
        pick.OnPicked([=, &pick] {
            const auto *const selected = art ? art->GetSelectedData() : nullptr;
            ChooseProfil(system(), selected ? selected->GetInt32Data() : 0, pick);
            show();
        });
        pick.OnEmptied(show);
        if (art) art->OnSelected([&pick] { pick.Empty(); });
    };
    item.show = [=](const void *object, Z_Widget &widget) {
        const T &eintrag = *static_cast<const T *>(object);
        auto &pick = dynamic_cast<Z_ChooseButton &>(widget);
        if (GetProfilAuswaehler(system().GetMaterialbezug())) pick.SetText(eintrag.*kurzbez);
        else pick.SetData(eintrag.*profil);
    };
    item.shown = [=](Z_Widget &widget) {
        auto &pick = dynamic_cast<Z_ChooseButton &>(widget);
        // A kind that is no longer offered gives way to the first, and its profile with it.
        if (auto *const art = findArt(pick); art && !art->GetSelectedData()) {
            art->SelectIndex(0);
            pick.SetText({});
        }
        ShowProfil<U>(pick, felder);
    };
    item.take = [=](void *object, const Z_Widget &widget) {
        T &eintrag = *static_cast<T *>(object);
        const auto &pick = dynamic_cast<const Z_ChooseButton &>(widget);
        if (GetProfilAuswaehler(system().GetMaterialbezug())) eintrag.*kurzbez = pick.GetText();
        else eintrag.*profil = pick.GetData();
    };
    return item;
}

} // namespace Panels
