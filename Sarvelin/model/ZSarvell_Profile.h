// What belongs to a general profile: its labour times, attached additional profiles and reinforcement tables.
#pragma once

#include "host/data/Z_Datenblob.h"

#include <array>

class Z_Zeiten : public SubObject<Z_Zeiten> {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Zeiten", 91, 173};

    FIELD(int, nummer, Nummer)
    // Number of the workplace.
    FIELD(int, platz, Platz)
    FIELD(double, zeit, Zeit)
    FIELD(QString, formel, Formel)
};
using Z_ZeitenListe = SubObjectListe<Z_Zeiten>;

class Z_Zusatzprofile : public SubObject<Z_Zusatzprofile> {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Zusatzprofile", 87, 169};

    FIELD(int, nummer, Nummer)
    FIELD(Z_ID, zusatzprofil, Zusatzprofil)
    FIELD(QString, formel, Formel)
};
using Z_ZusatzprofileListe = SubObjectListe<Z_Zusatzprofile>;

class Z_VstTabellen : public SubObject<Z_VstTabellen> {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_VstTabellen", 149, 250};

    // Up to this length the profile is reinforced with that one; a row without a length is unused.
    struct Zeile {
        double bis = 0.0;
        Z_ID verstaerkung;

        static auto Fields(auto &o) { return std::tie(o.bis, o.verstaerkung); }
        friend bool operator==(const Zeile &, const Zeile &) = default;
    };

    FIELD(int, nummer, Nummer)
    // By this number the profile's variants name the table.
    FIELD(int, nr, Nr)
    FIELD(QString, bezeichnung, Bezeichnung)
    std::array<Zeile, 10> zeilen;
    FIELD_OF(zeilen)
};
using Z_VstTabellenListe = SubObjectListe<Z_VstTabellen>;
