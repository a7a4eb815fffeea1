#include "Sarvelin/massdata/MassData.h"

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
    int DoWork() override {
        IWorkSpace &workspace = *ZGetVeskApplication().GetWorkSpace();
        Z_Transaction transaction{workspace};
        if (!transaction) return 1;
        int done = 0;
        for (const Z_ID id : ids_) {
            QString name;
            if (HasToAbort() || !change_(workspace, id, name)) return 1;
            ReportProgress(EvaluateString(progressText_, name), ++done, int(ids_.size()));
        }
        return transaction.Commit() ? 0 : 1;
    }

    const QString progressText_;
    const Z_Zid_Array &ids_;
    const Aendern &change_;
};

} // namespace

int ChooseFeld(const QStringList &headlineKeys) {
    Z_ListItemList rows;
    for (const QString &key : headlineKeys) rows.Add({ZGetText(key)});
    return ZChooseRow(u"ROLL_MASSENAENDERUNG"_s, {u"ROLL_MASSDATA_FELD"_s}, rows);
}

bool ChangeStored(Z_Pac_Basis &pac, const Feld<IStorable> &feld, const Z_Zid_Array &ids, const Aendern &change) {
    auto worker = std::make_unique<Z_WorkerThread_MassData>(feld.progressKey, ids, change);
    return Z_ThreadProgressDlg::RunThread(&pac, feld.headlineKey, std::move(worker), {.closesWithoutErrors = true}) == 0;
}

} // namespace MassData
