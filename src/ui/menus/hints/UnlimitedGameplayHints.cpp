#include "ui/menus/hints/UnlimitedGameplayHints.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameData.h"
#include "data/rules/Competitions.h"
#include "data/rules/Entitlements.h"
#include "data/rules/Payment.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"
#include "ui/competition/coach/CoachWindow.h"
#include "ui/competition/league/LeagueWindow.h"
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

/// Whether there is one to play on in, or to enter with the coins that the player has.
bool HasTournament(const PlayerData& player, std::int64_t now) {
    if (!PlayerDataUtility::IsJoinTournamentUnlocked(player)) return false;
    if (PlayerDataUtility::IsJoinedTournament(player)) return true;

    const auto canEnter = [&](const Data::TournamentScheduleRecord* record) {
        return PlayerDataUtility::IsTournamentOpen(player, *record, now) &&
               PlayerDataUtility::CanPay(player, record->Tournament->Price);
    };
    return std::ranges::any_of(GameConfig::GetVisibleTournaments(player, now, /*showAllSchedule*/ false), canEnter);
}

void AnswerWaitingOffer(bool forGood) {
    const auto& waiting = NotificationManager::ActiveNotifications();
    const auto offer = std::ranges::find(waiting, NotificationType::UnlimitedGameplayOffer,
                                         [](const NotificationPtr& record) { return record->Type; });
    if (offer == waiting.end()) return;

    NotificationManager::RemoveNotification(*offer);
    Grid::PLC->SkipUnlimitedGameplayOffer(forGood);
}

}  // namespace

void UnlimitedGameplayHint::OnEnable() {
    _dontShowAgainToggle->Set(false);
    _hasTournament = HasTournament(*Grid::PLC->PlayerData, PlayerController::ServerTime());
    _tournamentsButton->SetActive(_hasTournament);
    _trainButton->SetActive(_hasTournament);
    _mainTrainButton->SetActive(!_hasTournament);
}

void UnlimitedGameplayHint::Close() {
    if (!Object().IsActive()) return;

    Object().SetActive(false);
    const bool isUnwanted = _dontShowAgainToggle->IsOn();
    MatchesToWaitFor() = isUnwanted ? Never : MatchesPlayed() + 1;
    Grid::PLC->SaveChangedHints();
    AnswerWaitingOffer(/*forGood*/ isUnwanted);
}

void UnlimitedGameplayHint::OnFrame() {
    const std::int64_t now = PlayerController::ServerTime();
    const std::int64_t left = std::max<std::int64_t>(0, NextMatchTime(now) - now);
    _text->Set(LocalizationManager::Format(_hasTournament ? "energyhint.text.tournaments" : "energyhint.text",
                                           TimeUtility::MillisecondsToString(left)));
}

void UnlimitedGameplayHint::OnVisitShopClicked() {
    Close();
    Shop::ShopWindow::Show(Grid::Data().FindProduct("unlimitedmonth"));
}

void UnlimitedGameplayHint::OnTrainClicked() {
    Close();
    Coach::CoachWindow::Show();
}

void UnlimitedGameplayHint::OnTournamentsClicked() {
    Close();
    League::LeagueWindow::ShowTournaments();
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

std::int64_t UnlimitedGameplayLeagueHint::NextMatchTime(std::int64_t) const {
    return Grid::PLC->NextEnergyRestorationTime();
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

std::int64_t UnlimitedGameplayQuickHint::NextMatchTime(std::int64_t now) const {
    return PlayerDataUtility::GetNextQuickMatchEnergyRestorationTime(*Grid::PLC->PlayerData, now);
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
