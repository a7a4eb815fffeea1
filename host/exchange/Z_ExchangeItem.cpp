/*
 * Reads named items as other types, finds them by name and copies whole trees of them. A record's
 * children are values, lists or further records, so reading starts with a search by name and ends
 * in a conversion of the value found. Where there is no match the answer is null or empty, and one
 * lookup can feed the next. Lists and records own what lies in them, so a copy takes along
 * everything below it.
 */
#include "host/exchange/Z_ExchangeItem.h"

#include <QLocale>

#include <algorithm>

namespace {

// A null item gives null, so the result of a failed search can be passed in as it is.
template <class T, class Item> T *As(Item *item) { return dynamic_cast<T *>(item); }

// A whole number out of range, or no number at all, is 0.
qint64 ToWhole(double value) { return std::abs(value) < 9.2e18 ? qint64(value) : 0; }

} // namespace

Z_ExchangeItemClass *Z_ExchangeItem::GetExchangeItemClass() { return As<Z_ExchangeItemClass>(this); }
const Z_ExchangeItemClass *Z_ExchangeItem::GetExchangeItemClass() const { return As<const Z_ExchangeItemClass>(this); }
const Z_ExchangeItemSequence *Z_ExchangeItem::GetExchangeItemSequence() const { return As<const Z_ExchangeItemSequence>(this); }
const Z_ExchangeValue *Z_ExchangeItem::GetExchangeValue() const { return As<const Z_ExchangeValue>(this); }

bool Z_ExchangeValue::IsNull() const {
    return std::visit([](const auto &value) { return value.IsNull(); }, content_);
}

// WriteItem writes this text and Parse reads it back, so the two must agree on the form of each
// kind: Base64 for a blob, "1.5000" for a currency of 1.5, and for a double the fewest digits that
// give the same number again.
QString Z_ExchangeValue::GetStringValue() const {
    return std::visit(
        []<class T>(const T &value) -> QString {
            using Plain = typename T::Plain;
            if (value.IsNull()) return {};
            if constexpr (std::same_as<Plain, QString>) return value.Get();
            else if constexpr (std::same_as<Plain, QByteArray>) return QString::fromLatin1(value.Get().toBase64());
            else if constexpr (std::same_as<Plain, Z_ID>) return value.Get().ToString();
            else if constexpr (std::same_as<Plain, bool>) return value.Get() ? u"true"_s : u"false"_s;
            else if constexpr (std::same_as<Plain, double>)
                return QString::number(value.Get(), 'f', QLocale::FloatingPointShortest);
            else if constexpr (std::same_as<Plain, Z_Currency>) return QString::number(value.Get().ToDouble(), 'f', 4);
            else return QString::number(value.Get());
        },
        content_);
}

double Z_ExchangeValue::GetDoubleValue() const {
    return std::visit(
        []<class T>(const T &value) -> double {
            using Plain = typename T::Plain;
            if constexpr (std::same_as<Plain, QString>) {
                double number = 0.0;
                GetFloat(value.Get(), number);
                return number;
            } else if constexpr (std::same_as<Plain, QByteArray>) return 0.0;
            else if constexpr (std::same_as<Plain, Z_ID>) return double(value.Get().ToInt64());
            else if constexpr (std::same_as<Plain, Z_Currency>) return value.Get().ToDouble();
            else return double(value.Get());
        },
        content_);
}

// An id skips the way through a double, which is exact only up to 2^53: 9007199254740993 would
// come back as 9007199254740992.
qint64 Z_ExchangeValue::GetWhole() const {
    if (const auto *id = std::get_if<X_Id>(&content_)) return id->Get().ToInt64();
    if (const auto *text = std::get_if<X_String>(&content_)) {
        if (EqualNoCase(text->Get(), u"true")) return 1;
        bool whole = false;
        const qint64 number = text->Get().toLongLong(&whole);
        if (whole) return number;
    }
    // The fraction is cut off towards zero: 12.7 gives 12.
    return ToWhole(GetDoubleValue());
}

