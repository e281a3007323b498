/*
 * Answers questions about a profile by reading its hints, statistics, currency and skills.
 * SetGameplayMode alone writes, and it marks the hints dirty along with the change. Both name
 * checks share one measure of length. The smash height relies on the action check, which finds the
 * action in the catalogue and then asks its unlock requirements.
 */
#include "data/rules/ProfileQueries.h"

#include "core/types/Global.h"
#include "data/catalogue/GameConfig.h"
#include "engine/base/Utf8.h"
#include "engine/math/Math.h"

using namespace Data;

namespace PlayerDataUtility {

namespace {

constexpr std::int32_t MinNameLength = 3;
constexpr float MaxStandingSmashHeight = 2.5f;

}  // namespace

std::int32_t GetTrimmedLength(std::string_view text) {
    // For "  Ann " the first non-blank is at 2 and the last at 4, so 4 + 1 - 2 = 3 bytes are cut
    // out and counted.
    const std::size_t first = text.find_first_not_of(' ');
    // Empty or all blanks: there is nothing to cut out, and substr would throw for npos.
    if (first == std::string_view::npos) return 0;
    return static_cast<std::int32_t>(engine::Utf8::Length(text.substr(first, text.find_last_not_of(' ') + 1 - first)));
}

bool IsValidPlayerName(std::string_view name) {
    return GetTrimmedLength(name) >= MinNameLength;
}

bool IsValidClanName(std::string_view name) {
    return GetTrimmedLength(name) >= MinNameLength;
}

bool IsAutotestName(std::string_view name) {
    return engine::Utf8::ToLower(name).find("autotest") != std::string::npos;
}

GameplayMode GetGameplayMode(const PlayerData& playerData) {
    // An unset flag counts as true here but as false in IsGameplayModeTester: a player not yet
    // drawn keeps the stored mode, and an explicit false forces Simulation.
    return playerData.Hints.IsAracadeModeTester.value_or(true) ? playerData.Hints.GameplayMode
                                                               : GameplayMode::Simulation;
}

void SetGameplayMode(PlayerData& playerData, GameplayMode mode) {
    // Compares with the stored mode, not with the one GetGameplayMode reports. Choosing it again
    // leaves the dirty mark as it was.
    if (playerData.Hints.GameplayMode == mode) return;

    playerData.Hints.GameplayMode = mode;
    playerData.Hints.IsDirty = true;
}

bool IsGameplayModeTester(const PlayerData& playerData) {
    return playerData.Hints.IsAracadeModeTester.value_or(false);
}

bool IsStepDisabled(const PlayerData& playerData, std::int32_t stepId) {
    return playerData.Hints.DisabledSteps.contains(stepId);
}

bool CanShowQuickMatchCharacter(const PlayerData& playerData) {
    // Takes two matches of the same kind; one training match and one league match are not enough.
    return playerData.Statistics.TrainingMatchesPlayed > 1 || playerData.Statistics.LeagueMatchesPlayed > 1;
}

bool IsLinkedToFacebook(const PlayerData& playerData) {
    return !playerData.FacebookId.empty();
}

bool WasEverLinkedToFacebook(const PlayerData& playerData) {
    // AcceptFacebookLinkReward sets this mark, so it still tells of a link when the id is empty.
    return IsLinkedToFacebook(playerData) || playerData.Currency.ReceivedFBLinkReward;
}

const LocationInfo* GetCurrentLocation(const PlayerData& playerData) {
    return GameConfig::GetClub(playerData.PlayerClubParams.ClubType);
}

bool IsActionUnlocked(const PlayerData& playerData, GameplayActionId id) {
    const GameplayActionInfo* action = GameConfig::GetGameplayAction(id);
    return !action || IsActionUnlocked(playerData, *action);
}

bool IsActionUnlocked(const PlayerData& playerData, const GameplayActionInfo& action) {
    return action.UnlockRequirements.Check(playerData);
}

float GetMaxSmashHeight(const PlayerData& playerData, float perscents) {
    // With `perscents` at 1, a physical value of 50 becomes 0.5, halfway between the two heights.
    const float skill = playerData.FinalSkills.GetPhysicalValue(SkillPointType::SmashShotSkill) * perscents / 100;
    const float height = engine::Lerp(Global::MinBallHeightToSmash, Global::MaxBallHeightToSmash, skill);
    // Without the jumping smash the limit below applies whatever the skill: 2.8 becomes 2.5.
    if (IsActionUnlocked(playerData, GameplayActionId::JumpingSmash)) return height;
    return engine::Clamp(height, 0.0f, MaxStandingSmashHeight);
}

}  // namespace PlayerDataUtility
