/*
 * Instantiates the bodies of TableObject for the host's configuration table.
 */
#include "host/data/Z_DBConfig.h"

#include "host/data/TableObjectWork.h"

template class TableObject<Z_DBConfig>;
