/*
 * Lists the additional profiles that belong to a profile and edits one of them. The dialog shows a
 * short name while the entry stores an id, so ShowEintrag translates id to name and TakeEintrag
 * translates back. Description and unit are looked up from the name each time it changes. An entry
 * whose additional profile does not exist is refused.
 */
#include "Sarvelin/screens/profile/Z_Pac_ListeProfilZusatzprofile.h"

#include "Sarvelin/model/Formeln.h"
#include "Sarvelin/screens/Picks.h"

using namespace Panels;

namespace {

using Zusatz = Z_Zusatzprofile;
using View = Dialog<Z_Uc_Profile, Zusatz>::View;

const PanelTable listenPanel{"ROLLLADEN_PROFIL_ZUSATZPROFILLISTE",
                             {label(1, "ROLL_ZUSATZPROFILE_AUSWAEHLEN"), list(2, Befehl::liste1, {5, 4, 6})}};

namespace Feld {
constexpr int profil = 5, bezeichnung = 4, einheit = 6, formel = 9;
} // namespace Feld

// Only the formula is bound to a member. The short name is left unbound on purpose, as its
// conversion needs the model.
const Panel<Zusatz> panel{
    "ROLLLADEN_PROFIL_ZUSATZPROFIL",
    {pickEdit(Feld::profil, "ROLL_ZUSATZPROFIL", key(20)), edit(Feld::bezeichnung, "ROLL_BEZEICHNUNG", readOnly),
     edit(Feld::einheit, "ROLL_MENGENEINHEIT", readOnly), pick(Feld::formel, "ZST_FORMEL", &Zusatz::formel)}};

// Of the additional profile whose short name stands in the field.
void ShowProfil(View &view) {
    // Both texts start empty on each call, so an unknown short name does not leave the data of the
    // previous profile standing.
    QString bezeichnung, einheit;
    view.GetModel().GetProfilDaten(view.GetChooseEdit(Feld::profil)->GetText(), Auswahl::Zusatzprofil, bezeichnung, einheit);
    view.GetEdit(Feld::bezeichnung)->SetText(bezeichnung);
    view.GetEdit(Feld::einheit)->SetText(einheit);
}

void Prepare(View &view) {
    auto &profil = *view.GetChooseEdit(Feld::profil);
    profil.OnLeft([&view] { ShowProfil(view); });
    profil.OnPicked([&view, &profil] {
        const auto row = ChooseProfil(view.GetBaseWidget().GetPac(), Z_Pac_ListeProfilChooser::Zusatzprofile);
        // A cancelled choice leaves the typed name and its details as they are.
        if (!row) return;
        profil.SetText(row->GetColumnText(0));
        // Setting the text from code is not leaving the field, so the details are refreshed here
        // explicitly.
        ShowProfil(view);
    });
    auto &formel = *view.GetChooseButton(Feld::formel);
    // The set of formula variables depends on the kind of the main profile and is made anew for
    // each click.
    formel.OnPicked([&view, &formel] { EditFormel(formel, Z_FormelnZusatzprofilZumProfil{view.GetModel().GetProfilart()}, 0); });
}

void ShowEintrag(View &view) {
    // The name must be in the field before ShowProfil runs, because that reads the field and not
    // the entry.
    view.GetChooseEdit(Feld::profil)->SetText(view.GetModel().GetProfilKurzbez(view.GetObject().zusatzprofil));
    ShowProfil(view);
}

void TakeEintrag(View &view) {
    // The lookup is limited to additional profiles, so the short name of another kind of profile
    // does not count as a match.
    view.GetObject().zusatzprofil =
        view.GetModel().GetProfilID(view.GetChooseEdit(Feld::profil)->GetText(), Auswahl::Zusatzprofil);
}

std::vector<Z_ScreenList> MakeLists(Z_Pac_Model_Profile &model, Z_Pac_Basis &pac) {
    // The caption for the removal question is fixed when the list is built, from the kind of the
    // profile at that time. List id 2 must match listenPanel.
    return {ElementList<Z_Pac_ProfilZusatzprofilAllgemein>(
        pac, model.GetZusatzprofile(), Befehl::liste1, "ROLL_PROFIL_ZUSATZPROFIL",
        {.id = 2,
         .columns = {{"ROLL_LAUFENDE_NR", 50}, {"ROLL_KURZBEZEICHNUNG", 100}, {"ROLL_BEZEICHNUNG", 150}, {"ZST_FORMEL", 200}},
         .fill = [&model](Z_ListItemList &rows) { model.FillZusatzprofileItems(rows); },
         .titleKey = u"ROLL_ZUSATZPROFILE"_s,
         .sorted = true,
         .remove = {.questionKey = "ROLL_QST_DELETE_PROFILE",
                    // The profile that they are taken from.
                    .captionKey = QString::fromLatin1(Auswahl::GetKey(Auswahl::profile, model.GetProfilart()))}})};
}

} // namespace

Z_Pac_ProfilZusatzprofilAllgemein::Z_Pac_ProfilZusatzprofilAllgemein(const Z_PacRunMode &runMode, Z_Pac_Basis *parent,
                                                                     Cursor &cursor)
    : ElementDialog{
          runMode,
          parent,
          cursor,
          {.panel = panel,
           .settings = {.window = "ROLLLADEN_PROFIL_ZUSATZPROFIL"},
           .prepare = Prepare,
           .show = ShowEintrag,
           .take = TakeEintrag,
           .fault = [](View &view) -> Fehler {
               // The model checks the id in the entry, so TakeEintrag must have run first. The
               // fault names the profile field as its place.
               return {view.GetModel().ExistsZusatzprofil() ? "" : "ROLL_MSG_KURZBEZEICHNUNG_NICHT_VORHANDEN", Feld::profil};
           },
           .messageCaption = "ROLL_ZUSATZPROFILE"}} {}

Z_Pac_ListeProfilZusatzprofile::Z_Pac_ListeProfilZusatzprofile(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : ListenSeite{runMode, parent, {listenPanel, {.lists = "LISTE_ZUSATZPROFILE"}, MakeLists}} {}
