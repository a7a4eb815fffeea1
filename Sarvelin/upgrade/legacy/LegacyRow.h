// A row of the predecessor's tables.
#pragma once

#include "host/data/TableObject.h"

class LegacyRow : public TableObject<LegacyRow> {
public:
    // Its other columns are the predecessor's own.
    static constexpr Table table{"BTR_ROLLADEN.DAT_U", ""};

    COLUMN(X_Blob, daten, Daten, "BTR_DATEN")
    COLUMN(X_Blob, drucktext, Drucktext, "BTR_DRUCKTEXT")
};
using LegacyRowListe = StorableListe<LegacyRow>;
