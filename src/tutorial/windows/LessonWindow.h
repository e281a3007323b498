#pragma once

#include "ui/framework/windows/AnimatedWindow.h"

namespace UI::Tutorial {

/// The base of the windows that the player reads and clicks away. A gamepad's A, Return and Escape are clicks too, and
/// while one is open nothing below it gets any key.
class LessonWindow : public AnimatedWindow {
public:
    bool IsTutorialWindow() const override { return true; }
    bool ProcessInput() override;

    /// One of the keys that stand for a click went down in this frame.
    static bool IsAnswered();

protected:
    void OnClicked() override { Close(); }

    /// Moves the panel to one of the places that the layout has for it.
    static void MoveTo(const std::vector<engine::Ref<engine::RectTransform>>& places, std::size_t number,
                       engine::RectTransform& panel);
};

}  // namespace UI::Tutorial
