// The boxes of a box system, the profiles that each of them is built from, and the curtains that fit into it.
#pragma once

#include "data/Z_Datenblob.h"

class Z_KastenProfil : public SubObject<Z_KastenProfil> {
public:
    MEMBER(int, nummer, Nummer)
    MEMBER(int, profilart, Profilart)
    // The module's own profile; of a sibling module's profile only the short name is known.
    MEMBER(Z_ID, profil, Profil)
    MEMBER(QString, kurzbez, Kurzbez)
    MEMBER(int, verwendung, Verwendung)
    MEMBER(QString, bedienkz, Bedienkz)
    MEMBER(int, anzahl, Anzahl)
    MEMBER(double, laengenkorrektur, Laengenkorrektur)
    MEMBER(int, durchgehendbeiteilung, DurchgehendBeiTeilung)
    // The profile takes the variant of the cover.
    MEMBER(int, ausfblende, AusfBlende)

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Kasten", 107, 195};
    static auto Fields(auto &o) {
        return std::tie(o.nummer, o.profilart, o.profil, o.kurzbez, o.verwendung, o.bedienkz, o.anzahl, o.laengenkorrektur,
                        o.durchgehendbeiteilung, o.ausfblende);
    }
};
using Z_KastenProfilListe = SubObjectListe<Z_KastenProfil>;

// Up to which height a curtain fits into a box.
class Z_EinsatzHoehen : public SubObject<Z_EinsatzHoehen> {
public:
    MEMBER(int, nummer, Nummer)
    MEMBER(Z_ID, panzersystem, Panzersystem)
    // The short name of one of the system's curtains.
    MEMBER(QString, panzer, Panzer)
    MEMBER(double, maxpanzerhoehe, MaxPanzerhoehe)

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Kasten", 272, 354};
    static auto Fields(auto &o) { return std::tie(o.nummer, o.panzersystem, o.panzer, o.maxpanzerhoehe); }
};
using Z_EinsatzHoehenListe = SubObjectListe<Z_EinsatzHoehen>;

class Z_Kasten : public SubObject<Z_Kasten>, public WithDrucktext {
public:
    MEMBER(int, nummer, Nummer)
    MEMBER(QString, kurzbez, Kurzbez)
    MEMBER(QString, bezeichnung, Bezeichnung)
    MEMBER(int, aktiv, Aktiv)
    MEMBER(double, kastenhoehe, Kastenhoehe)
    MEMBER(double, kastentiefe, Kastentiefe)
    MEMBER(double, kasteneinstand, Kasteneinstand)
    MEMBER(double, panzerzugabe, Panzerzugabe)
    MEMBER(int, bmodikasten, BModiKasten)
    MEMBER(double, maxkastenbreite, MaxKastenbreite)
    MEMBER(double, maxpanzerflaeche, MaxPanzerflaeche)
    MEMBER(QString, aussenprofil, Aussenprofil)
    Z_KastenProfilListe kastenprofilliste;
    Z_EinsatzHoehenListe panzerhoehenliste;

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Kasten", 473, 566};
    static auto Fields(auto &o) {
        return std::tie(o.nummer, o.kurzbez, o.bezeichnung, o.aktiv, o.drucktext, o.kastenhoehe, o.kastentiefe, o.kasteneinstand,
                        o.panzerzugabe, o.bmodikasten, o.maxkastenbreite, o.maxpanzerflaeche, o.aussenprofil, o.kastenprofilliste,
                        o.panzerhoehenliste);
    }
};
using Z_KastenListe = SubObjectListe<Z_Kasten>;
