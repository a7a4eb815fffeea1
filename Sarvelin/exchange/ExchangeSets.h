// The master data as sets of exchange files.
#pragma once

#include "host/jobs/Z_Exchange.h"

// All fourteen, in the order in which each finds the records that it refers to.
const Z_ExchangeSets &GetExchangeSets();
