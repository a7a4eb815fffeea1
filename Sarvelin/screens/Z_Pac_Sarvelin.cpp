/*
 * Runs the module's main window: a tree on one side of a split bar, and on the other a row of
 * panels of which one at most is shown. The view sets title, menus and tool bar and keeps the
 * layout per user, while the controller ties commands to actions. The user manager owns the state
 * of the edit mode, and ShowEditMode copies it to the check mark and the status text after each
 * change made here. After the start, a refresh, an import that succeeds or a gained edit mode, the
 * model sends the message M1.
 */
#include "Sarvelin/screens/Z_Pac_Sarvelin.h"

#include "Sarvelin/exchange/ExchangeSets.h"
#include "Sarvelin/jobs/RunJob.h"
#include "Sarvelin/jobs/Textdialoge.h"
#include "Sarvelin/screens/Commands.h"
#include "Sarvelin/screens/Datenbefehle.h"
#include "Sarvelin/screens/Systemlisten.h"
#include "Sarvelin/screens/Z_Pac_SarvelinLogo.h"
#include "Sarvelin/screens/Z_Pac_Sarvelin_Auswahlbaum.h"
#include "Sarvelin/screens/ausfuehrung/Z_Pac_ListeAusfuehrungsgruppen.h"
#include "Sarvelin/screens/ausfuehrung/Z_Pac_ListeAusfuehrungspaletten.h"
#include "Sarvelin/screens/ausfuehrung/Z_Pac_ListeAusfuehrungstabellen.h"
#include "Sarvelin/screens/entwickler/Z_Pac_DebugExternChooser.h"
#include "Sarvelin/screens/entwickler/Z_Pac_DebugKonstruktionsService.h"
#include "Sarvelin/screens/profile/Z_Pac_ListeProfile.h"
#include "Sarvelin/screens/rollladen/Z_Pac_ListeRollladenSystem.h"
#include "Sarvelin/screens/stammdaten/Z_Pac_ListeRabattgruppen.h"
#include "Sarvelin/screens/stammdaten/Z_Pac_ListeRollladenleistenHolz.h"
#include "host/module/Z_Settings.h"
#include "host/screen/ExchangeDialogs.h"

#include <QDesktopServices>
#include <QDir>
#include <QUrl>

namespace {

// Split bar 100 has panel 2000 on one side and 3000 to 4000, in steps of 100, on the other.
const PanelTable mainPanel{
    "ROLL_SARVELIN",
    {Panels::split(100, Qt::Horizontal, {{2000}},
                   {{3000}, {3100}, {3200}, {3300}, {3400}, {3500}, {3600}, {3700}, {3800}, {3900}, {4000}})}};

const QString section = u"SARVELIN"_s, windowKey = u"SARVELIN_MAINPANEL_STATES"_s;

} // namespace

// A further list needs its id here and in mainPanel, within the range that ShowPanel walks, or it
// is never shown or hidden.
void Z_Pac_Sarvelin::InitSubPacs() {
    AddSubPac<Z_Pac_Sarvelin_Auswahlbaum>(Hauptfenster::auswahlbaum, Z_PacRunAsSubPac{});
    AddSubPac<Z_Pac_SarvelinLogo>(Hauptfenster::logo, Z_PacRunAsMainPac{});
    AddSubPac<Z_Pac_ListeRabattgruppen>(Hauptfenster::rabattgruppen, Z_PacRunAsMainPac{});
    AddSubPac<Z_Pac_ListeAusfuehrungsgruppen>(Hauptfenster::ausfuehrungsgruppen, Z_PacRunAsMainPac{});
    AddSubPac<Z_Pac_ListeAusfuehrungspaletten>(Hauptfenster::ausfuehrungspaletten, Z_PacRunAsMainPac{});
    AddSubPac<Z_Pac_ListeAusfuehrungstabellen>(Hauptfenster::ausfuehrungstabellen, Z_PacRunAsMainPac{});
    AddSubPac<Z_Pac_ListeProfile>(Hauptfenster::profile, Z_PacRunAsMainPac{});
    AddSubPac<Z_Pac_ListeBedienSystem>(Hauptfenster::bediensysteme, Z_PacRunAsMainPac{});
    AddSubPac<Z_Pac_ListePanzerSystem>(Hauptfenster::panzersysteme, Z_PacRunAsMainPac{});
    AddSubPac<Z_Pac_ListeKastenSystem>(Hauptfenster::kastensysteme, Z_PacRunAsMainPac{});
    AddSubPac<Z_Pac_ListeRollladenSystem>(Hauptfenster::rollladensysteme, Z_PacRunAsMainPac{});
}

