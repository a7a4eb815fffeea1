// The frame of the use cases: each loads, lists, creates, stores and deletes the objects of one table and owns the
// model that the screens of its kind share. Every load gives the caller objects of its own.
//
//     class Z_Uc_KastenSystem : public EntityUseCase<Z_Uc_KastenSystem, Z_Sarvel_KastenSystem, Z_Pac_Model_Kastensystem> {
//     public:
//         static constexpr Referenztexte referenztexte{"ROLL_KASTENSYSTEM", "ROLL_KASTENSYSTEM_REFERENZEN"};
//         void CheckReferenzen(const Z_Sarvel_KastenSystem &system, ReferenzReport &report);
//     };
#pragma once

#include "Sarvelin/usecases/ReferenzReport.h"

#include "Sarvelin/model/Z_Sarvell_Hersteller.h"
#include "host/data/IWorkSpace.h"
#include "host/module/Z_UcServer.h"

// Of a loaded object; empty when there is none.
template <class Pointer> Z_ID IdOf(const Pointer &object) { return object ? object->GetZid() : Z_ID{}; }
template <class Pointer> QString KurzbezOf(const Pointer &object) { return object ? object->GetKurzbez() : QString{}; }
template <class Pointer> QString BezeichnungOf(const Pointer &object) { return object ? object->GetBezeichnung() : QString{}; }
template <class Pointer> QString KurzbezUndBezeichnung(const Pointer &object) {
    return object ? object->GetKurzbez() + u" | "_s + object->GetBezeichnung() : QString{};
}

template <class Derived, class T, class Model> class EntityUseCase : public Z_Uc_Basis {
public:
    using Object = T;
    using Liste = typename T::Liste;

    explicit EntityUseCase(IWorkSpace *workspace) : Z_Uc_Basis{workspace}, model_{this} {}

    Model *GetModel() { return &model_; }
    const Model *GetModel() const { return &model_; }

    // Null for the empty id and for a record that is gone.
    std::unique_ptr<T> Load(Z_ID id) const { return GetWorkSpace().template LoadObject<T>(id); }
    // By all columns that the key object has set.
    std::unique_ptr<T> Load(const T &key) const { return GetWorkSpace().LoadObject(key); }
    std::unique_ptr<T> Load(Z_ID hersteller, const QString &kurzbez) const { return Load(Key(hersteller, kurzbez)); }
    Z_ID LoadID(const auto &...key) const { return IdOf(Load(key...)); }
    Z_ID GetHerstellerID(const QString &kurzbez) const {
        Z_Sarvell_Hersteller key;
        key.SetKurzbez(kurzbez);
        return IdOf(GetWorkSpace().LoadObject(key));
    }

    std::unique_ptr<Liste> LoadListe(const T &key = {}) const { return GetWorkSpace().LoadObjects(key); }
    std::unique_ptr<Liste> LoadListe(Z_ID hersteller) const { return LoadListe(Key(hersteller)); }
    std::unique_ptr<Liste> LoadListeSorted(const T &key, const char *column = "KURZBEZEICHNUNG") const {
        return GetWorkSpace().LoadObjects(key, column);
    }
    std::unique_ptr<Liste> LoadListeSorted(Z_ID hersteller) const { return LoadListeSorted(Key(hersteller)); }

    // A copy of the pattern under a new id.
    bool Create(const T &pattern, Z_ID &id) {
        T object{pattern};
        id = Z_ZidFactory::GetNewZid();
        object.SetZid(id);
        return GetWorkSpace().Insert(object);
    }
    bool Update(const T &object) { return GetWorkSpace().Update(object); }

    // Deletes what nothing refers to; otherwise shows where it is used and answers false.
    bool Delete(Z_ID id) {
        const auto object = Load(id);
        if (!object) return false;
        if constexpr (requires { Derived::referenztexte; })
            if (!IsUnused(*object, Derived::referenztexte, object->GetName())) return false;
        return GetWorkSpace().Delete(*object);
    }

protected:
    // Otherwise the user has seen where the object is used.
    bool IsUnused(const T &object, const Referenztexte &texte, const QString &name) {
        ReferenzReport report{texte, name};
        static_cast<Derived *>(this)->CheckReferenzen(object, report);
        return report.Confirm();
    }

    // Manufacturers and wooden slats belong to nobody.
    static T Key(Z_ID hersteller) {
        T key;
        if constexpr (requires { key.hersteller; }) key.SetHersteller(hersteller);
        return key;
    }
    static T Key(Z_ID hersteller, const QString &kurzbez) {
        T key = Key(hersteller);
        key.SetKurzbez(kurzbez);
        return key;
    }

private:
    Model model_;
};
