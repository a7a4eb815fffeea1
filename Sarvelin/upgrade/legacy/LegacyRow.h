// A row of the predecessor's tables.
#pragma once

#include "host/data/TableObject.h"

class LegacyRowListe;

class LegacyRow : public TableObject<LegacyRow> {
public:
    using Liste = LegacyRowListe;
    static constexpr Table table{"BTR_ROLLADEN.DAT_U", "BTR_"};

    X_Blob daten, drucktext;
    COLUMN_OF(daten, "DATEN")
    COLUMN_OF(drucktext, "DRUCKTEXT")
};

class LegacyRowListe : public StorableListe<LegacyRow> {};
