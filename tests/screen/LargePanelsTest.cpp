// The largest panels of the module: they fit a screen of 1280 x 800, and nothing on them is cut off.
#include "ScriptedUser.h"

#include "model/Auswahl.h"
#include "model/Z_Sarvel_RollladenSystem.h"
#include "model/Z_Sarvel_RollladenleistenHolz.h"
#include "screen/Screen.h"
#include "screens/Commands.h"

#include <QVBoxLayout>
#include <gtest/gtest.h>

using namespace Panels;

namespace {

// The static lives until the program ends, so the reference can be handed out freely.
const Z_NumberFormat &Millimetres() {
    static const Z_NumberFormat format{u"mm"_s, 2};
    return format;
}
// Each call of the factory creates a validator with its own owner, while the format behind it is
// shared.
auto mm() {
    return validator([] { return std::make_unique<Z_NumberValidator>(Millimetres()); });
}
// Turns a table of values and text keys into the rows of a combo box. The text is what the user
// sees, and the value becomes the row data, so it need not match the position of the row. The list
// is captured by value because the lambda runs after choice has returned.
auto choice(Auswahl::Liste choices) {
    return rows([choices](Z_ListItemList &rows) {
        for (const auto &[value, key] : choices) rows.Add({ZGetText(QString::fromLatin1(key))}, value);
    });
}

using Slat = Z_Sarvel_RollladenleistenHolz;
// The numbers identify the fields, while the order of the entries places them: 27 follows 24 and
// comes before 25. Each pair under the heads consists of a labelled width and a thickness marked
// beside, so moving one entry alone tears its row apart.
const Panel<Slat> slatPanel{
    "ROLLLADEN_ROLLLADENLEISTE_HOLZ",
    {group("ROLL_ALLGEMEIN"),
     edit(2, "ROLL_KURZBEZEICHNUNG", &Slat::kurzbez, key(11)),
     edit(4, "ROLL_BEZEICHNUNG", &Slat::bezeichnung),
     check(6, "ZST_AKTIV", &Slat::aktiv),
     text(8, &Slat::drucktext),
     group("ROLL_HOLZTEIL"),
     edit(13, "ROLL_NUTBREITE", &Slat::nutbreiteholz, mm(), sketch("ROLL_ROLLLEISTEHOLZ_NUTBREITE_HOLZ")),
     edit(15, "ROLL_NUTTIEFE", &Slat::nuttiefeholz, mm(), sketch("ROLL_ROLLLEISTEHOLZ_NUTTIEFE_HOLZ")),
     edit(17, "ROLL_NIPPELMASS", &Slat::nippelmass, mm(), sketch("ROLL_ROLLLEISTEHOLZ_NIPPELMASS")),
     heads({"ROLL_BREITE", "ROLL_DICKE"}),
     edit(24, "ROLL_FERTIGMASS", &Slat::fertigmassbreite, mm(), sketch("ROLL_PROFIL_BREITE")),
     edit(27, "", &Slat::fertigmassdicke, mm(), sketch("ROLL_PROFIL_DICKE"), beside),
     edit(25, "ROLL_HOBELMASS", &Slat::hobelmassbreite, mm(), sketch("ROLL_PROFIL_BREITE")),
     edit(28, "", &Slat::hobelmassdicke, mm(), sketch("ROLL_PROFIL_DICKE"), beside),
     edit(26, "ROLL_ZUSCHNITTMASS", &Slat::zuschnittmassbreite, mm(), sketch("ROLL_PROFIL_BREITE")),
     edit(29, "", &Slat::zuschnittmassdicke, mm(), sketch("ROLL_PROFIL_DICKE"), beside),
     group("ROLL_ALUTEIL"),
     pick(32, "MAT_ARTIKELNUMMER", &Slat::artikelnummer),
     edit(34, "ROLL_BEZEICHNUNG", readOnly),
     edit(36, "ALU_VERSCHNITTSATZ", mm(), readOnly),
     edit(38, "ROLL_EKPREIS", mm(), readOnly),
     edit(40, "ROLL_NUTBREITE", &Slat::nutbreitealu, mm(), sketch("ROLL_ROLLLEISTEHOLZ_NUTBREITE_ALU")),
     edit(42, "ROLL_NUTTIEFE", &Slat::nuttiefealu, mm(), sketch("ROLL_ROLLLEISTEHOLZ_NUTTIEFE_ALU")),
     edit(44, "ROLL_DIFFERENZMASS", &Slat::differenzmass, mm(), sketch("ROLL_ROLLLEISTEHOLZ_DIFFERENZMASS")),
     group("ROLL_SKIZZE"),
     pick(46, "ROLL_SKIZZENNUMMER", &Slat::skizzennummer),
     picture(47)}};

using Data = Z_FuehrungsDaten;
// Many values lie in nested structures, which a single pointer to member cannot reach, so lambdas
// lead to them. They have to return auto &, because plain auto would yield a copy and a write
// would be lost. With auto &d the same lambda also accepts a const object. In the two areas with
// heads each left field is followed directly by its right partner: 24 by 30, 44 by 49.
const Panel<Data> guidePanel{
    "ROLLLADENSYSTEM_LEISTEN",
    {group("ROLL_ALLGEMEIN"),
     combo(12, "ROLL_MATERIALBEZUGFUEHRUNGEN", &Data::materialbezug, choice(Auswahl::materialbezugFuehrungen)),
     edit(7, "ROLL_PANZERLUFT", &Data::panzerluft, mm(), sketch("ROLL_ROLLLADENSYSTEM_PANZERLUFT")),
     edit(8, "ROLL_MIN_LICHTE", &Data::minlichte, mm(), sketch("ROLL_ROLLLADENSYSTEM_MIN_LICHTE")),
     edit(10, "ROLL_MIN_SICHTBREITE", &Data::minsichtbreite, mm(), sketch("ROLL_ROLLLADENSYSTEM_MIN_SICHTBREITE")),
     group("ROLL_AUSSENBEREICH"),
     pick(13, "ROLL_FUEHRUNGSLEISTE", [](auto &d) -> auto & { return d.aussenbereich.fuehrungsleiste.id; }, sketch("ROLL_ROLLLADENSYSTEM_FUEHRUNGSLEISTE")),
     pick(14, "ROLL_ZUSATZLEISTE", [](auto &d) -> auto & { return d.aussenbereich.zusatzleiste.id; }, sketch("ROLL_ROLLLADENSYSTEM_ZUSATZLEISTE")),
     pick(15, "ROLL_AUFSATZLEISTE", [](auto &d) -> auto & { return d.aussenbereich.aufsatzleiste.id; }, sketch("ROLL_ROLLLADENSYSTEM_AUFSATZLEISTE")),
     pick(16, "ROLL_ZUBEHOER", [](auto &d) -> auto & { return d.aussenbereich.zubehoer; }),
     column(),
     group("ROLL_PFOSTENBEREICH"),
     heads({"LINKS", "RECHTS"}),
     pick(24, "ROLL_FUEHRUNGSLEISTE", [](auto &d) -> auto & { return d.pfostenbereich.links.fuehrungsleiste.id; }),
     pick(30, "", [](auto &d) -> auto & { return d.pfostenbereich.rechts.fuehrungsleiste.id; }, beside),
     pick(25, "ROLL_ZUSATZLEISTE", [](auto &d) -> auto & { return d.pfostenbereich.links.zusatzleiste.id; }),
     pick(31, "", [](auto &d) -> auto & { return d.pfostenbereich.rechts.zusatzleiste.id; }, beside),
     pick(27, "ROLL_AUFSATZLEISTE", [](auto &d) -> auto & { return d.pfostenbereich.links.aufsatzleiste.id; }),
     pick(32, "", [](auto &d) -> auto & { return d.pfostenbereich.rechts.aufsatzleiste.id; }, beside),
     pick(26, "ROLL_ZUBEHOER", [](auto &d) -> auto & { return d.pfostenbereich.links.zubehoer; }),
     pick(33, "", [](auto &d) -> auto & { return d.pfostenbereich.rechts.zubehoer; }, beside),
     combo(35, "ROLL_AUSRICHTUNG_EINZELLEISTE", [](auto &d) -> auto & { return d.pfostenbereich.ausrichtungeinzelleiste; }, choice(Auswahl::ausrichtungeinzelleiste)),
     group("ROLL_KOPPLUNGSBEREICH"),
     heads({"LINKS", "RECHTS"}),
     pick(44, "ROLL_FUEHRUNGSLEISTE", [](auto &d) -> auto & { return d.kopplungsbereich.links.fuehrungsleiste.id; }),
     pick(49, "", [](auto &d) -> auto & { return d.kopplungsbereich.rechts.fuehrungsleiste.id; }, beside),
     pick(45, "ROLL_ZUSATZLEISTE", [](auto &d) -> auto & { return d.kopplungsbereich.links.zusatzleiste.id; }),
     pick(50, "", [](auto &d) -> auto & { return d.kopplungsbereich.rechts.zusatzleiste.id; }, beside),
     pick(46, "ROLL_AUFSATZLEISTE", [](auto &d) -> auto & { return d.kopplungsbereich.links.aufsatzleiste.id; }),
     pick(51, "", [](auto &d) -> auto & { return d.kopplungsbereich.rechts.aufsatzleiste.id; }, beside),
     pick(47, "ROLL_ZUBEHOER", [](auto &d) -> auto & { return d.kopplungsbereich.links.zubehoer; }),
     pick(52, "", [](auto &d) -> auto & { return d.kopplungsbereich.rechts.zubehoer; }, beside),
     combo(48, "ROLL_AUSRICHTUNG_EINZELLEISTE", [](auto &d) -> auto & { return d.kopplungsbereich.ausrichtungeinzelleiste; }, choice(Auswahl::ausrichtungeinzelleiste))}};

using System = Z_Sarvel_RollladenSystem;
// The combo boxes draw their rows from the Auswahl lists, and the member receives the value given
// there. The checks at the end form four pairs whose numbers differ by 4, such as 34 and 38; the
// second of each pair is marked beside and has to follow the first directly.
const Panel<System> systemPanel{
    "ROLLLADENSYSTEM_ALLGEMEIN",
    {group("ROLL_ALLGEMEIN"),
     edit(3, "ROLL_KURZBEZEICHNUNG", &System::kurzbez, key(20)),
     edit(5, "ROLL_BEZEICHNUNG", &System::bezeichnung),
     check(6, "ZST_AKTIV", &System::aktiv),
     combo(11, "ROLL_MATERIALBEZUG", &System::materialbezug, choice(Auswahl::materialbezug)),
     pick(43, "ZST_PROFILGRUPPE", &System::profilgruppe),
     pick(49, "ROLL_SERIE", &System::serie),
     text(7, &System::drucktext),
     group("ROLL_MASSE"),
     combo(15, "ROLL_KASTENVERMASSUNG", &System::kastenvermassung, choice(Auswahl::kastenvermassung)),
     combo(17, "ROLL_KASTENPANZERTEILUNG", &System::kastenpanzerteilung, choice(Auswahl::kastenpanzerteilung)),
     combo(23, "ROLL_PREISTABELLENBEZUG", &System::preistabellenbezug, choice(Auswahl::preistabellenbezug)),
     edit(19, "ROLL_PROFILVERSTAERKUNGAB", &System::profilverstaerkungab, mm()),
     edit(46, "ROLL_VERSTAERKUNGSKUERZUNG", &System::vstkuerzung, mm()),
     edit(47, "ROLL_PANZERZUGABE", &System::panzerzugabe, mm()),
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

// Three lists and no bound field. It is still a Panel of System so that CheckPanel can take it
// like the others. Each inner pair joins a control of the list with its command, for example 3
// with 1870, and no number may occur twice on the panel.
const Panel<System> assignmentPanel{"ROLLLADENSYSTEM_ZUORDNUNGLISTE",
                                    {group("ROLL_KASTENSYSTEME"), list(2, {{3, 1870}, {5, 1871}, {6, 1872}}), group("ROLL_PANZERSYSTEME"),
                                     list(12, {{9, 1873}, {10, 1874}, {11, 1875}}), group("ROLL_BEDIENSYSTEME"),
                                     list(18, {{15, 1876}, {16, 1877}, {17, 1878}})}};

// Builds one panel in a dialog of its own and measures it. T follows from the table, and its
// default values are shown, so the widths do not depend on data. focused has to be the number of a
// control on that panel.
template <class T> void CheckPanel(const Panel<T> &table, int focused) {
    ScriptedUser user;
    QDialog dialog;
    // Adding it to the layout gives the panel to the dialog, which deletes it at the end of the
    // function.
    auto *const panel = new Z_WidgetContainer;
    (new QVBoxLayout{&dialog})->addWidget(panel);
    // The widgets have to exist before Show can put values into them.
    table.Build(*panel);
    table.Show(T{}, *panel);
    // Sizes are reliable only once the dialog is shown; before that the layout has not been
    // applied and the checks below would measure default sizes.
    dialog.show();
    Window window{*panel};
    window.Focus(focused);
    // Saved ahead of the expectations, so a panel that fails them leaves a picture to look at.
    window.SavePicture(QString::fromLatin1(table.GetKey()));
    // The limits stay below 1280 x 800, by 40 in width and 140 in height, because width() and
    // height() do not include the window frame.
    EXPECT_LE(dialog.width(), 1240);
    EXPECT_LE(dialog.height(), 660);
    // The search covers labels at any depth. A label narrower than its size hint cuts off its
    // text: one that wants 120 and gets 100 fails, and its text is printed to identify it.
    for (QLabel *const label : dialog.findChildren<QLabel *>())
        EXPECT_GE(label->width(), label->sizeHint().width()) << qPrintable(label->text());
}

// The commands are registered before the first panel is built, since assignmentPanel refers to
// commands by number. EXPECT does not end the test, so one panel that is too large does not keep
// the rest from being checked.
TEST(LargePanels, FitTheScreen) {
    RegisterModuleCommands();
    CheckPanel(assignmentPanel, 2);
    CheckPanel(slatPanel, 17);
    CheckPanel(guidePanel, 14);
    CheckPanel(systemPanel, 3);
}

} // namespace
