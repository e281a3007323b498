#include "services/facebook/FacebookTasks.h"

#include "backend/messages/AccountMessages.h"
#include "backend/parse/ParseClient.h"
#include "backend/requests/IBackend.h"
#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StoredProfile.h"
#include "data/catalogue/BuildSettings.h"
#include "engine/net/Http.h"
#include "engine/render/Texture.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/FacebookUtility.h"

namespace Facebook::OfficialSDK {
namespace {

using Networking::ParseClient;

void NoteLinkStep(std::string_view step) {
    BackendLog::Send(LogEvent::facebook, "link", step);
}

void NoteSwitchStep(std::string_view step) {
    BackendLog::Send(LogEvent::facebook, "switch", step);
}

/// Throws, which fails the task, if nobody is logged in.
AccessToken TokenOf(const FacebookMobileService& service) {
    if (!service.Network->CurrentToken) throw engine::Exception("Nobody is logged in to the social network");
    return *service.Network->CurrentToken;
}

engine::Task<> LinkCurrentUser(const AccessToken& token) {
    return ParseClient::LinkWith(ParseClient::Facebook,
                                 ParseClient::FacebookAuthData(token.UserId, token.TokenString, token.ExpirationTime));
}

/// Asks the server again to what the user is linked.
engine::Task<> LogInAgain() {
    return ParseClient::LogIn(Session::StoredProfile::CachedLogin(), Session::StoredProfile::CachedPassword());
}

engine::Task<engine::Json> SetUserInfo(const NetworkAnswer& userInfo) {
    const bool isThere = userInfo.Dictionary.IsObject();
    return ParseClient::CallFunction("FB_SetUserInfo", isThere ? userInfo.Dictionary : engine::Json::Object());
}

void NoteLinkInProfile(std::string userId) {
    Grid::PLC->PlayerData->FacebookId = std::move(userId);
    Grid::PLC->AcceptFacebookLinkReward();
}

}  // namespace

template <class T> bool FacebookTask<T>::WasRefused(const NetworkAnswer& answer) {
    if (answer.IsCancelled) {
        this->SetCanceled();
    } else if (!answer.Error.empty()) {
        const Networking::GraphApiData::ErrorData error = FacebookUtility::GetErrorData(answer.Dictionary);
        // A refusal without an error code is a failure too.
        const FBErrorCode code = error.Code == FBErrorCode::NoError ? FBErrorCode::UnrecognizedError : error.Code;
        this->SetStatus(FacebookUtility::GetCommonErrorCode(code), error.Message);
    }
    return this->IsCompleted();
}

engine::Routine FBLinkTask::Perform() {
    NoteLinkStep("task created");
    if (!_controller.IsLoggedIn()) co_await LogIn();
    if (IsCompleted()) co_return;

    NoteLinkStep("link logged user");
    const AccessToken token = TokenOf(_controller);
    const engine::Task<> link = LinkCurrentUser(token);
    co_await link;
    if (link.HasSucceeded()) {
        co_await CompleteLink(token.UserId);
        co_return;
    }

    const bool isTaken =
        link.IsFaulted() && Networking::GetErrorCode(link.Failure()) == Networking::ErrorCode::AccountAlreadyLinked;
    // The id in the profile is not enough, because it stays there after unlinking.
    if (isTaken && _controller.IsLinked() && Grid::PLC->PlayerData->FacebookId == token.UserId) {
        NoteLinkStep("already linged");
        SetCompleted(Grid::PLC->PlayerData);
        co_return;
    }

    NoteLinkStep("link error");
    if (isTaken) {
        co_await FindOwner();
    } else {
        SetStatusFromTask(link);
    }
}

engine::Routine FBLinkTask::LogIn() {
    NoteLinkStep("login fb");
    const engine::Task<NetworkAnswer> login = _controller.Network->LogIn(_controller.Permissions);
    co_await login;

    const NetworkAnswer& answer = login.Result();
    if (!answer.Error.empty()) {
        const std::string message = engine::Format("FB login failed with error: {0}", answer.Error);
        NoteLinkStep(message);
        _controller.ClearCachedToken();
        SetStatus(Networking::ErrorCode::FBLoginFailed, message);
    } else if (!answer.Token) {
        NoteLinkStep("fb access token is null");
        SetCanceled();
    } else {
        _controller.ForceMeanLoggedOut = false;
        NoteLinkStep("fb login success");
        _controller.CacheAccessToken(*answer.Token);
    }
}

engine::Routine FBLinkTask::FindOwner() {
    const Networking::Messages::FindPlayerByFacebookIdRequest question{TokenOf(_controller).UserId};
    const auto request = Grid::Backend->SendRequest(question);
    co_await request;
    if (FailedWith(*request)) co_return;

    const auto owner = std::make_shared<PlayerData>();
    owner->Name = request->Data().Name;
    SetResult(owner);
    SetStatus(Networking::ErrorCode::AccountAlreadyLinked, "Already linked");
}

engine::Routine FBLinkTask::CompleteLink(std::string userId) {
    NoteLinkStep("get fields");
    const engine::Task<NetworkAnswer> userInfo = _controller.Network->Get(ISocialNetwork::UserInfoPath);
    co_await userInfo;

    NoteLinkStep("set user info");
    const engine::Task<engine::Json> call = SetUserInfo(userInfo.Result());
    co_await call;

    // The account is linked, and the server has rewarded that, even if the list of friends did not arrive.
    NoteLinkStep("complete");
    NoteLinkInProfile(std::move(userId));
    SetResult(Grid::PLC->PlayerData);
    SetStatusFromTask(call);
}

engine::Routine FBUnlinkTask::Perform() {
    const Networking::Messages::FBUnlinkOldUser message{TokenOf(_controller).UserId};
    const auto request = Grid::Backend->SendRequest(message);
    co_await request;
    if (FailedWith(*request)) co_return;

    const engine::Task<> login = LogInAgain();
    co_await login;
    if (login.HasSucceeded()) _controller.Logout();
    SetStatusFromTask(login);
}

engine::Routine FBSwitchAccount::Perform() {
    NoteSwitchStep("unlink logged user");
    const AccessToken token = TokenOf(_controller);
    const auto request = Grid::Backend->SendRequest(Networking::Messages::FBUnlinkOldUser{token.UserId});
    co_await request;
    if (FailedWith(*request)) co_return;

    const engine::Task<> login = LogInAgain();
    co_await login;
    if (GaveUpAfter(login)) co_return;

    NoteSwitchStep("link logged user");
    const engine::Task<> link = LinkCurrentUser(token);
    co_await link;
    if (GaveUpAfter(link)) co_return;

    NoteSwitchStep("get fields");
    const engine::Task<NetworkAnswer> userInfo = _controller.Network->Get(ISocialNetwork::UserInfoPath);
    co_await userInfo;
    if (WasRefused(userInfo.Result())) co_return;

    NoteSwitchStep("set user info");
    const engine::Task<engine::Json> call = SetUserInfo(userInfo.Result());
    co_await call;
    if (call.HasSucceeded()) NoteLinkInProfile(token.UserId);
    SetStatusFromTask(call);
}

bool FBSwitchAccount::GaveUpAfter(const engine::Task<>& call) {
    if (call.HasSucceeded()) return false;

    SetStatusFromTask(call);
    _controller.Logout();
    return true;
}

engine::Routine FBShareUserInfoTask::Perform() {
    const engine::Task<NetworkAnswer> userInfo = _controller.Network->Get(ISocialNetwork::UserInfoPath);
    co_await userInfo;
    if (const std::string& error = userInfo.Result().Error; !error.empty()) {
        SetStatus(Networking::ErrorCode::UnknownError, error);
        co_return;
    }

    NoteLinkStep("set user info");
    const engine::Task<engine::Json> call = SetUserInfo(userInfo.Result());
    co_await call;
    NoteLinkStep("complete");
    SetStatusFromTask(call);
}

engine::Routine FBInviteFriendsMobileTask::Perform() {
    const engine::Connection pause = SessionController::ApplicationPaused.Connect([this](bool isPaused) {
        if (!isPaused) SetCompleted();
    });
    const auto& links = BuildSettings::Current().Links;
    const engine::Task<NetworkAnswer> dialog =
        _controller.Network->InviteFriends(links.AppLinkUrl, links.InvitationPictureUrl);
    co_await dialog;
    if (!WasRefused(dialog.Result())) SetCompleted();
}

engine::Routine FBLoadPortraitTask::Perform() {
    const engine::Task<NetworkAnswer> picture =
        _controller.Network->Get(_userId + std::string(ISocialNetwork::PicturePath));
    co_await picture;

    if (WasRefused(picture.Result())) {
        using enum Networking::ErrorCode;
        if (ErrorCode() == FBInvalidOAuthToken || ErrorCode() == FBInvalidSessionToken) _controller.Logout();
    } else if (picture.Result().Texture) {
        SetCompleted(engine::UiSprite(picture.Result().Texture));
    } else {
        const engine::Handle download = Run(Download(picture.Result().Dictionary["data"]["url"].As<std::string>()));
        co_await download;
    }
}

engine::Routine FBLoadPortraitTask::Download(std::string url) {
    std::optional<engine::Bitmap> pixels;
    if (ParseClient::IsWebAddress(url)) {
        const engine::HttpRequest request = engine::Http::Get(url);
        co_await request;
        if (request.Answer().Error.empty()) pixels = engine::Bitmap::Decode(request.Answer().Body);
    }
    if (pixels) {
        SetCompleted(engine::UiSprite(std::make_shared<engine::Texture>(std::move(*pixels))));
    } else {
        SetStatus(Networking::ErrorCode::UnknownError, "Portrait is empty");
    }
}

}  // namespace Facebook::OfficialSDK
