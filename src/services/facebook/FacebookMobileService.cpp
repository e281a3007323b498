#include "services/facebook/FacebookMobileService.h"

#include "backend/account/BackendManager.h"
#include "backend/parse/ParseClient.h"
#include "backend/parse/ParseUser.h"
#include "core/runtime/CoroutineRunner.h"
#include "core/session/Grid.h"
#include "core/session/PlayerPrefsExt.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "engine/storage/Prefs.h"
#include "engine/storage/Secrets.h"
#include "profile/controller/PlayerController.h"
#include "services/ads/DummyAdsService.h"
#include "services/facebook/FacebookTasks.h"
#include "ui/menus/services/Links.h"

namespace Facebook {
namespace {

void ReportWhatThrows(std::string_view method, const auto& call) {
    try {
        call();
    } catch (const std::exception& exception) {
        if (Grid::BugReporter) Grid::BugReporter->SendExceptionAutoReport(method, exception, "");
    }
}

/// The token logs in to the server, so it is stored for this server only.
std::string At(std::string_view key) {
    return BackendManager::KeyFor(key);
}

}  // namespace

bool FacebookMobileService::IsLinked() const {
    const auto user = Networking::ParseUser::Current();
    return user && user->IsLinked(Networking::ParseClient::Facebook) && Grid::PLC->PlayerData &&
           !Grid::PLC->PlayerData->FacebookId.empty();
}

std::optional<std::string> FacebookMobileService::CurrentUserId() const {
    return IsLoggedIn() ? std::optional(Network->CurrentToken->UserId) : std::nullopt;
}

std::string FacebookMobileService::TokenString() const {
    return Network->CurrentToken ? Network->CurrentToken->TokenString : "";
}

engine::DateTime FacebookMobileService::TokenExpirationTime() const {
    return Network->CurrentToken ? Network->CurrentToken->ExpirationTime : engine::DateTime();
}

void FacebookMobileService::Initialize() {
    Utilities::CoroutineRunner::StartCoroutine(StartNetwork());
}

engine::Routine FacebookMobileService::StartNetwork() {
    const engine::Task<> start = Network->Init();
    if (!start.IsCompleted()) co_await start;

    Network->ActivateApp();
    RestoreCachedToken();
}

void FacebookMobileService::RestoreCachedToken() {
    if (Network->CurrentToken || !engine::Prefs::Has(At(UserIdKey))) return;

    // A token that cannot be read counts as expired.
    const std::int64_t expiration = PlayerPrefsExt::GetLong(At(ExpirationKey));
    const std::optional<std::string> text = engine::Secrets::Get(At(TokenStringKey));
    if (!text || TimeUtility::UnixTimeStampNow() >= expiration) {
        ClearCachedToken();
        return;
    }
    Network->CurrentToken = AccessToken{engine::Prefs::GetString(At(UserIdKey)), *text,
                                        TimeUtility::UnixTimestampToLocal(expiration), Permissions};
    Utilities::CoroutineRunner::StartCoroutine(RefreshAccessToken());
}

engine::Routine FacebookMobileService::RefreshAccessToken() {
    const engine::Task<NetworkAnswer> refresh = Network->RefreshToken();
    co_await refresh;

    ReportWhatThrows("OnRefreshAccessToken", [&] {
        const NetworkAnswer& answer = refresh.Result();
        // If the player has logged out meanwhile, the token must not be stored, because it would log them in at the
        // next start.
        if (answer.IsCancelled || !answer.Error.empty() || ForceMeanLoggedOut) return;
        answer.Token ? CacheAccessToken(*answer.Token) : ClearCachedToken();
    });
}

void FacebookMobileService::CacheAccessToken(const AccessToken& token) {
    engine::Prefs::SetString(At(UserIdKey), token.UserId);
    engine::Secrets::Set(At(TokenStringKey), token.TokenString);
    PlayerPrefsExt::SetLong(At(ExpirationKey), TimeUtility::LocalToUnixTimestamp(token.ExpirationTime));
    engine::Prefs::Save();
}

void FacebookMobileService::ClearCachedToken() {
    engine::Prefs::Delete(At(UserIdKey));
    engine::Secrets::Delete(At(TokenStringKey));
    engine::Prefs::Delete(At(ExpirationKey));
    engine::Prefs::Save();
}

void FacebookMobileService::Logout() {
    ClearCachedToken();
    ForceMeanLoggedOut = true;
    Network->LogOut();
}

void FacebookMobileService::OnAppResume() {
    Network->IsInitialized() ? Network->ActivateApp() : Initialize();
    if (IsLoggedIn()) Utilities::CoroutineRunner::StartCoroutine(RefreshAccessToken());
}

Networking::NetworkTaskPtr<std::shared_ptr<PlayerData>> FacebookMobileService::LinkAccountAsync() {
    return Networking::StartTask<OfficialSDK::FBLinkTask>(*this);
}

Networking::NetworkTaskPtr<> FacebookMobileService::UnlinkAsync() {
    return Networking::StartTask<OfficialSDK::FBUnlinkTask>(*this);
}

Networking::NetworkTaskPtr<> FacebookMobileService::SwitchAccountAsync() {
    return Networking::StartTask<OfficialSDK::FBSwitchAccount>(*this);
}

Networking::NetworkTaskPtr<engine::UiSprite> FacebookMobileService::LoadPortrait(std::string userId) {
    return Networking::StartTask<OfficialSDK::FBLoadPortraitTask>(std::move(userId), *this);
}

Networking::NetworkTaskPtr<> FacebookMobileService::ShareUserInfoAsync() {
    return Networking::StartTask<OfficialSDK::FBShareUserInfoTask>(*this);
}

Networking::NetworkTaskPtr<> FacebookMobileService::InviteFriends() {
    return Advertisements::DummyAdsService::NotSupported();
}

void FacebookMobileService::OpenPage() {
    UI::Links::Open(GameConfig::FacebookHttpUrl());
}

void FacebookMobileService::LogAppEvent(std::string_view eventName, std::optional<float> valueToSum,
                                        const EventParameters& parameters) {
    ReportWhatThrows("FB.LogAppEvent", [&] { Network->LogAppEvent(eventName, valueToSum, parameters); });
}

void FacebookMobileService::LogPurchase(float amount, std::string_view currency, const EventParameters& parameters) {
    ReportWhatThrows("FB.LogPurchase", [&] { Network->LogPurchase(amount, currency, parameters); });
}

}  // namespace Facebook
