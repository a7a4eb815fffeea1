// The work of a table class: it says once, in its list of columns, what it consists of; definition, row, copy,
// emptying, exchange record and comparison walk that list.
//
//     class Z_Farbe : public TableObject<Z_Farbe> {
//     public:
//         MEMBER(X_Id, hersteller, Hersteller)
//         MEMBER(X_String, kurzbez, Kurzbez)
//         X_Blob datenblob;
//
//         static constexpr Table table{"ROLL_FARBE", "FA_"};
//         static constexpr std::tuple columns{
//             Column{"HERSTELLER", "hersteller_id", &Z_Farbe::hersteller},
//             Column{"KURZBEZEICHNUNG", "kurzbez", &Z_Farbe::kurzbez, 20},
//             Column{"DATENBLOB", "datenblob", &Z_Farbe::datenblob}};
//     };
#pragma once

#include "IStorable.h"
#include "base/Z_MultiLanguageText.h"
#include "base/Z_PtrArray.h"

#include <tuple>

// The plain value of a member, whether it can be empty or not.
template <class T> const T &Plain(const T &member) { return member; }
template <class T> const T &Plain(const X_Value<T> &member) { return member.Get(); }

// A member with the reader and the writer of its plain value.
#define MEMBER(Type, member, Name)                        \
    Type member{};                                        \
    const auto &Get##Name() const { return Plain(member); } \
    void Set##Name(const std::remove_cvref_t<decltype(Plain(std::declval<Type>()))> &value) { member = value; }

struct Table {
    const char *name, *prefix;
    int versionNumber = 1;
};

template <class T, class Member> struct Column {
    const char *name, *key;
    Member T::*member;
    int width = 0;
};
template <class T, class Member> Column(const char *, const char *, Member T::*, int = 0) -> Column<T, Member>;

// Print texts and sub-objects bring their own form as bytes.
template <class Member> concept PackedMember = requires(Member member, X_Blob blob) { member.FromXBlob(blob); };

// Print text of the table classes and sub-objects that have one.
struct WithDrucktext {
    Z_MultiLanguageText drucktext;
    const Z_MultiLanguageText &GetDrucktext() const { return drucktext; }
    Z_MultiLanguageText &GetDrucktext() { return drucktext; }
};

