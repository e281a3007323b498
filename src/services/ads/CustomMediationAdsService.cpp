#include "services/ads/CustomMediationAdsService.h"

#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Log.h"
#include "core/runtime/AutoDisposeAction.h"
#include "core/session/Grid.h"
#include "core/util/SystemUtility.h"
#include "engine/scene/Clock.h"
#include "profile/controller/PlayerController.h"
#include "services/ads/FyberAdsService.h"
#include "services/ads/LocalAdNetwork.h"
#include "services/ads/YouAppiAdsService.h"
#include "services/analytics/AnalyticsHelper.h"

namespace Advertisements {

using Networking::ErrorCode;

class CustomMediationAdsService::RequestRewardedVideoTask : public Networking::AbstractNetworkTask<bool> {
public:
    explicit RequestRewardedVideoTask(CustomMediationAdsService& service) : _service(service) {}

private:
    void Start() override { Run(RequestRoutine()); }

    engine::Routine RequestRoutine() {
        bool isReady = _service.IsRewardedVideoAvailable();
        for (const MediationSource* source : _service._sources) {
            if (isReady || !source->IsEnabledInRegion(Grid::PLC->Region.Name)) continue;

            const auto request = source->Service->RequestRewardedVideoAsync();
            co_await request;
            isReady = request->Result();
        }
        SetCompleted(isReady);
    }

    CustomMediationAdsService& _service;
};

class CustomMediationAdsService::MediatedRewardedVideoTask : public Networking::AbstractNetworkTask<> {
public:
    explicit MediatedRewardedVideoTask(CustomMediationAdsService& service) : _service(service) {}

private:
    void Start() override { Run(ShowAdsRoutine()); }

    engine::Routine ShowAdsRoutine() {
        BackendLog::Send(LogEvent::ads, "Start");
        _service._isShowingAds = true;
        const AutoDisposeAction endShow([this] { _service._isShowingAds = false; });
        const double startTime = engine::Time().Real();

        _service.UpdateSources();
        for (MediationSource* source : _service.SourcesInOrder()) {
            co_await ShowFrom(*source);
            if (!source->Failed || engine::Time().Real() - startTime > RetryTimeLimit) break;
        }
        SetStatus(_outcome, _message);
        Utilities::AnalyticsHelper::ShowMediatedAds(_outcome, static_cast<float>(engine::Time().Real() - startTime));
    }

    engine::Routine ShowFrom(MediationSource& source) {
        const double adStartTime = engine::Time().Real();
        const auto show = source.Service->ShowAdsAsync();
        co_await show;

        _outcome = show->ErrorCode();
        _message = show->ErrorMessage();
        Log::WriteFormat("Ad display status: {0}. {1}", _outcome, _message);
        source.Failed = show->IsFaulted();

        const double seconds = engine::Time().Real() - adStartTime;
        if (show->IsCanceled() && _service.Platform == "Android" && seconds > NoCancelTime) {
            Grid::BugReporter->SendAutoReport(
                engine::Format("{0}. Ads cancelled with reward after {1:F0} seconds on {2}.", source.Service->Name,
                               seconds, Utilities::SystemUtility::OperatingSystem));
            _outcome = ErrorCode::NoError;
            _message.clear();
        }
        if (_outcome == ErrorCode::NoError) source.AddShowTime(TimeUtility::UnixTimeStampNow());
    }

    CustomMediationAdsService& _service;
    Networking::ErrorCode _outcome = ErrorCode::UnknownError;  // the result if there is no network at all
    std::string _message = "Unknown error";
};

CustomMediationAdsService::CustomMediationAdsService()
    : YouAppi(std::make_unique<YouAppiAdsService>(std::make_unique<LocalAdNetwork>(/*canBeSkipped*/ false))),
      Fyber(std::make_unique<FyberAdsService>(std::make_unique<LocalAdNetwork>(/*canBeSkipped*/ true))) {
    SetConfiguration(Data::ServerConfigFile::DefaultAdsConfiguration);
}

void CustomMediationAdsService::SetConfiguration(const Data::AdsConfiguration& config) {
    YouAppi.Settings = config.YouAppi;
    Fyber.Settings = config.Fyber;
}

void CustomMediationAdsService::Init() {
    for (MediationSource* source : _sources) source->Service->Init();
}

void CustomMediationAdsService::Reset() {
    for (MediationSource* source : _sources) source->Reset();
}

bool CustomMediationAdsService::IsRewardedVideoAvailable() const {
    return std::ranges::any_of(_sources, [](const MediationSource* source) {
        return !source->Settings.IsDisabled && source->Service->IsRewardedVideoAvailable();
    });
}

Networking::NetworkTaskPtr<bool> CustomMediationAdsService::RequestRewardedVideoAsync() {
    if (!_currentRequest || _currentRequest->IsCompleted())
        _currentRequest = Networking::StartTask<RequestRewardedVideoTask>(*this);
    return _currentRequest;
}

Networking::NetworkTaskPtr<> CustomMediationAdsService::ShowAdsAsync() {
    return Networking::StartTask<MediatedRewardedVideoTask>(*this);
}

void CustomMediationAdsService::UpdateSources() {
    bool isAnyLeft = false;
    for (MediationSource* source : _sources) {
        source->UpdateShowCount(TimeUtility::UnixTimeStampNow());
        isAnyLeft |= source->IsAvailable() && source->IsEnabledInRegion(Grid::PLC->Region.Name);
    }
    if (!isAnyLeft) Reset();
}

std::vector<MediationSource*> CustomMediationAdsService::SourcesInOrder() const {
    std::vector<MediationSource*> sources(_sources.begin(), _sources.end());
    std::erase_if(sources, [](const MediationSource* source) { return source->Settings.IsDisabled; });

    // These are compared in this order. The first one that is true for only one of the networks puts it behind the
    // other.
    std::ranges::stable_sort(sources, {}, [](const MediationSource* source) {
        return std::tuple(!source->Service->IsRewardedVideoAvailable(),
                          !source->IsEnabledInRegion(Grid::PLC->Region.Name), source->Failed, source->IsLimitReached(),
                          source->Settings.Priority == 0, source->Settings.Priority);
    });
    return sources;
}

}  // namespace Advertisements
