#include "ui/screens/quality/QualitySettingsController.h"

#include <algorithm>
#include <array>

#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "presentation/quality/GraphicsController.h"

namespace {

using SwitchMode = GraphicsController::QualitySwitchMode;

constexpr std::array LevelsByEntry{Performance::QualityLevel::Low, Performance::QualityLevel::Medium,
                                   Performance::QualityLevel::High};

const engine::LayoutClass<QualitySettingsController> qualitySettingsClass{"QualitySettingsController"};

}  // namespace

void QualitySettingsController::OnEnable() {
    const auto levelEntry = std::ranges::find(LevelsByEntry, GraphicsController::GetQualityLevel());
    const bool isAuto = GraphicsController::GraphicsQualitySwitchMode() == SwitchMode::Auto;
    _levelDropdown->Set(isAuto ? _autoQualityOptionID : static_cast<int>(levelEntry - LevelsByEntry.begin()),
                        /*notify*/ false);
}

void QualitySettingsController::SetQuality(int entry) {
    if (entry == _autoQualityOptionID) {
        GraphicsController::SetGraphicsQualitySwitchMode(SwitchMode::Auto);
        return;
    }
    if (entry < 0 || entry >= std::ssize(LevelsByEntry)) {
        throw engine::Exception(engine::Format("Unsupported Quality Drop Dowm Menu Value: {0}", entry));
    }

    GraphicsController::SetGraphicsQualitySwitchMode(SwitchMode::Manual);
    GraphicsController::SetQualityLevel(LevelsByEntry[entry], /*isPlayersChoice*/ true);
    GraphicsController::TryApplyCustomAntialiasingSettings();
}
