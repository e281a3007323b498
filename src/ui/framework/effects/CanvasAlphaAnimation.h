#pragma once

#include <optional>

#include "engine/ui/UiComponent.h"

namespace engine {
class CanvasGroup;
}

namespace UI::Common::Effects {

/// Fades the CanvasGroup beside it evenly, on game time unless the layout says otherwise.
class CanvasAlphaAnimation : public engine::UiComponent {
public:
    engine::CanvasGroup& Target() const;

    /// Sets the opacity to `startValue` at once, and begins to fade after `delay` seconds. With a duration of 0 it
    /// jumps to the target.
    void SetTargetAlpha(float startValue, float targetValue, float duration, float delay = 0);

    template <class V> static void Fields(V& v) { v("ignore-time-scale", &CanvasAlphaAnimation::_ignoreTimeScale); }

private:
    struct Fade {
        float From, To, Duration;
        double StartTime;
    };

    void OnFrame() override;
    double CurrentTime() const;

    bool _ignoreTimeScale = false;
    std::optional<Fade> _fade;
};

}  // namespace UI::Common::Effects
