// A curtain system: one family of roller-shutter curtains.
#pragma once

#include "ZSarvell_Panzer.h"

class Z_Sarvel_PanzerSystemListe;

class Z_Sarvel_PanzerSystem : public TableObject<Z_Sarvel_PanzerSystem>, public WithDrucktext {
public:
    using Liste = Z_Sarvel_PanzerSystemListe;

    MEMBER(X_Id, hersteller, Hersteller)
    MEMBER(X_String, kurzbez, Kurzbez)
    MEMBER(X_String, bezeichnung, Bezeichnung)
    // Where the profiles come from.
    MEMBER(X_Int32, materialbezug, Materialbezug)
    MEMBER(X_Int32, aktiv, Aktiv)
    MEMBER(X_String, profilgruppe, Profilgruppe)
    Z_Datenblob<Z_PanzerListe> datenblob;

    PART(0, PanzerListe)

    static constexpr Table table{"ROLL_PANZERSYSTEM", "S02_"};
    static constexpr std::tuple columns{
        Column{"HERSTELLER", "hersteller_id", &Z_Sarvel_PanzerSystem::hersteller},
        Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Sarvel_PanzerSystem::kurzbez, 20},
        Column{"BEZEICHNUNG", "bezeichnung", &Z_Sarvel_PanzerSystem::bezeichnung, 100},
        Column{"MATERIALBEZUG", "materialbezug", &Z_Sarvel_PanzerSystem::materialbezug},
        Column{"AKTIV", "aktiv", &Z_Sarvel_PanzerSystem::aktiv},
        Column{"PROFILGRUPPE", "profilgruppe", &Z_Sarvel_PanzerSystem::profilgruppe, 20},
        Column{"DRUCKTEXT", "drucktext", &Z_Sarvel_PanzerSystem::drucktext},
        Column{"DATENBLOB", "datenblob", &Z_Sarvel_PanzerSystem::datenblob}};
};

class Z_Sarvel_PanzerSystemListe : public StorableListe<Z_Sarvel_PanzerSystem> {};
