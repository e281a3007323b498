#pragma once

#include "data/profile/Achievement.h"
#include "data/profile/PlayerData.h"
#include "engine/base/Event.h"

namespace Achievements {

class AchievementController;

/// Follows one achievement of the catalogue while a player is logged in. Each kind listens to its own events, and is
/// set up by the `Settings` of the achievement. All progress is stored and reported at once.
class AchievementTracker {
public:
    struct AchievementCompleteEventArgs {
        const Achievement& CompletedAchievement;
    };

    static inline engine::Event<const AchievementCompleteEventArgs&> AchievementComplete_E;

    AchievementTracker(AchievementController& controller, const Achievement& achievement)
        : _controller(controller), _achievement(achievement) {}
    virtual ~AchievementTracker() = default;

    /// Does nothing for an achievement that is complete.
    void StartTrackingAchievement(PlayerData& playerData);
    bool IsAchievementCompleted() const { return GetAchievementState().Progress >= _achievement.TargetProgress; }
    /// For developers.
    virtual std::string GetLog() const;

protected:
    /// For a profile that has no state for this achievement yet: counts what its statistics have earned already.
    virtual void RestoreProgress(PlayerData&) {}
    virtual void Subscribe(engine::Connections& whileTracking) = 0;

    const Data::AchievementState& GetAchievementState() const;
    std::int32_t TargetProgress() const { return _achievement.TargetProgress; }
    void IncAchievementProgress() { UpdateAchievementProgress(GetAchievementState().Progress + 1); }
    /// Never lowers the progress.
    void UpdateAchievementProgress(std::int32_t progress, std::int32_t mask = 0);
    void ResetProgress();

private:
    AchievementController& _controller;
    const Achievement& _achievement;
    engine::Connections _whileTracking;
};

}  // namespace Achievements
