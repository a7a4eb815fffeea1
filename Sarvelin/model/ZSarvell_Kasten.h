// The boxes of a box system, the profiles that each of them is built from, and the curtains that fit into it.
#pragma once

#include "host/data/Z_Datenblob.h"

class Z_KastenProfil : public SubObject<Z_KastenProfil> {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Kasten", 107, 195};

    FIELD(int, nummer, Nummer)
    FIELD(int, profilart, Profilart)
    // The module's own profile; of a sibling module's profile only the short name is known.
    FIELD(Z_ID, profil, Profil)
    FIELD(QString, kurzbez, Kurzbez)
    FIELD(int, verwendung, Verwendung)
    FIELD(QString, bedienkz, Bedienkz)
    FIELD(int, anzahl, Anzahl)
    FIELD(double, laengenkorrektur, Laengenkorrektur)
    FIELD(int, durchgehendbeiteilung, DurchgehendBeiTeilung)
    // The profile takes the variant of the cover.
    FIELD(int, ausfblende, AusfBlende)
};
using Z_KastenProfilListe = SubObjectListe<Z_KastenProfil>;

// Up to which height a curtain fits into a box.
class Z_EinsatzHoehen : public SubObject<Z_EinsatzHoehen> {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Kasten", 272, 354};

    FIELD(int, nummer, Nummer)
    FIELD(Z_ID, panzersystem, Panzersystem)
    // The short name of one of the system's curtains.
    FIELD(QString, panzer, Panzer)
    FIELD(double, maxpanzerhoehe, MaxPanzerhoehe)
};
using Z_EinsatzHoehenListe = SubObjectListe<Z_EinsatzHoehen>;

class Z_Kasten : public SubObject<Z_Kasten>, public WithDrucktext {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Kasten", 473, 566};

    FIELD(int, nummer, Nummer)
    FIELD(QString, kurzbez, Kurzbez)
    FIELD(QString, bezeichnung, Bezeichnung)
    FIELD(int, aktiv, Aktiv)
    FIELD_OF(drucktext)
    FIELD(double, kastenhoehe, Kastenhoehe)
    FIELD(double, kastentiefe, Kastentiefe)
    FIELD(double, kasteneinstand, Kasteneinstand)
    FIELD(double, panzerzugabe, Panzerzugabe)
    FIELD(int, bmodikasten, BModiKasten)
    FIELD(double, maxkastenbreite, MaxKastenbreite)
    FIELD(double, maxpanzerflaeche, MaxPanzerflaeche)
    FIELD(QString, aussenprofil, Aussenprofil)
    FIELD(Z_KastenProfilListe, kastenprofilliste, Kastenprofilliste)
    FIELD(Z_EinsatzHoehenListe, panzerhoehenliste, Panzerhoehenliste)
};
using Z_KastenListe = SubObjectListe<Z_Kasten>;
