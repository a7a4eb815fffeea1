// Where an object is still used: collected before it is deleted, and shown to the user when there is anything.
// A list that can't be loaded counts as a use: nothing is deleted on a guess.
#pragma once

#include "base/Z_Report.h"
#include "data/IWorkSpace.h"
#include "model/References.h"

// The text keys of a kind of object: before its name in the heading, and of the window's title.
struct Referenztexte {
    const char *beschriftung, *titel;
};

class ReferenzReport {
public:
    ReferenzReport(const Referenztexte &texte, const QString &name);

    // Looks for a record id in everything that a manufacturer's objects of one table hold. The owner's key stands
    // before its short name in each line.
    template <class Owner> void Search(IWorkSpace &workspace, const Owner &owners, Z_ID id, const char *ownerKey) {
        const auto liste = workspace.LoadObjects(owners);
        if (!liste) return Fail();
        for (Owner &owner : *liste)
            ForEachReference(owner, [&](const Reference &reference) {
                if (reference.id == id) AddReference(reference, ownerKey, owner.GetName());
            });
        EndSection();
    }

    // The caption of a section stands before its first line only.
    void AddLine(const char *sectionKey, const QString &line);
    void EndSection();
    void Fail() { failed_ = true; }

    // True when the object may be deleted. Otherwise the user has seen why not.
    bool Confirm() const;

private:
    void AddReference(const Reference &reference, const char *ownerKey, const QString &owner);

    Z_Report report_;
    QString title_;
    QString section_, lastLine_;
    bool used_ = false;
    bool failed_ = false;
};
