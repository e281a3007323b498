#pragma once

#include "engine/render/renderers/Renderer.h"
#include "engine/render/renderers/Ribbon.h"

namespace engine {

/// Draws the way that its object has just come: a point for every frame, and the contacts in between
/// (Transform::PassThrough). It starts with the shader "Effects/Trail", which takes "_Color2" and "_Alpha".
class TrailRenderer : public Renderer {
public:
    TrailRenderer();

    float Seconds = 0.2f;  // of game time
    /// Metres, at the head. Where the way has passed closer to the lens it is narrower, or it would fill the picture.
    float Width = 0.1f;
    float WidthMultiplier = 1;

    /// Forgets the way so far.
    void Clear();

    /// The points of the last frame's trail, from its tail to its head.
    std::span<const Ribbon::Point> Points() const { return _shown; }

    std::optional<Bounds> Prepare() override;
    void Draw(const RenderPass& pass) override;

    /// After whoever sets the width by the camera's distance, or a cut to a close-up would begin with a ribbon as wide
    /// as the picture.
    int Order() const override { return order::Projections + 1; }

protected:
    void OnDisable() override;

private:
    struct Visit {
        glm::vec3 Position;
        double Step;  // when, counted in steps
    };

    void OnLateFrame() override;
    void Record(double now);
    void ForgetBefore(double step);

    std::vector<Visit> _way;
    std::vector<Ribbon::Point> _shown;
    Ribbon _ribbon;
};

}  // namespace engine
