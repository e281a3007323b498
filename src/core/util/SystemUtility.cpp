/*
 * Copies the description of the current device into static fields and composes a readable summary
 * from them. Initialize has to run before the fields are read.
 */
#include "core/util/SystemUtility.h"

#include "engine/base/Format.h"
#include "engine/base/Statics.h"

namespace Utilities {
namespace {

// Puts the fields back to their state before Initialize.
const engine::StaticReset forgetDevice{[] {
    using S = SystemUtility;
    S::OperatingSystem = S::PlatformType = S::DeviceName = S::DeviceModel = S::SystemInfoLog = "";
    S::IsTouchInputSupported = false;
}};

}  // namespace

void SystemUtility::Initialize() {
    const engine::Device& device = engine::Device::Current();
    DeviceName = device.Name;
    DeviceModel = device.Model;
    OperatingSystem = device.OperatingSystem;
    // This is the fixed name for the servers; the real system stands in OperatingSystem.
    PlatformType = GetPlatformType();
    IsTouchInputSupported = device.HasTouch();
    // The summary reads the fields set above, so it has to come last.
    SystemInfoLog = engine::Format(
        "Device Name: {0}\nDevice Type: {1}\nDevice Model: {2}\nOperating System: {3}\nProcessor Count: {4}\n"
        "Graphics Memory: {5}mb\nSystem Memory: {6}mb\nRenderer: {7}",
        DeviceName, DeviceType(), DeviceModel, OperatingSystem, device.ProcessorCount, device.GraphicsMemoryMegabytes,
        device.MemoryMegabytes, device.GraphicsInterface);
}

}  // namespace Utilities
