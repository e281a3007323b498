#include "ui/menus/hints/UnlimitedGameplayHints.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameData.h"
#include "data/rules/Entitlements.h"
#include "data/rules/Payment.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/league/SprintLeagueView.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/shop/ShopWindow.h"

namespace UI {
namespace {

constexpr std::int32_t Never = -1;

const engine::LayoutClass<UnlimitedGameplayLeagueHint> leagueHintClass{"UnlimitedGameplayLeagueHint"};
const engine::LayoutClass<UnlimitedGameplayQuickHint> quickHintClass{"UnlimitedGameplayQuickHint"};
const engine::LayoutClass<ExpandClanHint> expandClanHintClass{"ExpandClanHint"};

bool HasProfile() {
    return Grid::PLC && Grid::PLC->PlayerData;
}

bool IsDue(std::int32_t matchesToWaitFor, std::int32_t matchesPlayed) {
    return matchesToWaitFor != Never && matchesPlayed >= matchesToWaitFor;
}

}  // namespace

void UnlimitedGameplayHint::Close() {
    if (!Object().IsActive()) return;

    Object().SetActive(false);
    MatchesToWaitFor() = _dontShowAgainToggle->IsOn() ? Never : MatchesPlayed() + 1;
    Grid::PLC->SaveChangedHints();
}

void UnlimitedGameplayHint::OnVisitShopClicked() {
    Close();
    Shop::ShopWindow::Show(Grid::Data().FindProduct("unlimitedmonth"));
}

bool UnlimitedGameplayLeagueHint::ShouldShow(std::int64_t now) {
    if (!HasProfile()) return false;
    if (UISettings::ForceLeagueUnlimitedGameplayHint) return true;

    const PlayerData& profile = *Grid::PLC->PlayerData;
    return IsDue(profile.Hints.LeagueMatchesForUnlimitedGameplay, profile.Statistics.LeagueMatchesPlayed) &&
           PlayerDataUtility::GetRestoredEnergyValue(profile, now) < 1 &&
           !PlayerDataUtility::HasUnlimitedGameplay(profile, now);
}

void UnlimitedGameplayLeagueHint::OnEnable() {
    UnlimitedGameplayHint::OnEnable();
    UIManager::AddInputProcessor(*this, InputLayer::Screens);
    WhileEnabled += League::SprintLeagueView::PortraitClicked.Connect([this] { Close(); });
}

bool UnlimitedGameplayLeagueHint::ProcessInput() {
    const bool closes =
        JoystickInputController::IsGamepadActive() && JoystickInputController::IsKeyDown(GamepadKey::ButtonB);
    if (closes) Close();
    return closes;
}

std::int32_t& UnlimitedGameplayLeagueHint::MatchesToWaitFor() const {
    return Grid::PLC->Hints().LeagueMatchesForUnlimitedGameplay;
}

std::int32_t UnlimitedGameplayLeagueHint::MatchesPlayed() const {
    return Grid::PLC->PlayerData->Statistics.LeagueMatchesPlayed;
}

bool UnlimitedGameplayQuickHint::ShouldShow(std::int64_t now) {
    if (!HasProfile()) return false;
    if (UISettings::ForceQuickMatchUnlimitedGameplayHint) return true;

    const PlayerData& profile = *Grid::PLC->PlayerData;
    return IsDue(profile.Hints.QuickMatchesForUnlimitedGameplay, profile.Statistics.QuickMatchesPlayed) &&
           profile.Hints.WatchQuickMatchAdsCount >= AdsThatTeach &&
           PlayerDataUtility::GetRestoredQuickMatchEnergy(profile, now) <= 0 &&
           !PlayerDataUtility::HasUnlimitedGameplay(profile, now);
}

std::int32_t& UnlimitedGameplayQuickHint::MatchesToWaitFor() const {
    return Grid::PLC->Hints().QuickMatchesForUnlimitedGameplay;
}

std::int32_t UnlimitedGameplayQuickHint::MatchesPlayed() const {
    return Grid::PLC->PlayerData->Statistics.QuickMatchesPlayed;
}

bool ExpandClanHint::ShouldShow() {
    return UISettings::ForceExpandClanHint;
}

void ExpandClanHint::OnEnable() {
    UIManager::AddInputProcessor(*this, InputLayer::Screens);
}

bool ExpandClanHint::ProcessInput() {
    const bool closes = JoystickInputController::IsKeyDown(GamepadKey::ButtonB);
    if (closes) Close();
    return closes;
}

}  // namespace UI
