/*
 * Blink() sets a countdown and enables the component, which shows the graphics; OnFrame() then
 * derives their opacity from the time left and disables the component at the end, which hides them
 * again.
 */
#include "ui/framework/effects/BlinkEffect.h"

#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI::Effects {

namespace {

constexpr float BlinkFrequency = 10;

const engine::LayoutClass<BlinkEffect> blinkEffectClass{"BlinkEffect"};

}  // namespace

void BlinkEffect::Blink(float duration, engine::Color color) {
    _timer = duration;
    Color = color;
    Frequency = BlinkFrequency;
    SetEnabled(true);
}

void BlinkEffect::OnDisable() {
    _timer = 0;
    ShowHighlighters(false);
}

void BlinkEffect::OnFrame() {
    _timer -= engine::Time().RealDelta();
    if (_timer <= 0) {
        SetEnabled(false);
        return;
    }

    // The absolute value turns each half wave of the sine into one flash. With a Frequency of 10 a
    // flash lasts Pi * Pi / 10, about 0.99 seconds.
    const float opacity = std::abs(std::sin(_timer * Frequency / engine::Pi));
    for (const auto& highlighter : _highlighters) highlighter->SetColor(Color.WithAlpha(opacity));
}

void BlinkEffect::ShowHighlighters(bool areShown) const {
    for (const auto& highlighter : _highlighters) {
        if (highlighter) highlighter->SetEnabled(areShown);
    }
}

}  // namespace UI::Effects
