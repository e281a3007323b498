#pragma once

#include <string>

#include "engine/base/Enum.h"

namespace engine {

enum class DeviceKind { Unknown = 0, Handheld = 1, Console = 2, Desktop = 3 };
ENUM_NAMES(DeviceKind, Unknown, Handheld, Console, Desktop)

/// Whose answers the device gives where a desktop's and a phone's differ.
enum class DeviceProfile { Desktop, Phone };

/// The machine that the game runs on; what is unknown is empty or 0. The picture's size and density are in Screen.
/// Main thread only.
struct Device {
    /// Read from the system at the first call. The window fills in the graphics; a test may change anything.
    static Device& Current();

    /// Made at the first call and kept. It is the login of the automatic account, and is kept out of the log.
    static std::string InstallationId();

    /// 36 characters in lower case, from the system's entropy: "3f2b8c1e-5d4a-4e6f-9a7b-0c1d2e3f4a5b".
    static std::string NewRandomId();

    DeviceKind Kind() const { return IsPhone() ? DeviceKind::Handheld : DeviceKind::Desktop; }
    bool HasTouch() const { return IsPhone(); }
    std::string_view Platform() const { return IsPhone() ? "Android" : "Linux"; }

    DeviceProfile Profile = DeviceProfile::Desktop;

    std::string Name;
    std::string Model;
    std::string OperatingSystem;  // with a version number in it: "Linux 6.1.0"

    int ProcessorCount = 0;
    int ProcessorMegahertz = 0;
    int MemoryMegabytes = 0;

    std::string GraphicsName;       // the card
    std::string GraphicsInterface;  // "OpenGL 4.5 (Core Profile) ..."
    int GraphicsLevel = 0;          // 33 for OpenGL 3.3
    int GraphicsMemoryMegabytes = 0;

    std::string Language;  // "de"
    std::string Region;    // "CH"
    std::string Currency;  // "CHF"

private:
    bool IsPhone() const { return Profile == DeviceProfile::Phone; }
};

}  // namespace engine
