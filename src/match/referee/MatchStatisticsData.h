#pragma once

#include <optional>
#include <vector>

#include "data/catalogue/ClubTypes.h"
#include "data/profile/RewardData.h"

/// What one side did in a match.
struct MatchSideData {
    std::int32_t WinnersCount = 0;
    std::int32_t NetPoints = 0;
    std::int32_t UnforcedErrors = 0;
    std::int32_t Points = 0;
    std::int32_t Aces = 0;
    std::vector<std::int32_t> Games;  // won in each set

    template <class V> static void Fields(V& v) {
        v("WinnersCount", &MatchSideData::WinnersCount);
        v("NetPoints", &MatchSideData::NetPoints);
        v("UnforcedErrors", &MatchSideData::UnforcedErrors);
        v("Points", &MatchSideData::Points);
        v("Aces", &MatchSideData::Aces);
        v("Games", &MatchSideData::Games);
    }
};

/// The sum of a match. The bottom side is the local player's.
struct MatchStatisticsData {
    std::optional<std::int32_t> SetsCount;  // none for a single tiebreak
    std::optional<std::int32_t> GamesCount;
    bool IsCanceled = false;
    MatchSideData TopPlayer;
    MatchSideData BottomPlayer;
    Data::RewardData Reward;
    float Duration = 0;  // seconds with a ball in play
    bool FullGame = false;
    ClubTypes ClubType = ClubTypes::England;

    template <class V> static void Fields(V& v) {
        v("SetsCount", &MatchStatisticsData::SetsCount);
        v("GamesCount", &MatchStatisticsData::GamesCount);
        v("Canceled", &MatchStatisticsData::IsCanceled);
        v("TopPlayer", &MatchStatisticsData::TopPlayer);
        v("BottomPlayer", &MatchStatisticsData::BottomPlayer);
        v("Reward", &MatchStatisticsData::Reward);
        v("Duration", &MatchStatisticsData::Duration);
        v("FullGame", &MatchStatisticsData::FullGame);
        v("ClubType", &MatchStatisticsData::ClubType);
    }
};
