#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// What a calendar and a clock show, in ticks of 100 ns since the year 1 began. It knows no time zone: whether it is
/// UTC or local is told by where it comes from.
class DateTime {
public:
    static constexpr std::int64_t TicksPerMillisecond = 10'000;
    static constexpr std::int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
    static constexpr std::int64_t UnixEpochTicks = 621'355'968'000'000'000;

    struct Calendar {
        int Year = 1, Month = 1, Day = 1, Hour = 0, Minute = 0, Second = 0;
    };

    constexpr DateTime() = default;
    constexpr explicit DateTime(std::int64_t ticks) : _ticks(ticks) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    /// Moments outside the years 1 to 9999 become the nearest one inside.
    static DateTime FromUnixMilliseconds(std::int64_t milliseconds);

    /// The machine's wall clock.
    static DateTime UtcNow();
    static DateTime Now() { return UtcNow().ToLocal(); }

    /// For tests and scripts: stops the wall clock at this UTC time; none lets it run again.
    static void SetUtcNow(std::optional<DateTime> now);

    constexpr std::int64_t Ticks() const { return _ticks; }
    /// Milliseconds since 1970, truncated toward zero.
    constexpr std::int64_t UnixMilliseconds() const { return (_ticks - UnixEpochTicks) / TicksPerMillisecond; }
    Calendar ToCalendar() const;

    DateTime ToLocal() const;
    DateTime ToUtc() const;

    /// Knows yyyy yy MMM MM dd HH hh mm ss and f to fffffff, and copies everything else. The pattern "o" is ISO 8601
    /// for a UTC time.
    std::string ToString(std::string_view pattern = "MM/dd/yyyy HH:mm:ss") const;

    constexpr auto operator<=>(const DateTime&) const = default;

private:
    std::int64_t _ticks = 0;
};

/// Milliseconds on the machine's monotonic clock, from an arbitrary start. A manual engine clock does not drive it.
std::int64_t MonotonicMilliseconds();
/// For tests and scripts: stops that clock at this time; none lets it run again.
void SetMonotonicMilliseconds(std::optional<std::int64_t> now);

}  // namespace engine
