// Values that can be empty: the members of table classes. Empty and 0 are different things: a search
// filters by every filled member, an empty member is a null column, an import keeps what it has no value for.
#pragma once

#include "host/base/Z_Archive.h"
#include "host/base/Z_Currency.h"
#include "host/base/Z_ID.h"

#include <QDateTime>

#include <memory>
#include <optional>

template <class T> class X_Value {
public:
    using Plain = T;

    X_Value() = default;
    // clang-format off
    template <class U>
        requires std::convertible_to<U, T> && (!std::derived_from<std::remove_cvref_t<U>, X_Value>)
    X_Value(U &&value) : value_{std::in_place, std::forward<U>(value)} {}
    // clang-format on

    bool IsNull() const { return !value_; }
    void Reset() { value_.reset(); }

    // The value; for null the empty one.
    const T &Get() const {
        static const T empty{};
        return value_ ? *value_ : empty;
    }

    Z_ID ToZid() const requires std::same_as<T, Z_ID> { return Get(); }
    double ToDouble() const requires std::same_as<T, double> { return Get(); }

    friend bool operator==(const X_Value &, const X_Value &) = default;

private:
    std::optional<T> value_;
};

using X_Id = X_Value<Z_ID>;
using X_String = X_Value<QString>;
using X_Int32 = X_Value<int>;
using X_Int16 = X_Value<qint16>;
using X_Double = X_Value<double>;
using X_Bool = X_Value<bool>;
using X_Currency = X_Value<Z_Currency>;

class X_Blob : public X_Value<QByteArray> {
public:
    using X_Value::X_Value;
    X_Blob(const Z_Archive &archive) : X_Value{archive.GetBytes()} {}

    // An archive of the caller's own, at its start; null when there are no bytes.
    std::unique_ptr<Z_Archive> ToZArchiveSC() const { return Get().isEmpty() ? nullptr : std::make_unique<Z_Archive>(Get()); }
};
