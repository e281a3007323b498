#pragma once

#include <cstdint>
#include <string_view>

/// Many players share a head. What tells them apart, such as build, hair, tan, beard, glasses and cap, goes by their
/// id: it is never stored or sent, and stays the same for good.
namespace PersonalLook {

/// For each head that players can have. `characters/templates` describes them.
inline constexpr std::uint32_t Count = 6;

/// From 0 on.
constexpr int Of(std::string_view playerId) {
    std::uint32_t hash = 0x811C9DC5;  // FNV-1a
    for (const char letter : playerId) hash = (hash ^ static_cast<std::uint8_t>(letter)) * 0x01000193;
    return static_cast<int>((hash >> 16 ^ hash) % Count);
}

}  // namespace PersonalLook
