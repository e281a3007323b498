#pragma once

#include <memory>

#include "core/runtime/ObjectPool.h"

template <class T> using RecordObjectPool = ObjectPool<T>;

/// The one pool of a kind of record that comes by the thousand. What it hands out belongs to the current recording:
/// when the next one starts, everything is taken back and reset. Record::InitRecordPools makes the pools.
template <class T> struct PooledRecord {
    static inline std::unique_ptr<RecordObjectPool<T>> Pool;

    /// The records of the pool before are gone.
    static void InitPool(std::size_t capacity) { Pool = std::make_unique<RecordObjectPool<T>>(capacity); }
    static T* Get() { return Pool->Get(); }
};
