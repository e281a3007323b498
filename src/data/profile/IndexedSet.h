#pragma once

#include <algorithm>
#include <initializer_list>
#include <stdexcept>
#include <unordered_set>
#include <vector>

namespace Collections {

/// A set that remembers the order in which its elements came.
template <class T> class IndexedSet {
public:
    using value_type = T;

    IndexedSet() = default;
    IndexedSet(std::initializer_list<T> items) : IndexedSet(items.begin(), items.end()) {}
    template <class Iterator> IndexedSet(Iterator first, Iterator last) {
        for (; first != last; ++first) Add(*first);
    }

    /// False, and nothing changes, when the item is there already.
    bool Add(const T& item) { return Insert(Count(), item); }
    bool Insert(int index, const T& item) {
        if (Contains(item)) return false;
        if (index < 0 || index > Count()) throw std::out_of_range("index");
        _order.insert(_order.begin() + index, item);
        _members.insert(item);
        return true;
    }

    bool Remove(const T& item) {
        if (!Contains(item)) return false;
        RemoveAt(IndexOf(item));
        return true;
    }
    void RemoveAt(int index) {
        _members.erase(_order.at(index));
        _order.erase(_order.begin() + index);
    }
    void Clear() {
        _members.clear();
        _order.clear();
    }

    bool Contains(const T& item) const { return _members.contains(item); }
    /// -1 when the item is absent.
    int IndexOf(const T& item) const {
        const auto found = std::ranges::find(_order, item);
        return found == _order.end() ? -1 : static_cast<int>(found - _order.begin());
    }
    int Count() const { return static_cast<int>(_order.size()); }
    const T& operator[](int index) const { return _order.at(index); }

    // As a standard container, for loops and for JSON.
    auto begin() const { return _order.begin(); }
    auto end() const { return _order.end(); }
    void clear() { Clear(); }
    void insert(auto /*end*/, const T& item) { Add(item); }

private:
    std::unordered_set<T> _members;
    std::vector<T> _order;
};

}  // namespace Collections
