/*
 * Describes the dialog for one Z_Kasten as data for ElementDialog. The panel ties the measures and
 * the outer profile to members of the element, and Profile supplies the table of box profiles
 * along with the command that opens the insert heights. The id 6 and the commands liste2 and
 * einsatzhoehen link panel and table, so a change in one place has to be made in the other.
 */
#include "Sarvelin/screens/kasten/Z_Pac_Kasten.h"

#include "Sarvelin/screens/Picks.h"
#include "Sarvelin/screens/Systemeditor.h"
#include "Sarvelin/screens/kasten/Z_Pac_KastenProfil.h"
#include "Sarvelin/screens/kasten/Z_Pac_ListeKastenGrenzMasse.h"

using namespace Panels;

namespace {

// A short name of the box module, or a profile of the system's profile module, from any of its groups.
void ChooseAussenprofil(Z_ChooseButton &pick) {
    // Starts with the text of the button, so the choosers can begin at the present value, and
    // later carries the choice back.
    QString name = pick.GetText();
    const int materialbezug = UseCase<Z_Uc_KastenSystem>()->GetModel()->GetObject().GetMaterialbezug();
    // The material is that of the system, read at each click. When it has a profile module, a
    // cancelled choice of the group ends here: the else belongs to the outer condition, so the box
    // module is asked only if there is no profile module.
    if (const auto *const module = GetProfilAuswaehler(materialbezug)) {
        if (module->ChooseProfilgruppe(name)) ChooseProfil(*module, u"20"_s, name, pick);
    } else if (Z_Sarvelin_AuswaehlerHubrex::GetInstance()->ChooseKurzbez(name)) {
        // Reached only after a choice; otherwise the button keeps its text.
        pick.SetText(name);
    }
}

// Control 34 stands for Befehl::einsatzhoehen, which Profile answers through its entry in others;
// the other controls of the list go with liste2.
const Panel<Z_Kasten> panel = elementPanel<Z_Kasten>(
    "ROLLLADEN_KASTEN_ALLGEMEIN",
    {column(), group("ROLL_MASSE"), edit(25, "ROLL_KASTENHOEHE", &Z_Kasten::kastenhoehe, millimetre()),
     edit(27, "ROLL_KASTENTIEFE", &Z_Kasten::kastentiefe, millimetre()),
     edit(23, "ROLL_KASTENEINSTAND", &Z_Kasten::kasteneinstand, millimetre()),
     edit(21, "ROLL_PANZERZUGABE", &Z_Kasten::panzerzugabe, millimetre()),
     edit(29, "ROLL_MAX_KASTENBREITE", &Z_Kasten::maxkastenbreite, millimetre()),
     edit(31, "ROLL_MAX_PANZERFLÄCHE", &Z_Kasten::maxpanzerflaeche, squareMetre()),
     check(28, "ROLL_BMODIKASTEN", &Z_Kasten::bmodikasten),
     pick(33, "ROLL_BLDR_AUSSENPROFIL", &Z_Kasten::aussenprofil,
          made<Z_ChooseButton>([](Z_ChooseButton &pick) { pick.OnPicked([&pick] { ChooseAussenprofil(pick); }); }))},
    list(6, Befehl::liste2, {3, 4, 5}, {{34, Befehl::einsatzhoehen}}));

std::vector<Z_ScreenList> Profile(Z_Pac_Model_Kastensystem &model, Z_Pac_Basis &pac) {
    // Takes the rows of the table but ignores them, as the insert heights don't depend on a
    // selected profile; this goes with Z_Rows::Any below. The screen is a temporary and lives only
    // until Start returns.
    const auto showEinsatzHoehen = [&pac](const Z_ListItemList &) {
        Z_Pac_ListeKastenGrenzMasse{&pac}.Start();
        return false;
    };
    // The callbacks keep references to model and pac, not to locals of this function, so they stay
    // valid after the return as long as those two live.
    return {ElementList<Z_Pac_KastenProfil>(pac, model.GetKastenProfile(), Befehl::liste2, "ROLL_KASTENPROFIL",
                                            {.id = 6,
                                             .columns = {{"ROLL_PROFILART", 150},
                                                         {"ROLL_KURZBEZEICHNUNG", 150},
                                                         {"ROLL_BEZEICHNUNG", 250},
                                                         {"ANZAHL", 100, &Formats().GetPieceFormat()},
                                                         {"ROLL_LAENGENKORREKTUR", 100, &Formats().GetMillimeterFormat()},
                                                         {"ZST_VERWENDUNG", 150},
                                                         {"ROLL_BEDIENKENNZEICHEN", 100},
                                                         {"ROLL_LISTVIEW_PROFIL_DURCHGEHEND", 100},
                                                         {"ROLL_LISTVIEW_PROFILAUSFUEHRUNG_BLENDE", 100}},
                                             .fill = [&model](Z_ListItemList &rows) { model.FillKastenProfilItems(rows); },
                                             .titleKey = u"ROLL_KASTENPROFILE"_s,
                                             .remove = {.questionKey = "ROLL_QST_DELETE_KASTENPROFIL"},
                                             .others = {{Befehl::einsatzhoehen, Z_Rows::Any, showEinsatzHoehen}}})};
}

} // namespace

// No show callback is needed, since no control here is switched by the data of the system.
Z_Pac_Kasten::Z_Pac_Kasten(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
    : ElementDialog{runMode,
                    parent,
                    cursor,
                    {.panel = panel, .settings = {.window = "DLG_EDIT_KASTEN", .lists = "KASTEN"}, .lists = Profile}} {}
