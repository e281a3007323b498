#pragma once

#include "engine/math/Random.h"
#include "match/physics/flight/AimHintInfo.h"
#include "match/physics/flight/BallPhysicsParameters.h"

/// An endless and repeatable series of strikes of every kind, by players of every strength, from both halves.
class RandomStrikes {
public:
    /// They are struck up to `farthest` metres from the net.
    RandomStrikes(std::int32_t seed, float farthest) : _random(seed), _farthest(farthest) {}

    flight::AimRequest Next();

    /// Not the game's own values: the strikes stay the same however the game is tuned.
    static BallPhysicsParameters Tuning();

private:
    engine::Random _random;
    float _farthest;
    BallPhysicsParameters _tuning = Tuning();
};
