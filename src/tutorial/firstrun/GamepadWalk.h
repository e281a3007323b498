#pragma once

#include "engine/ui/controls/Selectable.h"
#include "engine/ui/events/EventSystem.h"
#include "tutorial/LessonText.h"
#include "tutorial/TutorialPointer.h"

namespace Tutorial {

/// Where the triggers or the shoulder buttons have got to in a row of controls.
class GamepadWalk {
public:
    explicit GamepadWalk(engine::Selectable& start) : _selected(&start) {}

    /// Clicks the neighbour, as if it had been tapped.
    void Go(engine::MoveDirection direction) {
        engine::Selectable* next = _selected ? _selected->FindNeighbour(direction) : nullptr;
        if (!next) return;

        _selected = next;
        engine::EventSystem::Current().SimulateClick(next->Object());
    }

private:
    engine::Ref<engine::Selectable> _selected;
};

/// The step began by gamepad, and the player has put it away.
inline bool IsHandMissing() {
    return !JoystickInputController::IsGamepadActive() && !TutorialPointer::Instance->IsVisible();
}

inline std::string NavigationHint(GamepadKey key) {
    return LocalizationManager::Format("tutorial.hint.tabnavigation.0", UISpriteManager::GetGamepadSpriteText(key));
}

// Where the bubble stands: its offset from the hand, and its pivot.
inline constexpr glm::vec2 BesideTheHand{52, -30}, MiddleOfLeftEdge{0, 0.5f}, BelowTheTab{40, -50};

}  // namespace Tutorial
