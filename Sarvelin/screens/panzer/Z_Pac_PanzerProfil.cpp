#include "Sarvelin/screens/panzer/Z_Pac_PanzerProfil.h"

#include "Sarvelin/screens/Fields.h"
#include "Sarvelin/screens/ProfilFeld.h"

using namespace Panels;

namespace {

using Profil = Z_PanzerProfil;

constexpr int longestFormel = 35;

const Panel<Profil> panel{"ROLLLADEN_PANZER_PROFIL",
                          {combo(17, "ROLL_PROFILART", &Profil::profilart, choice(Auswahl::panzerprofilArt)),
                           profilFeld<Z_Uc_PanzerSystem>(10, "ZST_PROFIL", &Profil::profil, &Profil::kurzbez,
                                                         {.art = 17, .bezeichnung = 4, .einheit = 12, .nutbreite = 15}),
                           edit(4, "ROLL_BEZEICHNUNG", readOnly), edit(12, "ROLL_MENGENEINHEIT", limit(10), readOnly),
                           edit(15, "ROLL_BREITE", millimetre(), readOnly), combo(7, "ZST_VERWENDUNG", &Profil::verwendung),
                           pickEdit(13, "ROLL_MENGE_FORMEL", &Profil::formel, limit(longestFormel)),
                           edit(9, "ROLL_LAENGENKORREKTUR", &Profil::laengenkorrektur, millimetre())}};

// Part of a text that stays as it was typed.
class WholeNumber : public IValidator {
public:
    State Check(const QString &text) const override {
        bool isNumber = false;
        text.toInt(&isNumber);
        return isNumber || text.isEmpty() ? State::Valid : text == u"-" ? State::Unfinished : State::Impossible;
    }
    const char *GetFaultKey() const override { return "ZST_MSG_ZAHL_UNGUELTIG"; }
    QString GetExample() const override { return u"12"_s; }
};

} // namespace

Z_Pac_View_PanzerProfil::Z_Pac_View_PanzerProfil(Model &model, EntryCursor<Z_PanzerProfilListe> &cursor)
    : EditView{model, panel, {.window = "ROLLLADEN_PANZERPROFIL"}}, profil_{*cursor.GetCurrent()} {}

void Z_Pac_View_PanzerProfil::InitWidgets() {
    Z_ListItemList verwendungen;
    Model::FillVerwendungItems(verwendungen, profil_.nummer);
    GetComboBox(7)->SetItems(verwendungen);
    if (!profil_.IsEndstab()) return;
    GetComboBox(17)->SetReadOnly(true);
    GetComboBox(7)->SetReadOnly(true);
    GetChooseEdit(13)->SetReadOnly(true);
}

void Z_Pac_View_PanzerProfil::RegisterEvents() {
    GetComboBox(7)->OnSelected([this] { UpdateFormel(); });
    GetChooseButton(10)->OnPicked([this] { UpdateFormel(); });
    GetChooseEdit(13)->OnPicked([this] { EditFormula(); });
}

void Z_Pac_View_PanzerProfil::ModelToView() {
    EditView::ModelToView();
    SetFormelart(GetFormelart());
}

bool Z_Pac_View_PanzerProfil::ViewToModel() {
    if (!EditView::ViewToModel()) return false;
    profil_.formel = profil_.formel.toUpper();
    return true;
}

std::optional<Z_Formel> Z_Pac_View_PanzerProfil::GetFormelart() const {
    const auto *const verwendung = GetComboBox(7)->GetSelectedData();
    return Model::GetFormelart(verwendung ? verwendung->GetInt32Data() : 0,
                               GetProfilDaten<Z_Uc_PanzerSystem>(*GetChooseButton(10)).mengeneinheit);
}

void Z_Pac_View_PanzerProfil::SetFormelart(const std::optional<Z_Formel> &formelart) {
    variables_ = formelart ? formelart->GetVarNames() : QStringList{};
    GetChooseEdit(13)->SetValidator(formelart ? formelart->CreateValidator() : std::make_unique<WholeNumber>());
}

void Z_Pac_View_PanzerProfil::UpdateFormel() {
    const auto formelart = GetFormelart();
    if (variables_ == (formelart ? formelart->GetVarNames() : QStringList{})) return;
    SetFormelart(formelart);
    // A formula from the data must fit now, as if it had been typed.
    Z_ChooseEdit &formel = *GetChooseEdit(13);
    const QString text = formel.GetText();
    formel.SetText({});
    formel.setText(text);
}

void Z_Pac_View_PanzerProfil::EditFormula() {
    if (GetChooseButton(10)->GetText().isEmpty())
        return ZRefuse(u"ROLL_MSG_PROFILNUMMER_EMPTY"_s, GetBaseWidget().GetPac()->GetRunMode().captionKey);
    if (const auto formelart = GetFormelart()) EditFormel(*GetChooseEdit(13), *formelart, longestFormel);
}

bool Z_Pac_Ctrl_PanzerProfil::ValidateData() {
    if (GetView().GetChooseButton(10)->GetText().isEmpty()) return Refuse(u"ROLL_MSG_PROFILNUMMER_EMPTY"_s, 10);
    return !GetView().GetObject().formel.isEmpty() || Refuse(u"ROLL_MSG_FORMEL_EMPTY"_s, 13);
}
