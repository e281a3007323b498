#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Routine.h"

class PlayerController;
struct PlayerData;

namespace Data {
struct AchievementState;
}

namespace Achievements {

class AchievementTracker;
struct Achievement;

/// Follows all achievements of the catalogue while a player is logged in: Grid::PLC->AchievementController.
class AchievementController {
public:
    explicit AchievementController(PlayerController& player);
    ~AchievementController();

    void InitAndStartAchievemntsTracking(PlayerData& playerData);
    void ResetState();

    /// Adds an empty state if the profile has none for this achievement.
    Data::AchievementState& GetAchievementState(const Achievement& achievement) const;
    void SetAchievementProgress(const Achievement& achievement, std::int32_t progress, std::int32_t mask);

    /// Tells the server what it does not know yet, one report after the other. A failure is not shown, because no match
    /// may wait for these reports. It is made good at the next progress, or when a match has been saved.
    void BookProgress();
    bool IsBooked(const Achievement& achievement) const;

    /// Stores on the device the progress that the server does not know, until the same player logs in on this device
    /// again.
    void KeepUnbookedProgress() const;
    /// Removes what KeepUnbookedProgress has stored, for example when the player starts the career again.
    void ForgetUnbookedProgress();

    /// For developers: one line for each achievement.
    std::string GetAchievementsLog() const;

private:
    std::unique_ptr<AchievementTracker> CreateTracker(const Achievement& achievement);

    void TakeUpUnbookedProgress(PlayerData& playerData);
    engine::Routine Book();

    PlayerController& _player;
    std::vector<std::unique_ptr<AchievementTracker>> _trackers;
    std::vector<const Achievement*> _unbooked;
    engine::Handle _booking;
    bool _hasNews = false;  // whether progress was made since the booking last went through the list
};

}  // namespace Achievements
