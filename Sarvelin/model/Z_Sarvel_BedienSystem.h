// An operation system: one family of ways to operate a roller shutter.
#pragma once

#include "Sarvelin/model/SystemObject.h"
#include "Sarvelin/model/ZSarvell_Bedienung.h"

// Holds an operation system as one table row: the shared system columns, its sketch and
// reinforcement measures, and the list of its operations packed into the blob column. The
// operations have no table of their own, so changing one means storing the whole system.
class Z_Sarvel_BedienSystem : public SystemObject<Z_Sarvel_BedienSystem> {
public:
    static constexpr Table table{"ROLL_BEDIENSYSTEM", "S01_"};

    ENTRY(EntriesOf<SystemSpalten>())
    COLUMN(X_String, skizzennummer, Skizzennummer, "SKIZZENNUMMER", 100)
    COLUMN(X_Double, skizzenbreite, Skizzenbreite, "SKIZZENBREITE")
    COLUMN(X_Double, skizzenhoehe, Skizzenhoehe, "SKIZZENHOEHE")
    COLUMN(X_Double, vstkuerzung, VstKuerzung, "VERSTAERKUNGSKUERZUNG")
    COLUMN(X_Int32, beidseitig, Beidseitig, "BEIDSEITIG")
    COLUMN_OF(drucktext, "DRUCKTEXT")
    COLUMN(Z_Datenblob<Z_BedienungListe>, datenblob, Datenblob, "DATENBLOB")

    PART(0, BedienungListe)
};
using Z_Sarvel_BedienSystemListe = StorableListe<Z_Sarvel_BedienSystem>;
