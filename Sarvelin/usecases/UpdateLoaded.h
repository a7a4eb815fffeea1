// A record that was edited in a dialog is stored over the state that it was loaded in, never over what somebody else has stored
// since: the edit mode can end while the dialog is open.
#pragma once

#include "host/base/Z_Resource.h"
#include "host/data/IWorkSpace.h"

// Tells that somebody else was faster with a record, and who. Null stands for one that he has deleted.
void ReportFaster(const QString &record, const IStorable *stored);

// Part of a transaction. False, and the user has been told, when the record has changed. What nobody has edited is not written.
template <class T> bool UpdateLoaded(IWorkSpace &workspace, const T &edited, const T &loaded) {
    if (edited == loaded) return true;
    const auto stored = workspace.LoadObject<T>(edited.GetZid());
    if (stored && *stored == loaded) return workspace.Update(edited);
    ReportFaster(ZGetRecordText(loaded.GetTableName(), loaded.GetName()), stored.get());
    return false;
}

// False, and the user has been told, when the manufacturer is gone. Some records belong to none.
bool CheckOwner(IWorkSpace &workspace, Z_ID hersteller);
