#include "data/catalogue/TournamentInfo.h"

#include "core/text/LocalizationManager.h"
#include "engine/base/ArgumentException.h"

namespace Data {

std::string TournamentInfo::LocalizedName() const {
    return LocalizationManager::Text(NameKey);
}

std::string TournamentInfo::LocalizedDifficulty() const {
    return LocalizationManager::Text(engine::Format("tournament.difficulty.{0}", Difficulty));
}

std::string TournamentInfo::GetLocalizedRoundName(std::int32_t round) const {
    switch (Rounds - round) {
        case 0: return LocalizationManager::Text("league.tournament.round.final");
        case 1: return LocalizationManager::Text("league.tournament.round.halffinal");
        case 2: return LocalizationManager::Text("league.tournament.round.quarterfinal");
        default: return LocalizationManager::Format("league.tournament.round.format", round);
    }
}

RewardData TournamentInfo::GetRewardForPosition(std::int32_t position, bool isFreeToPlay) const {
    if (position < 1) throw engine::ArgumentException("position", "Player position in tournament must be positive");
    if (position > std::ssize(Rewards)) return {};

    RewardData reward = Rewards[position - 1];
    if (!isFreeToPlay) reward.Multiply(2);
    return reward;
}

}  // namespace Data
