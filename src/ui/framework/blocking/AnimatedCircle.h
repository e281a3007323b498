#pragma once

#include "engine/ui/UiComponent.h"

/// Spins its rectangle on game time, and lets it grow and shrink between two sizes.
class AnimatedCircle : public engine::UiComponent {
public:
    template <class V> static void Fields(V& v) {
        v("spin-speed", &AnimatedCircle::_spinSpeed);
        v("scale-speed", &AnimatedCircle::_scaleSpeed);
        v("scale-min", &AnimatedCircle::_scaleMin);
        v("scale-max", &AnimatedCircle::_scaleMax);
    }

private:
    void OnFrame() override;

    float _spinSpeed = 50;         // degrees a second, clockwise
    glm::vec2 _scaleSpeed{0.01f};  // the change of scale in a sixtieth of a second
    float _scaleMin = 0.5f, _scaleMax = 1;
    bool _isGrowing = true;
};
