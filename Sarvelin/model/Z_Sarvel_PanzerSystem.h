// A curtain system: one family of roller-shutter curtains.
#pragma once

#include "Sarvelin/model/SystemObject.h"
#include "Sarvelin/model/ZSarvell_Panzer.h"

// Keeps a curtain system in one row, with its curtains in the blob. Box systems name a curtain by
// its short name, so renaming one concerns their Z_EinsatzHoehen entries too.
class Z_Sarvel_PanzerSystem : public SystemObject<Z_Sarvel_PanzerSystem> {
public:
    static constexpr Table table{"ROLL_PANZERSYSTEM", "S02_"};

    ENTRY(EntriesOf<SystemSpalten>())
    COLUMN_OF(drucktext, "DRUCKTEXT")
    COLUMN(Z_Datenblob<Z_PanzerListe>, datenblob, Datenblob, "DATENBLOB")

    PART(0, PanzerListe)
};
using Z_Sarvel_PanzerSystemListe = StorableListe<Z_Sarvel_PanzerSystem>;
