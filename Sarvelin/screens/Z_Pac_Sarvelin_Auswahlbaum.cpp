/*
 * Builds the tree of manufacturers from a static table of node kinds and turns a selection into
 * the screen beside it. Fill rebuilds the tree from the model and selects the node that the model
 * remembers; ShowSelected writes the selected node back, shows the panel named in the table and
 * notifies that panel's model. The controller's commands work on the model's manufacturer and send
 * M1 when the tree has to be rebuilt, which Update passes to Fill. Restored user settings only
 * reach the model, so they take effect with the next Fill.
 */
#include "Sarvelin/screens/Z_Pac_Sarvelin_Auswahlbaum.h"

#include "Sarvelin/frame/Befehle.h"
#include "Sarvelin/frame/ZSarvelin_Users.h"
#include "Sarvelin/jobs/RunJob.h"
#include "Sarvelin/jobs/Z_Pac_Hersteller_AusfDatenUebernehmen.h"
#include "Sarvelin/jobs/Z_WorkerThread_DuplicateHersteller.h"
#include "Sarvelin/screens/Datenbefehle.h"
#include "Sarvelin/screens/Z_Pac_RollladenDuplizieren.h"
#include "Sarvelin/screens/Z_Pac_Sarvelin.h"
#include "Sarvelin/screens/stammdaten/Z_Pac_HerstellerEdit.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungsgruppen.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "host/module/Z_Settings.h"

