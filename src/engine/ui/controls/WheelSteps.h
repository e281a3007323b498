#pragma once

#include <cmath>
#include <glm/glm.hpp>
#include <utility>

#include "engine/scene/Clock.h"

namespace engine {

/// By how many entries the wheel turns a list that goes entry by entry: one for each notch. A touch pad and a fine
/// wheel send one stroke in many small parts, and it turns by one as well, however long it is.
class WheelSteps {
public:
    /// Takes what the wheel has turned in this frame, in notches. Positive is on, to the right or down.
    int Take(glm::vec2 wheel) {
        constexpr double pauseBetweenStrokes = 0.15;

        const float notches = wheel.x - wheel.y;
        const double now = Time().Real();
        const bool isPart = notches != std::trunc(notches), goesOn = now - _lastPart < pauseBetweenStrokes;
        if (isPart || goesOn) _lastPart = now;
        if (goesOn) return 0;
        return static_cast<int>(isPart ? std::copysign(1.0f, notches) : notches);
    }

private:
    double _lastPart = -1;  // the engine's real time
};

}  // namespace engine
