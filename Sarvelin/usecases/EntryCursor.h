// The element of a list that a dialog edits. A new element and the copy of a listed one stay outside the list until
// they are accepted, so that a cancelled dialog has nothing to undo. Sub-objects are found by their number, which is
// unique while the list is open, and records by their id.
//
//     EntryCursor<Z_KastenListe> kaesten;
//     EntryCursor<Z_KastenProfilListe> profile{kaesten, &Z_Kasten::kastenprofilliste};   // of the edited box
#pragma once

#include "host/base/Z_LStringW.h"
#include "host/base/Z_PtrArray.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <set>

// What an element is found by.
template <class Element> auto KeyOf(const Element &element) {
    if constexpr (requires { element.nummer; }) return element.nummer;
    else return element.GetZid();
}

template <class List> class EntryCursor {
public:
    using Element = std::remove_reference_t<decltype(*std::declval<List &>().pElement(0))>;
    using Key = decltype(KeyOf(std::declval<const Element &>()));

    EntryCursor() = default;
    // Works on a list inside the element that another cursor edits. It is open as long as that element is.
    template <class Outer> EntryCursor(EntryCursor<Outer> &outer, List EntryCursor<Outer>::Element::*list) {
        outer.OnEdit([this, list](auto *element) { Open(element ? &(element->*list) : nullptr); });
    }
    EntryCursor(const EntryCursor &) = delete;

    // Starts with a list; null closes it. Old data hold repeated numbers: the first element keeps its own, the others
    // get the numbers behind the highest.
    void Open(List *list) {
        list_ = list ? list : &none_;
        Discard();
        if constexpr (std::same_as<Key, int>) {
            std::set<int> used;
            for (Element &element : *list_)
                if (!used.insert(element.nummer).second) used.insert(element.nummer = GetNextNr());
        }
    }
    // Empty while none is open.
    List *GetListe() const { return list_; }

    // Null when nothing is being edited.
    Element *GetCurrent() const { return current_.get(); }
    bool IsNew() const { return current_ && !Find(KeyOf(*current_)); }
    // Of what was edited last.
    Key GetLastKey() const { return lastKey_; }

    Element *Create() {
        auto element = std::make_unique<Element>();
        element->nummer = GetNextNr();
        if constexpr (requires { element->aktiv; }) element->aktiv = 1;
        if constexpr (requires { element->InitNew(); }) element->InitNew();
        return Edit(std::move(element));
    }
    // A new element like a listed one.
    Element *Duplicate(Key key) {
        const Element *const listed = Find(key);
        if (!listed) return Edit(nullptr);
        auto copy = std::make_unique<Element>(*listed);
        copy->nummer = GetNextNr();
        if constexpr (requires { copy->bekannt; }) copy->bekannt = {};
        return Edit(std::move(copy));
    }
    Element *Select(Key key) {
        const Element *const listed = Find(key);
        return Edit(listed ? std::make_unique<Element>(*listed) : nullptr);
    }
    // Writes the edited element into the list: over the one that it is a copy of, else at the end.
    bool Accept() {
        if (list_ == &none_ || !current_) return false;
        if (Element *const listed = Find(KeyOf(*current_))) {
            if (replaced_) replaced_(*listed, *current_);
            *listed = std::move(*current_);
        } else {
            list_->AddTail(std::move(current_));
        }
        Discard();
        return true;
    }
    void Discard() { Edit(nullptr); }

    Element *Find(Key key) const {
        for (Element &element : *list_)
            if (KeyOf(element) == key) return &element;
        return nullptr;
    }
    bool Delete(Key key) {
        if (!Find(key)) return false;
        list_->RemoveIf([&](const Element &element) { return KeyOf(element) == key; });
        Discard();
        return true;
    }
    // 0, 1, 2 ... in the order of the list.
    void Renumber() {
        int nummer = 0;
        for (Element &element : *list_) element.nummer = nummer++;
    }
    // Behind the highest; when that is the last of all, the lowest that is free.
    int GetNextNr() const {
        int next = 0;
        for (const Element &element : *list_) {
            if (element.nummer == std::numeric_limits<int>::max()) return GetFreeNr();
            next = std::max(next, element.nummer + 1);
        }
        return next;
    }

    // No other element has this value, for example the short name that is being edited.
    template <class Value> bool IsUnique(Value Element::*member, const std::type_identity_t<Value> &value) const {
        return std::ranges::none_of(*list_, [&](const Element &element) {
            return element.*member == value && !(current_ && KeyOf(element) == KeyOf(*current_));
        });
    }
    bool IsKurzbezUnique(const QString &kurzbez) const { return IsUnique(&Element::kurzbez, kurzbez); }

    // Calls with each element that is being edited from now on, and with null when there is none any more.
    void OnEdit(std::function<void(Element *)> listener) { listeners_.push_back(std::move(listener)); }

    // Calls with each listed element that gives way to its edited copy, and with that copy.
    void OnReplaced(std::function<void(const Element &before, const Element &after)> listener) {
        replaced_ = std::move(listener);
    }

private:
    int GetFreeNr() const {
        int free = 0;
        while (Find(free)) ++free;
        return free;
    }
    Element *Edit(std::unique_ptr<Element> element) {
        current_ = std::move(element);
        if (current_) lastKey_ = KeyOf(*current_);
        for (const auto &listener : listeners_) listener(current_.get());
        return current_.get();
    }

    List none_;
    List *list_ = &none_;
    std::unique_ptr<Element> current_;
    Key lastKey_{};
    std::vector<std::function<void(Element *)>> listeners_;
    std::function<void(const Element &, const Element &)> replaced_;
};