namespace {

using Node = ZSarvelin_ExpListItemData;

// Tells the screens of a kind whose data they show, and of which kind.
template <class U> Z_Model_Basis &Prepare(const Node &node) {
    // The manufacturer is set for whatever use case U is. The two setters below are compiled in
    // only for models that have them, so a model without kinds needs no empty method.
    auto &model = *UseCase<U>()->GetModel();
    model.SetHersteller(node.GetID());
    if constexpr (requires { model.SetKennungFromKnoten(0); }) model.SetKennungFromKnoten(node.GetTyp());
    if constexpr (requires { model.SetProfilArtFromKnoten(0); }) model.SetProfilArtFromKnoten(node.GetTyp());
    return model;
}

// What the main window shows while a node is selected.
struct Ansicht {
    // The defaults serve nodes that only group others, such as Systemdaten: the logo panel
    // appears, and M2 goes out through the model of the main use case.
    int panel = Hauptfenster::logo;
    const char *message = "M2";
    Z_Model_Basis &(*prepare)(const Node &) = Prepare<Z_Uc_Sarvelin>;
};
// Several kinds of node share one of these views, with one panel and one message. What tells them
// apart is the kind that Prepare hands to the model.
constexpr Ansicht ausfuehrungstabellen{Hauptfenster::ausfuehrungstabellen, "M7", Prepare<Z_Uc_Ausfuehrungstabellen>},
    profile{Hauptfenster::profile, "M8", Prepare<Z_Uc_Profile>};

// A kind of node: its text, its parent and what it shows.
struct Knoten {
    // Has to be unique in the table, because ShowSelected takes the first entry with this number.
    int typ;
    const char *textKey;
    // The typ of the node above. The root has -1, which is no node's kind, so CreateItem never
    // adds it as a child.
    int parent;
    Ansicht ansicht = {};
};

using namespace Knotenart;

// clang-format off
constexpr Knoten alle[]{
    {Alle, "ROLL_HERSTELLER", -1},
    {Hersteller, "", Alle},
    {Rabattgruppen, "ROLL_RABATTGRUPPEN", Hersteller, {Hauptfenster::rabattgruppen, "M4", Prepare<Z_Uc_Rabattgruppen>}},
    {Ausfuehrungsdaten, "ROLL_AUSFUEHRUNGSDATEN", Hersteller},
    {Ausfuehrungsgruppen, "ROLL_AUSFUEHRUNGSGRUPPEN", Ausfuehrungsdaten,
     {Hauptfenster::ausfuehrungsgruppen, "M5", Prepare<Z_Uc_Ausfuehrungsgruppen>}},
    {Ausfuehrungspaletten, "ROLL_AUSFUEHRUNGSPALETTEN", Ausfuehrungsdaten,
     {Hauptfenster::ausfuehrungspaletten, "M6", Prepare<Z_Uc_Ausfuehrungspaletten>}},
    {AusfRollladenprofile, "ROLL_AUSF_ROLLLADENPROFILE", Ausfuehrungsdaten, ausfuehrungstabellen},
    {AusfKastenprofile, "ROLL_AUSF_KASTENPROFILE", Ausfuehrungsdaten, ausfuehrungstabellen},
    {AusfPanzerprofile, "ROLL_AUSF_PANZERPROFILE", Ausfuehrungsdaten, ausfuehrungstabellen},
    {AusfPanzerendstaebe, "ROLL_AUSF_PANZERENDSTAEBE", Ausfuehrungsdaten, ausfuehrungstabellen},
    {AusfZusatzprofile, "ROLL_AUSF_ZUSATZPROFILE", Ausfuehrungsdaten, ausfuehrungstabellen},
    {Profilarten, "ROLL_PROFILDATEN", Hersteller},
    {Rollladenprofile, "ROLL_ROLLLADENPROFILE", Profilarten, profile},
    {Kastenprofile, "ROLL_KASTENPROFILE", Profilarten, profile},
    {Panzerprofile, "ROLL_PANZERPROFILE", Profilarten, profile},
    {Zusatzprofile, "ROLL_ZUSATZPROFILE", Profilarten, profile},
    {Verstaerkungen, "ROLL_VERSTAERKUNGEN", Profilarten, profile},
    {Systemdaten, "ROLL_SYSTEMDATEN", Hersteller},
    {Kastensysteme, "ROLL_KASTENSYSTEME", Systemdaten, {Hauptfenster::kastensysteme, "M11", Prepare<Z_Uc_KastenSystem>}},
    {Panzersysteme, "ROLL_PANZERSYSTEME", Systemdaten, {Hauptfenster::panzersysteme, "M10", Prepare<Z_Uc_PanzerSystem>}},
    {Bediensysteme, "ROLL_BEDIENSYSTEME", Systemdaten, {Hauptfenster::bediensysteme, "M9", Prepare<Z_Uc_BedienSystem>}},
    {Rollladensysteme, "ROLL_ROLLLADENSYSTEME", Systemdaten,
     {Hauptfenster::rollladensysteme, "M12", Prepare<Z_Uc_RollladenSystem>}},
};
// clang-format on

Z_TreeItem CreateItem(const Node &node, const QString &text) {
    // Calls itself for the table entries whose parent is this kind, in table order, and passes the
    // manufacturer's id down. A manufacturer thus gets four children, and its Ausfuehrungsdaten
    // seven more. Hersteller is left out because Fill adds one such node per record; otherwise the
    // root would also get one without id and text. The parents in the table must not form a
    // circle, or this would not end.
    Z_TreeItem item{text, node};
    item.SetPictures(0, 1);
    for (const Knoten &knoten : alle)
        if (knoten.parent == node.GetTyp() && knoten.typ != Knotenart::Hersteller)
            item.AddChild(CreateItem({knoten.typ, node.GetID()}, ZGetText(knoten.textKey)));
    return item;
}

const PanelTable treePanel{"ROLLLADEN_AUSWAHLBAUM", {Panels::tree(1)}};

const QString section = u"SARVELIN"_s, treeKey = u"TREEVIEW"_s;
// Stored in front of the other values. Settings with another number are refused on loading, since
// their layout may differ.
constexpr int treeVersion = 1;

} // namespace

// ---- View

Z_Pac_View_Sarvelin_Auswahlbaum::Z_Pac_View_Sarvelin_Auswahlbaum(Model &model) : ScreenView{model, treePanel} {}

// CreateItem names these pictures by position, 0 and 1, so their order counts.
void Z_Pac_View_Sarvelin_Auswahlbaum::InitWidgets() { GetTree().SetPictures({u"FOLDER"_s, u"FOLDER_OPEN"_s}); }

