// An operation system: one family of ways to operate a roller shutter.
#pragma once

#include "ZSarvell_Bedienung.h"

class Z_Sarvel_BedienSystemListe;

class Z_Sarvel_BedienSystem : public TableObject<Z_Sarvel_BedienSystem>, public WithDrucktext {
public:
    using Liste = Z_Sarvel_BedienSystemListe;
    static constexpr Table table{"ROLL_BEDIENSYSTEM", "S01_"};

    COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
    COLUMN(X_String, kurzbez, Kurzbez, "KURZBEZEICHNUNG", 20)
    COLUMN(X_String, bezeichnung, Bezeichnung, "BEZEICHNUNG", 100)
    // Where the profiles come from.
    COLUMN(X_Int32, materialbezug, Materialbezug, "MATERIALBEZUG")
    COLUMN(X_Int32, aktiv, Aktiv, "AKTIV")
    COLUMN(X_String, profilgruppe, Profilgruppe, "PROFILGRUPPE", 20)
    COLUMN(X_String, skizzennummer, Skizzennummer, "SKIZZENNUMMER", 100)
    COLUMN(X_Double, skizzenbreite, Skizzenbreite, "SKIZZENBREITE")
    COLUMN(X_Double, skizzenhoehe, Skizzenhoehe, "SKIZZENHOEHE")
    COLUMN(X_Double, vstkuerzung, VstKuerzung, "VERSTAERKUNGSKUERZUNG")
    COLUMN(X_Int32, beidseitig, Beidseitig, "BEIDSEITIG")
    COLUMN_OF(drucktext, "DRUCKTEXT")
    Z_Datenblob<Z_BedienungListe> datenblob;
    COLUMN_OF(datenblob, "DATENBLOB")

    PART(0, BedienungListe)
};

class Z_Sarvel_BedienSystemListe : public StorableListe<Z_Sarvel_BedienSystem> {};
