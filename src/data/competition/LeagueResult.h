#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Data {

struct LeagueReward {
    std::int32_t Level = 0;  // the league that the player enters
    std::int32_t Coins = 0;
    std::int32_t SkillPoints = 0;
    std::int32_t PremiumCoins = 0;

    template <class V> static void Fields(V& v) {
        v("Level", &LeagueReward::Level);
        v("Coins", &LeagueReward::Coins);
        v("SkillPoints", &LeagueReward::SkillPoints);
        v("Premium", &LeagueReward::PremiumCoins);
    }
};

/// How a season ended for the player.
struct LeagueResult {
    std::string ID;
    std::int32_t ClGames = 0;
    std::int32_t DayLengthInSec = 0;
    std::int32_t DurSec = 0;
    std::int64_t FirstDayUS = 0;  // the start in Unix seconds; it tells the seasons apart
    std::int32_t Games = 0;
    std::int32_t Loses = 0;
    std::int32_t MaxDays = 0;
    std::int32_t Points = 0;
    std::int32_t Wins = 0;
    std::int32_t Place = 0;
    std::int32_t Level = 0;
    LeagueReward Reward;

    static constexpr std::string_view SprintId = "SPRINT";

    /// Whether each victory was worth one place.
    bool IsSprint() const { return ID == SprintId; }
    bool HasCup() const { return Place >= 1 && Place <= 3; }
    std::string SeasonId() const { return ID + "." + std::to_string(FirstDayUS / 100); }
    /// Unix milliseconds.
    std::int64_t EndTime() const { return (FirstDayUS + std::int64_t{DayLengthInSec} * MaxDays) * 1000; }

    template <class V> static void Fields(V& v) {
        v("id", &LeagueResult::ID);
        v("ClGames", &LeagueResult::ClGames);
        v("DayLengthInSec", &LeagueResult::DayLengthInSec);
        v("DurSec", &LeagueResult::DurSec);
        v("FirstDayUS", &LeagueResult::FirstDayUS);
        v("Games", &LeagueResult::Games);
        v("Loses", &LeagueResult::Loses);
        v("MaxDays", &LeagueResult::MaxDays);
        v("Points", &LeagueResult::Points);
        v("Wins", &LeagueResult::Wins);
        v("Place", &LeagueResult::Place);
        v("Level", &LeagueResult::Level);
        v("Reward", &LeagueResult::Reward);
    }
};

}  // namespace Data
