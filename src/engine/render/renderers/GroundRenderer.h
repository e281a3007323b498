#pragma once

#include "engine/render/renderers/MeshRenderer.h"

namespace engine {

/// Draws level, opaque ground. It fills much of the picture and a few people shade it, so it reads the shadow map only
/// around them.
class GroundRenderer : public MeshRenderer {
public:
    void Draw(const RenderPass& pass) override;
};

}  // namespace engine
