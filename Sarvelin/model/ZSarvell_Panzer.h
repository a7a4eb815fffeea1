// The curtains of a curtain system and the profiles that each of them is made of.
#pragma once

#include "data/Z_Datenblob.h"

class Z_PanzerProfil : public SubObject<Z_PanzerProfil> {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Panzer", 98, 183};

    FIELD(int, nummer, Nummer)
    FIELD(int, profilart, Profilart)
    // The module's own profile; of a sibling module's profile only the short name is known.
    FIELD(Z_ID, profil, Profil)
    FIELD(QString, kurzbez, Kurzbez)
    FIELD(int, verwendung, Verwendung)
    FIELD(QString, formel, Formel)
    FIELD(double, laengenkorrektur, Laengenkorrektur)

    // Most entries are slats.
    void InitNew() {
        profilart = 3;
        verwendung = 3;
    }
};
using Z_PanzerProfilListe = SubObjectListe<Z_PanzerProfil>;

class Z_Panzer : public SubObject<Z_Panzer>, public WithDrucktext {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Panzer", 286, 375};

    FIELD(int, nummer, Nummer)
    FIELD(QString, kurzbez, Kurzbez)
    FIELD(QString, bezeichnung, Bezeichnung)
    FIELD(int, aktiv, Aktiv)
    FIELD_OF(drucktext)
    FIELD(double, maxpanzerbreite, MaxPanzerbreite)
    FIELD(double, maxpanzerhoehe, MaxPanzerhoehe)
    FIELD(double, maxpanzerflaeche, MaxPanzerflaeche)
    FIELD(int, bmodipanzer, BModiPanzer)
    // Per square metre.
    FIELD(double, gewicht, Gewicht)
    Z_PanzerProfilListe panzerprofilliste;
    FIELD_OF(panzerprofilliste)

    // Every curtain begins with its end bar, whose profile is still to be chosen.
    void InitNew() {
        Z_PanzerProfil &endstab = *panzerprofilliste.AddNew();
        endstab.profilart = 3;
        endstab.verwendung = 1;
        endstab.formel = u"1"_s;
    }
};
using Z_PanzerListe = SubObjectListe<Z_Panzer>;
