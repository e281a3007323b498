#pragma once

#include <string_view>

#include "data/catalogue/GameplayActionInfo.h"
#include "data/catalogue/LocationInfo.h"
#include "data/profile/PlayerData.h"

/// Small things that many parts of the game ask about a player.
namespace PlayerDataUtility {

/// Characters, not bytes, without the blanks at both ends. Other white space counts.
std::int32_t GetTrimmedLength(std::string_view text);
bool IsValidPlayerName(std::string_view name);
bool IsValidClanName(std::string_view name);
/// Whether an automatic test plays under this name.
bool IsAutotestName(std::string_view name);

/// The player's choice, unless they were drawn out of the test of the arcade mode.
GameplayMode GetGameplayMode(const PlayerData& playerData);
void SetGameplayMode(PlayerData& playerData, GameplayMode mode);
bool IsGameplayModeTester(const PlayerData& playerData);

bool IsStepDisabled(const PlayerData& playerData, std::int32_t stepId);
bool CanShowQuickMatchCharacter(const PlayerData& playerData);

bool IsLinkedToFacebook(const PlayerData& playerData);
bool WasEverLinkedToFacebook(const PlayerData& playerData);

/// The home club; none when the catalogue lacks it.
const Data::LocationInfo* GetCurrentLocation(const PlayerData& playerData);

/// An action that nobody has listed is not locked.
bool IsActionUnlocked(const PlayerData& playerData, Data::GameplayActionId id);
bool IsActionUnlocked(const PlayerData& playerData, const Data::GameplayActionInfo& action);

/// The highest ball that the character can smash, in metres. `perscents` is the share of the skill: 1 for all of it.
float GetMaxSmashHeight(const PlayerData& playerData, float perscents);

}  // namespace PlayerDataUtility
