#pragma once

#include "services/ads/NetworkAdsService.h"

namespace Advertisements {

/// The source that has videos only. They cannot be skipped, and one that was loaded ahead does not keep for ever.
class YouAppiAdsService : public NetworkAdsService {
public:
    static constexpr std::int64_t CachedVideoLifetime = 4 * TimeUtility::HourLength;

    explicit YouAppiAdsService(std::unique_ptr<IAdNetwork> network)
        : NetworkAdsService("YouAppi", "ads.youappi", std::move(network)) {}

    void Init() override;
    Networking::NetworkTaskPtr<> ShowAdsAsync() override;
    bool IsOfferWallSupported() const override { return false; }
    /// Throws.
    Networking::NetworkTaskPtr<> ShowOfferWallAsync() override;

private:
    class RequestRewardedVideoTask;
    class YouAppiRewardedVideoTask;

    Networking::NetworkTaskPtr<bool> StartRequest() override;

    static Networking::ErrorCode ConvertToErrorCode(IAdNetwork::LoadStatus status);
    bool HasCachedVideo() const { return TimeUtility::UnixTimeStampNow() < _preRequestedVideoExpTime; }
    void CacheVideo() { _preRequestedVideoExpTime = TimeUtility::UnixTimeStampNow() + CachedVideoLifetime; }
    void DropCachedVideo() { _preRequestedVideoExpTime = -1; }
    /// After a time-out: a video that still arrives serves the next show.
    engine::Routine CacheLateVideo(IAdNetwork::Loading loading);

    std::int64_t _preRequestedVideoExpTime = -1;
};

}  // namespace Advertisements
