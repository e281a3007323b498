#include "presentation/club/EnvironmentObject.h"

#include "engine/render/Camera.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/events/ClickBody.h"
#include "presentation/club/EnviromentController.h"

void EnvironmentObject::AddClickBody(engine::SceneObject& object, glm::vec3 size) {
    object.Add<engine::ClickBody>().Box = engine::Bounds::Around({0, 0, 0}, size);

    // What a highlighter marks: the piece itself is baked into the scenery.
    engine::SceneObject& shape = object.CreateChild("Shape");
    shape.Layer = engine::layer::Hidden;
    shape.Transform().SetLocal({.Scale = size});
    engine::MeshRenderer::AddTo(shape, engine::Shapes::Cube(), std::make_shared<engine::Material>("Toon/Basic"));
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
