/*
 * Describes the page with the general data of a system and keeps material, profile group and
 * series consistent. The base view handles material and group; this view adds the series, which
 * can be chosen only within a group. A change of material or group therefore clears the series
 * through Reset, and ValidateData checks the three in the order in which they depend on each
 * other.
 */
#include "Sarvelin/screens/rollladen/Z_Pac_RollladenSystem.h"

#include "Sarvelin/screens/Fields.h"

using namespace Panels;

namespace {

using System = Z_Sarvel_RollladenSystem;

namespace Id {
// The ids that the code below needs again; the other widgets are served by the table alone.
constexpr int materialbezug = 11, profilgruppe = 43, serie = 49;
}

const Panel<System> panel{
    "ROLLLADENSYSTEM_ALLGEMEIN",
    {group("ROLL_ALLGEMEIN"),
     edit(3, "ROLL_KURZBEZEICHNUNG", &System::kurzbez, key(20)),
     edit(5, "ROLL_BEZEICHNUNG", &System::bezeichnung, freeText),
     check(6, "ZST_AKTIV", &System::aktiv),
     combo(Id::materialbezug, "ROLL_MATERIALBEZUG", &System::materialbezug, choice(Auswahl::materialbezug)),
     pick(Id::profilgruppe, "ZST_PROFILGRUPPE", &System::profilgruppe),
     pick(Id::serie, "ROLL_SERIE", &System::serie),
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

// The base view gets the ids of the material and the group. It knows nothing of the series button,
// so the overrides below have to look after it.
Z_Pac_View_RollladenSystem::Z_Pac_View_RollladenSystem(Model &model)
    : MaterialbezugView{model, panel, {.window = "ROLLLADEN_ROLLADENSYSTEM"}, {Id::materialbezug, Id::profilgruppe}} {}

void Z_Pac_View_RollladenSystem::RegisterEvents() {
    MaterialbezugView::RegisterEvents();
    GetChooseButton(Id::serie)->OnPicked([this] { ChooseSerie(); });
}

// Without profile groups for the material there is nothing to choose a series from, so the button
// is disabled.
void Z_Pac_View_RollladenSystem::ShowMaterialbezug() {
    MaterialbezugView::ShowMaterialbezug();
    GetChooseButton(Id::serie)->Enable(HasProfilgruppe(GetObject().GetMaterialbezug()));
}

void Z_Pac_View_RollladenSystem::Reset(int materialbezug, const QString &profilgruppe) {
    // A series of the former group must not remain beside the new one.
    GetChooseButton(Id::serie)->SetText({});
    MaterialbezugView::Reset(materialbezug, profilgruppe);
}

void Z_Pac_View_RollladenSystem::ChooseSerie() {
    // Read from the button and not from the object, so that a group counts as soon as it is
    // picked.
    const QString profilgruppe = GetChooseButton(Id::profilgruppe)->GetText();
    if (profilgruppe.isEmpty())
        return ZRefuse(u"ROLL_MSG_PROFILGRUPPE_EMPTY"_s, GetBaseWidget().GetPac()->GetRunMode().captionKey);
    QString serie;
    // The button takes the series only when the chooser reports success; otherwise the former one
    // stays.
    if (GetProfilAuswaehler(GetObject().GetMaterialbezug())->ChooseSerie(profilgruppe, serie))
        GetChooseButton(Id::serie)->SetText(serie);
}

// The first failing check ends the validation. A missing group is reported before a missing
// series, because the user cannot pick a series without it. Each refusal names the widget
// concerned.
bool Z_Pac_Ctrl_RollladenSystem::ValidateData() {
    if (!StammdatenCtrl::ValidateData()) return false;
    if (!GetModel().IsProfilgruppeValid()) return Refuse(u"ROLL_MSG_PROFILGRUPPE_EMPTY"_s, Id::profilgruppe);
    return GetModel().IsSerieValid() || Refuse(u"ROLL_MSG_SERIE_EMPTY"_s, Id::serie);
}
