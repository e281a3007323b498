#pragma once

#include <memory>

#include "engine/render/RenderTarget.h"

namespace engine {

/// A render target that is borrowed from a pool for as long as this object lives. It holds whatever its last user left.
class TemporaryTarget {
public:
    explicit TemporaryTarget(const RenderTargetFormat& format);
    TemporaryTarget(TemporaryTarget&&) = default;
    ~TemporaryTarget();

    RenderTarget& operator*() const { return *_target; }
    RenderTarget* operator->() const { return _target.get(); }
    const std::shared_ptr<RenderTarget>& Shared() const { return _target; }

    /// Frees the targets that nobody has borrowed since the last call. The picture calls it after every frame.
    static void ReleaseUnused();

    /// How many targets wait in the pool.
    static std::size_t PoolSize();

private:
    std::shared_ptr<RenderTarget> _target;
};

}  // namespace engine
