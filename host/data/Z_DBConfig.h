// The host's own configuration table: a value under a name.
#pragma once

#include "TableObject.h"

class Z_DBConfigListe;

class Z_DBConfig : public TableObject<Z_DBConfig> {
public:
    using Liste = Z_DBConfigListe;

    MEMBER(X_String, schluessel, Schluessel)
    MEMBER(X_String, wert, Wert)

    static constexpr Table table{"ZST_DBCONFIG", "CFG_"};
    static constexpr std::tuple columns{Column{"SCHLUESSEL", "schluessel", &Z_DBConfig::schluessel, 100},
                                        Column{"WERT", "wert", &Z_DBConfig::wert, 200}};
};

class Z_DBConfigListe : public StorableListe<Z_DBConfig> {};
