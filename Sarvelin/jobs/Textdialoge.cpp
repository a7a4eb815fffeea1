/*
 * Asks the user what to export or import, and starts the jobs for it. One export dialog and one
 * import dialog serve both print texts and prices; a flag or an Importdialog tells them apart. A
 * dialog fills an object of the function that opened it, and only when it is confirmed does that
 * function pass the answer on to a job. The export trees are built from the table of the kinds,
 * whose numbers the nodes carry, so the ticks can be turned back into a selection. The import
 * offers the columns it finds in the chosen file.
 */
#include "Sarvelin/jobs/Textdialoge.h"

#include "Sarvelin/frame/Befehle.h"
#include "Sarvelin/frame/ZSarvelin_Users.h"
#include "Sarvelin/jobs/Drucktexte.h"
#include "Sarvelin/jobs/Preise.h"
#include "Sarvelin/jobs/RunJob.h"
#include "host/base/Z_FileName.h"
#include "host/base/Z_LanguageSettings.h"
#include "host/screen/Screen.h"
#include "host/screen/StandardDialogs.h"

namespace {

using namespace Panels;

Z_FileFilterItem GetTextdateien() { return {ZGetText("ZAF_TXT_EXPDEV_TEXTFORMAT"), {u".txt"_s, u".csv"_s}}; }

// ---- What is written

namespace Exportfeld {
constexpr int daten = 1, texte = 3, datei = 6;
} // namespace Exportfeld

// Prices have no languages.
const Panel<Textexportauftrag> &GetExportpanel(bool withSprachen) {
    // Both panels are built at the first call and then stay. The one for prices has no language
    // tree, so that tree may be asked for only when withSprachen is true.
    const auto datei = pickEdit(Exportfeld::datei, "ROLL_DATEI", &Textexportauftrag::datei, path, command(Befehl::dateiWaehlen));
    static const Panel<Textexportauftrag> drucktexte{"MERDAL_EXPORTTREE",
                                                     {datei, tree(Exportfeld::daten, ticks), tree(Exportfeld::texte, ticks)}};
    static const Panel<Textexportauftrag> preise{"MERDAL_EXPORTTREE", {datei, tree(Exportfeld::daten, ticks)}};
    return withSprachen ? drucktexte : preise;
}

// Turns ticks into an export order: InitWidgets builds the trees, and ViewToModel reads them back
// by the data and the nesting of their nodes.
class Z_Pac_View_Sarvelin_Expcsv : public EditView<Z_Pac_Model_Sarvelin, Textexportauftrag> {
public:
    // The base is built before withSprachen has its value, so the panel and the window name are
    // chosen by the parameter.
    Z_Pac_View_Sarvelin_Expcsv(Model &model, Textexportauftrag &auftrag, bool drucktexte)
        : EditView{model, GetExportpanel(drucktexte), {.window = drucktexte ? "EXPORTCSV" : "EXPORTPREISE"}},
          withSprachen{drucktexte},
          auftrag_{auftrag} {}
    Textexportauftrag &GetObject() override { return auftrag_; }
    void InitWidgets() override;
    bool ViewToModel() override;

    // Public, since the controller asks for a language only where there are languages to tick.
    const bool withSprachen;

private:
    // Hands back the node as it stands in its parent, so that children can still be added to it.
    // Everything starts ticked.
    static Z_TreeItem &Add(Z_TreeItem &parent, Z_TreeItem node) {
        node.SetCheck(true);
        return parent.AddChild(std::move(node));
    }
    // The kinds of data that belong to one, and the same for each manufacturer.
    void AddArten(Z_TreeItem &parent, int art, const QStringList &hersteller) const;
    void TakeArten(const Z_TreeItem &parent, QString hersteller);

