// Where objects are still used: collected with one search before they are deleted, and shown to the user when there is anything.
// An object that can't be read ends the search with an exception: nothing is deleted on a guess.
#pragma once

#include "Sarvelin/model/References.h"
#include "host/base/Z_Report.h"
#include "host/data/IWorkSpace.h"

#include <QHash>

// The text keys of a kind of object: before its name in the heading, and of the window's title.
struct Referenztexte {
    const char *beschriftung, *titel;
};

// "Kastenprofil: K12": a name behind what a text key says that it is.
QString Benannt(const char *key, const QString &name);

class ReferenzReport {
public:
    // An object whose uses are looked for.
    void Add(Z_ID id, const Referenztexte &texte, const QString &name);
    // Empty unless there is just one.
    Z_ID GetOnlyId() const { return objekte_.size() == 1 ? objekte_[0].id : Z_ID{}; }

    // Looks for the objects in everything that those of one table hold, for example of a manufacturer. Each line begins with
    // the owner: a function tells how, or a text key stands before its short name.
    template <class Owner> void Search(IWorkSpace &workspace, const Owner &owners, auto nameOf) {
        const auto liste = workspace.LoadObjects(owners);
        for (Owner &owner : *liste) {
            const auto search = [&] {
                ForEachReference(owner, [&](const Reference &reference) {
                    const auto place = places_.constFind(reference.id);
                    // What an object says of itself does not keep it.
                    if (place == places_.cend() || owner.GetZid() == reference.id || reference.target == Reference::None) return;
                    if constexpr (std::invocable<decltype(nameOf), const Owner &>)
                        AddReference(objekte_[*place], reference, nameOf(owner));
                    else AddReference(objekte_[*place], reference, Benannt(nameOf, owner.GetName()));
                });
            };
            if (!places_.contains(owner.GetZid())) {
                search();
                continue;
            }
            // What is to be deleted may be damaged.
            Z_ErrorLog unheard;
            const Z_ErrorHandlerCookie cookie{unheard};
            ZLeaveOutDamaged(search);
        }
        EndSection();
    }

    bool IsUsed(Z_ID id) const { return !objekte_[places_.value(id)].lines.empty(); }
    // Of all that are used.
    Z_Report GetReport() const;
    // True when there are none. Otherwise the user has seen them.
    bool Confirm() const;

private:
    struct Line {
        QString text;
        int format = 0;
    };
    struct Objekt {
        Z_ID id;
        Referenztexte texte;
        QString name;
        std::vector<Line> lines;
        QString section, lastLine, lastOwner;
    };

    static void AddReference(Objekt &objekt, const Reference &reference, const QString &owner);
    void EndSection();

    std::vector<Objekt> objekte_;
    QHash<Z_ID, size_t> places_;
};
