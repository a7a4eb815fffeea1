// A wooden slat, shared by all manufacturers: its measures and the aluminium part that goes with it.
#pragma once

#include "host/data/TableObject.h"

// Describes a wooden slat in a single row, with its width and thickness given three times:
// finished, planed and cut to size. It builds on TableObject and not on SystemObject, so it spells
// out owner, short name and the other common columns itself and names WithDrucktext as a base to
// have the drucktext that COLUMN_OF stores. Its blob is a plain X_Blob without parts.
class Z_Sarvel_RollladenleistenHolz : public TableObject<Z_Sarvel_RollladenleistenHolz>, public WithDrucktext {
public:
    static constexpr Table table{"ROLL_ROLLLADENLEISTENHOLZ", "RL01_"};

    // Although the slats serve all manufacturers, the member is there, so OfHersteller finds it
    // and writes the given manufacturer into the key for this table as well.
    COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
    COLUMN(X_String, kurzbez, Kurzbez, "KURZBEZEICHNUNG", 20)
    COLUMN(X_String, bezeichnung, Bezeichnung, "BEZEICHNUNG", 100)
    COLUMN(X_Int32, aktiv, Aktiv, "AKTIV")
    COLUMN(X_String, skizzennummer, Skizzennummer, "SKIZZENNUMMER", 100)
    COLUMN(X_Double, nutbreiteholz, NutbreiteHolz, "NUTBREITEHOLZ")
    COLUMN(X_Double, nuttiefeholz, NuttiefeHolz, "NUTTIEFEHOLZ")
    COLUMN(X_Double, nippelmass, Nippelmass, "NIPPELMASS")
    COLUMN(X_Double, fertigmassbreite, FertigmassBreite, "FERTIGMASSBREITE")
    COLUMN(X_Double, fertigmassdicke, FertigmassDicke, "FERTIGMASSDICKE")
    COLUMN(X_Double, hobelmassbreite, HobelmassBreite, "HOBELMASSBREITE")
    COLUMN(X_Double, hobelmassdicke, HobelmassDicke, "HOBELMASSDICKE")
    COLUMN(X_Double, zuschnittmassbreite, ZuschnittmassBreite, "ZUSCHNITTMASSBREITE")
    COLUMN(X_Double, zuschnittmassdicke, ZuschnittmassDicke, "ZUSCHNITTMASSDICKE")
    // The aluminium part: its article, its groove and the difference measure.
    COLUMN(X_String, artikelnummer, Artikelnummer, "ARTIKELNUMMER", 100)
    COLUMN(X_Double, nutbreitealu, NutbreiteAlu, "NUTBREITEALU")
    COLUMN(X_Double, nuttiefealu, NuttiefeAlu, "NUTTIEFEALU")
    COLUMN(X_Double, differenzmass, Differenzmass, "DIFFERENZMASS")
    COLUMN_OF(drucktext, "DRUCKTEXT")
    COLUMN(X_Blob, datenblob, Datenblob, "DATENBLOB")
};
using Z_Sarvel_RollladenleistenHolzListe = StorableListe<Z_Sarvel_RollladenleistenHolz>;
