#pragma once

#include <string>

#include "engine/platform/Device.h"

namespace Utilities {

/// A description of the device for bug reports, telemetry and analytics. Empty before Initialize.
struct SystemUtility {
    static void Initialize();

    /// The servers know only one platform, whatever the game runs on.
    static std::string GetPlatformType() { return "Android"; }

    /// Decides whether hints speak of touching or of keys.
    static engine::DeviceKind DeviceType() { return engine::Device::Current().Kind(); }

    static inline std::string OperatingSystem;
    static inline std::string PlatformType;
    static inline std::string DeviceName;
    static inline std::string DeviceModel;
    static inline std::string SystemInfoLog;
    static inline bool IsTouchInputSupported = false;
};

}  // namespace Utilities
