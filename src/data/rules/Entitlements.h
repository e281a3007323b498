#pragma once

#include "data/profile/PlayerData.h"

/// What the player holds for a time. An entitlement still holds in its last millisecond. Ends and durations may be
/// Data::Unlimited, and what is unlimited stays so whatever is added to it.
namespace PlayerDataUtility {

bool HasPremiumMembership(const PlayerData& playerData, std::int64_t timestamp);
/// The milliseconds that are left of the membership.
std::int64_t GetPremiumMembershipDuration(const PlayerData& playerData, std::int64_t timestamp);
/// Extends the membership and returns its new end.
std::int64_t AddPremiumMembership(PlayerData& playerData, std::int64_t timestamp, std::int64_t duration);

bool HasPremiumBoost(const PlayerData& playerData, std::int64_t timestamp);

/// Whether league and quick matches cost nothing now.
bool HasUnlimitedGameplay(const PlayerData& playerData, std::int64_t timestamp);
std::int64_t GetUnlimitedGameplayDuration(const PlayerData& playerData, std::int64_t timestamp);
void AddUnlimitedGameplay(PlayerData& playerData, std::int64_t timestamp, std::int64_t duration);

bool HasCustomMatchDuration(const PlayerData& playerData);

}  // namespace PlayerDataUtility
