#pragma once

#include "engine/ui/controls/Selectable.h"
#include "engine/ui/graphics/Image.h"

namespace engine {

/// A value in a range. Its handle goes from the left edge of the handle's parent to the right one.
class Slider : public Selectable, public DragHandler {
public:
    /// Once for every real change, also one by code.
    Event<float> ValueChanged_E;

    float Value() const { return _value; }
    void Set(float value, bool notify = true);

    /// The lowest and the highest value; 0 and 1 at first.
    void SetRange(glm::vec2 range);

    void OnPointerDown(const PointerEvent& pointer) override;
    bool WantsEveryMove() const override { return true; }
    void OnDrag(const PointerEvent& pointer) override;
    void OnMove(MoveDirection direction) override;
    void Arrange(Axis) override { Show(); }

    template <class V> static void Fields(V& v) {
        Selectable::Fields(v);
        v("filling", &Slider::_filling, MayBeAbsent);
        v("whole-numbers", &Slider::_isWholeNumbers);
        v("range", &Slider::SetRange);
        v("value", &Slider::SetSilently);
        v("step-sound", &Slider::_stepSound);
        v("change", &Slider::ValueChanged_E);
    }

private:
    void SetSilently(float value) { Set(value, false); }
    void Show();

    float _min = 0, _max = 1, _value = 0;
    bool _isWholeNumbers = false;
    Ref<Image> _filling;
    std::string _stepSound;
};

}  // namespace engine
