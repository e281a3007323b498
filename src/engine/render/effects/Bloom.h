#pragma once

#include "engine/render/Material.h"
#include "engine/render/effects/ImageEffect.h"

namespace engine {

/// Lets what is brightest glow into its surroundings.
class Bloom : public ImageEffect {
public:
    ImageStep PlaceInChain() const override { return ImageStep::Bloom; }
    void Apply(const ImageFrame& frame) override;

private:
    static constexpr int GlowRows = 120;

    Material _brightest{"Hidden/Image/Brightest"};
    Material _glow{"Hidden/Image/Bloom"};
};

}  // namespace engine
