#pragma once

#include "backend/tasks/INetworkTask.h"

namespace Data {
struct AdsConfiguration;
}

/// Rewarded videos and the offer wall: Grid::Ads(). To reward the player for a video, use AdsManager. Main thread only.
class IAdsService {
public:
    virtual ~IAdsService() = default;

    virtual void SetConfiguration(const Data::AdsConfiguration& config) = 0;
    /// Called at every login, when the profile is loaded.
    virtual void Init() = 0;

    /// True until a network has reported that it has no video.
    virtual bool IsRewardedVideoAvailable() const = 0;
    /// Loads a video in advance. The result tells whether one is ready.
    virtual Networking::NetworkTaskPtr<bool> RequestRewardedVideoAsync() = 0;
    /// Succeeds if the video was watched to its end, and is cancelled if it was skipped.
    virtual Networking::NetworkTaskPtr<> ShowAdsAsync() = 0;
    virtual bool IsShowingAds() const = 0;

    virtual bool IsRewardedVideoSupported() const = 0;
    virtual bool IsOfferWallSupported() const = 0;
    /// The task completes when the wall opens.
    virtual Networking::NetworkTaskPtr<> ShowOfferWallAsync() = 0;
};
