/*
 * Exports data to a package file, reads such a file back in, takes over legacy data and looks for
 * invalid references. Both package commands settle the file with the user first, then hand a
 * worker thread to one shared runner, which shows its progress and names a log file in the
 * package's folder. The other two run as plain work on the workspace of the module's use case. On
 * import the cabinet is filled while the file is being chosen and then moves into the worker.
 */
#include "Sarvelin/screens/Datenbefehle.h"

#include "Sarvelin/exchange/Datenpaket.h"
#include "Sarvelin/upgrade/Datenpflege.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/base/Z_FileName.h"
#include "host/module/Z_Settings.h"
#include "host/screen/StandardDialogs.h"

namespace {

IWorkSpace &GetWorkSpace() { return UseCase<Z_Uc_Sarvelin>()->GetWorkSpace(); }

// Two checks: the file must load as a cabinet, and the cabinet must hold the description file.
// Either failure adds an error and gives false, which makes ChooseDatenpaket ask again.
bool UnpackDatenpaket(const QString &path, Z_Cabinet &cabinet) {
    const auto unpack = [&](IWorkerThread &) {
        Z_Error error;
        if (cabinet.Load(path, error)) return true;
        error.AddTailDetailError(ZGetText("ZST_DATENPAKET_ERR_DECOMPRESS"));
        ZGetActiveErrorHandler().AddError(error);
        return false;
    };
    if (!ZRunWork(u"ZST_DATENPAKET_EINSPIELEN"_s, unpack)) return false;
    if (cabinet.GetFile(Datenpaket::descriptionFile)) return true;
    ZGetActiveErrorHandler().AddError(ZGetText("ZST_DATENPAKET_ERR_NOT_DATAPACKAGE"));
    return false;
}

// Asks until the chosen file is a package. Empty when the user gives up.
QString ChooseDatenpaket(Z_Cabinet &cabinet) {
    const Z_FileFilterItem filter{u"Backup-Files"_s, {Datenpaket::name + u".cab"_s}};
    QString path;
    // The last path goes back into the dialog, so a rejected file is the starting point of the
    // next try.
    do path = Z_FileDialog::GetOpenFileName(path, filter, ZGetText("ZST_DATENPAKET_EINSPIELEN"));
    while (!path.isEmpty() && !UnpackDatenpaket(path, cabinet));
    return path;
}

// Beside the package, named after it.
bool RunDatenpaket(const QString &titleKey, std::unique_ptr<Z_WorkerThread> worker, const Z_FileName &logFile, bool changesData) {
    Z_ErrorLog log;
    // Needs a name: a temporary would be gone before the thread runs. Declared after the log, it
    // is destroyed before it.
    const Z_ErrorHandlerCookie cookie{log};
    return Z_ThreadProgressDlg::RunThread(titleKey, std::move(worker),
                                          {.showsLog = true, .changesData = changesData, .logFile = logFile.GetFileName()});
}

} // namespace

bool DatenpaketErstellen(const Z_Zid_Array &hersteller) {
    const QString titleKey = u"ZST_DATENPAKET_ERSTELLEN"_s;
    const QString folder = Z_FileDialog::GetExistingDirectory({}, ZGetText(titleKey));
    if (folder.isEmpty() || !Z_FileName{folder}.Exists()) return false;
    const Z_FileName file{folder, Datenpaket::name, u"cab"_s};
    // All packages have this name.
    if (file.Exists() && !ZAsk(u"ZST_QST_DATEI_ERSETZEN"_s, titleKey, file.GetFileName())) return false;
    return RunDatenpaket(titleKey, std::make_unique<Z_WorkerThread_DatenpaketErstellen>(hersteller, file.GetFileName()),
                         {folder, Datenpaket::name + u"_erstellen"_s, u"html"_s}, false);
}

bool DatenpaketEinspielen() {
    Z_Cabinet cabinet;
    const Z_FileName file{ChooseDatenpaket(cabinet)};
    if (file.GetName().isEmpty()) return false;
    const QString titleKey = u"ZST_DATENPAKET_EINSPIELEN"_s;
    auto worker = std::make_unique<Z_WorkerThread_DatenpaketEinspielen>(std::move(cabinet));
    // Confirm has to come before the worker is moved into the runner, as the pointer is empty
    // afterwards.
    if (!worker->Confirm()) return false;
    return RunDatenpaket(titleKey, std::move(worker), {file.GetDir(), Datenpaket::name + u"_einspielen"_s, u"html"_s}, true);
}

bool IsDataOvertakeOffered() {
    return ZGetSettings().GetSystemSetting().GetFlag(u"VERSION"_s, u"ROLLLADEN_WITH_OVERTAKE"_s, false) ||
           HasLegacyData(GetWorkSpace());
}

bool RunDataOvertake() {
    const QString title = u"ROLL_DATA_OVERTAKE"_s;
    // The setting can offer the command where there are no legacy data. The comma makes this true:
    // the user is told, and nothing has failed.
    if (!HasLegacyData(GetWorkSpace())) return ZRefuse(u"ROLL_MSG_NO_LEGACY_DATA"_s, title), true;
    // A declined question gives true without any work; after consent the result of the work
    // counts.
    return !ZAsk(u"ROLL_QST_DATA_OVERTAKE"_s, title) ||
           ZRunWork(title, [](IWorkerThread &) { return TakeOverLegacyData(GetWorkSpace()); },
                    {.closesAlways = true, .changesData = true});
}

void CheckInvalidReferences() {
    const QString title = u"ROLL_CHECK_INVALID_REFERENCES"_s;
    Z_Report report;
    bool found = false;
    const auto check = [&](IWorkerThread &) {
        found = FindInvalidReferences(GetWorkSpace(), report);
        // True even when something was found, so that false from ZRunWork stays apart from the
        // findings, which leave through the captured variables.
        return true;
    };
    // A failure has been reported.
    if (!ZRunWork(title, check, {.closesAlways = true})) return;
    if (!found) return ZNotify(ZGetText(u"ROLL_MSG_NO_INVALIDREFERENZEN"_s), title);
    Z_DetailMessageBox box{ZGetText(u"ROLL_INVALID_REFRENZEN"_s)};
    box.SetReport(report);
    box.RunModal();
}
