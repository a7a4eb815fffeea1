// The operations of an operation system and the articles that each of them needs.
#pragma once

#include "host/data/Z_Datenblob.h"

class Z_BedienArtikel : public SubObject<Z_BedienArtikel> {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Bedienung", 89, 171};

    FIELD(int, nummer, Nummer)
    FIELD(QString, artnr, ArtNr)
    FIELD(int, menge, Menge)
    FIELD(int, zulbedienseite, ZulBedienseite)
};
using Z_BedienArtikelListe = SubObjectListe<Z_BedienArtikel>;

class Z_Bedienung : public SubObject<Z_Bedienung>, public WithDrucktext {
public:
    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Bedienung", 295, 442};

    FIELD(int, nummer, Nummer)
    FIELD(QString, kurzbez, Kurzbez)
    FIELD(QString, bezeichnung, Bezeichnung)
    FIELD(int, aktiv, Aktiv)
    FIELD_OF(drucktext)
    FIELD(double, maxbreite, MaxBreite)
    FIELD(double, maxhoehe, MaxHoehe)
    FIELD(double, maxflaeche, MaxFlaeche)
    FIELD(double, maxgewicht, MaxGewicht)
    FIELD(int, bmodibedienung, BModiBedienung)
    FIELD(QString, bedienkz, Bedienkz)
    FIELD(QString, bearbeitungsvorgabe, Bearbeitungsvorgabe)
    // The module's own box profile; of a sibling module's profile only the short name is known.
    FIELD(Z_ID, kastenprofil, Kastenprofil)
    FIELD(QString, kastenprofilkurzbez, KastenprofilKurzbez)
    FIELD(double, abzugsmassbedienseite, AbzugsmassBedienseite)
    FIELD(double, abzugsmassteilungmitte, AbzugsmassTeilungMitte)
    FIELD(double, abzugsmassendseite, AbzugsmassEndseite)
    FIELD(Z_BedienArtikelListe, artikelliste, Artikelliste)

    static constexpr double groessterAbzug = 999999.0;
    // A deduction out of range counts as none.
    void AfterLoad() {
        for (double *abzug : {&abzugsmassbedienseite, &abzugsmassteilungmitte, &abzugsmassendseite})
            if (!(*abzug >= 0.0 && *abzug <= groessterAbzug)) *abzug = 0.0;
    }
};
using Z_BedienungListe = SubObjectListe<Z_Bedienung>;
