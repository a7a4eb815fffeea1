// General profiles and their variants. A profile has one variant for each entry of its variant table that it takes; they
// come, go and are stored with it.
#pragma once

#include "Sarvelin/usecases/EntityUseCase.h"
#include "Sarvelin/usecases/Z_Pac_Model_Profile.h"

#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"

class Z_Uc_Profile : public EntityUseCase<Z_Uc_Profile, Z_Sarvel_ProfileAllg, Z_Pac_Model_Profile> {
public:
    using EntityUseCase::EntityUseCase;
    using Profil = Z_Sarvel_ProfileAllg;
    using Ausfuehrung = Z_Sarvel_ProfileAusfuehrung;
    using AusfuehrungListe = Z_Sarvel_ProfileAusfuehrungListe;

    static Profil Key(int profilart, Z_ID hersteller);
    static Profil Key(const QString &kurzbez, int profilart, Z_ID hersteller);

    Z_ID GetProfilID(const QString &kurzbez, int profilart, Z_ID hersteller) const {
        return LoadID(Key(kurzbez, profilart, hersteller));
    }
    // Of all manufacturers.
    std::unique_ptr<Liste> GetProfilListe(int profilart, const QString &kurzbez) const;
    std::unique_ptr<Liste> GetProfilListeSorted(int profilart, Z_ID hersteller, bool onlyActive) const;
    auto GetProfilListeSorted(int profilart, bool onlyActive) const {
        return GetProfilListeSorted(profilart, GetModel()->GetHersteller(), onlyActive);
    }
    std::unique_ptr<Z_Sarvel_RollladenleistenHolzListe> GetRollladenleistenHolzListe(bool onlyActive) const;

    std::unique_ptr<Ausfuehrung> GetProfilAusfuehrung(Z_ID id) const;
    std::unique_ptr<Ausfuehrung> GetProfilAusfuehrung(Z_ID profil, Z_ID ausfuehrung) const;
    // By variant number. Variants whose entry is gone are left out.
    std::unique_ptr<AusfuehrungListe> GetProfilAusfuehrungListe(Z_ID profil) const;
    std::unique_ptr<AusfuehrungListe> GetProfilAusfuehrungListe(const Z_Zid_Array &profile) const;

    // With the first variants of the new profile.
    bool Create(const Profil &pattern, Z_ID &id);
    // Writes those that differ from what is stored, or from what a dialog has loaded: then never over what somebody else has
    // stored since. What was deleted meanwhile stays deleted.
    bool UpdateProfilAusfuehrungen(const AusfuehrungListe &ausfuehrungen, const AusfuehrungListe *loaded = nullptr);

    // The variants that a stored profile lacks: it has one for each entry that it takes.
    bool CreateErsteAusfuehrungen(const Profil &profil, Z_ID id);
    // Those of entries that the profile does not take, but for some; their numbers are told.
    bool DeleteFremdeAusfuehrungen(const Profil &profil, const QSet<Z_ID> &kept, QStringList &nummern);
    // The variants of a profile start anew, without their prices and order data.
    bool ResetProfilAusfuehrungen(const Profil &profil);
    // The variants follow the new colour code, unless somebody else has changed them or the profile since these were loaded.
    bool ChangeFarbkennzeichen(const Profil &profil, const AusfuehrungListe &ausfuehrungen, int farbkennzeichen);
    // A new entry of a variant table becomes a variant of every profile with this kind and colour code that lacks it.
    bool AddAusfuehrungToProfile(Z_ID hersteller, Z_ID ausfuehrung, int profilart, int farbkennzeichen, int ausfuehrungsart);
    bool DeleteProfilAusfuehrungenByProfil(Z_ID profil);
    // How many profiles have a variant of these entries.
    int CountProfile(const Z_Zid_Array &ausfuehrungen) const;
    // Sets the depth of entry of all profiles to 0.
    bool ResetEinstandMass();

    // Texts of an entry of a variant table; empty when it or what it names is gone.
    QString GetAusfNr(Z_ID ausfuehrung) const;
    QString GetAusfGruppeText(Z_ID ausfuehrung) const;
    QString GetAusfGruppeText(const Z_Sarvel_AusfTabelle &eintrag) const;
    QString GetAusfPaletteText(Z_ID ausfuehrung, bool onlyBezeichnung = false) const;
    QString GetAusfGruppeKurzbez(Z_ID gruppe) const;

    static inline const QString variantenspalte = u"P02_PROFIL"_s;
    static void AddTo(ReferenzReport &report, const Profil &profil);
    void CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const;

private:
    // False, and the user has been told, when somebody else was faster with a variant.
    bool IsUnchanged(const Ausfuehrung &stored, const Ausfuehrung *loaded) const;
    // Of the variant table that the profile follows.
    std::unique_ptr<Z_Sarvel_AusfTabelleListe> GetEintraege(const Profil &profil) const;
    std::unique_ptr<AusfuehrungListe> LoadAusfuehrungen(Z_ID profil) const;
    bool InsertAusfuehrung(Z_ID hersteller, Z_ID profil, Z_ID ausfuehrung, int ausfuehrungsart);
};
