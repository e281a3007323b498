#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Bytes.h"

/// Hashes that are the same on every machine, so they may be stored and sent.
namespace engine::Hash {

/// Addresses animator states and parameters by their name.
constexpr std::int32_t Crc32(std::string_view text) {
    std::uint32_t crc = ~0u;
    for (const char byte : text) {
        crc ^= static_cast<unsigned char>(byte);
        for (int bit = 0; bit < 8; ++bit) crc = crc >> 1 ^ (crc & 1 ? 0xEDB88320u : 0u);
    }
    return static_cast<std::int32_t>(~crc);
}

std::array<std::uint8_t, 16> Md5(ByteView bytes);

/// The bytes as text, with two lower-case hexadecimal digits each.
std::string Hex(ByteView bytes);

}  // namespace engine::Hash
