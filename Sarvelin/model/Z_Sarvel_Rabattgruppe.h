// A discount group: a named discount rate of a manufacturer, chosen by profile variants.
#pragma once

#include "data/TableObject.h"

class Z_Sarvel_RabattgruppeListe;

class Z_Sarvel_Rabattgruppe : public TableObject<Z_Sarvel_Rabattgruppe> {
public:
    using Liste = Z_Sarvel_RabattgruppeListe;

    MEMBER(X_Id, hersteller, Hersteller)
    MEMBER(X_String, kurzbez, Kurzbez)
    MEMBER(X_String, bezeichnung, Bezeichnung)
    MEMBER(X_Double, prozentsatz, Prozentsatz)
    X_Blob datenblob;

    static constexpr Table table{"ROLL_RABATTGRUPPEN", "RA_"};
    static constexpr std::tuple columns{
        Column{"HERSTELLER", "hersteller_id", &Z_Sarvel_Rabattgruppe::hersteller},
        Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Sarvel_Rabattgruppe::kurzbez, 20},
        Column{"BEZEICHNUNG", "bezeichnung", &Z_Sarvel_Rabattgruppe::bezeichnung, 100},
        Column{"PROZENTSATZ", "prozentsatz", &Z_Sarvel_Rabattgruppe::prozentsatz},
        Column{"DATENBLOB", "datenblob", &Z_Sarvel_Rabattgruppe::datenblob}};
};

class Z_Sarvel_RabattgruppeListe : public StorableListe<Z_Sarvel_Rabattgruppe> {};
