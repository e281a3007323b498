#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/render/Quality.h"
#include "engine/render/TemporaryTarget.h"
#include "engine/render/renderers/Renderer.h"

namespace engine {

/// The sun's shadows of the few things that move. Each cascade is a tile of one map and serves a stretch of the view's
/// depth; it is fitted around the casters whose shadow falls there, not around the view, so a near figure gets texels
/// of a few millimetres.
class ShadowMap {
public:
    struct Caster {
        engine::Renderer* Renderer;
        engine::Bounds Bounds;
    };

    /// Draws the map, which changes the device's target, and sets the globals of "Include/Shadow".
    void Draw(Graphics& device, std::span<const Caster> casters, const glm::mat4& view, glm::vec3 toSun,
              const ShadowSettings& settings);

    /// Each holds somebody and the ground that his shadow falls on.
    std::span<const Bounds> Boxes() const { return _boxes; }

private:
    /// A square across the sun's rays.
    struct Window {
        glm::vec2 Center;
        float Size = 0;
    };

    static Window WindowAround(const Bounds& inSunSpace, int texels, ShadowFit fit);
    void DrawTile(Graphics& device, const glm::mat4& sunSpace, const Window& window);

    std::optional<TemporaryTarget> _map;
    Material _depthOnly{"Hidden/ShadowCaster"};
    std::vector<Renderer*> _inTile;
    std::vector<Bounds> _boxes;
};

}  // namespace engine
