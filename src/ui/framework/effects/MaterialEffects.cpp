/*
 * These components change what a graphic is drawn with. Enabling or disabling a material effect
 * marks the graphic dirty, so that its material is chosen anew, and the transition effects do the
 * same when the control above them raises StateChanged. The fill of a TwoColorEffect is instead
 * written straight into its own material, which TwoColorAnimation does over time. GradientEffect
 * needs no material and sets the two colours of the graphic itself.
 */
#include "ui/framework/effects/MaterialEffects.h"

#include "engine/scene/Engine.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI::Effects {
namespace {

const engine::LayoutClass<TwoColorEffect> twoColorEffectClass{"TwoColorEffect"};
const engine::LayoutClass<GrayscaleEffect> grayscaleEffectClass{"GrayscaleEffect"};
const engine::LayoutClass<GrayscaleTransitionEffect> grayscaleTransitionEffectClass{"GrayscaleTransitionEffect"};

/// Destroyed with the engine, while there is still a graphics device.
struct SharedGrey {
    // One grey material serves all users, whereas each TwoColorEffect makes its own because fill
    // and colours differ between instances.
    std::shared_ptr<const engine::Material> Material = std::make_shared<engine::Material>("Hidden/UI/Grayscale");
};

}  // namespace

void MaterialEffect::Refresh() const {
    auto* graphic = Object().Get<engine::Graphic>();
    if (!graphic) return;

    graphic->SetMaterialDirty();
    graphic->SetVerticesDirty();
}

TwoColorEffect::TwoColorEffect() {
    SetTopColor(engine::Color::White);
    SetBottomColor(engine::Color::Hex(0xFF0000));
    SetFillAmount(0.5f);
}

void TwoColorEffect::ModifyMesh(engine::UiMesh& mesh) {
    mesh.SpanSecondUv();
}

TwoColorAnimation& TwoColorAnimation::Begin(const engine::Component& target, float startValue, float endValue,
                                            float duration) {
    auto& animation = target.Object().GetOrAdd<TwoColorAnimation>();
    animation.SetTargetValues(startValue, endValue, duration);
    return animation;
}

void TwoColorAnimation::SetTargetValues(float startValue, float endValue, float duration) {
    const engine::Ref<TwoColorEffect> effect = Object().Get<TwoColorEffect>();
    // Set here as well, so that the start value does not have to wait for the first step of the
    // tween.
    effect->SetFillAmount(startValue);
    _run.Play(*this, duration, engine::Ease::Linear, [=](float progress) {
        // The effect may be gone before the tween ends, so the captured reference is tested at
        // each step.
        if (effect) effect->SetFillAmount(engine::Lerp(startValue, endValue, progress));
    });
}

std::shared_ptr<const engine::Material> GrayscaleEffect::GrayscaleMaterial() {
    return engine::Engine::Service<SharedGrey>().Material;
}

void CustomTransitionEffect::OnEnable() {
    // The base call refreshes the graphic for the state that the control has now; the connection
    // below covers later changes.
    MaterialEffect::OnEnable();
    if (auto* control = CustomSelectable())
        WhileEnabled += control->StateChanged.Connect(this, &CustomTransitionEffect::OnStateChanged);
}

std::shared_ptr<const engine::Material> GrayscaleTransitionEffect::ModifyMaterial(
    std::shared_ptr<const engine::Material> material) {
    const Controls::ICustomSelectable* control = CustomSelectable();
    // Without a control above it the graphic keeps the material that it was given.
    return control && !control->Interactable() ? GrayscaleEffect::GrayscaleMaterial() : material;
}

}  // namespace UI::Effects

const engine::LayoutClass<GradientEffect> gradientEffectClass{"GradientEffect"};

void GradientEffect::TrySetGradientFor(const engine::SceneObject* target, engine::Color top, engine::Color bottom) {
    if (auto* graphic = target ? target->Get<engine::Graphic>() : nullptr) graphic->SetColor({top, bottom});
}

void GradientEffect::SetGradientFor(const engine::Component* target, const engine::Gradient& colors) {
    if (target) TrySetGradientFor(&target->Object(), colors.Top, colors.Bottom);
}
