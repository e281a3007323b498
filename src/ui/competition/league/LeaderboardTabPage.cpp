#include "ui/competition/league/LeaderboardTabPage.h"

#include "competition/league/LeagueController.h"
#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "data/rules/Competitions.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/social/ISocialService.h"
#include "ui/competition/league/LeagueWindow.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::League {
namespace {

constexpr std::int32_t AllLeagueLevels = -1;

bool ShowsTheWorld() {
    return UISettings::LeaderboradRegionMode() == LeaderboardRegionMode::Global;
}

bool ShowsAllLeagues() {
    return UISettings::LeaderboardLeagueMode() == LeaderboardLeagueMode::AllLeagues;
}

void CloseHintForGood(bool& isClosed) {
    if (!std::exchange(isClosed, true)) Grid::PLC->SaveChangedHints();
}

}  // namespace

const engine::LayoutClass<LeaderboardTabPage> leaderboardTabPageClass{"LeaderboardTabPage"};

void LeaderboardTabPage::OnShow() {
    _regionModeButton->SetActive(Grid::PLC->Region.IsLocalLeaderboardSupported);
    _myLeagueLevelLabel->Set(PlayerDataUtility::GetLocalizedLeagueLevelName(*Grid::PLC->PlayerData));
    CloseHintForGood(Grid::PLC->Hints().IsLeaderboardHintClosed);
    SetupHints();
    Reload("Default");
}

void LeaderboardTabPage::SetupHints() const {
    const Data::HintsData& hints = Grid::PLC->Hints();
    const bool showsRegionHint =
        UISettings::ForceLeaderboardRegionHint ||
        (Grid::PLC->Region.IsLocalLeaderboardSupported && !hints.IsLeaderboardRegionHintClosed &&
         !UISettings::ForceLeagueUnlimitedGameplayHint);
    _regionModeHint->SetActive(showsRegionHint);
    _leagueModeHint->SetActive(!showsRegionHint &&
                               (UISettings::ForceLeaderboardLeagueHint || !hints.IsLeaderboardLeagueHintClosed));
}

void LeaderboardTabPage::OnRegionModeClicked() {
    UISettings::SetLeaderboradRegionMode(ShowsTheWorld() ? LeaderboardRegionMode::Local
                                                         : LeaderboardRegionMode::Global);
    Reload("Region");
    _regionModeHint->SetActive(false);
    CloseHintForGood(Grid::PLC->Hints().IsLeaderboardRegionHintClosed);
}

void LeaderboardTabPage::OnLeagueModeClicked() {
    UISettings::SetLeaderboardLeagueMode(ShowsAllLeagues() ? LeaderboardLeagueMode::MyLeague
                                                           : LeaderboardLeagueMode::AllLeagues);
    Reload("League");
    _leagueModeHint->SetActive(false);
    CloseHintForGood(Grid::PLC->Hints().IsLeaderboardLeagueHintClosed);
}

engine::Routine LeaderboardTabPage::ShowPlatformLeaderboard() {
    ISocialService& social = Grid::Social();
    if (!social.IsAuthenticated()) {
        const engine::Task<std::string> signIn = social.AuthenticateAsync();
        co_await signIn;
        if (!signIn.Result().empty()) {
            Log::WriteFormat("Social authentication failed: {0}", signIn.Result());
            co_return;
        }
        social.ReportEloRating(Grid::PLC->EloRating());
    }
    social.ShowLeaderboard();
}

void LeaderboardTabPage::Reload(std::string_view switchType) {
    _globalModeGo->SetActive(ShowsTheWorld());
    _localModeGo->SetActive(!ShowsTheWorld());
    _allLeaguesModeGo->SetActive(ShowsAllLeagues());
    _myLeagueLevelLabel->Object().SetActive(!ShowsAllLeagues());

    Utilities::AnalyticsHelper::OpenLeaderboard(UISettings::LeaderboradRegionMode(),
                                                UISettings::LeaderboardLeagueMode(), switchType);
    _loading.Stop();
    _loading =
        Start(LoadLeaderboardRoutine(ShowsTheWorld(), ShowsAllLeagues() ? AllLeagueLevels : Grid::PLC->LeagueLevel()));
}

engine::Routine LeaderboardTabPage::LoadLeaderboardRoutine(bool global, std::int32_t level) {
    _leadersList->SetData({});
    _loadingGo->SetActive(true);
    if (_currentLeaderboarRequest) _currentLeaderboarRequest->Cancel();

    const auto request = Grid::LGU->GetTopPlayersAsync(global, level);
    _currentLeaderboarRequest = request;
    co_await engine::NextFrame();  // a list from the cache comes at once, but the tab must have opened first
    co_await request;

    _loadingGo->SetActive(false);
    if (!request->HasSucceeded()) {
        UIManager::CloseWindow(LeagueWindow::Id);
        co_return;
    }

    const std::vector<Data::LeaderboardRecord>& rows = request->Result();
    const auto own = std::ranges::find(rows, Grid::PLC->PlayerData->ID, &Data::LeaderboardRecord::PlayerId);
    _leadersList->SetData(rows);
    if (own == rows.end()) co_return;

    _leadersList->SetSelectedIndex(static_cast<int>(own - rows.begin()));
    _leadersList->ScrollToSelection(/*immediate*/ true);
}

}  // namespace UI::League
