/*
 * Describes the list that serves a manufacturer's variant tables in turn, and the dialog for one
 * entry. Which table is meant stands in the model of the use case, and titles, columns, panel and
 * checks are derived from it when they are needed. The table of additional profiles has a panel of
 * its own; the others share one that can also name an additional profile. The model must therefore
 * know its table and hold the record before the dialog is constructed.
 */
#include "Sarvelin/screens/ausfuehrung/Z_Pac_ListeAusfuehrungstabellen.h"

#include "Sarvelin/massdata/MassData.h"
#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

using namespace Panels;

namespace {

using Eintrag = Z_Sarvel_AusfTabelle;
using Model = Z_Pac_Model_Ausfuehrungstabellen;
using Parts = Dialog<Z_Uc_Ausfuehrungstabellen, Eintrag>;

constexpr const char *zusatzAnlegen = "ROLL_AUSFUEHRUNG_ZUSATZPROFIL_ANLEGEN",
                     *zusatzBearbeiten = "ROLL_AUSFUEHRUNG_ZUSATZPROFIL_BEARBEITEN";

// Asks the model on each call, because the same list and dialog classes serve different tables
// during one session.
bool IsZusatzprofile() {
    return UseCase<Z_Uc_Ausfuehrungstabellen>()->GetModel()->GetKennung() == Ausfuehrungsart::Zusatzprofile;
}

// Only the entries of profiles name one of their additional profiles.
const Panel<Eintrag> profilPanel{
    "ROLLLADEN_AUSFUEHRUNGSTABELLE",
    {edit(3, "ZST_NR", &Eintrag::ausfnr, ausfNr), combo(9, "ZST_AUSFUEHRUNGSGRUPPE", &Eintrag::ausfgruppe),
     combo(6, "ZST_AUSFUEHRUNG", &Eintrag::ausfprofil), combo(12, "ROLL_AUSFUEHRUNG_ZUSATZPROFIL", &Eintrag::ausfzusatzprofil)}};
// The ids do not mean the same in both panels: 6 is the group here but the palette in the panel
// above. Code that uses an id has to know which panel is open.
const Panel<Eintrag> zusatzprofilPanel{"ROLLLADEN_AUSFUEHRUNG_ZUSATZPROFIL",
                                       {edit(3, "ZST_NR", &Eintrag::ausfnr, ausfNr),
                                        combo(6, "ZST_AUSFUEHRUNGSGRUPPE", &Eintrag::ausfgruppe),
                                        combo(7, "ZST_AUSFUEHRUNG", &Eintrag::ausfprofil)}};

// fill is the model's method that supplies the rows. An optional combo first gets a row with an
// empty id, which stands for no choice. The first two columns are joined, so "W1" and "White"
// become "W1 | White"; without a second column the text stays as it is.
void FillCombo(Parts::View &view, int id, void (Model::*fill)(Z_ListItemList &) const, bool isOptional = false) {
    Z_ListItemList rows;
    if (isOptional) rows.Add({ZGetText(u"KEINEINTRAG"_s)}, Z_ID{});
    (view.GetModel().*fill)(rows);
    // A combo has one column.
    for (Z_ListItem &row : rows)
        if (const QString bezeichnung = row.GetColumnText(1); !bezeichnung.isEmpty())
            row.SetText(row.GetColumnText(0) + u" | "_s + bezeichnung);
    view.GetComboBox(id)->SetItems(rows);
}

// Other modules and the variants of profiles find an entry by its number.
void ShowNummer(Parts::View &view) {
    // An entry without a valid id is new, and its number can still be entered.
    if (!view.GetObject().GetZid().IsValid()) return;
    view.GetEdit(3)->SetText(Model::FormatAusfNr(view.GetObject().GetAusfNr()));
    view.GetEdit(3)->SetReadOnly(true);
}

// Returns the key of a message and the id of the widget concerned; an empty key means that nothing
// is wrong. The group is checked before the palette, so with both missing only the group is
// reported.
Fehler FindFault(Parts::View &view) {
    // The colour-neutral entry has no group.
    if (view.GetObject().GetKennungFarbneutral() == 1) return {""};
    // The first id is the group's combo, the second the palette's. A missing group thus points to
    // 6 for additional profiles and to 9 in the other tables.
    const auto [gruppe, palette] = IsZusatzprofile() ? std::pair{6, 7} : std::pair{9, 6};
    if (!view.GetObject().GetAusfGruppe().IsValid()) return {"ROLL_MSG_AUSFGRUPPE_EMPTY", gruppe};
    return {view.GetObject().GetAusfProfil().IsValid() ? "" : "ROLL_MSG_AUSFPALETTE_EMPTY", palette};
}

// Runs while the dialog is being constructed, so panel and captions are fixed for as long as it is
// open.
Parts GetParts() {
    if (IsZusatzprofile())
        return {.panel = zusatzprofilPanel,
                .settings = {.section = "SARVEL", .window = "AUSFUEHRUNGSTABELLEZUSATZPROFILE_EDIT"},
                .prepare =
                    [](Parts::View &view) {
                        FillCombo(view, 6, &Model::FillAusfGruppeItems);
                        FillCombo(view, 7, &Model::FillAusfPaletteItems);
                    },
                .show = ShowNummer,
                .take =
                    [](Parts::View &view) {
                        // This panel has no field for an additional profile, so one left in the
                        // record is removed. The setter is called only if there is one, which
                        // leaves other records untouched.
                        if (view.GetObject().GetAusfZusatzprofil().IsValid()) view.GetObject().SetAusfZusatzprofil({});
                    },
                .fault = FindFault};
    // Taken from the record already in the model: no valid id means that the dialog is creating an
    // entry.
    const bool isNew = !UseCase<Z_Uc_Ausfuehrungstabellen>()->GetModel()->GetObject().GetZid().IsValid();
    return {.panel = profilPanel,
            .settings = {.section = "SARVEL", .window = "AUSFUEHRUNGSTABELLEALLG_EDIT"},
            .prepare =
                [](Parts::View &view) {
                    FillCombo(view, 9, &Model::FillAusfGruppeItems);
                    FillCombo(view, 6, &Model::FillAusfPaletteItems);
                    // The additional profile may be left out, hence the row for no choice.
                    FillCombo(view, 12, &Model::FillZusatzprofilItems, true);
                },
            .show = ShowNummer,
            .fault = FindFault,
            // All tables share the captions of the last one.
            .messageCaption = isNew ? zusatzAnlegen : zusatzBearbeiten};
}

// The profiles lose their variants with all that was entered there.
QString GetFolgen(const Z_ListItemList &rows) {
    // Picture 1 is LOCK in the list's pictures below. Of three selected rows with one locked, only
    // two ids are counted.
    Z_Zid_Array eintraege;
    // The locked one stays.
    for (const Z_ListItem &row : rows)
        if (row.GetPictureID() != 1) eintraege << row.GetZid();
    const int profile = UseCase<Z_Uc_Profile>()->CountProfile(eintraege);
    // An empty text means that no profile is affected. Otherwise the number of profiles is put
    // into the text.
    return profile ? EvaluateString(ZGetText("ROLL_QST_AUSFUEHRUNG_IN_PROFILEN"), QString::number(profile)) : QString{};
}

// The captions of most dialogs say only which table it is.
auto OpenEdit(const char *captionKey) {
    // The kennung is read when the dialog is opened, not when the list is set up, because another
    // table may have been selected in between.
    return [captionKey](Z_Pac_Basis &list) {
        const int kennung = UseCase<Z_Uc_Ausfuehrungstabellen>()->GetModel()->GetKennung();
        return Opens<Z_Pac_AusfuehrungstabelleEdit>(IsZusatzprofile() ? captionKey
                                                                      : Auswahl::GetKey(Auswahl::ausfuehrungsart, kennung))(list);
    };
}

} // namespace

