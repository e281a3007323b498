/*
 * Checks how durations are worded, how clock readings become millisecond stamps and how those turn
 * into local time. The clock and the time zone are set by the tests themselves, so the results do
 * not depend on the machine.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>

#include "core/util/TimeUtility.h"
#include "support/GameRig.h"

using engine::DateTime;

namespace {

TEST(TimeUtility, DurationsAreToldInTheTwoUnitsThatSuitThem) {
    GameRig rig;
    const struct {
        std::int64_t Seconds;
        const char *Timer, *Label;
    } cases[] = {{0, "00m:00s", "0s"},           {125, "02m:05s", "2m 5s"},     {599, "09m:59s", "9m 59s"},
                 {600, "00h:10m", "10m"},        {3600, "01h:00m", "1h 0m"},    {90'000, "01d:01h", "1d 1h"},
                 {604'799, "06d:23h", "6d 23h"}, {604'800, "01w:00d", "1w 0d"}, {-5, "-01m:-05s", "-1m -5s"}};
    for (const auto& c : cases) {
        EXPECT_EQ(TimeUtility::SecondsToTimer(c.Seconds), c.Timer);
        EXPECT_EQ(TimeUtility::SecondsToString(c.Seconds), c.Label);
    }
    EXPECT_EQ(TimeUtility::MillisecondsToTimer(59'999), "00m:59s");
}

TEST(TimeUtility, StampsAreTruncated) {
    GameRig rig;
    // One tick short of a full second must still count as 999 milliseconds.
    DateTime::SetUtcNow(DateTime(TimeUtility::Zero.Ticks() + DateTime::TicksPerSecond - 1));
    EXPECT_EQ(TimeUtility::UnixTimeStampNow(), 999);
    EXPECT_EQ(static_cast<std::int32_t>(DateTime(2024, 1, 1).Ticks()), -1'728'004'096) << "The seed of a match";
}

TEST(TimeUtility, LocalTimeFollowsTheZoneAndItsSummer) {
    // POSIX zones count westwards, so CET-1 is an hour ahead of UTC; the rest names the changes of
    // summer time.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", /*overwrite*/ true);
    tzset();
    const std::int64_t summerNoon = TimeUtility::UtcToUnixTimestamp({2025, 7, 1, 12});

    EXPECT_EQ(summerNoon, 1'751'371'200'000);
    EXPECT_EQ(TimeUtility::UnixTimestampToLocal(summerNoon), DateTime(2025, 7, 1, 14));
    EXPECT_EQ(TimeUtility::LocalToUnixTimestamp({2025, 7, 1, 14}), summerNoon);
    EXPECT_EQ(DateTime(2025, 1, 1, 12).ToLocal(), DateTime(2025, 1, 1, 13));

    // The variable belongs to the whole process and would otherwise shift later tests.
    unsetenv("TZ");
    tzset();
}

}  // namespace
