// A box system: one family of roller-shutter boxes.
#pragma once

#include "ZSarvell_Kasten.h"

class Z_Sarvel_KastenSystemListe;

class Z_Sarvel_KastenSystem : public TableObject<Z_Sarvel_KastenSystem>, public WithDrucktext {
public:
    using Liste = Z_Sarvel_KastenSystemListe;

    MEMBER(X_Id, hersteller, Hersteller)
    MEMBER(X_String, kurzbez, Kurzbez)
    MEMBER(X_String, bezeichnung, Bezeichnung)
    // Where the profiles come from.
    MEMBER(X_Int32, materialbezug, Materialbezug)
    MEMBER(X_Int32, aktiv, Aktiv)
    MEMBER(X_String, profilgruppe, Profilgruppe)
    MEMBER(X_String, skizzennummer, Skizzennummer)
    MEMBER(X_Int32, bezugkastenlaenge, BezugKastenlaenge)
    MEMBER(X_Int32, bezuggrenzmass, BezugGrenzmass)
    MEMBER(X_Double, kastenkorrektur, Kastenkorrektur)
    MEMBER(X_Double, abzugverstaerkung, AbzugVerstaerkung)
    Z_Datenblob<Z_KastenListe> datenblob;

    PART(0, KastenListe)

    static constexpr Table table{"ROLL_KASTENSYSTEM", "S03_"};
    static constexpr std::tuple columns{
        Column{"HERSTELLER", "hersteller_id", &Z_Sarvel_KastenSystem::hersteller},
        Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Sarvel_KastenSystem::kurzbez, 20},
        Column{"BEZEICHNUNG", "bezeichnung", &Z_Sarvel_KastenSystem::bezeichnung, 100},
        Column{"MATERIALBEZUG", "materialbezug", &Z_Sarvel_KastenSystem::materialbezug},
        Column{"AKTIV", "aktiv", &Z_Sarvel_KastenSystem::aktiv},
        Column{"PROFILGRUPPE", "profilgruppe", &Z_Sarvel_KastenSystem::profilgruppe, 20},
        Column{"SKIZZENNUMMER", "skizzennummer", &Z_Sarvel_KastenSystem::skizzennummer, 100},
        Column{"BEZUGKASTENLAENGE", "bezugkastenlaenge", &Z_Sarvel_KastenSystem::bezugkastenlaenge},
        Column{"BEZUGGRENZMASS", "bezuggrenzmass", &Z_Sarvel_KastenSystem::bezuggrenzmass},
        Column{"KASTENKORREKTUR", "kastenkorrektur", &Z_Sarvel_KastenSystem::kastenkorrektur},
        Column{"ABZUGVERSTAERKUNG", "abzugverstaerkung", &Z_Sarvel_KastenSystem::abzugverstaerkung},
        Column{"DRUCKTEXT", "drucktext", &Z_Sarvel_KastenSystem::drucktext},
        Column{"DATENBLOB", "datenblob", &Z_Sarvel_KastenSystem::datenblob}};
};

class Z_Sarvel_KastenSystemListe : public StorableListe<Z_Sarvel_KastenSystem> {};
