/*
 * Sets up the list of wooden slats and the dialog for one, with its measures, its aluminium part
 * and a drawing. Most fields are bound to members by the panel. The drawing is not: ShowZeichnung
 * fetches it by the sketch number, both when the dialog shows its object and when the user picks
 * or empties the number.
 */
#include "Sarvelin/screens/stammdaten/Z_Pac_ListeRollladenleistenHolz.h"

#include "Sarvelin/massdata/MassData.h"
#include "Sarvelin/screens/Picks.h"

using namespace Panels;

namespace {

using Leiste = Z_Sarvel_RollladenleistenHolz;
using View = Dialog<Z_Uc_RollladenleistenHolz, Leiste>::View;

// Ids that the panel and the functions for the drawing share.
constexpr int skizzennummer = 46, zeichnung = 47;

// Width and thickness share a row: 24 has the caption, and 27 stands beside it with an empty one.
// The fields 34, 36 and 38 have no member, because they show data of the article. The pick of the
// article number, 32, gets their ids to fill them, so a changed id must be changed in both places.
const Panel<Leiste> panel{
    "ROLLLADEN_ROLLLADENLEISTE_HOLZ",
    {group("ROLL_ALLGEMEIN"),
     edit(2, "ROLL_KURZBEZEICHNUNG", &Leiste::kurzbez, key(11)),
     edit(4, "ROLL_BEZEICHNUNG", &Leiste::bezeichnung, freeText),
     check(6, "ZST_AKTIV", &Leiste::aktiv),
     text(8, &Leiste::drucktext),
     pick(skizzennummer, "ROLL_SKIZZENNUMMER", &Leiste::skizzennummer, skizze("PQ")),
     picture(zeichnung, "ROLL_SKIZZE"),
     column(),
     group("ROLL_HOLZTEIL"),
     edit(13, "ROLL_NUTBREITEHOLZ", &Leiste::nutbreiteholz, millimetre(), sketch("ROLL_ROLLLEISTEHOLZ_NUTBREITE_HOLZ")),
     edit(15, "ROLL_NUTTIEFEHOLZ", &Leiste::nuttiefeholz, millimetre(), sketch("ROLL_ROLLLEISTEHOLZ_NUTTIEFE_HOLZ")),
     edit(17, "ROLL_ROLLLEISTEHOLZ_NIPPELMASS", &Leiste::nippelmass, millimetre(), sketch("ROLL_ROLLLEISTEHOLZ_NIPPELMASS")),
     heads({"ROLL_BREITE", "ROLL_DICKE"}),
     edit(24, "ROLL_FERTIGMASS", &Leiste::fertigmassbreite, millimetre(), sketch("ROLL_PROFIL_BREITE")),
     edit(27, "", &Leiste::fertigmassdicke, millimetre(), beside, sketch("ROLL_PROFIL_DICKE")),
     edit(25, "ROLL_HOBELMASS", &Leiste::hobelmassbreite, millimetre(), sketch("ROLL_PROFIL_BREITE")),
     edit(28, "", &Leiste::hobelmassdicke, millimetre(), beside, sketch("ROLL_PROFIL_DICKE")),
     edit(26, "ROLL_ZUSCHNITTMASS", &Leiste::zuschnittmassbreite, millimetre(), sketch("ROLL_PROFIL_BREITE")),
     edit(29, "", &Leiste::zuschnittmassdicke, millimetre(), beside, sketch("ROLL_PROFIL_DICKE")),
     group("ROLL_ALUTEIL"),
     pick(32, "MAT_ARTIKELNUMMER", &Leiste::artikelnummer, basisartikel({.bezeichnung = 34, .preis = 38, .verschnitt = 36})),
     edit(34, "ROLL_BEZEICHNUNG", readOnly),
     edit(36, "ALU_VERSCHNITTSATZ", percent(), readOnly),
     edit(38, "ZST_PREIS", price(), readOnly),
     edit(40, "ROLL_ROLLLEISTEHOLZ_NUTBREITE_ALU", &Leiste::nutbreitealu, millimetre(),
          sketch("ROLL_ROLLLEISTEHOLZ_NUTBREITE_ALU")),
     edit(42, "ROLL_ROLLLEISTEHOLZ_NUTTIEFE_ALU", &Leiste::nuttiefealu, millimetre(), sketch("ROLL_ROLLLEISTEHOLZ_NUTTIEFE_ALU")),
     edit(44, "ROLL_ROLLLEISTEHOLZ_DIFFERENZMASS", &Leiste::differenzmass, millimetre(),
          sketch("ROLL_ROLLLEISTEHOLZ_DIFFERENZMASS"))}};

// Nothing when the drawing service has no such drawing.
void ShowZeichnung(View &view) {
    // The button holds the current choice, which the object may not have yet.
    const QString schluessel = view.GetChooseButton(skizzennummer)->GetText();
    X_Blob bild;
    Z_EnhancedMetaFile zeichnungen;
    // An empty number ends here without a request to the service.
    const bool found = !schluessel.isEmpty() && UseCase<Z_Uc_RollladenleistenHolz>()->GetSkizzeEmf(u"P"_s, schluessel, bild);
    // The blob is converted only after a successful request, since otherwise it holds no drawing.
    const auto archive = found ? bild.ToZArchiveSC() : nullptr;
    // The test for the archive comes first, because there is none when nothing was found.
    const bool loaded = archive && zeichnungen.LoadFromArchiveRaw(*archive);
    // Every failure ends in a null pointer. With an empty number, for example, found is false,
    // archive is null and loaded is false, so no drawing of a former number is handed to the
    // viewer.
    view.GetPictureViewer(zeichnung)->SetMetaFile(loaded ? &zeichnungen : nullptr);
}

// After the pick has taken the new number.
void Prepare(View &view) {
    // Both events need the handler: a new number brings another drawing, and an emptied one must
    // take the old drawing away. The view is captured by reference, so it must live as long as its
    // button can call back.
    view.GetChooseButton(skizzennummer)->OnPicked([&view] { ShowZeichnung(view); });
    view.GetChooseButton(skizzennummer)->OnEmptied([&view] { ShowZeichnung(view); });
}

} // namespace

