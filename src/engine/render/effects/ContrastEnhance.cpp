#include "engine/render/effects/ContrastEnhance.h"

#include "engine/render/effects/ScreenPass.h"

namespace engine {

void ContrastEnhance::Apply(const ImageFrame& frame) {
    const TemporaryTarget surroundings = ScreenPass::Blurred(frame.Source, SurroundingsRows);
    _enhance.SetTexture("_BlurTex", surroundings->Texture());
    ScreenPass::Draw(frame.Source, frame.Destination, _enhance);
}

}  // namespace engine
