#pragma once

#include <array>

#include "services/ads/MediationSource.h"

namespace Advertisements {

/// Divides the videos between two networks, and uses the second when the first fails. Limits, regions, failures and
/// priorities only decide which network is asked first; only a disabled one is never asked.
class CustomMediationAdsService : public IAdsService {
public:
    /// After so many seconds the player does not have to wait for another network.
    static constexpr double RetryTimeLimit = 10;
    /// On Android, a video that is skipped after so many seconds counts as watched.
    static constexpr double NoCancelTime = 25;

    /// Uses the networks on this machine, and the built-in settings.
    CustomMediationAdsService();

    MediationSource YouAppi, Fyber;
    std::string Platform = "Linux";

    void SetConfiguration(const Data::AdsConfiguration& config) override;
    void Init() override;
    /// Forgets which videos were shown and which have failed.
    void Reset();

    bool IsRewardedVideoAvailable() const override;
    /// Returns the request that is running, or starts one.
    Networking::NetworkTaskPtr<bool> RequestRewardedVideoAsync() override;
    Networking::NetworkTaskPtr<> ShowAdsAsync() override;
    bool IsShowingAds() const override { return _isShowingAds; }

    bool IsRewardedVideoSupported() const override { return true; }
    bool IsOfferWallSupported() const override { return true; }
    Networking::NetworkTaskPtr<> ShowOfferWallAsync() override { return Fyber.Service->ShowOfferWallAsync(); }

private:
    class RequestRewardedVideoTask;
    class MediatedRewardedVideoTask;

    /// If no network is left to ask, makes all of them available again.
    void UpdateSources();
    std::vector<MediationSource*> SourcesInOrder() const;

    const std::array<MediationSource*, 2> _sources{&YouAppi, &Fyber};
    Networking::NetworkTaskPtr<bool> _currentRequest;
    bool _isShowingAds = false;
};

}  // namespace Advertisements
