// What a roller-shutter system consists of: its guides, its connections at the top and at the bottom, and the
// box, curtain and operation systems that go with it.
#pragma once

#include "host/data/Z_Datenblob.h"

// One rail of the guides. The material reference says which of the two counts.
struct Z_Leiste {
    Z_ID id;
    QString kurzbez;

    static auto Fields(auto &o) { return std::tie(o.id, o.kurzbez); }
    friend bool operator==(const Z_Leiste &, const Z_Leiste &) = default;
};

// The rails on one side, and the article number of their accessory.
struct Z_FuehrungsSeite {
    Z_Leiste fuehrungsleiste, zusatzleiste, aufsatzleiste;
    QString zubehoer;
};

// The post area or the coupling area.
struct Z_FuehrungsBereich {
    Z_FuehrungsSeite links, rechts;
    int ausrichtungeinzelleiste = 0;

    static auto Fields(auto &o) {
        auto &l = o.links, &r = o.rechts;
        return std::tie(l.fuehrungsleiste.id, r.fuehrungsleiste.id, l.zusatzleiste.id, r.zusatzleiste.id, l.aufsatzleiste.id,
                        r.aufsatzleiste.id, l.fuehrungsleiste.kurzbez, r.fuehrungsleiste.kurzbez, l.zusatzleiste.kurzbez,
                        r.zusatzleiste.kurzbez, l.aufsatzleiste.kurzbez, r.aufsatzleiste.kurzbez, l.zubehoer, r.zubehoer,
                        o.ausrichtungeinzelleiste);
    }
};

class Z_FuehrungsDaten : public SubObject<Z_FuehrungsDaten> {
public:
    // What the rails' ids and short names refer to.
    enum Materialbezug { Leisten, Profile, Profilgruppe };

    MEMBER(int, materialbezug, Materialbezug)
    MEMBER(double, panzerluft, Panzerluft)
    MEMBER(double, minlichte, MinLichte)
    MEMBER(double, minsichtbreite, MinSichtbreite)
    // Kept for those who stored it; nothing here reads it.
    bool kennzeichen = false;
    Z_FuehrungsSeite aussenbereich;
    Z_FuehrungsBereich pfostenbereich, kopplungsbereich;

    // Outside, then left and right of a post and of a coupling.
    static auto Seiten(auto &o) {
        return std::array{&o.aussenbereich, &o.pfostenbereich.links, &o.pfostenbereich.rechts, &o.kopplungsbereich.links,
                          &o.kopplungsbereich.rechts};
    }

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Rollladen", 251};
    static auto Fields(auto &o) {
        auto &a = o.aussenbereich;
        return std::tuple_cat(std::tie(o.materialbezug, o.panzerluft, o.minlichte, o.minsichtbreite, o.kennzeichen,
                                       a.fuehrungsleiste.id, a.zusatzleiste.id, a.aufsatzleiste.id, a.fuehrungsleiste.kurzbez,
                                       a.zusatzleiste.kurzbez, a.aufsatzleiste.kurzbez, a.zubehoer),
                              Z_FuehrungsBereich::Fields(o.pfostenbereich), Z_FuehrungsBereich::Fields(o.kopplungsbereich));
    }
};

class Z_AnschlussOben : public SubObject<Z_AnschlussOben>, public WithDrucktext {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Rollladen", 405, 500};

    FIELD(int, nummer, Nummer)
    // As for the guides.
    FIELD(int, materialbezug, Materialbezug)
    FIELD(QString, kurzbez, Kurzbez)
    FIELD(QString, bezeichnung, Bezeichnung)
    FIELD_OF(drucktext)
    FIELD(int, formelfuehrung, FormelFuehrung)
    FIELD(double, korrekturfuehrung, KorrekturFuehrung)
    // Kept for those who stored it; nothing here reads it.
    FIELD(bool, kennzeichen, Kennzeichen)
    FIELD(Z_Leiste, abrollprofil, Abrollprofil)
    FIELD(int, formelabroll, FormelAbroll)
    FIELD(double, korrekturabroll, KorrekturAbroll)
    FIELD(Z_Leiste, flatterleiste, Flatterleiste)
    FIELD(int, formelflatter, FormelFlatter)
    FIELD(double, korrektflatter, KorrekturFlatter)
    FIELD(double, absetzmass, Absetzmass)

    // Of this module's profiles, unless something else is chosen.
    void InitNew() { materialbezug = Z_FuehrungsDaten::Profile; }
};
using Z_AnschlussObenListe = SubObjectListe<Z_AnschlussOben>;

class Z_AnschlussUnten : public SubObject<Z_AnschlussUnten>, public WithDrucktext {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Rollladen", 588, 673};

    FIELD(int, nummer, Nummer)
    FIELD(QString, kurzbez, Kurzbez)
    FIELD(QString, bezeichnung, Bezeichnung)
    FIELD_OF(drucktext)
    FIELD(int, formelfuehrung, FormelFuehrung)
    FIELD(double, korrekturfuehrung, KorrekturFuehrung)
    FIELD(double, schnittwinkel, Schnittwinkel)
};
using Z_AnschlussUntenListe = SubObjectListe<Z_AnschlussUnten>;

// A box, curtain or operation system that may be used; the list that holds the entry says which kind.
class Z_SystemZuordnung : public SubObject<Z_SystemZuordnung> {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Rollladen", 748, 829};

    FIELD(int, nummer, Nummer)
    FIELD(Z_ID, system, System)
    FIELD(int, standard, Standard)
};
using Z_SystemZuordnungListe = SubObjectListe<Z_SystemZuordnung>;
