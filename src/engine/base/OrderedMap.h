#pragma once

#include <initializer_list>
#include <utility>
#include <vector>

namespace engine {

/// A small map that keeps its entries in the order in which they were added, in JSON too. Look-ups are linear, and as
/// in a vector, adding or erasing moves the entries.
template <class Key, class Value> class OrderedMap {
public:
    using key_type = Key;
    using mapped_type = Value;
    using value_type = std::pair<Key, Value>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) : _entries(entries) {}

    auto begin() { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    std::size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }

    template <class K> auto find(const K& key) { return begin() + IndexOf(key); }
    template <class K> auto find(const K& key) const { return begin() + IndexOf(key); }
    template <class K> bool contains(const K& key) const { return IndexOf(key) < size(); }

    /// Adds the key at the end when it is new.
    Value& operator[](const Key& key) {
        const auto found = find(key);
        return found != end() ? found->second : _entries.emplace_back(key, Value()).second;
    }

    /// Tells whether the key was there.
    template <class K> bool erase(const K& key) {
        const auto found = find(key);
        if (found == end()) return false;
        _entries.erase(found);
        return true;
    }

    void clear() { _entries.clear(); }

    bool operator==(const OrderedMap&) const = default;

private:
    template <class K> std::size_t IndexOf(const K& key) const {
        std::size_t index = 0;
        while (index < size() && !(_entries[index].first == key)) ++index;
        return index;
    }

    std::vector<value_type> _entries;
};

}  // namespace engine
