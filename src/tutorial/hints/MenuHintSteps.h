#pragma once

#include "tutorial/hints/HintStep.h"

namespace Tutorial {

/// A hint that begins with the button of the main menu.
class OpenMainMenuStep : public HintStep {
protected:
    using HintStep::HintStep;

    static Message Say(std::string text) { return {std::move(text), MessageLayout::BottomRight}; }
    void Guide() override;
};

/// The next step: one window of the menu that is open now.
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
