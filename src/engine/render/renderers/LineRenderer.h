#pragma once

#include "engine/render/renderers/Renderer.h"
#include "engine/render/renderers/Ribbon.h"

namespace engine {

/// Draws a line through points of the world. It starts with the shader "Effects/Line".
class LineRenderer : public Renderer {
public:
    LineRenderer();

    std::vector<glm::vec3> Points;  // fewer than two draw nothing
    float Width = 0.05f;            // metres
    engine::Color Color = Color::White;

    std::optional<Bounds> Prepare() override;
    void Draw(const RenderPass& pass) override;

private:
    std::vector<Ribbon::Point> _shown;
    Ribbon _ribbon;
};

}  // namespace engine
