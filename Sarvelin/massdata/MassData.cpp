/*
 * Runs a mass change in one transaction on a worker thread and tells the user how it went.
 * ChangeStored hands the ids and the change function to the worker, which calls that function for
 * one id after another and commits after the last. A refused store, an abort or a failed commit
 * ends the work with false before the results are reported.
 */
#include "Sarvelin/massdata/MassData.h"

#include "host/base/Z_MessageBox.h"
#include "host/base/Z_Resource.h"
#include "host/jobs/Z_WorkerThread.h"
#include "host/module/Z_VeskApplication.h"
#include "host/screen/InputDialogs.h"

namespace MassData {

namespace {

class Z_WorkerThread_MassData : public Z_WorkerThread {
public:
    Z_WorkerThread_MassData(QString progressKey, const Z_Zid_Array &ids, const Aendern &change)
        : progressText_{ZGetText(progressKey)}, ids_{ids}, change_{change} {}

private:
    bool DoWork() override {
        IWorkSpace &workspace = *ZGetVeskApplication().GetWorkSpace();
        Z_Transaction transaction{workspace};
        if (!transaction) return false;
        Z_JobResult result;
        int done = 0;
        for (const Z_ID id : ids_) {
            QString name;
            bool isStored = true;
            // If the change breaks off before it returns, isStored is still true and the loop goes
            // on with the next id.
            if (!ZLeaveOutDamaged([&] { isStored = change_(workspace, id, name, result); })) result.AddLeftOut();
            if (!isStored || HasToAbort()) return false;
            ReportProgress(EvaluateString(progressText_, name), ++done, int(ids_.size()));
        }
        if (!transaction.Commit()) return false;
        result.Report();
        return true;
    }

    const QString progressText_;
    // The caller's own objects, not copies: both must outlive the worker.
    const Z_Zid_Array &ids_;
    const Aendern &change_;
};

} // namespace

int ChooseFeld(const QStringList &headlineKeys) {
    Z_ListItemList rows;
    for (const QString &key : headlineKeys) rows.Add({ZGetText(key)});
    return ZChooseRow(u"ROLL_MASSENAENDERUNG"_s, {u"ROLL_MASSDATA_FELD"_s}, rows);
}

bool ChangeStored(const Feld<IStorable> &feld, const Z_Zid_Array &ids, const Aendern &change) {
    Z_ErrorLog log;
    bool isDone = false;
    {
        // The inner block ends the cookie's life before the log is read.
        const Z_ErrorHandlerCookie cookie{log};
        auto worker = std::make_unique<Z_WorkerThread_MassData>(feld.progressKey, ids, change);
        isDone = Z_ThreadProgressDlg::RunThread(feld.headlineKey, std::move(worker), {.closesAlways = true, .changesData = true});
    }
    QStringList texts;
    for (const auto &line : log.GetLines()) texts << line.text;
    // Otherwise those that are named would seem to be the only ones.
    if (!isDone && !texts.isEmpty()) texts << ZGetText("ROLL_MASSDATA_NICHTS_GEAENDERT");
    if (!texts.isEmpty()) ZNotify(texts.join(u'\n'), feld.headlineKey);
    return isDone;
}

} // namespace MassData