Z_Pac_AusfuehrungstabelleEdit::Z_Pac_AusfuehrungstabelleEdit(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammdatenDialog{runMode, parent, GetParts()} {}

Z_Pac_ListeAusfuehrungstabellen::Z_Pac_ListeAusfuehrungstabellen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammlistePac{
          runMode,
          parent,
          // The profiles themselves have lists of their own.
          {.titelOf =
               [](auto &model) {
                   // The kennung is used directly as an index into nehmer, so it has to be one of
                   // its positions.
                   return Auswahl::GetKey(Auswahl::farbkennzeichen, Ausfuehrungsart::nehmer[model.GetKennung()].farbkennzeichen);
               },
           .message = "M7",
           .layout = {.lists = "LISTE_AUSFTABELLEN"},
           .columns = {{"ZST_NR", 150},
                       {"ZST_AUSFUEHRUNGSGRUPPE", 150},
                       {"ZST_AUSFUEHRUNG", 150},
                       {.key = "ROLL_AUSFUEHRUNG_ZUSATZPROFIL", .width = 150, .shown = [] { return !IsZusatzprofile(); }}},
           .pictures = {u"UNLOCK"_s, u"LOCK"_s},
           .fill = [](auto &model, auto &rows) { model.FillAusfTabelleListItems(rows); },
           .create = OpenEdit(zusatzAnlegen),
           .edit = OpenEdit(zusatzBearbeiten),
           .question = "ROLL_QST_DELETE_AUSFUEHRUNGSTABELLEN",
           .questionTitel = "ROLL_AUSFUEHRUNGSTABELLEN",
           .folgen = GetFolgen,
           .others = {MassData::Massenaenderung<Eintrag>()},
           .menu = {Befehl::neu, Befehl::bearbeiten, Befehl::loeschen, 0, Befehl::massenaenderung, 0, Commands::print}}} {}
