// A box system: one family of roller-shutter boxes.
#pragma once

#include "Sarvelin/model/SystemObject.h"
#include "Sarvelin/model/ZSarvell_Kasten.h"

// Keeps a box system's measures and reference settings in the columns of one row and its boxes in
// the blob. Each Z_Kasten in turn carries its profile list and its curtain heights, so a change to
// any of these changes this row's blob.
class Z_Sarvel_KastenSystem : public SystemObject<Z_Sarvel_KastenSystem> {
public:
    static constexpr Table table{"ROLL_KASTENSYSTEM", "S03_"};

    ENTRY(EntriesOf<SystemSpalten>())
    COLUMN(X_String, skizzennummer, Skizzennummer, "SKIZZENNUMMER", 100)
    COLUMN(X_Int32, bezugkastenlaenge, BezugKastenlaenge, "BEZUGKASTENLAENGE")
    COLUMN(X_Int32, bezuggrenzmass, BezugGrenzmass, "BEZUGGRENZMASS")
    COLUMN(X_Double, kastenkorrektur, Kastenkorrektur, "KASTENKORREKTUR")
    COLUMN(X_Double, abzugverstaerkung, AbzugVerstaerkung, "ABZUGVERSTAERKUNG")
    COLUMN_OF(drucktext, "DRUCKTEXT")
    COLUMN(Z_Datenblob<Z_KastenListe>, datenblob, Datenblob, "DATENBLOB")

    PART(0, KastenListe)
};
using Z_Sarvel_KastenSystemListe = StorableListe<Z_Sarvel_KastenSystem>;