void Z_Pac_View_Sarvelin_Auswahlbaum::RegisterEvents() {
    GetTree().OnSelected([this] { ShowSelected(); });
    GetTree().OnContextMenu([this](const QPoint &place) {
        std::vector<int> menu{Befehl::neu, Befehl::bearbeiten,           Befehl::loeschen,         Befehl::duplizieren,
                              0,           Befehl::datenpaketHersteller, Befehl::datenUebernehmen, Befehl::ausfdatenUebernehmen};
        // The controller registers the command under the same condition, so the menu has no entry
        // that nothing answers.
        if (!offersDataOvertake) std::erase(menu, Befehl::datenUebernehmen);
        ZShowMenu(menu, GetBaseWidget().GetPac(), place);
    });
}

// M1 wins if a message carries both, and Fill then ends by showing a panel, whereas 500 alone
// leaves none beside the tree.
void Z_Pac_View_Sarvelin_Auswahlbaum::Update(const IMvcMsg &message) {
    if (message.Find(u"M1"_s)) Fill();
    else if (message.Find(u"500"_s)) Z_Pac_View_Sarvelin::ShowPanel(0);
}

void Z_Pac_View_Sarvelin_Auswahlbaum::Fill() {
    const Node root{Knotenart::Alle, {}};
    Z_TreeItem tree = CreateItem(root, ZGetText(u"ROLL_HERSTELLER"_s));
    tree.SetBold(true);
    Z_ListItemList hersteller;
    GetModel().FillHerstellerListItems(hersteller);
    // The records hang directly below the root, and CreateItem gives each its full set of data
    // nodes.
    for (const Z_ListItem &row : hersteller)
        tree.AddChild(CreateItem({Knotenart::Hersteller, row.GetZid()}, row.GetColumnText(0)));

    GetTree().Replace(tree);
    GetTree().Expand(root);
    // Looks for the node by kind and id. If it is gone, for example because its manufacturer was
    // deleted, the root is selected instead.
    if (!GetTree().SelectData(Node{GetModel().GetAuswahlArt(), GetModel().GetHerstellerId()})) GetTree().SelectData(root);
    // Called directly, so that model and panel match the new tree even if selecting the node by
    // code reports no event.
    ShowSelected();
}

// The selection is stored in the model first, because Fill and the commands read it from there.
// For a Kastensysteme node the table then yields panel 3900, the model of Z_Uc_KastenSystem and
// message M11.
void Z_Pac_View_Sarvelin_Auswahlbaum::ShowSelected() {
    const Node node = GetSelected();
    GetModel().SetAuswahlArt(node.GetTyp());
    GetModel().SetAuswahlId(node.GetID());
    // All systems choose among the profiles of their manufacturer.
    UseCase<Z_Uc_Profile>()->GetModel()->SetHersteller(node.GetID());
    // The result is used without a check. That holds as long as nodes get their kind from the
    // table: CreateItem takes the children from it, and Alle and Hersteller are entries too.
    const Knoten &knoten = *std::ranges::find(alle, node.GetTyp(), &Knoten::typ);
    Z_Pac_View_Sarvelin::ShowPanel(knoten.ansicht.panel);
    // prepare runs before the message goes out, so whoever reacts to it already finds the new
    // manufacturer in the model.
    knoten.ansicht.prepare(node).SetChanged(QString::fromLatin1(knoten.ansicht.message));
}

// Without a selection the cast yields null, and the result is the root with an empty id. Callers
// therefore need no case of their own for it.
ZSarvelin_ExpListItemData Z_Pac_View_Sarvelin_Auswahlbaum::GetSelected() const {
    const auto *const selected = dynamic_cast<const Node *>(GetTree().GetSelectedData());
    return selected ? *selected : Node{Knotenart::Alle, {}};
}

void Z_Pac_View_Sarvelin_Auswahlbaum::LoadUserSettings() {
    Z_Archive archive;
    if (!ZGetSettings().GetUserSetting().Read(section, treeKey, archive)) return;
    // Read in the order in which SaveUserSettings stores: version, kind, id.
    const int version = archive.LoadInt32();
    QString typ;
    Z_ID id;
    archive.Load(typ);
    archive.Load(id);
    if (version != treeVersion)
        return Z_Archive::VersionError(ClassName(), u"Sarvelin\\ZPacViewSarvelin_Auswahlbaum"_s, 545, version, treeVersion,
                                       treeVersion);
    // A damaged entry leaves the model's selection as it was.
    if (archive.HasFailed()) return;
    // The kind is stored as text, and toInt makes 0 of anything that is no number. Fill goes to
    // the root if no node matches.
    GetModel().SetAuswahlArt(typ.toInt());
    GetModel().SetAuswahlId(id);
}

