#include "tutorial/TutorialLine.h"

#include "engine/math/Math.h"
#include "engine/render/renderers/LineRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/files/LayoutClass.h"

namespace {

constexpr float HeightOverCourt = 0.01f, LineWidth = 0.12f;  // metres

const engine::LayoutClass<TutorialLine> tutorialLineClass{"TutorialLine"};

}  // namespace

void TutorialLine::OnCreate() {
    Instance = this;
    _lineRenderer = &Object().Add<engine::LineRenderer>([](engine::LineRenderer& line) {
        line.SetEnabled(false);
        line.SetSharedMaterial(std::make_shared<engine::Material>("Markers/SwipeTrace"));
        line.Width = LineWidth;
    });
}

void TutorialLine::DrawLine(glm::vec3 start, glm::vec3 end) {
    _lineRenderer->Points = {engine::WithY(start, HeightOverCourt), engine::WithY(end, HeightOverCourt)};
    _lineRenderer->SetEnabled(true);
}

void TutorialLine::Hide() {
    _lineRenderer->SetEnabled(false);
}
