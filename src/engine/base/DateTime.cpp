/*
 * Converts between tick counts, calendar fields, Unix time and text, and reads the wall clock and
 * the monotonic clock. Calendar work goes through whole Unix seconds and the C library, while
 * offsets are added to the ticks, so fractions of a second survive a change of zone. Both clocks
 * first look at an atomic that can hold them at a fixed time.
 */
#include "engine/base/DateTime.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <ctime>

#include "engine/base/Statics.h"

namespace engine {
namespace {

constexpr std::int64_t LastTick = 3'155'378'975'999'999'999;  // the end of the year 9999
// Not 0, because that is a valid time to stop at.
constexpr std::int64_t Running = -1;

std::atomic<std::int64_t> stoppedAt = Running, monotonicStoppedAt = Running;
const StaticReset letClocksRun{[] { stoppedAt = monotonicStoppedAt = Running; }};

std::time_t UnixSeconds(DateTime time) {
    // Dividing before subtracting rounds down before 1970 as well: half a second before the epoch
    // gives -1, not 0.
    return time.Ticks() / DateTime::TicksPerSecond - DateTime::UnixEpochTicks / DateTime::TicksPerSecond;
}

std::tm BrokenDown(DateTime time) {
    const std::time_t seconds = UnixSeconds(time);
    std::tm parts{};
    gmtime_r(&seconds, &parts);
    return parts;
}

std::string Padded(std::int64_t number, std::size_t digits) {
    const std::string text = std::to_string(number);
    // A number longer than the width is kept whole; without `min` the unsigned difference would
    // wrap around.
    return std::string(digits - std::min(digits, text.size()), '0') + text;
}

/// `run` is one letter of a pattern, repeated.
std::string PartText(std::string_view run, const DateTime::Calendar& date, std::int64_t fraction) {
    constexpr const char* Months[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                      "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    const std::size_t width = run.size();
    switch (run.front()) {
        case 'y': return Padded(width <= 2 ? date.Year % 100 : date.Year, width);
        case 'M': return width >= 3 ? Months[date.Month - 1] : Padded(date.Month, width);
        case 'd': return Padded(date.Day, width);
        case 'H': return Padded(date.Hour, width);
        // Hours 0 and 12 both show as 12, and 13 as 1.
        case 'h': return Padded((date.Hour + 11) % 12 + 1, width);
        case 'm': return Padded(date.Minute, width);
        case 's': return Padded(date.Second, width);
        // Cut, not rounded: 5 ms are 50'000 ticks, padded to 0050000, and fff shows 005.
        case 'f': return Padded(fraction, 7).substr(0, width);
        default: return std::string(run);
    }
}

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    std::tm parts{.tm_sec = second,
                  .tm_min = minute,
                  .tm_hour = hour,
                  .tm_mday = day,
                  .tm_mon = month - 1,
                  .tm_year = year - 1900};
    // `timegm` reads the fields without a zone and carries over what is out of range, so 32
    // January becomes 1 February.
    _ticks = UnixEpochTicks + timegm(&parts) * TicksPerSecond;
}

DateTime DateTime::FromUnixMilliseconds(std::int64_t milliseconds) {
    // Clamped while still in milliseconds, so the product below cannot overflow.
    milliseconds = std::clamp(milliseconds, DateTime(0).UnixMilliseconds(), DateTime(LastTick).UnixMilliseconds());
    return DateTime(UnixEpochTicks + milliseconds * TicksPerMillisecond);
}

DateTime DateTime::UtcNow() {
    // Read once, so a change from another thread cannot come between the test and the use.
    if (const std::int64_t ticks = stoppedAt; ticks != Running) return DateTime(ticks);

    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TicksPerSecond>>;
    return DateTime(UnixEpochTicks + duration_cast<Ticks>(std::chrono::system_clock::now().time_since_epoch()).count());
}

void DateTime::SetUtcNow(std::optional<DateTime> now) {
    stoppedAt = now ? now->Ticks() : Running;
}

DateTime::Calendar DateTime::ToCalendar() const {
    const std::tm parts = BrokenDown(*this);
    return {parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday, parts.tm_hour, parts.tm_min, parts.tm_sec};
}

DateTime DateTime::ToLocal() const {
    const std::time_t seconds = UnixSeconds(*this);
    std::tm local{};
    localtime_r(&seconds, &local);
    // The result bears no mark of being local; converting it again would shift it again.
    return DateTime(_ticks + local.tm_gmtoff * TicksPerSecond);
}

DateTime DateTime::ToUtc() const {
    std::tm local = BrokenDown(*this);
    local.tm_isdst = -1;  // the zone's rules decide
    // `mktime` takes the fields as local time. For 12:00 in a zone two hours ahead it gives 10:00
    // UTC, so the difference is -7200 s.
    return DateTime(_ticks + (std::mktime(&local) - UnixSeconds(*this)) * TicksPerSecond);
}

std::string DateTime::ToString(std::string_view pattern) const {
    if (pattern == "o") pattern = "yyyy-MM-ddTHH:mm:ss.fffffffZ";

    const Calendar date = ToCalendar();
    std::string text;
    while (!pattern.empty()) {
        // "HH:mm" falls into "HH", ":" and "mm". At the last run nothing else is found, and
        // `substr` takes the rest.
        const std::string_view run = pattern.substr(0, pattern.find_first_not_of(pattern.front()));
        text += PartText(run, date, _ticks % TicksPerSecond);
        pattern.remove_prefix(run.size());
    }
    return text;
}

std::int64_t MonotonicMilliseconds() {
    if (const std::int64_t time = monotonicStoppedAt; time != Running) return time;

    return duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

void SetMonotonicMilliseconds(std::optional<std::int64_t> now) {
    monotonicStoppedAt = now.value_or(Running);
}

}  // namespace engine
