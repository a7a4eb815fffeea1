// What one answer is made from: the request's arguments, the languages of its print texts and the objects that it needs.
// All of them belong to this answer alone, so that requests from any thread never meet.
#pragma once

#include "Sarvelin/model/Z_Sarvell_Hersteller.h"

#include "host/data/ObjectCache.h"

#include <optional>
#include <set>

class ServiceContext : public ObjectCache {
public:
    ServiceContext(IWorkSpace &workspace, const Z_ExchangeItemClass &arguments);

    // The preset when the argument is missing or null; "" and 0 are values.
    template <class T = QString> T Arg(QStringView key, T preset = {}) const {
        arguments_.Read(key, preset);
        return preset;
    }
    // A variant number as its table keeps it, with four characters: 7 is "0007" and "" is "0000". Empty when missing.
    QString ArgAusfNr() const;

    // The manufacturer of that name, else the one that stands in for unknown ones; or null.
    const Z_Sarvell_Hersteller *FindHersteller(const QString &kurzbez);
    const Z_Sarvell_Hersteller *GetErsatzhersteller() { return Find<Z_Sarvell_Hersteller>(Z_Sarvell_Hersteller::standard); }

    // Among the objects of the request's manufacturer: the one that matches the key object, or all in the order of a
    // column. Without a manufacturer there are none.
    template <class T> const T *FindOwn(T key) { return TakeHersteller(key) ? Find(key) : nullptr; }
    template <class T> std::unique_ptr<typename T::Liste> LoadOwn(T key, const char *sortColumn) {
        return TakeHersteller(key) ? GetWorkSpace().LoadObjects(key, sortColumn) : std::make_unique<typename T::Liste>();
    }
    // Takes all that match with one load, for answers that name many of them one by one.
    template <class T> void FindAllOwn(T key) {
        if (TakeHersteller(key)) FindAll(key);
    }
    // Takes what the elements name with one look-up, for answers that tell of them one by one.
    template <class T, class Elements, class Id> void FindAllOf(const Elements &elements, Id id) {
        Z_Zid_Array ids;
        for (const auto &element : elements) ids << std::invoke(id, element);
        FindAll<T>(ids);
    }
    template <class T> const T *FindByKurzbez(const QString &kurzbez) { return FindOwn(OfKurzbez<T>(kurzbez)); }

    // True once for each found object: later places in the answer only name it.
    bool IsFirst(const IStorable &object) { return written_.insert(&object).second; }

    // "drucktext" is in the language of the system, "drucktext2" in that of the argument "sprache".
    const QString &GetSprache() const { return sprache_; }
    const QString &GetSprache2() const { return sprache2_; }

private:
    template <class T> bool TakeHersteller(T &key) {
        if (!hersteller_) hersteller_ = FindHersteller(Arg(u"hersteller"));
        if (*hersteller_) key.SetHersteller((*hersteller_)->GetZid());
        return *hersteller_ != nullptr;
    }

    const Z_ExchangeItemClass &arguments_;
    const QString sprache_, sprache2_;
    std::optional<const Z_Sarvell_Hersteller *> hersteller_;
    std::set<const IStorable *> written_;
};
