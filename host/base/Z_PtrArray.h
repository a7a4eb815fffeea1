// An owning list of objects whose places in memory never change while it grows: callers hold a pointer
// to one element as long as a dialog is open. Copying the list copies the elements.
#pragma once

#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

// Keeps each element in its own heap object behind a unique_ptr, so that growing and sorting move
// only the pointers. What AddTail, AddNew and pElement return stays valid until that element is
// removed or the list dies. Loops and predicates get the elements themselves, not the pointers.
// Indexes are checked, and one out of range gives null or does nothing.
template <class T> class Z_PtrArray {
    // Walks the elements themselves.
    template <class Place, class Value> class Iterator {
    public:
        using value_type = T;
        using difference_type = std::ptrdiff_t;

        Iterator() = default;
        explicit Iterator(Place place) : place_{place} {}
        Value &operator*() const { return **place_; }
        Iterator &operator++() { return ++place_, *this; }
        Iterator operator++(int) { return Iterator{place_++}; }
        bool operator==(const Iterator &) const = default;

    private:
        Place place_;
    };
    using Elements = std::vector<std::unique_ptr<T>>;

public:
    Z_PtrArray() = default;
    // Must be declared, since the copy constructor below suppresses the implicit one.
    Z_PtrArray(Z_PtrArray &&) noexcept = default;
    Z_PtrArray(const Z_PtrArray &other) requires std::copy_constructible<T> {
        elements_.reserve(other.elements_.size());
        for (const T &element : other) AddTail(std::make_unique<T>(element));
    }
    // Takes its argument by value and so serves copies and moves. A copy that throws does so
    // before the swap and leaves this list as it was; the old elements die with the parameter.
    Z_PtrArray &operator=(Z_PtrArray other) noexcept {
        elements_.swap(other.elements_);
        return *this;
    }

    using Element = T;

    // The element must not be null: loops, RemoveIf and Sort dereference it unchecked.
    T *AddTail(std::unique_ptr<T> element) { return elements_.emplace_back(std::move(element)).get(); }
    T *AddNew() { return AddTail(std::make_unique<T>()); }

    int Anzahl() const { return int(elements_.size()); }
    bool IsEmpty() const { return elements_.empty(); }
    void Reserve(int count) { elements_.reserve(size_t(count)); }

    // Null when there is none.
    T *pElement(int index) { return Has(index) ? elements_[size_t(index)].get() : nullptr; }
    const T *pElement(int index) const { return Has(index) ? elements_[size_t(index)].get() : nullptr; }

    // Destroys the element, and those behind it move down by one index; a loop that removes by
    // index should run backwards.
    void RemoveAt(int index) {
        if (Has(index)) elements_.erase(elements_.begin() + index);
    }
    void RemoveAll() { elements_.clear(); }
    // Gives the elements away.
    Elements TakeAll() { return std::exchange(elements_, {}); }
    template <class Predicate> void RemoveIf(Predicate predicate) {
        std::erase_if(elements_, [&](const auto &element) { return predicate(*element); });
    }

    template <class Less> void Sort(Less less) {
        std::ranges::stable_sort(elements_, [&](const auto &a, const auto &b) { return less(*a, *b); });
    }

    auto begin() { return Iterator<typename Elements::iterator, T>{elements_.begin()}; }
    auto end() { return Iterator<typename Elements::iterator, T>{elements_.end()}; }
    // A const unique_ptr still gives out a mutable element, so const T has to be named here.
    auto begin() const { return Iterator<typename Elements::const_iterator, const T>{elements_.begin()}; }
    auto end() const { return Iterator<typename Elements::const_iterator, const T>{elements_.end()}; }

private:
    bool Has(int index) const { return index >= 0 && index < Anzahl(); }

    Elements elements_;
};
