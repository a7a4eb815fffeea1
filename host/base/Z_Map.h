// Maps, sets and lists of the module, on the library's own.
#pragma once

#include "host/base/Z_ID.h"

#include <QHash>
#include <QList>
#include <QSet>

#include <set>

// Keys are record ids or texts; case counts. Nobody relies on an order.
template <class Key, class Value> class Z_Map : public QHash<Key, Value> {
public:
    void SetValueAt(const Key &key, const Value &value) { this->insert(key, value); }
    // Leaves the value alone when the key is not there.
    bool Lookup(const Key &key, Value &value) const {
        const auto found = this->constFind(key);
        if (found == this->constEnd()) return false;
        value = *found;
        return true;
    }
    void RemoveAll() { this->clear(); }
};

using Z_SortInt32Array = std::set<int>;

// Keeps the order of entry, in which reference lists are written.
class Z_Zid_Set {
public:
    // False when the id was there already.
    bool Add(Z_ID id) {
        if (ids_.contains(id)) return false;
        ids_.insert(id);
        order_ << id;
        return true;
    }
    bool Contains(Z_ID id) const { return ids_.contains(id); }
    auto begin() const { return order_.begin(); }
    auto end() const { return order_.end(); }

private:
    QSet<Z_ID> ids_;
    Z_Zid_Array order_;
};
