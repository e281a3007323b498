#pragma once

#include "backend/messages/GetUserDataResponse.h"
#include "data/profile/PlayerData.h"

/// Completes and repairs what the server sent. Every profile passes through here before anybody reads it, the
/// player's own and those of others, also short ones.
namespace PlayerDataUtility {

/// Completes the whole reply: does everything below, and prepares the agent. Throws when the reply holds no profile.
Networking::Messages::GetUserDataResponse& PostProcessUserData(Networking::Messages::GetUserDataResponse& reply);

/// Gives the character a known skin and clothes that suit it, and works out all derived members.
PlayerData& PostProcessPlayerData(PlayerData& playerData);
/// Completes the statistics. To be called again whenever they have been replaced.
void PostProcessPlayerStats(PlayerData& playerData);
void PostprocessTutorialSteps(PlayerData& playerData);

/// Chooses the matches that the profile shows: the last ones or, when none of them can be watched, the agent's best.
void PostProcessLastMatches(Networking::Messages::GetUserDataResponse& reply);
/// How many of those matches can be watched.
std::int32_t CountAvailableHighlights(const PlayerData& playerData);
LeagueFixtures ConvertHighlightInfoToFixture(const Data::MatchHighlightInfo& highlight, const PlayerData& playerData);

}  // namespace PlayerDataUtility
