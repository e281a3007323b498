#include "engine/render/renderers/GroundRenderer.h"

#include "engine/render/Picture.h"
#include "engine/scene/Engine.h"

namespace engine {

void GroundRenderer::Draw(const RenderPass& pass) {
    RenderPass sunny = pass;
    sunny.Variant.Shadows = sunny.Variant.SoftShadows = false;
    MeshRenderer::Draw(sunny);
    if (!pass.Variant.Shadows) return;

    for (const PixelRect& area : Engine::Service<Picture>().ShadowAreas()) {
        pass.Device.SetScissor(area);
        MeshRenderer::Draw(pass);
    }
    pass.Device.SetScissor(std::nullopt);
}

}  // namespace engine
