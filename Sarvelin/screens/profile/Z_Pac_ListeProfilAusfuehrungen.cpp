/*
 * Shows the variants of a profile in a list and edits one of them in a dialog, or one field of
 * several at once. Both ways change entries of the model's variant cursor. In the dialog, the
 * texts that identify the variant come from the model and are read-only, while price and order
 * data are bound to the entry. A number extension that starts with @ copies data from another
 * variant as soon as its field is left.
 */
#include "Sarvelin/screens/profile/Z_Pac_ListeProfilAusfuehrungen.h"

#include "Sarvelin/massdata/MassData.h"
#include "Sarvelin/screens/Picks.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"

using namespace Panels;

namespace {

using Ausfuehrung = Z_Sarvel_ProfileAusfuehrung;
using View = Dialog<Z_Uc_Profile, Ausfuehrung>::View;

// List 2 is filled by MakeLists. Its only button is number 4 for editing, as variants are neither
// added nor removed by hand.
const PanelTable listenPanel{"ROLLLADEN_PROFIL_AUSFUEHRUNGLISTE", {list(2, {{4, Befehl::bearbeiten}})}};

namespace Id {
constexpr int profil = 3, ausfuehrungsnr = 12, gruppe = 13, palette = 5, nrerweiterung = 14, verschnitt = 10, preis = 20,
              rabattgruppe = 22, vsttabelle = 24;
}

// The first four edits have no member behind them: ShowTexte fills them and nothing is stored from
// them. The table number may be 0 to 9, where 0 means no table.
const Panel<Ausfuehrung> panel{"ROLLLADEN_PROFIL_AUSFUEHRUNG",
                               {group("ZST_AUSFUEHRUNG"), edit(Id::profil, "ZST_PROFIL", readOnly),
                                edit(Id::ausfuehrungsnr, "ROLL_AUSFUEHRUNGSNR", readOnly),
                                edit(Id::gruppe, "ROLL_AUSFUEHRUNGSGRUPPE", readOnly),
                                edit(Id::palette, "ROLL_AUSFUEHRUNG", readOnly), group("ROLL_ALLGEMEIN"),
                                edit(Id::nrerweiterung, "ROLL_NRERWEITERUNG", &Ausfuehrung::nrerweiterung),
                                edit(16, "ZST_BESTELLNUMMER", &Ausfuehrung::bestellnummer),
                                edit(17, "ZST_DTN", &Ausfuehrung::dtn, whole(0, std::numeric_limits<int>::max())),
                                edit(8, "ALU_STANGENLAENGE", &Ausfuehrung::stangenlaenge, metre()),
                                edit(Id::verschnitt, "ALU_VERSCHNITTSATZ", &Ausfuehrung::verschnitt, percent(-99.99, 99.99)),
                                edit(Id::preis, "ZST_PREIS", &Ausfuehrung::preis, price()),
                                pick(Id::rabattgruppe, "ZST_RABATTGRUPPE", &Ausfuehrung::rabattgruppe),
                                pickEdit(Id::vsttabelle, "ROLL_VERSTTABELLENNR", &Ausfuehrung::vsttabelle, whole(0, 9))}};

// "@0007" follows the profile's variant with this number: its cut-off, price and discount group are taken over at once.
void FollowAusfuehrung(View &view) {
    // The text is taken from the widget, as the entry may not have the typed value yet. Without
    // the @ it is an ordinary extension and nothing is copied.
    const QString nummer = view.GetEdit(Id::nrerweiterung)->GetText();
    if (!nummer.startsWith(u'@')) return;
    // The @ is cut off before the number is formatted, so "@0007" hands on "0007". If the model
    // takes nothing over, the fields keep what they show.
    if (!view.GetModel().TakeOverAusfuehrungsdaten(Z_Pac_Model_Ausfuehrungstabellen::FormatAusfNr(nummer.mid(1)))) return;
    // What stands in the other fields stays, finished or not.
    const Ausfuehrung &ausfuehrung = view.GetObject();
    // The model has written the three values into the entry only, so the widgets must be brought
    // up to date here, or they would still show the old values.
    Show(*view.GetEdit(Id::verschnitt), ausfuehrung.verschnitt);
    Show(*view.GetEdit(Id::preis), ausfuehrung.preis);
    Show(*view.GetChooseButton(Id::rabattgruppe), ausfuehrung.rabattgruppe);
}

void Prepare(View &view) {
    // The handlers below keep references to the view and its widgets, so they must not be called
    // after the view is gone.
    auto &rabattgruppe = *view.GetChooseButton(Id::rabattgruppe);
    // A group that is gone stays until another one is chosen.
    rabattgruppe.SetNames([&view](Z_ID id) {
        // An empty short name means that the group is no longer found. Only the shown text is
        // replaced; the stored id is not touched.
        const QString kurzbez = view.GetModel().GetRabattgruppeKurzbez(id);
        return kurzbez.isEmpty() ? ZGetText(u"ZST_NICHT_VORHANDEN"_s) : kurzbez;
    });
    // The button holds the id of the group and gets its text through SetNames. If the choice is
    // cancelled there is no row and the old group stays.
    rabattgruppe.OnPicked([&view, &rabattgruppe] {
        if (const auto row = Choose<Z_Pac_ChooserRabattgruppe>(u"ROLL_RABATTGRUPPEN"_s, view.GetBaseWidget().GetPac()))
            rabattgruppe.SetData(row->GetZid());
    });
    auto &tabelle = *view.GetChooseEdit(Id::vsttabelle);
    // Only box profiles have reinforcement tables, so for other kinds the field is hidden.
    tabelle.Show(view.GetModel().GetProfilart() == Auswahl::Kastenprofil);
    tabelle.OnPicked([&view, &tabelle] {
        // Column 0 of the chooser must hold the table number, since its text goes straight into
        // the field.
        if (const auto row = Choose<Z_Pac_ChooserVstTabelle>(u"ROLL_VSTTABELLEN"_s, view.GetBaseWidget().GetPac()))
            tabelle.SetText(row->GetColumnText(0));
    });
    // Runs on leaving the field and not on each key, so a half-typed number such as "@00" is not
    // looked up.
    view.GetEdit(Id::nrerweiterung)->OnLeft([&view] { FollowAusfuehrung(view); });
}

void ShowTexte(View &view) {
    const Z_Pac_Model_Profile &model = view.GetModel();
    view.GetEdit(Id::profil)->SetText(model.GetObject().GetKurzbez());
    view.GetEdit(Id::ausfuehrungsnr)->SetText(model.GetAusfNr());
    view.GetEdit(Id::gruppe)->SetText(model.GetAusfGruppeText());
    view.GetEdit(Id::palette)->SetText(model.GetAusfPaletteText());
    // Table number 0 is shown as an empty field, so this has to come after the bound value has
    // been shown.
    if (view.GetObject().GetVstTabelle() == 0) view.GetChooseEdit(Id::vsttabelle)->SetText({});
}

// Those that are open here; they are stored with the profile.
bool ChangeAusfuehrungen(EntryCursor<Z_Sarvel_ProfileAusfuehrungListe> &cursor, const Z_ListItemList &rows) {
    // One field and one change are asked for once and then applied to all selected rows. Without a
    // change the answer is false and no entry is touched.
    const auto [feld, aenderung] = MassData::Ask<Ausfuehrung>();
    if (!aenderung) return false;
    Z_JobResult result;
    // Find is dereferenced unchecked, so the rows must come from the list of this cursor. The
    // result collects over all rows and leads to a single message.
    for (const Z_ListItem &row : rows) MassData::Change(*cursor.Find(row.GetZid()), feld, aenderung, result);
    ZNotify(result.GetText(), feld.headlineKey);
    return true;
}

std::vector<Z_ScreenList> MakeLists(Z_Pac_Model_Profile &model, Z_Pac_Basis &pac) {
    auto &cursor = model.GetAusfuehrungen();
    const auto edit = [&pac, &cursor](const Z_ListItem &row) {
        // The entry must be selected before the dialog opens, because the dialog works on the
        // cursor's current entry. If Select fails, no dialog is shown.
        const bool accepted = cursor.Select(row.GetZid()) &&
                              ShowDialog<Z_Pac_ProfilAusfuehrung>(u"ROLL_PROFILAUSFUEHRUNG_BEARBEITEN"_s, &pac, cursor);
        // A cancelled dialog must drop its changes, or they would stay in the cursor and be stored
        // with the profile.
        if (!accepted) cursor.Discard();
        return accepted;
    };
    // The id matches the list of listenPanel. The callbacks hold model and cursor by reference, so
    // both must outlive the page. The nine columns have to keep the order in which
    // FillProfilAusfuehrungenItems writes them.
    return {{.id = 2,
             .columns = {{"ROLL_AUSFUEHRUNGSNR", 150},
                         {"ROLL_AUSFUEHRUNGSGRUPPE", 250},
                         {"ROLL_AUSFUEHRUNG", 250},
                         {"ALU_STANGENLAENGE", 100, &Formats().GetMeterFormat()},
                         {"ALU_VERSCHNITTSATZ", 100, &Formats().GetPercentFormat()},
                         {"ZST_PREIS", 100, &Formats().GetPriceListFormat()},
                         {"ZST_RABATTGRUPPE", 100},
                         {"ROLL_NRERWEITERUNG", 150},
                         {"ZST_BESTELLNUMMER", 250}},
             .fill = [&model](Z_ListItemList &rows) { model.FillProfilAusfuehrungenItems(rows); },
             .titleKey = u"ZST_AUSFUEHRUNGEN"_s,
             .message = u"CHANGE_FKZ"_s,
             .current = [&cursor] { return cursor.GetLastKey(); },
             .edit = {Befehl::bearbeiten, edit},
             .others = {{Befehl::massenaenderung, Z_Rows::Some,
                         [&cursor](const Z_ListItemList &rows) { return ChangeAusfuehrungen(cursor, rows); }}}}};
}

} // namespace

Z_Pac_ProfilAusfuehrung::Z_Pac_ProfilAusfuehrung(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
    : ElementDialog{runMode,
                    parent,
                    cursor,
                    {.panel = panel,
                     .settings = {.section = "SARVEL", .window = "PROFILAUSFUEHRUNG_EDIT"},
                     .prepare = Prepare,
                     .show = ShowTexte,
                     .fault = [](View &view) {
                         // The number is checked in the entry, not in the widget, so the fields
                         // must have been stored before. A 0 goes to the model as well, which
                         // decides about variants without a table.
                         return view.GetModel().ExistsVstTabelleNr(view.GetObject().GetVstTabelle())
                                    ? ""
                                    : "ROLL_MSG_VSTTABELLENNR_NICHT_VORHANDEN";
                     }}} {}

Z_Pac_ListeProfilAusfuehrungen::Z_Pac_ListeProfilAusfuehrungen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : ListenSeite{runMode, parent, {listenPanel, {.lists = "LISTE_PROFILAUSFUEHRUNGEN"}, MakeLists}} {}
