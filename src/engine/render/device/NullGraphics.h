#pragma once

#include "engine/render/device/Graphics.h"

namespace engine {

/// The device of tests and of programs without a window.
class NullGraphics final : public Graphics {
public:
    bool IsNull() const override { return true; }
    int MaxSamples() const override { return 4; }
    bool IsSoftware() const override { return false; }

    void SetTarget(RenderTarget* target) override { _target = target; }
    void SetViewport(PixelRect) override {}
    void SetScissor(std::optional<PixelRect>) override {}
    void Clear(std::optional<Color> color) override;
    void Draw(const MeshDraw& draw) override;
    void Draw(const Material& material, const VertexStream& vertices, std::span<const std::uint32_t> indices,
              const PropertyBlock* overrides) override;
    bool Rehearse(std::size_t&, const std::function<void()>&) override { return true; }
    bool Upload(const Texture&) override { return true; }
    void Copy(RenderTarget& source, RenderTarget* destination) override;
    Bitmap ReadPixels() override;

private:
    Color& ColorOf(RenderTarget* target);

    Color _screenColor;
};

}  // namespace engine
