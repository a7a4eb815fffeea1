// Where an object is still used: collected before it is deleted, and shown to the user when there is anything.
// An object that can't be read ends the search with an exception: nothing is deleted on a guess.
#pragma once

#include "Sarvelin/model/References.h"
#include "host/base/Z_Report.h"
#include "host/data/IWorkSpace.h"

// The text keys of a kind of object: before its name in the heading, and of the window's title.
struct Referenztexte {
    const char *beschriftung, *titel;
};

// "Kastenprofil: K12": a name behind what a text key says that it is.
QString Benannt(const char *key, const QString &name);

class ReferenzReport {
public:
    ReferenzReport(const Referenztexte &texte, const QString &name);

    // Looks for a record id in everything that the objects of one table hold, for example those of a manufacturer.
    // Each line begins with the object: a function tells how, or a text key stands before its short name.
    template <class Owner> void Search(IWorkSpace &workspace, const Owner &owners, Z_ID id, auto nameOf) {
        const auto liste = workspace.LoadObjects(owners);
        for (Owner &owner : *liste) {
            // What an object says of itself does not keep it.
            if (owner.GetZid() == id) continue;
            ForEachReference(owner, [&](const Reference &reference) {
                if (reference.id != id || reference.target == Reference::None) return;
                if constexpr (std::invocable<decltype(nameOf), const Owner &>) AddReference(reference, nameOf(owner));
                else AddReference(reference, Benannt(nameOf, owner.GetName()));
            });
        }
        EndSection();
    }

    // The caption of a section stands before its first line only; null for none.
    void AddLine(const char *sectionKey, const QString &line);
    void EndSection();
    const Z_Report &GetReport() const { return report_; }

    // True when the object may be deleted. Otherwise the user has seen why not.
    bool Confirm() const;

private:
    void AddReference(const Reference &reference, const QString &owner);

    Z_Report report_;
    QString title_;
    QString section_, lastLine_, lastOwner_;
    bool used_ = false;
};
