// What one answer is made from: the request's arguments, the languages of its print texts and the objects that it needs.
// Each row is loaded once, and all objects belong to this answer alone, so that requests from any thread never meet.
#pragma once

#include "model/Z_Sarvell_Hersteller.h"

#include "data/IWorkSpace.h"

#include <map>
#include <optional>
#include <set>

class ServiceContext {
public:
    ServiceContext(IWorkSpace &workspace, const Z_ExchangeItemClass &arguments);
    ServiceContext(const ServiceContext &) = delete;

    IWorkSpace &GetWorkSpace() const { return workspace_; }

    // The preset when the argument is missing or null; "" and 0 are values.
    template <class T = QString> T Arg(QStringView key, T preset = {}) const {
        arguments_.Read(key, preset);
        return preset;
    }
    // A variant number as its table keeps it, with four characters: 7 is "0007" and "" is "0000". Empty when missing.
    QString ArgAusfNr() const;

    // The manufacturer that the argument "hersteller" names, else the one that stands in for unknown ones; or null.
    const Z_Sarvell_Hersteller *GetHersteller();
    const Z_Sarvell_Hersteller *GetErsatzhersteller() { return Find<Z_Sarvell_Hersteller>(ersatzhersteller); }

    // Null for the empty id and for a record that is gone.
    template <class T> const T *Find(Z_ID id) {
        if (!id.IsValid()) return nullptr;
        const auto [place, isNew] = objects_.try_emplace({&T::GetStaticDataContainerDef(), id});
        if (isNew) place->second = workspace_.LoadObject<T>(id);
        return static_cast<const T *>(place->second.get());
    }
    // By all columns that the key object has set.
    template <class T> const T *Find(const T &key) {
        auto object = workspace_.LoadObject(key);
        return object ? Keep(std::move(object)) : nullptr;
    }
    // Among the objects of the request's manufacturer.
    template <class T> const T *FindByKurzbez(const QString &kurzbez) {
        const auto *const hersteller = GetHersteller();
        if (!hersteller) return nullptr;
        T key;
        key.SetHersteller(hersteller->GetZid());
        key.SetKurzbez(kurzbez);
        return Find(key);
    }

    // True once for each found object: later places in the answer only name it.
    bool IsFirst(const IStorable &object) { return written_.insert(&object).second; }

    // "drucktext" is in the language of the system, "drucktext2" in that of the argument "sprache".
    const QString &GetSprache() const { return sprache_; }
    const QString &GetSprache2() const { return sprache2_; }

private:
    static constexpr Z_ID ersatzhersteller{555};

    template <class T> const T *Keep(std::unique_ptr<T> object) {
        const Z_ID id = object->GetZid();
        const auto place = objects_.try_emplace({&T::GetStaticDataContainerDef(), id}, std::move(object)).first;
        return static_cast<const T *>(place->second.get());
    }

    IWorkSpace &workspace_;
    const Z_ExchangeItemClass &arguments_;
    const QString sprache_, sprache2_;
    std::optional<const Z_Sarvell_Hersteller *> hersteller_;
    // Null for a record that is gone.
    std::map<std::pair<const Z_DataContainerDef *, Z_ID>, std::unique_ptr<IStorable>> objects_;
    std::set<const IStorable *> written_;
};
