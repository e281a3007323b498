#pragma once

#include <bit>
#include <cstdint>
#include <string>
#include <string_view>

#include "core/types/ErrorCode.h"
#include "core/types/ResponseStatus.h"
#include "engine/formats/Json.h"
#include "engine/math/Color.h"

/// Small conversions whose results reach a file, a request or the screen.
namespace ConvertUtility {

inline constexpr std::int64_t SizeKB = 1024;
inline constexpr std::int64_t SizeMB = 1024 * SizeKB;

/// Numbers and texts turn into each other; what does not fit is skipped with a line in the log.
template <class T> T ConvertJson(const engine::Json& json) {
    return engine::FromJson<T>(json);
}

/// The record's members by their JSON names, in their order.
engine::Json::Object SerializeToDictionary(const auto& record) {
    return engine::ToJson(record).Members();
}

/// Red in the lowest byte, alpha in the highest; each channel is clamped and truncated.
std::int32_t Color2Int(engine::Color color);
engine::Color int2Color(std::int32_t value);

/// "512B", "1.5KB", "2.0MB".
std::string BytesToString(std::int64_t size);

Networking::ErrorCode ResponseStatusToErrorCode(Networking::ResponseStatus status);

/// Empty below 1.
std::string ToRomanNumber(std::int32_t number);

/// For the texts of telemetry records. Besides what XML reserves, [ ] + and ^ go: they become blanks.
std::string XmlEscape(std::string_view text);

constexpr std::int32_t CountBits(std::int32_t value) {
    return std::popcount(static_cast<std::uint32_t>(value));
}

}  // namespace ConvertUtility
