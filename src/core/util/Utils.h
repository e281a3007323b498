#pragma once

#include <cstdint>

#include "engine/base/Bytes.h"

namespace engine {
class Routine;
}

namespace Utils {

inline constexpr double EPSILON = 1e-10;

/// Moves a value from one interval to the same place in another. A value outside stays outside.
constexpr float Map(float value, float from1, float to1, float from2, float to2) {
    return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
}

bool IsZero(float value);

/// Rounds to three decimals; a half goes to the even neighbour.
float Round(float value);

/// Rounds to the nearest multiple of `step`, halves upwards. A negative value is rounded towards zero.
std::int32_t RoundTo(float value, std::int32_t step);

bool ByteArrayCompare(engine::ByteView a, engine::ByteView b);

/// 1 if `power` is 0 or negative. If the result is too large, it wraps around.
std::int32_t IntPow(std::int32_t x, std::int32_t power);

/// Ends at once if `delay` is not positive.
engine::Routine WaitForRealTime(float delay);

}  // namespace Utils