QString Z_Pac_Sarvelin::GetPrintSubject() const {
    const Z_Pac_Model_Sarvelin &model = GetView().GetModel();
    // Wooden slats belong to all manufacturers.
    if (model.GetAuswahlArt() == Knotenart::RollladenleistenHolz) return {};
    // Otherwise the subject is the short name of the manufacturer that is selected in the model.
    return KurzbezOf(UseCase<Z_Uc_Sarvelin>()->Load(model.GetHerstellerId()));
}

// ---- View

Z_Pac_View_Sarvelin::Z_Pac_View_Sarvelin(Model &model) : ScreenView{model, mainPanel} {}

bool Z_Pac_View_Sarvelin::LoadPanel(Z_WidgetContainer &panel) {
    Z_MainPanel &window = *ZGetMainPanel();
    // One call of arg with all four texts fills the places in a single pass, so a "%1" within a
    // user or database name stays as it is.
    window.SetTitle(u"[%1]%2 - [%3] - %4"_s.arg(ZGetSettings().GetSystemSetting().GetTitleText(), ZGetText(u"ROLL_SARVELIN"_s),
                                                ZGetSettings().GetUser(), ZGetSettings().GetDatabase()));
    // The list is changed before the window gets it, so the developers' menu never appears without
    // the flag, which is off by default.
    std::vector<Z_MainPanel::Menu> menus = GetModuleMenus();
    // What developers need is not for clerks.
    if (!ZGetSettings().GetSystemSetting().GetFlag(u"VERSION"_s, u"ROLLLADEN_WITH_DEBUG"_s, false))
        std::erase_if(menus, [](const auto &menu) { return QString::fromLatin1(menu.captionKey) == u"ROLL_MENUE_ENTWICKLER"; });
    window.SetMenuBar(menus);
    window.SetToolBar(ZGetText(u"GRD_STANDARD"_s),
                      {Befehl::neu, Befehl::bearbeiten, Befehl::loeschen, Befehl::duplizieren, Befehl::editmodus});
    const bool loaded = ScreenView::LoadPanel(panel);
    // No panel has the id 0, so this hides them all.
    ShowPanel(0);
    return loaded;
}

// Shows the panel with this id and hides the others: 3300 shows that one, and an id outside the
// row leaves none visible.
void Z_Pac_View_Sarvelin::ShowPanel(int id) {
    for (int panel = Hauptfenster::logo; panel <= Hauptfenster::rollladensysteme; panel += 100)
        ZGetMainPanel()->ShowPanel(panel, panel == id);
}

// Reads in the order in which SaveUserSettings writes: first the rectangle, then the split bar.
// Change both together, as the archive is read in sequence. With nothing stored, window and split
// bar stay as they are.
void Z_Pac_View_Sarvelin::LoadUserSettings() {
    Z_Archive archive;
    if (!ZGetSettings().GetUserSetting().Read(section, windowKey, archive)) return;
    QRect place;
    archive.Load(place);
    ZGetMainPanel()->SetRect(place);
    Get<Z_SplitBar>(100)->LoadLayout(archive);
}

void Z_Pac_View_Sarvelin::SaveUserSettings() {
    Z_Archive archive;
    archive.Store(ZGetMainPanel()->GetRect());
    Get<Z_SplitBar>(100)->StoreLayout(archive);
    ZGetSettings().GetUserSetting().Write(section, windowKey, archive);
}

