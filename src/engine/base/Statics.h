#pragma once

#include <functional>

namespace engine {

/// Enters a function that puts process-wide state back to how the program started. It stands beside that state:
///
///     const engine::StaticReset forgetCache{[] { cache.clear(); }};
class StaticReset {
public:
    explicit StaticReset(std::function<void()> reset);
};

/// Runs every StaticReset, so that the next test or match does not inherit anything from the last one.
void ResetStatics();

}  // namespace engine
