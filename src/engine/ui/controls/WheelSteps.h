#pragma once

#include <cmath>
#include <glm/glm.hpp>

#include "engine/scene/Clock.h"

namespace engine {

/// By how many entries the wheel turns a list that goes entry by entry: one for each notch, also of a fine wheel, which
/// sends it in parts. A touch pad sends one stroke in many small parts, and it turns by one as well, however long it
/// is.
class WheelSteps {
public:
    /// Takes what the wheel has turned in this frame, in notches. Positive is on, to the right or down.
    int Take(glm::vec2 wheel) {
        constexpr double pauseBetweenStrokes = 0.15;
        constexpr int notch = 120;  // in the units of a fine wheel, of which a touch pad sends fractions

        const float units = (wheel.x - wheel.y) * notch;
        const double now = Time().Real();
        const bool isPad = std::abs(units - std::round(units)) > 0.01f, goesOn = now - _lastPart < pauseBetweenStrokes;
        if (isPad || goesOn) _lastPart = now;
        if (goesOn) return 0;
        if (isPad) return units > 0 ? 1 : -1;

        _turned += static_cast<int>(std::lround(units));
        const int steps = _turned / notch;
        _turned %= notch;
        return steps;
    }

private:
    double _lastPart = -1;  // the engine's real time
    int _turned = 0;        // of a notch that is not complete
};

}  // namespace engine
