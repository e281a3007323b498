#pragma once

#include <optional>

#include "agent/Bytes.h"
#include "agent/Memory.h"

/// Stores a memory as bytes: a header, then the cases by kind, the oldest first. Both parts of an agent's knowledge
/// have this form, so that either can be loaded alone.
namespace ACAgent::KnowledgeFile {

namespace Header {
constexpr std::size_t Size = 12;
constexpr Field<std::array<char, 4>> Magic{0};
constexpr Field<std::uint16_t> Version{4}, Age{6};
constexpr Field<std::uint32_t> Count{8};
}  // namespace Header

namespace Entry {
constexpr std::size_t Size = 21;
constexpr Field<ACAgent::Kind> Kind{0};
constexpr Field<std::uint8_t> Flags{1};
constexpr Field<decltype(Situation::Features)> Features{2};
constexpr Field<std::int16_t> TargetX{10}, TargetZ{12};
constexpr Field<std::uint8_t> Shot{14}, Timing{15}, Amount{16};
constexpr Field<std::int8_t> ServerX{17}, Weight{18};
constexpr Field<std::uint16_t> Lesson{19};
}  // namespace Entry

constexpr std::size_t SizeFor(std::size_t cases) {
    return Header::Size + cases * Entry::Size;
}

Bytes Write(const Memory& memory);

/// The bytes may come from another player. Returns none unless all of them are valid.
std::optional<Memory> Read(ByteView file);

/// The CRC-32 of the file.
std::uint32_t Checksum(ByteView file);

}  // namespace ACAgent::KnowledgeFile
