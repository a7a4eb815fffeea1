// The element of a sub-object list that a dialog edits. A new element and the copy of a listed one stay outside
// the list until they are accepted, so that a cancelled dialog has nothing to undo. Elements are found by their
// number, which is unique while the list is open.
#pragma once

#include "base/Z_PtrArray.h"

#include <algorithm>
#include <set>

template <class List> class EntryCursor {
public:
    using Element = std::remove_reference_t<decltype(*std::declval<List &>().pElement(0))>;

    // Starts with a list; null closes it. Old data hold repeated numbers: the first element keeps its own, the others
    // get the numbers behind the highest.
    void Open(List *list) {
        list_ = list;
        Discard();
        if (!list) return;
        int next = GetNextNr();
        std::set<int> used;
        for (Element &element : *list)
            if (!used.insert(element.nummer).second) element.nummer = next++;
    }
    List *GetListe() const { return list_; }

    // Null when nothing is being edited.
    Element *GetCurrent() const { return current_.get(); }
    bool IsNew() const { return current_ && !Find(current_->nummer); }

    Element *Create() {
        current_ = std::make_unique<Element>();
        current_->nummer = GetNextNr();
        return current_.get();
    }
    Element *Select(int nummer) {
        const Element *const listed = Find(nummer);
        current_ = listed ? std::make_unique<Element>(*listed) : nullptr;
        return current_.get();
    }
    // Writes the edited element into the list: over the one with its number, else at the end.
    bool Accept() {
        if (!list_ || !current_) return false;
        if (Element *const listed = Find(current_->nummer)) *listed = std::move(*current_);
        else list_->AddTail(std::move(current_));
        current_.reset();
        return true;
    }
    void Discard() { current_.reset(); }

    Element *Find(int nummer) const {
        int index = 0;
        return list_ ? FindListElementByNr(*list_, nummer, index) : nullptr;
    }
    bool Delete(int nummer) {
        int index = -1;
        if (!list_ || !FindListElementByNr(*list_, nummer, index)) return false;
        list_->RemoveAt(index);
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

    // No other element has the short name.
    bool IsKurzbezUnique(const QString &kurzbez) const {
        return !list_ || std::ranges::none_of(*list_, [&](const Element &element) {
            return element.kurzbez == kurzbez && !(current_ && element.nummer == current_->nummer);
        });
    }

private:
    List *list_ = nullptr;
    std::unique_ptr<Element> current_;
};
