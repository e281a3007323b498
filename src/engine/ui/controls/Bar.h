#pragma once

#include "engine/ui/graphics/Image.h"

namespace engine {

/// A progress bar from 0 to 1.
class Bar : public Component {
public:
    /// What it shows, or is running to.
    float Value() const { return _value; }
    void Set(float value) { Go(value, 0); }
    /// Runs to the value, slowing down.
    void RunTo(float value) { Go(value, RunSeconds); }

    Image& Filling() const { return *_filling; }

    template <class V> static void Fields(V& v) {
        v("filling", &Bar::_filling);
        v("value", &Bar::Set);
    }

private:
    static constexpr float RunSeconds = 0.6f;

    void Go(float value, float seconds);

    float _value = 1;
    Ref<Image> _filling;
    Tween _run;
};

}  // namespace engine
