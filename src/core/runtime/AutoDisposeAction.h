#pragma once

#include <functional>
#include <utility>

#include "engine/base/Exception.h"
#include "engine/base/Log.h"

/// A clean-up that runs exactly once: when Dispose is called, or when this object ends. So it also runs if the routine
/// that holds the object is stopped.
class [[nodiscard]] AutoDisposeAction {
public:
    explicit AutoDisposeAction(std::function<void()> action) : _action(std::move(action)) {}
    AutoDisposeAction(const AutoDisposeAction&) = delete;
    AutoDisposeAction& operator=(const AutoDisposeAction&) = delete;

    ~AutoDisposeAction() {
        engine::Guarded([this] { Dispose(); });
    }

    void Dispose() {
        if (std::exchange(_isDisposed, true)) return;
        _action();
        engine::Log::Info("AutoDisposableAction");
    }

private:
    std::function<void()> _action;
    bool _isDisposed = false;
};
