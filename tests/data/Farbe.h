// A small table with every kind of column, for the tests of the database layer.
#pragma once

#include "data/Z_Datenblob.h"

class Z_Ton : public SubObject<Z_Ton> {
public:
    MEMBER(int, nummer, Nummer)
    MEMBER(QString, text, Text)

    static constexpr ArchiveSource source{"tests\\Farbe", 10, 20};
    static auto Fields(auto &o) { return std::tie(o.nummer, o.text); }
};
using Z_TonListe = SubObjectListe<Z_Ton>;

class Z_FarbeListe;

class Z_Farbe : public TableObject<Z_Farbe>, public WithDrucktext {
public:
    using Liste = Z_FarbeListe;

    MEMBER(X_Id, hersteller, Hersteller)
    MEMBER(X_String, kurzbez, Kurzbez)
    MEMBER(X_Int32, aktiv, Aktiv)
    MEMBER(X_Double, preis, Preis)
    Z_Datenblob<Z_TonListe> datenblob;

    PART(0, TonListe)

    static constexpr Table table{"TEST_FARBE", "FA_"};
    static constexpr std::tuple columns{Column{"HERSTELLER", "hersteller_id", &Z_Farbe::hersteller},
                                        Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Farbe::kurzbez, 5},
                                        Column{"AKTIV", "aktiv", &Z_Farbe::aktiv},
                                        Column{"PREIS", "preis", &Z_Farbe::preis},
                                        Column{"DRUCKTEXT", "drucktext", &Z_Farbe::drucktext},
                                        Column{"DATENBLOB", "datenblob", &Z_Farbe::datenblob}};
};

class Z_FarbeListe : public StorableListe<Z_Farbe> {};
