#include "ui/framework/windows/UIWindow.h"

#include "core/diagnostics/Log.h"
#include "engine/ui/events/Dim.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "ui/framework/windows/UIManager.h"

const engine::LayoutClass<UIWindow> uiWindowClass{"UIWindow"};

void UIWindow::Open() {
    _isClosing = false;
    engine::EventSystem::Current().ForgetPressedControl();  // it may close the window now
    ComeToFront();
    Object().SetActive(true);
    if (!IsOpened()) return;  // it has closed itself in OnEnable

    UIManager::AddInputProcessor(*this, _inputPriority);
    OnOpened();
    WindowOpened.Raise({*this});
    if (IsOpened()) AfterOpenInternal();
}

/// Among the windows of one canvas order, the one that was opened last lies on top.
void UIWindow::ComeToFront() {
    if (const engine::SceneObject* parent = Object().Parent()) Object().SetSiblingIndex(parent->ChildCount());
}

void UIWindow::AfterOpenInternal() {
    IsShown = true;
    CallOnShown();
}

bool UIWindow::Close(UI::WindowClosedContinuation continuation) {
    if (_isClosing) return true;
    if (!IsOpened()) {
        Log::WriteFormat("The window '{0}' is already closed!", Name());
        return true;
    }

    Log::Write(LogCategory::UI, "Closing '{0}' window", Name());
    IsShown = false;
    UI::WindowClosingEventArgs closing{*this, continuation};
    OnClosing(closing);
    Closing.Raise(closing);
    if (closing.Cancel) return false;

    _isClosing = true;
    UIManager::RemoveInputProcessor(*this);
    engine::Guarded([this] { OnClosed(); });  // if this fails, the window must still close
    Log::Write(LogCategory::UI, "Window {0} successfully closed", Name());
    Closed.Raise({*this});
    WindowClosed.Raise({*this});

    // A listener may have opened it again.
    if (std::exchange(_isClosing, false)) Object().SetActive(false);
    if (continuation) continuation(*this);
    return true;
}

bool UIWindow::CloseByGamepad() {
    const bool isAsked = JoystickInputController::IsKeyDown(GamepadControls::CloseWindow);
    if (isAsked && UIManager::MayGoBackFrom(*this)) Close();
    return isAsked;
}

void UIWindow::OnBackButtonPressed(UI::BackButtonEventArgs& args) {
    if (!_closesOnBack) return;

    args.IsHandled = true;
    Close();
}

void UIWindow::OnPointerClick(const engine::PointerEvent& pointer) {
    OnClicked();
    Clicked.Raise(pointer);

    const bool isBesidePanel = pointer.Press.Object && pointer.Press.Object->Get<engine::Dim>();
    if (_closesOnMisclick && isBesidePanel && IsOpened()) OnMisclick();
}
