// A variant group: a named group that the entries of a manufacturer's variant tables belong to.
#pragma once

#include "host/data/TableObject.h"

class Z_Sarvel_AusfGruppe : public TableObject<Z_Sarvel_AusfGruppe> {
public:
    static constexpr Table table{"ROLL_AUSFGRUPPE", "AG_"};

    COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
    COLUMN(X_String, kurzbez, Kurzbez, "KURZBEZEICHNUNG", 20)
    COLUMN(X_String, bezeichnung, Bezeichnung, "BEZEICHNUNG", 100)
    COLUMN(X_Blob, datenblob, Datenblob, "DATENBLOB")
};
using Z_Sarvel_AusfGruppeListe = StorableListe<Z_Sarvel_AusfGruppe>;
