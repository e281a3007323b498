#include "presentation/indicators/ShotCircleUI.h"

#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "engine/render/renderers/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/indicators/GizmosAnimator.h"
#include "presentation/indicators/MatchIndicatorsColorPalette.h"

namespace {

constexpr float CircleHeight = 0.01f;
constexpr float GrowFromZeroSeconds = 0.1f, GrowFromCurrentSeconds = 0.2f;

engine::Color ColorOfLook(ShotCircleGizmoTypes look) {
    const auto& palette = MatchIndicatorsColorPalette::Instance();
    switch (look) {
        case ShotCircleGizmoTypes::Common:
        case ShotCircleGizmoTypes::Serve: return palette.CommonShotCircleColor;
        case ShotCircleGizmoTypes::Lob: return palette.LobShotCircleColor;
        case ShotCircleGizmoTypes::Slice: return palette.SliceShotCircleColor;
        default: throw engine::Exception(engine::Format("Unsupported Shot Circle Gizmo Type: {0}", look));
    }
}

/// The least and the greatest x, then z. They always take in the centre of the court.
glm::vec4 GetAreaBorders(const Area& area) {
    engine::Bounds borders;
    for (const AreaPoint* point : area.AreaPoints) borders.Encapsulate(point->Position());
    return {borders.Min.x, borders.Max.x, borders.Min.z, borders.Max.z};
}

}  // namespace

void ShotCircleUI::Template(engine::SceneObject& object) {
    object.Name = "ShotCircle";
    object.SetActive(false);
    object.Add<engine::SpriteRenderer>().SetSharedMaterial(std::make_shared<engine::Material>("Markers/ShotCircle"));
    object.Add<ShotCircleUI>()._gizmoAnimator = &object.Add<GizmosAnimator>();
}

void ShotCircleUI::SetVisibility(bool isVisible, ScaleTypes scaleType) {
    StopDelayedVisibilitySet();
    ShotCircleVisibilityEventArgs change{isVisible};
    ShotCircleVisibility_E.Raise(change);
    if (change.IsCanceled) return;

    Object().SetActive(isVisible);
    if (!isVisible || scaleType == ScaleTypes::None) return;

    const glm::vec3 target = Transform().LocalScale();
    const bool isFromZero = scaleType == ScaleTypes::FromZeroRadius;
    if (isFromZero) Transform().SetLocalScale({});
    IsCanUpdateRadius = false;
    _gizmoAnimator->ScaleTo(target, isFromZero ? GrowFromZeroSeconds : GrowFromCurrentSeconds,
                            [this] { IsCanUpdateRadius = true; });
}

void ShotCircleUI::SetVisibilityDelayed(bool isVisible, float delay) {
    StopDelayedVisibilitySet();
    if (Object().IsActiveInHierarchy()) _setVisibilityCoroutine = Start(SetVisibilityAfter(isVisible, delay));
}

engine::Routine ShotCircleUI::SetVisibilityAfter(bool isVisible, float delay) {
    co_await engine::Seconds{delay};

    SetVisibility(isVisible, ScaleTypes::FromZeroRadius);
}

void ShotCircleUI::SetPosition(glm::vec3 position) {
    Transform().SetPosition(position + glm::vec3(0, CircleHeight, 0));
    Transform().Snap();
}

void ShotCircleUI::SetRadius(float radius, bool isTargetOnly) {
    _gizmoAnimator->TargetScale = CalcShotCircleScaleForRadius(radius);
    if (IsCanUpdateRadius && !isTargetOnly) ForceSetRadius(radius);
}

void ShotCircleUI::ForceSetRadius(float radius) {
    Transform().SetLocalScale(CalcShotCircleScaleForRadius(radius));
}

glm::vec3 ShotCircleUI::CalcShotCircleScaleForRadius(float radius) {
    return glm::vec3(2 * radius + (UseVisibleShotCircleCorrection ? VISIBLE_SHOT_CIRCLE_RADIUS_CORRECTION : 0));
}

void ShotCircleUI::SetType(ShotCircleGizmoTypes look, TimingState timing, bool isSwipe) {
    const auto& palette = MatchIndicatorsColorPalette::Instance();
    const engine::Color lookColor = ColorOfLook(look);
    const engine::Color timingColor =
        palette.GetColorForTiming(timing == TimingState::None ? TimingState::Good : timing);
    const bool isPerfect = isSwipe && (timing == TimingState::Perfect || timing == TimingState::PerfectServeSwipe);
    const Area& area =
        look == ShotCircleGizmoTypes::Serve ? Grid::JDG->TopServeTargetArea() : *Grid::ENV->CourtAreas().TopArea;

    engine::Material& material = ShotCircleMaterial();
    material.SetColor("_Color1", lookColor);
    material.SetColor("_Color2", timingColor);
    material.SetColor("_OutOfCourtColor",
                      isPerfect ? palette.OutOfCourtPerfectShotCircleColor : palette.OutOfCourtGeneralShotCircleColor);
    material.SetVector("_Borders", GetAreaBorders(area));
}

void ShotCircleUI::SetShotCirleTextureForShotType(ShotTypes shotType, TimingState timing, bool isSwipe) {
    using enum ShotCircleGizmoTypes;
    SetType(shotType == ShotTypes::Slice   ? Slice
            : shotType == ShotTypes::Serve ? Serve
            : shotType == ShotTypes::Lob   ? Lob
                                           : Common,
            timing, isSwipe);
}

void ShotCircleUI::SetStartTransperency() {
    ShotCircleMaterial().SetFloat("_Alpha", MatchIndicatorsColorPalette::Instance().StartAlphaShotCircle);
}

void ShotCircleUI::SetShrinkingTransparency() {
    ShotCircleMaterial().SetFloat("_Alpha", MatchIndicatorsColorPalette::Instance().ShrinkingAlphaShotCircle);
}

engine::Material& ShotCircleUI::ShotCircleMaterial() {
    auto* renderer = Object().Get<engine::Renderer>();
    AutobugAssertation::IsNotNull(renderer, "ShotCircle has no renderer");
    AutobugAssertation::IsNotNull(renderer->SharedMaterial(), "Material for ShotCircle is not assigned");
    return renderer->Material();
}
