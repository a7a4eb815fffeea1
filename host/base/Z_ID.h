// Record ids: the primary key of every row and the type of every reference between objects.
#pragma once

#include <QHashFunctions>
#include <QList>
#include <QString>

#include <compare>
#include <functional>

class Z_ID {
public:
    constexpr Z_ID() = default;
    constexpr explicit Z_ID(qint64 number) : number_{number} {}

    // The empty id when the text is no id.
    static Z_ID FromString(const QString &text) { return Z_ID{text.toLongLong()}; }

    // The id can name a record.
    constexpr bool IsValid() const { return number_ > 0; }
    constexpr qint64 ToInt64() const { return number_; }
    QString ToString() const { return QString::number(number_); }

    friend constexpr auto operator<=>(Z_ID, Z_ID) = default;
    friend size_t qHash(Z_ID id, size_t seed = 0) { return ::qHash(id.number_, seed); }

private:
    qint64 number_ = 0;
};

template <> struct std::hash<Z_ID> {
    size_t operator()(Z_ID id) const { return std::hash<qint64>{}(id.ToInt64()); }
};

using Z_Zid_Array = QList<Z_ID>;

class Z_ZidFactory {
public:
    // An id that no record has, in this or any other database. Always above 2^32, so never a fixed one.
    static Z_ID GetNewZid();
    // Stands for an imported reference whose record does not exist here.
    static constexpr Z_ID GetZidKeinenEintrag() { return Z_ID{-1}; }
};
