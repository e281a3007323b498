#pragma once

#include <vector>

#include "engine/ui/graphics/Graphic.h"

namespace UI::Effects {

/// Makes some graphics blink in a colour for a while, on real time. While this component is disabled the graphics are
/// hidden.
class BlinkEffect : public engine::Component {
public:
    engine::Color Color = engine::Color::White;
    float Frequency = 2;

    void Blink(float duration, engine::Color color);

    template <class V> static void Fields(V& v) { v("_highlighters", &BlinkEffect::_highlighters); }

protected:
    void OnEnable() override { ShowHighlighters(true); }
    void OnDisable() override;

private:
    void OnFrame() override;
    void ShowHighlighters(bool areShown) const;

    std::vector<engine::Ref<engine::Graphic>> _highlighters;
    float _timer = 0;  // seconds until the blinking ends
};

}  // namespace UI::Effects
