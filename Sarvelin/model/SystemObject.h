// What box, curtain, operation and roller-shutter systems have in common: their first columns and a print text.
//
//     class Z_Sarvel_PanzerSystem : public SystemObject<Z_Sarvel_PanzerSystem> {
//         ENTRY(EntriesOf<SystemSpalten>())
#pragma once

#include "host/data/TableObject.h"

struct SystemSpalten {
    using Class = SystemSpalten;

    COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
    COLUMN(X_String, kurzbez, Kurzbez, "KURZBEZEICHNUNG", 20)
    COLUMN(X_String, bezeichnung, Bezeichnung, "BEZEICHNUNG", 100)
    // Where the profiles come from.
    COLUMN(X_Int32, materialbezug, Materialbezug, "MATERIALBEZUG")
    COLUMN(X_Int32, aktiv, Aktiv, "AKTIV")
    COLUMN(X_String, profilgruppe, Profilgruppe, "PROFILGRUPPE", 20)
};

template <class T> class SystemObject : public TableObject<T>, public SystemSpalten, public WithDrucktext {
public:
    using Class = T;
};
