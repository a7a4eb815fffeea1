// Maps of the module, on the library's own.
#pragma once

#include "host/base/Z_ID.h"

#include <QHash>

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
