#pragma once

#include <cstdint>
#include <glm/glm.hpp>

#include "core/util/SubtractiveStream.h"

namespace engine {
class Random;
}

/// The chance that decides a match: Grid::GameplayRandomGenerator. Every draw, of whatever kind, takes exactly one
/// value of the stream, so a generator rebuilt from Seed and Iteration repeats every later draw. That value also seeds
/// engine::Random::Shared, which makes the picks that follow a draw repeat as well.
class RandomGenerator {
public:
    /// Seeded from the clock.
    RandomGenerator() : RandomGenerator(SubtractiveStream::FromClock().Next()) {}

    /// As the generator of that seed stands after `iteration` draws.
    explicit RandomGenerator(std::int32_t seed, std::int32_t iteration = 0);

    std::int32_t Seed() const { return _seed; }
    /// The number of draws so far.
    std::int32_t Iteration() const { return _iteration; }

    /// In [0, 1].
    float GetRandomValue();
    glm::vec2 GetRandomValueInsideUnitCircle();
    /// In [min, max).
    std::int32_t Range(std::int32_t min, std::int32_t max);
    /// In [min, max].
    float Range(float min, float max);
    bool GetRandomBool() { return Range(0, 2) == 0; }

private:
    engine::Random& Reseeded();

    SubtractiveStream _stream;
    std::int32_t _seed;
    std::int32_t _iteration = 0;
};
