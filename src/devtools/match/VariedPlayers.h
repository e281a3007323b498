#pragma once

#include <functional>
#include <vector>

#include <cstdint>

#include "core/session/OwnedFixedRoutine.h"
#include "engine/base/Event.h"
#include "engine/math/Random.h"

class Character;
struct MatchInfo;
struct MatchStartEventArgs;

/// Plays both sides of the next match with all the variety that people and agents have and the walls lack: any skills,
/// aims, shot types and timings, changes of mind on the run, and runs to the net. It finds faults; it does not play
/// well. Its chance is its own, so the match's generators see only what the match draws.
class VariedPlayers {
public:
    /// Before the match is started. Draws the skills of both players.
    explicit VariedPlayers(MatchInfo& match);

private:
    struct Side {
        ::Character* Character = nullptr;
        OwnedFixedRoutine Doing;
    };

    void TakeOver(const MatchStartEventArgs& start);
    engine::FixedRoutine Serve(Character& character);
    engine::FixedRoutine Answer(Character& character);
    engine::FixedRoutine Recover(Character& character);
    void Aim(Character& character);

    engine::Random _chance;
    Side _sides[2];
    std::vector<std::function<void()>> _commands;  // given in the middle of the step, as an agent gives them
    engine::Connections _subscriptions;
};
