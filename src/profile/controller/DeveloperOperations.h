#pragma once

#include <cstdint>

class PlayerController;

namespace Data {
struct CoachInfo;
struct LocationInfo;
}  // namespace Data

/// What the developers' windows change in the profile: `Grid::PLC->Developer.DebugSetCoins(500)`. The server accepts no
/// whole profile from the game, so these changes are lost at the next login.
class DeveloperOperations {
public:
    explicit DeveloperOperations(PlayerController& controller) : _controller(controller) {}

    void DebugSetAvailableSkillPoints(std::int32_t value);
    void DebugSetCoins(std::int32_t value);
    void DebugSetPremiumCoins(std::int32_t value);
    void DebugSetEnergy(std::int32_t energy);
    void DebugSetQuickMatchEnergy(std::int32_t value);
    void DebugSetUnlimitedGameplay(std::int64_t expirationTimestamp);
    void DebugSetLeagueLevel(std::int32_t value);
    void DebugSetLocation(const Data::LocationInfo& locationInfo);
    /// Dismisses the coach, whatever `isHired` says.
    void DebugSetCoachHired(bool isHired, const Data::CoachInfo& coach);
    void DebugClearInventory();
    void DebugResetTournamentCooldowns();

    /// Offers the daily reward now. The player gets nothing for taking it.
    void DebugRequestDailyReward();
    /// Makes the next daily reward due in `delay` milliseconds.
    void DebugReceiveDailyReward(std::int64_t delay);
    void DebugSetLastDailyRewardLevel(std::int32_t lastDailyRewardLevel);

private:
    PlayerController& _controller;
};
