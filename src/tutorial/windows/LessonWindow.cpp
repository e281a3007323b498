#include "tutorial/windows/LessonWindow.h"

#include "engine/input/Input.h"
#include "engine/ui/events/EventSystem.h"
#include "match/input/gamepad/JoystickInputController.h"

namespace UI::Tutorial {

bool LessonWindow::IsAnswered(const engine::SceneObject& lesson) {
    const bool isKeyDown = JoystickInputController::IsKeyDown(GamepadKey::ButtonA) ||
                           engine::Input::KeyDown(engine::Key::Return) || engine::Input::KeyDown(engine::Key::Escape);
    return isKeyDown && engine::EventSystem::Current().MaySubmit(lesson);
}

bool LessonWindow::ProcessInput() {
    if (IsAnswered(Object())) OnClicked();
    return true;
}

void LessonWindow::Say(engine::Text& label, ::Tutorial::LessonText text) {
    _talkingLabel = &label;
    _text = std::move(text);
    label.Set(_text);
}

void LessonWindow::OnFrame() {
    if (_talkingLabel) _talkingLabel->Set(_text);
}

void LessonWindow::MoveTo(const std::vector<engine::Ref<engine::RectTransform>>& places, std::size_t number,
                          engine::RectTransform& panel) {
    panel.SetParent(*places.at(number), engine::RectTransform::Reparent::KeepLayout);
}

}  // namespace UI::Tutorial
