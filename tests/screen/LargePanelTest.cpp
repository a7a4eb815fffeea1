// A panel with many fields in three columns and a sketch.
#include "tests/ScriptedUser.h"

#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "host/screen/Screen.h"

#include <QVBoxLayout>
#include <gtest/gtest.h>

using namespace Panels;

namespace {

// One shared format for all fields of the panel; the static is created on the first call.
const Z_NumberFormat &Millimetres() {
    static const Z_NumberFormat format{u"mm"_s, 2};
    return format;
}
// The lambda makes a new validator on each call, so no two fields have to share one.
auto mm() {
    return validator([] { return std::make_unique<Z_NumberValidator>(Millimetres()); });
}

using Slat = Z_Sarvel_RollladenleistenHolz;
// The order of the entries matters: a field marked beside has no label of its own and belongs to
// the one before it, as 27 to 24 under the two heads. Fields 34, 36 and 38 name no member of Slat
// and are read-only.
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

TEST(LargePanel, FitsTheScreen) {
    ScriptedUser user;
    QDialog dialog;
    // The layout makes the dialog the parent of the panel, so the dialog deletes it. No delete is
    // needed here.
    auto *const panel = new Z_WidgetContainer;
    (new QVBoxLayout{&dialog})->addWidget(panel);
    // Build creates the widgets that Show then fills, here with the values of a default Slat.
    slatPanel.Build(*panel);
    slatPanel.Show(Slat{}, *panel);
    // The dialog is shown before the checks, because Qt settles the final sizes of the widgets
    // only then.
    dialog.show();
    const Window window{*panel};
    window.Focus(17);
    // The key of the panel names the picture, and it is saved before the layout is checked.
    window.SavePicture(QString::fromLatin1(slatPanel.GetKey()));
    window.CheckLayout();
}

} // namespace