template <class T> class TableObject : public IStorable {
public:
    static const Z_DataContainerDef &GetStaticDataContainerDef() {
        static const Z_DataContainerDef def = CreateDataContainerDef();
        return def;
    }
    const Z_DataContainerDef &GetDataContainerDef() const override { return GetStaticDataContainerDef(); }

    QString GetName() const override {
        if constexpr (requires { &T::kurzbez; }) return Self().kurzbez.Get();
        else return {};
    }

    void SetEmpty() override {
        ForEachColumn([this](const auto &column, size_t) { Self().*column.member = {}; });
    }

    void ToDataContainer(Z_DataContainer &row) const override {
        auto &values = row.GetValues();
        values[0] = Pack(zid_);
        values[1] = Pack(modDate_);
        values[2] = Pack(modUser_);
        ForEachColumn([&](const auto &column, size_t index) { values[index] = Pack(Self().*column.member); });
    }

    void FromDataContainer(const Z_DataContainer &row) override {
        if (!IsOwnTable(row)) return;
        const auto &values = row.GetValues();
        Unpack(values[0], zid_);
        Unpack(values[1], modDate_);
        Unpack(values[2], modUser_);
        ForEachColumn([&](const auto &column, size_t index) { Unpack(values[index], Self().*column.member); });
    }

    bool ToExchangeItem(Z_ExchangeItem *item) const override {
        auto *const record = item ? item->GetExchangeItemClass() : nullptr;
        if (!record) return false;
        record->AddVersionEntry(1);
        ForEachColumn([&]<class Owner, class Member>(const Column<Owner, Member> &column, size_t) {
            const QString key = QString::fromLatin1(column.key);
            if constexpr (PackedMember<Member>) record->Add(key, (Self().*column.member).ToXBlob());
            else record->Add(key, Self().*column.member);
        });
        return true;
    }

    bool FillFromExchangeItem(const Z_ExchangeItem *item) override {
        const auto *const record = item ? item->GetExchangeItemClass() : nullptr;
        if (!record) return false;
        ForEachColumn([&]<class Owner, class Member>(const Column<Owner, Member> &column, size_t) {
            const auto *const value = record->GetItemValueNotNull(QString::fromLatin1(column.key));
            if (value) Read(*value, Self().*column.member);
            else if constexpr (std::same_as<Member, Z_MultiLanguageText>) (Self().*column.member).SetEmpty();
        });
        return true;
    }

    bool IsIntact() const override {
        bool intact = true;
        ForEachColumn([&](const auto &column, size_t) {
            if constexpr (requires { (Self().*column.member).IsIntact(); }) intact = intact && (Self().*column.member).IsIntact();
        });
        return intact;
    }

    // The same record id and the same content; time and user of the last change do not count.
    friend bool operator==(const TableObject &a, const TableObject &b) {
        bool equal = a.zid_ == b.zid_;
        ForEachColumn([&](const auto &column, size_t) {
            equal = equal && Pack(a.Self().*column.member) == Pack(b.Self().*column.member);
        });
        return equal;
    }

private:
    const T &Self() const { return static_cast<const T &>(*this); }
    T &Self() { return static_cast<T &>(*this); }

    // Calls with each column and its place in the row.
    template <class Visitor> static void ForEachColumn(Visitor visitor) {
        size_t index = 3;
        std::apply([&](const auto &...column) { (visitor(column, index++), ...); }, T::columns);
    }

    static Z_DataContainerDef CreateDataContainerDef() {
        using Kind = Z_ColumnDef::Kind;
        const QString prefix = QString::fromLatin1(T::table.prefix);
        std::vector<Z_ColumnDef> columns{{prefix + u"ID"_s, Kind::Id, 0, false},
                                         {prefix + u"MODDATE"_s, Kind::DateTime, 0, false},
                                         {prefix + u"MODUSER"_s, Kind::Id, 0, false}};
        ForEachColumn([&]<class Owner, class Member>(const Column<Owner, Member> &column, size_t) {
            constexpr Kind kind = std::same_as<Member, X_Id>         ? Kind::Id
                                  : std::same_as<Member, X_Int32>    ? Kind::Int32
                                  : std::same_as<Member, X_Double>   ? Kind::Double
                                  : std::same_as<Member, X_String>   ? Kind::String
                                                                     : Kind::Blob;
            columns.push_back({prefix + QString::fromLatin1(column.name), kind, column.width});
        });
        return {QString::fromLatin1(T::table.name), T::table.versionNumber, std::move(columns)};
    }

    template <class Member> static Z_ColumnValue Pack(const Member &member) {
        if constexpr (PackedMember<Member>) {
            return Pack(member.ToXBlob());
        } else {
            if (member.IsNull()) return {};
            const auto &value = member.Get();
            if constexpr (std::same_as<Member, X_Id>) return value.ToInt64();
            else if constexpr (std::same_as<Member, X_Int32>) return qint64(value);
            else return value;
        }
    }

    template <class Member> static void Unpack(const Z_ColumnValue &value, Member &member) {
        if constexpr (PackedMember<Member>) {
            X_Blob blob;
            Unpack(value, blob);
            member.FromXBlob(blob);
        } else {
            using Plain = typename Member::Plain;
            const auto *const whole = std::get_if<qint64>(&value);
            if constexpr (std::same_as<Plain, Z_ID>) {
                if (whole) return void(member = Z_ID{*whole});
            } else if constexpr (std::same_as<Plain, int>) {
                if (whole) return void(member = int(*whole));
            } else if constexpr (std::same_as<Plain, double>) {
                if (whole) return void(member = double(*whole));
                if (const auto *number = std::get_if<double>(&value)) return void(member = *number);
            } else if (const auto *content = std::get_if<Plain>(&value)) {
                return void(member = *content);
            }
            member.Reset();
        }
    }

    template <class Member> static void Read(const Z_ExchangeValue &value, Member &member) {
        if constexpr (PackedMember<Member>) member.FromXBlob(value.GetBlobValue());
        else if constexpr (std::same_as<Member, X_Id>) member = value.GetZidValue();
        else if constexpr (std::same_as<Member, X_Int32>) member = value.GetInt32Value();
        else if constexpr (std::same_as<Member, X_Double>) member = value.GetDoubleValue();
        else if constexpr (std::same_as<Member, X_String>) member = value.GetStringValue();
        else member = value.GetBlobValue();
    }
};

// A loaded list of one table's objects, which it owns and which never move.
template <class T> class StorableListe : public IStorableSequenz, public Z_PtrArray<T> {
public:
    IStorable &AppendNew() override { return *this->AddNew(); }

    int GetAnzahl() const { return this->Anzahl(); }
    T *GetAt(int index) { return this->pElement(index); }
    const T *GetAt(int index) const { return this->pElement(index); }

    T *FindByZid(Z_ID zid) {
        return Find([&](const T &object) { return object.GetZid() == zid; });
    }
    T *FindByKurzbez(const QString &kurzbez) {
        return Find([&](const T &object) { return object.GetKurzbez() == kurzbez; });
    }
    T *FindByHerstellerKurzbez(Z_ID hersteller, const QString &kurzbez) {
        return Find([&](const T &object) { return object.GetHersteller() == hersteller && object.GetKurzbez() == kurzbez; });
    }

    // The first element that the condition holds for, or null.
    template <class Condition> T *Find(Condition condition) {
        for (T &object : *this)
            if (condition(object)) return &object;
        return nullptr;
    }
};
