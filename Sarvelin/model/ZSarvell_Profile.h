// What belongs to a general profile: its labour times, attached additional profiles and reinforcement tables.
#pragma once

#include "data/Z_Datenblob.h"

#include <array>

class Z_Zeiten : public SubObject<Z_Zeiten> {
public:
    MEMBER(int, nummer, Nummer)
    // Number of the workplace.
    MEMBER(int, platz, Platz)
    MEMBER(double, zeit, Zeit)
    MEMBER(QString, formel, Formel)

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Zeiten", 91, 173};
    static auto Fields(auto &o) { return std::tie(o.nummer, o.platz, o.zeit, o.formel); }
};
using Z_ZeitenListe = SubObjectListe<Z_Zeiten>;

class Z_Zusatzprofile : public SubObject<Z_Zusatzprofile> {
public:
    MEMBER(int, nummer, Nummer)
    MEMBER(Z_ID, zusatzprofil, Zusatzprofil)
    MEMBER(QString, formel, Formel)

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Zusatzprofile", 87, 169};
    static auto Fields(auto &o) { return std::tie(o.nummer, o.zusatzprofil, o.formel); }
};
using Z_ZusatzprofileListe = SubObjectListe<Z_Zusatzprofile>;

class Z_VstTabellen : public SubObject<Z_VstTabellen> {
public:
    // Up to this length the profile is reinforced with that one; a row without a length is unused.
    struct Zeile {
        double bis = 0.0;
        Z_ID verstaerkung;
    };

    MEMBER(int, nummer, Nummer)
    // By this number the profile's variants name the table.
    MEMBER(int, nr, Nr)
    MEMBER(QString, bezeichnung, Bezeichnung)
    std::array<Zeile, 10> zeilen;

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_VstTabellen", 149, 250};
    static auto Fields(auto &o) {
        return std::apply([&](auto &...zeile) {
            return std::tuple_cat(std::tie(o.nummer, o.nr, o.bezeichnung), std::tie(zeile.bis, zeile.verstaerkung)...);
        }, o.zeilen);
    }
};
using Z_VstTabellenListe = SubObjectListe<Z_VstTabellen>;
