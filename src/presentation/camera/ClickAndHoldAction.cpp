#include "presentation/camera/ClickAndHoldAction.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/platform/Screen.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/UIScreen.h"

namespace {

/// Of the screen's height.
constexpr float LeastSlideShare = 0.1f;
constexpr int FramesBeforeSlide = 2;

}  // namespace

void ClickAndHoldAction::OnFrame() {
    CameraController* camera = Grid::ENV ? Grid::ENV->CameraController.Get() : nullptr;
    if (!camera || Grid::JDG->IsMatchPlaying() || !TutorialManager::IsPlayerFree()) return;

    if (UI::UIScreen::CurrentScreenId() == "MainScreen" && !UIManager::IsAnyWindowOpened()) {
        const auto pointers = engine::Input::Pointers();
        const auto finger = std::ranges::find_if(pointers, &engine::Pointer::IsFinger);
        const bool isTouched = finger != pointers.end() && FollowFinger(*finger, *camera);
        const bool isHeld = engine::Input::Of(engine::MouseButton::Right).IsHeld();
        if (isHeld) camera->ClickHoldMovement(engine::Input::MousePosition().x);
        if (isHeld || isTouched) return;
    }
    camera->ClickHoldCameraRecoveryMovement();
}

bool ClickAndHoldAction::FollowFinger(const engine::Pointer& finger, CameraController& camera) {
    if (!finger.State.IsHeld() || finger.State.WasPressed()) {
        _touchFrames = 0;
        return finger.State.IsHeld();
    }

    if (_touchFrames++ == 0) _firstTouchPosition = finger.Screen;
    const glm::vec2 way = glm::abs(finger.Screen - _firstTouchPosition);
    const bool isSlide = way.x > way.y && way.x > LeastSlideShare * static_cast<float>(engine::Screen::Size().y);
    if (_touchFrames > FramesBeforeSlide && isSlide) camera.ClickHoldMovement(finger.Screen.x);
    return true;
}

void ClickAndHoldAction::OnDisable() {
    if (Grid::ENV && Grid::ENV->CameraController) Grid::ENV->CameraController->SetScrollRotation(engine::NoRotation);
}
