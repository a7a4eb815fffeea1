// What the screen models of box, curtain and operation systems share: the edited system with its boxes, curtains or
// operations, one of which may be open in a dialog of its own.
#pragma once

#include "Sarvelin/usecases/EntityModel.h"
#include "Sarvelin/usecases/EntryCursor.h"
#include "Sarvelin/usecases/SystemUseCase.h"

#include "Sarvelin/frame/Auswaehler.h"

template <class UseCase, class System> class SystemModel : public EntityModel<UseCase, System> {
public:
    using ElementListe = std::remove_reference_t<decltype(std::declval<System &>().datenblob.Get())>;
    using EntityModel<UseCase, System>::EntityModel;

    EntryCursor<ElementListe> &GetElemente() { return elemente_; }
    const EntryCursor<ElementListe> &GetElemente() const { return elemente_; }

    // The sibling modules offer their profiles by group.
    bool IsProfilgruppeValid() const {
        return this->GetObject().GetMaterialbezug() == Rollladen || !this->GetObject().GetProfilgruppe().isEmpty();
    }

    // After a change of the material reference or of the profile group every profile must be chosen anew.
    virtual void ResetProfile() {
        ForEachReference(this->GetObject(), [](const Reference &reference) {
            if (reference.target != Reference::ProfileAllg) return;
            reference.id = {};
            reference.kurzbez->clear();
        });
    }

    // The profile that an entry names by id or number, as the system's material reference says. It has no short name
    // when it is gone.
    Profildaten GetProfilDaten(Z_ID id, const QString &profilnummer) const {
        const auto *const module = GetProfilmodul();
        return module ? AskProfildaten(*module, this->GetObject().GetProfilgruppe(), profilnummer)
                      : this->GetUseCase()->GetProfilDaten(id);
    }

    // The list screen: short name, designation, active.
    void FillSystemItems(Z_ListItemList &rows) const {
        const auto liste = this->GetUseCase()->LoadListeSorted(this->GetHersteller());
        for (const System &system : *liste)
            if (*Auswahl::GetKey(Auswahl::materialbezug, system.GetMaterialbezug()))
                rows.Add({system.GetKurzbez(), system.GetBezeichnung(), JaNein(system.GetAktiv() == 1)}, system.GetZid());
    }

protected:
    // Every choice starts with its first entry: an empty one would match nothing that asks for the system.
    System MakeNew() const override {
        System system = EntityModel<UseCase, System>::MakeNew();
        std::apply([&](const auto &...column) { (ChooseFirst(system.*column.member), ...); }, EntriesOf<System>());
        return system;
    }
    void Edit(System system) override {
        EntityModel<UseCase, System>::Edit(std::move(system));
        elemente_.Open(&this->GetObject().datenblob.Get());
    }

    // Short name and designation for an entry's row. A profile that is gone has neither, so that the entry can be removed.
    std::pair<QString, QString> GetProfilTexte(const auto &eintrag) const {
        if (const auto *const module = GetProfilmodul())
            return {eintrag.kurzbez, module->GetProfilBezeichnung(this->GetObject().GetProfilgruppe(), eintrag.kurzbez)};
        const Profildaten profil = this->GetUseCase()->GetProfilDaten(eintrag.profil);
        return {profil.kurzbez, profil.bezeichnung};
    }

private:
    static void ChooseFirst(auto &) {}
    static void ChooseFirst(X_Int32 &choice) {
        if (choice.IsNull()) choice = 0;
    }
    // Null for the module's own profiles.
    const ProfilAuswaehler *GetProfilmodul() const { return GetProfilAuswaehler(this->GetObject().GetMaterialbezug()); }

    EntryCursor<ElementListe> elemente_;
};
