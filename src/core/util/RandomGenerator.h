#pragma once

#include <cstdint>
#include <glm/glm.hpp>

#include "core/util/SubtractiveStream.h"

namespace engine {
class Random;
}

/// The random numbers that decide a match: Grid::GameplayRandomGenerator. Every call takes exactly one number from the
/// stream, so a generator with the same Seed and Iteration continues in exactly the same way. Each number also seeds
/// engine::Random::Shared, so that choices made with it can be repeated too.
class RandomGenerator {
public:
    /// The seed comes from the clock.
    RandomGenerator() : RandomGenerator(SubtractiveStream::FromClock().Next()) {}

    /// The state of a generator with this seed after `iteration` calls.
    explicit RandomGenerator(std::int32_t seed, std::int32_t iteration = 0);

    std::int32_t Seed() const { return _seed; }
    /// How many numbers have been taken.
    std::int32_t Iteration() const { return _iteration; }

    /// From 0 to 1, both included.
    float GetRandomValue();
    glm::vec2 GetRandomValueInsideUnitCircle();
    /// From `min` to `max`, without `max`.
    std::int32_t Range(std::int32_t min, std::int32_t max);
    /// From `min` to `max`, both included.
    float Range(float min, float max);
    bool GetRandomBool() { return Range(0, 2) == 0; }

private:
    engine::Random& Reseeded();

    SubtractiveStream _stream;
    std::int32_t _seed;
    std::int32_t _iteration = 0;
};
