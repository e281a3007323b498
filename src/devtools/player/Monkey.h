#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Event.h"

class ScriptedPlayer;

/// Uses the program at random, with every device, to find what breaks it or leaves a player stuck. The seed of its
/// ScriptedPlayer repeats the run.
class Monkey {
public:
    /// After so many seconds without a way on, the program is stuck.
    static constexpr double StuckSeconds = 30;

    explicit Monkey(ScriptedPlayer& player) : _player(player) {}

    /// A ScriptFailure when the program reports a fault or is stuck.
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

    /// Mostly a short press; now and then it stays down during the next inputs.
    void Press(const std::function<void(bool)>& set);
    void ReleaseDue(bool isAll);

    void RequireNotStuck();
    void RequireWayHome();

    int Pick(int count);
    glm::vec2 AnyPixel();

    ScriptedPlayer& _player;
    engine::Connections _subscriptions;
    std::map<std::string, int> _clicks;  // by the node's path
    std::vector<Held> _held;

    // The moments at which all was last well.
    std::map<std::string, double> _blockedSince;
    double _lastReachable = 0, _lastProgress = 0;
};
