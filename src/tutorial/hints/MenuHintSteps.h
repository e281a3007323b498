#pragma once

#include "tutorial/hints/HintStep.h"

namespace Tutorial {

/// The first step of a hint that begins with the button of the main menu.
class OpenMainMenuStep : public HintStep {
protected:
    using HintStep::HintStep;

    static Message Say(std::string text) { return {std::move(text), MessageLayout::BottomRight}; }
    void Guide() override;
};

/// The next step: points at the entry of a window in the menu, which is open now.
class OpenFromMenuStep : public HintStep {
protected:
    OpenFromMenuStep(Report report, WindowType window, std::string_view windowId, glm::vec2 handOffset)
        : HintStep(report), _window(window), _windowId(windowId), _handOffset(handOffset) {}

    void Guide() override;

private:
    const WindowType _window;
    const std::string_view _windowId;
    const glm::vec2 _handOffset;
};

}  // namespace Tutorial
