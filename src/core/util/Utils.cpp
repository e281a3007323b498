/*
 * Small helpers for rounding, comparing, integer powers and waiting in real time. They share no
 * state.
 */
#include "core/util/Utils.h"

#include <algorithm>

#include "engine/base/Exception.h"
#include "engine/math/Math.h"
#include "engine/scene/Routine.h"

namespace Utils {

bool IsZero(float value) {
    return engine::Approximately(value, 0);
}

float Round(float value) {
    // 0.0625 becomes 62.5, then 62, and so 0.062.
    return engine::RoundHalfEven(value * 1000) / 1000;
}

std::int32_t RoundTo(float value, std::int32_t step) {
    if (step == 0) throw engine::Exception("Cannot round to a multiple of zero");

    // The value becomes a whole number first, and 64 bits leave room for the multiplication below.
    const std::int64_t whole = engine::RoundToInt(value);
    // With a step of 25, 37 leaves 12, which is below 12.5, and gives 25; 38 leaves 13 and gives
    // 50. A negative value leaves a negative remainder and so never rounds up here.
    const bool roundsUp = static_cast<float>(step) * 0.5f <= static_cast<float>(whole % step);
    return static_cast<std::int32_t>(step * (whole / step + roundsUp));
}

// Views of different lengths are unequal; two empty ones are equal.
bool ByteArrayCompare(engine::ByteView a, engine::ByteView b) {
    return std::ranges::equal(a, b);
}

std::int32_t IntPow(std::int32_t x, std::int32_t power) {
    // Unsigned numbers wrap around by definition, where a signed overflow would be undefined: 2 to
    // the power of 31 comes out as -2147483648.
    std::uint32_t result = 1;
    for (; power > 0; --power) result *= static_cast<std::uint32_t>(x);
    return static_cast<std::int32_t>(result);
}

engine::Routine WaitForRealTime(float delay) {
    co_await engine::RealSeconds{delay};
}

}  // namespace Utils