    // Belongs to the caller, who reads it after the dialog, and must outlive the view.
    Textexportauftrag &auftrag_;
};

void Z_Pac_View_Sarvelin_Expcsv::InitWidgets() {
    QStringList hersteller;
    Z_ListItemList rows;
    GetModel().FillHerstellerListItems(rows);
    // The first column serves as node text and later as the short name by which LoadObjekte finds
    // the manufacturer.
    for (const Z_ListItem &row : rows) hersteller << row.GetColumnText(0);

    // Prices begin one level lower: the root would add only the wooden slats, which have none.
    const int top = withSprachen ? Textart::Wurzel : Textart::Alle;
    Z_TreeItem daten{withSprachen ? u"Rollladendaten"_s : ZGetText("ROLL_HERSTELLER"), top};
    daten.SetCheck(true);
    AddArten(daten, top, hersteller);
    GetTreeView(Exportfeld::daten)->InsertItem(daten);
    GetTreeView(Exportfeld::daten)->Expand(top);
    // The price panel has no second tree to fill.
    if (!withSprachen) return;

    Z_TreeItem texte{ZGetText("WENDA_TEXTE_EXPORTIEREN"), 0};
    texte.SetCheck(true);
    // ViewToModel finds the languages under the first child of the root, so this node has to stay
    // the first.
    Z_TreeItem &sprachen = Add(texte, {ZGetText("GRD_TM_LANGBEZEICHNUNG"), 1});
    const QStringList codes = Z_MultilanguageRTF::EnumAvailableLanguageCodes(),
                      namen = Z_MultilanguageRTF::EnumAvailableLanguageNames();
    // The languages carry their codes as text, while the two nodes above them carry numbers, by
    // which they are expanded below.
    for (int i = 0; i < codes.size(); ++i) Add(sprachen, {namen.value(i), codes[i]});
    GetTreeView(Exportfeld::texte)->InsertItem(texte);
    for (const int node : {0, 1}) GetTreeView(Exportfeld::texte)->Expand(node);
}

void Z_Pac_View_Sarvelin_Expcsv::AddArten(Z_TreeItem &parent, int art, const QStringList &hersteller) const {
    for (const Textart &teil : GetTextarten()) {
        // For prices only the path to the profiles is left: manufacturer, profile data and the
        // kinds with a profile type. Palettes and system data drop out with all that hangs under
        // them.
        const bool hasPreise = teil.art == Textart::Hersteller || teil.art == Textart::Profildaten || teil.profilart > 0;
        if (teil.gehoertZu != art || !(withSprachen || hasPreise)) continue;
        // The row for manufacturers becomes a node for each of them, and the recursion repeats the
        // kinds below under each. With two manufacturers the profile data appear twice, told apart
        // only by the node above.
        for (const QString &text : teil.art == Textart::Hersteller ? hersteller : QStringList{ZGetText(teil.textKey)})
            AddArten(Add(parent, {text, teil.art}), teil.art, hersteller);
    }
}

bool Z_Pac_View_Sarvelin_Expcsv::ViewToModel() {
    // Emptied first, since another pass after a refused check would otherwise add the whole
    // selection again.
    auftrag_ = {};
    // Only the children are looked at, so the tick of the root itself doesn't count.
    TakeArten(GetTreeView(Exportfeld::daten)->GetItems().front(), {});
    if (withSprachen) {
        const auto texte = GetTreeView(Exportfeld::texte)->GetItems();
        for (const Z_TreeItem &sprache : texte.front().GetChildren().front().GetChildren()) {
            if (!sprache.GetCheck()) continue;
            // Code and name are added together, for the titles are written from the names and the
            // fields from the codes, and both must keep one order.
            auftrag_.sprachen << sprache.GetData()->GetStringData();
            auftrag_.sprachnamen << sprache.GetText();
        }
    }
    // The base fills in the file name, which is bound to the panel, so it has to run after the
    // order has been emptied.
    return EditView::ViewToModel();
}

// A node counts by its own tick alone.
void Z_Pac_View_Sarvelin_Expcsv::TakeArten(const Z_TreeItem &parent, QString hersteller) {
    for (const Z_TreeItem &node : parent.GetChildren()) {
        const int art = node.GetData()->GetInt32Data();
        // The name is a copy for this level: it reaches the nodes below this manufacturer, and the
        // next one replaces it. Wooden slats lie outside and keep it empty.
        if (art == Textart::Hersteller) hersteller = node.GetText();
        // Nodes that only group others are taken too. They do no harm, since LoadObjekte returns
        // nothing for a kind without a load function.
        if (node.GetCheck()) auftrag_.auswahl.push_back({art, hersteller});
        TakeArten(node, hersteller);
    }
}

class Z_Pac_Ctrl_Sarvelin_Expcsv : public ScreenCtrl<Z_Uc_Sarvelin, Z_Pac_View_Sarvelin_Expcsv> {
public:
    Z_Pac_Ctrl_Sarvelin_Expcsv(UseCase &useCase, View &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        AddCommand(Befehl::dateiWaehlen, [this] {
            const QString datei = Z_FileDialog::GetSaveFileName({}, GetTextdateien());
            // A cancelled dialog gives an empty name, and the one chosen before stays.
            if (!datei.isEmpty()) GetView().GetEdit(Exportfeld::datei)->SetText(datei);
        });
    }
    // Looks at the order and not at the controls, so ViewToModel must have run. The question about
    // replacing the file comes last, when nothing else is missing.
    bool ValidateData() override {
        const Textexportauftrag &auftrag = GetView().GetObject();
        if (auftrag.datei.isEmpty()) return Refuse(u"WENDA_CHOOSE_FILENAME"_s, Exportfeld::datei);
        if (GetView().withSprachen && auftrag.sprachen.isEmpty()) return Refuse(u"WENDA_KEINE_SPRACHE"_s, Exportfeld::texte);
        return !Z_FileName{auftrag.datei}.Exists() ||
               ZAsk(u"ZST_QST_DATEI_ERSETZEN"_s, GetPac().GetRunMode().captionKey, auftrag.datei);
    }
};
class Z_Pac_Sarvelin_Expcsv : public ScreenPac<Z_Pac_Ctrl_Sarvelin_Expcsv> {
    using ScreenPac::ScreenPac;
};

// ---- What is read

// The first rows of the file, with as many columns as the first one has.
class Z_Pac_View_Sarvelin_Vorschau : public ScreenView<Z_Pac_Model_Sarvelin> {
public:
    Z_Pac_View_Sarvelin_Vorschau(Model &model, const QString &datei)
        : ScreenView{model, panel, {.section = "MERDALTXT", .window = "VORSCHAU"}}, datei_{datei} {}
    void InitWidgets() override {
        constexpr int maxRows = 10, width = 170;
        Z_ListView &list = *GetListView(1);
        Z_ListItemList rows;
        int columns = 0;
        ReadTextdatei(datei_, [&](const QStringList &felder) {
            // Runs only for the first row, while the list is still empty, and fixes the number of
            // columns.
            for (; rows.IsEmpty() && columns < felder.size(); ++columns) list.AddColumn(GetSpaltentext(columns + 1), width);
            // Longer rows are cut to the columns there are. The minimum is needed for shorter
            // ones, as first() must not ask for more than the row has.
            const auto shown = felder.first(std::min<qsizetype>(columns, felder.size()));
            rows.Add({shown.begin(), shown.end()});
            // Ends the reading after the tenth row.
            return rows.Anzahl() < maxRows;
        });
        list.SetItems(rows);
    }

