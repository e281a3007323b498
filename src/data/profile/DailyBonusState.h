#pragma once

#include <cstdint>

namespace Data {

/// The player's streak of daily rewards. Times are Unix milliseconds of the server.
struct DailyBonusState {
    std::int64_t LastTimestamp = 0;
    std::int32_t LastNumber = 0;  // keeps counting past 7; 0 before the first reward
    std::int64_t NextTimestamp = 0;
    std::int64_t ExpireTimestamp = 0;      // after this moment the streak is broken
    std::int64_t DebugNextTimestamp = -1;  // a developer's earlier `NextTimestamp`; -1 for none

    bool operator==(const DailyBonusState&) const = default;

    template <class V> static void Fields(V& v) {
        v("LTS", &DailyBonusState::LastTimestamp);
        v("LN", &DailyBonusState::LastNumber);
        v("NTS", &DailyBonusState::NextTimestamp);
        v("ETS", &DailyBonusState::ExpireTimestamp);
    }
};

/// One daily reward as the server offers it.
struct DailyRewardEntry {
    std::int32_t SkillPoints = 0;
    std::int32_t GoldCoins = 0;
    std::int32_t PremiumCoins = 0;

    template <class V> static void Fields(V& v) {
        v("SkillPoints", &DailyRewardEntry::SkillPoints);
        v("Coins", &DailyRewardEntry::GoldCoins);
        v("Premium", &DailyRewardEntry::PremiumCoins);
    }
};

}  // namespace Data
