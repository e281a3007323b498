#include "match/input/gestures/DragController.h"

#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "match/referee/Judge.h"

namespace {

/// Metres. A longer way between two calls is the start of another drag.
constexpr float LongestDragStep = 1;
constexpr float TurnDegreesPerPixel = -1;

}  // namespace

void DragController::OnEnable() {
    WhileEnabled += Judge::MatchStart_E.Connect([this](const MatchStartEventArgs& start) {
        if (start.Matchtype == MatchTypes::Free) IsUpdatePosition = true;
    });
    WhileEnabled += Judge::MatchEnd_E.Connect([this] { IsUpdatePosition = false; });
}

void DragController::OnDrag(const engine::PointerEvent& pointer) {
    const engine::Camera* camera = engine::Camera::Main();
    if (!IsUpdatePosition || !camera) return;

    const engine::Ray ray = camera->ScreenPointToRay(pointer.Screen);
    if (ray.Direction.y >= 0) return;

    const glm::vec3 newPos = engine::Flat(ray.At(-ray.Origin.y / ray.Direction.y));
    const std::optional<glm::vec3> oldPos = std::exchange(_oldPos, newPos);
    if (!oldPos) return;

    if (pointer.IsPrimary()) {
        const glm::vec3 delta = newPos - *oldPos;
        if (glm::length(delta) < LongestDragStep) Transform().SetPosition(Transform().Position() + delta);
    } else if (engine::Input::Of(engine::MouseButton::Right).IsHeld()) {
        const glm::quat turn = engine::AngleAxis(pointer.Moved.x * TurnDegreesPerPixel, engine::Direction::Up);
        Transform().SetRotation(turn * Transform().Rotation());
    }
}
