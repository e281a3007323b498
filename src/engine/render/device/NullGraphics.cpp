#include "engine/render/device/NullGraphics.h"

#include "engine/render/Mesh.h"
#include "engine/render/RenderTarget.h"

namespace engine {
namespace {

struct PlainColor : DeviceCopy::Resource {
    engine::Color Color;
};

}  // namespace

void NullGraphics::Clear(std::optional<Color> color) {
    if (color) ColorOf(_target) = *color;
}

void NullGraphics::Draw(const MeshDraw& draw) {
    ++Counts.DrawCalls;
    Counts.Triangles += draw.Mesh.SubMeshAt(draw.SubMesh).IndexCount / 3;
}

void NullGraphics::Draw(const Material&, const VertexStream& vertices, std::span<const std::uint32_t> indices,
                        const PropertyBlock*) {
    ++Counts.DrawCalls;
    Counts.Triangles += (indices.empty() ? vertices.Bytes.size() / vertices.Stride : indices.size()) / 3;
}

void NullGraphics::Copy(RenderTarget& source, RenderTarget* destination) {
    ColorOf(destination) = ColorOf(&source);
}

Bitmap NullGraphics::ReadPixels() {
    Color32 color = Color32::From(ColorOf(_target));
    if (!_target) color.a = 255;
    return Bitmap::Filled(TargetSize().x, TargetSize().y, color);
}

Color& NullGraphics::ColorOf(RenderTarget* target) {
    if (!target) return _screenColor;

    auto& held = target->_deviceCopy.Held;
    if (!dynamic_cast<PlainColor*>(held.get())) held = std::make_unique<PlainColor>();
    return static_cast<PlainColor&>(*held).Color;
}

}  // namespace engine
