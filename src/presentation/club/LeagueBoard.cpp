#include "presentation/club/LeagueBoard.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/events/ClickBody.h"
#include "presentation/club/EnviromentController.h"

void LeagueBoard::AddTo(engine::SceneObject& object, glm::vec3 size) {
    object.Add<engine::ClickBody>().Box = engine::Bounds::Around({0, 0, 0}, size);
    object.Add<LeagueBoard>();
}

/// In a match it must not take a swipe away from the court.
void LeagueBoard::OnEnable() {
    engine::ClickBody* body = Object().Get<engine::ClickBody>();
    WhileEnabled += EnviromentController::SwitchToCourt_E.Connect([body] { body->SetEnabled(false); });
    WhileEnabled += EnviromentController::SwitchToClub_E.Connect([body] { body->SetEnabled(true); });
}
