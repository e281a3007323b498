#pragma once

#include "engine/math/Rect.h"
#include "engine/render/renderers/MeshRenderer.h"

namespace engine {

/// A part of a texture as a flat thing of the scene.
struct Sprite {
    std::shared_ptr<const engine::Texture> Texture;
    Rect Pixels;            // an empty one is the whole texture
    glm::vec2 Pivot{0.5f};  // in shares of its size, from the lower left
    float PixelsPerUnit = 100;
};

/// Draws a sprite that lies in its object's ground plane, its top towards +z. It starts with the shader
/// "Effects/Sprite" and a white square of one unit, which is also what a shader needs that draws a form by itself.
class SpriteRenderer : public MeshRenderer {
public:
    SpriteRenderer();

    void SetSprite(const Sprite& sprite);

    engine::Color Color() const { return Properties.GetColor(engine::Material::MainColor); }
    void SetColor(engine::Color color) { Properties.SetColor(engine::Material::MainColor, color); }
};

}  // namespace engine
