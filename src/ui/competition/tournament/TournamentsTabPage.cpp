#include "ui/competition/tournament/TournamentsTabPage.h"

#include "core/runtime/AutobugAssertation.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/MatchStarter.h"
#include "core/session/match/Replays.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameFeatureInfo.h"
#include "data/rules/Competitions.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/Notifications.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/lists/ListSelection.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/dialogs/MatchDurationWindow.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"

namespace UI::League {
namespace {

bool HasEntryExpired() {
    return PlayerDataUtility::IsTournamentExpired(*Grid::PLC->PlayerData, PlayerController::ServerTime());
}

const Data::TournamentScheduleRecord& EnteredTournament() {
    const Data::TournamentScheduleRecord* record = PlayerDataUtility::GetActiveTournament(*Grid::PLC->PlayerData);
    AutobugAssertation::IsNotNull(record, "currentTournament != null");
    return *record;
}

}  // namespace

const engine::LayoutClass<TournamentsTabPage> tournamentsTabPageClass{"TournamentsTabPage"};

void TournamentsTabPage::OnShow() {
    WhileEnabled +=
        PlayerController::TournamentUpdated.Connect([this](const Data::PlayerTournamentsData&) { UpdatePage(); });
    WhileEnabled += _tournamentInfoView->JoinClicked.Connect(this, &TournamentsTabPage::OnJoinTournamentClicked);
    WhileEnabled += _matchInfoView->StartClicked.Connect(this, &TournamentsTabPage::OnStartMatchClicked);
    WhileEnabled += _matchInfoView->ReplayClicked.Connect(this, &TournamentsTabPage::OnWatchReplayClicked);
    UpdatePage();
    Grid::PLC->RemoveTournamentsMark();
}

void TournamentsTabPage::OnFrame() {
    if (_content->CurrentPage() != _expiredPage.Get() && HasEntryExpired()) ShowExpiredPage();
    if (const auto ended = Grid::PLC->LastTournamentEndedNotification) ended->ShowWindow();
}

void TournamentsTabPage::UpdatePage() {
    if (!PlayerDataUtility::IsJoinTournamentUnlocked(*Grid::PLC->PlayerData)) {
        ShowLockedPage();
    } else if (HasEntryExpired()) {
        ShowExpiredPage();
    } else if (PlayerDataUtility::IsJoinedTournament(*Grid::PLC->PlayerData)) {
        ShowActiveTournamentPage();
    } else {
        ShowNoTournamentPage();
    }
}

void TournamentsTabPage::ShowPages(UIPage& page, UIPage* sidePage) {
    _content->Replace(page);
    SidePageChosen.Raise(sidePage);
}

void TournamentsTabPage::ShowLockedPage() {
    ShowPages(*_lockedPage, nullptr);
    _lockedLabel->Set(LocalizationManager::Format("league.tournaments.locked.format",
                                                  Data::GameFeatures::JoinTournament().Requirements.PlayerLevel));
}

void TournamentsTabPage::ShowExpiredPage() {
    ShowPages(*_expiredPage, nullptr);
    Grid::PLC->UpdateTournamentAsync();
}

void TournamentsTabPage::ShowNoTournamentPage() {
    const auto visible =
        GameConfig::GetVisibleTournaments(*Grid::PLC->PlayerData, PlayerController::ServerTime(), ShowAllSchedule);
    ShowPages(*_noTournamentPage, visible.empty() ? nullptr : _tournamentInfoView.Get());
    _tournamentsList->SetData(visible);
    if (!visible.empty()) _tournamentsList->SetSelectedIndex(0);
}

void TournamentsTabPage::ShowActiveTournamentPage() {
    std::vector<std::shared_ptr<LeagueFixtures>> rounds;
    for (const LeagueFixtures& round : Grid::PLC->PlayerData->Tournaments.Fixtures)
        rounds.push_back(std::make_shared<LeagueFixtures>(round));
    const LeagueFixtures* next = PlayerDataUtility::GetNextTournamentFixture(*Grid::PLC->PlayerData);
    if (!next) Grid::BugReporter->SendAutoReport("No tournament fixture to play");

    ShowPages(*_activeTournamentPage, _matchInfoView.Get());
    _fixturesList->SetData(rounds);
    _fixturesList->SetSelectedIndex((next ? next->day : static_cast<int>(rounds.size())) - 1);
    _fixturesList->ScrollToSelection(/*immediate*/ true);
}

const Data::TournamentScheduleRecord* TournamentsTabPage::SelectedTournament() const {
    return SelectedIn<const Data::TournamentScheduleRecord*>(*_tournamentsList);
}

std::shared_ptr<LeagueFixtures> TournamentsTabPage::SelectedFixture() const {
    return SelectedIn<std::shared_ptr<LeagueFixtures>>(*_fixturesList);
}

void TournamentsTabPage::OnTournamentSelectionChanged(const ListItemEventArgs& selected) {
    if (selected.Item) _tournamentInfoView->SetData(*SelectedTournament());
}

void TournamentsTabPage::OnFixtureSelectionChanged(const ListItemEventArgs& selected) {
    if (!selected.Item) return;

    _matchInfoView->SetData(EnteredTournament(), *SelectedFixture());
    RoundSelected.Raise(*SelectedFixture());
}

void TournamentsTabPage::OnJoinTournamentClicked() {
    const Data::TournamentScheduleRecord* tournament = SelectedTournament();
    AutobugAssertation::IsNotNull(tournament, "tournament != null");
    if (!Grid::PLC->CanPay(tournament->Tournament->Price)) {
        NotEnoughCoinsWindow::Show(tournament->Tournament->Price);
        return;
    }

    Start(JoinTournamentRoutine(tournament));
}

engine::Routine TournamentsTabPage::JoinTournamentRoutine(const Data::TournamentScheduleRecord* tournament) {
    GuardedAction guard("Join Tournament", &_tournamentInfoView->Indicator());
    const auto join = Grid::PLC->JoinTournamentAsync(*tournament);
    co_await guard.Await(join, GuardedAction::Errors::ShowUnlessCanceled);
    if (join->HasSucceeded()) ShowActiveTournamentPage();
}

void TournamentsTabPage::OnStartMatchClicked() {
    MatchDurationWindow::ShowOrNot([round = SelectedFixture()] { Grid::SEC->Matches().StartTournamentMatch(round); });
}

void TournamentsTabPage::OnWatchReplayClicked() {
    Grid::SEC->Replays().WatchReplay(SelectedFixture());
    UIManager::CloseAllWindows();
}

}  // namespace UI::League
