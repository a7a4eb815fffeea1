// Objects without a table of their own: they live in typed lists inside a table object and are stored
// together in its blob column.
//
//     class Z_BedienArtikel : public SubObject<Z_BedienArtikel> {
//     public:
//         static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Bedienung", 89, 171};
//
//         FIELD(int, nummer, Nummer)
//         FIELD(QString, artnr, ArtNr)
//     };
//     using Z_BedienArtikelListe = SubObjectListe<Z_BedienArtikel>;
//
// One more field makes all stored data unreadable: use a column of the owner, or first let reading go by the version.
#pragma once

#include "host/data/TableObject.h"

// Where version errors of an element and of its list point to.
struct ArchiveSource {
    const char *path;
    int elementLine, listLine = 0;
};

// A field that is declared elsewhere, and one with its member, reader and writer.
#define FIELD_OF(member) ENTRY(&Class::member)
#define FIELD(Type, member, Name) \
    MEMBER(Type, member, Name)    \
    FIELD_OF(member)

template <class T> class SubObject : public IObject {
public:
    using Class = T;

    // References to all fields, in the order of the archive.
    static auto Fields(auto &object) {
        return std::apply([&](auto... field) { return std::tie(object.*field...); }, EntriesOf<T>());
    }

    friend bool operator==(const SubObject &a, const SubObject &b) {
        return T::Fields(static_cast<const T &>(a)) == T::Fields(static_cast<const T &>(b));
    }
};

template <class T> class SubObjectListe : public Z_PtrArray<T> {
public:
    friend bool operator==(const SubObjectListe &a, const SubObjectListe &b) { return std::ranges::equal(a, b); }
};

// The blob column of an owner.
template <class... Parts> class Z_Datenblob : public Z_PackedBlob {
public:
    static constexpr size_t partCount = sizeof...(Parts);

    template <size_t index = 0> auto &Get() {
        Unpack();
        return std::get<index>(parts_);
    }
    template <size_t index = 0> const auto &Get() const {
        Unpack();
        return std::get<index>(parts_);
    }

    X_Blob ToXBlob() const;
    void FromXBlob(const X_Blob &blob);

private:
    void Unpack() const;

    mutable std::tuple<Parts...> parts_;
};

// The accessors of one part of the member "datenblob".
#define PART(index, Name)                                         \
    auto &Get##Name() { return datenblob.template Get<index>(); } \
    const auto &Get##Name() const { return datenblob.template Get<index>(); }
