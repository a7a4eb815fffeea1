// A variant palette: a colour or design that a variant can have.
#pragma once

#include "data/TableObject.h"

class Z_Sarvel_AusfPaletteListe;

class Z_Sarvel_AusfPalette : public TableObject<Z_Sarvel_AusfPalette>, public WithDrucktext {
public:
    using Liste = Z_Sarvel_AusfPaletteListe;

    MEMBER(X_Id, hersteller, Hersteller)
    // 1 for the palette that comes with the manufacturer and can't be deleted.
    MEMBER(X_Int32, kennungfarbneutral, KennungFarbneutral)
    MEMBER(X_String, kurzbez, Kurzbez)
    MEMBER(X_String, bezeichnung, Bezeichnung)
    MEMBER(X_Int32, aktiv, Aktiv)
    MEMBER(X_String, farberot, FarbeRot)
    MEMBER(X_String, farbegruen, FarbeGruen)
    MEMBER(X_String, farbeblau, FarbeBlau)
    MEMBER(X_String, farbcode, Farbcode)
    X_Blob datenblob;

    static constexpr Table table{"ROLL_AUSFPALETTE", "PAL_"};
    static constexpr std::tuple columns{
        Column{"HERSTELLER", "hersteller_id", &Z_Sarvel_AusfPalette::hersteller},
        Column{"KENNUNG_FARBNEUTRAL", "kennung_farbneutral", &Z_Sarvel_AusfPalette::kennungfarbneutral},
        Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Sarvel_AusfPalette::kurzbez, 20},
        Column{"BEZEICHNUNG", "bezeichnung", &Z_Sarvel_AusfPalette::bezeichnung, 100},
        Column{"AKTIV", "aktiv", &Z_Sarvel_AusfPalette::aktiv},
        Column{"FARBEROT", "farbe_rot", &Z_Sarvel_AusfPalette::farberot, 3},
        Column{"FARBEGRUEN", "farbe_gruen", &Z_Sarvel_AusfPalette::farbegruen, 3},
        Column{"FARBEBLAU", "farbe_blau", &Z_Sarvel_AusfPalette::farbeblau, 3},
        Column{"FARBCODE", "farbcode", &Z_Sarvel_AusfPalette::farbcode, 20},
        Column{"DRUCKTEXT", "drucktext", &Z_Sarvel_AusfPalette::drucktext},
        Column{"DATENBLOB", "datenblob", &Z_Sarvel_AusfPalette::datenblob}};
};

class Z_Sarvel_AusfPaletteListe : public StorableListe<Z_Sarvel_AusfPalette> {};
