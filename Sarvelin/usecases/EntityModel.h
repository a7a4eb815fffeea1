// What the screens of one kind of master data share: the manufacturer whose objects they list, and the object being
// edited. Each use case owns one; the selection tree sets the manufacturer.
#pragma once

#include "Sarvelin/model/Auswahl.h"
#include "Sarvelin/usecases/UpdateLoaded.h"
#include "host/base/Z_ListItem.h"
#include "host/module/Z_Model_Basis.h"
#include "host/module/Z_Settings.h"
#include "host/module/Z_UcServer.h"

inline QString JaNein(bool value) { return ZGetText(value ? u"ZST_JA"_s : u"ZST_NEIN"_s); }
template <class T> auto JaNein(int T::*member) {
    return [member](const T &object) { return JaNein(object.*member == 1); };
}

// A row for each choice: its text, and the stored value as data.
inline void FillAuswahlItems(Z_ListItemList &rows, Auswahl::Liste liste) {
    for (const Auswahl::Eintrag &eintrag : liste) rows.Add({ZGetText(eintrag.key)}, eintrag.wert);
}

// A row for each object: short name, designation, and the record id as data.
template <class List> void FillKurzbezItems(Z_ListItemList &rows, const std::unique_ptr<List> &liste) {
    for (const auto &object : *liste) rows.Add({object.GetKurzbez(), object.GetBezeichnung()}, object.GetZid());
}

template <class UseCase, class T> class EntityModel : public Z_Model_Basis {
public:
    // The use case makes its model while it is being made itself.
    explicit EntityModel(Z_Uc_Basis *useCase) : useCase_{useCase} {}

    void SetHersteller(Z_ID hersteller) { hersteller_ = hersteller; }
    Z_ID GetHersteller() const { return hersteller_; }

    T &GetObject() { return object_; }
    const T &GetObject() const { return object_; }

    void New() { Edit(MakeNew()); }
    // False for a record that is gone; the object edited before stays.
    virtual bool Load(Z_ID id) {
        auto loaded = GetUseCase()->Load(id);
        if (!loaded) return false;
        loaded_ = *loaded;
        Edit(std::move(*loaded));
        return true;
    }
    // The new record belongs to the current manufacturer.
    virtual bool Create() {
        if constexpr (requires { object_.hersteller; }) object_.SetHersteller(hersteller_);
        IWorkSpace &workspace = GetUseCase()->GetWorkSpace();
        Z_Transaction transaction{workspace};
        Z_ID id;
        if (!transaction || !CheckOwner(workspace, hersteller_) || !GetUseCase()->Create(object_, id) || !transaction.Commit())
            return false;
        object_.SetZid(id);
        loaded_ = object_;
        return true;
    }
    // With all that is stored together with it, or nothing.
    virtual bool Update() {
        Z_Transaction transaction{GetUseCase()->GetWorkSpace()};
        if (!transaction || !Store() || !transaction.Commit()) return false;
        loaded_ = object_;
        return true;
    }
    bool Delete(const auto &ids) { return ZGetVeskUserManager().ConfirmEditMode(u"ZST_LOESCHEN"_s) && GetUseCase()->Delete(ids); }

    // Another record has the short name.
    bool ExistsKurzbez(const QString &kurzbez) const {
        const auto namesakes = GetUseCase()->LoadListe(MakeKey(kurzbez));
        return namesakes->Find([&](const T &other) { return other.GetZid() != object_.GetZid(); });
    }

protected:
    UseCase *GetUseCase() const { return static_cast<UseCase *>(useCase_); }
    // What a new object starts with.
    virtual T MakeNew() const {
        T object;
        if constexpr (requires { object.SetAktiv(1); }) object.SetAktiv(1);
        if constexpr (requires { object.SetKennungFarbneutral(0); }) object.SetKennungFarbneutral(0);
        return object;
    }
    // Among which records a short name is unique: those of the manufacturer.
    virtual T MakeKey(const QString &kurzbez) const {
        T key;
        if constexpr (requires { key.hersteller; }) key.SetHersteller(hersteller_);
        if constexpr (requires { key.SetKurzbez(kurzbez); }) key.SetKurzbez(kurzbez);
        return key;
    }
    virtual bool Store() { return UpdateLoaded(GetUseCase()->GetWorkSpace(), object_, loaded_); }
    // What is stored, as far as the user knows.
    T &GetLoaded() { return loaded_; }
    // Every change of the edited object passes here; what points into the old one starts anew.
    virtual void Edit(T object) { object_ = std::move(object); }

private:
    Z_Uc_Basis *useCase_;
    Z_ID hersteller_;
    T object_, loaded_;
};
