#include "ui/competition/league/LeagueWindow.h"

#include "competition/league/LeagueController.h"
#include "core/session/Grid.h"
#include "engine/ui/events/EventSystem.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/referee/CharactersManager.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/LeagueBoard.h"
#include "profile/notifications/NotificationManager.h"
#include "profile/notifications/Notifications.h"
#include "tutorial/TutorialManager.h"
#include "ui/competition/league/SprintLeagueView.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::League {
namespace {

void LookAtLeagueBoard() {
    const LeagueBoard* board = Grid::ENV->LeagueBoard();
    if (board && Grid::ENV->CameraController) Grid::ENV->CameraController->MoveTo(*board);
    Grid::CHM->SetCharactersVisibility(false);
}

/// Whether a season has ended whose result the player has yet to see.
bool HasSeasonsResult() {
    return TutorialManager::IsTutorialComplete && !TutorialManager::IsAnyTutorialActive() &&
           std::ranges::count(NotificationManager::ActiveNotifications(), NotificationType::LeagueEnd,
                              &Notification::Type) > 0;
}

}  // namespace

const engine::LayoutClass<LeagueWindow> leagueWindowClass{"LeagueWindow"};

LeagueWindow& LeagueWindow::OpenAt(bool leaderboard) {
    IsLeaderboardTargetTab = leaderboard;
    auto& window = UIManager::Open<LeagueWindow>(Id, /*closeOthers*/ true, "Cannot open LeagueWindow");
    LookAtLeagueBoard();  // only now: the windows that have just closed sent the camera home
    return window;
}

SprintLeagueView& LeagueWindow::SprintLeagueView() const {
    return *_contentSprintLeague;
}

void LeagueWindow::OnOpened() {
    _leagueUpdates = LeagueController::LeagueUpdated.Connect(this, &LeagueWindow::OnLeagueUpdated);
    _preloader->SetActive(true);
    _contentSprintLeague->Object().SetActive(false);
    _errorMessage->SetActive(false);
    Grid::LGU->RequestLeagueDataUpdate(/*clearCache*/ false);
}

void LeagueWindow::OnClosed() {
    _leagueUpdates = {};
    _contentSprintLeague->Object().SetActive(false);
    UIManager::OpenInGameMainUI();
    Grid::CHM->SetCharactersVisibility(true);
}

void LeagueWindow::OnLeagueUpdated(const LeagueUpdateEventArgs& update) {
    // The new season comes after the place, the prize and perhaps the promotion of the last one.
    if (HasSeasonsResult()) {
        Close();
        NotificationManager::ShowNotifications();
        return;
    }

    // Until now the close button was the only control, and may be selected. The gamepad shall begin in the content.
    if (_preloader->IsActive()) engine::EventSystem::Current().Select(nullptr);

    _preloader->SetActive(false);
    _contentSprintLeague->Object().SetActive(update.League != nullptr);
    _errorMessage->SetActive(!update.League);
    if (update.League) {
        _contentSprintLeague->DisplayLeague();
    } else {
        _errorText->Set(engine::Text::Foreign(update.ErrorMessage));
    }
}

void LeagueWindow::OnBackButtonPressed(BackButtonEventArgs& args) {
    if (_contentSprintLeague->DeclinePass()) {
        args.IsHandled = true;
    } else {
        UIWindow::OnBackButtonPressed(args);
    }
}

bool LeagueWindow::ProcessInput() {
    return JoystickInputController::IsKeyDown(GamepadControls::CloseWindow) && Close();
}

}  // namespace UI::League
