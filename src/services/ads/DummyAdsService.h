#pragma once

#include "backend/tasks/AbstractNetworkTask.h"
#include "backend/tasks/ManualTask.h"
#include "services/ads/IAdsService.h"

namespace Advertisements {

/// For an offer wall where there is none: the time of its opening is noted all the same.
class DummyOfferWallTask : public Networking::AbstractNetworkTask<> {
    void Start() override;
};

/// For a game that nobody watches, such as the server's worker: there is nothing to show.
class DummyAdsService : public IAdsService {
public:
    /// What every attempt to show something ends with.
    static Networking::NetworkTaskPtr<> NotSupported();

    void SetConfiguration(const Data::AdsConfiguration&) override {}
    void Init() override {}

    bool IsRewardedVideoAvailable() const override { return false; }
    Networking::NetworkTaskPtr<bool> RequestRewardedVideoAsync() override;
    Networking::NetworkTaskPtr<> ShowAdsAsync() override { return NotSupported(); }
    bool IsShowingAds() const override { return false; }

    bool IsRewardedVideoSupported() const override { return false; }
    bool IsOfferWallSupported() const override { return false; }
    Networking::NetworkTaskPtr<> ShowOfferWallAsync() override { return NotSupported(); }
};

}  // namespace Advertisements
