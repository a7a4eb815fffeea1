/*
 * Edits one labour time: a formula, a time and a workplace. The workplace is picked from a chooser
 * that has its rows from another use case, and its number is written into the field as text.
 * FindFault then requires all three values.
 */
#include "Sarvelin/screens/profile/Z_Pac_ZusatzprofilZeitEdit.h"

#include "Sarvelin/model/Formeln.h"
#include "Sarvelin/screens/Picks.h"
#include "Sarvelin/usecases/Z_Uc_Arbeitsplatz.h"

using namespace Panels;

namespace {

using View = Dialog<Z_Uc_Profile, Z_Zeiten>::View;

const Panel<Z_Zeiten> panel{"ROLLLADEN_PROFIL_ZEIT",
                            {pickEdit(5, "ZST_FORMEL", &Z_Zeiten::formel, formel<Z_ZeitenFormel>(0)),
                             edit(4, "ZST_ZEIT", &Z_Zeiten::zeit, minute()), pick(6, "ZST_PLATZ", &Z_Zeiten::platz)}};

void Prepare(View &view) {
    auto &platz = *view.GetChooseButton(6);
    // Column 0 is the number of the workplace, so the order of the columns in Z_Pac_Arbeitsplatz
    // matters. Without a chosen row the field keeps its text.
    platz.OnPicked([&view, &platz] {
        if (const auto row = Choose<Z_Pac_Arbeitsplatz>(u"ZST_ARBEITSPLAETZE"_s, view.GetBaseWidget().GetPac()))
            platz.SetText(row->GetColumnText(0).trimmed());
    });
}

// Reports the first fault only, with the id of the field concerned: if formula and time are both
// missing, the user hears of the formula first. An empty message means that there is no fault,
// even though an id comes with it.
Fehler FindFault(View &view) {
    const Z_Zeiten &zeit = view.GetObject();
    if (zeit.formel.isEmpty()) return {"ZST_MSG_FORMELNOTWENDIG", 5};
    if (zeit.zeit == 0.0) return {"ZST_MSG_ZEIT_FEHLT", 4};
    return {zeit.platz == 0 ? "ZST_MSG_ARBEITSPLATZ_FEHLT" : "", 6};
}

} // namespace

Z_Pac_Arbeitsplatz::Z_Pac_Arbeitsplatz(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : Chooser{runMode,
              parent,
              *UseCase<Z_Uc_Arbeitsplatz>()->GetModel(),
              {},
              {.columns = {{"ZST_LFDNR", 100}, {"ZST_BEZEICHNUNG", 250}}, .fill = &Z_Uc_Arbeitsplatz::FillArbeitsplatzItems},
              false} {}

// The formula is put into capitals when it is taken over, so abc becomes ABC.
Z_Pac_ZusatzprofilZeitEdit::Z_Pac_ZusatzprofilZeitEdit(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
    : ElementDialog{runMode,
                    parent,
                    cursor,
                    {.panel = panel,
                     .settings = {.section = "SARVEL", .window = "ZUSATZPROFILZEIT_EDIT"},
                     .prepare = Prepare,
                     .take = [](View &view) { view.GetObject().formel = view.GetObject().formel.toUpper(); },
                     .fault = FindFault,
                     .messageCaption = "ROLL_ZEIT_BEARBEITEN"}} {}
