#include "engine/render/effects/Adornment.h"

#include <algorithm>
#include <vector>

#include "engine/render/effects/ScreenPass.h"

namespace engine {

void Adornment::Apply(const ImageFrame& frame) {
    const bool isSmooth = std::ranges::count(frame.Effects, ImageStep::Antialiasing, &ImageEffect::PlaceInChain) > 0;
    Material pass{isSmooth ? "Hidden/Image/SmoothAdornments" : "Hidden/Image/Adornments"};
    for (const char* picture : {"_Creases", "_Glow", "_Surroundings"}) pass.SetTexture(picture, frame.Source.Texture());

    std::vector<TemporaryTarget> pictures;
    for (ImageEffect* effect : frame.Effects) {
        if (auto* adornment = dynamic_cast<Adornment*>(effect)) pictures.push_back(adornment->Prepare(frame, pass));
    }
    ScreenPass::Draw(frame.Source, frame.Destination, pass);
}

}  // namespace engine
