#include "Z_DBConfig.h"

#include "TableObjectWork.h"

template class TableObject<Z_DBConfig>;
