#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Scene.h"
#include "support/EventLog.h"

namespace engine {

/// An engine for a test: a manual clock, no devices, an empty data folder, and nothing left over from the test
/// before. Datagrams and links are recorded instead of sent, and cosmetic chance is the same in every run.
class TestRig {
public:
    struct LogEntry {
        LogLevel Level;
        std::string Text, Stack;
    };

    TestRig();
    ~TestRig();

    /// An object in the active scene.
    SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    /// As if the program quit and started again: only the data folder and what the rig has recorded stay.
    void RestartEngine();

    void Tick(double realSeconds) { _engine->Tick(realSeconds); }
    void Frames(int count, double realSeconds = 0.02);

    /// Frames of one step each, whatever the time scale. Throws while the clock stands.
    void Steps(int count);

    /// Frames of 0.02 s until the condition holds; false if it never does. Use it for all that waits for a worker:
    /// real threads keep real time, so it lets them have some.
    bool Until(const std::function<bool()>& condition, int maxFrames = 5000);

    /// Waits until the workers are idle, and runs what they have handed to the main thread. No time passes.
    void Settle();

    /// Equal in two runs that stand at the same step, with every active component in the same place, every animator
    /// in the same state, and the same draws from the match's chance behind them.
    std::uint64_t StateHash() const;

    const std::vector<LogEntry>& LogEntries() const;
    /// How many messages of the log hold this text.
    int CountLogged(std::string_view text) const;

    std::vector<std::string> Datagrams() const;
    const std::vector<std::string>& OpenedLinks() const;

private:
    struct Surroundings;

    std::unique_ptr<Surroundings> _surroundings;
    std::unique_ptr<Engine> _engine;
};

}  // namespace engine
