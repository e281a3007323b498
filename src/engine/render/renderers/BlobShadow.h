#pragma once

#include "engine/render/renderers/Renderer.h"

namespace engine {

/// A soft round shadow on the ground straight below its object. Without it a figure floats, and nobody can judge the
/// height of a ball.
class BlobShadow : public Renderer {
public:
    BlobShadow();

    float Radius = 0.5f;      // metres, whatever the object's scale; it spreads and pales with the height
    float StrengthInSun = 0;  // how much of it is left beside a shadow that the sun casts

    std::optional<Bounds> Prepare() override;
    void Draw(const RenderPass& pass) override;

private:
    glm::mat4 _shownMatrix;
};

}  // namespace engine
