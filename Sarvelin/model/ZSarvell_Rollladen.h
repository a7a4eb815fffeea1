// What a roller-shutter system consists of: its guides, its connections at the top and at the bottom, and the
// box, curtain and operation systems that go with it.
#pragma once

#include "data/Z_Datenblob.h"

// One rail of the guides. The material reference says which of the two counts.
struct Z_Leiste {
    Z_ID id;
    QString kurzbez;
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
    MEMBER(int, nummer, Nummer)
    // As for the guides.
    MEMBER(int, materialbezug, Materialbezug)
    MEMBER(QString, kurzbez, Kurzbez)
    MEMBER(QString, bezeichnung, Bezeichnung)
    MEMBER(int, formelfuehrung, FormelFuehrung)
    MEMBER(double, korrekturfuehrung, KorrekturFuehrung)
    // Kept for those who stored it; nothing here reads it.
    bool kennzeichen = false;
    Z_Leiste abrollprofil;
    MEMBER(int, formelabroll, FormelAbroll)
    MEMBER(double, korrekturabroll, KorrekturAbroll)
    Z_Leiste flatterleiste;
    MEMBER(int, formelflatter, FormelFlatter)
    MEMBER(double, korrektflatter, KorrekturFlatter)
    MEMBER(double, absetzmass, Absetzmass)

    const QString &GetAbrollKurzbez() const { return abrollprofil.kurzbez; }
    const QString &GetFlatterKurzbez() const { return flatterleiste.kurzbez; }

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Rollladen", 405, 500};
    static auto Fields(auto &o) {
        return std::tie(o.nummer, o.materialbezug, o.kurzbez, o.bezeichnung, o.drucktext, o.formelfuehrung, o.korrekturfuehrung,
                        o.kennzeichen, o.abrollprofil.id, o.abrollprofil.kurzbez, o.formelabroll, o.korrekturabroll,
                        o.flatterleiste.id, o.flatterleiste.kurzbez, o.formelflatter, o.korrektflatter, o.absetzmass);
    }
};
using Z_AnschlussObenListe = SubObjectListe<Z_AnschlussOben>;

class Z_AnschlussUnten : public SubObject<Z_AnschlussUnten>, public WithDrucktext {
public:
    MEMBER(int, nummer, Nummer)
    MEMBER(QString, kurzbez, Kurzbez)
    MEMBER(QString, bezeichnung, Bezeichnung)
    MEMBER(int, formelfuehrung, FormelFuehrung)
    MEMBER(double, korrekturfuehrung, KorrekturFuehrung)
    MEMBER(double, schnittwinkel, Schnittwinkel)

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Rollladen", 588, 673};
    static auto Fields(auto &o) {
        return std::tie(o.nummer, o.kurzbez, o.bezeichnung, o.drucktext, o.formelfuehrung, o.korrekturfuehrung, o.schnittwinkel);
    }
};
using Z_AnschlussUntenListe = SubObjectListe<Z_AnschlussUnten>;

// A box, curtain or operation system that may be used; the list that holds the entry says which kind.
class Z_SystemZuordnung : public SubObject<Z_SystemZuordnung> {
public:
    MEMBER(int, nummer, Nummer)
    MEMBER(Z_ID, system, System)
    MEMBER(int, standard, Standard)

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Rollladen", 748, 829};
    static auto Fields(auto &o) { return std::tie(o.nummer, o.system, o.standard); }
};
using Z_SystemZuordnungListe = SubObjectListe<Z_SystemZuordnung>;
