// An operation system: one family of ways to operate a roller shutter.
#pragma once

#include "ZSarvell_Bedienung.h"

class Z_Sarvel_BedienSystemListe;

class Z_Sarvel_BedienSystem : public TableObject<Z_Sarvel_BedienSystem>, public WithDrucktext {
public:
    using Liste = Z_Sarvel_BedienSystemListe;

    MEMBER(X_Id, hersteller, Hersteller)
    MEMBER(X_String, kurzbez, Kurzbez)
    MEMBER(X_String, bezeichnung, Bezeichnung)
    // Where the profiles come from.
    MEMBER(X_Int32, materialbezug, Materialbezug)
    MEMBER(X_Int32, aktiv, Aktiv)
    MEMBER(X_String, profilgruppe, Profilgruppe)
    MEMBER(X_String, skizzennummer, Skizzennummer)
    MEMBER(X_Double, skizzenbreite, Skizzenbreite)
    MEMBER(X_Double, skizzenhoehe, Skizzenhoehe)
    MEMBER(X_Double, vstkuerzung, VstKuerzung)
    MEMBER(X_Int32, beidseitig, Beidseitig)
    Z_Datenblob<Z_BedienungListe> datenblob;

    PART(0, BedienungListe)

    static constexpr Table table{"ROLL_BEDIENSYSTEM", "S01_"};
    static constexpr std::tuple columns{
        Column{"HERSTELLER", "hersteller_id", &Z_Sarvel_BedienSystem::hersteller},
        Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Sarvel_BedienSystem::kurzbez, 20},
        Column{"BEZEICHNUNG", "bezeichnung", &Z_Sarvel_BedienSystem::bezeichnung, 100},
        Column{"MATERIALBEZUG", "materialbezug", &Z_Sarvel_BedienSystem::materialbezug},
        Column{"AKTIV", "aktiv", &Z_Sarvel_BedienSystem::aktiv},
        Column{"PROFILGRUPPE", "profilgruppe", &Z_Sarvel_BedienSystem::profilgruppe, 20},
        Column{"SKIZZENNUMMER", "skizzennummer", &Z_Sarvel_BedienSystem::skizzennummer, 100},
        Column{"SKIZZENBREITE", "skizzenbreite", &Z_Sarvel_BedienSystem::skizzenbreite},
        Column{"SKIZZENHOEHE", "skizzenhoehe", &Z_Sarvel_BedienSystem::skizzenhoehe},
        Column{"VERSTAERKUNGSKUERZUNG", "vstkuerzung", &Z_Sarvel_BedienSystem::vstkuerzung},
        Column{"BEIDSEITIG", "beidseitig", &Z_Sarvel_BedienSystem::beidseitig},
        Column{"DRUCKTEXT", "drucktext", &Z_Sarvel_BedienSystem::drucktext},
        Column{"DATENBLOB", "datenblob", &Z_Sarvel_BedienSystem::datenblob}};
};

class Z_Sarvel_BedienSystemListe : public StorableListe<Z_Sarvel_BedienSystem> {};
