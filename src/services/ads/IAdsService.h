#pragma once

#include "backend/tasks/INetworkTask.h"

namespace Data {
struct AdsConfiguration;
}

/// Rewarded videos and the offer wall: Grid::Ads(). To pay the player for a video, go through AdsManager. Main thread
/// only.
class IAdsService {
public:
    virtual ~IAdsService() = default;

    virtual void SetConfiguration(const Data::AdsConfiguration& config) = 0;
    /// At every login, once the profile is there.
    virtual void Init() = 0;

    /// A belief: it holds until a network has said otherwise.
    virtual bool IsRewardedVideoAvailable() const = 0;
    /// Loads a video ahead. The result tells whether one is ready.
    virtual Networking::NetworkTaskPtr<bool> RequestRewardedVideoAsync() = 0;
    /// It succeeds for a video that was watched to its end, and is cancelled for one that was skipped.
    virtual Networking::NetworkTaskPtr<> ShowAdsAsync() = 0;
    virtual bool IsShowingAds() const = 0;

    virtual bool IsRewardedVideoSupported() const = 0;
    virtual bool IsOfferWallSupported() const = 0;
    /// It completes when the wall opens.
    virtual Networking::NetworkTaskPtr<> ShowOfferWallAsync() = 0;
};
