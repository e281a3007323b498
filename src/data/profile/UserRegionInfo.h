#pragma once

#include <string>

namespace Data {

/// Where the player is, by the device's locale.
struct UserRegionInfo {
    std::string Name;
    bool IsLocalLeaderboardSupported = false;
    std::string Language;

    /// The region until the locale has been read.
    static const UserRegionInfo Unknown;
};

inline const UserRegionInfo UserRegionInfo::Unknown{"Unknown"};

}  // namespace Data
