#include "ui/framework/windows/DetailsWindow.h"

#include <algorithm>

#include "core/runtime/AutobugAssertation.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"

namespace UI {

const engine::LayoutClass<DetailsWindow> detailsWindowClass{"DetailsWindow"};

void DetailsWindow::InitMode(Player::DetailsWindowMode mode) {
    engine::RectTransform* host = GetHost(mode);
    AutobugAssertation::IsNotNull(host, "Details window host cannot be null");
    _content->SetParent(*host, engine::RectTransform::Reparent::KeepLayout);
}

engine::RectTransform* DetailsWindow::GetHost(Player::DetailsWindowMode mode) const {
    switch (mode) {
        case Player::DetailsWindowMode::PlayerWindow: return _playerWindowModeHost.Get();
        case Player::DetailsWindowMode::Roadmap: return _roadmapModeHost.Get();
        default: return _fullScreenModeHost.Get();
    }
}

void DetailsWindow::OnBackButtonPressed(BackButtonEventArgs& args) {
    Close();
    args.IsHandled = true;
}

/// The buttons on the gamepad's face only close the details; the others also do what they do in the window below, such
/// as turning to the next page.
bool DetailsWindow::ProcessInput() {
    if (!JoystickInputController::IsAnyButtonDown()) return false;
    if (!engine::EventSystem::Current().MaySubmit(Object())) return true;

    Close();
    constexpr GamepadKey faceButtons[] = {GamepadKey::ButtonA, GamepadKey::ButtonB, GamepadKey::ButtonX,
                                          GamepadKey::ButtonY};
    return std::ranges::any_of(faceButtons, [](GamepadKey key) { return JoystickInputController::IsKeyDown(key); });
}

}  // namespace UI
