// What became of the records of a job, and the line that says so at its end: "3 geändert, 5 unverändert, 1 nicht übernommen".
// New ones stand before them and deleted ones before those left out, if there are any.
//
//     Z_JobResult result;
//     for (auto &profil : *profile) result.Take([&] { return Change(profil); });
//     return result.Report();
#pragma once

#include "host/base/Z_Error.h"

class Z_JobResult {
public:
    void AddCreated(int count = 1) { created_ += count; }
    void AddChanged(int count = 1) { changed_ += count; }
    void AddUnchanged(int count = 1) { unchanged_ += count; }
    void AddDeleted(int count = 1) { deleted_ += count; }
    // With the reason in an error line; it is an error that something is left out.
    void AddLeftOut(const QString &name, const QString &reason);
    // Of which the log has lines already.
    void AddLeftOut(int count = 1) { leftOut_ += count; }
    // Those of a part of the job.
    Z_JobResult &operator+=(const Z_JobResult &part);

    // One record: work that answers whether it has changed something. A damaged record is left out, named, and the rest goes on.
    template <class Work> void Take(Work work) {
        if (!ZLeaveOutDamaged([&] { work() ? AddChanged() : AddUnchanged(); })) AddLeftOut();
    }

    QString GetText() const;
    // Writes the line into the log; false when something was left out.
    bool Report() const;

private:
    int created_ = 0, changed_ = 0, unchanged_ = 0, deleted_ = 0, leftOut_ = 0;
};
