#include "services/ads/DummyAdsService.h"

#include "engine/base/Format.h"
#include "engine/platform/Device.h"

namespace Advertisements {

Networking::NetworkTaskPtr<> DummyAdsService::NotSupported() {
    return Networking::FailedTask(
        Networking::ErrorCode::AdsPlatformNotSupported,
        engine::Format("Advertisement is not supported on {0} platform", engine::Device::Current().Platform()));
}

/// The caller goes on to the video, and hears there that it is not supported.
Networking::NetworkTaskPtr<bool> DummyAdsService::RequestRewardedVideoAsync() {
    return Networking::CompletedTask(true);
}

}  // namespace Advertisements
