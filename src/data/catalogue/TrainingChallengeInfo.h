#pragma once

#include <optional>
#include <string>

#include "core/types/MatchTypes.h"
#include "core/types/TutorialMatchMode.h"
#include "data/catalogue/Requirements.h"
#include "data/items/RewardData.h"

namespace Data {

/// A short lesson that teaches one technique and pays once: GameConfig::Challenges.
struct TrainingChallengeInfo {
    TutorialType Type = TutorialType::Common;
    std::string NameKey;
    std::string KeyboardNameKey;  // these two are empty where one name suits any device
    std::string GamepadNameKey;
    std::optional<TutorialMatchMode> RequiredControlMode;
    Data::Requirements Requirements;
    RewardData Reward;

    std::string LocalizedName() const;

    /// Whether the list shows it. The match tutorial teaches everybody to swipe, so the lesson for those who
    /// learnt to tap is never shown.
    bool IsAvailableForPlayer(const PlayerData&) const {
        return !RequiredControlMode || RequiredControlMode == TutorialMatchMode::Swipe;
    }
};

}  // namespace Data
