/*
 * Builds the dialog for one profile of a box: a constant panel ties widget numbers to members of
 * Z_KastenProfil, and a few callbacks add the rules between fields. The tick for continuous
 * division depends on the selected usage. The show callback works out its lock from the data,
 * while a newly selected usage may also clear it. Leaving the profile empty is reported as a
 * fault.
 */
#include "Sarvelin/screens/kasten/Z_Pac_KastenProfil.h"

#include "Sarvelin/screens/ProfilFeld.h"

using namespace Panels;

namespace {

using Profil = Z_KastenProfil;
using View = DialogView<Z_Uc_KastenSystem, Profil>;

namespace Feld {
// The numbers by which the callbacks and the profile field look up widgets. The panel also uses 9,
// 10, 15 and 18 directly, so a new field needs a number outside both sets.
constexpr int art = 22, profil = 11, bezeichnung = 4, einheit = 13, verwendung = 7, durchgehend = 14;
} // namespace Feld

const Panel<Profil> panel{
    "ROLLLADEN_KASTEN_PROFIL",
    {combo(Feld::art, "ROLL_PROFILART", &Profil::profilart,
           rows([](Z_ListItemList &items) { UseCase<Z_Uc_KastenSystem>()->GetModel()->FillKastenProfilArtItems(items); })),
     profilFeld<Z_Uc_KastenSystem>(Feld::profil, "ZST_PROFIL", &Profil::profil, &Profil::kurzbez,
                                   {.art = Feld::art, .bezeichnung = Feld::bezeichnung, .einheit = Feld::einheit}),
     edit(Feld::bezeichnung, "ROLL_BEZEICHNUNG", readOnly), edit(Feld::einheit, "ROLL_MENGENEINHEIT", limit(10), readOnly),
     combo(Feld::verwendung, "ZST_VERWENDUNG", &Profil::verwendung, choice(Auswahl::kastenprofilVerwendung)),
     edit(9, "ANZAHL", &Profil::anzahl, piece()), edit(10, "ROLL_LAENGENKORREKTUR", &Profil::laengenkorrektur, millimetre()),
     code(18, "ROLL_BEDIENKENNZEICHEN", &Profil::bedienkz),
     check(Feld::durchgehend, "ROLL_DURCHGEHENDBEITEILUNG", &Profil::durchgehendbeiteilung),
     check(15, "ROLL_AUSFBLENDE", &Profil::ausfblende)}};

// Only a profile on one of the sides can be continuous where the box is divided.
bool CanBeDurchgehend(const View &view) {
    // With no usage selected the tick stays possible. Otherwise the value must be above 1: usage 2
    // allows it, usage 1 does not.
    constexpr int nurWellenteilung = 1;
    const auto *const verwendung = view.GetComboBox(Feld::verwendung)->GetSelectedData();
    return !verwendung || verwendung->GetInt32Data() > nurWellenteilung;
}
// A tick from the data can still be taken away.
void ShowDurchgehend(View &view) {
    Z_CheckBox &durchgehend = *view.GetCheckBox(Feld::durchgehend);
    durchgehend.SetReadOnly(!CanBeDurchgehend(view) && !durchgehend.GetCheck());
}
void OnVerwendung(View &view) {
    // Clear before working out the lock: with usage 1 and the tick still set, ShowDurchgehend
    // would leave the box editable.
    if (!CanBeDurchgehend(view)) view.GetCheckBox(Feld::durchgehend)->SetCheck(0);
    ShowDurchgehend(view);
}

} // namespace

Z_Pac_KastenProfil::Z_Pac_KastenProfil(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
    : ElementDialog{
          runMode,
          parent,
          cursor,
          {.panel = panel,
           .settings = {.window = "ROLLLADEN_KASTENPROFIL"},
           .prepare = [](View &view) { view.GetComboBox(Feld::verwendung)->OnSelected([&view] { OnVerwendung(view); }); },
           .show = ShowDurchgehend,
           .fault =
               [](View &view) {
                   return view.GetChooseButton(Feld::profil)->GetText().isEmpty() ? "ROLL_MSG_PROFILNUMMER_EMPTY" : "";
               }}} {}
