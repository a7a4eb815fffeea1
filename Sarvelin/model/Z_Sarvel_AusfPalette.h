// A variant palette: a colour or design that a variant can have.
#pragma once

#include "host/data/TableObject.h"

class Z_Sarvel_AusfPalette : public TableObject<Z_Sarvel_AusfPalette>, public WithDrucktext {
public:
    static constexpr Table table{"ROLL_AUSFPALETTE", "PAL_"};

    COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
    // 1 for the palette that comes with the manufacturer and can't be deleted.
    COLUMN(X_Int32, kennungfarbneutral, KennungFarbneutral, "KENNUNG_FARBNEUTRAL", 0, "kennung_farbneutral")
    COLUMN(X_String, kurzbez, Kurzbez, "KURZBEZEICHNUNG", 20)
    COLUMN(X_String, bezeichnung, Bezeichnung, "BEZEICHNUNG", 100)
    COLUMN(X_Int32, aktiv, Aktiv, "AKTIV")
    COLUMN(X_String, farberot, FarbeRot, "FARBEROT", 3, "farbe_rot")
    COLUMN(X_String, farbegruen, FarbeGruen, "FARBEGRUEN", 3, "farbe_gruen")
    COLUMN(X_String, farbeblau, FarbeBlau, "FARBEBLAU", 3, "farbe_blau")
    COLUMN(X_String, farbcode, Farbcode, "FARBCODE", 20)
    COLUMN_OF(drucktext, "DRUCKTEXT")
    COLUMN(X_Blob, datenblob, Datenblob, "DATENBLOB")
};
using Z_Sarvel_AusfPaletteListe = StorableListe<Z_Sarvel_AusfPalette>;
