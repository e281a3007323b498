#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/ui/UiComponent.h"
#include "engine/ui/files/Template.h"

namespace engine {
class Graphic;
class Text;
}  // namespace engine

/// A dot with a pointer's number, which disappears a moment after the last touch.
class TouchIndicator : public engine::UiComponent {
public:
    static constexpr float ShownSeconds = 0.3f;

    /// The dot is red with `isBaseColor`, and blue otherwise.
    void DisplayTouch(glm::vec2 screen, int pointerId, bool isBaseColor);

    template <class V> static void Fields(V& v) {
        v("_image", &TouchIndicator::_image);
        v("_label", &TouchIndicator::_label);
    }

private:
    void OnFrame() override;

    engine::Ref<engine::Graphic> _image;
    engine::Ref<engine::Text> _label;
    float _timeLeft = 0;
};

/// For developers: shows where the screen is touched, now and in the recording that is being played.
class ScreenTouchDisplayer : public engine::UiComponent {
public:
    static bool IsShown() { return static_cast<bool>(_instance); }
    static void SetShown(bool isShown);

    /// Does nothing while the display is off. The pointers -2 and 2 share a dot.
    static void DisplayIndicator(glm::vec2 screen, int pointerId, bool isBaseColor);

    template <class V> static void Fields(V& v) { v("_indicator", &ScreenTouchDisplayer::_indicator); }

private:
    void OnFrame() override;

    static inline engine::Ref<ScreenTouchDisplayer> _instance;

    engine::Template _indicator;
    std::vector<engine::Ref<TouchIndicator>> _pool;
};
