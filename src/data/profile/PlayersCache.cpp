/*
 * Answers repeated requests for a player from earlier replies while they are fresh and full
 * enough.
 */
#include "data/profile/PlayersCache.h"

#include "backend/messages/GetUserDataResponse.h"

namespace Data {

PlayersCache::Reply PlayersCache::TryGetValue(const std::string& playerId, std::int64_t time, bool brief) const {
    const auto found = _cache.find(playerId);
    if (found == _cache.end()) return nullptr;

    const CacheEntry& entry = found->second;
    // The limit is inclusive: an entry set at 100,000 still answers at 160,000.
    const bool answers = entry.SetTime >= time - Timeout && (brief || !entry.IsBrief);
    return answers ? entry.Value : nullptr;
}

void PlayersCache::SetValue(std::int64_t time, Reply reply, bool brief) {
    // The id is read before the reply is moved away. A brief reply also replaces a full one.
    CacheEntry& entry = _cache[reply->UserData->ID];
    entry = {time, std::move(reply), brief};
}

}  // namespace Data
