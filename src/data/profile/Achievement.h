#pragma once

#include <string>
#include <vector>

#include "data/items/RewardData.h"
#include "engine/formats/Json.h"

namespace Achievements {

/// A long-term goal of the catalogue. The player's progress is the profile's Data::AchievementState with this id.
struct Achievement {
    std::string Id;
    std::string Kind;       // the class that knows what advances it
    engine::Json Settings;  // the fields of that class
    std::string LocalizationKey;
    std::string DescriptionKey;
    std::string Icon;
    Data::RewardData Reward;
    std::int32_t TargetProgress = 1;

    template <class V> static void Fields(V& v) {
        v("Id", &Achievement::Id);
        v("Kind", &Achievement::Kind);
        v("Settings", &Achievement::Settings);
        v("LocalizationKey", &Achievement::LocalizationKey);
        v("DescriptionKey", &Achievement::DescriptionKey);
        v("Icon", &Achievement::Icon);
        v("Reward", &Achievement::Reward);
        v("TargetProgress", &Achievement::TargetProgress);
    }
};

/// The catalogue's achievements, in the order in which they are shown.
struct AchievementData {
    std::vector<Achievement> Achievements;
};

}  // namespace Achievements
