// The twelve tables and their sub-objects, put to work once for the whole module.
#include "Sarvelin/model/Tabellen.h"
#include "host/data/Z_DatenblobWork.h"

// Instantiates the data blobs and table classes explicitly, so that their member functions are
// generated in this one place. Each blob line must name the same types in the same order as the
// class that uses it, or another instantiation results. The roller-shutter blob repeats
// Z_SystemZuordnungListe because such a system has separate lists for box, curtain and operation
// systems.
template class Z_Datenblob<Z_BedienungListe>;
template class Z_Datenblob<Z_KastenListe>;
template class Z_Datenblob<Z_PanzerListe>;
template class Z_Datenblob<Z_FuehrungsDaten, Z_AnschlussObenListe, Z_AnschlussUntenListe, Z_SystemZuordnungListe,
                           Z_SystemZuordnungListe, Z_SystemZuordnungListe>;
template class Z_Datenblob<Z_ZeitenListe, Z_ZusatzprofileListe, Z_VstTabellenListe>;

template class TableObject<Z_Sarvell_Hersteller>;
template class TableObject<Z_Sarvel_Rabattgruppe>;
template class TableObject<Z_Sarvel_AusfGruppe>;
template class TableObject<Z_Sarvel_AusfPalette>;
template class TableObject<Z_Sarvel_AusfTabelle>;
template class TableObject<Z_Sarvel_ProfileAllg>;
template class TableObject<Z_Sarvel_ProfileAusfuehrung>;
template class TableObject<Z_Sarvel_BedienSystem>;
template class TableObject<Z_Sarvel_PanzerSystem>;
template class TableObject<Z_Sarvel_KastenSystem>;
template class TableObject<Z_Sarvel_RollladenSystem>;
template class TableObject<Z_Sarvel_RollladenleistenHolz>;
