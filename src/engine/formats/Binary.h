#pragma once

#include <bit>
#include <concepts>
#include <cstring>
#include <type_traits>

#include "engine/base/Bytes.h"
#include "engine/base/Exception.h"

namespace engine {

static_assert(std::endian::native == std::endian::little, "numbers are copied as they lie in memory");

/// The bytes are not what the reader expects.
class BadData : public Exception {
public:
    using Exception::Exception;
};

class EndOfData : public BadData {
public:
    EndOfData() : BadData("Unable to read beyond the end of the data") {}
};

/// Writes numbers little-endian and without padding. A bool is one byte, an enumerator an int32.
class BinaryWriter {
public:
    struct FixedBuffer {
        std::span<std::uint8_t> Space;
    };

    /// Appends to `target`.
    explicit BinaryWriter(Bytes& target) : _growing(&target) {}
    /// Writes from the buffer's first byte, and throws when it is full.
    explicit BinaryWriter(FixedBuffer buffer) : _free(buffer.Space) {}

    /// The width is the argument's: convert first where the format wants another.
    template <class Number>
    requires std::is_arithmetic_v<Number>
    void Write(Number value) { WriteBytes({reinterpret_cast<const std::uint8_t*>(&value), sizeof value}); }

    template <class Enum>
    requires std::is_enum_v<Enum>
    void Write(Enum value) { Write(static_cast<std::int32_t>(value)); }

    void WriteBytes(ByteView bytes);

    /// How many bytes this writer has written.
    std::size_t Position() const { return _position; }

private:
    Bytes* _growing = nullptr;
    std::span<std::uint8_t> _free;
    std::size_t _position = 0;
};

/// Reads what a BinaryWriter wrote, from bytes that it only borrows. Reading past the end throws EndOfData.
class BinaryReader {
public:
    explicit BinaryReader(ByteView bytes) : _bytes(bytes) {}
    explicit BinaryReader(Bytes&&) = delete;

    template <class T>
    requires std::is_arithmetic_v<T> || std::is_enum_v<T> T Read() {
        if constexpr (std::same_as<T, bool>) {
            return ReadByte() != 0;
        } else if constexpr (std::is_enum_v<T>) {
            return static_cast<T>(ReadInt32());
        } else {
            T value;
            std::memcpy(&value, ReadBytes(sizeof value).data(), sizeof value);
            return value;
        }
    }

    bool ReadBoolean() { return Read<bool>(); }
    std::uint8_t ReadByte() { return Read<std::uint8_t>(); }
    std::int16_t ReadInt16() { return Read<std::int16_t>(); }
    std::uint16_t ReadUInt16() { return Read<std::uint16_t>(); }
    std::int32_t ReadInt32() { return Read<std::int32_t>(); }
    float ReadSingle() { return Read<float>(); }

    ByteView ReadBytes(std::size_t count) {
        if (count > Remaining()) throw EndOfData();
        _position += count;
        return _bytes.subspan(_position - count, count);
    }

    /// Everything that is left.
    ByteView ReadAllBytes() { return ReadBytes(Remaining()); }

    /// The int32 count of a list. Throws BadData for one that the remaining bytes cannot hold, so that damaged data
    /// never decides how much memory is taken.
    std::size_t ReadCount(std::size_t smallestElementSize);

    std::size_t Position() const { return _position; }
    std::size_t Remaining() const { return _bytes.size() - _position; }

private:
    ByteView _bytes;
    std::size_t _position = 0;
};

}  // namespace engine
