#pragma once

#include <cstdint>

class PlayerController;

namespace Data {
struct CoachInfo;
struct LocationInfo;
}  // namespace Data

/// What the developers' windows do to the profile: `Grid::PLC->Developer.DebugSetCoins(500)`. No server takes a whole
/// profile from a client, so these changes last until the next login.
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
    /// Dismisses the coach, whatever the flag says.
    void DebugSetCoachHired(bool isHired, const Data::CoachInfo& coach);
    void DebugClearInventory();
    void DebugResetTournamentCooldowns();

    /// Offers the daily reward now; taking it credits nothing.
    void DebugRequestDailyReward();
    /// Lets the next one come due in `delay` milliseconds.
    void DebugReceiveDailyReward(std::int64_t delay);
    void DebugSetLastDailyRewardLevel(std::int32_t lastDailyRewardLevel);

private:
    PlayerController& _controller;
};
