#pragma once

#include "services/ads/NetworkAdsService.h"

namespace Advertisements {

/// The network that has the offer wall, and whose videos can be skipped.
class FyberAdsService : public NetworkAdsService {
public:
    explicit FyberAdsService(std::unique_ptr<IAdNetwork> network)
        : NetworkAdsService("Fyber", "ads.fyber", std::move(network)) {}

    Networking::NetworkTaskPtr<> ShowAdsAsync() override;
    bool IsOfferWallSupported() const override { return true; }
    Networking::NetworkTaskPtr<> ShowOfferWallAsync() override;

private:
    class RequestRewardedVideoTask;
    class RewardedVideoTask;
    class OfferWallTask;

    Networking::NetworkTaskPtr<bool> StartRequest() override;

    bool _hasPreRequestedAd = false;
};

}  // namespace Advertisements
