// The variant tables of the current manufacturer as the screens list and edit them, one table at a time.
#pragma once

#include "Sarvelin/usecases/EntityModel.h"

#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"

class Z_Uc_Ausfuehrungstabellen;

class Z_Pac_Model_Ausfuehrungstabellen : public EntityModel<Z_Uc_Ausfuehrungstabellen, Z_Sarvel_AusfTabelle> {
public:
    using EntityModel::EntityModel;

    // The last four digits, with leading zeros.
    static QString FormatAusfNr(const QString &ausfnr) { return ausfnr.right(4).rightJustified(4, u'0'); }

    // The current table, 0 to 5.
    int GetKennung() const { return kennung_; }
    void SetKennung(int kennung) { kennung_ = kennung; }
    // The tree's nodes 6 to 10 show the tables 0 to 4.
    void SetKennungFromKnoten(int knoten);
    // The table whose entries a profile takes.
    void SetKennungFromProfilArt(int profilart, int farbkennzeichen);

    // The number of an entry that is there can't be changed: old data may have it twice.
    bool ExistsKurzbez(const QString &ausfnr) const;

    void FillAusfGruppeItems(Z_ListItemList &rows) const;
    void FillAusfPaletteItems(Z_ListItemList &rows) const;
    // Number with a lock for the colour-neutral entry, group, palette, palette of the additional profiles.
    void FillAusfTabelleItems(Z_ListItemList &rows, int kennung) const;
    // What an entry can name for the additional profiles, by number and palette.
    void FillZusatzprofilItems(Z_ListItemList &rows) const;
    void FillAusfTabelleListItems(Z_ListItemList &rows) const { FillAusfTabelleItems(rows, kennung_); }

protected:
    Z_Sarvel_AusfTabelle MakeNew() const override;
    // Numbers are unique within a table.
    Z_Sarvel_AusfTabelle MakeKey(const QString &ausfnr) const override;

private:
    int kennung_ = 0;
};