// Prepare connects the events, while ShowZeichnung is also given as show, so that the drawing
// appears for a slat that is opened with a number already set.
Z_Pac_RollladenleistenHolz::Z_Pac_RollladenleistenHolz(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammdatenDialog{runMode,
                       parent,
                       {.panel = panel,
                        .settings = {.window = "ROLLLADEN_ROLLLADENLEISTENHOLZ"},
                        .prepare = Prepare,
                        .show = ShowZeichnung}} {}

// Duplicating and the mass change are each named twice, once as an ability of the list and once as
// a command in the menu. Take out or add both together, so that the menu offers just what the list
// can do.
Z_Pac_ListeRollladenleistenHolz::Z_Pac_ListeRollladenleistenHolz(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammlistePac{runMode,
                    parent,
                    {.titel = "ROLL_ROLLLADENLEISTEN_HOLZ",
                     .layout = {.window = "DLG_EDIT_LISTE_ROLLLADENLEISTENHOLZ", .lists = "LISTE_ROLLLADENLEISTENHOLZ"},
                     .fill = [](auto &model, auto &rows) { model.FillRollladenleistenHolzListItems(rows); },
                     .create = Opens<Z_Pac_RollladenleistenHolz>("ROLL_ROLLLADENLEISTENHOLZ_ANLEGEN"),
                     .edit = Opens<Z_Pac_RollladenleistenHolz>("ROLL_ROLLLADENLEISTENHOLZ_BEARBEITEN"),
                     .question = "ROLL_QST_DELETE_SYSTEME",
                     .duplicates = true,
                     .others = {MassData::Massenaenderung<Leiste>()},
                     .menu = {Befehl::neu, Befehl::bearbeiten, Befehl::loeschen, Befehl::duplizieren, 0, Befehl::massenaenderung,
                              0, Commands::print}}} {}
