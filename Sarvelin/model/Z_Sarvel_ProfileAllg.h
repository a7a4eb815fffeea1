// A general profile: roller-shutter, box, curtain, additional or reinforcement profile.
#pragma once

#include "ZSarvell_Profile.h"

class Z_Sarvel_ProfileAllgListe;

class Z_Sarvel_ProfileAllg : public TableObject<Z_Sarvel_ProfileAllg>, public WithDrucktext {
public:
    using Liste = Z_Sarvel_ProfileAllgListe;

    MEMBER(X_Id, hersteller, Hersteller)
    // Unique within a manufacturer and kind.
    MEMBER(X_String, kurzbez, Kurzbez)
    MEMBER(X_String, bezeichnung, Bezeichnung)
    MEMBER(X_Int32, profilart, Profilart)
    MEMBER(X_Int32, aktiv, Aktiv)
    MEMBER(X_Int32, farbkennzeichen, Farbkennzeichen)
    MEMBER(X_Int32, mengeneinheit, Mengeneinheit)
    MEMBER(X_Double, profilbreite, Profilbreite)
    MEMBER(X_Double, profilstaerke, Profilstaerke)
    MEMBER(X_String, skizzennummer, Skizzennummer)
    MEMBER(X_Double, techabwicklung, TechAbwicklung)
    MEMBER(X_Double, mechabwicklung, MechAbwicklung)
    MEMBER(X_Double, gewicht, Gewicht)
    // Of a curtain profile its cover width.
    MEMBER(X_Double, nutbreite, Nutbreite)
    MEMBER(X_Double, nuttiefe, Nuttiefe)
    MEMBER(X_Double, nippelmass, Nippelmass)
    MEMBER(X_Double, einstandmass, Einstandmass)
    Z_Datenblob<Z_ZeitenListe, Z_ZusatzprofileListe, Z_VstTabellenListe> datenblob;

    PART(0, ZeitenListe)
    PART(1, ZusatzprofileListe)
    PART(2, VstTabellenListe)

    static constexpr Table table{"ROLL_PROFILEALLG", "P01_", 2};
    static constexpr std::tuple columns{
        Column{"HERSTELLER", "hersteller_id", &Z_Sarvel_ProfileAllg::hersteller},
        Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Sarvel_ProfileAllg::kurzbez, 20},
        Column{"BEZEICHNUNG", "bezeichnung", &Z_Sarvel_ProfileAllg::bezeichnung, 100},
        Column{"PROFILART", "profilart", &Z_Sarvel_ProfileAllg::profilart},
        Column{"AKTIV", "aktiv", &Z_Sarvel_ProfileAllg::aktiv},
        Column{"FARBKZ", "farbkennzeichen", &Z_Sarvel_ProfileAllg::farbkennzeichen},
        Column{"MENGENEINHEIT", "mengeneinheit_nr", &Z_Sarvel_ProfileAllg::mengeneinheit},
        Column{"PROFILBREITE", "profilbreite", &Z_Sarvel_ProfileAllg::profilbreite},
        Column{"PROFILSTAERKE", "profilstaerke", &Z_Sarvel_ProfileAllg::profilstaerke},
        Column{"SKIZZENNUMMER", "skizzennummer", &Z_Sarvel_ProfileAllg::skizzennummer, 100},
        Column{"TECH_ABWICKLUNG", "techabwicklung", &Z_Sarvel_ProfileAllg::techabwicklung},
        Column{"MECH_ABWICKLUNG", "mechabwicklung", &Z_Sarvel_ProfileAllg::mechabwicklung},
        Column{"GEWICHT", "gewicht", &Z_Sarvel_ProfileAllg::gewicht},
        Column{"NUTBREITE", "nutbreite", &Z_Sarvel_ProfileAllg::nutbreite},
        Column{"NUTTIEFE", "nuttiefe", &Z_Sarvel_ProfileAllg::nuttiefe},
        Column{"NIPPELMASS", "nippelmass", &Z_Sarvel_ProfileAllg::nippelmass},
        Column{"EINSTANDMASS", "einstandmass", &Z_Sarvel_ProfileAllg::einstandmass},
        Column{"DRUCKTEXT", "drucktext", &Z_Sarvel_ProfileAllg::drucktext},
        Column{"DATENBLOB", "datenblob", &Z_Sarvel_ProfileAllg::datenblob}};
};

class Z_Sarvel_ProfileAllgListe : public StorableListe<Z_Sarvel_ProfileAllg> {};
