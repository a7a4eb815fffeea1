/*
 * Shows the insert heights of a box as a page with a single list. The panel reserves the place and
 * the buttons, EinsatzHoehen supplies columns, rows and commands from the model, and
 * Z_Pac_KastenPanzerHoehen is the dialog for one entry.
 */
#include "Sarvelin/screens/kasten/Z_Pac_ListeKastenGrenzMasse.h"

#include "Sarvelin/screens/kasten/Z_Pac_KastenPanzerHoehen.h"

using namespace Panels;

namespace {

// List number 5 and the command set must match those in EinsatzHoehen, which fills this widget.
const PanelTable panel{"ROLLLADEN_KASTEN_GRENZMASSE", {list(5, Befehl::hauptliste, {4, 3, 2})}};

std::vector<Z_ScreenList> EinsatzHoehen(Z_Pac_Model_Kastensystem &model, Z_Pac_Basis &pac) {
    // The fill callback holds the model by reference, so the model must outlive the list.
    return {ElementList<Z_Pac_KastenPanzerHoehen>(pac, model.GetEinsatzHoehen(), Befehl::hauptliste, "ROLL_EINSATZHOEHE_PANZER",
                                                  {.id = 5,
                                                   .columns = {{"ROLL_PANZERSYSTEM", 150},
                                                               {"ROLL_PANZER", 150},
                                                               {"ROLL_BEZEICHNUNG", 250},
                                                               {"ROLL_MAX_PANZERHOEHE", 150, &Formats().GetMillimeterFormat()}},
                                                   .fill = [&model](Z_ListItemList &rows) { model.FillEinsatzHoehenItems(rows); },
                                                   .titleKey = u"ROLL_EINSATZHOEHEN_PANZER"_s,
                                                   .remove = {.questionKey = "ROLL_QST_DELETE_PANZERHOEHEN"}})};
}

} // namespace

// The caller passes no run mode; it is taken from the user's edit mode once, when the page is
// built.
Z_Pac_ListeKastenGrenzMasse::Z_Pac_ListeKastenGrenzMasse(Z_Pac_Basis *parent)
    : ListenSeite{{ZSarvelin_Users::GetInstance()->IsEditMode() ? Z_PacRunMode::CloseDialog : Z_PacRunMode::ReadOnlyDialog,
                   u"ROLL_EINSATZHOEHEN_PANZER"_s},
                  parent,
                  {panel, {.window = "DLG_EDIT_KASTENGRENZMASSE", .lists = "LISTE_KASTENGRENZMASSE"}, EinsatzHoehen}} {}
