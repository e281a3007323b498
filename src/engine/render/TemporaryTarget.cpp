/*
 * Lends render targets from a pool that is an engine service. The constructor takes a free target
 * of an equal format or makes a new one, and the destructor hands it back.
 */
#include "engine/render/TemporaryTarget.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Engine.h"

namespace engine {
namespace {

struct TargetPool {
    struct Entry {
        std::shared_ptr<RenderTarget> Target;
        bool WasUsed = true;
    };

    std::vector<Entry> Free;
};

}  // namespace

TemporaryTarget::TemporaryTarget(const RenderTargetFormat& format) {
    auto& free = Engine::Service<TargetPool>().Free;
    const auto fitting = std::ranges::find(free, format, [](const auto& entry) { return entry.Target->Format(); });
    if (fitting == free.end()) {
        _target = std::make_shared<RenderTarget>(format);
        return;
    }
    _target = std::move(fitting->Target);
    free.erase(fitting);
}

TemporaryTarget::~TemporaryTarget() {
    // A wrapper that was moved from has no target to return. The new entry starts with WasUsed
    // set, so it outlasts the next ReleaseUnused and goes at the one after, unless it is borrowed
    // in between.
    if (_target) Engine::Service<TargetPool>().Free.push_back({std::move(_target)});
}

void TemporaryTarget::ReleaseUnused() {
    auto& free = Engine::Service<TargetPool>().Free;
    std::erase_if(free, [](const auto& entry) { return !entry.WasUsed; });
    for (auto& entry : free) entry.WasUsed = false;
}

std::size_t TemporaryTarget::PoolSize() {
    return Engine::Service<TargetPool>().Free.size();
}

}  // namespace engine
