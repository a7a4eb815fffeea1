#include "tests/data/Farbe.h"

#include "host/data/Z_DatenblobWork.h"

template class Z_Datenblob<Z_TonListe>;
template class TableObject<Z_Farbe>;
