#include "ui/screens/start/SystemPerfomanceTest.h"

#include <algorithm>

#include "core/session/NextSceneLoader.h"
#include "core/text/LocalizationManager.h"
#include "engine/base/Strings.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include "ui/screens/start/StartNotice.h"

namespace {

std::string Describe(const SystemPerfomanceTest::SystemRequirements& values) {
    std::string text;
    engine::ForEachField(values, [&](std::string_view name, const auto& value, engine::FieldOptions) {
        text += engine::Format("{0}:{1}\n", name, value);
    });
    return text;
}

}  // namespace

SystemPerfomanceTest::SystemRequirements SystemPerfomanceTest::GetSystemInformation() {
    const engine::Device& device = engine::Device::Current();
    const float density = engine::Screen::Density();
    return {.systemMemory = device.MemoryMegabytes,
            .graphicsMemory = device.GraphicsMemoryMegabytes,
            .graphicsShaderLevel = device.GraphicsLevel,
            .processorCount = device.ProcessorCount,
            .processorFrequency = device.ProcessorMegahertz,
            .screenSize = density > 0 ? glm::length(glm::vec2(engine::Screen::Size())) / density : 0};
}

float SystemPerfomanceTest::ParseOSVersion(std::string_view text) {
    std::string kept;
    for (const char c : text) {
        const bool isSeparator = c == '.' || c == ',';
        if (isSeparator && kept.find('.') != kept.npos) break;
        if (isSeparator || (c >= '0' && c <= '9')) kept += isSeparator ? '.' : c;
    }
    return engine::ParseNumber<float>(kept).value_or(0);
}

bool SystemPerfomanceTest::CheckPerfomanceGeneral() const {
    const SystemRequirements has = GetSystemInformation();
    const SystemRequirements& least = minRequirements;
    return has.systemMemory > least.systemMemory && has.graphicsMemory > least.graphicsMemory &&
           has.graphicsShaderLevel > least.graphicsShaderLevel && has.processorCount > least.processorCount &&
           has.processorFrequency > least.processorFrequency && has.screenSize > least.screenSize;
}

bool SystemPerfomanceTest::CheckDevicePerfomance() const {
    const engine::Device& device = engine::Device::Current();
    return CheckPerfomanceGeneral() && ParseOSVersion(device.OperatingSystem) >= supportedMinAndroidVersion &&
           std::ranges::count(blacklist, device.Model) == 0;
}

void SystemPerfomanceTest::ContinueLoading() {
    loader->SetEnabled(true);
}

engine::Routine SystemPerfomanceTest::Check() {
    co_await engine::EndOfFrame();
    co_await engine::EndOfFrame();

    WhileEnabled += engine::Log::AddHook(std::bind_front(&SystemPerfomanceTest::OnLogMessage, this));
    if (bDebug) {
        ShowWarning(engine::Format("{0}\n{1}\n{2}", Describe(GetSystemInformation()), Describe(minRequirements),
                                   CheckDevicePerfomance()));
    } else if (CheckDevicePerfomance()) {
        ContinueLoading();
    } else {
        ShowWarning(LocalizationManager::Text("window.perfomance.weakdevice"));
    }
}

void SystemPerfomanceTest::OnLogMessage(std::string_view text, std::string_view stack, engine::LogLevel level) {
    if (level != engine::LogLevel::Error && level != engine::LogLevel::Exception) return;

    engine::Log::Info(engine::Format("Exception {0}\n{1}", text, stack));
    ShowWarning(engine::Format("Exception {0}", engine::Text::Foreign(text)));
}

void SystemPerfomanceTest::ShowWarning(std::string text) {
    if (_warningDialog) {
        _warningDialog->SetText(std::move(text));
    } else {
        _warningDialog = &StartNotice::Show(std::move(text), [this] { ContinueLoading(); });
    }
}
