// A profile variant: a profile in one variant of the manufacturer's tables, with its price and order data.
#pragma once

#include "host/data/TableObject.h"

class Z_Sarvel_ProfileAusfuehrung : public TableObject<Z_Sarvel_ProfileAusfuehrung> {
public:
    static constexpr Table table{"ROLL_PROFILEAUSFUEHRUNG", "P02_"};

    COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
    COLUMN(X_Id, profil, Profil, "PROFIL")
    // The kind of the variant's table, copied from the entry when the variant is made.
    COLUMN(X_Int32, ausfuehrungsart, AusfArt, "AUSFART")
    COLUMN(X_Id, ausfuehrung, Ausfuehrung, "AUSFUEHRUNG")
    COLUMN(X_String, nrerweiterung, NrErweiterung, "NRERWEITERUNG", 10)
    COLUMN(X_String, bestellnummer, Bestellnummer, "BESTELLNUMMER", 100)
    COLUMN(X_Int32, dtn, Dtn, "DTN")
    // The number of one of the profile's reinforcement tables.
    COLUMN(X_Int32, vsttabelle, VstTabelle, "VSTTABELLE")
    COLUMN(X_Double, stangenlaenge, Stangenlaenge, "STANGENLAENGE")
    COLUMN(X_Double, verschnitt, Verschnitt, "VERSCHNITT")
    COLUMN(X_Double, preis, Preis, "PREIS")
    COLUMN(X_Id, rabattgruppe, Rabattgruppe, "RABATTGRUPPE")
    COLUMN(X_Blob, datenblob, Datenblob, "DATENBLOB")

    void ClearRabattgruppe() { rabattgruppe.Reset(); }
};
using Z_Sarvel_ProfileAusfuehrungListe = StorableListe<Z_Sarvel_ProfileAusfuehrung>;
