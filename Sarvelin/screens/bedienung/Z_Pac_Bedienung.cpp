/*
 * Describes the dialog for one Z_Bedienung as data and leaves its running to ElementDialog. The
 * panel ties each numbered field to a member of the element, Artikel supplies the table of
 * articles, and the constructor hands both over together with a callback that depends on the
 * system. The ids 6 and 42 and the command Befehl::liste2 each occur in more than one of these
 * places and have to agree.
 */
#include "Sarvelin/screens/bedienung/Z_Pac_Bedienung.h"

#include "Sarvelin/screens/ProfilFeld.h"
#include "Sarvelin/screens/Systemeditor.h"
#include "Sarvelin/screens/bedienung/Z_Pac_BedienArtikel.h"

using namespace Panels;

namespace {

// What is out of range would be lost when the system is read again.
const auto abzug = millimetre(0.0, Z_Bedienung::groessterAbzug);

// Field 34 is read-only and tied to no member; its id goes to the profile field as profilbreite.
// The three deductions share the limited format abzug, while the other measures take an open
// millimetre().
const Panel<Z_Bedienung> panel = elementPanel<Z_Bedienung>(
    "ROLLLADEN_BEDIENUNG_ALLGEMEIN",
    {column(), group("ROLL_GRENZMASSE"), edit(25, "ZST_MAX_BREITE", &Z_Bedienung::maxbreite, millimetre()),
     edit(27, "ZST_MAX_HOEHE", &Z_Bedienung::maxhoehe, millimetre()),
     edit(23, "ROLL_MAX_FLAECHE", &Z_Bedienung::maxflaeche, squareMetre()),
     edit(21, "ROLL_MAX_GEWICHT", &Z_Bedienung::maxgewicht, kilogram()),
     check(28, "ROLL_BEDIENUNG_BMODI", &Z_Bedienung::bmodibedienung), code(29, "ROLL_BEDIENKENNZEICHEN", &Z_Bedienung::bedienkz),
     pick(42, "ROLL_BEARBEITUNGSVORGABE", &Z_Bedienung::bearbeitungsvorgabe, made<Z_ChooseButton>([](Z_ChooseButton &pick) {
              pick.OnPicked([&pick] {
                  const auto vorgabe = ZEnterText(u"ROLL_BEARBEITUNGSVORGABE"_s, 0);
                  // Without a result from the entry the button keeps the text it had.
                  if (vorgabe) pick.SetText(*vorgabe);
              });
          })),
     column(), group("ROLL_KASTENPROFIL"),
     profilFeld<Z_Uc_BedienSystem>(32, "ZST_PROFIL", &Z_Bedienung::kastenprofil, &Z_Bedienung::kastenprofilkurzbez,
                                   {.profilbreite = 34}),
     edit(34, "ROLL_BREITE", millimetre(), readOnly),
     edit(36, "ROLL_ABZUGSMASS_BEDIENSEITE", &Z_Bedienung::abzugsmassbedienseite, abzug),
     edit(40, "ROLL_ABZUGSMASS_TEILUNGMITTE", &Z_Bedienung::abzugsmassteilungmitte, abzug),
     edit(39, "ROLL_ABZUGSMASS_ENDSEITE", &Z_Bedienung::abzugsmassendseite, abzug)},
    list(6, Befehl::liste2, {3, 4, 5}));

// The row filler holds the model by reference and runs after this function has returned, so the
// model has to outlive the list.
std::vector<Z_ScreenList> Artikel(Z_Pac_Model_Bediensystem &model, Z_Pac_Basis &pac) {
    return {ElementList<Z_Pac_BedienArtikel>(pac, model.GetBedienArtikel(), Befehl::liste2, "ROLL_BEDIENARTIKEL",
                                             {.id = 6,
                                              .columns = {{"ROLL_KURZBEZEICHNUNG", 150},
                                                          {"ROLL_BEZEICHNUNG", 250},
                                                          {"ROLL_ARTIKELMENGE", 150, &Formats().GetPieceFormat()},
                                                          {"ROLL_BEDIENSEITE", 150}},
                                              .fill = [&model](Z_ListItemList &rows) { model.FillBedienArtikelItems(rows); },
                                              .titleKey = u"ROLL_BEDIENARTIKEL"_s,
                                              .remove = {.questionKey = "ROLL_QST_DELETE_BEDIENARTIKEL"}})};
}

} // namespace

// GetModel().GetObject() is the system, not the operation being edited, so the material of the
// whole system decides whether button 42 can be used. The callback only switches the button; a
// text that is already in it stays.
Z_Pac_Bedienung::Z_Pac_Bedienung(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
    : ElementDialog{
          runMode,
          parent,
          cursor,
          {.panel = panel,
           .settings = {.window = "DLG_EDIT_BEDIENUNG", .lists = "BEDIENUNG"},
           // Only aluminium profiles are machined.
           .show =
               [](auto &view) { view.GetChooseButton(42)->Enable(view.GetModel().GetObject().GetMaterialbezug() == Aluminium); },
           .lists = Artikel}} {}
