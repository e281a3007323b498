#include "core/session/startup/AccountOperations.h"

#include "backend/messages/AccountMessages.h"
#include "backend/messages/ProfileMessages.h"
#include "backend/requests/IBackend.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StoredProfile.h"
#include "core/session/startup/GameLoader.h"
#include "profile/controller/PlayerController.h"
#include "services/facebook/IFacebookService.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/screens/start/CreateAccountViewUI.h"
#include "ui/screens/start/LoadingScreen.h"

namespace Session {

void AccountOperations::StartWithCredentials(std::int32_t server, std::string login, std::string password) {
    RequireLoggedOut();
    StoredProfile::ChooseCredentials(server, login, password);
    _loader.Load(ProfileInfo{.ServerId = server, .Login = std::move(login), .Password = std::move(password)});
}

void AccountOperations::StartWithAutoLogin(std::int32_t server) {
    RequireLoggedOut();
    StoredProfile::ChooseWithoutCredentials(server, /*useAutoLogin*/ true);
    _loader.Load();
}

void AccountOperations::StartWithAuthType(std::int32_t server, std::string authType) {
    StoredProfile::ChooseWithoutCredentials(server, /*useAutoLogin*/ false);
    _loader.Load(ProfileInfo{.ServerId = server, .AuthType = std::move(authType)});
}

void AccountOperations::SwitchToFacebookAccount() {
    RequireLoggedIn();
    AutobugAssertation::IsTrue(Grid::Facebook().IsLoggedIn(), "User must be logged in to facebook");
    _session.Start(SwitchToFacebookCoroutine());
}

void AccountOperations::Logout() {
    RequireLoggedIn();
    _session.Start(LogoutCoroutine());
}

void AccountOperations::ResetAccount() {
    RequireLoggedIn();
    AutobugAssertation::IsTrue(_loader.IsGameLoaded(), "Game must be loaded");
    _session.Start(ResetAccountCoroutine());
}

void AccountOperations::ReloadGame() {
    RequireActive();
    LoadingScreen::Show(/*showTip*/ true);
    _session.UnloadGame();
    _loader.Load();
}

void AccountOperations::RequireActive() const {
    AutobugAssertation::IsTrue(_session.IsActiveAndEnabled(), "SessionController must always be active");
}

void AccountOperations::RequireLoggedIn() const {
    RequireActive();
    AutobugAssertation::IsTrue(_loader.IsLoggedIn(), "User must be logged in");
}

void AccountOperations::RequireLoggedOut() const {
    RequireActive();
    AutobugAssertation::IsFalse(_loader.IsLoggedIn(), "User is already logged in");
}

engine::Routine AccountOperations::SwitchToFacebookCoroutine() {
    StoredProfile::ForgetCredentials();
    LoadingScreen::Show(/*showTip*/ true);
    _session.UnloadGame();

    const auto logout = Grid::Backend->Logout();
    co_await logout;
    _loader.Load();  // the social network is still logged in, so it opens the session
}

engine::Routine AccountOperations::LogoutCoroutine() {
    StoredProfile::ForgetAll();
    LoadingScreen::Show(/*showTip*/ false);
    _session.UnloadGame();
    Grid::Facebook().Logout();

    const auto logout = Grid::Backend->Logout();
    co_await logout;
    CreateAccountViewUI::Show();
}

engine::Routine AccountOperations::ResetAccountCoroutine() {
    UI::UISettings::SetLoadingTipEnabled(false);
    LoadingScreen::Show(/*showTip*/ true);
    _session.UnloadGame();

    const auto hints = Grid::Backend->SendRequest(Networking::Messages::SetHintsRequest());
    co_await hints;
    const auto reset = Grid::Backend->SendRequest(Networking::Messages::ResetAccountRequest());
    co_await reset;
    if (reset->Outcome() == Networking::ErrorCode::NoError) Grid::PLC->AchievementController.ForgetUnbookedProgress();
    _loader.Load();
}

}  // namespace Session
