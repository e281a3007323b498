#pragma once

#include <cstdint>
#include <string>

#include "data/profile/StringIdLookupList.h"

namespace Data {

struct AchievementState {
    std::string Id;
    std::int32_t Progress = 0;
    std::int32_t ConditionMask = 0;  // for achievements that collect different things: which ones are in
    bool IsRewardClaimed = false;

    template <class V> static void Fields(V& v) {
        v("ID", &AchievementState::Id);
        v("Progress", &AchievementState::Progress);
        v("Mask", &AchievementState::ConditionMask);
        v("Claimed", &AchievementState::IsRewardClaimed);
    }
};

/// How far the player has come with each achievement.
class PlayerAchievements : public StringIdLookupList<AchievementState, &AchievementState::Id> {
public:
    /// Adds an empty state when there is none.
    AchievementState& GetAchievementState(const std::string& id) {
        Add({id});
        return *Find(id);
    }
};

}  // namespace Data
