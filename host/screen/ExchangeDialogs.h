// Ask for the folder and the records of an export or import. Nothing comes back when the user cancels.
#pragma once

#include "host/jobs/Z_Exchange.h"

#include <optional>

class Z_Pac_Basis;

// The proposed folder need not exist.
std::optional<Z_ExchangeChoice> ZChooseExport(Z_Pac_Basis *parent, const QString &folder, const Z_ExchangeSets &sets);
// Offers the sets that have a file in the folder.
std::optional<Z_ExchangeChoice> ZChooseImport(Z_Pac_Basis *parent, const QString &folder, const Z_ExchangeSets &sets);
