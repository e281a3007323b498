#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/Hash.h"

namespace engine {

/// The layer that moves the root; all others lie over it.
inline constexpr int BaseLayer = 0;

/// The CRC-32 of a name, by which states and parameters are found. Recordings store these numbers.
using NameId = std::int32_t;

constexpr NameId NameIdOf(std::string_view name) {
    return Hash::Crc32(name);
}

/// What an animator tells about a state that it plays.
struct StateInfo {
    NameId Name = 0;
    float NormalizedTime = 0;  // grows past 1, in loops and one-shots alike
    float Length = 0;          // clip seconds; no speed is in it
    float Speed = 1;           // the state's own factor
    float Multiplier = 1;      // the factor of the state's speed parameter; below 0 the state runs backwards
    bool Loop = false;
};

/// A running fade.
struct TransitionInfo {
    float Duration = 0;        // seconds
    float NormalizedTime = 0;  // the weight of the state that is faded to
};

}  // namespace engine
