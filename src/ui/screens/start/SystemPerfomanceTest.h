#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/catalogue/BuildSettings.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"

class NextSceneLoader;
class StartNotice;

/// Compares the device with the build's minimums before the game loads. One that falls short gets a warning, and the
/// player decides. Until the next scene comes, an error in the log is shown in the same way.
class SystemPerfomanceTest : public engine::Component {
public:
    using SystemRequirements = BuildSettings::DeviceMinimums;

    /// Disabled until the check is passed or overruled.
    engine::Ref<NextSceneLoader> loader;

    SystemRequirements minRequirements = BuildSettings::Current().MinRequirements;
    std::vector<std::string> blacklist = BuildSettings::Current().BlockedDeviceModels;
    float supportedMinAndroidVersion = 3;

    /// Shows what was measured and what is required, whatever the result.
    bool bDebug = false;

    static SystemRequirements GetSystemInformation();
    /// "Linux 6.1.0" is 6.1; a text without digits is 0.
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
