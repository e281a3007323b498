/*
 * Sets strength and colour on the shared material first, because DrawMarked already draws with it.
 */
#include "presentation/camera/effects/OutlineEffect.h"

#include <cmath>

#include "engine/render/RenderTarget.h"
#include "engine/scene/Clock.h"

namespace Outlining {
namespace {

constexpr engine::Color DefaultOutlineColor{0, 1, 1, 1};
// At 8 a full pulse takes 2π / 8, about 0.79 seconds.
constexpr double PulseSpeed = 8;  // radians a second
constexpr int OutlineMaskWidth = 1024;

}  // namespace

float OutlineEffect::Strength() const {
    return Mode == OutlineMode::Pulse ? static_cast<float>(std::sin(PulseSpeed * engine::Time().Real())) : 1;
}

void OutlineEffect::Apply(const engine::ImageFrame& frame) {
    _material.SetFloat("_Strength", Strength());
    _material.SetColor(engine::Material::MainColor, CustomColor.value_or(DefaultOutlineColor));

    const glm::ivec2 size = frame.Source.Size();
    // Keeps the picture's proportions: 1920 x 1080 gives 1024 x 576. Multiplying comes first, as
    // 1080 / 1920 in integers would be 0.
    DrawMarked(frame, {OutlineMaskWidth, size.y * OutlineMaskWidth / size.x});
}

}  // namespace Outlining
