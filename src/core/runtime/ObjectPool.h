#pragma once

#include <algorithm>
#include <deque>
#include <span>
#include <vector>

/// A record that can be used again.
class IPoolObject {
public:
    /// Whether it holds live data.
    virtual bool IsInited() const = 0;
    /// Empties it, and the pooled records it holds.
    virtual void Reset() = 0;

    virtual ~IPoolObject() = default;
};

namespace ObjectPoolExtentions {

/// Resets a record that exists and holds data.
inline void ResetIfNotInitedNullCheck(IPoolObject* record) {
    if (record && record->IsInited()) record->Reset();
}

}  // namespace ObjectPoolExtentions

/// The records that a match needs in every step; once it has grown to the match's needs it allocates nothing.
/// A record keeps its address as long as the pool lives, and the one that has been free longest goes out first: who
/// reads a record too late sees an empty one. Main thread only.
template <class T> class ObjectPool {
public:
    explicit ObjectPool(std::size_t capacity) {
        while (_records.size() < capacity) Grow();
    }

    ObjectPool(const ObjectPool&) = delete;
    ObjectPool& operator=(const ObjectPool&) = delete;

    std::size_t AvailableCount() const { return _availableObjects.size() - _firstAvailable; }
    std::size_t InUseCount() const { return _inUseObjects.size(); }

    /// Never none. The record is as Reset or its constructor left it.
    T* Get() {
        if (AvailableCount() == 0) Grow();
        _inUseObjects.push_back(_availableObjects[_firstAvailable++]);
        return _inUseObjects.back();
    }

    /// A record that is not in use is only reset: it must not get two takers.
    void Release(T* record) {
        record->Reset();
        if (std::erase(_inUseObjects, record) > 0) MakeAvailable(record);
    }

    /// Each of them must be in use. One search serves them all, however many they are.
    void Release(std::span<T* const> records) {
        for (T* record : records) {
            record->Reset();
            MakeAvailable(record);
        }
        std::vector<T*> sorted(records.begin(), records.end());
        std::ranges::sort(sorted);
        std::erase_if(_inUseObjects, [&](T* record) { return std::ranges::binary_search(sorted, record); });
    }

    /// For replacing a held record: releases `record` unless either is none or both are the same.
    void ReleaseNotEquelNullCheck(const T* held, T* record) {
        if (held && record && held != record) Release(record);
    }

    void ReleaseAll() {
        for (T* record : _inUseObjects) {
            record->Reset();
            MakeAvailable(record);
        }
        _inUseObjects.clear();
    }

private:
    void MakeAvailable(T* record) {
        if (_availableObjects.size() == _availableObjects.capacity()) {
            _availableObjects.erase(_availableObjects.begin(), _availableObjects.begin() + _firstAvailable);
            _firstAvailable = 0;
        }
        _availableObjects.push_back(record);
    }

    void Grow() {
        MakeAvailable(&_records.emplace_back());

        // Either list may come to hold every record, and moving between them must not allocate.
        if (_inUseObjects.capacity() < _records.size()) {
            _inUseObjects.reserve(2 * _records.size());
            _availableObjects.reserve(2 * _records.size());
        }
    }

    std::deque<T> _records;
    std::vector<T*> _availableObjects;  // the oldest first
    std::size_t _firstAvailable = 0;    // those before it have been handed out
    std::vector<T*> _inUseObjects;
};
