// What the module asks of its neighbours: profiles, base articles, client data, drawings and short names. A neighbour
// that isn't there or does not answer is nothing unusual: the operation says false, and what the caller had stays.
#pragma once

#include "Sarvelin/frame/ModuleSingleton.h"
#include "host/exchange/Z_ExchangeItem.h"

class Z_Error;

// Sends a request and gives back the answer, or null.
std::unique_ptr<Z_ExchangeItemClass> Ask(const QString &neighbour, const QString &request, const Z_ExchangeItemClass &arguments,
                                         Z_Error *error = nullptr);
// The same for a record of plain values.
std::unique_ptr<Z_ExchangeItemClass> Ask(const QString &neighbour, const QString &request, const QString &recordName,
                                         std::initializer_list<Z_ExchangeValue> values = {}, Z_Error *error = nullptr);

// A profile module: one for aluminium, one for plastic.
class ProfilAuswaehler : public IObject {
public:
    // The profile exists. An error means that nobody could say.
    bool CheckProfil(const QString &profilgruppe, const QString &profilnummer, Z_Error *error = nullptr) const;
    QString GetProfilBezeichnung(const QString &profilgruppe, const QString &profilnummer) const;
    // Each value that the answer lacks stays as it was.
    bool GetProfilDaten(const QString &profilgruppe, const QString &profilnummer, QString &langbezeichnung, double &innenbreite,
                        double &profilstaerke, int &mengeneinheit) const;

    // The user picks one; false when nothing was chosen.
    bool ChooseProfilgruppe(QString &kurzbezeichnung) const;
    bool ChooseSerie(const QString &profilgruppe, QString &kurzbezeichnung) const;
    bool ChooseProfil(const QString &profilart, const QString &profilgruppe, QString &kurzbezeichnung,
                      QString &langbezeichnung) const;

protected:
    explicit ProfilAuswaehler(QString module) : module_{std::move(module)} {}

private:
    std::unique_ptr<Z_ExchangeItemClass> AskForProfil(const QString &request, const QString &recordName,
                                                      const QString &profilgruppe, const QString &profilnummer,
                                                      Z_Error *error = nullptr) const;

    const QString module_;
};

class Z_ZSarvelin_AuswaehlerPlomerPlus : public ProfilAuswaehler, public ModuleSingleton<Z_ZSarvelin_AuswaehlerPlomerPlus> {
public:
    Z_ZSarvelin_AuswaehlerPlomerPlus() : ProfilAuswaehler{u"Plomer32"_s} {}
    static auto *Instance() { return GetInstance(); }
};

class Z_ZSarvelin_AuswaehlerTorvikstoff : public ProfilAuswaehler, public ModuleSingleton<Z_ZSarvelin_AuswaehlerTorvikstoff> {
public:
    Z_ZSarvelin_AuswaehlerTorvikstoff() : ProfilAuswaehler{u"Torvik32"_s} {}
    static auto *Instance() { return GetInstance(); }
};

// The profile module of a system's material reference: 1 aluminium, 2 plastic; null for the module's own profiles.
const ProfilAuswaehler *GetProfilAuswaehler(int materialbezug);

// Base articles and client data.
class Z_Sarvelin_AuswaehlerZBS : public IObject, public ModuleSingleton<Z_Sarvelin_AuswaehlerZBS> {
public:
    bool ChooseBasisartikelTeil(QString &key) const;
    // False when there is no such article; an error means that nobody could say. Each value that the answer lacks stays as it
    // was.
    bool FillBasisartikel(const QString &key, QString &kurzbezeichnung, Z_Currency &ekpreis, double &verschnittsatz,
                          Z_Error *error = nullptr) const;
    // The client's ISO language, twice, and the data languages: each key has its name at the same place.
    bool GetMandantenDaten(QString &isoLanguage, QString &language, QStringList &keys, QStringList &names) const;
};

// Drawings of the CAD module.
class Z_ZSarvelin_AuswaehlerMolrix : public IObject, public ModuleSingleton<Z_ZSarvelin_AuswaehlerMolrix> {
public:
    bool SelectSkizze(const QStringList &folders, QString &drawingKey) const;
};

// Short names of boxes.
class Z_Sarvelin_AuswaehlerHubrex : public IObject, public ModuleSingleton<Z_Sarvelin_AuswaehlerHubrex> {
public:
    bool GetVorgabe(QString &vorgabe) const;
    // Starts from the preset.
    bool ChooseKurzbez(QString &kurzbez) const;
};
