#include "Sarvelin/screens/rollladen/Z_Pac_RollladenSystem.h"

#include "Sarvelin/screens/Fields.h"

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

Z_Pac_View_RollladenSystem::Z_Pac_View_RollladenSystem(Model &model)
    : MaterialbezugView{model, panel, {.window = "ROLLLADEN_ROLLADENSYSTEM"}, {11, 43}} {}

void Z_Pac_View_RollladenSystem::RegisterEvents() {
    MaterialbezugView::RegisterEvents();
    GetChooseButton(49)->OnPicked([this] { ChooseSerie(); });
}

void Z_Pac_View_RollladenSystem::ShowMaterialbezug() {
    MaterialbezugView::ShowMaterialbezug();
    GetChooseButton(49)->Enable(HasProfilgruppe(GetObject().GetMaterialbezug()));
}

void Z_Pac_View_RollladenSystem::Reset(int materialbezug, const QString &profilgruppe) {
    GetChooseButton(49)->SetText({});
    MaterialbezugView::Reset(materialbezug, profilgruppe);
}

void Z_Pac_View_RollladenSystem::ChooseSerie() {
    const QString profilgruppe = GetChooseButton(43)->GetText();
    if (profilgruppe.isEmpty()) return ZRefuse(u"ROLL_MSG_PROFILGRUPPE_EMPTY"_s, GetBaseWidget().GetPac()->GetRunMode().captionKey);
    QString serie;
    if (GetProfilAuswaehler(GetObject().GetMaterialbezug())->ChooseSerie(profilgruppe, serie)) GetChooseButton(49)->SetText(serie);
}

bool Z_Pac_Ctrl_RollladenSystem::ValidateData() {
    if (!StammdatenCtrl::ValidateData()) return false;
    if (!GetModel().IsProfilgruppeValid()) return Refuse(u"ROLL_MSG_PROFILGRUPPE_EMPTY"_s, 43);
    return GetModel().IsSerieValid() || Refuse(u"ROLL_MSG_SERIE_EMPTY"_s, 49);
}
