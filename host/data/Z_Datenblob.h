// Objects without a table of their own: they live in typed lists inside a table object and are stored
// together in its blob column. An element says once, in its list of fields, what it consists of.
//
//     class Z_BedienArtikel : public SubObject<Z_BedienArtikel> {
//     public:
//         MEMBER(int, nummer, Nummer)
//         MEMBER(QString, artikelnummer, ArtNr)
//
//         static constexpr ArchiveSource source{"Sarvelin\\ZSarvell_Bedienung", 89, 171};
//         static auto Fields(auto &o) { return std::tie(o.nummer, o.artikelnummer); }
//     };
//     using Z_BedienArtikelListe = SubObjectListe<Z_BedienArtikel>;
#pragma once

#include "TableObject.h"

// Where version errors of an element and of its list point to.
struct ArchiveSource {
    const char *path;
    int elementLine, listLine = 0;
};

namespace Archived {

inline constexpr int version = 1;

template <class T> int SizeOf(const T &value) {
    if constexpr (requires { value.ArchiveSize(); }) return value.ArchiveSize();
    else return Z_Archive::ArchiveSize(value);
}
template <class T> void Store(Z_Archive &archive, const T &value) {
    if constexpr (requires { value.StoreToArchive(archive); }) value.StoreToArchive(archive);
    else archive.Store(value);
}
template <class T> void Load(Z_Archive &archive, T &value) {
    if constexpr (requires { value.LoadFromArchive(archive); }) value.LoadFromArchive(archive);
    else archive.Load(value);
}

// A wrong version is reported, and reading goes on with this one's layout.
template <class T> void LoadVersion(Z_Archive &archive, int line, const char *suffix = "") {
    const int found = archive.LoadUByte();
    if (found != version && !archive.HasFailed())
        Z_Archive::VersionError(ClassNameOf<T>() + QString::fromLatin1(suffix), QString::fromLatin1(T::source.path), line, found,
                                version, version);
}

} // namespace Archived

template <class T> class SubObject : public IObject {
public:
    int ArchiveSize() const {
        return std::apply([](const auto &...field) { return (1 + ... + Archived::SizeOf(field)); }, T::Fields(Self()));
    }
    void StoreToArchive(Z_Archive &archive) const {
        archive.StoreUByte(Archived::version);
        std::apply([&](const auto &...field) { (Archived::Store(archive, field), ...); }, T::Fields(Self()));
    }
    void LoadFromArchive(Z_Archive &archive) {
        Archived::LoadVersion<T>(archive, T::source.elementLine);
        std::apply([&](auto &...field) { (Archived::Load(archive, field), ...); }, T::Fields(Self()));
        if constexpr (requires { Self().AfterLoad(); }) Self().AfterLoad();
    }

    friend bool operator==(const SubObject &a, const SubObject &b) { return T::Fields(a.Self()) == T::Fields(b.Self()); }

private:
    const T &Self() const { return static_cast<const T &>(*this); }
    T &Self() { return static_cast<T &>(*this); }
};

template <class T> class SubObjectListe : public Z_PtrArray<T> {
public:
    int ArchiveSize() const {
        int size = 5;
        for (const T &element : *this) size += element.ArchiveSize();
        return size;
    }
    void StoreToArchive(Z_Archive &archive) const {
        archive.StoreUByte(Archived::version);
        archive.StoreInt32(this->Anzahl());
        for (const T &element : *this) element.StoreToArchive(archive);
    }
    void LoadFromArchive(Z_Archive &archive) {
        this->RemoveAll();
        Archived::LoadVersion<T>(archive, T::source.listLine, "Liste");
        static const int smallestElement = T{}.ArchiveSize();
        int left = archive.LoadCount(smallestElement);
        for (this->Reserve(left); left > 0 && !archive.HasFailed(); --left) this->AddNew()->LoadFromArchive(archive);
    }

    friend bool operator==(const SubObjectListe &a, const SubObjectListe &b) {
        return std::ranges::equal(a, b);
    }
};

// The blob column of an owner. The bytes are unpacked on first use, so that lists of systems cost no more than
// their rows, and what nobody has touched is stored as it was. Bytes that cannot be read whole stay as they
// are, and the owner can't be stored over them.
template <class... Parts> class Z_Datenblob {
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

    X_Blob ToXBlob() const {
        if (!packed_.IsNull()) return packed_;
        Z_Archive archive{std::apply([](const auto &...part) { return (4 + ... + part.ArchiveSize()); }, parts_)};
        archive.StoreInt32(formatVersion);
        std::apply([&](const auto &...part) { (part.StoreToArchive(archive), ...); }, parts_);
        return archive;
    }
    void FromXBlob(const X_Blob &blob) {
        parts_ = {};
        packed_ = blob;
        damaged_ = false;
    }
    bool IsIntact() const { return !damaged_; }

private:
    static constexpr int formatVersion = 1;

    void Unpack() const {
        if (packed_.IsNull() || damaged_) return;
        if (const auto archive = packed_.ToZArchiveSC()) {
            archive->LoadInt32();
            std::apply([&](auto &...part) { (part.LoadFromArchive(*archive), ...); }, parts_);
            damaged_ = archive->HasFailed();
        }
        if (!damaged_) return packed_.Reset();
        parts_ = {};
        ZGetActiveErrorHandler().AddError(u"The stored sub-objects are damaged and can't be read."_s);
    }

    mutable std::tuple<Parts...> parts_;
    mutable X_Blob packed_;
    mutable bool damaged_ = false;
};

// The accessors of one part of the member "datenblob".
#define PART(index, Name)                                      \
    auto &Get##Name() { return datenblob.template Get<index>(); } \
    const auto &Get##Name() const { return datenblob.template Get<index>(); }
