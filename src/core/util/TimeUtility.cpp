/*
 * Turns durations into short localized texts and counts of fixed frames into seconds. ReadingOf
 * picks two neighbouring units by the length of the duration, Reading splits the seconds between
 * them, and the public methods differ only in the format that they apply.
 */
#include "core/util/TimeUtility.h"

#include "core/text/LocalizationManager.h"
#include "engine/base/Format.h"
#include "engine/scene/Clock.h"

namespace {

// A unit's length in seconds and the key of its localized abbreviation.
struct Unit {
    std::int64_t Seconds;
    const char* Key;
};

constexpr Unit Second{1, "datetime.second.short"};
constexpr Unit Minute{TimeUtility::MinuteLength / 1000, "datetime.minute.short"};
constexpr Unit Hour{TimeUtility::HourLength / 1000, "datetime.hour.short"};
constexpr Unit Day{TimeUtility::DayLength / 1000, "datetime.day.short"};
constexpr Unit Week{TimeUtility::WeekLength / 1000, "datetime.week.short"};

/// A duration in two units that suit its length.
struct Reading {
    std::int64_t Major, Minor;
    std::string MajorUnit, MinorUnit;

    // 125 seconds in minutes and seconds give Major 2 and Minor 5. What is left below the minor
    // unit is dropped.
    Reading(std::int64_t seconds, Unit major, Unit minor)
        : Major(seconds / major.Seconds - (seconds % major.Seconds < 0)),  // rounded down, even below zero
          Minor(seconds % major.Seconds / minor.Seconds),
          MajorUnit(LocalizationManager::Text(major.Key)),
          MinorUnit(LocalizationManager::Text(minor.Key)) {}

    std::string As(std::string_view format) const { return engine::Format(format, Major, Minor, MajorUnit, MinorUnit); }
};

// Each limit belongs to the larger units: 599 seconds read as 9 minutes 59 seconds, but 600 as 0
// hours 10 minutes.
Reading ReadingOf(std::int64_t seconds) {
    if (seconds < TimeUtility::SecondsForMinutesString) return {seconds, Minute, Second};
    if (seconds < TimeUtility::SecondsForHoursString) return {seconds, Hour, Minute};
    if (seconds < TimeUtility::SecondsForDaysString) return {seconds, Day, Hour};
    return {seconds, Week, Day};
}

}  // namespace

// Keeps a major part of zero, unlike SecondsToString: 45 seconds become 00 minutes and 45 seconds.
std::string TimeUtility::SecondsToTimer(std::int64_t seconds) {
    return ReadingOf(seconds).As("{0:D2}{2}:{1:D2}{3}");
}

std::string TimeUtility::SecondsToString(std::int64_t seconds) {
    const Reading reading = ReadingOf(seconds);
    // Only a leading zero is left out: 600 seconds show just 10 minutes, while 3600 show 1 hour
    // and 0 minutes.
    return reading.As(reading.Major == 0 ? "{1}{3}" : "{0}{2} {1}{3}");
}

float TimeUtility::FixedFramesCountToSeconds(std::int32_t count) {
    return static_cast<float>(count) * engine::Clock::Step;
}
