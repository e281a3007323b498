#include "services/ads/YouAppiAdsService.h"

#include "core/diagnostics/Log.h"
#include "services/analytics/AnalyticsHelper.h"

namespace Advertisements {

using Networking::ErrorCode;
using Utilities::AdsRequestBy;
using Utilities::AnalyticsHelper;

class YouAppiAdsService::RequestRewardedVideoTask : public Networking::AbstractNetworkTask<bool> {
public:
    explicit RequestRewardedVideoTask(YouAppiAdsService& service) : _service(service) {}

private:
    void Start() override {
        Log::Write("YouAppi.RequestRewardedVideoTask: request video");
        _service.PassConsent();
        if (TimeUtility::UnixTimeStampNow() <= _service.NextRequestTime()) {
            engine::Log::Warning("YouAppi.RequestRewardedVideoTask: cooldown");
            SetCompleted(false);
        } else if (_service.IsRewardedVideoAvailable() || _service.HasCachedVideo()) {
            engine::Log::Warning("YouAppi.RequestRewardedVideoTask: already available");
            _service.SetIsRewardedVideoAvailable(true);
            SetCompleted(true);
        } else {
            Run(Request());
        }
    }

    engine::Routine Request() {
        const IAdNetwork::Loading loading = _service.Network->LoadVideo();
        co_await AwaitAnswer(loading);
        if (!loading.IsCompleted()) {
            SetStatus(ErrorCode::TimeOut, _service.NoResponseMessage());
            co_await _service.CacheLateVideo(loading);
            co_return;
        }

        const Networking::ErrorCode code = ConvertToErrorCode(loading.Result().Outcome);
        if (code == ErrorCode::NoError) {
            Log::Write("YouAppi.RequestRewardedVideoTask: load success");
            _service.CacheVideo();
            _service.SetIsRewardedVideoAvailable(true);
        } else {
            engine::Log::Warning(engine::Format("YouAppi.RequestRewardedVideoTask: load failure {0}. {1}", code,
                                                loading.Result().Message));
            if (code == ErrorCode::AdsNotAvailable) _service.NoteNoFill();
        }
        SetCompleted(code == ErrorCode::NoError);
        AnalyticsHelper::RequestAds(_service.Name, code, AdsRequestBy::Preload);
    }

    YouAppiAdsService& _service;
};

class YouAppiAdsService::YouAppiRewardedVideoTask : public Networking::AbstractNetworkTask<> {
public:
    explicit YouAppiRewardedVideoTask(YouAppiAdsService& service) : _service(service) {}

private:
    void Start() override {
        if (!_service.UseFakeStatus) {
            Run(LoadAndShow());
            return;
        }
        engine::Log::Warning(engine::Format("YouAppi: FakeResult {0}", _service.FakeStatus));
        if (_service.FakeStatus == ErrorCode::AdsNotAvailable) {
            OnLoadFailure(Attempt(_service), {IAdNetwork::LoadStatus::NoFill, "Fake result"});
        } else {
            SetStatus(_service.FakeStatus, "Fake result");
        }
    }

    engine::Routine LoadAndShow() {
        Attempt attempt(_service);
        const bool mustLoad = !_service.HasCachedVideo();
        if (mustLoad) co_await Load(attempt);
        if (IsCompleted()) co_return;

        _service.DropCachedVideo();
        const IAdNetwork::Showing showing = attempt.Show();
        if (mustLoad) AnalyticsHelper::RequestAds(_service.Name, ErrorCode::NoError, AdsRequestBy::User);
        co_await showing;

        if (showing.Result().Outcome == IAdNetwork::ShowStatus::Finished) {
            SetCompleted();
        } else {
            SetStatus(ErrorCode::AdsShowError, showing.Result().Message);
            engine::Log::Warning(
                engine::Format("YouAppiRewardedVideoTask: show failure {0}. {1}", ErrorCode(), ErrorMessage()));
        }
        attempt.Report(ErrorCode());
    }

    /// Completes the task only if there is no video.
    engine::Routine Load(Attempt& attempt) {
        Log::Write("YouAppiRewardedVideoTask: request video to show");
        const IAdNetwork::Loading loading = attempt.Load();
        co_await AwaitAnswer(loading);

        if (!loading.IsCompleted()) {
            engine::Log::Warning("YouAppi: Timeout");
            SetStatus(ErrorCode::TimeOut, _service.NoResponseMessage());
            Run(_service.CacheLateVideo(loading));
        } else if (loading.Result().Outcome != IAdNetwork::LoadStatus::Ready) {
            OnLoadFailure(attempt, loading.Result());
        }
    }

    void OnLoadFailure(const Attempt& attempt, const IAdNetwork::Answer<IAdNetwork::LoadStatus>& failure) {
        const Networking::ErrorCode code = ConvertToErrorCode(failure.Outcome);
        engine::Log::Warning(engine::Format("YouAppiRewardedVideoTask: load failure {0}. {1}", code, failure.Message));
        if (code == ErrorCode::AdsNotAvailable) _service.NoteNoFill();
        _service.DropCachedVideo();

        SetStatus(code, "YouAppi ad cannot be loaded");
        attempt.Report(code);
        AnalyticsHelper::RequestAds(_service.Name, code, AdsRequestBy::User);
    }

    YouAppiAdsService& _service;
};

void YouAppiAdsService::Init() {
    NetworkAdsService::Init();
    Log::WriteFormat("YouAppi init : {0} TS {1}", IsRewardedVideoAvailable(), NextRequestTime());
}

Networking::NetworkTaskPtr<bool> YouAppiAdsService::StartRequest() {
    return Networking::StartTask<RequestRewardedVideoTask>(*this);
}

Networking::NetworkTaskPtr<> YouAppiAdsService::ShowAdsAsync() {
    return Networking::StartTask<YouAppiRewardedVideoTask>(*this);
}

Networking::NetworkTaskPtr<> YouAppiAdsService::ShowOfferWallAsync() {
    throw engine::Exception("YouAppi has no offer wall");
}

ErrorCode YouAppiAdsService::ConvertToErrorCode(IAdNetwork::LoadStatus status) {
    switch (status) {
        case IAdNetwork::LoadStatus::Ready: return ErrorCode::NoError;
        case IAdNetwork::LoadStatus::NoFill: return ErrorCode::AdsNotAvailable;
        case IAdNetwork::LoadStatus::PlaybackError: return ErrorCode::AdsShowError;
        default: return ErrorCode::AdsRequestError;
    }
}

engine::Routine YouAppiAdsService::CacheLateVideo(IAdNetwork::Loading loading) {
    co_await loading;
    if (loading.Result().Outcome == IAdNetwork::LoadStatus::Ready) CacheVideo();
}

}  // namespace Advertisements
