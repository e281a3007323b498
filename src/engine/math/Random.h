#pragma once

#include <cstdint>
#include <glm/glm.hpp>

namespace engine {

/// A stream of random numbers: its results depend only on the last Init and the requests since, on every machine.
/// Main thread only.
class Random {
public:
    /// For what decides a match. Every draw of the gameplay generator seeds it anew, so replays repeat it.
    static Random Shared;
    /// For everything else: interface, effects, sounds, faces, cameras. It differs from run to run.
    static Random Cosmetic;

    constexpr explicit Random(std::int32_t seed = 0) : _seed(seed), _state(static_cast<std::uint32_t>(seed)) {}

    void Init(std::int32_t seed) { *this = Random(seed); }
    std::int32_t Seed() const { return _seed; }

    /// A number from 0 to 1, both included.
    float Value();
    /// A number from min to max, both included.
    float Range(float min, float max);
    /// A whole number from min up to, but not including, max; `min` when there is nothing to choose from.
    std::int32_t Range(std::int32_t min, std::int32_t max);
    glm::vec2 InsideUnitCircle();

    /// Bits from the system's entropy, from any thread. Fit for ids and secrets.
    static std::uint64_t Entropy();

private:
    std::uint32_t NextBits();

    std::int32_t _seed;
    std::uint64_t _state;
};

}  // namespace engine