    // Also names the choices in the import dialog, so a column is called there what the preview
    // calls it.
    static QString GetSpaltentext(int spalte) { return ZGetText("SPALTE") + u' ' + QString::number(spalte); }

private:
    static inline const PanelTable panel{"MERDAL_VORSCHAU", {Panels::list(1)}};

    const QString datei_;
};
class Z_Pac_Sarvelin_Vorschau : public ScreenPac<ScreenCtrl<Z_Uc_Sarvelin, Z_Pac_View_Sarvelin_Vorschau>> {
    using ScreenPac::ScreenPac;
};

// What the dialog asks for: the column of the key, then one for each of these.
struct Importdialog {
    // Their order is that of the rows in the grid, and so of the columns behind the first one in
    // Spaltenzuordnung.
    QStringList eintraege;
    Z_ScreenSettings settings;
    // The text key of what is missing, or nothing.
    const char *(*fault)(const std::vector<int> &spalten);
};
// Columns count from 1; 0 is none.
struct Spaltenzuordnung {
    QString datei;
    // The key's column comes first, then one for each entry of the dialog, so there is always one
    // more than there are entries.
    std::vector<int> spalten;
};

namespace Importfeld {
constexpr int datei = 3, spalten = 4, vorschau = 5;
} // namespace Importfeld

class Z_Pac_View_Sarvelin_Impcsv : public EditView<Z_Pac_Model_Sarvelin, Spaltenzuordnung> {
public:
    Z_Pac_View_Sarvelin_Impcsv(Model &model, const Importdialog &asked, Spaltenzuordnung &zuordnung)
        : EditView{model, panel, asked.settings}, dialog{asked}, zuordnung_{zuordnung} {}
    Spaltenzuordnung &GetObject() override { return zuordnung_; }
    void InitWidgets() override {
        GetGrid(Importfeld::spalten)->SetTitles(ZGetText("ZI_MAPPINGTYPEFIELD"), ZGetText("SPALTE"));
        // The key must be the first row, because the callers take its column from the front.
        GetGrid(Importfeld::spalten)->AddEntry(ZGetText("ZST_KENNUNG") + u'\\' + ZGetText("ZST_KURZBEZ"));
        for (const QString &eintrag : dialog.eintraege) GetGrid(Importfeld::spalten)->AddEntry(eintrag);
        FillSpalten();
    }
    void RegisterEvents() override {
        // For a name typed by hand; after the file dialog the controller calls FillSpalten itself.
        GetEdit(Importfeld::datei)->OnLeft([this] { FillSpalten(); });
    }
    bool ViewToModel() override {
        // Starts anew on each pass, or the columns of an earlier one would stay in front.
        zuordnung_.spalten.clear();
        for (int i = 0; i < GetGrid(Importfeld::spalten)->GetEntryCount(); ++i)
            zuordnung_.spalten.push_back(GetGrid(Importfeld::spalten)->GetValue(i));
        return EditView::ViewToModel();
    }
    // Offers the columns of the file. They are assigned anew, for another file may have others.
    void FillSpalten() {
        // "None" takes place 0, so that the place of a choice is the number of its column.
        QStringList spalten{ZGetText("ZI_MAPPINGTYPENONE")};
        const auto add = [&](const QStringList &felder) {
            for (int i = 1; i <= felder.size(); ++i) spalten << Z_Pac_View_Sarvelin_Vorschau::GetSpaltentext(i);
            // One row is enough to count the columns.
            return false;
        };
        // Without a file name only "none" is offered.
        if (const QString datei = GetEdit(Importfeld::datei)->GetText(); !datei.isEmpty()) ReadTextdatei(datei, add);
        GetGrid(Importfeld::spalten)->SetChoices(spalten);
    }

