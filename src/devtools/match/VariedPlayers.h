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

/// Plays both sides of the next match with more variety than WallAI has, as people and agents would: any skills, aims,
/// shot types and timings, changes of mind on the run, and runs to the net. It is meant to find faults, not to play
/// well. It draws its random numbers from a generator of its own, so it does not disturb the match's.
class VariedPlayers {
public:
    /// Must be created before the match is started. Draws the skills of both players.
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
    std::vector<std::function<void()>> _commands;  // given in the middle of the step, as an agent would
    engine::Connections _subscriptions;
};
