#include "engine/render/effects/Bloom.h"

#include "engine/render/effects/ScreenPass.h"

namespace engine {

void Bloom::Apply(const ImageFrame& frame) {
    const TemporaryTarget brightest({.Size = glm::max(frame.Source.Size() / 2, 1)});
    ScreenPass::Draw(frame.Source, &*brightest, _brightest);

    const TemporaryTarget glow = ScreenPass::Blurred(*brightest, GlowRows);
    _glow.SetTexture("_BlurTex", glow->Texture());
    ScreenPass::Draw(frame.Source, frame.Destination, _glow);
}

}  // namespace engine
