// The operations of an operation system and the articles that each of them needs.
#pragma once

#include "data/Z_Datenblob.h"

class Z_BedienArtikel : public SubObject<Z_BedienArtikel> {
public:
    MEMBER(int, nummer, Nummer)
    MEMBER(QString, artnr, ArtNr)
    MEMBER(int, menge, Menge)
    MEMBER(int, zulbedienseite, ZulBedienseite)

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Bedienung", 89, 171};
    static auto Fields(auto &o) { return std::tie(o.nummer, o.artnr, o.menge, o.zulbedienseite); }
};
using Z_BedienArtikelListe = SubObjectListe<Z_BedienArtikel>;

class Z_Bedienung : public SubObject<Z_Bedienung>, public WithDrucktext {
public:
    MEMBER(int, nummer, Nummer)
    MEMBER(QString, kurzbez, Kurzbez)
    MEMBER(QString, bezeichnung, Bezeichnung)
    MEMBER(int, aktiv, Aktiv)
    MEMBER(double, maxbreite, MaxBreite)
    MEMBER(double, maxhoehe, MaxHoehe)
    MEMBER(double, maxflaeche, MaxFlaeche)
    MEMBER(double, maxgewicht, MaxGewicht)
    MEMBER(int, bmodibedienung, BModiBedienung)
    MEMBER(QString, bedienkz, Bedienkz)
    MEMBER(QString, bearbeitungsvorgabe, Bearbeitungsvorgabe)
    // The module's own box profile; of a sibling module's profile only the short name is known.
    MEMBER(Z_ID, kastenprofil, Kastenprofil)
    MEMBER(QString, kastenprofilkurzbez, KastenprofilKurzbez)
    MEMBER(double, abzugsmassbedienseite, AbzugsmassBedienseite)
    MEMBER(double, abzugsmassteilungmitte, AbzugsmassTeilungMitte)
    MEMBER(double, abzugsmassendseite, AbzugsmassEndseite)
    Z_BedienArtikelListe artikelliste;

    // A deduction out of range counts as none.
    void AfterLoad() {
        for (double *abzug : {&abzugsmassbedienseite, &abzugsmassteilungmitte, &abzugsmassendseite})
            if (!(*abzug >= 0.0 && *abzug <= 999999.0)) *abzug = 0.0;
    }

    static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Bedienung", 295, 442};
    static auto Fields(auto &o) {
        return std::tie(o.nummer, o.kurzbez, o.bezeichnung, o.aktiv, o.drucktext, o.maxbreite, o.maxhoehe, o.maxflaeche,
                        o.maxgewicht, o.bmodibedienung, o.bedienkz, o.bearbeitungsvorgabe, o.kastenprofil, o.kastenprofilkurzbez,
                        o.abzugsmassbedienseite, o.abzugsmassteilungmitte, o.abzugsmassendseite, o.artikelliste);
    }
};
using Z_BedienungListe = SubObjectListe<Z_Bedienung>;
