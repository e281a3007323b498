#include "engine/render/renderers/GroundRenderer.h"

namespace engine {

void GroundRenderer::Draw(const RenderPass& pass) {
    RenderPass sunny = pass;
    sunny.Variant.Shadows = sunny.Variant.SoftShadows = false;
    MeshRenderer::Draw(sunny);
    if (!pass.Variant.Shadows) return;

    for (const PixelRect& area : pass.ShadowAreas) {
        pass.Device.SetScissor(area);
        MeshRenderer::Draw(pass);
    }
    pass.Device.SetScissor(std::nullopt);
}

}  // namespace engine
