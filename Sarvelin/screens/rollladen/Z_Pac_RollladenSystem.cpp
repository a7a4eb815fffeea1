#include "Z_Pac_RollladenSystem.h"

#include "frame/Auswaehler.h"
#include "screens/Fields.h"
#include "usecases/SystemUseCase.h"

using namespace Panels;

namespace {

using System = Z_Sarvel_RollladenSystem;

const Panel<System> panel{
    "ROLLLADENSYSTEM_ALLGEMEIN",
    {group("ROLL_ALLGEMEIN"),
     edit(3, "ROLL_KURZBEZEICHNUNG", &System::kurzbez, key(20)),
     edit(5, "ROLL_BEZEICHNUNG", &System::bezeichnung, freeText),
     check(6, "ZST_AKTIV", &System::aktiv),
     combo(11, "ROLL_MATERIALBEZUG", &System::materialbezug, choice(Auswahl::materialbezug)),
     pick(43, "ZST_PROFILGRUPPE", &System::profilgruppe),
     pick(49, "ROLL_SERIE", &System::serie),
     text(7, &System::drucktext),
     group("ROLL_MASSE"),
     combo(15, "ROLL_KASTENVERMASSUNG", &System::kastenvermassung, choice(Auswahl::kastenvermassung)),
     combo(17, "ROLL_KASTENPANZERTEILUNG", &System::kastenpanzerteilung, choice(Auswahl::kastenpanzerteilung)),
     combo(23, "ROLL_PREISTABELLENBEZUG", &System::preistabellenbezug, choice(Auswahl::preistabellenbezug)),
     edit(19, "ROLL_PROFILVERSTAERKUNGAB", &System::profilverstaerkungab, millimetre()),
     edit(46, "ROLL_VERSTAERKUNGSKUERZUNG", &System::vstkuerzung, millimetre()),
     edit(47, "ROLL_PANZERZUGABE", &System::panzerzugabe, millimetre()),
     check(21, "ROLL_BMODIFUEHRUNGEN", &System::bmodifuehrungen),
     group("ROLL_SKIZZEN"),
     check(34, "ROLL_SKIZZEKASTENERF", &System::skizzekastenerf),
     check(38, "ROLL_SKIZZEKASTENFERT", &System::skizzekastenfert, beside),
     check(35, "ROLL_SKIZZEPANZERERF", &System::skizzepanzererf),
     check(39, "ROLL_SKIZZEPANZERFERT", &System::skizzepanzerfert, beside),
     check(36, "ROLL_SKIZZEBEDIENKASTENERF", &System::skizzebedienkastenerf),
     check(40, "ROLL_SKIZZEBEDIENKASTENFERT", &System::skizzebedienkastenfert, beside),
     check(37, "ROLL_SKIZZEBEDIENRAHMENERF", &System::skizzebedienrahmenerf),
     check(41, "ROLL_SKIZZEBEDIENRAHMENFERT", &System::skizzebedienrahmenfert, beside)}};

} // namespace

Z_Pac_View_RollladenSystem::Z_Pac_View_RollladenSystem(Model &model) : EditView{model, panel, {.window = "ROLLLADEN_ROLLADENSYSTEM"}} {}

void Z_Pac_View_RollladenSystem::RegisterEvents() {
    GetComboBox(11)->OnSelected([this] { ChangeMaterialbezug(); });
    GetChooseButton(43)->OnPicked([this] { ChooseProfilgruppe(); });
    GetChooseButton(49)->OnPicked([this] { ChooseSerie(); });
}

void Z_Pac_View_RollladenSystem::ModelToView() {
    EditView::ModelToView();
    profilgruppe_ = GetObject().GetProfilgruppe();
    ShowMaterialbezug();
}

void Z_Pac_View_RollladenSystem::ShowMaterialbezug() {
    GetComboBox(11)->SelectData(GetObject().GetMaterialbezug());
    GetChooseButton(43)->SetText(profilgruppe_);
    for (const int pick : {43, 49}) GetChooseButton(pick)->Enable(HasProfilgruppe(GetObject().GetMaterialbezug()));
}

bool Z_Pac_View_RollladenSystem::ConfirmReset(const char *questionKey, const char *captionKey) const {
    const bool isNew = !GetModel().GetObject().GetZid().IsValid();
    return isNew || ZAsk(QString::fromLatin1(questionKey), QString::fromLatin1(captionKey));
}

void Z_Pac_View_RollladenSystem::Reset(int materialbezug, const QString &profilgruppe) {
    GetObject().SetMaterialbezug(materialbezug);
    GetObject().SetProfilgruppe(profilgruppe);
    profilgruppe_ = profilgruppe;
    GetChooseButton(49)->SetText({});
    GetModel().ResetMaterialabhaengigeDaten();
    GetModel().SetChanged(u"RESET_SYS"_s);
}

void Z_Pac_View_RollladenSystem::ChangeMaterialbezug() {
    if (ConfirmReset("ROLL_QST_CHANGE_MATERIALBEZUG", "ROLL_MATERIALBEZUG")) Reset(GetComboBox(11)->GetSelectedData()->GetInt32Data(), {});
    ShowMaterialbezug();
}

void Z_Pac_View_RollladenSystem::ChooseProfilgruppe() {
    QString chosen;
    if (!GetProfilAuswaehler(GetObject().GetMaterialbezug())->ChooseProfilgruppe(chosen)) return;
    if (profilgruppe_.isEmpty()) profilgruppe_ = chosen;
    else if (chosen != profilgruppe_ && ConfirmReset("ROLL_QST_CHANGE_PROFILGRUPPE", "ZST_PROFILGRUPPE"))
        Reset(GetObject().GetMaterialbezug(), chosen);
    ShowMaterialbezug();
}

void Z_Pac_View_RollladenSystem::ChooseSerie() {
    const QString profilgruppe = GetChooseButton(43)->GetText();
    if (profilgruppe.isEmpty()) return ZRefuse(u"ROLL_MSG_PROFILGRUPPE_EMPTY"_s, GetBaseWidget().GetPac()->GetRunMode().captionKey);
    QString serie;
    if (GetProfilAuswaehler(GetObject().GetMaterialbezug())->ChooseSerie(profilgruppe, serie)) GetChooseButton(49)->SetText(serie);
}

bool Z_Pac_Ctrl_RollladenSystem::ValidateData() {
    if (!StammdatenCtrl::ValidateData()) return false;
    if (!GetModel().IsProfilgruppeValid()) return Refuse(u"ROLL_MSG_PROFILGRUPPE_EMPTY"_s);
    return GetModel().IsSerieValid() || Refuse(u"ROLL_MSG_SERIE_EMPTY"_s);
}

// As a page it leaves storing to the dialog.
bool Z_Pac_Ctrl_RollladenSystem::OnOK() { return GetPac().GetRunMode().kind == Z_PacRunMode::Page || StammdatenCtrl::OnOK(); }
