#include "engine/base/Statics.h"

#include <deque>

namespace engine {
namespace {

std::deque<std::function<void()>>& Resets() {
    static std::deque<std::function<void()>> resets;
    return resets;
}

}  // namespace

StaticReset::StaticReset(std::function<void()> reset) {
    Resets().push_back(std::move(reset));
}

void ResetStatics() {
    // By index: a reset may touch a function-local static that enters a reset of its own.
    for (std::size_t i = 0; i < Resets().size(); ++i) Resets()[i]();
}

}  // namespace engine
