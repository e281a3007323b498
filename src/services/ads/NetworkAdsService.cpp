#include "services/ads/NetworkAdsService.h"

#include "backend/account/BackendManager.h"
#include "core/session/Grid.h"
#include "core/session/PlayerPrefsExt.h"
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/sound/Mixer.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"

namespace Advertisements {

void NetworkAdsService::Init() {
    _isRewardedVideoAvailable = PlayerPrefsExt::GetBool(_prefsPrefix + ".available", true);
    _nextRequestTime = PlayerPrefsExt::GetLong(_prefsPrefix + ".next");
    PassConsent();
}

void NetworkAdsService::SetIsRewardedVideoAvailable(bool isAvailable) {
    _isRewardedVideoAvailable = isAvailable;
    PlayerPrefsExt::SetBool(_prefsPrefix + ".available", isAvailable);
    engine::Prefs::Save();
}

void NetworkAdsService::SetNextRequestTime(std::int64_t time) {
    _nextRequestTime = time;
    PlayerPrefsExt::SetLong(_prefsPrefix + ".next", time);
    engine::Prefs::Save();
}

Networking::NetworkTaskPtr<bool> NetworkAdsService::RequestRewardedVideoAsync() {
    if (_currentRequest && !_currentRequest->IsCompleted()) {
        engine::Log::Warning(Name + ". Request already running");
    } else {
        _currentRequest = StartRequest();
    }
    return _currentRequest;
}

void NetworkAdsService::PassConsent() {
    Network->SetConsent(Grid::PLC->Hints().GdprAdsConsent.value_or(false));
}

void NetworkAdsService::NoteNoFill() {
    const bool isProd = BackendManager::CurrentServerId == BackendManager::ProdServerId;
    SetNextRequestTime(TimeUtility::UnixTimeStampNow() +
                       (isProd ? NoFillRequestCooldownProd : NoFillRequestCooldownDev));
    SetIsRewardedVideoAvailable(false);
}

engine::Routine NetworkAdsService::AwaitAnswer(IAdNetwork::Loading loading) {
    const double deadline = engine::Time().Real() + RequestTimeout;
    co_await engine::Until([&] { return loading.IsCompleted() || engine::Time().Real() >= deadline; });
}

NetworkAdsService::Silence::Silence() {
    engine::Mixer::Current().SetPaused(true);
}

NetworkAdsService::Silence::~Silence() {
    engine::Mixer::Current().SetPaused(false);
}

NetworkAdsService::Attempt::Attempt(NetworkAdsService& service) : _service(service) {
    _service.PassConsent();
    _service._isShowingAds = true;
}

IAdNetwork::Loading NetworkAdsService::Attempt::Load() {
    _requestStartTime = engine::Time().Real();
    return _service.Network->LoadVideo();
}

IAdNetwork::Showing NetworkAdsService::Attempt::Show() {
    _watchStartTime = engine::Time().Real();
    return _service.Network->ShowVideo();
}

void NetworkAdsService::Attempt::Report(Networking::ErrorCode outcome) const {
    const double now = engine::Time().Real();
    const double watchTime = now - _watchStartTime.value_or(now);
    const double requestTime = _requestStartTime ? now - *_requestStartTime - watchTime : 0;
    Utilities::AnalyticsHelper::ShowAds(outcome, _service.Name, static_cast<float>(requestTime),
                                        static_cast<float>(watchTime));
}

}  // namespace Advertisements
