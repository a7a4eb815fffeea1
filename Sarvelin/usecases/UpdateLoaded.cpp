/*
 * Words the two refusals that can stop a store, a record changed or deleted by somebody else and a
 * manufacturer that is gone, and hands them to the active error handler.
 */
#include "Sarvelin/usecases/UpdateLoaded.h"

#include "Sarvelin/model/Z_Sarvell_Hersteller.h"
#include "host/module/Z_Settings.h"

void ReportFaster(const QString &record, const IStorable *stored) {
    const QString user = stored ? ZGetVeskUserManager().GetUserName(stored->GetModUser()) : QString{};
    const QString text = stored ? EvaluateString(ZGetText(u"ROLL_MSG_INZWISCHEN_GEAENDERT"_s),
                                                 user.isEmpty() ? ZGetText(u"ROLL_ANDERER_BENUTZER"_s) : user)
                                : ZGetText(u"ROLL_MSG_NICHT_MEHR_DA"_s);
    ZGetActiveErrorHandler().AddError(record + u": "_s + text);
}

bool CheckOwner(IWorkSpace &workspace, Z_ID hersteller) {
    // The ID is tested first, so a record without a manufacturer passes without a load.
    if (!hersteller.IsValid() || workspace.LoadObject<Z_Sarvell_Hersteller>(hersteller)) return true;
    ZGetActiveErrorHandler().AddError(ZGetText(u"ROLL_MSG_HERSTELLER_GELOESCHT"_s));
    return false;
}
