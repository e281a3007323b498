#pragma once

#include <algorithm>
#include <vector>

#include "data/profile/ServerConfigFile.h"
#include "engine/base/Strings.h"
#include "services/ads/NetworkAdsService.h"

namespace Advertisements {

/// What the mediation knows about one network: the server's settings for it, and its results since the start of the
/// program.
class MediationSource {
public:
    explicit MediationSource(std::unique_ptr<NetworkAdsService> service) : Service(std::move(service)) {}

    const std::unique_ptr<NetworkAdsService> Service;
    Data::AdSourceConfiguration Settings;
    /// Whether its last video ended with an error. A skipped video is no error.
    bool Failed = false;

    /// How many videos were watched in the hour before the last UpdateShowCount.
    std::int32_t ShowCount() const { return static_cast<std::int32_t>(_showTime.size()); }
    void AddShowTime(std::int64_t time) { _showTime.push_back(time); }
    void UpdateShowCount(std::int64_t now) {
        std::erase_if(_showTime, [&](std::int64_t time) { return time < now - TimeUtility::HourLength; });
    }

    bool IsAvailable() const {
        return Settings.Priority != 0 && (Settings.AdsLimit == -1 || ShowCount() < Settings.AdsLimit) && !Failed;
    }
    bool IsLimitReached() const { return Settings.AdsLimit >= 1 && ShowCount() >= Settings.AdsLimit; }
    bool IsEnabledInRegion(std::string_view region) const {
        return !Settings.Regions || std::ranges::any_of(*Settings.Regions, [&](std::string_view listed) {
            return engine::EqualsIgnoringCase(listed, region);
        });
    }

    void Reset() {
        _showTime.clear();
        Failed = false;
    }

private:
    std::vector<std::int64_t> _showTime;  // in Unix milliseconds
};

}  // namespace Advertisements
