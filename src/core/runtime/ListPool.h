#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "core/runtime/GenericObjectPool.h"
#include "engine/base/Exception.h"

namespace Utilities {

/// Containers for a short use, which keep their memory for the next one. Any thread may use them.
template <class Container> class SharedPool {
public:
    /// Returns an empty container. It belongs to the caller until Release.
    static Container* Get() {
        const std::lock_guard lock(_syncRoot);
        return Pool().Get();
    }

    /// Also clears the caller's pointer, so that it cannot be used any more.
    static void Release(Container*& value) {
        if (!value) throw engine::Exception("The argument 'value' is null");

        const std::lock_guard lock(_syncRoot);
        Pool().Release(value);
        value = nullptr;
    }

private:
    static GenericObjectPool<Container>& Pool() {
        static GenericObjectPool<Container> pool(nullptr, [](Container& released) { released.clear(); });
        return pool;
    }

    static inline std::mutex _syncRoot;
};

template <class T> using ListPool = SharedPool<std::vector<T>>;
using StringBuilderPool = SharedPool<std::string>;

}  // namespace Utilities
