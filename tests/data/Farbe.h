// A small table with every kind of column, for the tests of the database layer.
#pragma once

#include "host/data/Z_Datenblob.h"

class Z_Ton : public SubObject<Z_Ton> {
public:
    static constexpr ArchiveSource source{"tests\\Farbe", 10, 20};

    FIELD(int, nummer, Nummer)
    FIELD(QString, text, Text)
};
using Z_TonListe = SubObjectListe<Z_Ton>;

class Z_Farbe : public TableObject<Z_Farbe>, public WithDrucktext {
public:
    static constexpr Table table{"TEST_FARBE", "FA_"};

    COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
    COLUMN(X_String, kurzbez, Kurzbez, "KURZBEZEICHNUNG", 5)
    COLUMN(X_Int32, aktiv, Aktiv, "AKTIV")
    COLUMN(X_Double, preis, Preis, "PREIS")
    COLUMN_OF(drucktext, "DRUCKTEXT")
    Z_Datenblob<Z_TonListe> datenblob;
    COLUMN_OF(datenblob, "DATENBLOB")

    PART(0, TonListe)
};
using Z_FarbeListe = StorableListe<Z_Farbe>;
