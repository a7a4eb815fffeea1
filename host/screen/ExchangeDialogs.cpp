/*
 * Lets the user choose a folder and sets of data for an export or an import. Both functions at the
 * end go through Choose, which fills a Model and runs a dialog with a View and a Ctrl on it. Ctrl
 * fills the list and checks the choice, and View brings the ticked rows back into the model. What
 * links a row to its set is the row's index, the place in Model::offered. An import lists only
 * sets that have a file in the folder.
 */
#include "host/screen/ExchangeDialogs.h"

#include "host/screen/Screen.h"
#include "host/screen/StandardDialogs.h"

#include <QFileInfo>

namespace {

using namespace Panels;

// The import panel also uses 3 and 4, so a further control needs another number.
enum { folderEdit = 1, setList = 2 };

const Panel<Z_ExchangeChoice> exportPanel{
    "ZST_XML_EXPORT", {pickEdit(folderEdit, "ZST_XML_ORDNER", &Z_ExchangeChoice::folder, path), list(setList, {}, ticks)}};

const Panel<Z_ExchangeChoice> importPanel{"ZST_XML_IMPORT",
                                          {pickEdit(folderEdit, "ZST_XML_ORDNER", &Z_ExchangeChoice::folder, path),
                                           check(3, "ZST_XML_VORHANDENE", &Z_ExchangeChoice::updates),
                                           check(4, "ZST_XML_FEHLENDE", &Z_ExchangeChoice::creates), list(setList, {}, ticks)}};

struct Model : Z_Model_Basis {
    Z_ExchangeSets offered;
    Z_ExchangeChoice choice;
    bool isImport = false;

    // Looks at the disk on each call, so the answer can change while the dialog is open.
    static bool HasFile(const Z_ExchangeSet &set, const QString &folder) { return QFileInfo::exists(set.GetPath(folder)); }
};

class View : public EditView<Model, Z_ExchangeChoice> {
public:
    // The panel is picked once, so isImport must be set before the view is made.
    explicit View(Model &model) : EditView{model, model.isImport ? importPanel : exportPanel} {}

    Z_ExchangeChoice &GetObject() override { return GetModel().choice; }
    bool ViewToModel() override {
        Z_ExchangeChoice &choice = GetObject();
        // Without this, a second try after a refusal would add the same sets again.
        choice.sets.clear();
        // The user may have sorted the list, but the order of the sets stays.
        std::set<int> ticked;
        for (const Z_ListItem &row : GetListView(setList)->GetItems())
            if (row.GetCheck()) ticked.insert(row.GetIndex());
        // Ticked rows with the indices 2 and 0 leave the std::set as 0 and 2, so offered[0] comes
        // first.
        for (const int place : ticked) choice.sets.push_back(GetModel().offered[size_t(place)]);
        return EditView::ViewToModel();
    }
};

class Ctrl : public Z_Ctrl_Basis {
public:
    Ctrl(View &view, Z_Pac_Basis &pac) : Z_Ctrl_Basis{view, pac}, view_{view} {
        AddList({.id = setList,
                 .columns = {{"ZST_XML_DATEN", 300}},
                 .fill = [this](Z_ListItemList &rows) { FillSets(rows); },
                 .printable = false});
    }
    void DoAfterStart() override {
        // Counts the sets offered, not those listed, so the height doesn't depend on the folder.
        view_.GetListView(setList)->SetRowsShown(int(GetModel().offered.size()) + 1);
        Z_ChooseEdit &edit = *view_.GetChooseEdit(folderEdit);
        edit.OnPicked([this, &edit] {
            // The proposed folder is made later.
            const QFileInfo current{edit.GetText()};
            // If /data/export is proposed but not there yet, the search starts in /data.
            const QString folder = Z_FileDialog::GetExistingDirectory(current.exists() ? current.filePath() : current.path(),
                                                                      ZGetText(u"ZST_XML_ORDNER"_s));
            if (folder.isEmpty()) return;
            edit.SetText(folder);
            ShowFiles();
        });
        edit.OnLeft([this] { ShowFiles(); });
    }
    // Looks at the model, not at the controls, so ViewToModel must have run before.
    bool ValidateData() override {
        const Z_ExchangeChoice &choice = GetModel().choice;
        if (choice.folder.trimmed().isEmpty() || choice.sets.empty()) return Refuse(u"ZST_XML_KEINE_AUSWAHL"_s);
        // One file that is already there is enough for the question, which is asked once for all
        // sets. An import writes none of them and doesn't ask.
        const bool replaces = !GetModel().isImport && std::ranges::any_of(choice.sets, [&](const auto &set) {
            return Model::HasFile(*set, choice.folder);
        });
        return !replaces || ZAsk(u"ZST_XML_ERSETZEN"_s, u"ZST_XML_EXPORTIEREN"_s);
    }

private:
    Model &GetModel() const { return view_.GetModel(); }

    // The list of an export doesn't depend on the folder, and filling it again would bring back
    // ticks that the user has removed.
    void ShowFiles() {
        if (GetModel().isImport) FillList(setList);
    }
    void FillSets(Z_ListItemList &rows) const {
        const auto &offered = GetModel().offered;
        for (size_t place = 0; place < offered.size(); ++place) {
            // Reads the field itself, because the folder in the choice may be older than what is
            // shown.
            if (GetModel().isImport && !Model::HasFile(*offered[place], view_.GetEdit(folderEdit)->GetText())) continue;
            Z_ListItem &row = rows.Add({offered[place]->GetCaption()});
            // The place among the offered sets, not in the list: if only offered[0] and offered[2]
            // have files, the second row gets 2.
            row.SetIndex(int(place));
            row.SetCheck(true);
        }
    }

    View &view_;
};

class Z_Pac_XmlAustausch : public Z_Pac_Basis {
public:
    // The dialog works on the caller's model, which must outlive it; Choose declares the model
    // first for that.
    Z_Pac_XmlAustausch(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Model &model) : Z_Pac_Basis{runMode, parent} {
        auto view = std::make_unique<View>(model);
        // The controller keeps a reference to the view. Moving the pointer below leaves the view
        // where it is, so the reference holds.
        auto ctrl = std::make_unique<Ctrl>(*view, *this);
        SetParts(std::move(view), std::move(ctrl));
    }
};

std::optional<Z_ExchangeChoice> Choose(Z_Pac_Basis *parent, const QString &folder, const Z_ExchangeSets &sets, bool isImport) {
    Model model;
    model.offered = sets;
    model.choice.folder = folder;
    model.isImport = isImport;
    Z_Pac_XmlAustausch dialog{Z_PacRunAsDlg{isImport ? u"ZST_XML_IMPORTIEREN"_s : u"ZST_XML_EXPORTIEREN"_s}, parent, model};
    // When Start fails or the dialog is given up, the caller gets nothing, even if the model's
    // choice has already changed.
    return dialog.Start() ? std::optional{model.choice} : std::nullopt;
}

} // namespace

std::optional<Z_ExchangeChoice> ZChooseExport(Z_Pac_Basis *parent, const QString &folder, const Z_ExchangeSets &sets) {
    return Choose(parent, folder, sets, false);
}

std::optional<Z_ExchangeChoice> ZChooseImport(Z_Pac_Basis *parent, const QString &folder, const Z_ExchangeSets &sets) {
    return Choose(parent, folder, sets, true);
}
