#include "ui/player/person/NewCharWindow.h"

#include "core/runtime/CoroutineRunner.h"
#include "core/session/Grid.h"
#include "engine/input/Input.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/navigation/InputProcessors.h"

namespace UI::Player {

const engine::LayoutClass<NewCharWindow> newCharWindowClass{"NewCharWindow"};

void NewCharWindow::OnOpened() {
    _attempt = 1;
    _form->Reset();
    _form->Field().StartEditing();
    WhileEnabled += _form->Field().EditingEnded_E.Connect([this] { OnEditingEnded(); });
    // Whoever comes back to the name with the arrows goes on typing it.
    WhileEnabled +=
        engine::EventSystem::Current().SelectionChanged_E.Connect([this](const engine::SceneObject* selected) {
            engine::InputField& field = _form->Field();
            if (selected == &field.Object() && !JoystickInputController::IsGamepadActive()) field.StartEditing();
        });
}

/// Return after a name is as good as a click on OK.
void NewCharWindow::OnEditingEnded() {
    const bool isByReturn = engine::Input::Captured(engine::Key::Return).WasPressed();
    if (isByReturn && _form->HasValidName()) engine::EventSystem::Current().SimulateClick(_okButton->Object());
}

void NewCharWindow::OnFrame() {
    const bool isValid = _form->HasValidName();
    _okButton->SetInteractable(!_form->IsLocked() && isValid);

    // Return ends the editing, but a name that is too short is still to be typed. A click beside the field leaves
    // nothing selected, and must not lose what is typed next.
    RTLInputField& field = _form->Field();
    const engine::SceneObject* selected = engine::EventSystem::Current().Selected();
    const bool isLeft = !field.IsEditing() && (!selected || (selected == &field.Object() && !isValid));
    if (isLeft && !JoystickInputController::IsGamepadActive() && InputProcessors::MayTakeKeys(field.Object()))
        field.StartEditing();
}

void NewCharWindow::OnOkClicked() {
    Utilities::CoroutineRunner::StartCoroutine(SaveName(this));
}

engine::Routine NewCharWindow::SaveName(engine::Ref<NewCharWindow> window) {
    GuardedAction guard("Change name", window->_indicatorGo);
    const std::string name = window->_form->Name();
    const auto task = Grid::PLC->SetPlayerNameAsync(name);
    window->_form->HideError();
    co_await guard.Await(task, GuardedAction::Errors::LeaveToCaller);

    using Utilities::AnalyticsHelper;
    if (task->HasSucceeded()) {
        AnalyticsHelper::SetPlayerName(name, window->_attempt, "Tutorial");
        co_return;
    }
    if (NameForm::IsRefusal(task->ErrorCode())) AnalyticsHelper::PlayerNameTaken(name, window->_attempt++, "Tutorial");
    window->_form->ShowError(*task);
}

}  // namespace UI::Player
