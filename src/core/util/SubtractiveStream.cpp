/*
 * Fills a table of 55 numbers from the seed, then draws each result as the difference of two
 * slots. A draw overwrites one slot, so a result depends on the seed and on the number of draws
 * before it.
 */
#include "core/util/SubtractiveStream.h"

#include <cstdlib>

#include "engine/base/DateTime.h"

namespace {

/// For large seeds the numbers overflow while the table is filled. The stream depends on this, so they must wrap
/// around.
std::int32_t WrappingDifference(std::int32_t a, std::int32_t b) {
    return static_cast<std::int32_t>(static_cast<std::uint32_t>(a) - static_cast<std::uint32_t>(b));
}

// Lifts a negative difference by Modulus: 3 - 5 gives -2 and so 2147483645.
std::int32_t ModularDifference(std::int32_t a, std::int32_t b) {
    const std::int32_t difference = WrappingDifference(a, b);
    return difference < 0 ? difference + SubtractiveStream::Modulus : difference;
}

}  // namespace

SubtractiveStream::SubtractiveStream(std::int32_t seed) {
    constexpr std::int32_t GoldenRatioDigits = 161'803'398;
    // The lowest integer has no positive counterpart, so std::abs could not represent its
    // magnitude.
    const std::int32_t magnitude = seed == std::numeric_limits<std::int32_t>::min() ? Modulus : std::abs(seed);

    std::int32_t previous = _slots[SlotCount] = GoldenRatioDigits - magnitude;
    std::int32_t next = 1;
    for (int i = 1; i < SlotCount; ++i) {
        // 21 and 55 share no divisor, so the steps 21, 42, 8 and so on reach each slot from 1 to
        // 54 once.
        std::int32_t& slot = _slots[21 * i % SlotCount];
        slot = next;
        next = ModularDifference(previous, next);
        previous = slot;
    }

    // From i = 25 on, the partner slot has already changed in the same round, so the order of this
    // loop is part of the result.
    for (int round = 0; round < 4; ++round)
        for (int i = 1; i <= SlotCount; ++i) _slots[i] = ModularDifference(_slots[i], _slots[1 + (i + 30) % SlotCount]);
}

SubtractiveStream SubtractiveStream::FromClock() {
    return SubtractiveStream(static_cast<std::int32_t>(engine::MonotonicMilliseconds()));
}

std::int32_t SubtractiveStream::Next() {
    // Both indices go from 55 back to 1 and skip the unused slot 0.
    _read = _read % SlotCount + 1;
    _lag = _lag % SlotCount + 1;

    const std::int32_t value = ModularDifference(_slots[_read], _slots[_lag]);
    // Modulus itself must not come out, or NextBelow(count) could return `count`.
    return _slots[_read] = value == Modulus ? Modulus - 1 : value;
}
