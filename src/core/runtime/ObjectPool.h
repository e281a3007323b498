#pragma once

#include <algorithm>
#include <deque>
#include <span>
#include <vector>

/// A record that can be reused.
class IPoolObject {
public:
    /// Whether it contains data.
    virtual bool IsInited() const = 0;
    /// Clears it, and the pooled records that it holds.
    virtual void Reset() = 0;

    virtual ~IPoolObject() = default;
};

namespace ObjectPoolExtentions {

/// Resets a record if it is not none and contains data.
inline void ResetIfNotInitedNullCheck(IPoolObject* record) {
    if (record && record->IsInited()) record->Reset();
}

}  // namespace ObjectPoolExtentions

/// Keeps the records that a match needs in every step. When the pool has grown large enough, it allocates no more
/// memory.
/// The address of a record stays valid as long as the pool exists. The record that has been free for the longest time
/// is handed out first, so code that reads a record too late finds it empty. For the main thread only.
template <class T> class ObjectPool {
public:
    explicit ObjectPool(std::size_t capacity) {
        while (_records.size() < capacity) Grow();
    }

    ObjectPool(const ObjectPool&) = delete;
    ObjectPool& operator=(const ObjectPool&) = delete;

    std::size_t AvailableCount() const { return _availableObjects.size() - _firstAvailable; }
    std::size_t InUseCount() const { return _inUseObjects.size(); }

    /// Never returns none. The record is empty, as after Reset or when new.
    T* Get() {
        if (AvailableCount() == 0) Grow();
        _inUseObjects.push_back(_availableObjects[_firstAvailable++]);
        return _inUseObjects.back();
    }

    /// If the record is not in use, it is only reset, because it must not be handed out twice.
    void Release(T* record) {
        record->Reset();
        if (std::erase(_inUseObjects, record) > 0) MakeAvailable(record);
    }

    /// All of them must be in use. This needs a single search, however many records there are.
    void Release(std::span<T* const> records) {
        for (T* record : records) {
            record->Reset();
            MakeAvailable(record);
        }
        std::vector<T*> sorted(records.begin(), records.end());
        std::ranges::sort(sorted);
        std::erase_if(_inUseObjects, [&](T* record) { return std::ranges::binary_search(sorted, record); });
    }

    /// For code that replaces a record that it holds: releases `record`, unless one of the two is none or both are the
    /// same.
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

        // Either list may have to hold all records, and to move a record between them must not allocate memory.
        if (_inUseObjects.capacity() < _records.size()) {
            _inUseObjects.reserve(2 * _records.size());
            _availableObjects.reserve(2 * _records.size());
        }
    }

    std::deque<T> _records;
    std::vector<T*> _availableObjects;  // the one that has been free longest comes first
    std::size_t _firstAvailable = 0;    // the records before this one have been handed out
    std::vector<T*> _inUseObjects;
};
