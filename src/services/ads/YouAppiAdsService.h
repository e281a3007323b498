#pragma once

#include "services/ads/NetworkAdsService.h"

namespace Advertisements {

/// The network that has only videos. They cannot be skipped, and one that was loaded in advance expires after some
/// hours.
class YouAppiAdsService : public NetworkAdsService {
public:
    static constexpr std::int64_t CachedVideoLifetime = 4 * TimeUtility::HourLength;

    explicit YouAppiAdsService(std::unique_ptr<IAdNetwork> network)
        : NetworkAdsService("YouAppi", "ads.youappi", std::move(network)) {}

    void Init() override;
    Networking::NetworkTaskPtr<> ShowAdsAsync() override;
    bool IsOfferWallSupported() const override { return false; }
    /// Always throws.
    Networking::NetworkTaskPtr<> ShowOfferWallAsync() override;

private:
    class RequestRewardedVideoTask;
    class YouAppiRewardedVideoTask;

    Networking::NetworkTaskPtr<bool> StartRequest() override;

    static Networking::ErrorCode ConvertToErrorCode(IAdNetwork::LoadStatus status);
    bool HasCachedVideo() const { return TimeUtility::UnixTimeStampNow() < _preRequestedVideoExpTime; }
    void CacheVideo() { _preRequestedVideoExpTime = TimeUtility::UnixTimeStampNow() + CachedVideoLifetime; }
    void DropCachedVideo() { _preRequestedVideoExpTime = -1; }
    /// Called after a time-out: if the video still arrives, it is kept for the next time.
    engine::Routine CacheLateVideo(IAdNetwork::Loading loading);

    std::int64_t _preRequestedVideoExpTime = -1;
};

}  // namespace Advertisements
