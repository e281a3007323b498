#pragma once

#include <memory>
#include <string>
#include <vector>

class PlayerController;
struct PlayerData;

namespace Data {
struct AchievementState;
}

namespace Achievements {

class AchievementTracker;
struct Achievement;

/// Tracks all achievements of the catalogue from a login to its end: Grid::PLC->AchievementController.
class AchievementController {
public:
    explicit AchievementController(PlayerController& player);
    ~AchievementController();

    void InitAndStartAchievemntsTracking(PlayerData& playerData);
    void ResetState();

    /// Adds an empty state when the profile has none.
    Data::AchievementState& GetAchievementState(const Achievement& achievement) const;
    void SetAchievementProgress(const Achievement& achievement, std::int32_t progress, std::int32_t mask);
    /// For developers: a line for each.
    std::string GetAchievementsLog() const;

private:
    std::unique_ptr<AchievementTracker> CreateTracker(const Achievement& achievement);

    PlayerController& _player;
    std::vector<std::unique_ptr<AchievementTracker>> _trackers;
};

}  // namespace Achievements
