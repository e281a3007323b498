#include "ui/screens/main/PlayerNameWindow.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/rules/ProfileQueries.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/windows/UIManager.h"

namespace UI {

const engine::LayoutClass<PlayerNameWindow> playerNameWindowClass{"PlayerNameWindow"};

void PlayerNameWindow::Show() {
    UIManager::Open<PlayerNameWindow>("PlayerNameWindow", /*closeOthers*/ true);
}

void PlayerNameWindow::OnOpened() {
    OnNameChanged();
    _nameField->StartEditing();
}

void PlayerNameWindow::OnNameChanged() {
    _okButton->SetInteractable(PlayerDataUtility::IsValidPlayerName(_nameField->Get()));
    _errorLabel->Object().SetActive(false);
}

engine::Routine PlayerNameWindow::SaveName() {
    using Networking::ErrorCode;

    GuardedAction guard("Set player name");
    const auto task = Grid::PLC->SetPlayerNameAsync(_nameField->Get());
    co_await guard.Await(task, GuardedAction::Errors::LeaveToCaller);

    if (task->HasSucceeded()) {
        Close();
    } else if (task->ErrorCode() == ErrorCode::PlayerNameTaken || task->ErrorCode() == ErrorCode::BadPlayerName) {
        _errorLabel->Set(LocalizationManager::Text(task->ErrorCode()));
        _errorLabel->Object().SetActive(true);
    } else {
        UIManager::ShowErrorMessage(task->ErrorCode(), task->ErrorMessage());
    }
}

}  // namespace UI
