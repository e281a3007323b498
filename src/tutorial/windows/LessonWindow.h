#pragma once

#include "engine/ui/graphics/Text.h"
#include "tutorial/LessonText.h"
#include "ui/framework/windows/AnimatedWindow.h"

namespace UI::Tutorial {

/// The base of the windows that the player reads and clicks away. A gamepad's A, Return and Escape do what a click
/// does, and while such a window is open nothing below it gets any key.
class LessonWindow : public AnimatedWindow {
public:
    bool IsTutorialWindow() const override { return true; }
    bool ProcessInput() override;

    /// Whether one of the keys that stand for a click went down in this frame, and is meant for this window or step.
    static bool IsAnswered(const engine::SceneObject& lesson);

protected:
    void OnClicked() override { Close(); }

    /// Moves the panel to one of the places that the layout has for it, by its number.
    static void MoveTo(const std::vector<engine::Ref<engine::RectTransform>>& places, std::size_t number,
                       engine::RectTransform& panel);

    /// Shows the text, and keeps it in the words for the device in hand.
    void Say(engine::Text& label, ::Tutorial::LessonText text);

private:
    void OnFrame() override;

    engine::Ref<engine::Text> _talkingLabel;
    ::Tutorial::LessonText _text;
};

}  // namespace UI::Tutorial
