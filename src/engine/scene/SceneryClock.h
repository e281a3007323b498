#pragma once

#include <algorithm>

#include "engine/scene/Clock.h"

namespace engine {

/// The time of whatever only decorates: wind, clouds, spectators, confetti. It is game time, which can run on here
/// while the game itself stands: engine::SceneryTime().
class SceneryClock {
public:
    double Now() const { return Time().Game() + _ahead; }
    float Delta() const { return Time().GameDelta() + _runOn; }

    /// Whether a pause of the game is none for the scenery.
    void SetRunningOn(bool on) { _isRunningOn = on; }

private:
    friend class Engine;

    static constexpr float LongestFrame = 0.1f;

    void Advance() {
        _runOn = _isRunningOn && Time().Scale() == 0 ? std::min(Time().RealDelta(), LongestFrame) : 0;
        _ahead += _runOn;
    }

    bool _isRunningOn = false;
    float _runOn = 0;  // in this frame
    double _ahead = 0;
};

inline SceneryClock& SceneryTime() {
    static SceneryClock clock;
    return clock;
}

}  // namespace engine
