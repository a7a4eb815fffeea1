// Named records of typed values and lists: requests between modules, their answers and exchange files.
#pragma once

#include "host/base/X_Value.h"
#include "host/base/Z_LStringW.h"

#include <functional>
#include <memory>
#include <ranges>
#include <utility>
#include <variant>
#include <vector>

class Z_ExchangeItemClass;
class Z_ExchangeItemSequence;
class Z_ExchangeValue;

class Z_ExchangeItem {
public:
    explicit Z_ExchangeItem(QString name) : name_{std::move(name)} {}
    Z_ExchangeItem(const Z_ExchangeItem &) = default;
    Z_ExchangeItem(Z_ExchangeItem &&) noexcept = default;
    virtual ~Z_ExchangeItem() = default;

    const QString &GetName() const { return name_; }
    virtual std::unique_ptr<Z_ExchangeItem> CreateCopy() const = 0;

    // The item as one kind, or null.
    Z_ExchangeItemClass *GetExchangeItemClass();
    const Z_ExchangeItemClass *GetExchangeItemClass() const;
    const Z_ExchangeItemSequence *GetExchangeItemSequence() const;
    const Z_ExchangeValue *GetExchangeValue() const;

private:
    QString name_;
};

class Z_ExchangeValue final : public Z_ExchangeItem {
public:
    using Content = std::variant<X_String, X_Int32, X_Double, X_Bool, X_Id, X_Blob, X_Int16, X_Currency>;

    // Null until it is set; "" and 0 are values.
    explicit Z_ExchangeValue(QString name) : Z_ExchangeItem{std::move(name)} {}
    template <class T>
    Z_ExchangeValue(QString name, T &&value) : Z_ExchangeItem{std::move(name)}, content_{ToContent(std::forward<T>(value))} {}

    std::unique_ptr<Z_ExchangeItem> CreateCopy() const override { return std::make_unique<Z_ExchangeValue>(*this); }

    bool IsNull() const;
    const Content &GetContent() const { return content_; }

    // Reading as another type converts where that makes sense, else gives the empty value.
    QString GetStringValue() const;
    double GetDoubleValue() const;
    int GetInt32Value() const { return GetWholeAs<int>(); }
    bool GetBoolValue() const { return GetWhole() != 0; }
    Z_ID GetZidValue() const { return Z_ID{GetWhole()}; }
    Z_Currency GetCurrencyValue() const { return Z_Currency{GetDoubleValue()}; }
    X_Blob GetBlobValue() const;

    template <class T> T Get() const {
        if constexpr (std::same_as<T, QString>) return GetStringValue();
        else if constexpr (std::same_as<T, double>) return GetDoubleValue();
        else if constexpr (std::same_as<T, bool>) return GetBoolValue();
        else if constexpr (std::same_as<T, Z_ID>) return GetZidValue();
        else if constexpr (std::same_as<T, Z_Currency>) return GetCurrencyValue();
        else if constexpr (std::same_as<T, QByteArray>) return GetBlobValue().Get();
        else return GetWholeAs<T>();
    }

private:
    template <class T> static auto ToContent(T &&value) {
        using Plain = std::remove_cvref_t<T>;
        if constexpr (std::same_as<Plain, Content>) return std::forward<T>(value);
        else if constexpr (std::same_as<Plain, QByteArray>) return X_Blob{std::forward<T>(value)};
        else if constexpr (std::convertible_to<T, QString>) return X_String{QString{std::forward<T>(value)}};
        else if constexpr (std::is_enum_v<Plain>) return X_Int32{int(value)};
        else if constexpr (requires { typename Plain::Plain; }) return Plain{std::forward<T>(value)};
        else return X_Value<Plain>{std::forward<T>(value)};
    }

    qint64 GetWhole() const;
    template <std::integral T> T GetWholeAs() const {
        const qint64 whole = GetWhole();
        return std::in_range<T>(whole) ? T(whole) : T{};
    }

    Content content_;
};

class Z_ExchangeItemSequence : public Z_ExchangeItem {
public:
    using Z_ExchangeItem::Z_ExchangeItem;
    Z_ExchangeItemSequence(const Z_ExchangeItemSequence &other);

    std::unique_ptr<Z_ExchangeItem> CreateCopy() const override { return std::make_unique<Z_ExchangeItemSequence>(*this); }

    // Takes the item, which stays where it is in memory.
    template <class Item> Item &AddItem(std::unique_ptr<Item> item) {
        Item &added = *item;
        items_.push_back(std::move(item));
        return added;
    }
    Z_ExchangeItemClass &AddRecord(const QString &name);

