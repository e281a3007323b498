#pragma once

#include <map>
#include <string>
#include <vector>

#include "data/competition/LeaderboardRecord.h"
#include "data/profile/CacheStorage.h"

namespace Data {

/// Leaderboard pages by league level and key ("Global" or a region), kept for two minutes.
/// All levels below 1 are the same page. Times are Unix milliseconds.
class LeaderboardCache {
public:
    using Page = std::vector<LeaderboardRecord>;

    /// The cached page, or none.
    const Page* TryGetValue(const std::string& key, std::int32_t level, std::int64_t time) const;
    void SetValue(const std::string& key, std::int32_t level, std::int64_t time, Page records);
    void Invalidate() { _values.clear(); }

private:
    static constexpr std::int64_t Timeout = 120'000;

    std::map<std::pair<std::int32_t, std::string>, CacheStorage<Page>> _values;
};

}  // namespace Data
