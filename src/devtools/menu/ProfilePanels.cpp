#include "devtools/menu/ProfilePanels.h"

#include <algorithm>

#include "core/diagnostics/Log.h"
#include "core/runtime/CoroutineRunner.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "devtools/menu/ProfileAccess.h"
#include "engine/base/Strings.h"

using engine::ParseNumber;

namespace {

/// How long after a level-up the elite pack is offered.
constexpr std::int64_t ElitePackWait = 96 * TimeUtility::HourLength;

}  // namespace

CoinDeveloperManager::CoinDeveloperManager()
    : OverlayPanel("Profile", "Wallet",
                   {&Amount, &Coins, &PremiumCoins, &FreeSkillPoints, &Energy, &QuickMatchEnergy, &UnlimitedGameplay,
                    &DailyReward, &LastDailyReward}) {
    WhenSet(Coins, "coins", [](std::int32_t value) { Grid::PLC->Developer.DebugSetCoins(value); });
    WhenSet(PremiumCoins, "premium coins",
            [](std::int32_t value) { Grid::PLC->Developer.DebugSetPremiumCoins(value); });
    WhenSet(FreeSkillPoints, "skill points",
            [](std::int32_t value) { Grid::PLC->Developer.DebugSetAvailableSkillPoints(value); });
    WhenSet(Energy, "energy", [](std::int32_t value) { Grid::PLC->Developer.DebugSetEnergy(value); });
    WhenSet(QuickMatchEnergy, "quick-match energy",
            [](std::int32_t value) { Grid::PLC->Developer.DebugSetQuickMatchEnergy(value); });
    WhenSet(UnlimitedGameplay, "hours", [](std::int32_t hours) {
        Grid::PLC->Developer.DebugSetUnlimitedGameplay(PlayerController::ServerTime() +
                                                       hours * TimeUtility::HourLength);
    });
    WhenSet(DailyReward, "hours",
            [](std::int32_t hours) { Grid::PLC->Developer.DebugReceiveDailyReward(hours * TimeUtility::HourLength); });
    WhenSet(LastDailyReward, "daily rewards",
            [](std::int32_t value) { Grid::PLC->Developer.DebugSetLastDailyRewardLevel(value); });
}

void CoinDeveloperManager::WhenSet(engine::overlay::Button& button, std::string_view what,
                                   std::function<void(std::int32_t)> set) {
    WhenClicked(button, [this, what, set] {
        const auto value = ParseNumber<std::int32_t>(Amount.Value());
        Amount.IsMarked = !value;
        if (!value) {
            engine::Log::Warning(engine::Format("Cannot set {0} count to {1}", what, Amount.Value()));
        } else if (DeveloperProfile()) {
            set(*value);
        }
    });
}

StatisticsPanel::StatisticsPanel()
    : OverlayPanel("Profile", "Match counters",
                   {&TrainingMatches, &LeagueMatches, &TotalMatches, &Save, &ResetElitePackTimer}) {
    WhenClicked(Save, [this] { OnUpdateClicked(); });
    WhenClicked(ResetElitePackTimer, &StatisticsPanel::OnResetElitePackTimerClicked);
}

void StatisticsPanel::OnShown() {
    if (!DeveloperProfile()) return;

    const Data::PlayerStatistics& counters = DeveloperProfile()->Statistics;
    TrainingMatches.Set(std::to_string(counters.TrainingMatchesPlayed));
    LeagueMatches.Set(std::to_string(counters.LeagueMatchesPlayed));
    TotalMatches.Text = std::to_string(counters.MatchesPlayed());
}

void StatisticsPanel::OnUpdateClicked() {
    if (!DeveloperProfile()) return;

    Data::PlayerStatistics& counters = DeveloperProfile()->Statistics;
    counters.TrainingMatchesPlayed = ParseNumber<std::int32_t>(TrainingMatches.Value()).value_or(0);
    counters.LeagueMatchesPlayed = ParseNumber<std::int32_t>(LeagueMatches.Value()).value_or(0);
    OnShown();
    Grid::PLC->SavePlayerData();
}

void StatisticsPanel::OnResetElitePackTimerClicked() {
    if (!DeveloperProfile()) return;

    Data::HintsData& hints = Grid::PLC->Hints();
    hints.LastElitePackShowTime = 0;
    const std::int64_t latest = PlayerController::ServerTime() - ElitePackWait;
    for (auto& levelUp : hints.LevelUps) levelUp.Time = std::min(levelUp.Time, latest);
    Grid::PLC->SaveChangedHints();
}

LeagueLevelView::LeagueLevelView() : OverlayPanel("Profile", "League", {&LeagueLevel, &Set}) {
    WhenClicked(Set, [this] { OnSetLeagueLevelClicked(); });
}

void LeagueLevelView::OnShown() {
    LeagueLevel.IsMarked = false;
    if (DeveloperProfile()) LeagueLevel.Set(std::to_string(Grid::PLC->LeagueLevel()));
}

void LeagueLevelView::OnSetLeagueLevelClicked() {
    const std::string& text = LeagueLevel.Value();
    const auto level = text.empty() ? 0 : ParseNumber<std::int32_t>(text);
    LeagueLevel.IsMarked = !level;
    if (level && DeveloperProfile()) Grid::PLC->Developer.DebugSetLeagueLevel(*level);
}

ELORatingUI::ELORatingUI() : OverlayPanel("Profile", "Rating", {&Rating, &Send, &Message}) {
    WhenClicked(Send, [this] {
        const auto rating = ParseNumber<std::int32_t>(Rating.Value());
        if (rating && DeveloperProfile() && !_sending.IsRunning())
            _sending = Utilities::CoroutineRunner::StartCoroutine(SendRating(*rating));
    });
}

engine::Routine ELORatingUI::SendRating(std::int32_t rating) {
    Message.Text = "Sending...";
    const auto request = Grid::PLC->SetELORating(rating);
    co_await request;

    Message.Text = request->HasSucceeded() ? "Successfull" : request->ErrorMessage();
}

InventoryPanel::InventoryPanel() : OverlayPanel("Profile", "Belongings", {&Clear, &DismissCoaches}) {
    WhenClicked(Clear, [] {
        if (DeveloperProfile()) Grid::PLC->Developer.DebugClearInventory();
    });
    WhenClicked(DismissCoaches, [] {
        if (!DeveloperProfile()) return;
        for (const Data::CoachInfo& coach : GameConfig::Coaches())
            Grid::PLC->Developer.DebugSetCoachHired(/*isHired*/ false, coach);
    });
}

TournamentsPanel::TournamentsPanel() : OverlayPanel("Profile", "Tournaments", {&ResetTimers}) {
    WhenClicked(ResetTimers, [] {
        if (DeveloperProfile()) Grid::PLC->Developer.DebugResetTournamentCooldowns();
    });
}

AchievementsUI::AchievementsUI() : OverlayPanel("Profile", "Achievements", {&Progress}) {}

void AchievementsUI::OnShown() {
    Progress.Text = DeveloperProfile() ? Grid::PLC->AchievementController.GetAchievementsLog() : "";
}
