// Every record id inside an object, with the table that it names and its place in the object. Where-used reports,
// duplication, import, clean-up and the check of references are each one walk over them:
//
//     ForEachReference(system, [&](const Reference &reference) { reference.id = copies.value(reference.id, reference.id); });
#pragma once

#include "host/base/Z_ID.h"

#include <array>
#include <functional>
#include <limits>

struct Reference {
    enum Target {
        None,
        Hersteller,
        Rabattgruppe,
        AusfGruppe,
        AusfPalette,
        AusfTabelle,
        ProfileAllg,
        RollladenleistenHolz,
        BedienSystem,
        PanzerSystem,
        KastenSystem
    };

    Z_ID &id;
    Target target = None;
    // Which of them the place takes: the kind of a profile, the table of a variant, 1 for the colour-neutral palette.
    static constexpr int anyArt = std::numeric_limits<int>::min();
    int art = anyArt;
    // The short name that stands beside the id, and counts where the id names nothing.
    QString *kurzbez = nullptr;

    // Text key of the part of the object that holds the id; null for a column.
    const char *section = nullptr;
    // What the element around the id is called, and its short name.
    const char *elementKey = nullptr;
    QString element;
    // Text keys of the place inside the element (area, rail and side) and of what a profile is used for.
    std::array<const char *, 3> placeKeys{};
    const char *useKey = nullptr;
    // Of a column its key in exchange records; null for an id inside the data.
    const char *columnKey = nullptr;

    // The place as reports show it, empty when the section says it all.
    QString GetPlaceText() const;
};
using ReferenceVisitor = std::function<void(const Reference &)>;

// First the columns, then the sub-objects in their order. The visitor may change the ids.
template <class T> void ForEachReference(T &object, const ReferenceVisitor &visit);
