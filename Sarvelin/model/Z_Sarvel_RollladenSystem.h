// A roller-shutter system: one family of roller shutters, with all that it is made of.
#pragma once

#include "Sarvelin/model/SystemObject.h"
#include "Sarvelin/model/ZSarvell_Rollladen.h"

// Ties together what a roller shutter is made of: the columns hold the general settings, the blob
// holds the guides, the connections at the top and bottom and three lists of assignments. Those
// lists name box, curtain and operation systems by id, so the systems themselves stay in their own
// tables and several roller-shutter systems can refer to the same one.
class Z_Sarvel_RollladenSystem : public SystemObject<Z_Sarvel_RollladenSystem> {
public:
    static constexpr Table table{"ROLL_ROLLLADENSYSTEM", "S04_", 2};

    ENTRY(EntriesOf<SystemSpalten>())
    COLUMN(X_String, serie, Serie, "SERIE", 20)
    COLUMN(X_Int32, kastenvermassung, Kastenvermassung, "KASTENVERMASSUNG")
    COLUMN(X_Int32, kastenpanzerteilung, KastenPanzerTeilung, "KASTENPANZERTEILUNG")
    COLUMN(X_Int32, preistabellenbezug, Preistabellenbezug, "PREISTABELLENBEZUG")
    COLUMN(X_Double, profilverstaerkungab, ProfilverstaerkungAb, "PROFILVERSTAERKUNGAB")
    COLUMN(X_Double, vstkuerzung, VstKuerzung, "VSTKUERZUNG")
    COLUMN(X_Double, panzerzugabe, Panzerzugabe, "PANZERZUGABE")
    COLUMN(X_Int32, bmodifuehrungen, BModiFuehrungen, "BMODIFUEHRUNGEN")
    // Which sketches the system has.
    COLUMN(X_Int32, skizzekastenerf, SkizzeKastenErf, "SKIZZEKASTENERF")
    COLUMN(X_Int32, skizzekastenfert, SkizzeKastenFert, "SKIZZEKASTENFERT")
    COLUMN(X_Int32, skizzepanzererf, SkizzePanzerErf, "SKIZZEPANZERERF")
    COLUMN(X_Int32, skizzepanzerfert, SkizzePanzerFert, "SKIZZEPANZERFERT")
    COLUMN(X_Int32, skizzebedienkastenerf, SkizzeBedienKastenErf, "SKIZZEBEDIENKASTENERF")
    COLUMN(X_Int32, skizzebedienkastenfert, SkizzeBedienKastenFert, "SKIZZEBEDIENKASTENFERT")
    COLUMN(X_Int32, skizzebedienrahmenerf, SkizzeBedienRahmenErf, "SKIZZEBEDIENRAHMENERF")
    COLUMN(X_Int32, skizzebedienrahmenfert, SkizzeBedienRahmenFert, "SKIZZEBEDIENRAHMENFERT")
    COLUMN_OF(drucktext, "DRUCKTEXT")
    Z_Datenblob<Z_FuehrungsDaten, Z_AnschlussObenListe, Z_AnschlussUntenListe, Z_SystemZuordnungListe, Z_SystemZuordnungListe,
                Z_SystemZuordnungListe>
        datenblob;
    // A plain member again because of the commas in its type. The last three parts have the same
    // type, so only the position tells them apart: 3 for box, 4 for curtain and 5 for operation
    // systems. Two numbers mixed up would still compile, and box ids would then be read as curtain
    // ids.
    COLUMN_OF(datenblob, "DATENBLOB")

    PART(0, FuehrungsDaten)
    PART(1, AnschlussObenListe)
    PART(2, AnschlussUntenListe)
    PART(3, KastenSystemListe)
    PART(4, PanzerSystemListe)
    PART(5, BedienSystemListe)
};
using Z_Sarvel_RollladenSystemListe = StorableListe<Z_Sarvel_RollladenSystem>;
