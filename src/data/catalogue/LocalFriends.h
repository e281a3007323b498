#pragma once

#include <cstdint>
#include <string_view>

namespace Data {

/// One of the server's computer players whom the local social network lists as everybody's friend.
/// Nobody can link or log in with their social id.
struct LocalFriend {
    std::string_view SocialId;
    std::string_view Name;
    std::int32_t BaseRating;
};

inline constexpr LocalFriend LocalFriends[] = {
    {"900000001", "Robin Deuce", 400},   {"900000002", "Sam Slice", 600},     {"900000003", "Kim Volley", 800},
    {"900000004", "Alex Topspin", 1100}, {"900000005", "Noa Tiebreak", 1400}, {"900000006", "Charlie Ace", 1800},
};

}  // namespace Data
