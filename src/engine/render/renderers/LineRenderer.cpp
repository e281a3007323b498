#include "engine/render/renderers/LineRenderer.h"

namespace engine {

LineRenderer::LineRenderer() {
    SetSharedMaterial(std::make_shared<engine::Material>("Effects/Line"));
}

std::optional<Bounds> LineRenderer::Prepare() {
    _shown.clear();
    for (const glm::vec3& point : Points) _shown.push_back({point, Width, Color32::From(Color)});
    return Ribbon::BoundsOf(_shown);
}

void LineRenderer::Draw(const RenderPass& pass) {
    _ribbon.Add(_shown, pass.Eye);
    _ribbon.Flush(pass.Device, MaterialToDraw(0, pass), &Properties);
}

}  // namespace engine
