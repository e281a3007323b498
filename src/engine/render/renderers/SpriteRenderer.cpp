#include "engine/render/renderers/SpriteRenderer.h"

#include "engine/render/Shapes.h"
#include "engine/render/Texture.h"

namespace engine {

SpriteRenderer::SpriteRenderer() {
    SetSharedMesh(Shapes::GroundQuad());
    SetSharedMaterial(std::make_shared<engine::Material>("Effects/Sprite"));
    Properties.SetTexture(engine::Material::MainTexture, Texture::White());
    SetColor(Color::White);
}

void SpriteRenderer::SetSprite(const Sprite& sprite) {
    const glm::vec2 textureSize = sprite.Texture->Size();
    const Rect pixels = sprite.Pixels.IsEmpty() ? Rect::FromMinMax({0, 0}, textureSize) : sprite.Pixels;

    MeshData quad{.Indices = {0, 1, 2, 0, 2, 3}};
    for (const glm::vec2& corner : {glm::vec2(0, 0), glm::vec2(0, 1), glm::vec2(1, 1), glm::vec2(1, 0)}) {
        const glm::vec2 place = (corner - sprite.Pivot) * pixels.Size() / sprite.PixelsPerUnit;
        quad.Positions.emplace_back(place.x, 0, place.y);
        quad.Uvs.push_back((pixels.Min() + corner * pixels.Size()) / textureSize);
    }
    SetSharedMesh(std::make_shared<Mesh>(std::move(quad)));
    Properties.SetTexture(engine::Material::MainTexture, sprite.Texture);
}

}  // namespace engine
