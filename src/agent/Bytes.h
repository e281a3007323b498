#pragma once

#include <bit>
#include <cstdint>
#include <cstring>
#include <span>
#include <vector>

namespace ACAgent {

static_assert(std::endian::native == std::endian::little, "Records and files are little-endian.");

using Bytes = std::vector<std::uint8_t>;
using ByteView = std::span<const std::uint8_t>;

/// A number of a record or a file, and the offset at which it stands. The caller has checked the size of the bytes.
template <class T> struct Field {
    std::size_t Offset;

    T In(ByteView bytes) const {
        T value;
        std::memcpy(&value, &bytes[Offset], sizeof value);
        return value;
    }

    void Put(std::span<std::uint8_t> bytes, T value) const { std::memcpy(&bytes[Offset], &value, sizeof value); }
};

}  // namespace ACAgent
