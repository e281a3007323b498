#pragma once

#include <functional>
#include <memory>

#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/EventLog.h"
#include "engine/Scene.h"

namespace engine {

/// An engine for a test: a manual clock, no devices, and nothing left over from the test before.
class TestRig {
public:
    TestRig();
    ~TestRig();

    /// An object in the active scene.
    SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    void Tick(double realSeconds) { _engine->Tick(realSeconds); }
    void Frames(int count, double realSeconds = 0.02);

    /// Frames of one step each, whatever the time scale. Throws while the clock stands.
    void Steps(int count);

    /// Frames of 0.02 s until the condition holds; false if it never does. Use it for all that waits for a worker:
    /// real threads keep real time, so it lets them have some.
    bool Until(const std::function<bool()>& condition, int maxFrames = 5000);

private:
    std::unique_ptr<Engine> _engine;
};

}  // namespace engine
