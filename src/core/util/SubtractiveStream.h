#pragma once

#include <array>
#include <cstdint>
#include <limits>

/// Knuth's subtractive generator. Recordings store only a seed and a count of draws, so its numbers never change.
class SubtractiveStream {
public:
    static constexpr std::int32_t Modulus = std::numeric_limits<std::int32_t>::max();

    /// A seed and its negative give the same stream.
    explicit SubtractiveStream(std::int32_t seed);

    /// A stream seeded from the machine's millisecond counter.
    static SubtractiveStream FromClock();

    /// In [0, Modulus).
    std::int32_t Next();

    /// In [0, count).
    std::int32_t NextBelow(std::int32_t count) {
        return static_cast<std::int32_t>(std::int64_t{Next()} * count / Modulus);
    }

private:
    static constexpr int SlotCount = 55;

    std::array<std::int32_t, SlotCount + 1> _slots{};  // numbered from 1
    int _read = 0;
    int _lag = 21;
};
