// What the screen models of box, curtain and operation systems share: the edited system with its boxes, curtains or
// operations, one of which may be open in a dialog of its own.
#pragma once

#include "EntityModel.h"
#include "EntryCursor.h"
#include "SystemUseCase.h"

template <class UseCase, class System, class ElementListe> class SystemModel : public EntityModel<UseCase, System> {
public:
    using EntityModel<UseCase, System>::EntityModel;

    EntryCursor<ElementListe> &GetElemente() { return elemente_; }

    // The sibling modules offer their profiles by group.
    bool IsProfilgruppeValid() const {
        return this->GetObject().GetMaterialbezug() == Rollladen || !this->GetObject().GetProfilgruppe().isEmpty();
    }

    // The list screen: short name, designation, active.
    void FillSystemItems(Z_ListItemList &rows) const {
        const auto liste = this->GetUseCase()->LoadListeSorted(this->GetHersteller());
        if (!liste) return;
        for (const System &system : *liste)
            rows.Add({system.GetKurzbez(), system.GetBezeichnung(), JaNein(system.GetAktiv() == 1)}, system.GetZid());
    }

    // Fills the new element that is being edited with a copy of a listed one under new names.
    bool DuplicateElement(int nummer, const QString &kurzbez, const QString &bezeichnung) {
        auto *const target = elemente_.GetCurrent();
        const auto *const source = elemente_.Find(nummer);
        if (!target || !source) return false;
        const int neu = target->nummer;
        *target = *source;
        target->nummer = neu;
        target->kurzbez = kurzbez;
        target->bezeichnung = bezeichnung;
        return true;
    }

protected:
    virtual ElementListe &GetElementListe(System &system) = 0;
    void Edit(System system) override {
        EntityModel<UseCase, System>::Edit(std::move(system));
        elemente_.Open(&GetElementListe(this->GetObject()));
    }

private:
    EntryCursor<ElementListe> elemente_;
};
