// The element of a list that a dialog edits. A new element and the copy of a listed one stay outside the list until
// they are accepted, so that a cancelled dialog has nothing to undo. Sub-objects are found by their number, which is
// unique while the list is open, and records by their id.
#pragma once

#include "base/Z_PtrArray.h"

#include <algorithm>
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

    // Starts with a list; null closes it. Old data hold repeated numbers: the first element keeps its own, the others
    // get the numbers behind the highest.
    void Open(List *list) {
        list_ = list;
        Discard();
        if constexpr (std::same_as<Key, int>) {
            if (!list) return;
            int next = GetNextNr();
            std::set<int> used;
            for (Element &element : *list)
                if (!used.insert(element.nummer).second) element.nummer = next++;
        }
    }
    List *GetListe() const { return list_; }

    // Null when nothing is being edited.
    Element *GetCurrent() const { return current_.get(); }
    bool IsNew() const { return current_ && !Find(KeyOf(*current_)); }

    Element *Create() {
        current_ = std::make_unique<Element>();
        current_->nummer = GetNextNr();
        return current_.get();
    }
    Element *Select(Key key) {
        const Element *const listed = Find(key);
        current_ = listed ? std::make_unique<Element>(*listed) : nullptr;
        return current_.get();
    }
    // Writes the edited element into the list: over the one that it is a copy of, else at the end.
    bool Accept() {
        if (!list_ || !current_) return false;
        if (Element *const listed = Find(KeyOf(*current_))) *listed = std::move(*current_);
        else list_->AddTail(std::move(current_));
        current_.reset();
        return true;
    }
    void Discard() { current_.reset(); }

    Element *Find(Key key) const {
        if (list_)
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
        if (list_)
            for (Element &element : *list_) element.nummer = nummer++;
    }
    int GetNextNr() const {
        int highest = -1;
        if (list_)
            for (const Element &element : *list_) highest = std::max(highest, element.nummer);
        return highest + 1;
    }

    // No other element has this value, for example the short name that is being edited.
    template <class Value> bool IsUnique(Value Element::*member, const std::type_identity_t<Value> &value) const {
        return !list_ || std::ranges::none_of(*list_, [&](const Element &element) {
            return element.*member == value && !(current_ && KeyOf(element) == KeyOf(*current_));
        });
    }
    bool IsKurzbezUnique(const QString &kurzbez) const { return IsUnique(&Element::kurzbez, kurzbez); }

private:
    List *list_ = nullptr;
    std::unique_ptr<Element> current_;
};
