// The host's own configuration table: a value under a name.
#pragma once

#include "host/data/TableObject.h"

class Z_DBConfig : public TableObject<Z_DBConfig> {
public:
    static constexpr Table table{"ZST_DBCONFIG", "CFG_"};

    COLUMN(X_String, schluessel, Schluessel, "SCHLUESSEL", 100)
    COLUMN(X_String, wert, Wert, "WERT", 200)
};