    int GetCount() const { return int(items_.size()); }
    const Z_ExchangeItem *GetItemByIdx(int index) const {
        return index >= 0 && index < GetCount() ? items_[size_t(index)].get() : nullptr;
    }
    const Z_ExchangeItemClass *GetItemClassByIdx(int index) const;

protected:
    std::vector<std::unique_ptr<Z_ExchangeItem>> items_;
};

// Its records are filed under text keys; equal keys are all kept.
class Z_ExchangeStringKeySequence final : public Z_ExchangeItemSequence {
public:
    using Less = std::function<bool(const QString &, const QString &)>;

    // In the order of the keys; without a comparator in the order of entry.
    explicit Z_ExchangeStringKeySequence(QString name, Less less = {})
        : Z_ExchangeItemSequence{std::move(name)}, less_{std::move(less)} {}

    std::unique_ptr<Z_ExchangeItem> CreateCopy() const override { return std::make_unique<Z_ExchangeStringKeySequence>(*this); }

    Z_ExchangeItemClass &AddItem(const QString &key, std::unique_ptr<Z_ExchangeItemClass> record);
    Z_ExchangeItemClass &AddRecord(const QString &key, const QString &name);
    QString GetKeyByIdx(int index) const { return keys_.value(index); }

private:
    Less less_;
    QStringList keys_;
};

class Z_ExchangeItemClass final : public Z_ExchangeItem {
    // Values lie in the record itself: there are so many of them that memory for each would cost more than all the rest.
    class Child {
    public:
        template <class T> Child(const QString &name, T &&value) : item_{std::in_place_index<1>, name, std::forward<T>(value)} {}
        explicit Child(std::unique_ptr<Z_ExchangeItem> item) : item_{std::move(item)} {}
        Child(Child &&) noexcept = default;
        Child(const Child &other);

        const Z_ExchangeItem *Get() const {
            const auto *const value = std::get_if<Z_ExchangeValue>(&item_);
            return value ? value : std::get<0>(item_).get();
        }

    private:
        std::variant<std::unique_ptr<Z_ExchangeItem>, Z_ExchangeValue> item_;
    };

public:
    using Z_ExchangeItem::Z_ExchangeItem;

    std::unique_ptr<Z_ExchangeItem> CreateCopy() const override { return std::make_unique<Z_ExchangeItemClass>(*this); }

    // Takes the item, which stays where it is in memory. Several may have the same name.
    template <class Item> Item &AddItem(std::unique_ptr<Item> item) {
        Item &added = *item;
        items_.emplace_back(std::move(item));
        return added;
    }
    template <class T> void Add(const QString &name, T &&value) { items_.emplace_back(name, std::forward<T>(value)); }
    Z_ExchangeItemClass &AddRecord(const QString &name) { return AddItem(std::make_unique<Z_ExchangeItemClass>(name)); }
    Z_ExchangeItemSequence &AddList(const QString &name) { return AddItem(std::make_unique<Z_ExchangeItemSequence>(name)); }
    Z_ExchangeStringKeySequence &AddKeyedList(const QString &name, Z_ExchangeStringKeySequence::Less less = {}) {
        return AddItem(std::make_unique<Z_ExchangeStringKeySequence>(name, std::move(less)));
    }

    // Room for so many children more.
    void Reserve(size_t count) { items_.reserve(items_.size() + count); }

    // The version of the record, kept beside its children; 0 for none.
    void AddVersionEntry(int version) { version_ = version; }
    int GetVersionEntry() const { return version_; }

    // The first child of that name, or null.
    const Z_ExchangeItem *GetItem(QStringView name) const;
    // The first value of that name, which may be null itself; or null.
    const Z_ExchangeValue *GetItemValue(QStringView name) const;
    // The same, but null also for a null value.
    const Z_ExchangeValue *GetItemValueNotNull(QStringView name) const;
    // Writes that value into the target; without one the target stays as it was, and the answer is false.
    template <class T> bool Read(QStringView name, T &target) const {
        const Z_ExchangeValue *const value = GetItemValueNotNull(name);
        if (value) target = value->Get<T>();
        return value != nullptr;
    }
    // The record of that name, or null; the records of the list of that name, or none.
    const Z_ExchangeItemClass *GetRecord(QStringView name) const;
    std::vector<const Z_ExchangeItemClass *> GetRecords(QStringView name) const;
    // A pointer to each child, for looking at it until another one is added.
    auto GetItems() const { return std::views::transform(items_, &Child::Get); }

private:
    std::vector<Child> items_;
    int version_ = 0;
};
