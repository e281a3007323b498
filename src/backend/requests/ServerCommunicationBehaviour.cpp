/*
 * Connects the game to the account service and the request queue. Each frame OnFrame advances the
 * queue, reports a pending transport error and refreshes the connection indicator. Account calls
 * either start a network task or start a routine that reports through a TaskSource, whose Task the
 * caller gets at once. The server's clock is kept as a difference from the device clock, which is
 * static and therefore shared by all instances.
 */
#include "backend/requests/ServerCommunicationBehaviour.h"

#include "backend/account/AccountTasks.h"
#include "backend/parse/ParseClient.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StoredProfile.h"
#include "core/util/TimeUtility.h"
#include "data/profile/PlayerData.h"
#include "engine/scene/SceneObject.h"
#include "match/referee/Judge.h"
#include "ui/framework/blocking/ConnectionIndicator.h"

using engine::Task;
using engine::TaskSource;
using Session::ProfileInfo;

namespace Networking {
namespace {

std::int64_t serverClockLead = 0;  // milliseconds

// Both values are static and would otherwise outlive the component that set them.
const engine::StaticReset forgetServerState{[] {
    serverClockLead = 0;
    ServerCommunicationBehaviour::BadConnectionStatus = false;
}};

/// If the call has not succeeded, ends `source` in the same way. Returns whether it did so.
template <class T, class R> bool PassesOnFailure(const Task<R>& call, const TaskSource<T>& source) {
    // The call must have ended. For one that is still running neither branch would end the source,
    // yet the result would be true.
    if (call.IsCanceled()) source.SetCanceled();
    if (call.IsFaulted()) {
        // The failure is rebuilt from its error code and inner message, so the code travels with
        // it to whoever waits for the source.
        source.SetFailure(BackendException(GetErrorCode(call.Failure()), GetInnerMessage(call.Failure())).Failure);
    }
    return !call.HasSucceeded();
}

Task<> WithErrorCode(const Task<>& call) {
    const TaskSource<> source;
    // The source is captured by copy, because this function may return before the call ends.
    call.Then([source](const Task<>& ended) {
        if (!PassesOnFailure(ended, source)) source.SetResult();
    });
    return source.GetTask();
}

// Profile and source are taken by value, since the routine goes on after LoginAsync has returned.
engine::Routine LogIn(ProfileInfo profile, TaskSource<ProfileInfo> source) {
    // Empty until one of the two branches has chosen the way to log in, so that both share the
    // wait and the failure check below.
    std::optional<Task<>> login;
    if (profile.AuthType.empty()) {
        login = ParseClient::LogIn(profile.Login, profile.Password);
    } else {
        const Task<engine::Json> authData = ParseClient::Authenticate(profile.AuthType);
        co_await authData;
        if (PassesOnFailure(authData, source)) co_return;
        login = ParseClient::LogInWith(profile.AuthType, authData.Result());
    }
    co_await *login;
    if (PassesOnFailure(*login, source)) co_return;

    // Without a current user the login becomes that of a default ParseUser.
    profile.Login = ParseUser::Current().value_or(ParseUser()).Username;
    // The stored password is looked up by login name, so the line above must have set the name
    // first.
    if (!profile.AuthType.empty()) profile.Password = Session::StoredProfile::PasswordFor(profile.Login);
    profile.IsLocalOnly = true;
    source.SetResult(std::move(profile));
}

engine::Routine Link(std::string authType, TaskSource<ErrorCode> source) {
    // Turns each ending into a code: a failure gives its own code, a cancellation UnknownError, a
    // success NoError. The source therefore gets a result in all three cases, and whoever waits
    // for LinkAsync reads the code rather than a failure.
    const auto outcome = [](const auto& call) {
        if (call.IsFaulted()) return GetErrorCode(call.Failure());
        return call.IsCanceled() ? ErrorCode::UnknownError : ErrorCode::NoError;
    };

    const Task<engine::Json> authData = ParseClient::Authenticate(authType);
    co_await authData;
    if (!authData.HasSucceeded()) {
        source.SetResult(outcome(authData));
        co_return;
    }
    const Task<> link = ParseClient::LinkWith(authType, authData.Result());
    co_await link;
    source.SetResult(outcome(link));
}

void UpdateConnectionIndicator() {
    if (!UI::ConnectionIndicator::Instance) return;

    // The match may be the previous one, so having a match is not enough: only one that is not
    // complete hides the indicator.
    const MatchInfo* match = Grid::JDG ? Grid::JDG->CurrentOrPreviousMatch().get() : nullptr;
    const bool isMatchInProgress = match && !match->IsComplete;
    UI::ConnectionIndicator::Instance->Object().SetActive(ServerCommunicationBehaviour::BadConnectionStatus &&
                                                          !isMatchInProgress);
}

}  // namespace

bool ServerCommunicationBehaviour::UpdateServerTime(std::int64_t serverTime) {
    // A refused time leaves the earlier difference in force.
    if (!TimeUtility::IsCredible(serverTime)) return false;

    // If the server is 2,000 ms ahead of the device, the lead is 2000. When the device clock has
    // moved on by 500 ms, ServerTimestamp is 500 ms past the time the server gave. A change of the
    // device clock shifts the result until the next update.
    serverClockLead = serverTime - TimeUtility::UnixTimeStampNow();
    return true;
}

std::int64_t ServerCommunicationBehaviour::ServerTimestamp() const {
    return TimeUtility::UnixTimeStampNow() + serverClockLead;
}

NetworkTaskPtr<> ServerCommunicationBehaviour::Login(std::int32_t server, std::string userName, std::string password) {
    return StartTask<LoginTask>(server, std::move(userName), std::move(password));
}

NetworkTaskPtr<> ServerCommunicationBehaviour::SignUp(std::int32_t server, std::string userName, std::string password) {
    return StartTask<SignUpTask>(server, std::move(userName), std::move(password));
}

NetworkTaskPtr<bool> ServerCommunicationBehaviour::CheckSessionAsync() {
    // Without a current profile the session is checked against an empty one.
    return StartTask<CheckSessionTask>(Grid::SEC->CurrentProfile().value_or(ProfileInfo()));
}

NetworkTaskPtr<ProfileInfo> ServerCommunicationBehaviour::LoginWithFacebook(std::string userId, std::string tokenString,
                                                                            engine::DateTime expirationTime) {
    return StartTask<ParseLoginWithFacebookTask>(ParseClient::FacebookAuthData(userId, tokenString, expirationTime));
}

Task<ProfileInfo> ServerCommunicationBehaviour::LoginAsync(ProfileInfo profile) {
    const TaskSource<ProfileInfo> source;
    Start(LogIn(std::move(profile), source));
    return source.GetTask();
}

NetworkTaskPtr<> ServerCommunicationBehaviour::Logout() {
    return StartTask<ParseLogoutTask>();
}

Task<> ServerCommunicationBehaviour::LogoutAsync() {
    return WithErrorCode(ParseClient::LogOut());
}

bool ServerCommunicationBehaviour::IsLinked(std::string_view authType) const {
    const std::optional<ParseUser> user = ParseUser::Current();
    return user && user->IsLinked(authType);
}

Task<ErrorCode> ServerCommunicationBehaviour::LinkAsync(std::string_view authType) {
    const TaskSource<ErrorCode> source;
    // The view is copied into a string, because the text behind it may be gone while the routine
    // still waits.
    Start(Link(std::string(authType), source));
    return source.GetTask();
}

Task<> ServerCommunicationBehaviour::UnlinkAsync(std::string_view authType) {
    return WithErrorCode(ParseClient::UnlinkFrom(authType));
}

void ServerCommunicationBehaviour::OnFrame() {
    _queue.Advance();
    // Errors are handled after Advance has finished, so an override of OnServerError may clear the
    // queue or add to it without disturbing that step.
    if (const auto error = _queue.Transport.ConsumeError()) OnServerError(error->ErrorCode, error->Message);
    UpdateConnectionIndicator();
}

void ServerCommunicationBehaviour::SetRequestParames(RequestMessage& message) {
    // A message that already has a Timestamp keeps its number and times, and uses up no new
    // number.
    if (message.Timestamp != 0) return;

    const std::shared_ptr<PlayerData>& player = Grid::SEC->Player();
    message.ServerTime = ServerTimestamp();
    // Numbers rise by one for each message stamped here, starting at 0. Before a player is loaded
    // the id is empty.
    message.Stamp(_requestNumber++, TimeUtility::UnixTimeStampNow(), player ? player->ID : "");
}

}  // namespace Networking
