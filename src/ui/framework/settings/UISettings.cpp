/*
 * Most settings here live in engine Prefs under string keys, with bools and enums kept as ints,
 * and their setters save at once through Store. The frame rate is also held by engine::App, which
 * answers the getter, so ReadValues has to run before the stored rate counts. The button swap
 * belongs to the player's profile and goes through Grid::PLC instead. The last two checks compare
 * a server id with that of the production server.
 */
#include "ui/framework/settings/UISettings.h"

#include "backend/account/BackendManager.h"
#include "core/session/Grid.h"
#include "core/session/StoredProfile.h"
#include "engine/platform/App.h"
#include "engine/storage/Prefs.h"
#include "presentation/quality/GraphicsController.h"
#include "profile/controller/PlayerController.h"

namespace UI {
namespace {

using engine::Prefs;

// Values already saved are found by these names; after renaming a key its setting starts again
// from the default.
constexpr std::string_view LoadingTipKey = "settings.ui.loadingtip";
constexpr std::string_view FrameRateKey = "settings.graphics.targetframerate";
constexpr std::string_view HideOutpoweredKey = "settings.ui.hideoutpowerequipment";
constexpr std::string_view RegionModeKey = "settings.ui.leaderboard.region";
constexpr std::string_view LeagueModeKey = "settings.ui.leaderboard.league";

constexpr int FirstFrameRate = 60;

void Store(std::string_view key, int value) {
    Prefs::SetInt(key, value);
    Prefs::Save();
}

// A new plain flag has to be added to this list as well, or it would keep its value when the
// others are reset.
const engine::StaticReset forgetSwitches{[] {
    UISettings::IsDevModeEnabled = UISettings::ShowFPSCounterOnProdServer = false;
    UISettings::ForceQuickMatchUnlimitedGameplayHint = UISettings::ForceLeagueUnlimitedGameplayHint = false;
    UISettings::ForceQuickMatchAdsHint = UISettings::ForceAdsMultiplierHint = UISettings::ForcePortraitHint = false;
    UISettings::ForceLeaderboardLeagueHint = UISettings::ForceLeaderboardRegionHint = UISettings::ForceExpandClanHint =
        false;
}};

}  // namespace

void UISettings::ReadValues() {
    GraphicsController::TryApplyCustomAntialiasingSettings();
    // A stored rate is only applied. Without one the setter is used, which also stores the 60, so
    // the next start finds the key.
    Prefs::Has(FrameRateKey) ? engine::App::SetTargetFrameRate(Prefs::GetInt(FrameRateKey))
                             : SetTargetFrameRate(FirstFrameRate);
}

bool UISettings::IsLoadingTipEnabled() {
    return Prefs::GetInt(LoadingTipKey) != 0;
}

void UISettings::SetLoadingTipEnabled(bool isEnabled) {
    Store(LoadingTipKey, isEnabled);
}

int UISettings::TargetFrameRate() {
    return engine::App::TargetFrameRate();
}

void UISettings::SetTargetFrameRate(int framesPerSecond) {
    engine::App::SetTargetFrameRate(framesPerSecond);
    Store(FrameRateKey, framesPerSecond);
}

bool UISettings::HideOutpowerdEquipment() {
    // The default of 1 means that such equipment is hidden until the player has stored a 0.
    return Prefs::GetInt(HideOutpoweredKey, /*defaultValue*/ 1) != 0;
}

void UISettings::SetHideOutpowerdEquipment(bool hides) {
    Store(HideOutpoweredKey, hides);
}

LeaderboardRegionMode UISettings::LeaderboradRegionMode() {
    // The enumerator's number is what is stored, Global as 0 and Local as 1, so reordering the
    // enum would change the meaning of saved values.
    return static_cast<UI::LeaderboardRegionMode>(Prefs::GetInt(RegionModeKey));
}

void UISettings::SetLeaderboradRegionMode(UI::LeaderboardRegionMode mode) {
    Store(RegionModeKey, static_cast<int>(mode));
}

LeaderboardLeagueMode UISettings::LeaderboardLeagueMode() {
    return static_cast<UI::LeaderboardLeagueMode>(Prefs::GetInt(LeagueModeKey));
}

void UISettings::SetLeaderboardLeagueMode(UI::LeaderboardLeagueMode mode) {
    Store(LeagueModeKey, static_cast<int>(mode));
}

bool UISettings::SwapAgentAndPowerShotButtons() {
    // Answers false until the player's data is there. The setter has no such check and must be
    // called only after that.
    return Grid::PLC && Grid::PLC->PlayerData && Grid::PLC->Hints().Settings.SwapAgentAndPowerShot;
}

void UISettings::SetSwapAgentAndPowerShotButtons(bool swaps) {
    Grid::PLC->Hints().Settings.SwapAgentAndPowerShot = swaps;
    Grid::PLC->SaveChangedHints();
}

bool UISettings::ShowFpsCounter() {
    return BackendManager::CurrentServerId != BackendManager::ProdServerId || ShowFPSCounterOnProdServer;
}

bool UISettings::IsHiddenFeaturesEnabled() {
    // Reads the cached server id, not BackendManager::CurrentServerId as ShowFpsCounter does. On
    // the production server the player's data must be there before IsDeveloper is asked.
    return Session::StoredProfile::CachedServer() != BackendManager::ProdServerId ||
           (Grid::PLC && Grid::PLC->PlayerData && Grid::PLC->IsDeveloper());
}

}  // namespace UI
