#pragma once

#include "core/types/MatchTypes.h"
#include "data/profile/PlayerData.h"

/// All that the reward of a match depends on.
struct PlayedMatch {
    MatchTypes Type = MatchTypes::League;
    ::TrainingType TrainingType = ::TrainingType::None;
    ::TutorialType TutorialType = ::TutorialType::Common;
    bool IsHelpMatch = false;
    bool IsVictory = false;
    bool IsInterrupted = false;
    bool IsFirstRunTutorialComplete = true;  // until it is, an interrupted training still pays
};

/// What matches and leagues earn. Nothing here credits anything.
namespace PlayerDataUtility {

/// With the player's premium status as it is at `serverTime`. Throws for a type that is no match.
Data::RewardData GetMatchReward(const PlayerData& playerData, const PlayedMatch& match, std::int64_t serverTime);

/// Places 1 to 3 earn something. A game that was paid for gives twice as much.
Data::LeagueReward GetLeagueReward(std::int32_t leagueLevel, std::int32_t place, std::int32_t newLeagueLevel,
                                   bool isFreeToPlayApp);

}  // namespace PlayerDataUtility
