// The image effects of the CameraController. Each is put beside the main camera, disabled, when it is first asked for.

#include <algorithm>

#include "engine/base/Statics.h"
#include "engine/render/Camera.h"
#include "engine/render/Quality.h"
#include "engine/render/effects/AmbientOcclusion.h"
#include "engine/render/effects/Antialiasing.h"
#include "engine/render/effects/Bloom.h"
#include "engine/render/effects/ContrastEnhance.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/effects/HighlightingEffect.h"
#include "presentation/camera/effects/OutlineEffect.h"
#include "presentation/quality/FPSCounter.h"
#include "ui/framework/masks/GrayscalePostEffect.h"

namespace {

std::vector<CameraController::PostEffects> activePostEffects;
engine::QualityLevel levelOfPostEffects = engine::QualityLevel::Low;
const engine::StaticReset forgetPostEffects{[] {
    activePostEffects.clear();
    levelOfPostEffects = engine::QualityLevel::Low;
}};

template <class Effect> Effect& EffectOf(const engine::Camera& camera) {
    if (auto* effect = camera.Object().Get<Effect>()) return *effect;
    return camera.Object().Add<Effect>([](Effect& effect) { effect.SetEnabled(false); });
}

}  // namespace

const std::vector<CameraController::PostEffects>& CameraController::ActivePostEffects() {
    return activePostEffects;
}

void CameraController::FitPostEffectsToQuality() {
    const engine::QualityLevel level = engine::Quality::Current().Level();
    if (std::exchange(levelOfPostEffects, level) == level) return;

    using enum PostEffects;
    for (const PostEffects type : {ScreenSpaceAambientOcclusion, Bloom, ContrastEnchance}) {
        SetPostEffect(type, level == engine::QualityLevel::High);
    }
    SetPostEffect(Antialiasing, level != engine::QualityLevel::Low && engine::Quality::Current().Multisampling() == 0);
}

void CameraController::SetPostEffect(PostEffects type, bool state) {
    FPSCounter::RestartAverageFPSMeasurment();
    using enum PostEffects;
    switch (type) {
        case ScreenSpaceAambientOcclusion: EffectOf<engine::AmbientOcclusion>(*MainCamera).SetEnabled(state); break;
        case Bloom: EffectOf<engine::Bloom>(*MainCamera).SetEnabled(state); break;
        case Antialiasing: EffectOf<engine::Antialiasing>(*MainCamera).SetEnabled(state); break;
        case ContrastEnchance: EffectOf<engine::ContrastEnhance>(*MainCamera).SetEnabled(state); break;
    }

    if (!state) std::erase(activePostEffects, type);
    if (state && std::ranges::count(activePostEffects, type) == 0) activePostEffects.push_back(type);
}

bool CameraController::IsOutlineEnabled() const {
    return EffectOf<Outlining::OutlineEffect>(*MainCamera).IsEnabled();
}

void CameraController::SetOutlineEnabled(bool isEnabled) {
    EffectOf<Outlining::OutlineEffect>(*MainCamera).SetEnabled(isEnabled);
}

bool CameraController::IsHighlightingEnabled() const {
    return EffectOf<Outlining::HighlightingEffect>(*MainCamera).IsEnabled();
}

void CameraController::SetHighlightingEnabled(bool isEnabled) {
    EffectOf<Outlining::HighlightingEffect>(*MainCamera).SetEnabled(isEnabled);
}

Outlining::OutlineMode CameraController::OutlineMode() const {
    return EffectOf<Outlining::OutlineEffect>(*MainCamera).Mode;
}

void CameraController::SetOutlineMode(Outlining::OutlineMode mode) {
    EffectOf<Outlining::OutlineEffect>(*MainCamera).Mode = mode;
}

GrayscalePostEffect& CameraController::gspe() const {
    return EffectOf<GrayscalePostEffect>(*MainCamera);
}
