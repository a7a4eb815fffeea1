/*
 * Sets up the editor of a curtain system with its list of curtains, and adds a question to its
 * validation. Before the data is accepted, the use case works out which boxes would lose insert
 * heights through the change, and the user has to agree to that.
 */
#include "Sarvelin/screens/panzer/Z_Pac_PanzerSystem.h"

#include "Sarvelin/screens/panzer/Z_Pac_Panzer.h"

bool Z_Pac_Ctrl_PanzerSystem::ValidateData() {
    // The general checks come first, so that nobody is asked about the consequences of data that
    // is refused anyway.
    if (!SystemCtrl::ValidateData()) return false;
    const QStringList verluste = GetUseCase().GetFolgen(GetModel().GetObject()).verluste;
    const QString question = EvaluateString(ZGetText(u"ROLL_QST_PANZER_IN_KAESTEN"_s), verluste.join(u", "_s));
    // Without losses the left side is already true and no box opens. With losses, say A and B, the
    // question names "A, B", and any answer but Yes stops the validation.
    return verluste.isEmpty() ||
           Z_MessageBox{question, ZGetText(u"ROLL_PANZER"_s), Z_MessageBox::Question, Z_MessageBox::YesNo}.RunModal() ==
               Z_MessageBox::Yes;
}

Z_Pac_PanzerSystem::Z_Pac_PanzerSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : Systemeditor{runMode,
                   parent,
                   {.panel = "ROLLLADEN_PANZERSYSTEM_ALLGEMEIN",
                    .settings = {.window = "DLG_EDIT_PANZERSYSTEM", .lists = "PANZERSYSTEM"},
                    .profilgruppe = 20,
                    .duplicate = 21,
                    .elemente = [](Z_Pac_Model_Panzersystem &model, Z_Pac_Basis &pac) {
                        using Panels::Formats;
                        // The columns read members of Z_Panzer directly; the flag goes through
                        // JaNein because it is no measure with a format.
                        return ElementList<Z_Pac_Panzer>(
                            pac, model.GetElemente(), Befehl::liste2, "ROLL_PANZER",
                            {{"ROLL_GEWICHT_JEM2", 100, &Z_Panzer::gewicht, &Formats().GetKilogramFormat()},
                             {"ROLL_MAX_PANZERBREITE", 100, &Z_Panzer::maxpanzerbreite, &Formats().GetMillimeterFormat()},
                             {"ROLL_MAX_PANZERHOEHE", 100, &Z_Panzer::maxpanzerhoehe, &Formats().GetMillimeterFormat()},
                             {"ROLL_MAX_PANZERFLÄCHE", 100, &Z_Panzer::maxpanzerflaeche, &Formats().GetSquareMeterFormat()},
                             {"ROLL_BMODI_PANZER", 100, JaNein(&Z_Panzer::bmodipanzer)}},
                            {.id = 6,
                             .titleKey = u"ROLL_PANZER"_s,
                             .duplicate = {Befehl::duplizieren},
                             .remove = {.questionKey = "ROLL_QST_DELETE_PANZER"}});
                    }}} {}
