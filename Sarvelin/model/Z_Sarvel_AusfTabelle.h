// An entry of one of a manufacturer's variant tables: a numbered variant with its group and palette.
#pragma once

#include "data/TableObject.h"

class Z_Sarvel_AusfTabelleListe;

class Z_Sarvel_AusfTabelle : public TableObject<Z_Sarvel_AusfTabelle> {
public:
    using Liste = Z_Sarvel_AusfTabelleListe;

    MEMBER(X_Id, hersteller, Hersteller)
    // Which of the manufacturer's tables, 0 to 5; 4 is that of the additional profiles.
    MEMBER(X_Int32, kennung, Kennung)
    // 1 for the entries that come with the manufacturer and can't be deleted.
    MEMBER(X_Int32, kennungfarbneutral, KennungFarbneutral)
    MEMBER(X_String, ausfnr, AusfNr)
    MEMBER(X_Id, ausfgruppe, AusfGruppe)
    // The palette.
    MEMBER(X_Id, ausfprofil, AusfProfil)
    // The entry of table 4 that the additional profiles of a profile in this variant take.
    MEMBER(X_Id, ausfzusatzprofil, AusfZusatzprofil)
    X_Blob datenblob;

    QString GetName() const override { return u"%1/%2"_s.arg(GetKennung()).arg(GetAusfNr()); }

    static constexpr Table table{"ROLL_AUSFTABELLE", "AUF_"};
    static constexpr std::tuple columns{
        Column{"HERSTELLER", "hersteller_id", &Z_Sarvel_AusfTabelle::hersteller},
        Column{"KENNUNG", "kennung", &Z_Sarvel_AusfTabelle::kennung},
        Column{"KENNUNG_FARBNEUTRAL", "kennung_farbneutral", &Z_Sarvel_AusfTabelle::kennungfarbneutral},
        Column{"AUSFNR", "ausfnr", &Z_Sarvel_AusfTabelle::ausfnr, 4},
        Column{"AUSFGRUPPE", "ausfgruppe_id", &Z_Sarvel_AusfTabelle::ausfgruppe},
        Column{"AUSFPROFIL", "ausfprofil_id", &Z_Sarvel_AusfTabelle::ausfprofil},
        Column{"AUSFZUSAZPROFIL", "ausfzusatzprofil_id", &Z_Sarvel_AusfTabelle::ausfzusatzprofil},
        Column{"DATENBLOB", "datenblob", &Z_Sarvel_AusfTabelle::datenblob}};
};

class Z_Sarvel_AusfTabelleListe : public StorableListe<Z_Sarvel_AusfTabelle> {};
