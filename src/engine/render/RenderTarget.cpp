/*
 * Builds the textures that are drawn into from the format, as bitmaps of its size, and detaches
 * the target from the device when it dies.
 */
#include "engine/render/RenderTarget.h"

#include "engine/render/device/Graphics.h"

namespace engine {

RenderTarget::RenderTarget(const RenderTargetFormat& format)
    : _format(format),
      _texture(std::make_shared<engine::Texture>(
          Bitmap{format.Size.x, format.Size.y, format.Color.value_or(PixelFormat::R8)})) {
    if (!format.HasDepthTexture) return;

    _depthTexture = std::make_shared<engine::Texture>(Bitmap{format.Size.x, format.Size.y, PixelFormat::R8},
                                                      Sampling{.Filter = TextureFilter::Nearest});
}

RenderTarget::~RenderTarget() {
    Graphics& device = Graphics::Current();
    // Otherwise the current device would keep a pointer to a destroyed target.
    if (device.Target() == this) device.SetTarget(nullptr);
}

}  // namespace engine
