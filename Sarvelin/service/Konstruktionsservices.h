// The seventeen services of "$get_konstruktion_data", for the dispatcher and for the developer's screen.
#pragma once

#include "Sarvelin/service/Answer.h"

// Which field of the developer's screen an argument is taken from.
enum class Eingabe { Hersteller, Objekt, Komponente, Sprache, Materialbezug, AusfNr, Profilart, Profil };

struct Konstruktionsservice {
    struct Argument {
        QString key;
        Eingabe eingabe;
    };

    int nr;
    QString name;
    // For people.
    QString titel;
    Answer (*reader)(ServiceContext &);
    std::vector<Argument> arguments;
};

const std::vector<Konstruktionsservice> &GetKonstruktionsservices();
// Null for a number that no service has.
const Konstruktionsservice *FindKonstruktionsservice(int nr);

using ServiceReader = Answer(ServiceContext &);
ServiceReader S1_RollladenSystem, S2_KastenSystem, S3_PanzerSystem, S4_BedienSystem, S5_AnschlussOben, S6_AnschlussUnten,
    S7_KastenprofileKasten, S8_PanzerprofileKasten, S9_ProfilAusfuehrung, S10_RollladenleisteHolz, S11_RollladenProfil,
    S12_AusfuehrungsnummerZusatzprofil, S13_RGBKastenfarbe, S20_F1RollladenSystem, S21_F1AnschlussOben, S22_F1AnschlussUnten,
    S23_F1Rollladenprofil;
