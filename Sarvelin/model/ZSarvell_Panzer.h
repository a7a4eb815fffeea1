// The curtains of a curtain system and the profiles that each of them is made of.
#pragma once

#include "data/Z_Datenblob.h"

class Z_PanzerProfil : public SubObject<Z_PanzerProfil> {
public:
    MEMBER(int, nummer, Nummer)
    MEMBER(int, profilart, Profilart)
    // The module's own profile; of a sibling module's profile only the short name is known.
    MEMBER(Z_ID, profil, Profil)
    MEMBER(QString, kurzbez, Kurzbez)
    MEMBER(int, verwendung, Verwendung)
    MEMBER(QString, formel, Formel)
    MEMBER(double, laengenkorrektur, Laengenkorrektur)

    // Most entries are slats.
    void InitNew() {
        profilart = 3;
        verwendung = 3;
    }

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Panzer", 98, 183};
    static auto Fields(auto &o) {
        return std::tie(o.nummer, o.profilart, o.profil, o.kurzbez, o.verwendung, o.formel, o.laengenkorrektur);
    }
};
using Z_PanzerProfilListe = SubObjectListe<Z_PanzerProfil>;

class Z_Panzer : public SubObject<Z_Panzer>, public WithDrucktext {
public:
    MEMBER(int, nummer, Nummer)
    MEMBER(QString, kurzbez, Kurzbez)
    MEMBER(QString, bezeichnung, Bezeichnung)
    MEMBER(int, aktiv, Aktiv)
    MEMBER(double, maxpanzerbreite, MaxPanzerbreite)
    MEMBER(double, maxpanzerhoehe, MaxPanzerhoehe)
    MEMBER(double, maxpanzerflaeche, MaxPanzerflaeche)
    MEMBER(int, bmodipanzer, BModiPanzer)
    // Per square metre.
    MEMBER(double, gewicht, Gewicht)
    Z_PanzerProfilListe panzerprofilliste;

    // Every curtain begins with its end bar, whose profile is still to be chosen.
    void InitNew() {
        Z_PanzerProfil &endstab = *panzerprofilliste.AddNew();
        endstab.profilart = 3;
        endstab.verwendung = 1;
        endstab.formel = u"1"_s;
    }

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Panzer", 286, 375};
    static auto Fields(auto &o) {
        return std::tie(o.nummer, o.kurzbez, o.bezeichnung, o.aktiv, o.drucktext, o.maxpanzerbreite, o.maxpanzerhoehe,
                        o.maxpanzerflaeche, o.bmodipanzer, o.gewicht, o.panzerprofilliste);
    }
};
using Z_PanzerListe = SubObjectListe<Z_Panzer>;