void Z_Pac_View_Sarvelin_Auswahlbaum::SaveUserSettings() {
    const Node node = GetSelected();
    Z_Archive archive;
    archive.StoreInt32(treeVersion);
    archive.Store(QString::number(node.GetTyp()));
    archive.Store(node.GetID());
    ZGetSettings().GetUserSetting().Write(section, treeKey, archive);
}

// ---- Controller

Z_Pac_Ctrl_Sarvelin_Auswahlbaum::Z_Pac_Ctrl_Sarvelin_Auswahlbaum(UseCase &useCase, View &view, Z_Pac_Basis &pac)
    : ScreenCtrl{useCase, view, pac} {
    // Also beside a manufacturer that has just been made.
    AddNodeCommand({Knotenart::Alle, Knotenart::Hersteller}, Befehl::neu, [this] {
        // Puts an empty record into the model for the dialog to fill. After a cancel nothing is
        // sent, and the tree stays as it is.
        GetModel().New();
        if (ShowDialog<Z_Pac_HerstellerEdit>(u"ROLL_HERSTELLER_ANLEGEN"_s, &GetPac()))
            ShowHersteller(GetModel().GetObject().GetZid());
    });
    if (view.offersDataOvertake)
        AddNodeCommand({Knotenart::Alle}, Befehl::datenUebernehmen, [this] {
            if (!RunDataOvertake()) ZRefuse(u"ROLL_MSG_ERROR_DATA_OVERTAKE"_s, u"ROLL_DATA_OVERTAKE"_s);
            // Also after a failure, so the tree shows whatever has arrived by then.
            GetModel().SetChanged(u"M1"_s);
        });
    AddNodeCommand({Knotenart::Hersteller}, Befehl::bearbeiten, [this] {
        // The record is loaded anew before the dialog opens, so it does not start from outdated
        // values; if it is gone, the dialog stays closed.
        if (LoadSelected() && ShowDialog<Z_Pac_HerstellerEdit>(u"ROLL_HERSTELLER_BEARBEITEN"_s, &GetPac()))
            GetModel().SetChanged(u"M1"_s);
    });
    AddNodeCommand({Knotenart::Hersteller}, Befehl::loeschen, [this] { DeleteHersteller(); });
    AddNodeCommand({Knotenart::Hersteller}, Befehl::datenpaketHersteller, [this] {
        if (LoadSelected()) DatenpaketErstellen({GetModel().GetHerstellerId()});
    });
    AddNodeCommand({Knotenart::Hersteller}, Befehl::duplizieren, [this] { DuplicateHersteller(); });
    AddNodeCommand({Knotenart::Hersteller}, Befehl::ausfdatenUebernehmen, [this] { AusfDatenUebernehmen(); });
    // The menu shows these keys, so they do what it offers: for most nodes the list beside the tree answers.
    for (const auto &[generic, own] : {std::pair{Commands::create, Befehl::neu},
                                       {Commands::edit, Befehl::bearbeiten},
                                       {Commands::duplicate, Befehl::duplizieren}})
        AddCommand(generic, [&pac, command = own] { ZGetActiveCommandManager().Emit(command, &pac); });
    // Who deletes a node means no row of the list.
    AddCommand(Commands::remove, [this] { DelegateCommandTo(Befehl::loeschen); });
}