X_Blob Z_ExchangeValue::GetBlobValue() const {
    const auto *blob = std::get_if<X_Blob>(&content_);
    return blob ? *blob : X_Blob{};
}

// CreateCopy is virtual, so each item is copied as the kind it is. The order stays, which keeps
// the keys of a copied keyed list on their records.
Z_ExchangeItemSequence::Z_ExchangeItemSequence(const Z_ExchangeItemSequence &other) : Z_ExchangeItem{other} {
    items_.reserve(other.items_.size());
    for (const auto &item : other.items_) items_.push_back(item->CreateCopy());
}

Z_ExchangeItemClass &Z_ExchangeItemSequence::AddRecord(const QString &name) {
    return AddItem(std::make_unique<Z_ExchangeItemClass>(name));
}

const Z_ExchangeItemClass *Z_ExchangeItemSequence::GetItemClassByIdx(int index) const {
    return As<const Z_ExchangeItemClass>(GetItemByIdx(index));
}

Z_ExchangeItemClass &Z_ExchangeStringKeySequence::AddItem(const QString &key, std::unique_ptr<Z_ExchangeItemClass> record) {
    // The place is behind all equal keys, so these keep their order of entry: a new b among a, b,
    // c goes to place 2. Key and record must go in at the same place, because they belong together
    // by their index alone.
    const auto place = less_ ? std::upper_bound(keys_.cbegin(), keys_.cend(), key, less_) - keys_.cbegin() : keys_.size();
    keys_.insert(place, key);
    return static_cast<Z_ExchangeItemClass &>(**items_.insert(items_.begin() + place, std::move(record)));
}

Z_ExchangeItemClass &Z_ExchangeStringKeySequence::AddRecord(const QString &key, const QString &name) {
    return AddItem(key, std::make_unique<Z_ExchangeItemClass>(name));
}

Z_ExchangeItemClass::Child::Child(const Child &other) {
    if (const auto *const value = std::get_if<Z_ExchangeValue>(&other.item_)) item_.emplace<Z_ExchangeValue>(*value);
    else item_ = std::get<0>(other.item_)->CreateCopy();
}

const Z_ExchangeItem *Z_ExchangeItemClass::GetItem(QStringView name) const {
    const auto items = GetItems();
    const auto found = std::ranges::find_if(items, [&](const auto *item) { return item->GetName() == name; });
    return found == items.end() ? nullptr : *found;
}

// Passes over records and lists of that name, so it can find a value where GetItem gives a record.
const Z_ExchangeValue *Z_ExchangeItemClass::GetItemValue(QStringView name) const {
    for (const auto *const item : GetItems())
        if (item->GetName() == name)
            if (const auto *value = item->GetExchangeValue()) return value;
    return nullptr;
}

// Only the first value counts: when it is null, a later one of the same name is not looked at.
const Z_ExchangeValue *Z_ExchangeItemClass::GetItemValueNotNull(QStringView name) const {
    const Z_ExchangeValue *value = GetItemValue(name);
    return value && !value->IsNull() ? value : nullptr;
}

const Z_ExchangeItemClass *Z_ExchangeItemClass::GetRecord(QStringView name) const {
    return As<const Z_ExchangeItemClass>(GetItem(name));
}

// Entries of the list that are no records are left out, so a place in the answer need not be the
// index in the list. The pointers stay the list's own.
std::vector<const Z_ExchangeItemClass *> Z_ExchangeItemClass::GetRecords(QStringView name) const {
    std::vector<const Z_ExchangeItemClass *> records;
    const auto *const list = As<const Z_ExchangeItemSequence>(GetItem(name));
    for (int i = 0; list && i < list->GetCount(); ++i)
        if (const auto *const record = list->GetItemClassByIdx(i)) records.push_back(record);
    return records;
}
