#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>

namespace Networking::Messages {
struct GetUserDataResponse;
}

namespace Data {

/// Other players' data, kept for a minute. Times are Unix milliseconds.
class PlayersCache {
public:
    using Reply = std::shared_ptr<Networking::Messages::GetUserDataResponse>;

    /// The cached reply, or none. A full entry also answers a brief request.
    Reply TryGetValue(const std::string& playerId, std::int64_t time, bool brief) const;
    void SetValue(std::int64_t time, Reply reply, bool brief);
    void Invalidate() { _cache.clear(); }

private:
    struct CacheEntry {
        std::int64_t SetTime = 0;
        Reply Value;
        bool IsBrief = false;
    };

    static constexpr std::int64_t Timeout = 60'000;

    std::map<std::string, CacheEntry> _cache;
};

}  // namespace Data
