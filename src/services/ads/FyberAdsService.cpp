#include "services/ads/FyberAdsService.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/startup/InboxPolling.h"
#include "engine/base/Log.h"
#include "services/analytics/AnalyticsHelper.h"

namespace Advertisements {

using Networking::ErrorCode;
using Utilities::AdsRequestBy;
using Utilities::AnalyticsHelper;

class FyberAdsService::RequestRewardedVideoTask : public Networking::AbstractNetworkTask<bool> {
public:
    explicit RequestRewardedVideoTask(FyberAdsService& service) : _service(service) {}

private:
    void Start() override {
        if (TimeUtility::UnixTimeStampNow() < _service.NextRequestTime()) {
            engine::Log::Warning("Fyber.RequestRewardedVideoTask: cooldown");
            SetCompleted(false);
        } else if (_service.IsRewardedVideoAvailable() || _service._hasPreRequestedAd) {
            engine::Log::Info("Fyber.RequestRewardedVideoTask: already available");
            SetCompleted(true);
        } else {
            Run(Request());
        }
    }

    engine::Routine Request() {
        _service.PassConsent();
        const IAdNetwork::Loading loading = _service.Network->LoadVideo();
        co_await AwaitAnswer(loading);
        if (!loading.IsCompleted()) {
            SetStatus(ErrorCode::TimeOut, _service.NoResponseMessage());
            co_return;
        }

        const bool isReady = loading.Result().Outcome == IAdNetwork::LoadStatus::Ready;
        _service._hasPreRequestedAd = isReady;
        _service.SetIsRewardedVideoAvailable(isReady);
        SetCompleted(isReady);

        if (isReady) {
            engine::Log::Info("Fyber.RequestRewardedVideoTask: success");
            Report(ErrorCode::NoError);
        } else if (loading.Result().Outcome == IAdNetwork::LoadStatus::NoFill) {
            engine::Log::Warning("Fyber.RequestRewardedVideoTask: not available");
            _service.NoteNoFill();
            Report(ErrorCode::AdsNotAvailable);
        } else {
            engine::Log::Warning("Fyber.RequestRewardedVideoTask: failed. " + loading.Result().Message);
            Report(ErrorCode::AdsRequestError);
        }
    }

    void Report(Networking::ErrorCode code) const {
        AnalyticsHelper::RequestAds(_service.Name, code, AdsRequestBy::Preload);
    }

    FyberAdsService& _service;
};

class FyberAdsService::RewardedVideoTask : public Networking::AbstractNetworkTask<> {
public:
    explicit RewardedVideoTask(FyberAdsService& service) : _service(service) {}

private:
    void Start() override {
        if (!_service.UseFakeStatus) {
            Run(LoadAndShow());
        } else if (_service.FakeStatus == ErrorCode::AdsNotAvailable) {
            OnNoFill(Attempt(_service));
        } else {
            SetStatus(_service.FakeStatus, "Fake status");
        }
    }

    engine::Routine LoadAndShow() {
        Attempt attempt(_service);
        const bool mustLoad = !std::exchange(_service._hasPreRequestedAd, false);
        if (mustLoad) co_await Load(attempt);
        if (IsCompleted()) co_return;

        const IAdNetwork::Showing showing = attempt.Show();
        if (mustLoad) ReportRequest(ErrorCode::NoError);
        co_await showing;

        switch (showing.Result().Outcome) {
            case IAdNetwork::ShowStatus::Finished: SetCompleted(); break;
            case IAdNetwork::ShowStatus::Aborted: SetCanceled(); break;
            case IAdNetwork::ShowStatus::Failed:
                SetStatus(ErrorCode::AdsShowError, "Error when show ads: " + showing.Result().Message);
                break;
        }
        attempt.Report(ErrorCode());
    }

    /// Completes the task only if there is no video.
    engine::Routine Load(Attempt& attempt) {
        const IAdNetwork::Loading loading = attempt.Load();
        co_await AwaitAnswer(loading);

        if (!loading.IsCompleted()) {
            SetStatus(ErrorCode::TimeOut, _service.NoResponseMessage());
        } else if (loading.Result().Outcome == IAdNetwork::LoadStatus::Ready) {
            _service.SetIsRewardedVideoAvailable(true);
        } else if (loading.Result().Outcome == IAdNetwork::LoadStatus::NoFill) {
            OnNoFill(attempt);
        } else {
            Fail(attempt, ErrorCode::AdsRequestError, loading.Result().Message);
            Grid::BugReporter->SendAutoReport("Fyber ads failed: " + loading.Result().Message);
        }
    }

    void OnNoFill(const Attempt& attempt) {
        _service.NoteNoFill();
        _service._hasPreRequestedAd = false;
        Fail(attempt, ErrorCode::AdsNotAvailable, "Rewarded video is not available");
    }

    void Fail(const Attempt& attempt, Networking::ErrorCode code, std::string_view message) {
        ReportRequest(code);
        attempt.Report(code);
        SetStatus(code, message);
    }

    void ReportRequest(Networking::ErrorCode code) const {
        AnalyticsHelper::RequestAds(_service.Name, code, AdsRequestBy::User);
    }

    FyberAdsService& _service;
};

class FyberAdsService::OfferWallTask : public Networking::AbstractNetworkTask<> {
public:
    explicit OfferWallTask(FyberAdsService& service) : _service(service) {}

private:
    void Start() override { Run(LoadAndShow()); }

    engine::Routine LoadAndShow() {
        _service.PassConsent();
        const Silence silence;
        const IAdNetwork::Loading loading = _service.Network->LoadOfferWall();
        co_await AwaitAnswer(loading);

        if (!loading.IsCompleted()) {
            SetStatus(ErrorCode::TimeOut, _service.NoResponseMessage());
        } else if (loading.Result().Outcome == IAdNetwork::LoadStatus::NoFill) {
            SetStatus(ErrorCode::AdsNotAvailable, "Offer wall is not available");
        } else if (loading.Result().Outcome != IAdNetwork::LoadStatus::Ready) {
            SetStatus(ErrorCode::AdsRequestError, loading.Result().Message);
        } else {
            // The reward comes through the inbox, so the inbox is asked for messages more often from now on.
            Grid::SEC->InboxPolling().SetOfferWallOpenTime(TimeUtility::UnixTimeStampNow());
            const engine::Task<> wall = _service.Network->ShowOfferWall();
            SetCompleted();
            co_await wall;
        }
    }

    FyberAdsService& _service;
};

Networking::NetworkTaskPtr<bool> FyberAdsService::StartRequest() {
    return Networking::StartTask<RequestRewardedVideoTask>(*this);
}

Networking::NetworkTaskPtr<> FyberAdsService::ShowAdsAsync() {
    return Networking::StartTask<RewardedVideoTask>(*this);
}

Networking::NetworkTaskPtr<> FyberAdsService::ShowOfferWallAsync() {
    return Networking::StartTask<OfferWallTask>(*this);
}

}  // namespace Advertisements
