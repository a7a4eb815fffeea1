// The roller-shutter system that the screens list and edit, with its connections and the systems assigned to it.
#pragma once

#include "Sarvelin/usecases/EntityModel.h"
#include "Sarvelin/usecases/EntryCursor.h"

#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"

#include <array>

class Z_Uc_RollladenSystem;

// Which systems a list of assignments names.
enum Zuordnungsart { KastenSysteme, PanzerSysteme, BedienSysteme };

class Z_Pac_Model_Rollladensystem : public EntityModel<Z_Uc_RollladenSystem, Z_Sarvel_RollladenSystem> {
public:
    using EntityModel::EntityModel;

    EntryCursor<Z_AnschlussObenListe> &GetAnschluesseOben() { return anschluesseOben_; }
    EntryCursor<Z_AnschlussUntenListe> &GetAnschluesseUnten() { return anschluesseUnten_; }
    EntryCursor<Z_SystemZuordnungListe> &GetZuordnungen(Zuordnungsart art) { return zuordnungen_[art]; }

    // Writes the edited assignment into its list. There is one standard of a kind.
    bool AcceptZuordnung(Zuordnungsart art);

    // The sibling profile modules offer their profiles by group and series.
    bool IsProfilgruppeValid() const;
    bool IsSerieValid() const;
    // Every area needs a guide rail; the user is told when one lacks it.
    bool CheckFuehrungsleisten() const;
    // Empties what a change of the material reference or of the profile group leaves without meaning.
    void ResetProfile();

    void FillRollladenSystemItems(Z_ListItemList &rows, bool withAktiv) const;
    // The systems that may be assigned to the edited one.
    void FillSystemItems(Zuordnungsart art, Z_ListItemList &rows) const;
    // What the rails of the guides may refer to, for the edited system.
    void FillMaterialbezugFuehrungenItems(Z_ListItemList &rows) const;

    template <class List> static void FillAnschlussItems(const List &liste, Z_ListItemList &rows) {
        std::vector<const typename List::Element *> sorted;
        for (const auto &anschluss : liste) sorted.push_back(&anschluss);
        std::ranges::stable_sort(sorted, {}, [](const auto *anschluss) { return anschluss->nummer; });
        for (const auto *anschluss : sorted) rows.Add({anschluss->kurzbez, anschluss->bezeichnung}, anschluss->nummer);
    }
    // Short name, designation, standard. An assigned system that is gone has a row without a name, so that it can be removed.
    void FillZuordnungItems(Zuordnungsart art, const Z_SystemZuordnungListe &liste, Z_ListItemList &rows) const;
    bool GetZuordnungSystemTexte(Z_ID system, Zuordnungsart art, QString &kurzbez, QString &bezeichnung) const;

protected:
    void Edit(Z_Sarvel_RollladenSystem system) override;
    // Active and with all sketches; its guides are made of this module's profiles.
    Z_Sarvel_RollladenSystem MakeNew() const override;

private:
    EntryCursor<Z_AnschlussObenListe> anschluesseOben_;
    EntryCursor<Z_AnschlussUntenListe> anschluesseUnten_;
    std::array<EntryCursor<Z_SystemZuordnungListe>, 3> zuordnungen_;
};
