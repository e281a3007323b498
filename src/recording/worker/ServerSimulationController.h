#pragma once

#include <cstdint>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"

/// Measures how fast a scene can be simulated. Added to any object, it lets the clock race for two minutes of the game
/// and logs their steps; the times in the log tell how long they took.
class ServerSimulationController : public engine::Component {
private:
    static constexpr float RacingTimeScale = 100;
    static constexpr float MeasuredSeconds = 120;

    void OnStart() override { engine::Time().SetOverride(RacingTimeScale); }
    void OnDisable() override { engine::Time().SetOverride(std::nullopt); }

    void OnStep() override {
        _timer += engine::Clock::Step;
        ++_frameCount;
        if (_timer < MeasuredSeconds) return;

        engine::Log::Info(engine::Format("Frame Count: {0}", _frameCount));
        SetEnabled(false);
    }

    float _timer = 0;
    std::int32_t _frameCount = 0;
};
