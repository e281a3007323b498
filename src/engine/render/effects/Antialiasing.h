#pragma once

#include "engine/render/Material.h"
#include "engine/render/effects/ImageEffect.h"

namespace engine {

/// Smooths the steps of edges in the finished picture, also those of cut-out leaves, which multisampling leaves.
class Antialiasing : public ImageEffect {
public:
    ImageStep PlaceInChain() const override { return ImageStep::Antialiasing; }
    void Apply(const ImageFrame& frame) override;

private:
    Material _smooth{"Hidden/Image/Antialiasing"};
};

}  // namespace engine
