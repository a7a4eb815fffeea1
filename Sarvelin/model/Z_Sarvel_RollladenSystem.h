// A roller-shutter system: one family of roller shutters, with all that it is made of.
#pragma once

#include "ZSarvell_Rollladen.h"

class Z_Sarvel_RollladenSystemListe;

class Z_Sarvel_RollladenSystem : public TableObject<Z_Sarvel_RollladenSystem>, public WithDrucktext {
public:
    using Liste = Z_Sarvel_RollladenSystemListe;

    MEMBER(X_Id, hersteller, Hersteller)
    MEMBER(X_String, kurzbez, Kurzbez)
    MEMBER(X_String, bezeichnung, Bezeichnung)
    // Where the profiles come from.
    MEMBER(X_Int32, materialbezug, Materialbezug)
    MEMBER(X_Int32, aktiv, Aktiv)
    MEMBER(X_String, profilgruppe, Profilgruppe)
    MEMBER(X_String, serie, Serie)
    MEMBER(X_Int32, kastenvermassung, Kastenvermassung)
    MEMBER(X_Int32, kastenpanzerteilung, KastenPanzerTeilung)
    MEMBER(X_Int32, preistabellenbezug, Preistabellenbezug)
    MEMBER(X_Double, profilverstaerkungab, ProfilverstaerkungAb)
    MEMBER(X_Double, vstkuerzung, VstKuerzung)
    MEMBER(X_Double, panzerzugabe, Panzerzugabe)
    MEMBER(X_Int32, bmodifuehrungen, BModiFuehrungen)
    // Which sketches the system has.
    MEMBER(X_Int32, skizzekastenerf, SkizzeKastenErf)
    MEMBER(X_Int32, skizzekastenfert, SkizzeKastenFert)
    MEMBER(X_Int32, skizzepanzererf, SkizzePanzerErf)
    MEMBER(X_Int32, skizzepanzerfert, SkizzePanzerFert)
    MEMBER(X_Int32, skizzebedienkastenerf, SkizzeBedienKastenErf)
    MEMBER(X_Int32, skizzebedienkastenfert, SkizzeBedienKastenFert)
    MEMBER(X_Int32, skizzebedienrahmenerf, SkizzeBedienRahmenErf)
    MEMBER(X_Int32, skizzebedienrahmenfert, SkizzeBedienRahmenFert)
    Z_Datenblob<Z_FuehrungsDaten, Z_AnschlussObenListe, Z_AnschlussUntenListe, Z_SystemZuordnungListe, Z_SystemZuordnungListe,
                Z_SystemZuordnungListe>
        datenblob;

    PART(0, FuehrungsDaten)
    PART(1, AnschlussObenListe)
    PART(2, AnschlussUntenListe)
    PART(3, KastenSystemListe)
    PART(4, PanzerSystemListe)
    PART(5, BedienSystemListe)

    static constexpr Table table{"ROLL_ROLLLADENSYSTEM", "S04_", 2};
    static constexpr std::tuple columns{
        Column{"HERSTELLER", "hersteller_id", &Z_Sarvel_RollladenSystem::hersteller},
        Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Sarvel_RollladenSystem::kurzbez, 20},
        Column{"BEZEICHNUNG", "bezeichnung", &Z_Sarvel_RollladenSystem::bezeichnung, 100},
        Column{"MATERIALBEZUG", "materialbezug", &Z_Sarvel_RollladenSystem::materialbezug},
        Column{"AKTIV", "aktiv", &Z_Sarvel_RollladenSystem::aktiv},
        Column{"PROFILGRUPPE", "profilgruppe", &Z_Sarvel_RollladenSystem::profilgruppe, 20},
        Column{"SERIE", "serie", &Z_Sarvel_RollladenSystem::serie, 20},
        Column{"KASTENVERMASSUNG", "kastenvermassung", &Z_Sarvel_RollladenSystem::kastenvermassung},
        Column{"KASTENPANZERTEILUNG", "kastenpanzerteilung", &Z_Sarvel_RollladenSystem::kastenpanzerteilung},
        Column{"PREISTABELLENBEZUG", "preistabellenbezug", &Z_Sarvel_RollladenSystem::preistabellenbezug},
        Column{"PROFILVERSTAERKUNGAB", "profilverstaerkungab", &Z_Sarvel_RollladenSystem::profilverstaerkungab},
        Column{"VSTKUERZUNG", "vstkuerzung", &Z_Sarvel_RollladenSystem::vstkuerzung},
        Column{"PANZERZUGABE", "panzerzugabe", &Z_Sarvel_RollladenSystem::panzerzugabe},
        Column{"BMODIFUEHRUNGEN", "bmodifuehrungen", &Z_Sarvel_RollladenSystem::bmodifuehrungen},
        Column{"SKIZZEKASTENERF", "skizzekastenerf", &Z_Sarvel_RollladenSystem::skizzekastenerf},
        Column{"SKIZZEKASTENFERT", "skizzekastenfert", &Z_Sarvel_RollladenSystem::skizzekastenfert},
        Column{"SKIZZEPANZERERF", "skizzepanzererf", &Z_Sarvel_RollladenSystem::skizzepanzererf},
        Column{"SKIZZEPANZERFERT", "skizzepanzerfert", &Z_Sarvel_RollladenSystem::skizzepanzerfert},
        Column{"SKIZZEBEDIENKASTENERF", "skizzebedienkastenerf", &Z_Sarvel_RollladenSystem::skizzebedienkastenerf},
        Column{"SKIZZEBEDIENKASTENFERT", "skizzebedienkastenfert", &Z_Sarvel_RollladenSystem::skizzebedienkastenfert},
        Column{"SKIZZEBEDIENRAHMENERF", "skizzebedienrahmenerf", &Z_Sarvel_RollladenSystem::skizzebedienrahmenerf},
        Column{"SKIZZEBEDIENRAHMENFERT", "skizzebedienrahmenfert", &Z_Sarvel_RollladenSystem::skizzebedienrahmenfert},
        Column{"DRUCKTEXT", "drucktext", &Z_Sarvel_RollladenSystem::drucktext},
        Column{"DATENBLOB", "datenblob", &Z_Sarvel_RollladenSystem::datenblob}};
};

class Z_Sarvel_RollladenSystemListe : public StorableListe<Z_Sarvel_RollladenSystem> {};
