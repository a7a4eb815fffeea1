// A variant group: a named group that the entries of a manufacturer's variant tables belong to.
#pragma once

#include "data/TableObject.h"

class Z_Sarvel_AusfGruppeListe;

class Z_Sarvel_AusfGruppe : public TableObject<Z_Sarvel_AusfGruppe> {
public:
    using Liste = Z_Sarvel_AusfGruppeListe;

    MEMBER(X_Id, hersteller, Hersteller)
    MEMBER(X_String, kurzbez, Kurzbez)
    MEMBER(X_String, bezeichnung, Bezeichnung)
    X_Blob datenblob;

    static constexpr Table table{"ROLL_AUSFGRUPPE", "AG_"};
    static constexpr std::tuple columns{
        Column{"HERSTELLER", "hersteller_id", &Z_Sarvel_AusfGruppe::hersteller},
        Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Sarvel_AusfGruppe::kurzbez, 20},
        Column{"BEZEICHNUNG", "bezeichnung", &Z_Sarvel_AusfGruppe::bezeichnung, 100},
        Column{"DATENBLOB", "datenblob", &Z_Sarvel_AusfGruppe::datenblob}};
};

class Z_Sarvel_AusfGruppeListe : public StorableListe<Z_Sarvel_AusfGruppe> {};
