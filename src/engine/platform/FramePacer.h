#pragma once

#include <algorithm>
#include <chrono>

namespace engine {

/// Tells when the next frame may begin. The times lie on a grid, so that oversleeping in one frame is made up for in
/// the next and the mean rate is exactly the limit.
class FramePacer {
public:
    using Instant = std::chrono::steady_clock::time_point;

    Instant NextFrame(Instant now, int framesPerSecond) {
        const auto period = std::chrono::nanoseconds(std::chrono::seconds(1)) / framesPerSecond;
        _due = std::max(_due + period, now - period);  // a long stall is not caught up
        return _due;
    }

private:
    Instant _due;
};

}  // namespace engine
