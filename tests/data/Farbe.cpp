#include "Farbe.h"

#include "data/Z_DatenblobWork.h"

template class Z_Datenblob<Z_TonListe>;
template class TableObject<Z_Farbe>;