// Asks the manager for the state instead of being told, so it is right after a refusal too.
void Z_Pac_View_Sarvelin::ShowEditMode() {
    const bool on = ZGetVeskUserManager().IsEditMode();
    ZGetActiveCommandManager().Find(Befehl::editmodus)->SetCheck(on);
    ZGetMainPanel()->SetStatus(ZGetText(on ? u"ROLL_STATUS_EDITMODUS"_s : u"ROLL_STATUS_ANSICHT"_s));
}

// ---- Controller

Z_Pac_Ctrl_Sarvelin::Z_Pac_Ctrl_Sarvelin(UseCase &useCase, View &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
    // A command of the menus that no screen answers is disabled.
    AddCommand(Commands::help, [this] { OpenHelp(); });
    AddCommand(Befehl::editmodus, [this] { ToggleEditMode(); });
    AddCommand(Commands::refresh, [this] { GetModel().SetChanged(u"M1"_s); });
    // The dialog is a temporary that lives until Start returns; the same goes for the next one.
    AddCommand(Befehl::debugChooser, [this] {
        Z_Pac_DebugExternChooser{Z_PacRunAsDlg{u"ROLL_DEBUG_EXTERN_CHOOSER"_s}, &GetPac()}.Start();
    });
    AddCommand(Befehl::debugServices, [this] {
        Z_Pac_DebugKonstruktionsService{Z_PacRunAsDlg{u"ROLL_DEBUG_KONSTRUKTION_SERVICE"_s}, &GetPac()}.Start();
    });
    AddCommand(Befehl::holzleisten, [this] { ShowRollladenleisten(); });
    // The third argument is the condition under which the command is enabled. It is asked anew
    // each time, so these commands follow the edit mode without being added again. Exports are
    // bound to it as well.
    const auto addForEditMode = [this](int id, std::function<void()> run) {
        AddCommand(id, std::move(run), [] { return ZGetActiveCommandManager().IsEditMode(); });
    };
    addForEditMode(Befehl::xmlImport, [this] { ImportXml(); });
    addForEditMode(Befehl::xmlExport, [this] { ExportXml(); });
    addForEditMode(Befehl::datenpaketAlle, [] { DatenpaketErstellen({}); });
    // The message goes out only when the package was really installed.
    addForEditMode(Befehl::datenpaketEinspielen, [this] {
        if (DatenpaketEinspielen()) GetModel().SetChanged(u"M1"_s);
    });
    addForEditMode(Befehl::drucktexteExport, [this] { ExportDrucktexte(GetPac()); });
    addForEditMode(Befehl::drucktexteImport, [this] { ImportDrucktexte(GetPac()); });
    addForEditMode(Befehl::preiseExport, [this] { ExportPreise(GetPac()); });
    addForEditMode(Befehl::preiseImport, [this] { ImportPreise(GetPac()); });
    addForEditMode(Befehl::referenzenPruefen, [] { CheckInvalidReferences(); });
}

// The message comes last, when languages and edit mode display are set.
void Z_Pac_Ctrl_Sarvelin::DoAfterStart() {
    GetModel().InitLanguages();
    GetView().ShowEditMode();
    // It can end by itself, with the connection to the database.
    ZGetActiveCommandManager().Follow(ZGetMainPanel(), [this] { GetView().ShowEditMode(); });
    GetModel().SetChanged(u"M1"_s);
}

// The display is renewed whether or not the edit mode could be closed, and the caller learns the
// result.
bool Z_Pac_Ctrl_Sarvelin::DoBeforeStop() {
    const bool closed = ZGetVeskUserManager().CloseEditMode();
    GetView().ShowEditMode();
    return closed;
}

