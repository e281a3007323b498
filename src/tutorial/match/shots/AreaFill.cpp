#include "tutorial/match/shots/AreaFill.h"

#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/Scene.h"
#include "match/physics/court/Area.h"

namespace Tutorial::Match {
namespace {

constexpr float FillOpacity = 0.3f, FillHeight = 0.004f;

}  // namespace

AreaFill::AreaFill(const Area& area) {
    const engine::Bounds box = area.Box();
    const glm::vec3 reach = box.Extents();
    engine::MeshData ground;
    for (const glm::vec2& corner : {glm::vec2(-1, 1), glm::vec2(1, 1), glm::vec2(1, -1), glm::vec2(-1, -1)})
        ground.Positions.push_back({corner.x * reach.x, FillHeight, corner.y * reach.z});
    ground.Colors.resize(ground.Positions.size());
    ground.Indices = {0, 1, 2, 0, 2, 3};

    engine::SceneObject& object = engine::Scenes::Active().Create("AreaFill");
    object.Transform().SetPosition(box.Center());
    _ground = &engine::MeshRenderer::AddTo(object, std::make_shared<engine::Mesh>(std::move(ground)),
                                           std::make_shared<engine::Material>("Effects/CourtHighlight"));
    SetColor(engine::Color::Cyan);
}

AreaFill::~AreaFill() {
    if (_ground) engine::Destroy(_ground->Object());
}

void AreaFill::SetColor(engine::Color color) {
    if (!_ground) return;

    for (engine::Color32& corner : _ground->SharedMesh()->Edit().Colors)
        corner = engine::Color32::From(color.WithAlpha(FillOpacity));
}

}  // namespace Tutorial::Match
