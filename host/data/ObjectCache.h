// The objects that one piece of work needs: each row is loaded once, and they belong to this work alone.
#pragma once

#include "host/data/IWorkSpace.h"

#include <unordered_map>

class ObjectCache {
public:
    explicit ObjectCache(IWorkSpace &workspace) : workspace_{workspace} {}
    ObjectCache(const ObjectCache &) = delete;

    IWorkSpace &GetWorkSpace() const { return workspace_; }

    // Null for the empty id and for a record that is gone.
    template <class T> const T *Find(Z_ID id) {
        if (!id.IsValid()) return nullptr;
        Objects &objects = GetObjects<T>();
        auto place = objects.find(id);
        if (place == objects.end()) place = objects.emplace(id, workspace_.LoadObject<T>(id)).first;
        return static_cast<const T *>(place->second.get());
    }
    // By all columns that the key object has set.
    template <class T> const T *Find(const T &key) {
        auto object = workspace_.LoadObject(key);
        return object ? Keep(std::move(object)) : nullptr;
    }
    // Takes all that match with one load, for work that names many of them one by one.
    template <class T> void FindAll(const T &key) {
        for (auto &object : workspace_.LoadObjects(key)->TakeAll()) Keep(std::move(object));
    }
    // The same by their ids.
    template <class T> void FindAll(const Z_Zid_Array &ids) {
        Objects &objects = GetObjects<T>();
        Z_Zid_Array missing;
        for (const Z_ID id : ids)
            if (id.IsValid() && !objects.contains(id) && !missing.contains(id)) missing << id;
        for (auto &object : workspace_.template LoadObjects<T>(missing)->TakeAll()) Keep(std::move(object));
        for (const Z_ID id : missing) objects.try_emplace(id);
    }

private:
    // By record id; null for a record that is gone.
    using Objects = std::unordered_map<Z_ID, std::unique_ptr<IStorable>>;

    template <class T> Objects &GetObjects() { return tables_[&T::GetStaticDataContainerDef()]; }
    template <class T> const T *Keep(std::unique_ptr<T> object) {
        std::unique_ptr<IStorable> &place = GetObjects<T>()[object->GetZid()];
        if (!place) place = std::move(object);
        return static_cast<const T *>(place.get());
    }

    IWorkSpace &workspace_;
    std::unordered_map<const Z_DataContainerDef *, Objects> tables_;
};
