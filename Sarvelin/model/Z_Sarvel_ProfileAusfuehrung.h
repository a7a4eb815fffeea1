// A profile variant: a profile in one variant of the manufacturer's tables, with its price and order data.
#pragma once

#include "data/TableObject.h"

class Z_Sarvel_ProfileAusfuehrungListe;

class Z_Sarvel_ProfileAusfuehrung : public TableObject<Z_Sarvel_ProfileAusfuehrung> {
public:
    using Liste = Z_Sarvel_ProfileAusfuehrungListe;

    MEMBER(X_Id, hersteller, Hersteller)
    MEMBER(X_Id, profil, Profil)
    // The kind of the variant's table, copied from the entry when the variant is made.
    MEMBER(X_Int32, ausfuehrungsart, AusfArt)
    MEMBER(X_Id, ausfuehrung, Ausfuehrung)
    MEMBER(X_String, nrerweiterung, NrErweiterung)
    MEMBER(X_String, bestellnummer, Bestellnummer)
    MEMBER(X_Int32, dtn, Dtn)
    // The number of one of the profile's reinforcement tables.
    MEMBER(X_Int32, vsttabelle, VstTabelle)
    MEMBER(X_Double, stangenlaenge, Stangenlaenge)
    MEMBER(X_Double, verschnitt, Verschnitt)
    MEMBER(X_Double, preis, Preis)
    MEMBER(X_Id, rabattgruppe, Rabattgruppe)
    X_Blob datenblob;

    void ClearRabattgruppe() { rabattgruppe.Reset(); }

    static constexpr Table table{"ROLL_PROFILEAUSFUEHRUNG", "P02_"};
    static constexpr std::tuple columns{
        Column{"HERSTELLER", "hersteller_id", &Z_Sarvel_ProfileAusfuehrung::hersteller},
        Column{"PROFIL", "profil_id", &Z_Sarvel_ProfileAusfuehrung::profil},
        Column{"AUSFART", "ausfuehrungsart", &Z_Sarvel_ProfileAusfuehrung::ausfuehrungsart},
        Column{"AUSFUEHRUNG", "ausfuehrung_id", &Z_Sarvel_ProfileAusfuehrung::ausfuehrung},
        Column{"NRERWEITERUNG", "nrerweiterung", &Z_Sarvel_ProfileAusfuehrung::nrerweiterung, 10},
        Column{"BESTELLNUMMER", "bestellnummer", &Z_Sarvel_ProfileAusfuehrung::bestellnummer, 100},
        Column{"DTN", "dtn", &Z_Sarvel_ProfileAusfuehrung::dtn},
        Column{"VSTTABELLE", "vsttabelle", &Z_Sarvel_ProfileAusfuehrung::vsttabelle},
        Column{"STANGENLAENGE", "stangenlaenge", &Z_Sarvel_ProfileAusfuehrung::stangenlaenge},
        Column{"VERSCHNITT", "verschnitt", &Z_Sarvel_ProfileAusfuehrung::verschnitt},
        Column{"PREIS", "preis", &Z_Sarvel_ProfileAusfuehrung::preis},
        Column{"RABATTGRUPPE", "rabattgruppe_id", &Z_Sarvel_ProfileAusfuehrung::rabattgruppe},
        Column{"DATENBLOB", "datenblob", &Z_Sarvel_ProfileAusfuehrung::datenblob}};
};

class Z_Sarvel_ProfileAusfuehrungListe : public StorableListe<Z_Sarvel_ProfileAusfuehrung> {};
