#include "services/ads/DummyAdsService.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/startup/InboxPolling.h"
#include "core/util/TimeUtility.h"
#include "engine/base/Format.h"
#include "engine/platform/Device.h"

namespace Advertisements {

void DummyOfferWallTask::Start() {
    Grid::SEC->InboxPolling().SetOfferWallOpenTime(TimeUtility::UnixTimeStampNow());
    SetStatus(Networking::ErrorCode::AdsPlatformNotSupported,
              engine::Format("Offer wall is not supported on {0} platform", engine::Device::Current().Platform()));
}

Networking::NetworkTaskPtr<> DummyAdsService::NotSupported() {
    return Networking::FailedTask(
        Networking::ErrorCode::AdsPlatformNotSupported,
        engine::Format("Advertisement is not supported on {0} platform", engine::Device::Current().Platform()));
}

/// Succeeds, so that the caller goes on to show the video, which then fails as not supported.
Networking::NetworkTaskPtr<bool> DummyAdsService::RequestRewardedVideoAsync() {
    return Networking::CompletedTask(true);
}

}  // namespace Advertisements
