#include "profile/achievements/AchievementTracker.h"

#include "data/rules/Competitions.h"
#include "engine/base/Format.h"
#include "profile/controller/PlayerController.h"

namespace Achievements {

void AchievementTracker::StartTrackingAchievement(PlayerData& playerData) {
    if (!PlayerDataUtility::HasAchievementState(playerData, _achievement)) RestoreProgress(playerData);
    if (!IsAchievementCompleted()) Subscribe(_whileTracking);
}

std::string AchievementTracker::GetLog() const {
    return engine::Format("\n{0}: {1}/{2}", _achievement.Id, GetAchievementState().Progress, TargetProgress());
}

const Data::AchievementState& AchievementTracker::GetAchievementState() const {
    return _controller.GetAchievementState(_achievement);
}

void AchievementTracker::UpdateAchievementProgress(std::int32_t progress, std::int32_t mask) {
    if (progress > std::max(0, GetAchievementState().Progress))
        _controller.SetAchievementProgress(_achievement, progress, mask);
    if (!IsAchievementCompleted()) return;

    AchievementComplete_E.Raise({_achievement});
    _whileTracking.Clear();
}

void AchievementTracker::ResetProgress() {
    _controller.SetAchievementProgress(_achievement, 0, 0);
}

}  // namespace Achievements
