// The host's own configuration table: a value under a name.
#pragma once

#include "host/data/TableObject.h"

class Z_DBConfigListe;

class Z_DBConfig : public TableObject<Z_DBConfig> {
public:
    using Liste = Z_DBConfigListe;
    static constexpr Table table{"ZST_DBCONFIG", "CFG_"};

    COLUMN(X_String, schluessel, Schluessel, "SCHLUESSEL", 100)
    COLUMN(X_String, wert, Wert, "WERT", 200)
};

class Z_DBConfigListe : public StorableListe<Z_DBConfig> {};
