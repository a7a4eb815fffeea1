// A curtain system: one family of roller-shutter curtains.
#pragma once

#include "ZSarvell_Panzer.h"

class Z_Sarvel_PanzerSystemListe;

class Z_Sarvel_PanzerSystem : public TableObject<Z_Sarvel_PanzerSystem>, public WithDrucktext {
public:
    using Liste = Z_Sarvel_PanzerSystemListe;
    static constexpr Table table{"ROLL_PANZERSYSTEM", "S02_"};

    COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
    COLUMN(X_String, kurzbez, Kurzbez, "KURZBEZEICHNUNG", 20)
    COLUMN(X_String, bezeichnung, Bezeichnung, "BEZEICHNUNG", 100)
    // Where the profiles come from.
    COLUMN(X_Int32, materialbezug, Materialbezug, "MATERIALBEZUG")
    COLUMN(X_Int32, aktiv, Aktiv, "AKTIV")
    COLUMN(X_String, profilgruppe, Profilgruppe, "PROFILGRUPPE", 20)
    COLUMN_OF(drucktext, "DRUCKTEXT")
    Z_Datenblob<Z_PanzerListe> datenblob;
    COLUMN_OF(datenblob, "DATENBLOB")

    PART(0, PanzerListe)
};

class Z_Sarvel_PanzerSystemListe : public StorableListe<Z_Sarvel_PanzerSystem> {};
