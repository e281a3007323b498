#pragma once

#include <cstdint>
#include <string>

#include "engine/base/DateTime.h"

/// All times that are stored, compared or sent are milliseconds since the beginning of 1970, in UTC. This class reads
/// only the device's clock; Grid::Backend knows the server's time.
class TimeUtility {
public:
    // Milliseconds
    static constexpr std::int64_t MinuteLength = 60'000;
    static constexpr std::int64_t HourLength = 60 * MinuteLength;
    static constexpr std::int64_t DayLength = 24 * HourLength;
    static constexpr std::int64_t WeekLength = 7 * DayLength;

    // Durations below these numbers of seconds are shown in minutes, hours and days; longer ones in weeks.
    static constexpr std::int64_t SecondsForMinutesString = 600;
    static constexpr std::int64_t SecondsForHoursString = 86'400;
    static constexpr std::int64_t SecondsForDaysString = 604'800;

    /// Whether a clock that shows this time can be right.
    static constexpr bool IsCredible(std::int64_t time) {
        constexpr std::int64_t year2000 = 946'684'800'000, year2100 = 4'102'444'800'000;
        return time >= year2000 && time < year2100;
    }

    static constexpr engine::DateTime Zero{engine::DateTime::UnixEpochTicks};

    static std::int64_t UnixTimeStampNow() { return UtcToUnixTimestamp(engine::DateTime::UtcNow()); }

    static engine::DateTime UnixTimestampToUtc(std::int64_t ms) { return engine::DateTime::FromUnixMilliseconds(ms); }
    static engine::DateTime UnixTimestampToLocal(std::int64_t ms) { return UnixTimestampToUtc(ms).ToLocal(); }
    static std::int64_t UtcToUnixTimestamp(engine::DateTime utc) { return utc.UnixMilliseconds(); }
    static std::int64_t LocalToUnixTimestamp(engine::DateTime local) { return UtcToUnixTimestamp(local.ToUtc()); }

    /// For countdowns, in the player's language: "02m:05s".
    static std::string SecondsToTimer(std::int64_t seconds);
    static std::string MillisecondsToTimer(std::int64_t ms) { return SecondsToTimer(ms / 1000); }

    /// For labels, in the player's language: "1d 1h", "45s".
    static std::string SecondsToString(std::int64_t seconds);
    static std::string MillisecondsToString(std::int64_t ms) { return SecondsToString(ms / 1000); }

    static constexpr std::int64_t DaysToMilliseconds(std::int64_t days) { return days * DayLength; }
    static float FixedFramesCountToSeconds(std::int32_t count);
};
