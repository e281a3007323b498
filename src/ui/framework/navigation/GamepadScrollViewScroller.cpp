#include "ui/framework/navigation/GamepadScrollViewScroller.h"

#include "engine/scene/Clock.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "ui/framework/navigation/InputProcessors.h"

namespace UI {

const engine::LayoutClass<GamepadScrollViewScroller> gamepadScrollViewScrollerClass{"GamepadScrollViewScroller"};

void GamepadScrollViewScroller::OnEnable() {
    InputProcessors::Current().Add(*this, _inputPriority);
    if (!_scrollRect) _scrollRect = Object().Get<engine::ScrollView>();

    const bool isForGamepad = _gamepadScrollContent && JoystickInputController::IsGamepadActive();
    const auto& shown = isForGamepad ? _gamepadScrollContent : _generalScrollContent;
    const auto& hidden = isForGamepad ? _generalScrollContent : _gamepadScrollContent;
    if (!shown) return;

    shown->Object().SetActive(true);
    _scrollRect->SetContent(*shown);
    if (hidden) hidden->Object().SetActive(false);
}

bool GamepadScrollViewScroller::ProcessInput() {
    const bool goesDown = JoystickInputController::IsKeyHold(_negativeScrollKey);
    if (!goesDown && !JoystickInputController::IsKeyHold(_positiveScrollKey)) return false;

    const float way = (goesDown ? -_scrollSpeed : _scrollSpeed) * engine::Time().RealDelta();
    _scrollRect->SetPosition(engine::Axis::Y, engine::Clamp01(_scrollRect->Position(engine::Axis::Y) + way));
    return true;
}

}  // namespace UI
