/*
 * Asks the player which of two careers to go on with and carries out the answer. Show opens the
 * window, and Init gives it a new task and fresh texts. Each button first completes that task
 * through Answer and then acts, so whoever waits for the result learns the choice, not whether the
 * account change worked.
 */
#include "ui/menus/social/AccountLinkWindow.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "services/facebook/IFacebookService.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI {

const engine::LayoutClass<AccountLinkWindow> accountLinkWindowClass{"AccountLinkWindow"};
// The sample passes fake, so keeping or switching in it does not change the account.
const WindowSample accountLinkSample{
    "AccountLinkWindow", [] { AccountLinkWindow::Show("facebook", "Vera Lindqvist", "Piet Vermaas", /*fake*/ true); }};

AccountLinkWindow& AccountLinkWindow::Show(std::string_view authType, std::string_view linkedPlayerName,
                                           std::string_view currentPlayerName, bool fake) {
    auto& window =
        UIManager::Open<AccountLinkWindow>("AccountLinkWindow", /*closeOthers*/ true, "AccountLinkWindow not opened");
    // Set before the window is handed back, because the button handlers read it to decide whether
    // to touch the account.
    window._fake = fake;
    window.Init(authType, linkedPlayerName, currentPlayerName);
    return window;
}

void AccountLinkWindow::Init(std::string_view authType, std::string_view linkedPlayerName,
                             std::string_view currentPlayerName) {
    // An earlier showing may still have someone waiting on its task. It is cancelled before
    // emplace destroys the old source and makes a new one.
    if (_showTask) _showTask->SetCanceled();
    _showTask.emplace();

    const std::string linked = engine::Text::Foreign(linkedPlayerName),
                      current = engine::Text::Foreign(currentPlayerName);
    // The account type ends the key: "facebook" gives accountlink.message.format.facebook, and an
    // empty type leaves a key that ends in the dot. The key is taken by value, so append changes
    // only this copy.
    const auto text = [&](std::string key) {
        return LocalizationManager::Format(key.append(authType), linked, current);
    };
    _messageLabel->Set(text("accountlink.message.format."));
    _keepHintLabel->Set(text("accountlink.keep.format."));
    _switchHintLabel->Set(text("accountlink.switch.format."));
    _linkedNameLabel->Set(LocalizationManager::Format("accountlink.useplayer.format", linked));
    _currentNameLabel->Set(LocalizationManager::Format("accountlink.useplayer.format", current));
    // KeepAccount hides the buttons, so a window that is shown again needs them back.
    _buttonsPanel->SetActive(true);
    _animationGo->SetActive(false);
}

// Needs the task that Init creates, so Show must have run first.
void AccountLinkWindow::Answer(AccountLinkResult result) {
    _showTask->SetResult(result);
}

void AccountLinkWindow::OnKeepClicked() {
    Answer(AccountLinkResult::Keep);
    if (_fake) {
        Close();
    } else {
        Start(KeepAccount());
    }
}

engine::Routine AccountLinkWindow::KeepAccount() {
    GuardedAction guard("Keep existing FB account", _animationGo);
    _buttonsPanel->SetActive(false);
    const auto moving = Grid::Facebook().SwitchAccountAsync();
    // Errors are left to this routine, which reports them itself after closing the window.
    co_await guard.Await(moving, GuardedAction::Errors::LeaveToCaller);

    // Closes on success and failure alike, so the error message does not have to share the screen
    // with this window. The request is held in a local and can still be read afterwards.
    Close();
    if (!moving->HasSucceeded()) UIManager::ShowErrorMessage(moving->ErrorCode(), moving->ErrorMessage());
}

// Unlike keeping, this closes the window first and does not wait for the switch to end.
void AccountLinkWindow::OnSwitchClicked() {
    Answer(AccountLinkResult::Switch);
    Close();
    if (!_fake) Grid::SEC->SwitchToFacebookAccount();
}

void AccountLinkWindow::OnCancelClicked() {
    Answer(AccountLinkResult::Cancel);
    Close();
    Grid::Facebook().Logout();
}

// Reports the Start key as handled without doing anything; for other keys it returns false.
bool AccountLinkWindow::ProcessInput() {
    return JoystickInputController::IsKeyDown(GamepadKey::Start);
}

}  // namespace UI
