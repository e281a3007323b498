#pragma once

#include "engine/render/Material.h"
#include "engine/render/effects/ImageEffect.h"

namespace engine {

/// Darkens creases and the ground at people's feet, which it finds in the scene's depth.
class AmbientOcclusion : public ImageEffect {
public:
    ImageStep PlaceInChain() const override { return ImageStep::AmbientOcclusion; }
    bool ReadsDepth() const override { return true; }
    void Apply(const ImageFrame& frame) override;

private:
    Material _creases{"Hidden/Image/Creases"};
    Material _darken{"Hidden/Image/AmbientOcclusion"};
};

}  // namespace engine
