#pragma once

#include <algorithm>
#include <string>
#include <string_view>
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

    // What the platforms call it; empty where one has no such achievement.
    std::string GooglePlayId;
    std::string GameCenterId, GameCenterMacId;
    std::string SteamId, SteamStatId;

    /// As the platforms count it. More than the target is more than 100.
    double PercentageOf(std::int32_t progress) const {
        return TargetProgress < 2 ? (progress > 0 ? 100 : 0) : progress * 100.0 / TargetProgress;
    }

    template <class V> static void Fields(V& v) {
        v("Id", &Achievement::Id);
        v("Kind", &Achievement::Kind);
        v("Settings", &Achievement::Settings);
        v("LocalizationKey", &Achievement::LocalizationKey);
        v("DescriptionKey", &Achievement::DescriptionKey);
        v("Icon", &Achievement::Icon);
        v("Reward", &Achievement::Reward);
        v("TargetProgress", &Achievement::TargetProgress);
        v("GooglePlayId", &Achievement::GooglePlayId);
        v("GameCenterId", &Achievement::GameCenterId);
        v("GameCenterMacId", &Achievement::GameCenterMacId);
        v("SteamId", &Achievement::SteamId);
        v("SteamStatId", &Achievement::SteamStatId);
    }
};

/// The catalogue's achievements, in the order in which they are shown.
struct AchievementData {
    std::vector<Achievement> Achievements;

    // The first with that id on a platform, or none.
    const Achievement* FindAchievementWithGooglePlayId(std::string_view id) const {
        return Find(&Achievement::GooglePlayId, id);
    }
    const Achievement* FindAchievementWithGamecenterId(std::string_view id) const {
        return Find(&Achievement::GameCenterId, id);
    }
    const Achievement* FindAchievementWithGamecenterMacId(std::string_view id) const {
        return Find(&Achievement::GameCenterMacId, id);
    }
    const Achievement* FindAchievementWithSteamId(std::string_view id) const { return Find(&Achievement::SteamId, id); }

private:
    const Achievement* Find(std::string Achievement::*platformId, std::string_view id) const {
        const auto found = std::ranges::find(Achievements, id, platformId);
        return found == Achievements.end() ? nullptr : &*found;
    }
};

}  // namespace Achievements
