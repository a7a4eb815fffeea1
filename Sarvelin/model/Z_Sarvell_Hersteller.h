// A manufacturer, the owner of all other master data.
#pragma once

#include "data/TableObject.h"

class Z_Sarvell_HerstellerListe;

class Z_Sarvell_Hersteller : public TableObject<Z_Sarvell_Hersteller> {
public:
    using Liste = Z_Sarvell_HerstellerListe;

    MEMBER(X_String, kurzbez, Kurzbez)
    MEMBER(X_String, bezeichnung, Bezeichnung)
    MEMBER(X_Int32, webshopexport, WebshopExport)
    X_Blob datenblob;

    static constexpr Table table{"ROLL_HERSTELLER", "HST_"};
    static constexpr std::tuple columns{
        Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Sarvell_Hersteller::kurzbez, 20},
        Column{"BEZEICHNUNG", "bezeichnung", &Z_Sarvell_Hersteller::bezeichnung, 100},
        Column{"WEBSHOPEXPORT", "webshop_export", &Z_Sarvell_Hersteller::webshopexport},
        Column{"DATENBLOB", "datenblob", &Z_Sarvell_Hersteller::datenblob}};
};

class Z_Sarvell_HerstellerListe : public StorableListe<Z_Sarvell_Hersteller> {};
