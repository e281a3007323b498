#pragma once

#include <array>
#include <cstdint>
#include <limits>

/// Random numbers after an algorithm by Knuth. Recordings store only a seed and a count, so these numbers must never
/// change.
class SubtractiveStream {
public:
    static constexpr std::int32_t Modulus = std::numeric_limits<std::int32_t>::max();

    /// A seed and its negative give the same stream.
    explicit SubtractiveStream(std::int32_t seed);

    /// The seed comes from the machine's clock in milliseconds.
    static SubtractiveStream FromClock();

    /// From 0 to Modulus, without Modulus.
    std::int32_t Next();

    /// From 0 to `count`, without `count`.
    std::int32_t NextBelow(std::int32_t count) {
        return static_cast<std::int32_t>(std::int64_t{Next()} * count / Modulus);
    }

private:
    static constexpr int SlotCount = 55;

    std::array<std::int32_t, SlotCount + 1> _slots{};  // the first one has the index 1
    int _read = 0;
    int _lag = 21;
};