    // Held by reference like the assignment below; both live in the function that opens the
    // dialog.
    const Importdialog &dialog;

private:
    static inline const Panel<Spaltenzuordnung> panel{
        "MERDAL_TEXTIMPORT",
        {pickEdit(Importfeld::datei, "ROLL_DATEI", &Spaltenzuordnung::datei, path, command(Befehl::dateiWaehlen)),
         button(Importfeld::vorschau, "", command(Befehl::vorschau)), grid(Importfeld::spalten)}};

    Spaltenzuordnung &zuordnung_;
};

class Z_Pac_Ctrl_Sarvelin_Impcsv : public ScreenCtrl<Z_Uc_Sarvelin, Z_Pac_View_Sarvelin_Impcsv> {
public:
    Z_Pac_Ctrl_Sarvelin_Impcsv(UseCase &useCase, View &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        AddCommand(Befehl::dateiWaehlen, [this] {
            const QString datei = Z_FileDialog::GetOpenFileName({}, GetTextdateien());
            if (datei.isEmpty()) return;
            GetView().GetEdit(Importfeld::datei)->SetText(datei);
            GetView().FillSpalten();
        });
        AddCommand(Befehl::vorschau, [this] {
            // Taken from the field, since the assignment gets the name only in ViewToModel.
            const QString datei = GetView().GetEdit(Importfeld::datei)->GetText();
            if (!datei.isEmpty()) Z_Pac_Sarvelin_Vorschau{Z_PacRunAsCloseDlg{u"VORSCHAU"_s}, &GetPac(), datei}.Start();
        });
    }
    bool ValidateData() override {
        const QString fault = QString::fromLatin1(GetView().dialog.fault(GetView().GetObject().spalten));
        return fault.isEmpty() || Refuse(fault);
    }
};
class Z_Pac_Sarvelin_Impcsv : public ScreenPac<Z_Pac_Ctrl_Sarvelin_Impcsv> {
    using ScreenPac::ScreenPac;
};

// The main window shows what has changed.
template <class Job> void RunImport(const QString &titleKey, const auto &auftrag) {
    // The result isn't asked for, so the change is announced after a failed job too.
    RunJob<Job>(titleKey, {.changesData = true}, auftrag);
    UseCase<Z_Uc_Sarvelin>()->GetModel()->SetChanged(u"M1"_s);
}

} // namespace

