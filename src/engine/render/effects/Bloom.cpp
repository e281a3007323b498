#include "engine/render/effects/Bloom.h"

#include "engine/render/effects/ScreenPass.h"

namespace engine {

TemporaryTarget Bloom::Prepare(const ImageFrame& frame, Material& pass) {
    const TemporaryTarget brightest({.Size = glm::max(frame.Source.Size() / 4, 1)});
    _brightest.SetVector("_Stride", {1.0f / glm::vec2(brightest->Size()), 0, 0});
    ScreenPass::Draw(frame.Source, &*brightest, _brightest);

    TemporaryTarget glow = ScreenPass::Blurred(*brightest, GlowRows);
    pass.SetTexture("_Glow", glow->Texture());
    pass.SetFloat("_Bloom", 0.35f);
    return glow;
}

}  // namespace engine
