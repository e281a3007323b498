#include "presentation/club/EnvironmentObject.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/events/ClickBody.h"
#include "presentation/club/EnviromentController.h"

void EnvironmentObject::AddClickBody(engine::SceneObject& object, glm::vec3 size) {
    object.Add<engine::ClickBody>().Box = engine::Bounds::Around({0, 0, 0}, size);
}

/// In a match it must not take a swipe away from the court.
void EnvironmentObject::OnEnable() {
    engine::ClickBody* body = Object().Get<engine::ClickBody>();
    WhileEnabled += EnviromentController::SwitchToCourt_E.Connect([body] { body->SetEnabled(false); });
    WhileEnabled += EnviromentController::SwitchToClub_E.Connect([body] { body->SetEnabled(true); });
}

void EnvironmentObject::OnPointerClick(const engine::PointerEvent&) {
    Clicked.Raise();
    OnClicked();
}
