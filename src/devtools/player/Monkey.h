#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Event.h"

class ScriptedPlayer;

/// Uses the program at random, with every device, to find what breaks it or leaves a player stuck. With the seed of its
/// ScriptedPlayer a run can be repeated.
class Monkey {
public:
    /// After so many seconds in which nothing could be done, the program counts as stuck.
    static constexpr double StuckSeconds = 30;

    explicit Monkey(ScriptedPlayer& player) : _player(player) {}

    /// Throws a ScriptFailure when the program reports a fault or is stuck.
    void Run(float minutes);

private:
    struct Held {
        int InputsLeft;
        std::function<void()> Release;
    };

    void Listen();
    void DoSomething();
    void ClickNode();
    void DoSomethingOdd();

    /// Mostly presses briefly; now and then the key stays down during the next inputs.
    void Press(const std::function<void(bool)>& set);
    void ReleaseDue(bool isAll);

    void RequireNotStuck();
    void RequireWayHome();

    int Pick(int count);
    glm::vec2 AnyPixel();

    ScriptedPlayer& _player;
    engine::Connections _subscriptions;
    std::map<std::string, int> _clicks;  // how often each node was clicked, by its path
    std::vector<Held> _held;

    // When the program last worked well.
    std::map<std::string, double> _blockedSince;
    double _lastReachable = 0, _lastProgress = 0;
};
