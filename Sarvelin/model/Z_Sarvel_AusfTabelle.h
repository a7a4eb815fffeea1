// An entry of one of a manufacturer's variant tables: a numbered variant with its group and palette.
#pragma once

#include "host/data/TableObject.h"

class Z_Sarvel_AusfTabelle : public TableObject<Z_Sarvel_AusfTabelle> {
public:
    static constexpr Table table{"ROLL_AUSFTABELLE", "AUF_"};

    COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
    // Which of the manufacturer's tables, 0 to 5; 4 is that of the additional profiles.
    COLUMN(X_Int32, kennung, Kennung, "KENNUNG")
    // 1 for the entries that come with the manufacturer and can't be deleted.
    COLUMN(X_Int32, kennungfarbneutral, KennungFarbneutral, "KENNUNG_FARBNEUTRAL", 0, "kennung_farbneutral")
    COLUMN(X_String, ausfnr, AusfNr, "AUSFNR", 4)
    COLUMN(X_Id, ausfgruppe, AusfGruppe, "AUSFGRUPPE")
    // The palette.
    COLUMN(X_Id, ausfprofil, AusfProfil, "AUSFPROFIL")
    // The entry of table 4 that the additional profiles of a profile in this variant take.
    COLUMN(X_Id, ausfzusatzprofil, AusfZusatzprofil, "AUSFZUSAZPROFIL")
    COLUMN(X_Blob, datenblob, Datenblob, "DATENBLOB")

    // It has no other name.
    const QString &GetKurzbez() const { return GetAusfNr(); }
    QString GetName() const override { return u"%1/%2"_s.arg(GetKennung()).arg(GetAusfNr()); }
};
using Z_Sarvel_AusfTabelleListe = StorableListe<Z_Sarvel_AusfTabelle>;