void ExportDrucktexte(Z_Pac_Basis &pac) {
    Textexportauftrag auftrag;
    if (ShowDialog<Z_Pac_Sarvelin_Expcsv>(u"WENDA_DRUCKTEXTE_EXPORTIEREN"_s, &pac, auftrag, true))
        RunJob<Z_WorkerThread_ExportDrucktext>(u"WENDA_DRUCKTEXTE_EXPORTIEREN"_s, {}, auftrag);
}

void ExportPreise(Z_Pac_Basis &pac) {
    Textexportauftrag auftrag;
    if (ShowDialog<Z_Pac_Sarvelin_Expcsv>(u"TRUV_PREISE_EXPORTIEREN"_s, &pac, auftrag, false))
        RunJob<Z_WorkerThread_ExportPreise>(u"TRUV_EXPORT_PREISE"_s, {}, auftrag);
}

void ImportDrucktexte(Z_Pac_Basis &pac) {
    const Importdialog dialog{Z_MultilanguageRTF::EnumAvailableLanguageNames(),
                              {.window = "IMPORTCSV", .lists = "GRIDIMPORTCSV"},
                              [](const std::vector<int> &spalten) {
                                  // The first column is that of the key, without which no row can
                                  // be matched.
                                  if (spalten[0] == 0) return "WENDA_ZUORDNUNG_FEHLT";
                                  // The key has a column here, so all zeros are languages. With
                                  // three languages, {2, 0, 0, 0} has three zeros, and 3 + 1
                                  // equals the size of 4: no language was chosen.
                                  return std::ranges::count(spalten, 0) + 1 == std::ssize(spalten) ? "WENDA_KEINE_SPRACHE" : "";
                              }};
    Spaltenzuordnung zuordnung;
    if (!ShowDialog<Z_Pac_Sarvelin_Impcsv>(u"WENDA_DRUCKTEXTE_IMPORTIEREN"_s, &pac, dialog, zuordnung)) return;
    Drucktextimport auftrag{zuordnung.datei, zuordnung.spalten[0], {}};
    size_t spalte = 0;
    // The codes must come in the order of the names shown in the grid. Counting up before the
    // access skips the key's column at 0. Languages without a column go along with 0, and the job
    // passes over them.
    for (const QString &sprache : Z_MultilanguageRTF::EnumAvailableLanguageCodes())
        auftrag.sprachen.push_back({sprache, zuordnung.spalten[++spalte]});
    RunImport<Z_WorkerThread_ImportDrucktext>(u"WENDA_DRUCKTEXTE_IMPORTIEREN"_s, auftrag);
}

void ImportPreise(Z_Pac_Basis &pac) {
    // Only the price is read; the others show which column is which.
    const Importdialog dialog{
        {ZGetText("ZST_BEZEICHNUNG"), ZGetText("ROLL_AUSFUEHRUNGSGRUPPE"), ZGetText("ROLL_AUSFUEHRUNG"), ZGetText("TRUV_PREIS")},
        {.window = "IMPORTPREISE", .lists = "GRIDIMPORTPREISE"},
        [](const std::vector<int> &spalten) {
            if (spalten.front() == 0) return "DORVA_ZUORDNUNG_KENNUNG_FEHLT";
            // The price is the last entry of the dialog and has to stay there, as its column is
            // taken from the back here and below.
            return spalten.back() == 0 ? "DORVA_ZUORDNUNG_PREIS_FEHLT" : "";
        }};
    Spaltenzuordnung zuordnung;
    if (!ShowDialog<Z_Pac_Sarvelin_Impcsv>(u"TRUV_IMPORT_PREISE"_s, &pac, dialog, zuordnung)) return;
    const Preisimport auftrag{zuordnung.datei, zuordnung.spalten.front(), zuordnung.spalten.back()};
    RunImport<Z_WorkerThread_ImportPreise>(u"TRUV_IMPORT_PREISE"_s, auftrag);
}