// The availability has three answers. Empty means that this controller is not concerned, while
// true and false decide whether the command can be used. Outside the edit mode, Befehl::loeschen
// gives false on a manufacturer but empty on its Rabattgruppen.
void Z_Pac_Ctrl_Sarvelin_Auswahlbaum::AddNodeCommand(std::vector<int> types, int id, std::function<void()> run) {
    AddCommand(id, std::move(run), [this, types = std::move(types), id]() -> std::optional<bool> {
        if (!std::ranges::count(types, GetView().GetSelected().GetTyp())) return {};
        // Everybody may look at a manufacturer.
        return id == Befehl::bearbeiten || ZGetActiveCommandManager().IsEditMode();
    });
}

void Z_Pac_Ctrl_Sarvelin_Auswahlbaum::ShowHersteller(Z_ID id) {
    // Kind and id have to be set before M1, since Fill selects what the model holds at that
    // moment.
    GetModel().SetAuswahlArt(Knotenart::Hersteller);
    GetModel().SetAuswahlId(id);
    GetModel().SetChanged(u"M1"_s);
}

bool Z_Pac_Ctrl_Sarvelin_Auswahlbaum::LoadSelected() {
    if (GetModel().Load(GetModel().GetHerstellerId())) return true;
    ZRefuse(u"ROLL_MSG_NICHT_MEHR_DA"_s, u"ROLL_SARVELIN"_s);
    // The rebuilt tree no longer has the missing manufacturer. Callers stop on false and need not
    // send anything themselves.
    GetModel().SetChanged(u"M1"_s);
    return false;
}

void Z_Pac_Ctrl_Sarvelin_Auswahlbaum::DeleteHersteller() {
    // Loading comes first also because the question shows the short name of the loaded record.
    if (!LoadSelected() || !ZAsk(u"ROLL_QST_DELETE_HERSTELLER"_s, u"ROLL_SARVELIN"_s, GetModel().GetObject().GetKurzbez()))
        return;
    // False also when another user was faster.
    GetModel().Delete(GetModel().GetHerstellerId());
    // Sent whatever the result was; in both cases the tree has to show what is left.
    GetModel().SetChanged(u"M1"_s);
}

void Z_Pac_Ctrl_Sarvelin_Auswahlbaum::DuplicateHersteller() {
    if (!LoadSelected()) return;
    // A copy of its own, because New replaces the record in the model while the dialog and the job
    // still need the source.
    const Z_Sarvell_Hersteller source = GetModel().GetObject();
    // Fixed before the dialog opens, so the job writes under the same id that is selected in the
    // tree at the end.
    const Z_ID copy = Z_ZidFactory::GetNewZid();
    // The copy is a new record: all others have their short names.
    GetModel().New();
    const auto exists = [this](const QString &kurzbez) { return GetModel().ExistsKurzbez(kurzbez); };
    // Holds references to the locals of this method and so must not be kept beyond the dialog. It
    // returns true only if the job has succeeded.
    const auto create = [&](const QString &kurzbez, const QString &bezeichnung) {
        const QString titleKey = u"ROLL_DUPLICATE_HERSTELLER"_s;
        if (RunJob<Z_WorkerThread_DuplicateHersteller>(titleKey, {.closesWithoutErrors = true, .changesData = true},
                                                       source.GetZid(), copy, kurzbez, bezeichnung))
            return true;
        // Who has lost the edit mode has been told.
        if (!ZGetVeskUserManager().IsEditMode()) return false;
        Z_MessageBox{ZGetText("ROLL_ERR_DUPLICATE_HERSTELLER"), ZGetText(titleKey), Z_MessageBox::Failure, Z_MessageBox::Ok}
            .RunModal();
        return false;
    };
    // The tree moves to the copy only after a success; otherwise the old selection remains.
    if (ShowDuplizieren(GetPac(), {source.GetKurzbez(), source.GetBezeichnung(), exists, create})) ShowHersteller(copy);
}

void Z_Pac_Ctrl_Sarvelin_Auswahlbaum::AusfDatenUebernehmen() {
    // M1 also refreshes the list beside the tree, because Fill ends in ShowSelected, which
    // notifies the selected kind again.
    if (ShowDialog<Z_Pac_Hersteller_AusfDatenUebernehmen>(u"ROLL_AUSFDATEN_UEBERNEHMEN"_s, &GetPac(),
                                                          GetModel().GetHerstellerId()))
        GetModel().SetChanged(u"M1"_s);
}
