#include "engine/render/renderers/BlobShadow.h"

#include "engine/render/Quality.h"
#include "engine/render/Shapes.h"

namespace engine {
namespace {

constexpr float AboveTheGround = 0.015f;
constexpr float SpreadPerMetre = 0.12f;

const PropertyId Strength = "_Strength";

}  // namespace

BlobShadow::BlobShadow() {
    SetSharedMaterial(std::make_shared<engine::Material>("Effects/BlobShadow"));
}

std::optional<Bounds> BlobShadow::Prepare() {
    const float strength = Quality::Current().Shadows.Mode == ShadowMode::Off ? 1 : StrengthInSun;
    if (strength == 0) return std::nullopt;

    const glm::vec3 position = Transform().ShownPosition();
    const float spread = 1 + Max(position.y, 0) * SpreadPerMetre;
    Properties.SetFloat(Strength, strength / spread);
    _shownMatrix =
        Placement{.Position = {position.x, AboveTheGround, position.z}, .Scale = glm::vec3(2 * Radius * spread)}
            .Matrix();
    return Shapes::GroundQuad()->Bounds().Transformed(_shownMatrix);
}

void BlobShadow::Draw(const RenderPass& pass) {
    if (pass.Replacement) return;

    pass.Device.Draw({*Shapes::GroundQuad(), MaterialToDraw(0, pass), 0, _shownMatrix, &Properties});
}

}  // namespace engine
