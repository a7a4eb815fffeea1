/*
 * Runs the dialog of a curtain profile, whose quantity is a formula or a whole number. The usage
 * and the unit of the chosen profile decide which: GetFormelart reads both from the widgets,
 * SetFormelart sets the matching validator, and UpdateFormel repeats this when either changes. The
 * view writes into the cursor's current entry, and the controller then checks that profile and
 * formula are filled.
 */
#include "Sarvelin/screens/panzer/Z_Pac_PanzerProfil.h"

#include "Sarvelin/screens/Fields.h"
#include "Sarvelin/screens/ProfilFeld.h"

using namespace Panels;

namespace {

using Profil = Z_PanzerProfil;

constexpr int longestFormel = 35;

namespace Id {
constexpr int profilart = 17, profil = 10, verwendung = 7, formel = 13;
}

// The usage combo gets no choice here, since its items depend on the entry and are set in
// InitWidgets.
const Panel<Profil> panel{
    "ROLLLADEN_PANZER_PROFIL",
    {combo(Id::profilart, "ROLL_PROFILART", &Profil::profilart, choice(Auswahl::panzerprofilArt)),
     profilFeld<Z_Uc_PanzerSystem>(Id::profil, "ZST_PROFIL", &Profil::profil, &Profil::kurzbez,
                                   {.art = Id::profilart, .bezeichnung = 4, .einheit = 12, .nutbreite = 15}),
     edit(4, "ROLL_BEZEICHNUNG", readOnly), edit(12, "ROLL_MENGENEINHEIT", limit(10), readOnly),
     edit(15, "ROLL_BREITE", millimetre(), readOnly), combo(Id::verwendung, "ZST_VERWENDUNG", &Profil::verwendung),
     pickEdit(Id::formel, "ROLL_MENGE_FORMEL", &Profil::formel, limit(longestFormel)),
     edit(9, "ROLL_LAENGENKORREKTUR", &Profil::laengenkorrektur, millimetre())}};

} // namespace

// The view keeps a reference to the current entry, so the cursor must stand on one, and that entry
// must outlive the view.
Z_Pac_View_PanzerProfil::Z_Pac_View_PanzerProfil(Model &model, EntryCursor<Z_PanzerProfilListe> &cursor)
    : EditView{model, panel, {.window = "ROLLLADEN_PANZERPROFIL"}}, profil_{*cursor.GetCurrent()} {}

void Z_Pac_View_PanzerProfil::InitWidgets() {
    Z_ListItemList verwendungen;
    Model::FillVerwendungItems(verwendungen, profil_.nummer);
    GetComboBox(Id::verwendung)->SetItems(verwendungen);
    // For an end slat the kind, usage and formula are fixed; the profile itself and the length
    // correction stay editable.
    if (!profil_.IsEndstab()) return;
    GetComboBox(Id::profilart)->SetReadOnly(true);
    GetComboBox(Id::verwendung)->SetReadOnly(true);
    GetChooseEdit(Id::formel)->SetReadOnly(true);
}

void Z_Pac_View_PanzerProfil::RegisterEvents() {
    GetComboBox(Id::verwendung)->OnSelected([this] { UpdateFormel(); });
    GetChooseButton(Id::profil)->OnPicked([this] { UpdateFormel(); });
    GetChooseEdit(Id::formel)->OnPicked([this] { EditFormula(); });
}

void Z_Pac_View_PanzerProfil::ModelToView() {
    // The base fills the widgets first, because GetFormelart reads usage and profile from them and
    // not from the entry.
    EditView::ModelToView();
    SetFormelart(GetFormelart());
}

bool Z_Pac_View_PanzerProfil::ViewToModel() {
    if (!EditView::ViewToModel()) return false;
    // Upper case is applied after the base has stored the text, so "b+10" is kept as "B+10".
    profil_.formel = profil_.formel.toUpper();
    return true;
}

std::optional<Z_Formel> Z_Pac_View_PanzerProfil::GetFormelart() const {
    const auto *const verwendung = GetComboBox(Id::verwendung)->GetSelectedData();
    return Model::GetFormelart(verwendung ? verwendung->GetInt32Data() : 0,
                               GetProfilDaten<Z_Uc_PanzerSystem>(*GetChooseButton(Id::profil)).mengeneinheit);
}

void Z_Pac_View_PanzerProfil::SetFormelart(const std::optional<Z_Formel> &formelart) {
    // The names are remembered so that UpdateFormel can tell whether the kind of formula has
    // changed. No formula kind means an empty list and whole numbers only.
    variables_ = formelart ? formelart->GetVarNames() : QStringList{};
    GetChooseEdit(Id::formel)->SetValidator(formelart ? formelart->CreateValidator() : std::make_unique<Z_IntValidator>());
}

void Z_Pac_View_PanzerProfil::UpdateFormel() {
    const auto formelart = GetFormelart();
    // With the same variables in the same order, the validator and the text are left alone.
    if (variables_ == (formelart ? formelart->GetVarNames() : QStringList{})) return;
    SetFormelart(formelart);
    // A formula from the data must fit now, as if it had been typed.
    Z_ChooseEdit &formel = *GetChooseEdit(Id::formel);
    // The text has to be read before the field is cleared, or it would be lost.
    const QString text = formel.GetText();
    formel.SetText({});
    formel.setText(text);
}

void Z_Pac_View_PanzerProfil::EditFormula() {
    if (GetChooseButton(Id::profil)->GetText().isEmpty())
        return ZRefuse(u"ROLL_MSG_PROFILNUMMER_EMPTY"_s, GetBaseWidget().GetPac()->GetRunMode().captionKey);
    // Where only a whole number is possible there is nothing to edit, and the button does nothing.
    if (const auto formelart = GetFormelart()) EditFormel(*GetChooseEdit(Id::formel), *formelart, longestFormel);
}

bool Z_Pac_Ctrl_PanzerProfil::ValidateData() {
    // The profile is read from the widget but the formula from the entry, so ViewToModel must have
    // run before this check.
    if (GetView().GetChooseButton(Id::profil)->GetText().isEmpty()) return Refuse(u"ROLL_MSG_PROFILNUMMER_EMPTY"_s, Id::profil);
    return !GetView().GetObject().formel.isEmpty() || Refuse(u"ROLL_MSG_FORMEL_EMPTY"_s, Id::formel);
}
