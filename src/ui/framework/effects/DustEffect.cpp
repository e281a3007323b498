/*
 * Both directions combine a puff with a two-colour wipe, whose white part up to the fill level
 * keeps the graphic visible while the clear part above hides it. Appearing fills the graphic at
 * once and animates its scale; vanishing lowers the level over time.
 */
#include "ui/framework/effects/DustEffect.h"

#include "ui/framework/animations/ValueAnimations.h"
#include "ui/framework/effects/MaterialEffects.h"

namespace {

constexpr float VanishSeconds = 0.4f;
constexpr float PulseSeconds = 0.55f;
constexpr float PulseScale = 1.3f;

void Puff(const engine::Ref<UI::Effects::SpriteAnimation>& puff, bool immediately) {
    if (puff) immediately ? puff->StopAnimation() : puff->StartAnimation();
}

}  // namespace

void DustEffect::Appear(bool immediately) {
    Puff(_showPuff, immediately);
    // The wipe takes no time here: the motion comes from the scale, which goes from 1.3 to 1 in
    // 0.55 seconds.
    Wipe(0, 1, /*seconds*/ 0);
    Object().GetOrAdd<RectTransformScaleEffect>().StartAnimation(PulseScale, 1, immediately ? 0 : PulseSeconds);
}

void DustEffect::Vanish(bool immediately) {
    Puff(_hidePuff, immediately);
    Wipe(1, 0, immediately ? 0 : VanishSeconds);
}

void DustEffect::Wipe(float from, float to, float seconds) {
    auto& fill = Object().GetOrAdd<UI::Effects::TwoColorEffect>();
    fill.SetTopColor(engine::Color::Clear);
    fill.SetBottomColor(engine::Color::White);
    UI::Effects::TwoColorAnimation::Begin(fill, from, to, seconds);
    fill.Target().CrossFadeOpacity(to, seconds);  // so that an invisible graphic is not drawn at all
}
