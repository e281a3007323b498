#include "presentation/indicators/SwipePointMarkers.h"

#include "engine/render/Shapes.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/Clock.h"
#include "match/input/gestures/SwipeState.h"

namespace {

constexpr float SwipePointSize = 0.2f;
constexpr float SwipePointSeconds = 1;

}  // namespace

void SwipePointMarkers::OnSwipeStart(const SwipeState& swipe) {
    if (!_swipeState) _swipeState = &swipe;
}

void SwipePointMarkers::OnSwipeEnd(const SwipeState& swipe) {
    if (_swipeState != &swipe) return;

    _swipeState = nullptr;
    _timer = SwipePointSeconds;
}

void SwipePointMarkers::Update() {
    if (_swipeState) {
        Place(0, _swipeState->SwipeStartPos);
        for (std::size_t i = 0; i < _swipeState->SwipePositions.size(); ++i)
            Place(i + 1, _swipeState->SwipePositions[i]);
    } else if (_timer > 0 && (_timer -= engine::Time().GameDelta()) <= 0) {
        for (const auto& sphere : _swipePositions) sphere->SetActive(false);
    }
}

void SwipePointMarkers::Place(std::size_t index, glm::vec3 position) {
    if (index == _swipePositions.size()) {
        engine::SceneObject& sphere = _owner.Object().CreateChild("SwipePoint");
        sphere.Transform().SetLocalScale(glm::vec3(SwipePointSize));
        engine::MeshRenderer::AddTo(sphere, engine::Shapes::Sphere(),
                                    std::make_shared<engine::Material>("Effects/Gizmo"))
            .Properties.SetColor(engine::Material::MainColor, engine::Color::Cyan);
        _swipePositions.emplace_back(&sphere);
    }
    _swipePositions[index]->Transform().SetPosition(position);
    _swipePositions[index]->SetActive(true);
}
