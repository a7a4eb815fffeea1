// The bodies of TableObject, for the one source file that instantiates a module's table classes.
#pragma once

#include "host/base/Z_Resource.h"
#include "host/data/TableObject.h"

namespace TableObjectWork {

// Print texts and sub-objects bring their own form as bytes.
template <class Member> concept PackedMember = requires(Member member, X_Blob blob) { member.FromXBlob(blob); };

// A null member becomes the empty alternative. Print texts and sub-objects go through here twice:
// first as themselves, then as the X_Blob that they return. Z_ColumnValue holds whole numbers only
// as qint64, so ids and ints are widened to it.
template <class Member> Z_ColumnValue Pack(const Member &member) {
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

// Reverses Pack, but takes a few neighbouring types as well. Each match returns at once, so that
// only a value which fits nowhere gets to the end.
template <class Member> void Unpack(const Z_ColumnValue &value, Member &member) {
    if constexpr (PackedMember<Member>) {
        X_Blob blob;
        Unpack(value, blob);
        member.FromXBlob(blob);
        // A null column has index 0 and is no damage. A text or a number in a blob column is,
        // although the bytes of a text have been taken over above.
        if (value.index() != 0 && !std::holds_alternative<QByteArray>(value)) member.SetDamaged();
    } else {
        using Plain = typename Member::Plain;
        const auto *const whole = std::get_if<qint64>(&value);
        if constexpr (std::same_as<Plain, Z_ID>) {
            if (whole) return void(member = Z_ID{*whole});
        } else if constexpr (std::same_as<Plain, int>) {
            if (whole) return void(member = int(*whole));
        } else if constexpr (std::same_as<Plain, double>) {
            // A whole number in a column of doubles counts: 5 becomes 5.0.
            if (whole) return void(member = double(*whole));
            if (const auto *number = std::get_if<double>(&value)) return void(member = *number);
        } else if (const auto *content = std::get_if<Plain>(&value)) {
            return void(member = *content);
        }
        // Bytes that somebody has stored as a text must not get lost.
        if constexpr (std::same_as<Plain, QByteArray>)
            if (const auto *text = std::get_if<QString>(&value)) return void(member = text->toUtf8());
        // Null or a type that does not fit: the member must not keep what it held before the row
        // was loaded.
        member.Reset();
    }
}

// A value of another type is none: as this one it might be empty.
template <class Member> void Read(const Z_ExchangeItem &item, Member &member) {
    const auto *const value = item.GetExchangeValue();
    // A missing value and one of another type both end as a null pointer here, and so as the same
    // error.
    const auto *const content =
        value ? std::get_if<std::conditional_t<PackedMember<Member>, X_Blob, Member>>(&value->GetContent()) : nullptr;
    if (!content) throw Z_ReadError{EvaluateString(ZGetText("ZST_XML_WERT_UNLESBAR"), item.GetName())};
    if constexpr (PackedMember<Member>) {
        // Only here an empty value counts: an empty print text is one.
        if (!content->IsNull() || std::same_as<Member, Z_MultiLanguageText>) member.FromXBlob(*content);
    } else if (!content->IsNull()) {
        // A null leaves the member as it was.
        member = *content;
    }
}

} // namespace TableObjectWork

template <class T> template <class Visitor> void TableObject<T>::ForEachColumn(Visitor visitor) {
    static constexpr auto columns = EntriesOf<T>();
    // Places 0 to 2 belong to id, time and user. For Z_DBConfig that makes CFG_ID 0, CFG_MODDATE
    // 1, CFG_MODUSER 2, CFG_SCHLUESSEL 3 and CFG_WERT 4. The definition and the rows rely on this
    // same order.
    size_t index = 3;
    std::apply([&](const auto &...column) { (visitor(column, index++), ...); }, columns);
}

template <class T> const Z_DataContainerDef &TableObject<T>::GetStaticDataContainerDef() {
    // Made at the first call and kept until the program ends. Rows point to it, and Z_WorkSpace
    // compares its address to recognize a table, so there must be just one for each class.
    static const Z_DataContainerDef def = [] {
        using Kind = Z_ColumnDef::Kind;
        const QString prefix = QString::fromLatin1(T::table.prefix);
        std::vector<Z_ColumnDef> columns{{prefix + u"ID"_s, Kind::Id, 0, false},
                                         {prefix + u"MODDATE"_s, Kind::DateTime, 0, false},
                                         {prefix + u"MODUSER"_s, Kind::Id, 0, false}};
        ForEachColumn([&]<class Owner, class Member>(const Column<Owner, Member> &column, size_t) {
            // Whatever is none of the four plain types is stored as bytes, packed members
            // included.
            constexpr Kind kind = std::same_as<Member, X_Id>       ? Kind::Id
                                  : std::same_as<Member, X_Int32>  ? Kind::Int32
                                  : std::same_as<Member, X_Double> ? Kind::Double
                                  : std::same_as<Member, X_String> ? Kind::String
                                                                   : Kind::Blob;
            // Z_WorkSpace::Store refuses texts that are longer than this width.
            columns.push_back({prefix + QString::fromLatin1(column.name), kind, column.width});
        });
        return Z_DataContainerDef{QString::fromLatin1(T::table.name), T::table.versionNumber, std::move(columns)};
    }();
    return def;
}

template <class T> const Z_DataContainerDef &TableObject<T>::GetDataContainerDef() const { return GetStaticDataContainerDef(); }

template <class T> QString TableObject<T>::GetName() const {
    // Only tables with a member kurzbez have a name; for the others, such as Z_DBConfig, it is
    // empty.
    if constexpr (requires { &T::kurzbez; }) return Self().kurzbez.Get();
    else return {};
}

template <class T> void TableObject<T>::SetEmpty() {
    // Id, time and user stay, since they are not among the visited columns.
    ForEachColumn([this](const auto &column, size_t) { Self().*column.member = {}; });
}

template <class T> void TableObject<T>::ToDataContainer(Z_DataContainer &row) const {
    using namespace TableObjectWork;
    // The row must have been made from this class's definition: the places are not checked.
    auto &values = row.GetValues();
    values[0] = Pack(zid_);
    values[1] = Pack(modDate_);
    values[2] = Pack(modUser_);
    ForEachColumn([&](const auto &column, size_t index) { values[index] = Pack(Self().*column.member); });
}

template <class T> void TableObject<T>::FromDataContainer(const Z_DataContainer &row) {
    using namespace TableObjectWork;
    // A row of another table leaves the object unchanged.
    if (!IsOwnTable(row)) return;
    const auto &values = row.GetValues();
    Unpack(values[0], zid_);
    Unpack(values[1], modDate_);
    Unpack(values[2], modUser_);
    // GetName reads kurzbez as it stands at that moment, so this column has to come before the
    // members that are given a record.
    ForEachColumn([&](const auto &column, size_t index) {
        auto &member = Self().*column.member;
        Unpack(values[index], member);
        if constexpr (requires { member.SetRecord({}, {}); })
            member.SetRecord(GetStaticDataContainerDef().GetTableName(), GetName());
    });
}

template <class T> bool TableObject<T>::ToExchangeItem(Z_ExchangeItem *item) const {
    auto *const record = item ? item->GetExchangeItemClass() : nullptr;
    if (!record) return false;
    record->AddVersionEntry(1);
    // Id, time and user are not exported. The entries go by the column's key, not by its name in
    // the database.
    ForEachColumn([&]<class Owner, class Member>(const Column<Owner, Member> &column, size_t) {
        const QString key = QString::fromLatin1(column.key);
        if constexpr (TableObjectWork::PackedMember<Member>) record->Add(key, (Self().*column.member).ToXBlob());
        else record->Add(key, Self().*column.member);
    });
    return true;
}

template <class T> bool TableObject<T>::FillFromExchangeItem(const Z_ExchangeItem *item) {
    const auto *const record = item ? item->GetExchangeItemClass() : nullptr;
    if (!record) return false;
    // An entry that is missing leaves its member alone. When Read throws, the columns before it
    // have already been taken over.
    ForEachColumn([&]<class Owner, class Member>(const Column<Owner, Member> &column, size_t) {
        if (const auto *const value = record->GetItem(QString::fromLatin1(column.key)))
            TableObjectWork::Read(*value, Self().*column.member);
    });
    return true;
}

template <class T> bool TableObject<T>::IsIntact() const {
    bool intact = true;
    // Only members that can be damaged have IsIntact; the others count as intact.
    ForEachColumn([&](const auto &column, size_t) {
        if constexpr (requires { (Self().*column.member).IsIntact(); }) intact = intact && (Self().*column.member).IsIntact();
    });
    return intact;
}

template <class T> bool TableObject<T>::operator==(const TableObject &other) const {
    // Time and user of the last change are left out, so storing alone makes no difference.
    bool equal = zid_ == other.zid_;
    ForEachColumn([&](const auto &column, size_t) {
        using TableObjectWork::Pack;
        // Compared as they would be stored: two nulls are equal, while null and 0 differ. After
        // the first difference nothing more is packed.
        equal = equal && Pack(Self().*column.member) == Pack(other.Self().*column.member);
    });
    return equal;
}
