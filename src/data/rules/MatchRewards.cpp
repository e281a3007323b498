#include "data/rules/MatchRewards.h"

#include "data/catalogue/GameConfig.h"
#include "data/rules/Competitions.h"
#include "data/rules/Entitlements.h"
#include "data/rules/Levels.h"
#include "engine/base/ArgumentException.h"
#include "engine/math/Math.h"

using namespace Data;

namespace PlayerDataUtility {

namespace {

RewardData TrainingTable(TrainingType type, bool isVictory) {
    switch (type) {
        case TrainingType::Mirror:
            return isVictory ? GameConfig::MirrorTrainingVictoryReward : GameConfig::MirrorTrainingLooseReward;
        case TrainingType::Advanced:
            return isVictory ? GameConfig::AdvancedTrainingVictoryReward : GameConfig::AdvancedTrainingLooseReward;
        default: return isVictory ? GameConfig::BasicTrainingVictoryReward : GameConfig::BasicTrainingLooseReward;
    }
}

RewardData RewardWithoutPremium(const PlayerData& playerData, const PlayedMatch& match) {
    const auto rated = [&](const RewardData& victory, const RewardData& loss) {
        if (match.IsInterrupted) return RewardData{};
        return AdjustXpReward(playerData, match.IsVictory ? victory : loss, /*convert*/ true);
    };
    const auto training = [&](TrainingType type, bool paysNothing) {
        if (paysNothing) return RewardData{};
        return AdjustXpReward(playerData, TrainingTable(type, match.IsVictory), /*convert*/ false);
    };
    const bool isUnpaidLesson = match.IsHelpMatch || (match.IsInterrupted && match.IsFirstRunTutorialComplete);

    switch (match.Type) {
        case MatchTypes::League:
        case MatchTypes::Tournament: return rated(GameConfig::LeagueVictoryReward, GameConfig::LeagueLooseReward);
        case MatchTypes::Quick: return rated(GameConfig::QuickMatchVictoryReward, GameConfig::QuickMatchLooseReward);
        case MatchTypes::Training: return training(match.TrainingType, isUnpaidLesson);
        case MatchTypes::Tutorial: return training(TrainingType::Basic, isUnpaidLesson);
        case MatchTypes::Friendly:
        case MatchTypes::Developer: return training(TrainingType::Basic, match.IsInterrupted);
        case MatchTypes::Free:
        case MatchTypes::Server:
        case MatchTypes::Replay:
        case MatchTypes::None: return {};
    }
    throw engine::ArgumentException("match", "Match type is not supported");
}

}  // namespace

RewardData GetMatchReward(const PlayerData& playerData, const PlayedMatch& match, std::int64_t serverTime) {
    if (match.Type == MatchTypes::Tutorial) {
        if (const TrainingChallengeInfo* challenge = GameConfig::GetTrainingChallenge(match.TutorialType)) {
            return match.IsInterrupted || IsChallengeCompleted(playerData, *challenge) ? RewardData{}
                                                                                       : challenge->Reward;
        }
    }

    // What is doubled here may pass the ceiling of skill points, and is not cut again.
    RewardData reward = RewardWithoutPremium(playerData, match);
    const std::int32_t memberFactor = HasPremiumMembership(playerData, serverTime) ? 2 : 1;
    reward.Coins *= memberFactor;
    reward.SkillPoints *= memberFactor;
    reward.PremiumCoins *= HasPremiumBoost(playerData, serverTime) ? 3 : memberFactor;
    return reward;
}

LeagueReward GetLeagueReward(std::int32_t leagueLevel, std::int32_t place, std::int32_t newLeagueLevel,
                             bool isFreeToPlayApp) {
    if (place < 1 || place > 3) return {.Level = newLeagueLevel};

    constexpr float coinsPerLevel = 35.0f / 18;
    constexpr float skillPointsPerLevel = 35.0f / 22;
    constexpr double divisorByPlace[] = {1, 1.5, 2};

    const auto grown = [&](float perLevel) {
        return 5 + engine::RoundToInt(static_cast<float>(leagueLevel - 1) * perLevel);
    };
    const auto share = [&](std::int32_t winners) {
        return engine::RoundToInt(winners / divisorByPlace[place - 1]) * (isFreeToPlayApp ? 1 : 2);
    };
    return {.Level = newLeagueLevel,
            .Coins = share(grown(coinsPerLevel)),
            .SkillPoints = share(grown(skillPointsPerLevel)),
            .PremiumCoins = share(leagueLevel < 6    ? 2
                                  : leagueLevel < 15 ? 3
                                                     : 4)};
}

}  // namespace PlayerDataUtility
