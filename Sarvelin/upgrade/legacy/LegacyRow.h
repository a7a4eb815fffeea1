// A row of the predecessor's tables.
#pragma once

#include "host/data/TableObject.h"

class LegacyRow : public TableObject<LegacyRow> {
public:
    // Its other columns are the predecessor's own.
    static constexpr Table table{"BTR_ROLLADEN.DAT_U", ""};

    X_Blob daten, drucktext;
    COLUMN_OF(daten, "BTR_DATEN")
    COLUMN_OF(drucktext, "BTR_DRUCKTEXT")
};
using LegacyRowListe = StorableListe<LegacyRow>;
