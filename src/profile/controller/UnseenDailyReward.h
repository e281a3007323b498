#pragma once

#include <optional>
#include <vector>

#include "data/profile/DailyBonusState.h"

struct PlayerData;

/// The daily reward that the server has granted and the player has not seen yet, because they left at the cards. It is
/// kept on this computer, and the cards are shown once more.
struct UnseenDailyReward {
    std::int32_t Day = 1;         // of the week of rewards, from 1
    std::int64_t ServerTime = 0;  // when it was granted
    std::vector<Data::DailyRewardEntry> Cards;

    template <class V> static void Fields(V& v) {
        v("Day", &UnseenDailyReward::Day);
        v("ServerTime", &UnseenDailyReward::ServerTime);
        v("Cards", &UnseenDailyReward::Cards);
    }

    static std::optional<UnseenDailyReward> Find(const PlayerData& player);
    static void Forget(const PlayerData& player);
    void KeepFor(const PlayerData& player) const;
};
