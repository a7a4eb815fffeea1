// A wooden slat, shared by all manufacturers: its measures and the aluminium part that goes with it.
#pragma once

#include "data/TableObject.h"

class Z_Sarvel_RollladenleistenHolzListe;

class Z_Sarvel_RollladenleistenHolz : public TableObject<Z_Sarvel_RollladenleistenHolz>, public WithDrucktext {
public:
    using Liste = Z_Sarvel_RollladenleistenHolzListe;

    MEMBER(X_Id, hersteller, Hersteller)
    MEMBER(X_String, kurzbez, Kurzbez)
    MEMBER(X_String, bezeichnung, Bezeichnung)
    MEMBER(X_Int32, aktiv, Aktiv)
    MEMBER(X_String, skizzennummer, Skizzennummer)
    MEMBER(X_Double, nutbreiteholz, NutbreiteHolz)
    MEMBER(X_Double, nuttiefeholz, NuttiefeHolz)
    MEMBER(X_Double, nippelmass, Nippelmass)
    MEMBER(X_Double, fertigmassbreite, FertigmassBreite)
    MEMBER(X_Double, fertigmassdicke, FertigmassDicke)
    MEMBER(X_Double, hobelmassbreite, HobelmassBreite)
    MEMBER(X_Double, hobelmassdicke, HobelmassDicke)
    MEMBER(X_Double, zuschnittmassbreite, ZuschnittmassBreite)
    MEMBER(X_Double, zuschnittmassdicke, ZuschnittmassDicke)
    // The aluminium part: its article, its groove and the difference measure.
    MEMBER(X_String, artikelnummer, Artikelnummer)
    MEMBER(X_Double, nutbreitealu, NutbreiteAlu)
    MEMBER(X_Double, nuttiefealu, NuttiefeAlu)
    MEMBER(X_Double, differenzmass, Differenzmass)
    X_Blob datenblob;

    static constexpr Table table{"ROLL_ROLLLADENLEISTENHOLZ", "RL01_"};
    static constexpr std::tuple columns{
        Column{"HERSTELLER", "hersteller_id", &Z_Sarvel_RollladenleistenHolz::hersteller},
        Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Sarvel_RollladenleistenHolz::kurzbez, 20},
        Column{"BEZEICHNUNG", "bezeichnung", &Z_Sarvel_RollladenleistenHolz::bezeichnung, 100},
        Column{"AKTIV", "aktiv", &Z_Sarvel_RollladenleistenHolz::aktiv},
        Column{"SKIZZENNUMMER", "skizzennummer", &Z_Sarvel_RollladenleistenHolz::skizzennummer, 100},
        Column{"NUTBREITEHOLZ", "nutbreiteholz", &Z_Sarvel_RollladenleistenHolz::nutbreiteholz},
        Column{"NUTTIEFEHOLZ", "nuttiefeholz", &Z_Sarvel_RollladenleistenHolz::nuttiefeholz},
        Column{"NIPPELMASS", "nippelmass", &Z_Sarvel_RollladenleistenHolz::nippelmass},
        Column{"FERTIGMASSBREITE", "fertigmassbreite", &Z_Sarvel_RollladenleistenHolz::fertigmassbreite},
        Column{"FERTIGMASSDICKE", "fertigmassdicke", &Z_Sarvel_RollladenleistenHolz::fertigmassdicke},
        Column{"HOBELMASSBREITE", "hobelmassbreite", &Z_Sarvel_RollladenleistenHolz::hobelmassbreite},
        Column{"HOBELMASSDICKE", "hobelmassdicke", &Z_Sarvel_RollladenleistenHolz::hobelmassdicke},
        Column{"ZUSCHNITTMASSBREITE", "zuschnittmassbreite", &Z_Sarvel_RollladenleistenHolz::zuschnittmassbreite},
        Column{"ZUSCHNITTMASSDICKE", "zuschnittmassdicke", &Z_Sarvel_RollladenleistenHolz::zuschnittmassdicke},
        Column{"ARTIKELNUMMER", "artikelnummer", &Z_Sarvel_RollladenleistenHolz::artikelnummer, 100},
        Column{"NUTBREITEALU", "nutbreitealu", &Z_Sarvel_RollladenleistenHolz::nutbreitealu},
        Column{"NUTTIEFEALU", "nuttiefealu", &Z_Sarvel_RollladenleistenHolz::nuttiefealu},
        Column{"DIFFERENZMASS", "differenzmass", &Z_Sarvel_RollladenleistenHolz::differenzmass},
        Column{"DRUCKTEXT", "drucktext", &Z_Sarvel_RollladenleistenHolz::drucktext},
        Column{"DATENBLOB", "datenblob", &Z_Sarvel_RollladenleistenHolz::datenblob}};
};

class Z_Sarvel_RollladenleistenHolzListe : public StorableListe<Z_Sarvel_RollladenleistenHolz> {};
