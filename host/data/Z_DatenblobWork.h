// The bodies of Z_Datenblob and the archive form of sub-objects, for the source file that instantiates a module's
// table classes: template class Z_Datenblob<Z_KastenListe>;
//
// The blob is an Int32 1 and its parts. A list is a version byte, the number of its elements and these; an element is a
// version byte and its fields.
#pragma once

#include "host/data/TableObjectWork.h"
#include "host/data/Z_Datenblob.h"

#include <cmath>

namespace Archived {

inline constexpr int version = 1;

template <class T> concept Element = std::derived_from<T, IObject>;
template <class T> concept List = requires(const T &value) { value.pElement(0); };
template <class T> concept Array = requires { std::tuple_size<T>::value; };
// A struct that is stored as its fields, without a version of its own.
template <class T> concept Plain = !Element<T> && requires(T & value) { T::Fields(value); };

template <class T> int SizeOf(const T &value) {
    if constexpr (List<T>) {
        int size = 5;
        for (const auto &element : value) size += SizeOf(element);
        return size;
    } else if constexpr (Element<T> || Plain<T>) {
        return std::apply([](const auto &...field) { return (int{Element<T>} + ... + SizeOf(field)); }, T::Fields(value));
    } else if constexpr (Array<T>) {
        return std::apply([](const auto &...element) { return (SizeOf(element) + ...); }, value);
    } else if constexpr (requires { value.ArchiveSize(); }) {
        return value.ArchiveSize();
    } else {
        return Z_Archive::ArchiveSize(value);
    }
}

template <class T> void Store(Z_Archive &archive, const T &value) {
    if constexpr (List<T>) {
        archive.StoreUByte(version);
        archive.StoreInt32(value.Anzahl());
        for (const auto &element : value) Store(archive, element);
    } else if constexpr (Element<T> || Plain<T>) {
        if constexpr (Element<T>) archive.StoreUByte(version);
        std::apply([&](const auto &...field) { (Store(archive, field), ...); }, T::Fields(value));
    } else if constexpr (Array<T>) {
        for (const auto &element : value) Store(archive, element);
    } else if constexpr (requires { value.StoreToArchive(archive); }) {
        value.StoreToArchive(archive);
    } else {
        archive.Store(value);
    }
}

// A wrong version is reported, and reading goes on with this one's layout.
template <class T> void LoadVersion(Z_Archive &archive, int line, const char *suffix = "") {
    const int found = archive.LoadUByte();
    if (found != version && !archive.HasFailed())
        Z_Archive::VersionError(ClassNameOf<T>() + QString::fromLatin1(suffix), QString::fromLatin1(T::source.path), line, found,
                                version, version);
}

// Nobody stores one that is infinite or none at all.
bool IsNumber(const auto &) { return true; }
inline bool IsNumber(double value) { return std::isfinite(value); }

template <class T> void Load(Z_Archive &archive, T &value) {
    if constexpr (List<T>) {
        using E = typename T::Element;
        value.RemoveAll();
        LoadVersion<E>(archive, E::source.listLine, "Liste");
        for (int left = archive.LoadCount(); left > 0 && !archive.HasFailed(); --left) Load(archive, *value.AddNew());
    } else if constexpr (Element<T> || Plain<T>) {
        if constexpr (Element<T>) LoadVersion<T>(archive, T::source.elementLine);
        std::apply([&](auto &...field) { (Load(archive, field), ...); }, T::Fields(value));
        if constexpr (requires { value.AfterLoad(); }) value.AfterLoad();
        if (!std::apply([](const auto &...field) { return (IsNumber(field) && ...); }, T::Fields(value))) archive.Fail();
    } else if constexpr (Array<T>) {
        for (auto &element : value) Load(archive, element);
    } else if constexpr (requires { value.LoadFromArchive(archive); }) {
        value.LoadFromArchive(archive);
    } else {
        archive.Load(value);
    }
}

} // namespace Archived

template <class... Parts> X_Blob Z_Datenblob<Parts...>::ToXBlob() const {
    if (IsPacked()) return GetPacked();
    Z_Archive archive{std::apply([](const auto &...part) { return (4 + ... + Archived::SizeOf(part)); }, parts_)};
    archive.StoreInt32(Archived::version);
    std::apply([&](const auto &...part) { (Archived::Store(archive, part), ...); }, parts_);
    return archive;
}

template <class... Parts> void Z_Datenblob<Parts...>::FromXBlob(const X_Blob &blob) {
    parts_ = {};
    Pack(blob);
}

template <class... Parts> void Z_Datenblob<Parts...>::Unpack() const {
    Z_PackedBlob::Unpack([this](Z_Archive &archive) {
        archive.LoadInt32();
        std::apply([&](auto &...part) { (Archived::Load(archive, part), ...); }, parts_);
    });
}
