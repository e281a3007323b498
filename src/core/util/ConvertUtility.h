#pragma once

#include <bit>
#include <cstdint>
#include <string>
#include <string_view>

#include "core/types/ErrorCode.h"
#include "core/types/ResponseStatus.h"
#include "engine/formats/Json.h"
#include "engine/math/Color.h"

/// Small conversions for files, requests and the screen.
namespace ConvertUtility {

inline constexpr std::int64_t SizeKB = 1024;
inline constexpr std::int64_t SizeMB = 1024 * SizeKB;

/// Also converts numbers to texts and back. A value that does not fit is skipped, and the log says so.
template <class T> T ConvertJson(const engine::Json& json) {
    return engine::FromJson<T>(json);
}

/// The members of the record, with their JSON names and in their order.
engine::Json::Object SerializeToDictionary(const auto& record) {
    return engine::ToJson(record).Members();
}

/// Red is the lowest byte, alpha the highest. Each value is limited to the allowed range and rounded down.
std::int32_t Color2Int(engine::Color color);
engine::Color int2Color(std::int32_t value);

/// "512B", "1.5KB", "2.0MB".
std::string BytesToString(std::int64_t size);

Networking::ErrorCode ResponseStatusToErrorCode(Networking::ResponseStatus status);

/// Empty for numbers below 1.
std::string ToRomanNumber(std::int32_t number);

/// For texts in telemetry records. The characters [ ] + and ^ become blanks.
std::string XmlEscape(std::string_view text);

constexpr std::int32_t CountBits(std::int32_t value) {
    return std::popcount(static_cast<std::uint32_t>(value));
}

}  // namespace ConvertUtility
