// The curtains of a curtain system and the profiles that each of them is made of.
#pragma once

#include "Sarvelin/model/Auswahl.h"
#include "host/data/Z_Datenblob.h"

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

    // What every curtain begins with: its kind, usage and formula stay, and it is never deleted.
    bool IsEndstab() const { return nummer == 0 && verwendung == Auswahl::Panzerverwendung::Endstab; }

    // The first entry is the end bar, most others are slats.
    void InitNew() {
        using namespace Auswahl::Panzerverwendung;
        profilart = Auswahl::Panzerprofil;
        verwendung = nummer == 0 ? Endstab : LamelleVariabel;
        if (nummer == 0) formel = u"1"_s;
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
    FIELD(Z_PanzerProfilListe, panzerprofilliste, Panzerprofilliste)
    // Boxes name it by its short name: this one, until the system is stored. New curtains have none.
    std::optional<QString> bekannt;

    void AfterLoad() { bekannt = kurzbez; }
    // The profile of its end bar is still to be chosen.
    void InitNew() { panzerprofilliste.AddNew()->InitNew(); }
};
using Z_PanzerListe = SubObjectListe<Z_Panzer>;
