// What the picks of the module's panels choose from, said in their line.
//
//     pick(29, "ROLL_SKIZZENNUMMER", &Z_Sarvel_KastenSystem::skizzennummer, skizze("FF")),
//     pick(33, "ROLL_AUSSENPROFIL", &Z_Kasten::aussenprofil, profil(Z_Pac_ListeProfilChooser::Rollladenprofile)),
//     pick(2, "ROLL_ARTIKELNUMMER", &Z_BedienArtikel::artnr, basisartikel({.bezeichnung = 3, .preis = 9})),
//     pickEdit(5, "ZST_FORMEL", &Z_Zeiten::formel, formel<Z_ZeitenFormel>(35)),
#pragma once

#include "Sarvelin/choosers/Choosers.h"
#include "Sarvelin/frame/Auswaehler.h"
#include "Sarvelin/usecases/Profildaten.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "host/screen/InputDialogs.h"
#include "host/screen/Panel.h"

// Lets the user write a formula for the field, in capitals.
template <class Field> void EditFormel(Field &field, const Z_Formel &kind, int maxLength) {
    if (const auto text = ZEditFormula(kind, field.GetText(), maxLength)) field.SetText(text->toUpper());
}

// Lets the user pick a profile of a sibling module by its number.
inline void ChooseProfil(const ProfilAuswaehler &module, const QString &profilart, const QString &profilgruppe,
                         Z_ChooseButton &pick) {
    QString kurzbez, bezeichnung;
    if (module.ChooseProfil(profilart, profilgruppe, kurzbez, bezeichnung)) pick.SetText(kurzbez);
}

// Sets an edit that tells of what its neighbour holds, or empties it. A panel may lack it.
inline void Tell(const Z_ChooseButton &pick, int id, bool known, auto set) {
    auto *const edit = pick.GetPanel()->Get<Z_Edit>(id);
    if (edit && known) set(*edit);
    else if (edit) edit->SetText({});
}

namespace Panels {

// A drawing from a folder of the CAD module.
inline auto skizze(const char *folder) {
    return made<Z_ChooseButton>([folder](Z_ChooseButton &pick) {
        pick.OnPicked([&pick, folder] {
            QString skizze = pick.GetText();
            if (Z_ZSarvelin_AuswaehlerMolrix::GetInstance()->SelectSkizze({QString::fromLatin1(folder)}, skizze))
                pick.SetText(skizze);
        });
    });
}

// A profile of this module, for members that hold its record id or its short name.
inline auto profil(Z_Pac_ListeProfilChooser::Listenart art) {
    return made<Z_ChooseButton>([art](Z_ChooseButton &pick) {
        pick.SetNames([](Z_ID id) { return LoadProfildaten(UseCase<Z_Uc_Profile>()->GetWorkSpace(), id).kurzbez; });
        pick.OnPicked([&pick, art] {
            if (const auto row = ChooseProfil(pick.GetPanel()->GetPac(), art)) pick.SetData(row->GetZid());
        });
    });
}

// The edits that tell of a base article.
struct Artikelfelder {
    int bezeichnung = 0, preis = 0, verschnitt = 0;
};

// Shows what the article management knows of the picked article; nothing when it doesn't answer.
inline void ShowBasisartikel(const Z_ChooseButton &pick, const Artikelfelder &felder) {
    QString bezeichnung;
    Z_Currency preis;
    double verschnitt = 0;
    const bool known = !pick.GetText().isEmpty() &&
                       Z_Sarvelin_AuswaehlerZBS::GetInstance()->FillBasisartikel(pick.GetText(), bezeichnung, preis, verschnitt);
    Tell(pick, felder.bezeichnung, known, [&](Z_Edit &edit) { edit.SetText(bezeichnung); });
    Tell(pick, felder.preis, known, [&](Z_Edit &edit) { edit.SetCurrency(preis); });
    Tell(pick, felder.verschnitt, known, [&](Z_Edit &edit) { edit.SetDouble(verschnitt); });
}

// A base article by its number.
inline auto basisartikel(const Artikelfelder &felder = {}) {
    return Option{[felder](PanelItem &item) {
        const auto show = [felder](Z_Widget &widget) { ShowBasisartikel(dynamic_cast<Z_ChooseButton &>(widget), felder); };
        const bool hasFields = felder.bezeichnung || felder.preis || felder.verschnitt;
        if (hasFields) item.shown = show;
        item.prepare = [show, hasFields](Z_Widget &widget) {
            auto &pick = dynamic_cast<Z_ChooseButton &>(widget);
            pick.OnPicked([=, &pick] {
                QString artikel = pick.GetText();
                if (!Z_Sarvelin_AuswaehlerZBS::GetInstance()->ChooseBasisartikelTeil(artikel)) return;
                pick.SetText(artikel);
                if (hasFields) show(pick);
            });
            if (hasFields) pick.OnEmptied([=, &pick] { show(pick); });
        };
    }};
}

// A formula, typed or written in the formula editor.
template <class Kind> auto formel(int maxLength) {
    return Option{[maxLength](PanelItem &item) {
        item.limit = maxLength;
        item.validator = [] { return Kind{}.CreateValidator(); };
        item.prepare = [maxLength](Z_Widget &widget) {
            auto &edit = dynamic_cast<Z_ChooseEdit &>(widget);
            edit.OnPicked([&edit, maxLength] { EditFormel(edit, Kind{}, maxLength); });
        };
    }};
}

} // namespace Panels
