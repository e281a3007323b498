#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Two to four numbers with points between them. 0.17 is later than 0.9.
struct Version {
    static constexpr std::int32_t Absent = -1;

    std::int32_t Major = 0;
    std::int32_t Minor = 0;
    std::int32_t Build = Absent;
    std::int32_t Revision = Absent;

    static std::optional<Version> TryParse(std::string_view text);
    std::string ToString() const;

    constexpr auto operator<=>(const Version&) const = default;
};
