#pragma once

#include <cstdint>

#include "engine/base/Bytes.h"

namespace engine {
class Routine;
}

namespace Utils {

inline constexpr double EPSILON = 1e-10;

/// From one interval into another, not clamped.
constexpr float Map(float value, float from1, float to1, float from2, float to2) {
    return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
}

bool IsZero(float value);

/// To three decimals, halves to the even neighbour.
float Round(float value);

/// To the nearest multiple of `step`, halves up; a negative value is cut toward zero.
std::int32_t RoundTo(float value, std::int32_t step);

bool ByteArrayCompare(engine::ByteView a, engine::ByteView b);

/// 1 for a power of 0 or below; an overflow wraps around.
std::int32_t IntPow(std::int32_t x, std::int32_t power);

/// Ends at once for a delay of 0 or less.
engine::Routine WaitForRealTime(float delay);

}  // namespace Utils
