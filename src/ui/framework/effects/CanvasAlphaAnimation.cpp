/*
 * SetTargetAlpha() either settles the opacity at once or stores a Fade, which OnFrame() turns into
 * an opacity from the time that has passed and drops when it is complete. A new call replaces a
 * fade that is under way.
 */
#include "ui/framework/effects/CanvasAlphaAnimation.h"

#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI::Common::Effects {
namespace {

constexpr float LeastVisibleChange = 0.001f;

const engine::LayoutClass<CanvasAlphaAnimation> canvasAlphaAnimationClass{"CanvasAlphaAnimation"};

}  // namespace

engine::CanvasGroup& CanvasAlphaAnimation::Target() const {
    return Object().GetOrAdd<engine::CanvasGroup>();
}

void CanvasAlphaAnimation::SetTargetAlpha(float startValue, float targetValue, float duration, float delay) {
    if (duration <= 0 || std::abs(targetValue - startValue) < LeastVisibleChange) {
        _fade.reset();
        Target().Opacity = targetValue;
    } else {
        _fade = Fade{startValue, targetValue, duration, CurrentTime() + delay};
        Target().Opacity = startValue;
    }
}

void CanvasAlphaAnimation::OnFrame() {
    if (!_fade) return;

    // The times are subtracted as doubles, so a clock that has run for long loses no precision
    // before the cast. With StartTime 10.5 and Duration 2, a time of 11.5 gives 0.5; during the
    // delay the result is negative.
    const float progress = static_cast<float>(CurrentTime() - _fade->StartTime) / _fade->Duration;
    Target().Opacity = engine::Lerp(_fade->From, _fade->To, progress);
    if (progress >= 1) _fade.reset();
}

double CanvasAlphaAnimation::CurrentTime() const {
    return _ignoreTimeScale ? engine::Time().Real() : engine::Time().Game();
}

}  // namespace UI::Common::Effects
