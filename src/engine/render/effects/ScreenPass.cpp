#include "engine/render/effects/ScreenPass.h"

#include <algorithm>

#include "engine/render/device/Graphics.h"
#include "engine/scene/Engine.h"

namespace engine::ScreenPass {
namespace {

/// One triangle whose corners lie outside the picture: two would shade the pixels along their seam twice.
constexpr glm::vec2 Corners[] = {{-1, -1}, {-1, 3}, {3, -1}};
constexpr VertexAttribute CornerLayout[] = {{VertexAttribute::Kind::Float, 2, 0}};

const PropertyId Stride = "_Stride";

struct BlurMaterials {
    Material Shrink{"Hidden/Image/Shrink"};
    Material Blur{"Hidden/Image/Blur"};
};

}  // namespace

void Draw(const RenderTarget& source, RenderTarget* destination, const Material& material) {
    PropertyBlock input;
    input.SetTexture(Material::MainTexture, source.Texture());

    Graphics& device = Graphics::Current();
    device.SetTarget(destination);
    device.Draw(material, VertexStream(CornerLayout, std::span<const glm::vec2>(Corners)), {}, &input);
}

TemporaryTarget Blurred(const RenderTarget& source, int rows) {
    const RenderTargetFormat format{.Size = {std::max(source.Size().x * rows / source.Size().y, 1), rows}};
    const glm::vec2 texel = 1.0f / glm::vec2(format.Size);
    auto& [shrink, blur] = Engine::Service<BlurMaterials>();
    TemporaryTarget result(format);
    const TemporaryTarget halfway(format);

    const bool isSmall = source.Size() == format.Size;
    if (!isSmall) {
        shrink.SetVector(Stride, {texel, 0, 0});
        Draw(source, &*result, shrink);
    }
    blur.SetVector(Stride, {texel.x, 0, 0, 0});
    Draw(isSmall ? source : *result, &*halfway, blur);
    blur.SetVector(Stride, {0, texel.y, 0, 0});
    Draw(*halfway, &*result, blur);
    return result;
}

}  // namespace engine::ScreenPass
