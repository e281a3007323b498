#pragma once

#include <memory>

#include "engine/render/Texture.h"

namespace engine {

struct RenderTargetFormat {
    glm::ivec2 Size;
    int DepthBits = 0;  // 0, 16 or 24
    int Samples = 1;    // with more than one it can be neither read nor sampled, only copied: Graphics::Copy

    /// None makes a shadow map: its texture is the depth, for a sampler2DShadow.
    std::optional<PixelFormat> Color = PixelFormat::Rgba8;

    /// Lets shaders read the depth beside the colour. A copy into such a target brings the source's depth along.
    bool HasDepthTexture = false;

    bool operator==(const RenderTargetFormat&) const = default;
};

/// A texture that is drawn into.
class RenderTarget {
public:
    explicit RenderTarget(const RenderTargetFormat& format);

    /// A device that was drawing into it goes back to the screen.
    ~RenderTarget();

    RenderTarget(const RenderTarget&) = delete;
    RenderTarget& operator=(const RenderTarget&) = delete;

    const RenderTargetFormat& Format() const { return _format; }
    glm::ivec2 Size() const { return _format.Size; }

    /// What was drawn, for a material. It may outlive the target.
    const std::shared_ptr<engine::Texture>& Texture() const { return _texture; }

    /// From 0 at the near plane to 1 at the far one, as red. None unless the format asks for it.
    const std::shared_ptr<engine::Texture>& DepthTexture() const { return _depthTexture; }

private:
    friend class GlGraphics;
    friend class NullGraphics;

    RenderTargetFormat _format;
    std::shared_ptr<engine::Texture> _texture, _depthTexture;
    mutable DeviceCopy _deviceCopy;
};

}  // namespace engine
