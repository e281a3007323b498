#pragma once

#include <cstdint>

namespace ACAgent {

/// An agent's own source of chance (SplitMix64): the same seed gives the same numbers on every machine.
class Dice {
public:
    explicit Dice(std::uint64_t seed) : _state(seed) {}

    /// From 0 to `count` - 1. The remainder favours no number noticeably, because the counts are far too small.
    std::uint64_t Below(std::uint64_t count) { return Next() % count; }

    /// From -`reach` to `reach`, in steps of a hundredth of it.
    float Within(float reach) { return reach * (static_cast<float>(Below(201)) - 100) / 100; }

private:
    std::uint64_t Next() {
        std::uint64_t mixed = _state += 0x9E3779B97F4A7C15;
        mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        return mixed ^ mixed >> 31;
    }

    std::uint64_t _state;
};

}  // namespace ACAgent
