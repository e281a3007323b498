#include "ui/competition/league/LeagueWindow.h"

#include "competition/league/LeagueController.h"
#include "core/session/Grid.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/referee/CharactersManager.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/ClubController.h"
#include "presentation/club/EnviromentController.h"
#include "ui/competition/league/SprintLeagueView.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::League {
namespace {

/// None while no location is loaded.
const engine::SceneObject* LeagueBoardOfTheClub() {
    return Grid::ENV->Club() ? Grid::ENV->Club()->Object().FindBelow("LeagueBoard") : nullptr;
}

}  // namespace

const engine::LayoutClass<LeagueWindow> leagueWindowClass{"LeagueWindow"};

LeagueWindow& LeagueWindow::OpenAt(bool leaderboard) {
    IsLeaderboardTargetTab = leaderboard;
    return UIManager::Open<LeagueWindow>(Id, /*closeOthers*/ true);
}

SprintLeagueView& LeagueWindow::SprintLeagueView() const {
    return *_contentSprintLeague;
}

void LeagueWindow::OnOpened() {
    _leagueUpdates = LeagueController::LeagueUpdated.Connect(this, &LeagueWindow::OnLeagueUpdated);
    RequestLeague();
    if (const engine::SceneObject* board = LeagueBoardOfTheClub(); board && Grid::ENV->CameraController)
        Grid::ENV->CameraController->MoveToLeagueBoard(board->Transform());
    Grid::CHM->SetCharactersVisibility(false);
}

void LeagueWindow::OnClosed() {
    _leagueUpdates = {};
    _contentSprintLeague->Object().SetActive(false);
    if (Grid::ENV && Grid::ENV->CameraController) Grid::ENV->CameraController->MoveToStartPosition();
    Grid::CHM->SetCharactersVisibility(true);
}

void LeagueWindow::RequestLeague() {
    _preloader->SetActive(true);
    _contentSprintLeague->Object().SetActive(false);
    _errorMessage->SetActive(false);
    Grid::LGU->RequestLeagueDataUpdate(/*clearCache*/ false);
}

void LeagueWindow::OnLeagueUpdated(const LeagueUpdateEventArgs& update) {
    _preloader->SetActive(false);
    _contentSprintLeague->Object().SetActive(update.League != nullptr);
    _errorMessage->SetActive(!update.League);
    if (update.League) {
        _contentSprintLeague->DisplayLeague();
    } else {
        _errorText->Set(engine::Text::Foreign(update.ErrorMessage));
    }
}

bool LeagueWindow::ProcessInput() {
    if (!JoystickInputController::IsKeyDown(GamepadControls::CloseWindow)) return false;

    Close();
    return true;
}

}  // namespace UI::League
