#pragma once

#include <algorithm>
#include <deque>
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

    std::size_t AvailableCount() const { return _availableObjects.size(); }
    std::size_t InUseCount() const { return _inUseObjects.size(); }

    /// Never none. The record is as Reset or its constructor left it.
    T* Get() {
        if (_availableObjects.empty()) Grow();
        _inUseObjects.push_back(_availableObjects.front());
        _availableObjects.erase(_availableObjects.begin());
        return _inUseObjects.back();
    }

    /// A record that is not in use is only reset: it must not get two takers.
    void Release(T* record) {
        record->Reset();
        if (std::erase(_inUseObjects, record) > 0) _availableObjects.push_back(record);
    }

    /// For replacing a held record: releases `record` unless either is none or both are the same.
    void ReleaseNotEquelNullCheck(const T* held, T* record) {
        if (held && record && held != record) Release(record);
    }

    void ReleaseAll() {
        for (T* record : _inUseObjects) record->Reset();
        _availableObjects.insert(_availableObjects.end(), _inUseObjects.begin(), _inUseObjects.end());
        _inUseObjects.clear();
    }

private:
    void Grow() {
        _availableObjects.push_back(&_records.emplace_back());

        // Either list may come to hold every record, and moving between them must not allocate.
        if (_inUseObjects.capacity() < _records.size()) {
            _inUseObjects.reserve(2 * _records.size());
            _availableObjects.reserve(2 * _records.size());
        }
    }

    std::deque<T> _records;
    std::vector<T*> _availableObjects;  // the oldest first
    std::vector<T*> _inUseObjects;
};
