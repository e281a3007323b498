#pragma once

#include <string>

#include "engine/platform/Device.h"

namespace Utilities {

/// The device as bug reports, telemetry and analytics describe it. Empty until Initialize.
struct SystemUtility {
    static void Initialize();

    /// The servers know one platform, whatever the game runs on.
    static std::string GetPlatformType() { return "Android"; }

    /// Decides between the touch and the keyboard wording of hints.
    static engine::DeviceKind DeviceType() { return engine::Device::Current().Kind(); }

    static inline std::string OperatingSystem;
    static inline std::string PlatformType;
    static inline std::string DeviceName;
    static inline std::string DeviceModel;
    static inline std::string SystemInfoLog;
    static inline bool IsTouchInputSupported = false;
};

}  // namespace Utilities
