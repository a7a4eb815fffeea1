// A general profile: roller-shutter, box, curtain, additional or reinforcement profile.
#pragma once

#include "Sarvelin/model/ZSarvell_Profile.h"

// Stores profiles of several kinds in one table, told apart by profilart, so a short name alone
// does not identify a row. Labour times, additional profiles and reinforcement tables travel in
// the blob. A Z_Sarvel_ProfileAusfuehrung points to its profile and picks one of these
// reinforcement tables by its nr.
class Z_Sarvel_ProfileAllg : public TableObject<Z_Sarvel_ProfileAllg>, public WithDrucktext {
public:
    static constexpr Table table{"ROLL_PROFILEALLG", "P01_", 2};

    COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
    // Unique within a manufacturer and kind.
    COLUMN(X_String, kurzbez, Kurzbez, "KURZBEZEICHNUNG", 20)
    COLUMN(X_String, bezeichnung, Bezeichnung, "BEZEICHNUNG", 100)
    COLUMN(X_Int32, profilart, Profilart, "PROFILART")
    COLUMN(X_Int32, aktiv, Aktiv, "AKTIV")
    COLUMN(X_Int32, farbkennzeichen, Farbkennzeichen, "FARBKZ")
    COLUMN(X_Int32, mengeneinheit, Mengeneinheit, "MENGENEINHEIT", 0, "mengeneinheit_nr")
    COLUMN(X_Double, profilbreite, Profilbreite, "PROFILBREITE")
    COLUMN(X_Double, profilstaerke, Profilstaerke, "PROFILSTAERKE")
    COLUMN(X_String, skizzennummer, Skizzennummer, "SKIZZENNUMMER", 100)
    COLUMN(X_Double, techabwicklung, TechAbwicklung, "TECH_ABWICKLUNG")
    COLUMN(X_Double, mechabwicklung, MechAbwicklung, "MECH_ABWICKLUNG")
    COLUMN(X_Double, gewicht, Gewicht, "GEWICHT")
    // Of a curtain profile its cover width.
    COLUMN(X_Double, nutbreite, Nutbreite, "NUTBREITE")
    COLUMN(X_Double, nuttiefe, Nuttiefe, "NUTTIEFE")
    COLUMN(X_Double, nippelmass, Nippelmass, "NIPPELMASS")
    COLUMN(X_Double, einstandmass, Einstandmass, "EINSTANDMASS")
    COLUMN_OF(drucktext, "DRUCKTEXT")
    Z_Datenblob<Z_ZeitenListe, Z_ZusatzprofileListe, Z_VstTabellenListe> datenblob;
    // The blob is declared as a plain member because the commas in its template argument list
    // would split the arguments of the COLUMN macro. The PART numbers count those template
    // arguments from 0, so 2 is the Z_VstTabellenListe; whoever reorders the arguments must
    // renumber the parts.
    COLUMN_OF(datenblob, "DATENBLOB")

    PART(0, ZeitenListe)
    PART(1, ZusatzprofileListe)
    PART(2, VstTabellenListe)
};
using Z_Sarvel_ProfileAllgListe = StorableListe<Z_Sarvel_ProfileAllg>;
