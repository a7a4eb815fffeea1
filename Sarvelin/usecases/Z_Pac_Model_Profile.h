// The profiles of the current manufacturer and kind as the screens list them, and the one that they edit: with its labour
// times, additional profiles, reinforcement tables and variants.
#pragma once

#include "Sarvelin/usecases/EntityModel.h"
#include "Sarvelin/usecases/EntryCursor.h"

#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAusfuehrung.h"

class Z_Uc_Profile;

class Z_Pac_Model_Profile : public EntityModel<Z_Uc_Profile, Z_Sarvel_ProfileAllg> {
public:
    explicit Z_Pac_Model_Profile(Z_Uc_Basis *useCase);

    // The current kind, 1 to 5.
    int GetProfilart() const { return profilart_; }
    void SetProfilart(int profilart) { profilart_ = profilart; }
    // The tree's nodes 13 to 17 show the kinds 1 to 5.
    void SetProfilArtFromKnoten(int knoten);

    EntryCursor<Z_ZeitenListe> &GetZeiten() { return zeiten_; }
    EntryCursor<Z_ZusatzprofileListe> &GetZusatzprofile() { return zusatzprofile_; }
    EntryCursor<Z_VstTabellenListe> &GetVstTabellen() { return vsttabellen_; }
    EntryCursor<Z_Sarvel_ProfileAusfuehrungListe> &GetAusfuehrungen() { return ausfuehrungen_; }

    // With its variants. The choosers of the variant editor then offer what belongs to the profile.
    bool Load(Z_ID id) override;
    // With its variants: all or nothing.
    bool Update() override;
    // What else is being edited stays as it is.
    void LoadAusfuehrungen();

    // Stored at once, with new variants; nothing else that is being edited is stored or lost. When it fails the profile has
    // its old colour code again.
    bool ChangeFarbkennzeichen(int farbkennzeichen);
    // All variants of these profiles, or none.
    bool ConvertPreise(const Z_Zid_Array &profile, double faktor);

    // Of the current manufacturer; empty or false when there is none.
    Z_ID GetProfilID(const QString &kurzbez, int profilart) const;
    QString GetProfilKurzbez(Z_ID id) const;
    bool GetProfilDaten(const QString &kurzbez, int profilart, QString &bezeichnung, QString &einheit) const;

    // The edited additional profile names one of the manufacturer's.
    bool ExistsZusatzprofil() const;
    // No other reinforcement table has the number of the edited one.
    bool IsVstTabelleNrUnique() const;
    // Variants of a box profile choose one of its reinforcement tables; 0 is none, and other profiles have none.
    bool ExistsVstTabelleNr(int nr) const;

    // Variants name a table that has been deleted since the profile was loaded, until they are told to do without.
    bool HasFehlendeVstTabelle() const;
    void ResetFehlendeVstTabellen();

    // Texts of the edited variant.
    QString GetAusfNr() const;
    QString GetAusfGruppeText() const;
    QString GetAusfPaletteText() const;
    QString GetRabattgruppeKurzbez(Z_ID id) const;
    // Nothing changes for an unknown short name; an empty one clears the discount group.
    void SetRabattgruppe(const QString &kurzbez);
    // Cut-off, price and discount group of the profile's variant with this number.
    bool TakeOverAusfuehrungsdaten(const QString &ausfnr);

    // Short name, designation, active.
    void FillProfilItems(Z_ListItemList &rows) const;
    // The pick list: 1 additional, 2 reinforcement, 3 box, 4 curtain, 5 roller-shutter profiles, 6 wooden slats.
    void FillChooserItems(Z_ListItemList &rows, int listenart) const;
    // The colour codes of the current kind.
    void FillFarbkennzeichenItems(Z_ListItemList &rows) const;
    static void FillMengeneinheitItems(Z_ListItemList &rows);
    static void FillRabattgruppeItems(Z_ListItemList &rows);
    // Number, short name, designation, formula.
    void FillZusatzprofileItems(Z_ListItemList &rows) const;
    // Number, designation; the table stands behind the row, or its number.
    void FillVstTabelleItems(Z_ListItemList &rows) const;
    void FillVstTabelleNrItems(Z_ListItemList &rows) const;
    // Number, group, palette, bar length, cut-off, price, discount group, number extension, order number.
    void FillProfilAusfuehrungenItems(Z_ListItemList &rows) const;

protected:
    bool Store() override;
    void Edit(Z_Sarvel_ProfileAllg profil) override;
    // Active, in the first colour code of its kind, with measures of 0.
    Z_Sarvel_ProfileAllg MakeNew() const override;
    // Short names are unique within a kind.
    Z_Sarvel_ProfileAllg MakeKey(const QString &kurzbez) const override;

private:
    // The variant-table entry of the edited variant.
    Z_ID GetAusfuehrung() const;
    bool HasFehlendeVstTabelle(const Z_Sarvel_ProfileAusfuehrung &ausfuehrung) const;

    int profilart_ = 0;
    // Numbers of tables that variants named without them from the start.
    std::set<int> fehlendeVstTabellen_;
    EntryCursor<Z_ZeitenListe> zeiten_;
    EntryCursor<Z_ZusatzprofileListe> zusatzprofile_;
    EntryCursor<Z_VstTabellenListe> vsttabellen_;
    // The variants as they are edited, and as they were loaded.
    Z_Sarvel_ProfileAusfuehrungListe ausfuehrungListe_, geladen_;
    EntryCursor<Z_Sarvel_ProfileAusfuehrungListe> ausfuehrungen_;
};
