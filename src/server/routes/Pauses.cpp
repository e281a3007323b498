/*
 * Counts under a name how often something was done, and tells whether a pause is due. MustWait
 * does not count, so callers do that with Count.
 */
#include "server/routes/Pauses.h"

#include "core/util/TimeUtility.h"

namespace Server {

namespace {

constexpr std::int64_t FirstPause = 1000;  // milliseconds
constexpr std::int64_t TimeToForget = TimeUtility::HourLength;

}  // namespace

bool Pauses::MustWait(const std::string& who, Rule rule) {
    const std::int64_t now = TimeUtility::UnixTimeStampNow();
    std::erase_if(_records, [&](const auto& entry) { return std::abs(now - entry.second.LastTime) > TimeToForget; });

    const auto found = _records.find(who);
    if (found == _records.end() || found->second.Times < rule.FreeTimes) return false;
    // With 500 free times and a longest pause of 4000, a count of 500 gives 1000 ms, 501 gives
    // 2000, and 502 or more 4000. The limit of 10 keeps the shift from overflowing.
    const std::int64_t pause =
        std::min(FirstPause << std::min(found->second.Times - rule.FreeTimes, 10), rule.LongestPause);
    return std::abs(now - found->second.LastTime) < pause;
}

void Pauses::Count(const std::string& who) {
    Record& record = _records[who];
    record.Times += 1;
    record.LastTime = TimeUtility::UnixTimeStampNow();
}

}  // namespace Server
