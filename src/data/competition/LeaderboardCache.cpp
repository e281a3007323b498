#include "data/competition/LeaderboardCache.h"

namespace Data {

const LeaderboardCache::Page* LeaderboardCache::TryGetValue(const std::string& key, std::int32_t level,
                                                            std::int64_t time) const {
    const auto found = _values.find({std::max(level, 0), key});
    return found == _values.end() ? nullptr : found->second.TryGetValue(time);
}

void LeaderboardCache::SetValue(const std::string& key, std::int32_t level, std::int64_t time, Page records) {
    CacheStorage<Page>& storage = _values[{std::max(level, 0), key}];
    storage.Timeout = Timeout;
    storage.SetValue(time, std::move(records));
}

}  // namespace Data
