// Apart from the take-over, which would put all tables that it fills to work a second time.
#include "Sarvelin/upgrade/legacy/LegacyRow.h"

#include "host/data/TableObjectWork.h"

template class TableObject<LegacyRow>;
