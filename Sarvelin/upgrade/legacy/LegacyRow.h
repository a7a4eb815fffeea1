// A row of the predecessor's tables.
#pragma once

#include "host/data/TableObject.h"

class LegacyRowListe;

class LegacyRow : public TableObject<LegacyRow> {
public:
    using Liste = LegacyRowListe;
    // Its other columns are the predecessor's own.
    static constexpr Table table{"BTR_ROLLADEN.DAT_U", ""};

    X_Blob daten, drucktext;
    COLUMN_OF(daten, "BTR_DATEN")
    COLUMN_OF(drucktext, "BTR_DRUCKTEXT")
};

class LegacyRowListe : public StorableListe<LegacyRow> {};
