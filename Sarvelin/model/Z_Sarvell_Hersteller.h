// A manufacturer, the owner of all other master data.
#pragma once

#include "host/data/TableObject.h"

class Z_Sarvell_Hersteller : public TableObject<Z_Sarvell_Hersteller> {
public:
    static constexpr Table table{"ROLL_HERSTELLER", "HST_"};
    // The owner of the predecessor's data, who stands in for manufacturers that nobody knows.
    static constexpr Z_ID standard{555};

    COLUMN(X_String, kurzbez, Kurzbez, "KURZBEZEICHNUNG", 20)
    COLUMN(X_String, bezeichnung, Bezeichnung, "BEZEICHNUNG", 100)
    COLUMN(X_Int32, webshopexport, WebshopExport, "WEBSHOPEXPORT", 0, "webshop_export")
    COLUMN(X_Blob, datenblob, Datenblob, "DATENBLOB")
};
using Z_Sarvell_HerstellerListe = StorableListe<Z_Sarvell_Hersteller>;

// The key for all of a table that belongs to one. They themselves belong to nobody.
template <class T> T OfHersteller(Z_ID hersteller) {
    T key;
    if constexpr (requires { key.hersteller; }) key.SetHersteller(hersteller);
    return key;
}
// The key for all of a table with this short name.
template <class T> T OfKurzbez(const QString &kurzbez) {
    T key;
    key.SetKurzbez(kurzbez);
    return key;
}
