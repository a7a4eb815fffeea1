// Classes that say once what they consist of: one line declares a member, its reader and writer and its place in the
// list that rows, exchange records and archives are made from. The order is that of the lines.
#pragma once

#include "host/base/X_Value.h"

#include <tuple>
#include <utility>

// The plain value of a member, whether it can be empty or not.
template <class T> const T &Plain(const T &member) { return member; }
template <class T> const T &Plain(const X_Value<T> &member) { return member.Get(); }

// A member with the reader and the writer of its plain value.
#define MEMBER(Type, member, Name)                          \
    Type member{};                                          \
    const auto &Get##Name() const { return Plain(member); } \
    void Set##Name(const std::remove_cvref_t<decltype(Plain(std::declval<Type>()))> &value) { member = value; }

// A place in a class's source. One that lies behind fits where an earlier one is asked for, the nearest best.
inline constexpr int lastLine = 500;
template <int line> struct SourceLine : SourceLine<line - 1> {};
template <> struct SourceLine<0> {};

template <int line, class Content> struct MemberEntry {
    static constexpr int place = line;
    Content content;
};

// Enters something into the list of the class under the place where it stands.
#define ENTRY(...)                                                        \
    static constexpr auto EntryAt(SourceLine<__LINE__>) {                 \
        static_assert(__LINE__ <= lastLine);                              \
        return MemberEntry<__LINE__, decltype(__VA_ARGS__)>{__VA_ARGS__}; \
    }

// All entries of a class, in their order: found from the last place to the first, then joined in one step.
template <class T, int before = lastLine, int... places> constexpr auto EntriesOf() {
    if constexpr (requires { T::EntryAt(SourceLine<before>{}); }) {
        constexpr int place = decltype(T::EntryAt(SourceLine<before>{}))::place;
        return EntriesOf<T, place - 1, place, places...>();
    } else {
        // A list that several classes share is taken apart.
        return std::tuple_cat(std::tuple{T::EntryAt(SourceLine<places>{}).content}...);
    }
}
