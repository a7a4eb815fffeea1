/*
 * Edits one Z_EinsatzHoehen, where a curtain system and one of its curtains are picked and a
 * height is entered. Prepare wires the two pick buttons, and each change ends in ShowBezeichnung,
 * which looks up the description from what the buttons hold. The system button keeps an id and the
 * curtain button a text, so a new system goes through TakeSystem, which checks whether that text
 * still fits.
 */
#include "Sarvelin/screens/kasten/Z_Pac_KastenPanzerHoehen.h"

#include "Sarvelin/choosers/Choosers.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"

using namespace Panels;

namespace {

using View = DialogView<Z_Uc_KastenSystem, Z_EinsatzHoehen>;
using Chooser = Z_Pac_ChooserPanzerSystem;

namespace Feld {
constexpr int system = 2, panzer = 6, bezeichnung = 4;
} // namespace Feld

const Panel<Z_EinsatzHoehen> panel{"ROLLLADEN_KASTEN_PANZERHOEHEN",
                                   {pick(Feld::system, "ROLL_PANZERSYSTEM", &Z_EinsatzHoehen::panzersystem),
                                    pick(Feld::panzer, "ROLL_PANZER", &Z_EinsatzHoehen::panzer),
                                    edit(Feld::bezeichnung, "ROLL_BEZEICHNUNG", readOnly),
                                    edit(9, "ROLL_MAX_PANZERHOEHE", &Z_EinsatzHoehen::maxpanzerhoehe, millimetre())}};

// Serves both buttons; listenart decides whether systems or curtains are offered. The object of
// the model is the box system, whose material and profile group are passed on, along with the id
// of the curtain system picked so far. Nothing is returned when nothing was chosen.
std::optional<Z_ListItem> Choose(const View &view, Chooser::Listenart listenart) {
    const auto &model = view.GetModel();
    const auto &system = model.GetObject();
    return Choose<Chooser>(listenart == Chooser::Systeme ? u"ROLL_PANZERSYSTEME"_s : u"ROLL_PANZER"_s,
                           view.GetBaseWidget().GetPac(), model.GetHersteller(), int(listenart), system.GetMaterialbezug(),
                           system.GetProfilgruppe(), view.GetChooseButton(Feld::system)->GetData());
}

void ShowBezeichnung(View &view) {
    // Reads the buttons and not the element, so the description follows a choice that hasn't been
    // stored yet.
    const auto &useCase = *UseCase<Z_Uc_KastenSystem>();
    view.GetEdit(Feld::bezeichnung)
        ->SetText(useCase.GetPanzerBezeichnung(view.GetChooseButton(Feld::system)->GetData(),
                                               view.GetChooseButton(Feld::panzer)->GetText()));
}

// The curtain stays when the new system has it too; "*" stands for all of any system.
void TakeSystem(View &view, Z_ID id) {
    // With a curtain A, a new system that also has an A leaves it, and one without it empties the
    // field. If no system can be loaded, as after emptying the button, even "*" is cleared. The
    // description comes last because it depends on both buttons.
    Z_ChooseButton &panzer = *view.GetChooseButton(Feld::panzer);
    view.GetChooseButton(Feld::system)->SetData(id);
    const auto system = UseCase<Z_Uc_PanzerSystem>()->Load(id);
    const auto isChosen = [&](const Z_Panzer &other) { return other.kurzbez == panzer.GetText(); };
    const bool stays = system && (panzer.GetText() == u"*" || std::ranges::any_of(system->GetPanzerListe(), isChosen));
    if (!stays) panzer.SetText({});
    ShowBezeichnung(view);
}

void Prepare(View &view) {
    Z_ChooseButton &system = *view.GetChooseButton(Feld::system), &panzer = *view.GetChooseButton(Feld::panzer);
    // The button holds only the id, so it needs this function to show a short name.
    system.SetNames([](Z_ID id) { return UseCase<Z_Uc_KastenSystem>()->GetPanzerSystemKurzbez(id); });
    system.OnPicked([&view] {
        if (const auto row = Choose(view, Chooser::Systeme)) TakeSystem(view, row->GetZid());
    });
    system.OnEmptied([&view] { TakeSystem(view, {}); });
    panzer.OnPicked([&view, &system, &panzer] {
        // Also when it has been deleted.
        if (system.GetText().isEmpty())
            return ZRefuse(u"ROLL_MSG_SELECT_SYSTEM_FIRST"_s, view.GetBaseWidget().GetPac()->GetRunMode().captionKey);
        // Column 0 of the chosen row is the text that is stored for the curtain. Without a choice
        // the old one stays.
        if (const auto row = Choose(view, Chooser::Panzer)) panzer.SetText(row->GetColumnText(0));
        ShowBezeichnung(view);
    });
    panzer.OnEmptied([&view] { ShowBezeichnung(view); });
}

} // namespace

// ShowBezeichnung serves as the show callback too, so the read-only description, which is tied to
// no member, is also filled without a pick.
Z_Pac_KastenPanzerHoehen::Z_Pac_KastenPanzerHoehen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
    : ElementDialog{runMode,
                    parent,
                    cursor,
                    {.panel = panel,
                     .settings = {.window = "ROLLLADEN_PANZERHOEHEN"},
                     .prepare = Prepare,
                     .show = ShowBezeichnung,
                     .fault = [](View &view) {
                         // An empty key means that there is no fault. "*" counts as a curtain;
                         // only an empty field is refused, and the fault names that field.
                         return Fehler{view.GetObject().panzer.isEmpty() ? "ROLL_MSG_PANZER_EMPTY" : "", Feld::panzer};
                     }}} {}
