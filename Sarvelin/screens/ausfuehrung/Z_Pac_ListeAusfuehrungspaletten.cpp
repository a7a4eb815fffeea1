/*
 * Describes the list of variant palettes and the dialog for one palette with its colour. The three
 * number fields for red, green and blue are the only source of the colour: the preview is drawn
 * from them, and the colour chooser starts from them and writes its result back to them. Prepare
 * connects the widgets, and ShowName fits the dialog to the record shown.
 */
#include "Sarvelin/screens/ausfuehrung/Z_Pac_ListeAusfuehrungspaletten.h"

#include "host/screen/StandardDialogs.h"

using namespace Panels;

namespace {

using Palette = Z_Sarvel_AusfPalette;
using View = Dialog<Z_Uc_Ausfuehrungspaletten, Palette>::View;

// Widget ids, used both in the panel and by the functions that read and write the fields.
constexpr int rot = 8, gruen = 9, blau = 10, vorschau = 20;

const Panel<Palette> panel{
    "ROLLLADEN_AUSFUEHRUNGSPALETTE",
    {group("ROLL_ALLGEMEIN"), edit(5, "ROLL_KURZBEZEICHNUNG", &Palette::kurzbez, key(20)),
     edit(6, "ROLL_BEZEICHNUNG", &Palette::bezeichnung, freeText), check(19, "ZST_AKTIV", &Palette::aktiv),
     text(15, &Palette::drucktext), column(), group("ROLL_FARBE"), edit(rot, "ROLL_ROT", &Palette::farberot, farbwert),
     edit(gruen, "ROLL_GRUEN", &Palette::farbegruen, farbwert), edit(blau, "ROLL_BLAU", &Palette::farbeblau, farbwert),
     button(7, "ROLL_FARBE_WAEHLEN"), edit(11, "ALU_FARBCODE", &Palette::farbcode, freeText), picture(vorschau)}};

// Invalid while no value is entered.
QColor GetFarbe(const View &view) {
    // Only three empty fields count as no colour; one filled field is enough for a value. With
    // 255, 128 and 0 the result is an orange, while a number above 255 makes the QColor invalid.
    const auto &edits = {rot, gruen, blau};
    if (std::ranges::all_of(edits, [&](int id) { return view.GetEdit(id)->GetText().isEmpty(); })) return {};
    return {view.GetEdit(rot)->GetInt32(), view.GetEdit(gruen)->GetInt32(), view.GetEdit(blau)->GetInt32()};
}

void ShowFarbe(View &view) { view.GetPictureViewer(vorschau)->SetBackground(GetFarbe(view)); }

void ChooseFarbe(View &view) {
    QColor farbe = GetFarbe(view);
    // ChooseColor changes farbe in place. After a cancel the fields keep their values.
    if (!Z_ColorDialog::ChooseColor(farbe)) return;
    view.GetEdit(rot)->SetInt32(farbe.red());
    view.GetEdit(gruen)->SetInt32(farbe.green());
    view.GetEdit(blau)->SetInt32(farbe.blue());
    // Drawn here directly, so the preview does not depend on whether setting a field by code
    // counts as a change.
    ShowFarbe(view);
}

void Prepare(View &view) {
    // The handlers keep a reference to the view and sit on its own widgets.
    view.GetPushButton(7)->OnPressed([&view] { ChooseFarbe(view); });
    for (const int id : {rot, gruen, blau}) view.GetEdit(id)->OnChanged([&view] { ShowFarbe(view); });
}

// The name of the colour-neutral palette follows the user's language.
void ShowName(View &view) {
    // Comes before the early return, since the preview is needed for ordinary palettes too.
    ShowFarbe(view);
    if (view.GetObject().GetKennungFarbneutral() != 1) return;
    view.GetEdit(6)->SetText(ZGetText(u"ROLL_FARBKZ_AUSF_FARBNEUTRAL"_s));
    // The text was replaced by the translated one, so there is nothing for the user to enter here.
    view.GetEdit(6)->SetReadOnly(true);
}

} // namespace

Z_Pac_AusfuehrungsPalette::Z_Pac_AusfuehrungsPalette(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammdatenDialog{
          runMode,
          parent,
          {.panel = panel, .settings = {.window = "ROLLLADEN_AUSFUEHRUNGSPALETTE"}, .prepare = Prepare, .show = ShowName}} {}

Z_Pac_ListeAusfuehrungspaletten::Z_Pac_ListeAusfuehrungspaletten(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammlistePac{
          runMode,
          parent,
          {.titel = "ROLL_AUSFUEHRUNGSPALETTEN",
           .message = "M6",
           .layout = {.lists = "LISTE_AUSFPALETTEN"},
           .columns =
               {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 250}, {"ZST_AKTIV"}, {"ZST_WINDOWSFARBE"}, {"ALU_FARBCODE"}},
           .pictures = {u"UNLOCK"_s, u"LOCK"_s},
           .fill = [](auto &model, auto &rows) { model.FillAusfPaletteListItems(rows); },
           .create = Opens<Z_Pac_AusfuehrungsPalette>("ROLL_AUSFUEHRUNGSPALETTE_ANLEGEN"),
           .edit = Opens<Z_Pac_AusfuehrungsPalette>("ROLL_AUSFUEHRUNGSPALETTE_BEARBEITEN"),
           .question = "ROLL_QST_DELETE_AUSFUEHRUNGSPALETTEN",
           .menu = {Befehl::neu, Befehl::bearbeiten, Befehl::loeschen, 0, Commands::print}}} {}
