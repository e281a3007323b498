#pragma once

#include "backend/tasks/AbstractNetworkTask.h"
#include "backend/tasks/ManualTask.h"
#include "services/ads/IAdsService.h"

namespace Advertisements {

/// The task of an offer wall that does not exist. It notes the time of its opening all the same.
class DummyOfferWallTask : public Networking::AbstractNetworkTask<> {
    void Start() override;
};

/// Advertisements for a game that nobody looks at, such as the server's worker: there are none.
class DummyAdsService : public IAdsService {
public:
    /// The task for every attempt to show something, which has failed.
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
