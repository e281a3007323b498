#include "backend/account/AccountTasks.h"

#include "backend/account/BackendManager.h"
#include "backend/messages/AccountMessages.h"
#include "backend/parse/ParseClient.h"
#include "core/session/Grid.h"
#include "core/session/StoredProfile.h"
#include "engine/platform/Device.h"
#include "services/facebook/IFacebookService.h"

namespace Networking {

engine::Routine LoginTask::LogIn() {
    if (Grid::Facebook().IsLoggedIn()) Grid::Facebook().Logout();
    const engine::Task<> logout = ParseClient::LogOut();
    co_await logout;

    BackendManager::SetServer(_serverId);
    const engine::Task<> login = ParseClient::LogIn(_userName, _password);
    co_await login;
    SetStatusFromTask(login);
}

engine::Routine SignUpTask::SignUp() {
    BackendManager::SetServer(_serverId);
    const engine::Task<> signUp = ParseClient::SignUp(_userName, _password);
    co_await signUp;

    if (signUp.IsFaulted()) {
        SetStatus(GetErrorCode(signUp.Failure()), GetInnerMessage(signUp.Failure()) + "\nUser:" + _userName);
    } else {
        SetStatusFromTask(signUp);
    }
}

engine::Routine CheckSessionTask::Check() {
    const std::optional<ParseUser> user = ParseUser::Current();
    if (!user || user->Username != _profile.Login) {
        const engine::Task<> logout = ParseClient::LogOut();
        co_await logout;
        SetCompleted(false);
        co_return;
    }

    const auto ping = ParseClient::CallFunction(Messages::PingRequest::Type, engine::Json::Object());
    co_await ping;
    SetCompleted(!ping.IsFaulted() || GetErrorCode(ping.Failure()) != ErrorCode::InvalidSessionToken);
}

engine::Routine ParseLoginWithFacebookTask::LogIn() {
    using Session::StoredProfile;

    const std::int32_t serverId = StoredProfile::KnownOrDefault(StoredProfile::CachedServer());
    const engine::Task<> login = ParseClient::LogInWith(ParseClient::Facebook, _authData);
    co_await login;
    if (!login.HasSucceeded()) {
        SetStatusFromTask(login);
        co_return;
    }

    const ParseUser user = ParseUser::Current().value();
    if (user.UpdatedAt.empty()) {
        // parse-server creates an account for an id that is linked to nobody. But this player has a login of their own,
        // and finds their career there. Without its link, the new account is in nobody's way.
        const engine::Task<> unlink = ParseClient::UnlinkFrom(ParseClient::Facebook);
        co_await unlink;
        SetStatus(ErrorCode::ObjectNotFound, "The account is linked to nobody");
        co_return;
    }
    const std::string& userName = user.Username;
    SetCompleted({.ServerId = serverId, .Login = userName, .Password = StoredProfile::PasswordFor(userName)});
}

engine::Routine ParseLogoutTask::LogOut() {
    const engine::Task<> logout = ParseClient::LogOut();
    co_await logout;
    SetStatusFromTask(logout);
}

void GetUserRegionTask::Start() {
    const engine::Device& device = engine::Device::Current();
    SetCompleted({.Name = device.Region, .IsLocalLeaderboardSupported = true, .Language = device.Language});
}

}  // namespace Networking
