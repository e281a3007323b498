#include "engine/render/effects/ContrastEnhance.h"

#include "engine/render/effects/ScreenPass.h"

namespace engine {

TemporaryTarget ContrastEnhance::Prepare(const ImageFrame& frame, Material& pass) {
    TemporaryTarget surroundings = ScreenPass::Blurred(frame.Source, SurroundingsRows);
    pass.SetTexture("_Surroundings", surroundings->Texture());
    pass.SetFloat("_Contrast", 2.5f);
    return surroundings;
}

}  // namespace engine
