#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/catalogue/BuildSettings.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"

class NextSceneLoader;
class StartNotice;

/// Compares the device with the build's minimum requirements before the game loads. If it does not meet them, a warning
/// lets the player decide. Until the next scene is loaded, an error in the log is shown in the same way.
class SystemPerfomanceTest : public engine::Component {
public:
    using SystemRequirements = BuildSettings::DeviceMinimums;

    /// Loads the next scene. Disabled until the device has passed, or the player goes on all the same.
    engine::Ref<NextSceneLoader> loader;

    SystemRequirements minRequirements = BuildSettings::Current().MinRequirements;
    std::vector<std::string> blacklist = BuildSettings::Current().BlockedDeviceModels;
    float supportedMinAndroidVersion = 3;

    /// For developers: shows what was measured and what is required, whatever the result.
    bool bDebug = false;

    static SystemRequirements GetSystemInformation();
    /// The number from a version text: 6.1 for "Linux 6.1.0", and 0 for a text without digits.
    static float ParseOSVersion(std::string_view text);

    bool CheckPerfomanceGeneral() const;
    bool CheckDevicePerfomance() const;

    void ContinueLoading();

protected:
    void OnStart() override { Start(Check()); }

private:
    engine::Routine Check();
    void OnLogMessage(std::string_view text, std::string_view stack, engine::LogLevel level);
    void ShowWarning(std::string text);

    engine::Ref<StartNotice> _warningDialog;
};
