// Which variants a profile takes: its kind and its colour code name one of the manufacturer's variant tables.
#pragma once

#include <algorithm>
#include <iterator>

namespace Ausfuehrungsart {

// The tables in the order of their stored values.
enum { Rollladenprofile, Kastenprofile, Panzerprofile, Panzerendstaebe, Zusatzprofile, Verstaerkungsprofile };

// The kind and the colour code of the profiles that take the entries of each table.
struct Nehmer {
    int profilart, farbkennzeichen;
    friend bool operator==(const Nehmer &, const Nehmer &) = default;
};
inline constexpr Nehmer nehmer[]{{1, 1}, {2, 2}, {3, 3}, {3, 4}, {4, 5}, {5, 0}};

// The table of a profile; -1 for an unknown kind. A colour code of another kind counts as the first of its own.
constexpr int GetKennung(int profilart, int farbkennzeichen) {
    auto found = std::ranges::find(nehmer, Nehmer{profilart, farbkennzeichen});
    if (found == std::end(nehmer)) found = std::ranges::find(nehmer, profilart, &Nehmer::profilart);
    return found == std::end(nehmer) ? -1 : int(found - nehmer);
}

// The profile takes the colour-neutral entry instead of all others. A roller-shutter profile always has colours, a
// reinforcement never.
constexpr bool IsFarbneutral(int profilart, int farbkennzeichen) {
    return profilart == 5 || (profilart != 1 && farbkennzeichen == 0);
}

} // namespace Ausfuehrungsart
