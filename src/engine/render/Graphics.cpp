#include "engine/render/Graphics.h"

#include <array>

#include "engine/Screen.h"
#include "engine/Statics.h"
#include "engine/render/NullGraphics.h"
#include "engine/render/RenderTarget.h"

namespace engine {
namespace {

std::unique_ptr<Graphics> current;

// A real device ends with its window.
const StaticReset forgetNullDevice{[] {
    if (current && current->IsNull()) current.reset();
}};

}  // namespace

Graphics& Graphics::Current() {
    if (!current) current = std::make_unique<NullGraphics>();
    return *current;
}

void Graphics::Install(std::unique_ptr<Graphics> device) {
    current = std::move(device);
}

glm::ivec2 Graphics::TargetSize() const {
    return _target ? _target->Size() : Screen::Size();
}

void Graphics::DrawFullScreen(const Material& material) {
    static constexpr VertexAttribute layout[] = {{VertexAttribute::Kind::Float, 2, 0}};
    static const std::array<glm::vec2, 3> corners{{{-1, -1}, {-1, 3}, {3, -1}}};
    Draw(material, VertexStream(layout, std::span<const glm::vec2>(corners)));
}

}  // namespace engine
