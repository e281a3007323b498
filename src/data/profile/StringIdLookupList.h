#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Data {

/// An ordered list of records, at most one for each value of their member `Id`.
/// Pointers to its elements last until the list is changed; nobody changes the id of a stored element.
template <class TValue, std::string TValue::*Id> class StringIdLookupList {
public:
    using value_type = TValue;

    StringIdLookupList() = default;
    StringIdLookupList(std::initializer_list<TValue> items) {
        for (const TValue& item : items) Add(item);
    }

    /// False, and the first record stays, when the id is there already.
    bool Add(const TValue& item) {
        if (!_positions.try_emplace(item.*Id, Count()).second) return false;
        _order.push_back(item);
        return true;
    }

    /// Removes the stored record with the item's id, whatever else it holds.
    bool Remove(const TValue& item) {
        const auto found = _positions.find(item.*Id);
        if (found == _positions.end()) return false;
        RemoveAt(found->second);
        return true;
    }
    void RemoveAt(int index) {
        _positions.erase(_order.at(index).*Id);
        _order.erase(_order.begin() + index);
        for (int i = index; i < Count(); ++i) _positions[_order[i].*Id] = i;
    }
    /// In constant time: the last record moves into the gap.
    void FastRemoveAt(int index) {
        std::swap(_order.at(index), _order.back());
        _positions[_order[index].*Id] = index;
        _positions.erase(_order.back().*Id);
        _order.pop_back();
    }
    void Clear() {
        _positions.clear();
        _order.clear();
    }

    const TValue* Find(const std::string& id) const {
        const auto found = _positions.find(id);
        return found == _positions.end() ? nullptr : &_order[found->second];
    }
    TValue* Find(const std::string& id) { return const_cast<TValue*>(std::as_const(*this).Find(id)); }
    bool ContainsKey(const std::string& id) const { return _positions.contains(id); }
    /// Whether a record with the item's id is there, whatever else it holds.
    bool Contains(const TValue& item) const { return ContainsKey(item.*Id); }
    /// The position of the record that equals `item`; -1 when there is none.
    int IndexOf(const TValue& item) const {
        const auto found = std::ranges::find(_order, item);
        return found == _order.end() ? -1 : static_cast<int>(found - _order.begin());
    }
    int Count() const { return static_cast<int>(_order.size()); }
    const TValue& operator[](int index) const { return _order.at(index); }

    // As a standard container, for loops and for JSON.
    auto begin() const { return _order.begin(); }
    auto end() const { return _order.end(); }
    void clear() { Clear(); }
    void insert(auto /*end*/, const TValue& item) { Add(item); }

private:
    std::vector<TValue> _order;
    std::unordered_map<std::string, int> _positions;
};

}  // namespace Data
