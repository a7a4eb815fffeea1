// A discount group: a named discount rate of a manufacturer, chosen by profile variants.
#pragma once

#include "host/data/TableObject.h"

class Z_Sarvel_Rabattgruppe : public TableObject<Z_Sarvel_Rabattgruppe> {
public:
    static constexpr Table table{"ROLL_RABATTGRUPPEN", "RA_"};

    COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
    COLUMN(X_String, kurzbez, Kurzbez, "KURZBEZEICHNUNG", 20)
    COLUMN(X_String, bezeichnung, Bezeichnung, "BEZEICHNUNG", 100)
    COLUMN(X_Double, prozentsatz, Prozentsatz, "PROZENTSATZ")
    COLUMN(X_Blob, datenblob, Datenblob, "DATENBLOB")
};
using Z_Sarvel_RabattgruppeListe = StorableListe<Z_Sarvel_Rabattgruppe>;
