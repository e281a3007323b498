#pragma once

#include <algorithm>
#include <deque>
#include <functional>
#include <vector>

#include "engine/base/Log.h"

namespace Utilities {

/// Keeps objects for later use. The one that was returned last is handed out first. The pool owns all of them, and is
/// not safe for several threads.
template <class T> class GenericObjectPool {
public:
    using Action = std::function<void(T&)>;

    explicit GenericObjectPool(Action actionOnGet = {}, Action actionOnRelease = {})
        : _actionOnGet(std::move(actionOnGet)), _actionOnRelease(std::move(actionOnRelease)) {}

    GenericObjectPool(const GenericObjectPool&) = delete;
    GenericObjectPool& operator=(const GenericObjectPool&) = delete;

    std::size_t countAll() const { return _objects.size(); }
    std::size_t countActive() const { return countAll() - countInactive(); }
    std::size_t countInactive() const { return _stack.size(); }

    /// Never returns none.
    T* Get() {
        if (_stack.empty()) _stack.push_back(&_objects.emplace_back());
        T* element = _stack.back();
        _stack.pop_back();
        if (_actionOnGet) _actionOnGet(*element);
        return element;
    }

    void Release(T* element) {
        if (std::ranges::find(_stack, element) != _stack.end()) {
            engine::Log::Error("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }
        if (_actionOnRelease) _actionOnRelease(*element);
        _stack.push_back(element);
    }

private:
    std::deque<T> _objects;
    std::vector<T*> _stack;
    Action _actionOnGet;
    Action _actionOnRelease;
};

}  // namespace Utilities
