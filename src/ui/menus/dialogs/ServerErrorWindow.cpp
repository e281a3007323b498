#include "ui/menus/dialogs/ServerErrorWindow.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/text/LocalizationManager.h"
#include "engine/base/Strings.h"
#include "engine/ui/files/LayoutClass.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/blocking/LoadingCircleScript.h"
#include "ui/framework/blocking/RaycastFilter.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"
#include "ui/screens/start/CreateAccountViewUI.h"
#include "ui/screens/start/LoadingScreen.h"

namespace UI {
namespace {

const engine::LayoutClass<ServerErrorWindow> serverErrorWindowClass{"ServerErrorWindow"};

const WindowSample serverErrorSample{
    "ServerErrorWindow", [] {
        UIManager::Open<ServerErrorWindow>(ServerErrorWindow::WindowName, /*closeOthers*/ false)
            .Init(Networking::ErrorCode::ConnectionError, "", /*reloadGame*/ false, /*allowCancel*/ true);
    }};

/// The game's own server names a text of the language tables, and the file that it is about. Another server sends its
/// own words.
std::string WordsOf(std::string_view reason) {
    if (!reason.starts_with("careers.")) return engine::Text::Foreign(reason);

    const std::string_view key = engine::TakeUntil(reason, ' ');
    return LocalizationManager::Format(key, engine::Text::Foreign(reason));
}

}  // namespace

ServerErrorWindow& ServerErrorWindow::Show(Networking::ErrorCode errorCode, std::string_view errorMessage) {
    LoadingCircleScript::Hide();
    RaycastFilter::Clear();
    if (TutorialManager::Instance) TutorialManager::Instance->SkipAllOpenSteps();
    FullScreenBlocker::DisposeAll();

    auto& window = UIManager::Open<ServerErrorWindow>(WindowName, /*closeOthers*/ true);
    window.Init(errorCode, errorMessage, /*reloadGame*/ true, /*allowCancel*/ false);

    // If the server runs on this machine, only the player can repair its files, so they need the reason.
    if (errorCode == Networking::ErrorCode::InternalServerError) window.ShowReason(errorMessage);
    return window;
}

void ServerErrorWindow::Init(Networking::ErrorCode errorCode, std::string_view, bool reloadGame, bool allowCancel) {
    _isReloadDue |= reloadGame;  // a second failure in the same window does not cancel the reload
    IsCanceled = false;
    _cancelButton->SetActive(allowCancel && !_isReloadDue);
    _errorCode = errorCode;

    _titleLabel->Set(LocalizationManager::Text(errorCode));
    _descriptionLabel->Set(LocalizationManager::GetErrorDescription(errorCode));
    _actionLabel->Set(
        LocalizationManager::GetErrorAction(reloadGame ? errorCode : Networking::ErrorCode::ConnectionError));

    if (!Grid::SEC) return;
    if (!_gameWasPaused) _gameWasPaused = Grid::SEC->IsGamePaused();
    Grid::SEC->SetGamePaused(true);
}

void ServerErrorWindow::ShowReason(std::string_view reason) const {
    if (!reason.empty()) _descriptionLabel->Set(WordsOf(reason));
}

void ServerErrorWindow::OnOkClicked() {
    const bool isReloadDue = _isReloadDue;
    RestorePause();
    Close();
    if (!isReloadDue) return;

    if (_errorCode == Networking::ErrorCode::UsernameTaken) {
        CreateAccountViewUI::Show();
    } else {
        Grid::SEC->ReloadGame();
    }
}

void ServerErrorWindow::OnCancelClicked() {
    IsCanceled = true;
    RestorePause();
    Close();
}

void ServerErrorWindow::OnClosed() {
    _isReloadDue = false;
    RestorePause();
}

void ServerErrorWindow::OnEnable() {
    LoadingScreen::StopAnimation();
}

void ServerErrorWindow::OnDisable() {
    LoadingScreen::StartAnimation();
}

void ServerErrorWindow::RestorePause() {
    if (const std::optional<bool> wasPaused = std::exchange(_gameWasPaused, std::nullopt))
        Grid::SEC->SetGamePaused(*wasPaused);
}

}  // namespace UI
