#pragma once

#include <array>

#include "services/ads/MediationSource.h"

namespace Advertisements {

/// Shares the videos between two networks, and falls back on the second when the first fails. Limits, regions,
/// failures and priorities only order the sources; only a disabled one is left out.
class CustomMediationAdsService : public IAdsService {
public:
    /// Seconds after which the player is not kept waiting for another network.
    static constexpr double RetryTimeLimit = 10;
    /// Seconds after which a skipped video counts as watched, on Android only.
    static constexpr double NoCancelTime = 25;

    /// With the networks on this machine, and the built-in settings.
    CustomMediationAdsService();

    MediationSource YouAppi, Fyber;
    std::string Platform = "Linux";

    void SetConfiguration(const Data::AdsConfiguration& config) override;
    void Init() override;
    /// Forgets shows and failures.
    void Reset();

    bool IsRewardedVideoAvailable() const override;
    /// The request that is running, or a new one.
    Networking::NetworkTaskPtr<bool> RequestRewardedVideoAsync() override;
    Networking::NetworkTaskPtr<> ShowAdsAsync() override;
    bool IsShowingAds() const override { return _isShowingAds; }

    bool IsRewardedVideoSupported() const override { return true; }
    bool IsOfferWallSupported() const override { return true; }
    Networking::NetworkTaskPtr<> ShowOfferWallAsync() override { return Fyber.Service->ShowOfferWallAsync(); }

private:
    class RequestRewardedVideoTask;
    class MediatedRewardedVideoTask;

    /// Gives all sources a fresh start when none is left.
    void UpdateSources();
    std::vector<MediationSource*> SourcesInOrder() const;

    const std::array<MediationSource*, 2> _sources{&YouAppi, &Fyber};
    Networking::NetworkTaskPtr<bool> _currentRequest;
    bool _isShowingAds = false;
};

}  // namespace Advertisements