// Requests the opposite of the present state. Granted and now on, the data are read again; granted
// and now off, nothing more happens; refused, the user is told who else is there.
void Z_Pac_Ctrl_Sarvelin::ToggleEditMode() {
    IVeskUserManager &manager = ZGetVeskUserManager();
    const bool granted = manager.RequestEditMode(!manager.IsEditMode());
    GetView().ShowEditMode();
    // Who may change the data now begins with what others have made of them.
    if (granted && manager.IsEditMode()) GetModel().SetChanged(u"M1"_s);
    QStringList others;
    manager.GetOtherUsers(others);
    // Without others the reason has been reported. The first one has the edit mode.
    if (granted || others.isEmpty()) return;
    // The first name goes into the sentence and is repeated in the list: with A and B, the
    // sentence names A, and A and B follow on lines of their own.
    ZNotify(EvaluateString(ZGetText(u"TORVIK_MSG_USER_IM_PROGRAMM"_s), others[0]) + u'\n' + others.join(u'\n'), {});
}

// While the dialog is open the model has the kind of the wooden slats, for which GetPrintSubject
// names no manufacturer. The former kind must come back afterwards, because the selection in the
// main window hasn't moved.
void Z_Pac_Ctrl_Sarvelin::ShowRollladenleisten() {
    const int before = GetModel().GetAuswahlArt();
    GetModel().SetAuswahlArt(Knotenart::RollladenleistenHolz);
    Z_Pac_ListeRollladenleistenHolz{Z_PacRunAsCloseDlg{u"ROLL_ROLLLADENLEISTEN_HOLZ"_s}, &GetPac()}.Start();
    GetModel().SetAuswahlArt(before);
}

// Proposes a folder named after the present moment, so that exports started in different seconds
// don't share one. The quotes keep "export_" literal, since its t would otherwise stand for the
// time zone. MM is the month and mm the minute: 14:07:09 ends the name with -140709. Both parts
// are joined as they are, so the separator has to come with the exchange folder.
void Z_Pac_Ctrl_Sarvelin::ExportXml() {
    const QString folder = ZGetSettings().GetSystemSetting().GetExchangeFolder() +
                           QDateTime::currentDateTime().toString(u"'export_'yyyyMMdd-HHmmss"_s);
    const auto choice = ZChooseExport(&GetPac(), folder, GetExchangeSets());
    if (choice) RunJob<Z_Export>(u"ZST_XML_EXPORTIEREN"_s, {}, *choice);
}

void Z_Pac_Ctrl_Sarvelin::ImportXml() {
    const auto choice = ZChooseImport(&GetPac(), ZGetSettings().GetSystemSetting().GetExchangeFolder(), GetExchangeSets());
    // Without a choice the job isn't started, and only a job that returns true sends the message.
    // Unlike the export, this one is marked as changing data.
    if (choice && RunJob<Z_Import>(u"ZST_XML_IMPORTIEREN"_s, {.changesData = true}, *choice)) GetModel().SetChanged(u"M1"_s);
}

void Z_Pac_Ctrl_Sarvelin::OpenHelp() {
    const QString language = ZGetSettings().GetSystemSetting().GetLanguageKey();
    static const QRegularExpression isKey{u"^[A-Za-z0-9_-]+$"_s};
    // Both places take the language: "de" gives help/de/de_Sarvelin.pdf.
    const QString name = u"help/%1/%1_Sarvelin.pdf"_s.arg(language);
    // Beside the program, unless the folder where it was started has one of its own.
    QString path = QDir::current().filePath(name);
    if (!QFile::exists(path)) path = QDir{QCoreApplication::applicationDirPath()}.filePath(name);
    // The key becomes part of a path, so one with a slash or a dot, such as "../x", is refused
    // even where a file is found.
    if (!isKey.match(language).hasMatch() || !QFile::exists(path)) return ZRefuse(u"ROLL_MSG_HILFEDATEI"_s, {});
    QUrl file = QUrl::fromLocalFile(path);
    // Asks the viewer for page 2. It has to be set on the URL, because within the path it would
    // count as part of the file name.
    file.setFragment(u"page=2"_s);
    // The file is there at this point, so a failure means that it couldn't be handed to a viewer,
    // which has its own message.
    if (!QDesktopServices::openUrl(file)) ZRefuse(u"ROLL_MSG_HILFEDATEI_OEFFNEN"_s, {});
}
